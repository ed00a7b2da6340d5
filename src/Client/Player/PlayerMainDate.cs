using Vexal.UI;

/// <summary>Values about the hero that the main interface and many windows share.</summary>
public partial class PlayerMainDate : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int RuinsLineCount = 8;
    const int BossRedpoint = 201, GiftRedpoint = 210;

    CapacityDelayModel? m_CapacityDelayModel;
    PlayerDeadModel? _deadModel;
    PackModel? m_PlayerPackModel;
    BuffModel? m_BuffModel;

    public CapacityDelayModel capacityDelayModel => m_CapacityDelayModel ??= CapacityDelayModel.Instance;
    public PlayerDeadModel DeadModel => _deadModel ??= PlayerDeadModel.Instance;
    public PackModel playerPack => m_PlayerPackModel ??= PackModel.Instance;
    public BuffModel Buffmodel => m_BuffModel ??= BuffModel.Instance;
    public DungeonAssistModel assistModel => DungeonAssistModel.Instance;

    /// <summary>Currency type → item id. Windows use the item to show where the currency comes from.</summary>
    public Dictionary<int, int> GetCurrencyItemID = [];
    /// <summary>Line of the ruins dungeon → fight power of the helpers there.</summary>
    public readonly Dictionary<int, int> WHYJPowerDic = [];
    public int ruinsTranscriptMapId { get; private set; }
    public int WaHuangHighestFloor { get; private set; }
    /// <summary>Dungeons from which the hero can teleport to another map.</summary>
    public readonly List<int> OneKeyList = [];
    public readonly List<int> ActivityList = [];
    /// <summary>Maps on which the attack mode can't be changed.</summary>
    public readonly List<int> ShieldedArea = [];

    /// <summary>Three parallel lists: the quest that unlocks a passive skill, the index of the skill's page, and its price in fairy jade.</summary>
    public readonly List<int> TaskId_Skill = [], SkillIndex = [], NeedFairyJade = [];
    /// <summary>
    /// For the windows of passive skills: the number of the slot that opens next (from 1, 0 for none), and the quest that unlocks a slot.
    /// </summary>
    public int Skill_Index, TaskSkillID;
    public int WingTask { get; private set; }

    /// <summary>
    /// MoveBool is true while the hero walks to an NPC automatically. IsSelfMotionTask is true while he does a quest automatically.
    /// </summary>
    public bool MoveBool, IsSelfMotionTask;
    /// <summary>True if the player doesn't want to be asked again before he pays to finish a quest: guild quests and coin quests.</summary>
    public bool IsBoolFairyAuTaskAbandon, IsBoolFairyAuTask, IsBoolCoinTask;
    /// <summary>The mysterious quest that the hero has finished. The window announces the one after it.</summary>
    public int MysteriousTaskID;
    /// <summary>The attack mode that the hero gets back when he leaves the area of a boss, which has changed it.</summary>
    public int AreaState;
    public bool IsBossAreaTask;
    /// <summary>True if the player doesn't want to be asked again before he pays for a teleport.</summary>
    public bool IsFlyShoseBool;
    /// <summary>The quest to whose target the cloud boots teleport the hero.</summary>
    public int FlyShoseTaskID;
    /// <summary>True if the hero has died since his last login.</summary>
    public bool IsDead;

    int _layerNumber = 1;
    /// <summary>Floors of the ruins dungeon, counted from 0: the highest that can be selected. LayerNumberNow is the selected one.</summary>
    public int LayerNumber
    {
        get => _layerNumber = Math.Max(0, _layerNumber);
        set => _layerNumber = value;
    }
    public int LayerNumberNow;
    public bool IsSend, IsTipBool = true, MainTopPanelShow = true;

    public static event Action? DemonJarDamageRankWinChange;
    internal static void RaiseDemonJarRankChange() => Signals.RaiseEach(DemonJarDamageRankWinChange);

    [PublicApi] public bool IsRedPointShowPanel() =>
        RedpointCenter.Instance.GetRedpointState(BossRedpoint) is RedPointState.Simple or RedPointState.GetReward
        || RedpointCenter.Instance.GetRedpointState(GiftRedpoint) == RedPointState.Simple;

    public override void Init()
    {
        ReadDeviceState();
        if (GetCurrencyItemID.Count == 0) GetCurrencyItemID = ConfigParse.GetDic<int, int>(GetSetting("MoneyDisplayModel")) ?? [];
        FillFromSetting(OneKeyList, "OneKeyBtnMap");
        GetPassiveSkillTask();
        WingTask = Numbers.ReadOr<int>(GetSetting("WingsTask"));
        FillFromSetting(ActivityList, "FairyGrabMapLine");
        WaHuangHighestFloor = Numbers.ReadOr<int>(GetSetting("WaHuangHighestFloor"));
        ruinsTranscriptMapId = Numbers.ReadOr<int>(GetSetting("SpRewardMapID"));
        for (int line = 0; line < RuinsLineCount; line++)
            if (assistModel.GetHelpBattleConfig(MapIds.NuwaTower, line) is { } helpers)
                WHYJPowerDic[line + 1] = line == 0 ? 0 : helpers.RobotFightPower;
    }

    static string? GetSetting(string key, int column = 1) => FuncConfigConfig.Has(key) ? GeneralDefine.GetInputString(key, column) : null;

    static void FillFromSetting(List<int> list, string key, int column = 1)
    {
        list.Clear();
        list.AddRange(ConfigParse.GetMultipleStr<int>(GetSetting(key, column)) ?? []);
    }

    public void GetPassiveSkillTask()
    {
        FillFromSetting(TaskId_Skill, "PassiveSkillTask");
        FillFromSetting(SkillIndex, "PassiveSkillTask", 2);
        FillFromSetting(NeedFairyJade, "PassiveSkillTask", 3);
    }

    public void OnBeforePlayerDataInitialize()
    {
        FlyShoseTaskID = prowNum = ProwNumAdd = SkillID = 0;
        MoveBool = IsBossAreaTask = IsFlyShoseBool = IsDead = IsEmperor = IsSelfMotionTask = false;
        IsBoolFairyAuTaskAbandon = IsBoolFairyAuTask = IsBoolCoinTask = false;
        IsTipBool = prowBool = true;
        UnsubscribeFromPathFinding();
    }
}
