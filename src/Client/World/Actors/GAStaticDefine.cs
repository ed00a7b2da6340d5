/// <summary>Constants that all actors share: names of bones, animator states, and the actions that lead to these states.</summary>
public static partial class GAStaticDefine
{
    public const string WeaponBindBoneName = "Bip001 Prop1", WingBindBoneName = "Bip001 Spine1", HeadBoneName = "Bip001 Head",
        MountPointBoneName = "Bip001";
    /// <summary>Bone of the second weapon. The index is the job, from 1, minus 1.</summary>
    public static readonly string[] SecondaryBindBoneName = ["Bip001 L Forearm", "Bip001 Prop2"];

    public static readonly int State_IdleHash = Hash("Idle_0"), State_RunHash = Hash("Run_1"), State_HurtHash = Hash("Hurt_3"),
        State_DeadHash = Hash("Dead_4"), State_StunHash = Hash("Stun_5"),
        State_HurtDown1Hash = Hash("HurtDown_800"), State_HurtDown2Hash = Hash("HurtDown_801"), State_RollHash = Hash("Skill_99"),
        State_AirIdleHash = Hash("AirIdle_8"), State_AirRunHash = Hash("AirRun_9"),
        State_HorseIdleHash = Hash("HorseIdle_6"), State_HorseRunHash = Hash("HorseRun_7"),
        State_SitDown = Hash("SitDown_100"), State_Dance = Hash("Dance"), State_Transmit = Hash("Transmit"), State_Open = Hash("Open"),
        State_Fly = Hash("Fly_500"), State_Prepare = Hash("Prepare_200"), State_WarnHash = Hash("Warn_300"), State_CollectHash = Hash("Collect_400");
    public static readonly int Param_Action = MachineAsset.Action, Param_ActorInstID = Hash("ActorInstID"), Param_MoveState = Hash("MoveState");

    public const int Act_Idle = 0, Act_Run = 1, Act_Hurt = 3, Act_Dead = 4, Act_Stun = 5, Act_HorseIdle = 6, Act_HorseRun = 7,
        Act_AirIdle = 8, Act_AirRun = 9, Act_HorseIdle1 = 61, Act_HorseRun1 = 71, Act_HorseIdleTransfer = 666,
        Act_Attack1 = 10, Act_Attack4 = 13, Act_Skill1 = 21, Act_Skill9 = 29,
        Act_Roll = 99, Act_Dazuo = 100, Act_Transmit = 150, Act_Show = 200, Act_Warn = 300, Act_Collect = 400, Act_HurtDown = 800;

    /// <summary>Poses on a mount, standing and running. The index is <see cref="HorseConfig.ActionType"/>.</summary>
    public static readonly (int Action, int State)[] HorseIdles = CreatePoses("HorseIdle_", Act_HorseIdle, Act_HorseIdle1),
        HorseRuns = CreatePoses("HorseRun_", Act_HorseRun, Act_HorseRun1);

    static (int, int)[] CreatePoses(string name, int plain, int second) =>
        [.. Enumerable.Range(second, 4).Prepend(plain).Select(action => (action, Hash(name + action)))];

    /// <summary>Mount id by the item that unlocks it.</summary>
    public static readonly Dictionary<uint, uint> HorseItemID2ConfigID = [];
    /// <summary>Server id of the NPCs on this map, by their id in the table.</summary>
    public static readonly Dictionary<int, uint> NpcID2ServerInstID = [];

    static int Hash(string name) => MachineAsset.Hash(name);

    /// <summary>
    /// Attacks, skills and the roll have their own animator states. For any other action the result is 0, because the action alone starts the
    /// animation.
    /// </summary>
    public static int GetSkillState(int action) => action switch
    {
        Act_Roll => State_RollHash,
        >= Act_Attack1 and <= Act_Attack4 => attackStates[action - Act_Attack1],
        >= Act_Skill1 and <= Act_Skill9 => skillStates[action - Act_Skill1],
        _ => 0,
    };

    static readonly int[] attackStates = [.. Enumerable.Range(Act_Attack1, 4).Select(static action => Hash($"Attack_{action}"))],
        skillStates = [.. Enumerable.Range(Act_Skill1, 9).Select(static action => Hash($"Skill_{action}"))];
}
