// What messages bring and nobody keeps yet.
public partial class PackModel
{
    [StandIn("items")] public void GetServerDecomposeSet(HA31C_tagMCEquipDecomposeInfo record) { }
    [StandIn("items")] public void UpdateItemSumUseCnt(HA339_tagMCAttrFruitEatCntList record) { }
    [StandIn("items")] public void UpdateItemUseCnt(HA809_tagMCItemDayUseCntInfo record) { }
}
