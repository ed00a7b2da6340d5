namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class BossRebornModel : Model
{
    /// <summary>The boss of the world that is reborn for all.</summary>
    [StandIn("bosses")] public int MWBossID => 0;
    [StandIn("bosses")] public void UpdateTaskData(HAB03_tagMCBossRebornPlayerInfo record) { }
    [StandIn("bosses")] public int bossRebornIntegral { get; set; }
    [StandIn("bosses")] public int bossRebornIndegralTotal { get; set; }
    [StandIn("bosses")] public int bossRebornCount { get; set; }
    [StandIn("bosses")] public int bossRebornFullCnt { get; set; }
}
