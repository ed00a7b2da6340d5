public partial class Skill
{
    /// <summary>Whom the present use hits: what the server decides, and monsters of this client.</summary>
    [StandIn("the hits of skills")] public List<uint> hitTargetList { get; } = [];
    [StandIn("the hits of skills")] public List<uint> hitClientBattleTargetList { get; } = [];
    [StandIn("the hits of skills")] public List<AttackHandler.HurtObjs> hurtClientList { get; } = [];
    [StandIn("the hits of skills")] public List<AttackHandler.HurtObjs> hurtClntFightNpcList { get; } = [];
    [StandIn("the hits of skills")] public GActorFight? mainTarget { get; set; }
    /// <summary>The player has let go of it.</summary>
    [StandIn("charged skills")] public bool CSkillPrepareEnd { get; set; }

    [StandIn("notices of skills")] public static event Action<uint, int>? OnSkillCast { add { } remove { } }
    [StandIn("notices of skills")] public static event Action<int>? OnSkillCDFinished { add { } remove { } }
}
