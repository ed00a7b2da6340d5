// What messages bring and nobody keeps yet.
public partial class BossShowModel
{
    /// <summary>The line of the last map change.</summary>
    public int reqDungeonLineId { get; set; }
    [StandIn("scene")] public void UpdateState(uint[] words) { }
    [StandIn("scene")] public void StartBossShow(int npcId) { }
}
