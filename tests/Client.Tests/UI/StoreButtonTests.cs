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
}
