using PracticeWorld;

namespace Client.Tests;

public class ConnectionTests
{
    [Fact]
    public void APlayerMakesAHeroAndFindsHimAgain() => Fresh.Run(static () =>
    {
        using (var player = new Player())
        {
            player.EnterWorld(hero: "Lin");
            Assert.Equal("Lin", PlayerDatas.Instance.baseData.PlayerName);
            Player.Net.LoginOut();
        }
        using var again = new PracticeServer(Path.Combine(StoreRoots.Persistent, "world.json"));
        Assert.Equal("Lin", again.Accounts.Of("Ann").Hero?.Name);
    });
}
