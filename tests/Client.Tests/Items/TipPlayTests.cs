using PracticeWorld.Features;
using Vexal.UI;
using Server = PracticeWorld.Features.Packs;

namespace Client.Tests.Items;

/// <summary>The player uses, wears, sells and stores items from their tips.</summary>
public class TipPlayTests
{
    const int Draught = 3003, Staff = 12201, Crate = 3301, Box = 3306, Wanted = 12321;

    static PackModel Mine => PackModel.Instance;
    static int Of(int item, PackType pack = PackType.Item) => Mine.GetItemCountByID(pack, item, true);

    static void Give(Player player, params (int Item, int Count)[] things)
    {
        player.World.RunAndWait(() => { foreach (var (item, count) in things) player.World.Get<Server>().Give(player.World.Heroes.First(), item, count); });
        Assert.True(player.Sees(() => things.All(static one => Of(one.Item) >= one.Count), 5));
    }

    static bool IsOpen(string window) => WindowCenter.Instance.IsOpen(window);

    /// <summary>Opens the tip of an item and presses one of its buttons.</summary>
    static void Press(Player player, int item, string button, PackType pack = PackType.Item)
    {
        ItemTipUtility.Show(Mine.GetItemByID(pack, item, true)!.guid);
        Assert.True(player.Sees(static () => IsOpen("ItemTipWin") || IsOpen("EquipTipWin"), 5), $"no tip of {item}");
        player.Sees(static () => false, 0.5);
        player.Play.Click(button);
        Assert.True(player.Sees(static () => !IsOpen("ItemTipWin") && !IsOpen("EquipTipWin"), 5), $"the tip of {item} stays");
    }

    static void Press(Player player, string window, string button)
    {
        Assert.True(player.Sees(() => IsOpen(window), 5), $"{window} never came");
        player.Sees(static () => false, 0.5);
        player.Play.Click(button);
    }

    [Fact]
    public void ThingsAreSplitWornSoldAndOpened() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        var player = stage.Player;
        Give(player, (Draught, 5), (Staff, 1), (Crate, 1), (Box, 1));
        Press(player, Draught, "Split");
        Press(player, "SplitWin", "splitBtn");
        Assert.True(player.Sees(static () => Mine.GetItemsById(PackType.Item, Draught)!.Count == 2, 5));

        Press(player, Staff, "Wear");
        Assert.True(player.Sees(static () => Of(Staff, PackType.Equip) == 1, 5));

        Press(player, Crate, "Use");
        Press(player, "BoxGetItemWin", "useBtn");
        Assert.True(player.Sees(static () => !IsOpen("BoxGetItemWin") && Of(Crate) == 0, 5));

        // The player chooses the staff. Items for other jobs from the same box are not offered.
        Press(player, Box, "Use");
        Press(player, "ChooseItemWin", $"ChooseCell{Wanted}");
        player.Play.Click("chooseBtn");
        Assert.True(player.Sees(static () => Of(Wanted) == 1 && Of(Box) == 0, 5));

        ulong copper = UIHelper.GetMoneyCnt(3);
        Press(player, Draught, "Sell");
        if (IsOpen("PopConfirmWin")) Press(player, "PopConfirmWin", "popConfirmBtn");
        Assert.True(player.Sees(() => UIHelper.GetMoneyCnt(3) > copper, 5));
    });

    [Fact]
    public void SurplusIsSoldAndBetterPiecesAreOffered() => Fresh.Run(static () =>
    {
        const int oldStaff = 12101, oldOrb = 12102;
        using var stage = new WindowStage();
        var player = stage.Player;
        Give(player, (oldStaff, 1), (oldOrb, 1));
        WindowCenter.Instance.Open<OneKeySellWin>();
        Press(player, "OneKeySellWin", "m_Items");
        player.Play.Click("_sureSellBtn");
        Assert.True(player.Sees(static () => !IsOpen("OneKeySellWin"), 5));
        Assert.Equal(1, Of(oldStaff) + Of(oldOrb));

        Give(player, (Staff, 1));
        Assert.True(player.Sees(static () => Stepper.Find("m_Puton") is not null, 5));
        player.Play.Click("m_Puton");
        Assert.True(player.Sees(static () => Of(Staff, PackType.Equip) == 1 && Stepper.Find("m_Puton") is null, 5));
    });

    [Fact]
    public void ThingsGoIntoTheDepotAndBack() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        var player = stage.Player;
        Give(player, (Draught, 5), (Staff, 1));
        WindowCenter.Instance.Open<KnapSackWin>(functionOrder: (int)KnapsackFuncTitle.depot);
        Assert.True(player.Sees(static () => IsOpen("DepotWin"), 5));
        Press(player, Draught, "Store away");
        Press(player, Staff, "Store away");
        Assert.True(player.Sees(static () => Of(Draught, PackType.Warehouse) == 5 && Of(Staff, PackType.Warehouse) == 1, 5));
        Press(player, Draught, "Take out", PackType.Warehouse);
        Assert.True(player.Sees(static () => Of(Draught) == 5 && Of(Draught, PackType.Warehouse) == 0, 5));
        player.Play.Click("depotSortBtn");
        Assert.True(player.Sees(static () => Mine.GetItemByIndex(PackType.Warehouse, 0)?.itemId == Staff, 5));
    });
}
