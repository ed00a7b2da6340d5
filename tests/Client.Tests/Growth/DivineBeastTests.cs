using Client.Tests.World;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Bags = PracticeWorld.Features.Packs;

namespace Client.Tests.Growth;

/// <summary>Divine beasts: their equipment, its upgrades, and what deployed beasts do for the hero.</summary>
public class DivineBeastTests
{
    const int BellId = 9212, UpgradeItemId = 9261, CushionId = 9264;

    static T Of<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    static DogzModel Beasts => Of<DogzModel>();
    static GodBeastModel Upgrades => Of<GodBeastModel>();

    /// <summary>The equipment item for the slot with this index.</summary>
    static int Gift(int index, int quality = 2) => 9210 + index * 10 + quality;

    static void PutItem(PackType pack, int place, int item, int count = 1, string data = "") => TestClient.Receive(new H0704_tagRolePackRefresh
    {
        PackType = (byte)pack, ItemPlace = (byte)place, ItemID = (uint)item, ItemCount = (ushort)count, UserData = data, ItemGUID = $"{pack}{place}",
    });

    static void Equip(int beast, int count, int quality = 2) { for (int i = 0; i < count; i++) PutItem(PackType.DogzEquip, (beast - 1) * 5 + i, Gift(i, quality)); }
    static void Deploy(params int[] beasts) { foreach (int beast in beasts) TestClient.Receive(new HA3C1_tagMCDogzHelpbattleState { DogzID = (byte)beast, BatteState = 1 }); }
    static void SetPackSize(PackType pack, int places) =>
        TestClient.Receive(new H0724_tagRolePackCanUseCount { PackType = (byte)pack, CanUseCount = (ushort)places });

    static void Begin()
    {
        TestClient.Begin();
        _ = (Beasts, Upgrades);
        TestClient.Receive(new HA302_tagMCFuncOpenStateList { FuncStateList = [new() { FuncID = FuncIds.DivineBeasts, State = 1 }] });
        SetPackSize(PackType.DogzItem, 100);
        Beasts.OnPlayerLoginOk();
        Upgrades.OnPlayerLoginOk();
    }

    /// <summary>The hint that is shown: "help 4" to deploy a beast, "give 1: 2" to equip one, or nothing. There is never more than one.</summary>
    static string Hint()
    {
        static bool ShowsHint(Redpoint? point) => point?.state == RedPointState.Simple;
        var beasts = Enumerable.Range(1, 7).ToArray();
        var help = beasts.Where(static beast => ShowsHint(Beasts.GetDogzAssistRedpointById(beast))).Select(static beast => $"help {beast}");
        var give = beasts.SelectMany(static beast => Enumerable.Range(0, 5)
            .Where(place => ShowsHint(Beasts.GetDogzEquipPlaceRedpointById(beast, place))).Select(place => $"give {beast}: {place}"));
        return string.Join(", ", help.Concat(give));
    }

    /// <param name="gifts">The slots for which the bag has an item.</param>
    [Theory]
    [InlineData("help 4", new[] { 2 }, new[] { 2, 3, 4 }, 0, new[] { 3 })]  // a deployment slot is free: the best beast
    // no slot is free: the next beast that is better than a deployed one
    [InlineData("help 3", new[] { 1, 2 }, new[] { 1, 2, 3, 4 }, 0, new[] { 3 })]
    [InlineData("", new[] { 3, 4 }, new[] { 1, 3, 4 }, 0, new[] { 3 })]  // no hint for a beast that is worse than the deployed ones
    [InlineData("give 2: 3", new int[0], new int[0], 2, new[] { 0, 3 })]  // the beast that lacks the fewest items gets the first one available
    [InlineData("", new[] { 1, 2 }, new[] { 1, 2 }, 3, new[] { 3 })]  // no slot is free: a hint only for a beast that could be completed
    [InlineData("give 3: 3", new[] { 1, 2 }, new[] { 1, 2 }, 3, new[] { 3, 4 })]
    public void Only_one_divine_beast_hint_is_shown_at_a_time(string hint, int[] helping, int[] whole, int partly, int[] gifts) => Fresh.Run(() =>
    {
        Begin();
        foreach (int beast in whole) Equip(beast, 5);
        if (partly > 0) Equip(partly, 3);
        Deploy(helping);
        foreach (int place in gifts) PutItem(PackType.DogzItem, place, Gift(place, 4));
        Assert.Equal((hint, partly), (Hint(), hint.StartsWith("give") ? Beasts.dogzPutRedId : partly));
    });

    [Fact]
    public void Divine_beasts_accept_equipment_of_sufficient_quality() => Fresh.Run(static () =>
    {
        Begin();
        PutItem(PackType.DogzEquip, 7, Gift(2));
        Assert.True(Beasts.TryGetDogzEquip(2, 103, out _) && !Beasts.TryGetDogzEquip(1, 103, out _));
        // A second item in the same grid replaces the first.
        PutItem(PackType.DogzEquip, 7, Gift(2, 4));
        Assert.Equal(Gift(2, 4), (int)Assert.Single(Beasts.GetDogzEquips(2)!).itemId);

        (int Grid, int Gift, string Data)[] things =
            [(0, Gift(2), ""), (1, Gift(2, 4), ""), (2, Gift(2, 4), "{'31':[1,70]}"), (3, Gift(1, 5), ""), (4, UpgradeItemId, "")];
        foreach (var (grid, gift, data) in things) PutItem(PackType.DogzItem, grid, gift, 1, data);
        Assert.Equal([2, 1], Beasts.GetDogzItemListByIndex(6, 2).Select(static one => one.gridIndex));
        Assert.Equal([4, 3, 1, 2, 0], Beasts.GetDogzItemList().Select(static one => one.gridIndex));
        Beasts.SelectDogzItemStart = 3;
        Assert.Equal([1, 2], Beasts.GetDogzItemList().Select(static one => one.gridIndex));
        // The quality is the same as that of the worn item, but the upgrade level is higher.
        Beasts.presentSelectDogz = 2;
        Assert.Equal([3, 2], Beasts.FindBetterEquipment());
        // The player puts on an item that is too plain for this beast.
        Beasts.presentSelectDogz = 6;
        ItemOperateUtility.Instance.PutOnItem(Of<PackModel>().GetItemByIndex(PackType.DogzItem, 0)!.guid);
        Assert.Equal(SysInfoConfig.Get("DogzQualityAsk")!.richText, ServerTipDetails.RequireNormalHint()?.message);
        Beasts.presentSelectDogz = 2;

        TestClient.Receive(new HA3C0_tagMCDogzInfo { BuyHelpbattleCount = 2 });
        Assert.Equal((4, true, 2), (Beasts.curSumAssistNum, Beasts.IsAddMaxAssist(), Beasts.GetAssistItemCnt()));
        // Another hero logs in, or the same one after a disconnect, while the window is still open.
        Beasts.OnBeforePlayerDataInitialize();
        Assert.Equal((2, 0, 2), (Beasts.curSumAssistNum, Beasts.CountEquipment(2), Beasts.presentSelectDogz));
    });

    [Fact]
    public void Each_piece_raises_the_score_of_its_beast() => Fresh.Run(static () =>
    {
        Begin();
        GeneralDefine.Init();
        ItemLogicUtility.Init();
        for (int i = 0; i < 5; i++)
        {
            int before = Beasts.GetDogzScoreById(1);
            PutItem(PackType.DogzEquip, i, Gift(i));
            Assert.True(Beasts.GetDogzScoreById(1) > before, $"piece {i} counts for nothing");
        }
    });

    [Fact]
    public void Upgrade_materials_are_used_only_where_they_help() => Fresh.Run(static () =>
    {
        Begin();
        Equip(1, 5);
        Deploy(1);
        Assert.Equal(RedPointState.None, Upgrades.redPointStre1.state);
        PutItem(PackType.DogzEquip, 0, BellId, 1, "{'31':[2,150]}");
        (int Grid, int Thing, int Count, string Data)[] things =
            [(0, UpgradeItemId, 4, ""), (1, Gift(1), 1, "{'31':[3,400]}"), (2, 5417, 9, ""), (3, Gift(1, 5), 1, "")];
        foreach (var (grid, thing, count, data) in things) PutItem(PackType.DogzItem, grid, thing, count, data);
        // The hint marks the item with the lowest level, and of equal ones the first slot. Materials that would be wasted or are too good are not
        // offered.
        Assert.Equal((RedPointState.Simple, 1), (Upgrades.redPointStre1.state, Upgrades.IndexId));
        Assert.Equal([0, 1], GodBeastModel.GetGodBeastBag().Select(static one => one.gridIndex));
        (Upgrades.DogZBagIndex, Upgrades.Absorption_Dic[0], Upgrades.Absorption_Dic[1]) = (0, 3, 1);
        // Three brushes give 150 experience, or 300 for diamonds. The other item gives 20 and all experience spent on it, at either price.
        Assert.Equal(new EnhancementGain(570, 720, 3), Upgrades.SelectedGain);
        Assert.Equal(5, Upgrades.ToLv(Of<PackModel>().GetItemByIndex(PackType.DogzEquip, 0)!, 570));
        Assert.False(Upgrades.IsFullLevel());
        // One more brush brings the highest level for its quality. "Take all" takes no more than that.
        Upgrades.Absorption_Dic[0] = 4;
        Assert.True(Upgrades.IsFullLevel());
    });

    /// <summary>Items that the player has deselected must not be used up by the next press.</summary>
    [Fact]
    public void The_items_for_an_upgrade_stay_selected_as_the_player_wants() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        Assert.Null(stage.Show(nameof(GodBeastReinforcementWin)));
        int[] Selected() => [.. Upgrades.Absorption_Dic.Keys];
        void FindItem(int item)
        {
            stage.Player.World.RunAndWait(() => stage.Player.World.Get<Bags>().TryAdd(stage.Player.World.Heroes.First(), item));
            stage.Player.Sees(static () => false, 0.5);
        }
        Upgrades.SelectForConsumption(GodBeastModel.GetGodBeastBag()[^1].gridIndex, 1);
        int[] chosen = Selected();
        Assert.NotEmpty(chosen);
        FindItem(Gift(0));
        Assert.Equal(chosen, Selected());

        // The player takes all, except for one.
        UITestDriver.Find("m_ToggleAll")!.Get<TickBox>()!.IsOn = true;
        int[] all = Selected();
        Upgrades.SelectForConsumption(all[0], 0);
        FindItem(Gift(0));
        Assert.Equal(all[1..], Selected());
        stage.Player.Play.Click("m_Strengthen").Wait(1);
        Assert.Empty(Selected());
    });

    [Theory, InlineData(49, 0), InlineData(50, 1), InlineData(149, 1), InlineData(150, 2), InlineData(9000, 2)]
    public void The_upgrade_level_follows_from_the_experience(int care, int level)
    {
        DogzEquipPlusConfig[] rows = [new() { upExpTotal = 50 }, new() { upExpTotal = 150 }, new() { upExpTotal = 300 }];
        Assert.Equal(level, DogzEquipPlusConfig.GetLevel(care, maxLevel: 2, rows.ElementAtOrDefault));
    }

    /// <summary>Equips a divine beast on the server.</summary>
    static void Wear(TestWorld world, int beast, int quality = 2) => world.Do(() =>
    {
        for (int i = 0; i < 5; i++) Bags.GetPack(world.Hero, PackType.DogzEquip)[(beast - 1) * 5 + i] = new() { Item = Gift(i, quality) };
    });

    static byte AddToBag(TestWorld world, int thing, int count = 1, string data = "")
    {
        world.Do(() => world.Get<Bags>().TryAdd(world.Hero, thing, count, template: data == "" ? null : new() { Item = thing, Data = data }));
        return (byte)Bags.GetPack(world.Hero, PackType.DogzItem).Last(one => one.Value.Item == thing).Key;
    }

    static int CountEquipped(TestWorld world) => Bags.GetPack(world.Hero, PackType.DogzEquip).Count;
    static string DeployedBeasts(TestWorld world) =>
        string.Join(',', PracticeWorld.Features.DivineBeasts.GetDeployed(world.Hero).Select(static beast => beast.ID));
    static void SetDeployed(TestWorld world, int beast, byte state) =>
        world.Ask(new CA5C2_tagCMDogzBattleStateChange { DogzID = (byte)beast, BatteState = state });

    [Fact]
    public void The_server_limits_equipment_and_deployment_of_beasts() => Trial.RunAll(
        new("a beast turns down what is too plain, and puts on the rest", 76, static world =>
        {
            world.Ask(new CA5C0_tagCMDogzEquipItem { DogzID = 4, EquipIndexList = [AddToBag(world, Gift(0)), AddToBag(world, Gift(1, 3))] });
            return Bags.GetPack(world.Hero, PackType.DogzEquip).Keys.Single();
        }, 16),
        new("only who is whole comes along, and no more than have room", 76, static world =>
        {
            foreach (int beast in (int[])[1, 2, 3]) Wear(world, beast, 4);
            world.Do(() => Bags.GetPack(world.Hero, PackType.DogzEquip).Remove(0));
            foreach (int beast in (int[])[1, 2, 3]) SetDeployed(world, beast, 1);
            string two = DeployedBeasts(world);
            Wear(world, 1);
            SetDeployed(world, 1, 1);
            return (two, DeployedBeasts(world));
        }, ("2,3", "2,3")),
        new("a cushion makes room for one more, two for the last", 76, static world =>
        {
            world.Do(() => world.Get<Bags>().TryAdd(world.Hero, CushionId, 9));
            for (int i = 0; i < 4; i++) world.Ask(new CA5C3_tagCMDogzBuyBatteCount());
            return Bags.Count(world.Hero, CushionId);
        }, 6),
        new("without its gifts a beast goes home; without room for them it keeps them", 76, static world =>
        {
            Wear(world, 1);
            SetDeployed(world, 1, 1);
            var things = Bags.GetPack(world.Hero, PackType.DogzItem);
            world.Do(() => { for (int i = 0; i < 96; i++) things[i] = new() { Item = BellId }; });
            world.Ask(new CA5C1_tagCMDogzUnEquipItem { DogzID = 1 });
            int kept = CountEquipped(world);
            world.Do(() => things.Remove(3));
            world.Ask(new CA5C1_tagCMDogzUnEquipItem { DogzID = 1 });
            return (kept, CountEquipped(world), DeployedBeasts(world));
        }, (5, 0, "")),
        new("care is taken from what is there, once, and paid when it shall count twice", 76, static world =>
        {
            Wear(world, 1);
            byte brush = AddToBag(world, UpgradeItemId, 5);
            int Spend(int count, byte twice = 0, params byte[] more)
            {
                world.Ask(new CA5C4_tagCMDogzEquipPlus { EquipIndex = 0, IndexList = [brush, .. more],
                    IndexUseCountList = [(uint)count, .. more.Select(static _ => 1u)], IsDouble = twice });
                return ConfigParse.Analysis(Bags.GetPack(world.Hero, PackType.DogzEquip)[0].Data)?.GetValueOrDefault(31)?[1] ?? 0;
            }
            int tooMuch = Spend(6), twiceTheSame = Spend(1, 0, brush), once = Spend(2);
            world.Do(() => world.Get<Wallet>().Pay(world.Hero, Money.Diamonds, Wallet.GetAmount(world.Hero, Money.Diamonds)));
            int poor = Spend(1, 1);
            world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.Diamonds, 10));
            return (tooMuch, twiceTheSame, once, poor, Spend(1, 1), Wallet.GetAmount(world.Hero, Money.Diamonds));
        }, (0, 0, 100, 100, 200, 9u)),
        new("she comes once, with five gifts in a letter, and brings what she is worth when she helps", 75, static world =>
        {
            world.Hero.Saved<Mail.Mailbox>().Mails.Clear();
            world.Do(() => { world.Get<DivineBeasts>().OnLogin(world.Hero); world.Get<DivineBeasts>().OnLevelUp(world.Hero); });
            int before = world.Get<HeroHealth>().GetAttributes(world.Hero)[HeroAttributes.Attack];
            Wear(world, 1);
            SetDeployed(world, 1, 1);
            return (world.Hero.Saved<Mail.Mailbox>().Mails.Sum(static one => one.Items.Count),
                world.Get<HeroHealth>().GetAttributes(world.Hero)[HeroAttributes.Attack] - before >= 125);
        }, (5, true)));

    /// <summary>Deployed beasts have effects in a fight.</summary>
    [Fact]
    public void Each_deployed_beast_has_its_effect_in_a_fight()
    {
        static Trial With(int beast, string way, Func<TestWorld, FightingStyles, object> tries, object comes) => new(way, 76, world =>
        {
            Wear(world, beast, 5);
            SetDeployed(world, beast, 1);
            return tries(world, world.Get<FightingStyles>());
        }, comes);

        Trial.RunAll(
            With(1, "the first blow against somebody unhurt", static (world, ways) =>
                (ways.GetTargetFactor(world.Hero, true, static _ => 1), ways.GetTargetFactor(world.Hero, false, static _ => 1)), (1.3f, 1f)),
            With(2, "one blow after a roll", static (world, ways) =>
            {
                world.Do(() => ways.OnRolled(world.Hero));
                return (ways.GetAttackFactor(world.Hero), ways.GetAttackFactor(world.Hero));
            }, (1.25f, 1f)),
            With(3, "once a minute he does not fall", static (world, ways) =>
            {
                world.Do(() => world.Get<HeroHealth>().OnLevelUp(world.Hero));
                uint health = world.Get<HeroHealth>().GetHealth(world.Hero), first = ways.LimitDeadlyHit(world.Hero, health),
                    second = ways.LimitDeadlyHit(world.Hero, health);
                world.Clock.Move(61);
                return (health - first, health - second, health - ways.LimitDeadlyHit(world.Hero, health + 5));
            }, (1u, 0u, 1u)),
            With(4, "standing still", static (world, ways) =>
            {
                world.Do(() => ways.OnUpdate(0));
                float before = ways.GetDefenceFactor(world.Hero);
                world.Clock.Move(2);
                return (before, ways.GetDefenceFactor(world.Hero));
            }, (1f, 0.9f)),
            With(6, "every twelfth blow misses him", static (world, ways) => Enumerable.Range(1, 24).Count(_ => ways.DodgesHit(world.Hero)), 2),
            With(7, "the more there are, up to five", static (world, ways) => ways.GetTargetFactor(world.Hero, false, static _ => 8), 1.15f));
    }
}
