namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class BossRebornModel : Model
{
    /// <summary>The boss of the world that is reborn for all.</summary>
    [StandIn("Dungeons/Bosses/Reborn")] public int MWBossID => 0;
    [StandIn("Dungeons/Bosses/Reborn")] public void UpdateTaskBaseInfos(HAB04_tagMCBossRebornInfo.tagMCBossRebornTaskInfo[] tasks) { }
    [StandIn("Dungeons/Bosses/Reborn")] public void UpdateTaskData(HAB03_tagMCBossRebornPlayerInfo record) { }
    [StandIn("Dungeons/Bosses/Reborn")] public int bossRebornIntegral { get; set; }
    [StandIn("Dungeons/Bosses/Reborn")] public int bossRebornIndegralTotal { get; set; }
    [StandIn("Dungeons/Bosses/Reborn")] public int bossRebornCount { get; set; }
    [StandIn("Dungeons/Bosses/Reborn")] public int bossRebornFullCnt { get; set; }
}
