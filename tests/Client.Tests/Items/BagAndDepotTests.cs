using PracticeWorld;
using PracticeWorld.Features;
using Server = PracticeWorld.Features.Packs;

namespace Client.Tests.Items;

/// <summary>The server's rules for bags and depots.</summary>
public class BagAndDepotTests
{
    const int Patch = 951, Coin = 150, OfflineTimeItemId = 952, PotionId = 3003;

    [Fact]
    public void New_grids_have_their_price_and_a_maximum() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        ConfigInitiator.SyncInit();
        var packs = world.Get<Server>();
        world.Do(() => packs.TryAdd(world.Hero, Patch, 500));
        int before = Server.Count(world.Hero, Patch);
        world.Ask(new C0741_tagCOpenPackCount { PackType = (byte)PackType.Item, Count = 12 });
        // Nine grids cost one each, three cost two each.
        Assert.Equal((72, 15), (Server.GetSize(world.Hero, PackType.Item), before - Server.Count(world.Hero, Patch)));
        world.Ask(new C0741_tagCOpenPackCount { PackType = (byte)PackType.Item, Count = 90 });
        Assert.Equal(100, Server.GetSize(world.Hero, PackType.Item));
    });

    [Fact]
    public void A_depot_takes_more_than_one_stack_of_an_item() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        int most = PracticeWorld.ServerTables<ItemConfig>.Get(PotionId)!.PackCount;
        world.Do(() => world.Get<Server>().TryAdd(world.Hero, PotionId, most + most / 2));
        foreach (int place in Server.GetPack(world.Hero, PackType.Item).Keys.ToArray())
            world.Ask(new C0C01_tagCPutItemInWarehouse { ItemIndex = (ushort)place, Count = (ushort)most });
        Assert.Equal((most + most / 2, 0), (Server.Count(world.Hero, PotionId, PackType.Warehouse), Server.Count(world.Hero, PotionId)));
    });

    [Fact]
    public void Coins_give_copper_and_hourglasses_add_offline_time() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        var hero = world.Hero;
        uint Copper() => Wallet.GetAmount(hero, Money.Copper);
        void Use(int item, int count)
        {
            world.Do(() => world.Get<Server>().TryAdd(hero, item, count));
            world.Ask(new CA323_tagCMUseItems { ItemIndex = (byte)Server.GetPack(hero, PackType.Item).First(one => one.Value.Item == item).Key,
                UseCnt = (ushort)count });
        }
        uint copper = Copper();
        Use(Coin, 5);
        Assert.Equal(copper + 50, Copper());
        Use(OfflineTimeItemId, 1);
        // With automatic revival a strong opponent costs the hero no offline time.
        world.Ask(new CB204_tagCMSystem { AutoReborn = 1 });
        world.Do(() => world.World.ForEachFeature(feature => feature.OnDisconnected(hero)));
        world.Clock.Move(12 * 3600);
        world.Do(() => { world.Sent.Clear(); world.World.ForEachFeature(feature => feature.OnMapEntered(hero)); });
        // Eight hours that every hero starts with, and two from the item.
        Assert.Equal(36000u, world.Last<HB409_tagMCTJGInfo>()!.Times);
    });

    [Fact]
    public void A_player_is_told_once_that_his_bag_is_full() => Fresh.Run(static () =>
    {
        const int egg = 3501;
        using var player = Player.AtHome();
        var (world, packs) = (player.World, player.World.Get<PracticeWorld.Features.Packs>());
        static bool IsTold() => ScreenProbe.Texts.Any(static text => text.Text.Contains("Your bag is full"));
        void Fill() => world.RunAndWait(() => { while (packs.TryAdd(world.Heroes.First(), egg)) { } });
        Fill();
        Assert.True(player.Sees(IsTold, 5));
        Assert.True(player.Sees(static () => !IsTold(), 20));
        NetworkFaults.Drop(world);
        player.Until(GameNetSystem.NetState.AccountLogin);
        player.Until(GameNetSystem.NetState.Connected, 20);
        Assert.False(player.Sees(IsTold, 5));
        world.RunAndWait(() => packs.TryTake(world.Heroes.First(), egg, 1));
        player.Play.Wait(1);
        Fill();
        Assert.True(player.Sees(IsTold, 5));
    });
}
