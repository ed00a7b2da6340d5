using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Store = PracticeWorld.Features.Packs;

namespace Client.Tests.Items;

public class ComposeTests
{
    const int CandleId = 3203;

    static CA303_tagCMItemCompound Wish(int recipe, int times, params byte[] chosen) =>
        new() { ID = (uint)recipe, CompoundCnt = (ushort)times, UnfixedItemIndexCnt = (byte)chosen.Length, UnfixedItemIndex = chosen };

    [Fact]
    public void Composing_takes_the_materials_of_the_recipe() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(60);
        var hero = world.Hero;
        var bag = world.Get<Store>();
        var recipe = ServerTables<ItemCompoundConfig>.All.First(static row => row.makeID.Contains(CandleId));
        world.Do(() => { bag.TryAdd(hero, recipe.itemID[0], recipe.itemCount[0] * 2 + 1); bag.TryAdd(hero, recipe.itemID[1], recipe.itemCount[1] * 2); });
        int before = Store.Count(hero, CandleId);
        world.Ask(Wish(recipe.id, 3));
        Assert.Equal(before, Store.Count(hero, CandleId));
        world.Ask(Wish(recipe.id, 2));
        Assert.Equal((before + 2, 1, (byte)1),
            (Store.Count(hero, CandleId), Store.Count(hero, recipe.itemID[0]), world.Last<HA814_tagMCMakeItemAnswer>()!.Result));
    });

    [Fact]
    public void A_failed_composition_returns_materials_and_the_third_try_succeeds() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(120);
        var hero = world.Hero;
        var recipe = ServerTables<ItemCompoundConfig>.All.First(static row => row.successRate < 10000 && row.unfixedItemCount > 0);
        int failed = 0;
        for (int tries = 0; tries < 60; tries++)
        {
            world.Do(() =>
            {
                Store.GetPack(hero, PackType.Item).Clear();
                world.Get<Wallet>().Add(hero, Money.Copper, (uint)recipe.money);
                for (int i = 0; i < recipe.unfixedItemCount; i++) world.Get<Store>().TryAdd(hero, recipe.unfixedItemID[i]);
                for (int i = 0; i < recipe.itemID.Length; i++) world.Get<Store>().TryAdd(hero, recipe.itemID[i], recipe.itemCount[i]);
            });
            byte[] chosen = [.. Store.GetPack(hero, PackType.Item).Where(one => recipe.unfixedItemID.Contains(one.Value.Item))
                .Select(static one => (byte)one.Key)];
            world.Ask(Wish(recipe.id, 1, chosen[..1]));
            Assert.Null(world.Last<HA814_tagMCMakeItemAnswer>());
            world.Ask(Wish(recipe.id, 1, chosen));
            bool holds = world.Last<HA814_tagMCMakeItemAnswer>()!.Result == 1;
            Assert.Equal(holds ? 1 : 0, Store.Count(hero, recipe.makeID[0]));
            if (!holds) Assert.Equal(recipe.itemID.Length + recipe.unfixedItemCount,
                world.Last<HA9A1_tagGCQueryCompensationResult>()!.PackList.Last().Items.Length);
            failed = holds ? 0 : failed + 1;
            Assert.True(failed < 3);
        }
    });

    [Fact]
    public void The_item_for_a_higher_rate_is_used_until_it_runs_out() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60, prepare: static _ => ModelCenter.Instance.Init());
        var recipe = ItemCompoundConfig.GetValues().Find(static row => row is { firstType: ComposeWinModel.Gear, successRateIncrease: [_, 1, _] })!;
        var (packs, booster) = (PackModel.Instance, recipe.successRateIncrease[0]);
        player.World.RunAndWait(() =>
        {
            var (hero, bag) = (player.World.Heroes.First(), player.World.Get<Store>());
            Store.GetPack(hero, PackType.Item).Clear();
            player.World.Get<Wallet>().Pay(hero, Money.Copper, Wallet.GetAmount(hero, Money.Copper));
            bag.TryAdd(hero, booster, 2);
            bag.TryAdd(hero, recipe.itemID[0], recipe.itemCount[0] * 2);
            bag.TryAdd(hero, recipe.unfixedItemID[0], recipe.unfixedItemCount * 2);
        });
        Assert.True(player.Sees(() => packs.GetItemCountByID(PackType.Item, recipe.unfixedItemID[0], true) == recipe.unfixedItemCount * 2));
        ComposeWinModel.Instance.SetJumpToModel(recipe.firstType, recipe.secondType, recipe.thirdType);
        WindowCenter.Instance.Open<ComposeWin>(functionOrder: 3);
        Assert.True(player.Sees(() => ComposeWinModel.Instance.CurComposeModel == recipe, 5));
        player.Play.Wait(0.5);
        // The price turns green when the hero gets the copper for it.
        Tint GetPriceColour() => UITestDriver.Find($"{recipe.money}")!.Get<Label>()!.Colour;
        Assert.Equal(UIHelper.GetUIColor(TextColType.Red, true), GetPriceColour());
        player.World.RunAndWait(() => player.World.Get<Wallet>().Add(player.World.Heroes.First(), Money.Copper, 100_000));
        Assert.True(player.Sees(() => GetPriceColour() == UIHelper.GetUIColor(TextColType.Green, true), 2));
        player.Play.Click("switchBtn");
        for (int left = 1; left >= 0; left--)
        {
            Assert.True(UITestDriver.Find("switchBtn")!.Get<TickBox>()!.IsOn);
            SelectEquipModel.Instance.Select(SelectItemType.unfixed, packs.GetItemsById(PackType.Item, recipe.unfixedItemID[0], true)!);
            player.Play.Wait(0.5).Click("composeBtn");
            Assert.True(player.Sees(() => packs.GetItemCountByID(PackType.Item, booster, true) == left, 5));
            player.Play.Wait(0.5);
        }
        Assert.False(UITestDriver.Find("switchBtn")!.Get<TickBox>()!.IsOn);
    });

    /// <summary>
    /// Gives the hero the materials and the copper for this many compositions. Returns the grids of the materials that the player chooses.
    /// </summary>
    static byte[] AddMaterials(TestWorld world, ItemCompoundConfig recipe, int times = 1, DateTime? ends = null)
    {
        var (hero, packs) = (world.Hero, world.Get<Store>());
        world.Do(() =>
        {
            Store.GetPack(hero, PackType.Item).Clear();
            world.Get<Wallet>().Add(hero, Money.Copper, (uint)(recipe.money * times));
            foreach (var (item, count) in recipe.itemID.Zip(recipe.itemCount)) packs.TryAdd(hero, item, count * times);
            for (int i = 0; i < recipe.unfixedItemCount; i++)
                packs.TryAdd(hero, recipe.unfixedItemID[0], template: new() { Item = recipe.unfixedItemID[0], Ends = ends });
        });
        return recipe.unfixedItemCount < 1 ? []
            : [.. Store.GetPack(hero, PackType.Item).Where(one => recipe.unfixedItemID.Contains(one.Value.Item)).Select(static one => (byte)one.Key)];
    }

    static bool TryCompose(TestWorld world, CA303_tagCMItemCompound wish)
    {
        world.Ask(wish);
        return world.Last<HA814_tagMCMakeItemAnswer>() is not null;
    }

    [Fact]
    public void A_recipe_requires_level_copper_and_materials() => Trial.RunAll(
        new("its level", 60, static world =>
        {
            var recipe = ServerTables<ItemCompoundConfig>.All.First(static row => row.levelNeed > 60);
            var chosen = AddMaterials(world, recipe);
            bool early = TryCompose(world, Wish(recipe.id, 1, chosen));
            world.Hero.Level = (ushort)recipe.levelNeed;
            return (early, TryCompose(world, Wish(recipe.id, 1, chosen)));
        }, (false, true)),
        new("copper for each", 120, static world =>
        {
            var recipe = ServerTables<ItemCompoundConfig>.All.First(static row => row is { money: > 0, unfixedItemCount: 0 });
            uint before = Wallet.GetAmount(world.Hero, Money.Copper);
            AddMaterials(world, recipe, 3);
            return (TryCompose(world, Wish(recipe.id, 3)), Wallet.GetAmount(world.Hero, Money.Copper) - before);
        }, (true, 0u)),
        new("what makes it likelier", 200, static world =>
        {
            var recipe = ServerTables<ItemCompoundConfig>.All.First(static row => row.successRateIncrease is [> 0, > 0, ..]);
            var wish = Wish(recipe.id, 1, AddMaterials(world, recipe));
            var (help, count) = (recipe.successRateIncrease[0], recipe.successRateIncrease[1]);
            world.Do(() => world.Get<Store>().TryAdd(world.Hero, help, count));
            int held = Store.Count(world.Hero, help);
            wish.RateIncreaseItemIndexCnt = 1;
            return (TryCompose(world, wish), held - Store.Count(world.Hero, help) >= count);
        }, (true, true)),
        new("extras, if it has room for them", 200, static world =>
        {
            const int Coat = 11322;
            var recipe = ServerTables<ItemCompoundConfig>.All.First(static row => row is { unfixedItemCount: 0, money: 0 });
            (int Taken, bool Made) Add(int room)
            {
                recipe.addonsCountMax = room;
                AddMaterials(world, recipe);
                world.Do(() => world.Get<Store>().TryAdd(world.Hero, Coat));
                var wish = Wish(recipe.id, 1);
                wish.AddonsItemIndex = [(byte)Store.GetPack(world.Hero, PackType.Item).First(static one => one.Value.Item == Coat).Key];
                wish.AddonsItemCount = [1];
                wish.AddonsItemIndexCnt = 1;
                bool made = TryCompose(world, wish);
                return (1 - Store.Count(world.Hero, Coat), made);
            }
            return (Add(0), Add(1));
        }, ((0, true), (1, true))),
        new("nothing whose time is over", 200, static world =>
        {
            var recipe = ServerTables<ItemCompoundConfig>.All.First(static row => row.unfixedItemCount > 0);
            return (TryCompose(world, Wish(recipe.id, 1, AddMaterials(world, recipe, ends: Clocks.Now.AddMinutes(-1)))),
                TryCompose(world, Wish(recipe.id, 1, AddMaterials(world, recipe, ends: Clocks.Now.AddMinutes(1)))));
        }, (false, true)));

    /// <summary>The player chooses a piece of a stack of five and a single one. He may still auction all of them after a failure.</summary>
    [Fact]
    public void A_failed_composition_returns_the_same_pieces()
    {
        using var world = new TestWorld(120);
        var recipe = ServerTables<ItemCompoundConfig>.All.First(static row => row is { successRate: < 10000, unfixedItemCount: 2 });
        var bag = Store.GetPack(world.Hero, PackType.Item);
        ItemStack stack, single;
        do
        {
            var chosen = AddMaterials(world, recipe);
            (stack, single) = (bag[chosen[0]], bag[chosen[1]]);
            (stack.Count, stack.CanBeAuctioned, single.CanBeAuctioned, single.Data) = (5, true, true, "{'24':[4]}");
            world.Ask(Wish(recipe.id, 1, chosen));
        }
        while (world.Last<HA814_tagMCMakeItemAnswer>()!.Result == 1);
        Assert.Equal(4, stack.Count);

        world.Ask(new CA53B_tagCMRequestCompensation { GUID = world.Last<HA9A1_tagGCQueryCompensationResult>()!.PackList.Single().GUID });
        var pieces = bag.Values.Where(one => one.Item == single.Item).ToArray();
        Assert.Equal((6, true), (pieces.Sum(static one => one.Count), Array.TrueForAll(pieces, static one => one.CanBeAuctioned)));
        Assert.Equal("{'24':[4]}", pieces.Single(one => one.Guid == single.Guid).Data);
        Assert.Equal(pieces.Length, pieces.DistinctBy(static one => one.Guid).Count());
        Assert.Equal(recipe.itemCount[0], Store.Count(world.Hero, recipe.itemID[0]));
    }

    /// <summary>Otherwise fully upgraded wings would be better than the next pair that is made from them.</summary>
    [Fact]
    public void Wings_that_are_made_from_old_ones_keep_their_upgrades()
    {
        foreach (var recipe in ServerTables<ItemCompoundConfig>.All.Where(static row => row.firstType == ComposeWinModel.Wings))
        {
            using var world = new TestWorld((ushort)recipe.levelNeed);
            var chosen = AddMaterials(world, recipe);
            var bag = Store.GetPack(world.Hero, PackType.Item);
            bag[chosen[0]].Data = "{'27':[3807],'29':[8],'42':[90]}";
            Assert.True(TryCompose(world, Wish(recipe.id, 1, chosen)));
            Assert.Equal("{'27':[3807],'29':[8],'42':[90]}", bag.Values.Single(piece => piece.Item == recipe.makeID[0]).Data);
        }
    }

    [Fact]
    public void Beast_gear_that_is_made_from_other_pieces_keeps_their_experience()
    {
        const int tinBell = 9212, cowBell = 9213;
        using var world = new TestWorld(100);
        var pack = Store.GetPack(world.Hero, PackType.DogzItem);
        world.Do(() => { pack.Clear(); world.Get<Store>().TryAdd(world.Hero, tinBell, 6); });
        (pack[1].Data, pack[4].Data) = ("{'31':[3,400]}", "{'31':[1,100]}");
        Assert.True(TryCompose(world, Wish(ServerTables<ItemCompoundConfig>.All.Single(static row => row.makeID.Contains(cowBell)).id, 2)));
        Assert.Equal([(cowBell, "{'31':[4,500]}"), (cowBell, "")], pack.Values.Select(static piece => (piece.Item, piece.Data)));
    }

    /// <summary>
    /// The player takes off his wings, makes the next pair from them in the window and puts it on. So he gets every pair, each at its level.
    /// </summary>
    [Fact]
    public void Each_pair_of_wings_is_made_from_the_one_before() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(level: 170, prepare: static _ => ModelCenter.Instance.Init());
        var (play, hero) = (player.Play, player.World.Heroes.First());
        var recipes = ItemCompoundConfig.GetValues().Where(static row => row.firstType == ComposeWinModel.Wings)
            .OrderBy(static row => row.levelNeed);
        var worn = ItemConfig.GetValues().Where(static row => row.Type == 113).MinBy(static row => row.LV)!;
        player.World.RunAndWait(() => Store.GetPack(hero, PackType.Equip)[0] = new() { Item = worn.ID });
        foreach (var recipe in recipes)
        {
            var made = ItemConfig.Get(recipe.makeID[0])!;
            Assert.Equal((worn.ID, worn.LV + 1, recipe.levelNeed), (recipe.unfixedItemID[0], made.LV, made.UseLV));
            player.World.RunAndWait(() =>
            {
                player.World.Get<Wallet>().Add(hero, Money.Copper, (uint)recipe.money);
                foreach (var (item, count) in recipe.itemID.Zip(recipe.itemCount)) player.World.Get<Store>().TryAdd(hero, item, count);
                Store.SendSlot(hero, PackType.Equip, 0);
            });
            GameNetSystem.Instance.SendInfo(new C0704_tagCUnEquipItem { EquipIndex = 0, PackIndex = 50 });
            Assert.True(player.Sees(() => PackModel.Instance.GetItemCountByID(PackType.Item, worn.ID) == 1, 5));
            ComposeWinModel.Instance.SetJumpToModel(recipe.firstType, recipe.secondType, recipe.thirdType);
            WindowCenter.Instance.Open<ComposeWin>(functionOrder: 1);
            Assert.True(player.Sees(static () => UITestDriver.CanClick("onekeyPutBtn"), 5));
            play.Click("onekeyPutBtn").Wait(0.2).Click("composeBtn");
            Assert.True(player.Sees(() => PackModel.Instance.GetItemCountByID(PackType.Item, made.ID) == 1, 5), made.ItemName);
            ItemOperateUtility.Instance.PutOnItem(PackModel.Instance.GetItemByID(PackType.Item, made.ID)!.guid);
            Assert.True(player.Sees(() => PackModel.Instance.GetItemByIndex(PackType.Equip, 0)?.itemId == made.ID, 5), made.ItemName);
            WindowCenter.Instance.Close<ComposeWin>();
            player.Sees(static () => false, 0.5);
            worn = made;
        }
        Assert.Equal(ItemConfig.GetValues().Where(static row => row.Type == 113).Max(static row => row.LV), worn.LV);
    });

    /// <summary>Pieces that are better than the worn ones are never put in automatically. Then the player learns why nothing happens.</summary>
    [Fact]
    public void The_button_for_material_says_why_it_puts_nothing_in() => Fresh.Run(static () =>
    {
        const int suitPiece = 11322;
        World.TestClient.Begin();
        GeneralDefine.Init();
        ItemLogicUtility.Init();
        ModelCenter.Instance.Init();
        static void AssertPressShows(string notice)
        {
            SelectEquipModel.Instance.SelectAutomatically();
            Assert.Equal(SysInfoConfig.Get(notice)!.richText, ServerTipDetails.RequireNormalHint()?.message);
        }
        ComposeWinModel.Instance.CurComposeModel =
            ItemCompoundConfig.GetValues().Find(static row => row.unfixedItemID.Length > 1 && row.unfixedItemID.Contains(suitPiece));
        AssertPressShows("BagChoice_NothingMore");
        World.TestClient.Receive(new H0704_tagRolePackRefresh
            { PackType = (byte)PackType.Item, ItemPlace = 0, ItemID = suitPiece, ItemCount = 1, ItemGUID = "a" });
        AssertPressShows("BagChoice_TooGood");
        Assert.Empty(SelectEquipModel.Instance.GetHaveUnfixedSelectItem());
    });

    /// <summary>Otherwise the player could select it, and the world would refuse the recipe without a word.</summary>
    [Fact]
    public void A_guard_that_expires_leaves_the_list_of_materials() => Fresh.Run(static () =>
    {
        const int Pup = 1801;
        using var player = Player.AtHome(level: 60, prepare: static _ => ModelCenter.Instance.Init());
        var (packs, hero) = (player.World.Get<Store>(), player.World.Heroes.First());
        player.World.RunAndWait(() =>
        {
            packs.TryAdd(hero, Pup, template: new() { Item = Pup, Ends = Clocks.Now.AddHours(1) });
            packs.TryAdd(hero, Pup, template: new() { Item = Pup, Ends = Clocks.Now.AddSeconds(10) });
        });
        ComposeWinModel.Instance.CurComposeModel = ItemCompoundConfig.GetValues().Find(static row => row.unfixedItemID.Contains(Pup));
        Assert.True(player.Sees(static () => SelectEquipModel.Instance.GetCandidates(SelectItemType.unfixed).Count == 2, 2));
        WindowCenter.Instance.Open<SelectItemWin>();
        Assert.True(player.Sees(static () => UITestDriver.CanClick("m_Select"), 2));
        player.Play.Click("m_Select").Click("m_Confirm");
        // The player opens the list again to select the second one. The first one must still be selected.
        WindowCenter.Instance.Open<SelectItemWin>();
        Assert.True(player.Sees(static () => UITestDriver.Find("1 / 2") is not null, 2));
        player.Play.Wait(12);
        Assert.Single(TreeRoots.FindComponents<BagChoiceCell>());
        Assert.NotNull(UITestDriver.Find("0 / 2"));
        // The hero finds others meanwhile. The list stays where the player has scrolled it, until he opens it again.
        void FindMore(int count) => player.World.RunAndWait(() =>
        {
            for (int i = 0; i < count; i++) packs.TryAdd(hero, Pup, template: new() { Item = Pup, Ends = Clocks.Now.AddHours(1) });
        });
        FindMore(1);
        Assert.True(player.Sees(static () => TreeRoots.FindComponents<BagChoiceCell>().Count(static one => one.Owner.IsActiveInTree) == 2, 2));
        FindMore(20);
        player.Play.Wait(0.5);
        var list = TreeRoots.FindComponents<BagChoice>().Single().m_Things.m_Scorller;
        list.Position = 100;
        FindMore(1);
        player.Play.Wait(0.5);
        Assert.Equal(100, list.Position);
        WindowCenter.Instance.CloseImmediately(nameof(SelectItemWin));
        WindowCenter.Instance.Open<SelectItemWin>();
        player.Play.Wait(0.5);
        Assert.Equal(0, list.Position);
    });
}

/// <summary>The hero has the materials of some recipes, and a part of those for others.</summary>
abstract class ComposeShow : WindowShow
{
    protected static ComposeWinModel Model => ComposeWinModel.Instance;
    protected virtual int[] Things => [];

    public override void Open(string window)
    {
        Player.World.RunAndWait(() =>
        {
            // The hero automatically puts on the first item of each kind.
            foreach (int item in Things)
                Player.World.Get<Store>().TryAdd(Player.World.Heroes.First(), item, ItemConfig.Get(item)!.PackCount > 1 ? 7 : 3);
        });
        Player.Sees(static () => false, 0.5);
        base.Open(window);
    }
}

sealed class ComposeToolsWinShow : ComposeShow { protected override int[] Things => [3201, 3202, 3022]; }
sealed class ComposeTicketWinShow : ComposeShow { protected override int[] Things => [3405]; }
sealed class ComposeWingsWinShow : ComposeShow { protected override int[] Things => [1821, 3807]; }

sealed class ComposeEquipWinShow : ComposeShow
{
    protected override int[] Things => [12322, 12323, 3022, 3239];

    public override void Ready() => SelectEquipModel.Instance.SelectAutomatically();
}

sealed class SelectItemWinShow : ComposeShow
{
    protected override int[] Things => [12322, 12323];

    public override void Open(string window)
    {
        base.Open("ComposeEquipWin");
        Player.Sees(static () => WindowCenter.Instance.IsOpen("ComposeEquipWin"), 5);
        WindowCenter.Instance.Open(window);
    }
}
