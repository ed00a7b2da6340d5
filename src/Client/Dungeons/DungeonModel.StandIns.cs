// What messages bring and nobody keeps yet.
public partial class DungeonModel
{
    [StandIn("dungeons")] public void UpdateDungeonAttackNpcInfo(HA325_tagMCNPCAttackCountInfo record) { }
    [StandIn("dungeons")] public void UpdateCountRemaintime(HB209_tagMCFBCntRegainRemainTime record) { }
    [StandIn("dungeons")] public void UpdateBossHurtRank(HB415_tagMCBossHurtValueRankInfo record) { }
    [StandIn("dungeons")] public void UpdateInspireLevel(int moneyType, int count) { }
    [StandIn("dungeons")] public void UpdateRecords(HA320_tagMCPlayerFBInfoData.tagMCFBInfo[] records) { }
    [StandIn("dungeons")] public void UpdateRecords(HA3BD_tagMCBuyEnterInfo.tagMCBuyInfo[] bought) { }
    [StandIn("dungeons")] public void UpdateDungeonCollectNpcInfo(HA326_tagMCNPCIDCollectionCntInfo record) { }
    [StandIn("dungeons")] public void UpdateEnterCoolDown(HA703_tagMCFBEnterTickList.tagMCFBEnterTick[] ticks) { }
}
