using LackType = Vexal.UI.DungeonSuppliesLackWin.LackType;

public partial class DungeonModel
{
    /// <summary>What is asked for where the hero lacks it.</summary>
    public Item GetLackItem(LackType kind) => kind switch
    {
        LackType.ElderGodArea => GetTicketCost(ElderGodArea, 0),
        LackType.Kylin => GetSweepCost(selectedKylinDungeon),
        LackType.IceCrystal => GetSweepCost(new(IceCrystal, 0)),
        LackType.FairyLand => GetTicketCost(FairyLand, 0),
        LackType.SingleIceCrystal => GetTicketCost(IceCrystal, 0),
        _ => default,
    };
}
