using Vexal.UI;

namespace Client.Tests.UI;

public class DoorTests
{
    static bool Shines => WindowCenter.Instance.Get<MainInterfaceWin>()!.Owner.FindDeep("StoreShine")!.Active;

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

        Assert.True(Shines);
        Reopen();
        Assert.True(Shines);
        player.Play.Click("StoreBtn");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<StoreWin>(), 5));
        WindowCenter.Instance.Close<StoreWin>();
        Reopen();
        Assert.False(Shines);
    });
}
