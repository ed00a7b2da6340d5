// What messages bring and nobody keeps yet.
public partial class BossShowModel
{
    [StandIn("scene")] public void UpdateState(uint[] words) { }
    [StandIn("scene")] public void StartBossShow(int npcId) { }
}
