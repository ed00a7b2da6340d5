public partial class BossShowModel
{
    [StandIn("the entrance of bosses")] public static bool BossShowing => false;

    [StandIn("scene")] public void UpdateState(uint[] words) { }
    [StandIn("scene")] public void StartBossShow(int npcId) { }
}
