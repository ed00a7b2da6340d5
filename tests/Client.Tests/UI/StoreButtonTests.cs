using Vexal.UI;

namespace Client.Tests.UI;

public class StoreButtonTests
{
    static bool IsStoreButtonShining => WindowCenter.Instance.Get<MainInterfaceWin>()!.Owner.FindDeep("StoreShine")!.Active;

    [Fact]
    public void The_store_button_shines_until_the_store_is_opened() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(120);
        void Reopen()
        {
            WindowCenter.Instance.Close<MainInterfaceWin>();
            player.Sees(static () => false, 0.5);
            WindowCenter.Instance.Open<MainInterfaceWin>();
            player.Sees(static () => false, 0.5);
        }

        Assert.True(IsStoreButtonShining);
        Reopen();
        Assert.True(IsStoreButtonShining);
        player.Play.Click("StoreBtn");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<StoreWin>(), 5));
        WindowCenter.Instance.Close<StoreWin>();
        Reopen();
        Assert.False(IsStoreButtonShining);
    });

    [Fact]
    public void Each_category_of_the_store_is_shown_from_its_start() => Fresh.Run(static () =>
    {
        const int CommonStoreTab = 2;
        using var player = Player.AtHome(150);
        WindowCenter.Instance.Open<StoreWin>(functionOrder: CommonStoreTab);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<StoreWin>(), 5));
        player.Play.Wait(0.5);
        var list = WindowCenter.Instance.Get<StoreWin>()!.Owner.FindDeep("m_ShopCtrl")!.Get<ScrollerController>()!;
        list.JumpIndex(list.GetNumberOfCells() - 1);
        Assert.NotEqual(0, list.m_Scorller.Position);
        StoreModel.Instance.selectSecondType = StoreModel.Instance.GetStoreSecondTypeList((int)StoreFunc.CommonStore)![1];
        player.Play.Wait(0.3);
        Assert.Equal(0, list.m_Scorller.Position);
    });

    // Players want to read what they buy.
    [Fact]
    public void The_icon_of_an_item_in_the_store_of_the_bag_shows_its_details() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(30);
        WindowCenter.Instance.Open<KnapSackWin>(functionOrder: (int)KnapsackFuncTitle.store);
        Assert.True(player.Sees(static () => WindowCenter.Instance.Get<BagStoreWin>().IfAlive()?.Owner.IsActiveInTree == true, 5));
        player.Play.Wait(1);
        var icon = WindowCenter.Instance.Get<BagStoreWin>()!.Owner.FindBelow<ShopItemCell>()!.Owner.FindDeep("ItemCell")!.At.Position;
        player.Play.Click(ScreenSpace.FromPlane(new(icon.X, icon.Y)));
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<ItemTipWin>(), 3));
    });
}
