using Vexal.UI;

namespace Client.Tests.Equipment;

public class StrengtheningTests
{
    static EquipStrengthModel Model => EquipStrengthModel.Instance;

    [Fact]
    public void Strengthening_a_slot_costs_copper_and_later_stones() => Fresh.Run(static () =>
    {
        using var player = new Player();
        var place = new Int2(4, 1);
        int worn = EquipSet.ClientPlaceToServerPlace(place);
        player.EnterWorld("ann@20");
        uint power = PlayerDatas.Instance.baseData.FightPoint;
        void Strengthen(int level)
        {
            Assert.True(Model.HasEnoughMoney(place));
            Model.SendEquip(worn, 1);
            Assert.True(player.Sees(() => Model.GetStrengthLevel(4, 1) == level), $"never reached +{level}");
        }
        var (goal, price, _) = Model.GetAutomaticGoal(place);
        long copper = (long)UIHelper.GetMoneyCnt(EquipStrengthModel.Copper);
        for (int level = 1; level <= 4; level++) Strengthen(level);
        Assert.True(player.Sees(() => (long)UIHelper.GetMoneyCnt(EquipStrengthModel.Copper) == copper - price));
        Assert.Equal((4, (4, 0L, 0)), (goal, Model.GetAutomaticGoal(place)));
        Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.FightPoint > power));
        // The fifth level also needs stones, and the hero has none.
        Assert.False(Model.HasEnoughMoney(place));
        Model.SendEquip(worn, 1);
        player.Sees(static () => false, 0.5);
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Packs>().TryAdd(player.World.Heroes.First(), 3021, 3));
        Assert.True(player.Sees(() => Model.HasEnoughMoney(place)));
        Assert.Equal(4, Model.GetStrengthLevel(4, 1));
        Strengthen(5);
        Assert.Equal(2, PackModel.Instance.GetItemCountByID(PackType.Item, 3021, true));
    });

    /// <summary>The client reads from this value which aura it shows around the hero.</summary>
    [Fact]
    public void Eight_strengthened_slots_give_the_hero_an_aura() => Fresh.Run(static () =>
    {
        const int set = 4, requiredLevel = 10, ironOre = 3021;
        using var world = new TestWorld(20);
        world.Do(() =>
        {
            world.Get<PracticeWorld.Features.Wallet>().Add(world.Hero, Money.Copper, 100_000_000);
            world.Get<PracticeWorld.Features.Packs>().TryAdd(world.Hero, ironOre, 500);
        });
        foreach (var (slot, piece) in PracticeWorld.Features.Packs.GetPack(world.Hero, PackType.Equip))
            for (int level = 1; piece.Row.LV == set && level <= requiredLevel; level++)
                world.Ask(new CA301_tagEquipPlus { PackType = (byte)PackType.Equip, ItemIndex = (ushort)slot });
        world.Ask(new CA5C7_tagCMActivateMasterPlusLV { ClassLV = set, MasterPlusLV = requiredLevel });
        Assert.Equal((uint)(requiredLevel * 1000 + set * 10), PracticeWorld.Features.EquipSuits.GetShowSwitch(world.Hero));
    });

    /// <summary>The hero has no stones for the fifth level, so another slot has the red point next.</summary>
    [Fact]
    public void Automatic_strengthening_ends_when_the_red_point_moves_to_another_slot() => Fresh.Run(static () =>
    {
        const int ironOre = 3021;
        using var stage = new WindowStage();
        Assert.Null(stage.Show(nameof(EquipStrengthWin)));
        var (world, set, first) = (stage.Player.World, Model.SelectLevel, Model.SelectEquipPlace);
        world.RunAndWait(() => world.Get<PracticeWorld.Features.Packs>().TryTake(world.Heroes.First(), ironOre, 20));
        stage.Player.Play.Wait(1).Click("m_AutomaticBtn");
        Assert.True(stage.Player.Sees(() => Model.SelectEquipPlace != first, 10));
        Assert.Equal((4, false), (Model.GetStrengthLevel(set, first), WindowCenter.Instance.Get<EquipStrengthWin>()!.IsAutomaticBool));
    });

    /// <summary>
    /// In slots above 8 the steps that cost stones are automatic, too. The first three end when the red point moves on to the next slot of the set.
    /// </summary>
    [Fact]
    public void Automatic_strengthening_of_jewellery_costs_what_its_button_says() => Fresh.Run(static () =>
    {
        const int ironOre = 3021, whetstone = 3231;
        using var player = Player.AtHome(110, prepare: static _ => ModelCenter.Instance.Init());
        player.World.RunAndWait(() =>
        {
            var (hero, slots) = (player.World.Heroes.First(), player.World.Get<PracticeWorld.Features.EquipStrengthening>());
            slots.OnHeroCreated(hero);
            slots.OnLogin(hero);
            player.World.Get<PracticeWorld.Features.Wallet>().Add(hero, Money.Copper, 100_000);
            foreach (int stone in new[] { ironOre, whetstone }) player.World.Get<PracticeWorld.Features.Packs>().TryAdd(hero, stone, 90);
        });
        Assert.True(player.Sees(static () => EquipStrengthModel.GetOwnedCount(whetstone) >= 90));
        player.Sees(static () => false, 2);
        WindowCenter.Instance.Open<EquipStrengthWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<EquipStrengthWin>()));
        List<int> goals = [];
        for (int slot = 9; slot <= 12; slot++)
        {
            var position = new Int2(Model.SelectLevel, Model.SelectEquipPlace);
            Assert.Equal(slot, position.y);
            var (goal, copper, stones) = Model.GetAutomaticGoal(position);
            var (copperBefore, stonesBefore) = (CountCopper(), CountStones());
            player.Play.Wait(1).Click("m_AutomaticBtn");
            Assert.True(player.Sees(static () => !WindowCenter.Instance.Get<EquipStrengthWin>()!.IsAutomaticBool, 60));
            player.Sees(static () => false, 2);
            Assert.Equal((goal, copper, stones),
                (Model.GetStrengthLevel(position.x, position.y), copperBefore - CountCopper(), stonesBefore - CountStones()));
            goals.Add(goal);
        }
        Assert.Equal([20, 20, 20, 50], goals);

        static long CountCopper() => (long)UIHelper.GetMoneyCnt(EquipStrengthModel.Copper);
        static int CountStones() => EquipStrengthModel.GetOwnedCount(ironOre) + EquipStrengthModel.GetOwnedCount(whetstone);
    });

    /// <summary>The fights are made for heroes who have about four fifths of the recommended power.</summary>
    [Theory]
    [InlineData(45, 0.2, 0.4)]
    [InlineData(70, 0.35, 0.55)]
    [InlineData(120, 0.35, 0.55)]
    [InlineData(160, 0.35, 0.55)]
    public void A_usual_hero_owes_much_of_his_power_to_his_equipment(ushort level, double least, double most) => Fresh.Run(() =>
    {
        using var world = new TestWorld(level);
        double GetPower() => world.Get<PracticeWorld.Features.HeroHealth>().GetAttributes(world.Hero).Power;
        double power = GetPower();
        Assert.InRange(power / PracticeWorld.ServerTables<PlayerLVConfig>.Get(level)!.fightPower, 0.75, 0.85);
        var worn = PracticeWorld.Features.Packs.GetPack(world.Hero, PackType.Equip);
        foreach (int slot in worn.Where(static one => one.Value.Row.EquipPlace <= 12).Select(static one => one.Key).ToArray()) worn.Remove(slot);
        Assert.InRange(1 - GetPower() / power, least, most);
    });

    /// <summary>Otherwise "Get stronger" rates everybody's equipment as perfect, or nobody's as good.</summary>
    [Theory]
    [InlineData(60)]
    [InlineData(85)]
    [InlineData(125)]
    [InlineData(175)]
    public void A_usual_hero_has_the_recommended_power_from_equipment_and_strengthening(ushort level) => Fresh.Run(() =>
    {
        using var world = new TestWorld(level);
        world.Do(() => world.Get<PracticeWorld.Features.PlayerProfiles>().SendPowerSources(world.Hero, 0));
        foreach (var source in world.Sent.OfType<HA3A1_tagMCModuleFightPowerInfo>().Last().MFPList.Where(static one => one.MfpType is 1 or 2))
        {
            var row = PracticeWorld.ServerTables<RoleStrongerConfig>.All.First(row => row.funcType == source.MfpType && row.LV > level);
            Assert.InRange(source.FightPower / (double)row.recommendFightPower, 0.8, 1.4);
        }
    });

    /// <summary>Otherwise he would be weaker than before, because less of his power now comes from his level.</summary>
    [Fact]
    public void A_hero_of_an_earlier_version_gets_the_usual_strengthening() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(160);
        world.Do(() => world.World.Accounts.GetOrCreate("Ben").Hero =
            new() { ID = world.World.Accounts.NewID(), Name = "Ben", Job = 1, Level = 160, StartLevel = 160, MapID = MapIds.Village });
        world.Restart();
        int Count(string name) => PracticeWorld.Features.EquipStrengthening.GetTotalLevel(world.World.Accounts.Find(name)!.Hero!);
        Assert.Equal(Count("Ann"), Count("Ben"));
    });

    /// <summary>Without them a new set could never be strengthened beyond +4.</summary>
    [Fact]
    public void Monsters_drop_the_stones_that_the_equipment_needs() => Fresh.Run(static () =>
    {
        const int ironOre = 3021, whetstone = 3231;
        using var world = new TestWorld(160);
        int? before = PracticeWorld.Features.EquipStrengthening.GetNextStone(world.Hero);
        world.Do(() => PracticeWorld.Features.Packs.GetPack(world.Hero, PackType.Equip).Clear());
        int? naked = PracticeWorld.Features.EquipStrengthening.GetNextStone(world.Hero);
        Assert.Equal((whetstone, null), (before, naked));
        using var other = new TestWorld(20);
        Assert.Equal(ironOre, PracticeWorld.Features.EquipStrengthening.GetNextStone(other.Hero));
    });
}

public class EquipStarTests
{
    [Fact]
    public void The_first_stars_cost_sand_and_later_ones_equipment() => Fresh.Run(static () =>
    {
        using var player = new Player();
        var stars = EquipStarModel.Instance;
        var place = new Int2(3, 1);
        player.EnterWorld("ann@30");
        void Give(int item, int count) =>
            player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Packs>().TryAdd(player.World.Heroes.First(), item, count));
        stars.SelectLevel(3);
        stars.SelectPlace(place);
        Assert.False(stars.DoStarUpgrade());
        Give(3237, 6);
        for (int star = 1; star <= 3; star++)
        {
            Assert.True(player.Sees(() => stars.GetStarLevel(place) == star - 1
                && PackModel.Instance.GetItemCountByID(PackType.Item, 3237, true) >= star));
            stars.SelectPlace(place);
            Assert.Equal(100, stars.starUpgradeProbability.value);
            Assert.True(stars.DoStarUpgrade());
            // The player selects another slot before the answer arrives.
            stars.SelectPlace(new(3, 2));
            Assert.True(player.Sees(() => stars.GetStarLevel(place) == star), $"no star {star}");
            Assert.True(player.Sees(() => (EquipStarSuccessModel.Instance.equipPosition, EquipStarSuccessModel.Instance.star) == (place, star)));
        }
        // The window about the first star is still open. The third star opens the second hole for gems.
        Assert.True(player.Sees(static () => WindowCenter.Instance.Get<EquipStarSuccessWin>()?.Owner.FindAllBelow<Label>(true)
            .Exists(static label => label.Text.Contains(Language.Get("StarUpgradeSuccessTip3", 2))) == true));
        // A blue weapon has at most three stars. A suit weapon can have more, which cost other equipment.
        Assert.False(stars.IsEquipPlaceUpgradable(EquipModel.Instance.GetEquip(place)));
        Give(11321, 1);
        Assert.True(player.Sees(static () => EquipModel.Instance.ExistBetterEquip(3)));
        EquipModel.Instance.OneKeyPutOn(3);
        Assert.True(player.Sees(() => stars.IsEquipPlaceUpgradable(EquipModel.Instance.GetEquip(place))));
        Give(11322, 1);
        Assert.True(player.Sees(() => stars.GetMaterials(place, 4)?.Count == 2));
        stars.SelectPlace(place);
        Assert.Equal(0, stars.starUpgradeProbability.value);
        foreach (var piece in stars.GetMaterials(place, 4)!) stars.AddMaterial(piece);
        Assert.Equal(75, stars.starUpgradeProbability.value);
        // The server has quoted the automatic purchase for two pieces. With one piece the price differs, and nothing may be bought before the new
        // quote.
        stars.autoBuy.value = 40;
        stars.RemoveMaterial(stars.normalMaterials.Fetch()[0]);
        Assert.Equal(EquipStarModel.AutoBuyPending, stars.autoBuy.value);
        stars.DoStarUpgrade();
        player.Sees(static () => false, 0.5);
        Assert.Equal(3, stars.GetStarLevel(place));
        // The last piece leaves the bag while it is selected as material.
        var packs = PackModel.Instance;
        int last = (int)packs.GetItemByGuid(stars.normalMaterials[0])!.itemId;
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Packs>().TryTake(player.World.Heroes.First(), last));
        Assert.True(player.Sees(() => packs.GetItemCountByID(PackType.Item, last, true) == 0));
        stars.OnBagChanged(last);
        Assert.Equal((0, 0), (stars.normalMaterials.Count, stars.starUpgradeProbability.value));
    });

    /// <summary>Until then it stays, so that the player sees what he has got.</summary>
    [Fact]
    public void The_window_about_a_new_star_can_be_closed_after_three_seconds() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        Assert.Null(stage.Show(nameof(EquipStarWin)));
        stage.Player.Play.Click("m_StarUpgrade");
        Assert.True(stage.Player.Sees(static () => WindowCenter.Instance.IsOpen<EquipStarSuccessWin>(), 5));
        static bool CanClose() => WindowCenter.Instance.Get<EquipStarSuccessWin>()!.Owner.FindAllBelow<WindowCloseButton>().Count > 0;
        Assert.False(stage.Player.Sees(CanClose, 2));
        Assert.True(stage.Player.Sees(CanClose, 2));
    });
}

/// <summary>Windows for improving equipment. The hero wears some equipment and has the materials for the next steps.</summary>
abstract class EquipmentWorkShow(int tab) : WindowShow
{
    protected void AddToBag(params int[] items)
    {
        foreach (int item in items)
            Player.World.RunAndWait(() => Player.World.Get<PracticeWorld.Features.Packs>().TryAdd(Player.World.Heroes.First(), item, 20));
        Player.Sees(static () => false, 0.5);
    }

    public override void Open(string window)
    {
        AddToBag(3021, 3237);
        foreach (int piece in (int[])[12321, 12322, 12323, 12324, 12302, 12303, 12304])
            Player.World.RunAndWait(() => Player.World.Get<PracticeWorld.Features.Packs>().TryAdd(Player.World.Heroes.First(), piece));
        Player.Sees(static () => false, 0.5);
        EquipModel.Instance.OneKeyPutOn(3);
        Player.Sees(static () => false, 1);
        WindowCenter.Instance.Open("EquipFrameWin", false, tab);
    }
}

public class SuitTests
{
    /// <summary>The effects of a suit with stars need pieces that can have so many.</summary>
    [Fact]
    public void Suits_promise_nothing_for_more_stars_than_their_pieces_can_have() => Assert.Empty(
        from suit in PracticeWorld.ServerTables<EquipSuitConfig>.All
        from piece in PracticeWorld.ServerTables<ItemConfig>.All
        where piece.SuiteiD == suit.suiteID && PracticeWorld.Features.EquipStars.GetMaxStars(piece) < suit.star
        select $"{suit.name} with {suit.star} stars: {piece.ItemName}");
}

sealed class EquipStrengthWinShow() : EquipmentWorkShow(0);

sealed class EquipEvolutionWinShow() : EquipmentWorkShow(0)
{
    public override void Open(string window)
    {
        base.Open(window);
        Player.Sees(static () => WindowCenter.Instance.IsOpen("EquipStrengthWin"), 5);
        WindowCenter.Instance.Open(window);
    }
}

sealed class EquipStarWinShow() : EquipmentWorkShow(1);

sealed class EquipGemWinShow() : EquipmentWorkShow(3);
sealed class EquipTrainWinShow() : EquipmentWorkShow(2);

/// <summary>The fourth star costs equipment, and the bag has some.</summary>
sealed class EquipStarMaterialSelectWinShow() : EquipmentWorkShow(1)
{
    public override void Open(string window)
    {
        base.Open(window);
        var (stars, place) = (EquipStarModel.Instance, new Int2(3, 1));
        stars.SelectLevel(3);
        for (int star = 1; star <= 3; star++)
        {
            stars.SelectPlace(place);
            stars.DoStarUpgrade();
            Player.Sees(() => stars.GetStarLevel(place) == star, 5);
        }
        foreach (int piece in (int[])[12322, 12323, 12324])
            Player.World.RunAndWait(() => Player.World.Get<PracticeWorld.Features.Packs>().TryAdd(Player.World.Heroes.First(), piece));
        stars.SelectPlace(place);
        WindowCenter.Instance.Open(window);
    }

    public override void Ready() => Player.Play.Click("m_All");

    /// <summary>The stars of all worn equipment together reach a tier. The last tier stays for any higher number.</summary>
    [Fact]
    public void The_total_of_stars_selects_the_bonus_tier() => Fresh.Run(static () => Assert.Equal([null, 10, 10, 30, 400],
        ((int[])[9, 10, 29, 30, 5000]).Select(static stars =>
            RoleEquipStarsConfig.FindTier(PracticeWorld.ServerTables<RoleEquipStarsConfig>.All, stars)?.countNeed)));
}
