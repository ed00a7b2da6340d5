using Vexal.UI;

namespace Client.Tests.World;

public class PackTests
{
    const byte Equip = 1, Items = 2, MountGrid = 5;
    const int PeltId = 3001, OldCoin = 150;

    static PackModel Packs => PackModel.Instance;

    [Fact]
    public void Packs_follow_the_servers_records() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        var heard = new List<string>();
        Packs.itemCntAddEvent += (pack, grid, item) => heard.Add($"+{grid}");
        Packs.itemCntReduceEvent += (pack, grid, item) => heard.Add($"-{grid}");
        string All() => string.Join(' ',
            Packs.GetSinglePack(PackType.Item)!.GetAllItems().Select(one => $"{one.Key}:{one.Value.itemId}x{one.Value.count}"));

        TestClient.Receive(new H0724_tagRolePackCanUseCount { PackType = Items, CanUseCount = 50 });
        TestClient.Receive(new H0725_tagRolePackRefreshEx { PackType = Items,
            ItemInfo = [new() { ItemPlace = 1, ItemID = PeltId, ItemCount = 2, ItemGUID = "a" },
                new() { ItemPlace = 3, ItemID = 3002, ItemCount = 1, ItemGUID = "b" }] });
        TestClient.Receive(new H0704_tagRolePackRefresh { PackType = Items, ItemPlace = 0, ItemID = 3003, ItemCount = 5, ItemGUID = "c" });
        TestClient.Receive(new H0707_tagItemCountRefresh { PackType = Items, ItemIndex = 1, ItemCount = 7 });
        TestClient.Receive(new H0707_tagItemCountRefresh { PackType = Items, ItemIndex = 0, ItemCount = 4 });
        TestClient.Receive(new H0707_tagItemCountRefresh { PackType = Items, ItemIndex = 9, ItemCount = 4 });
        TestClient.Receive(new H0709_tagClearItem { PackType = Items, ItemIndex = 3 });
        Assert.Equal(("1:3001x7 0:3003x4", "+0 +1 -0 -3", 48, 7),
            (All(), string.Join(' ', heard), Packs.GetEmptyGridCount(PackType.Item), Packs.GetItemCountByID(PackType.Item, PeltId)));
        Assert.Null(Packs.GetItemByGuid("b"));
        TestClient.Receive(new H0711_tagClearItemPack { PackIndex = Items, ItemBeginIndex = 1, ItemEndIndex = 1 });
        Assert.Equal("", All());
    });

    [Fact]
    public void The_mounts_model_follows_from_its_item_data() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        int After(byte place, string data)
        {
            hero.horseAwakeId = 0;
            TestClient.Receive(new H0704_tagRolePackRefresh { PackType = Equip, ItemPlace = place, ItemID = 1001, UserData = data, ItemGUID = "m" });
            return hero.horseAwakeId;
        }

        Assert.Equal(3, After(MountGrid, "{'210':['3','1']}"));
        Assert.Equal(0, After(4, "{'210':['3']}"));
        foreach (var data in (string[])["", "{}", "{'210':[]}", "{'210':['x']}", "[1"]) Assert.Equal(0, After(MountGrid, data));
        TestClient.Receive(new H0725_tagRolePackRefreshEx { PackType = Equip,
            ItemInfo = [new() { ItemPlace = 4, ItemID = 1001, UserData = "{'210':[4]}", ItemGUID = "m" }] });
        Assert.Equal(4, hero.horseAwakeId);
    });

    [Fact]
    public void Only_drops_for_the_hero_are_shown() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        bool Seen(byte kind, uint owner, string data)
        {
            TestClient.Receive(new H0701_tagItemDrop { DropID = 4, ItemTypeID = PeltId, OwnerType = kind, OwnerID = owner, UserData = data,
                RemainTime = 1000 });
            bool seen = DropItemManager.TryGetItemIdFromInstanceId(4, out int item) && item == PeltId;
            TestClient.Receive(new H0703_tagRolePickupItem { PlayerID = TestClient.Ben, MapItemID = 4 });
            Assert.Equal(seen, DropItemManager.TryGetItemIdFromInstanceId(4, out _));
            TestClient.Receive(new H0702_tagDropItemDisappear { DropID = [4] });
            Assert.False(DropItemManager.TryGetItemIdFromInstanceId(4, out _));
            return seen;
        }

        Assert.True(Seen(1, TestClient.Ben, ""));
        Assert.True(Seen(1, TestClient.Ann, "{\"5\":1}"));
        Assert.False(Seen(1, TestClient.Ben, "{\"5\":1}"));
        Assert.True(Seen(6, 0, "{\"5\":1,\"3\":[8,7]}"));
        Assert.False(Seen(6, 0, "{\"5\":1,\"3\":[8]}"));
    });

    // The item has fallen down a slope, where nobody can walk. The hero would stand on its icon and get nothing.
    [Fact]
    public void A_drop_that_is_moved_to_walkable_ground_has_the_height_of_that_ground() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        WalkMap.Open(new(10, 0, 40, 40));
        new TreeObject("Slope") { Layer = LayerUtility.Walkble }.Add<MeshCollider>()
            .Set([new(0, 0, 0), new(0, 0, 40), new(40, 20, 40), new(40, 20, 0)], [0, 1, 2, 0, 2, 3]);
        var place = DropItem.Drop(PeltId, GActor.SnapToGround(new(7, 0, 20)), null)!.Place;
        Assert.InRange(place.X, 10, 10.5f);
        Assert.Equal(place.X / 2, place.Y, 2);
    });

    // Otherwise the hero stops for some seconds at each coin that the server refuses him.
    [Theory]
    [InlineData(PeltId, 1, false)]
    [InlineData(OldCoin, 9999, false)]
    [InlineData(OldCoin, 9998, true)]
    public void With_a_full_bag_auto_play_only_goes_to_coins_that_join_others(int item, ushort count, bool isPickedUp) => Fresh.Run(() =>
    {
        TestClient.Begin();
        HangUpSetModel.Instance.hangUpSetDict = new() { [HangUpSetModel.HangUpAutoBoolType.coins] = true };
        TestClient.Receive(new H0724_tagRolePackCanUseCount { PackType = Items, CanUseCount = 1 });
        TestClient.Receive(new H0704_tagRolePackRefresh { PackType = Items, ItemPlace = 0, ItemID = (uint)item, ItemCount = count, ItemGUID = "a" });
        TestClient.Receive(new H0701_tagItemDrop { DropID = 4, ItemTypeID = OldCoin, OwnerType = 1, OwnerID = TestClient.Ann, RemainTime = 1000 });
        Assert.Equal(isPickedUp, DropItemManager.HandupTryGetHeroItem(out _));
    });

    // Otherwise auto-play of other heroes would try to pick it up.
    [Fact]
    public void Only_the_owner_sees_what_a_monster_drops() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        using var world = new TestWorld();
        world.Do(() => world.Get<PracticeWorld.Features.GroundItems>().Drop(world.Hero, PeltId, 1, PracticeWorld.Place.Of(world.Hero)));
        var drop = world.Last<H0701_tagItemDrop>()!;
        bool IsSeenBy(uint player)
        {
            TestClient.Data.baseData.PlayerID = player;
            TestClient.Receive(drop);
            return DropItemManager.TryGetItemIdFromInstanceId(drop.DropID, out _);
        }
        Assert.False(IsSeenBy(world.Hero.ID + 1));
        Assert.True(IsSeenBy(world.Hero.ID));
    });

    // The result of a dungeon appears before the player can pick up everything. From shared rooms his mailbox would fill up.
    [Theory]
    [InlineData(true, 1, 2)]
    [InlineData(true, 2, 0)]  // only plain equipment is left, which many players have excluded in their settings
    [InlineData(false, 1, 0)]
    public void What_a_hero_leaves_on_the_ground_of_his_own_dungeon_comes_by_mail(bool isOwnDungeon, int pickedUp, int mailed)
    {
        using var world = new TestWorld(level: 60);
        var (hero, ground) = (world.Hero, world.Get<PracticeWorld.Features.GroundItems>());
        var mails = hero.Saved<PracticeWorld.Features.Mail.Mailbox>().Mails;
        int plainEquipment = PracticeWorld.ServerTables<ItemConfig>.All.First(static item => item.IsPlainEquipment).ID;
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.FairyLand });
        world.Do(() =>
        {
            mails.Clear();
            hero.InstanceId = isOwnDungeon ? 1 : PracticeWorld.Features.BossHome.GetInstanceId(1);
            foreach (int item in (int[])[OldCoin, PeltId, plainEquipment]) ground.Drop(hero, item, 1, PracticeWorld.Place.Of(hero));
        });
        for (uint id = 1; id <= pickedUp; id++) world.Ask(new C0701_tagPickUpItem { MapItemID = id });
        world.Do(() =>
        {
            world.Clock.Move(181);
            ground.OnUpdate(0);
            hero.InstanceId = 0;
            for (int i = 0; i < 2; i++) ground.OnMapEntered(hero);
        });
        Assert.Equal(mailed, mails.Sum(static mail => mail.Items.Count));
    }

    [Fact]
    public void Gathering_takes_its_time() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        var ended = new List<int>();
        PrepareHandler.Instance.OnPrepareEnd += (_, how) => ended.Add(how);
        TestClient.Receive(new H0813_tagPrepareEnd { PlayerID = TestClient.Ann });
        TestClient.Receive(new H0812_tagBeginPrepare { PlayerID = TestClient.Ann, PrepareState = 5, MaxTime = 3000 });
        TestClient.Play.Wait(0.5);
        Assert.True(hero.IsCollect());
        TestClient.Receive(new H0813_tagPrepareEnd { PlayerID = TestClient.Ann, Type = 5 });
        TestClient.Play.Wait(0.5);
        Assert.Equal((false, false, 5), (hero.IsCollect(), PrepareHandler.Instance.isPreparing, ended.Single()));
    });

    // The server doesn't report the end if the hero is brought to another map meanwhile. He would wait for it and never do anything again.
    [Fact]
    public void A_change_of_map_ends_gathering() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        TestClient.Receive(new H0812_tagBeginPrepare { PlayerID = TestClient.Ann, PrepareState = 5, MaxTime = 2000 });
        Assert.True(PrepareHandler.Instance.IsGathering);
        TestClient.Receive(new HA127_tagMCStartChangeMap { MapID = 10020 });
        Assert.Equal((false, false), (PrepareHandler.Instance.IsGathering, PrepareHandler.Instance.isPreparing));
    });

    // Otherwise the hero keeps the gathering animation after the hit. He then neither continues his quest nor defends himself.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]  // the hit comes before he has dismounted
    public void A_hit_ends_gathering(bool isRiding) => Fresh.Run(() =>
    {
        var hero = TestClient.Begin();
        if (isRiding) hero.SwitchHorse((uint)HorseConfig.GetValues()[0].ItemID);
        TestClient.Receive(new H0812_tagBeginPrepare { PlayerID = TestClient.Ann, PrepareState = 5, MaxTime = 2000 });
        TestClient.Play.Wait(0.5);
        hero.Hurt();
        TestClient.Play.Wait(0.1);
        TestClient.Receive(new H0813_tagPrepareEnd { PlayerID = TestClient.Ann, Type = 8 });
        hero.SwitchHorse(0);
        TestClient.Play.Wait(2);
        Assert.True(hero.IsIdle());
    });
}
