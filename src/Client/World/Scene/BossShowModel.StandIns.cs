public partial class BossShowModel
{
    /// <summary>The line of the last map change.</summary>
    public int reqDungeonLineId { get; set; }
    [StandIn("the entrance of bosses")] public static bool BossShowing => false;
    [StandIn("the entrance of bosses")] public event Action? bossShowCompletedEvent { add { } remove { } }

    /// <summary>The one that a map has for somebody; none for most.</summary>
    [StandIn("the entrance of bosses")] public void Start(int mapId, int npcId) { }
    /// <summary>Whether the entrance of a quest has been seen.</summary>
    [StandIn("the entrance of bosses")] public void SetMisstionShow(int missionId, bool seen) { }
    [StandIn("the entrance of bosses")] public ShowActor? GetShowActorInstance(int id) => null;
    [StandIn("scene")] public void UpdateState(uint[] words) { }
    [StandIn("scene")] public void StartBossShow(int npcId) { }
}
