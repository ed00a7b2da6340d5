public partial class BossShowModel
{
    /// <summary>The line of the last map change.</summary>
    public int reqDungeonLineId { get; set; }
    [StandIn("the entrance of bosses")] public static bool BossShowing => false;
    [StandIn("the entrance of bosses")] public event Action? bossShowCompletedEvent { add { } remove { } }

    [StandIn("the entrance of bosses")] public ShowActor? GetShowActorInstance(int id) => null;
    [StandIn("scene")] public void UpdateState(uint[] words) { }
    [StandIn("scene")] public void StartBossShow(int npcId) { }
}
