using LackType = Vexal.UI.DungeonSuppliesLackWin.LackType;

public partial class DungeonModel
{
    /// <summary>The item that the hero needs for the entry or sweep, with its count.</summary>
    public Item GetLackItem(LackType kind) => kind switch
    {
        LackType.ElderGodArea => GetTicketCost(MapIds.ElderGods, 0),
        LackType.Kylin => GetSweepCost(selectedKylinDungeon),
        LackType.IceCrystal => GetSweepCost(new(MapIds.IceVein, 0)),
        LackType.FairyLand => GetTicketCost(MapIds.FairyLand, 0),
        LackType.SingleIceCrystal => GetTicketCost(MapIds.IceVein, 0),
        _ => default,
    };
}
