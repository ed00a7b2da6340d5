using PracticeWorld;
using PracticeWorld.Features;
using Bags = PracticeWorld.Features.Packs;

namespace Client.Tests.Growth;

/// <summary>The rules of runes: which hole accepts which rune, what upgrades cost, and what decomposing returns.</summary>
public class RuneTests
{
    const int AttackRune = 7511, BetterAttackRune = 7512, BestAttackRune = 7514, OtherRune = 7521, BestDefenceRune = 7534, DoubleRune = 7564,
        OtherDoubleRune = 7574, EssenceRune = 7591;
    const byte InPack = 0, InHole = 1;

    static RuneRules Rules => Runes.Rules;

    /// <summary>The array lists the worn runes from the first hole on. The floor decides how many runes with two attributes are allowed.</summary>
    [Theory]
    [InlineData(new[] { AttackRune, BetterAttackRune }, BestAttackRune, 2, 103, RuneFit.TooManySameAttribute)]
    [InlineData(new[] { AttackRune, BetterAttackRune }, BestAttackRune, 1, 103, RuneFit.Fits)]
    [InlineData(new[] { AttackRune, OtherRune }, BestAttackRune, 2, 103, RuneFit.Fits)]
    [InlineData(new[] { AttackRune }, DoubleRune, 1, 304, RuneFit.TooManyMultiRunes)]
    [InlineData(new[] { AttackRune }, DoubleRune, 1, 305, RuneFit.Fits)]
    [InlineData(new[] { OtherDoubleRune }, DoubleRune, 1, 305, RuneFit.TooManyMultiRunes)]
    [InlineData(new[] { OtherDoubleRune }, DoubleRune, 0, 305, RuneFit.Fits)]
    [InlineData(new[] { BestDefenceRune, AttackRune, BetterAttackRune }, DoubleRune, 0, 305, RuneFit.NeedsRemoval)]
    public void A_rune_fits_by_its_attributes_and_the_floor(int[] set, int rune, int hole, int floor, RuneFit fits) =>
        Assert.Equal(fits, Rules.CheckFit(set.Index().ToDictionary(static one => one.Index, static one => one.Item), rune, hole, floor, out _));

    [Fact]
    public void Essence_spent_on_runes_is_kept()
    {
        Assert.Equal((300, 0, 20),
            (Rules.GetLevelUpCost(AttackRune, 2), Rules.GetLevelUpCost(AttackRune, 20), Rules.GetLevelByEssence(AttackRune, 1_000_000)));
        // The essence spent on two runes counts for the level of the rune into which they are combined.
        float inside = Rules.GetEssence(BestAttackRune, 12, forComposing: true) + Rules.GetEssence(BestDefenceRune, 10, forComposing: true);
        int level = Rules.GetLevelByEssence(DoubleRune, inside);
        Assert.InRange(inside, Rules.GetEssence(DoubleRune, level, true) - Rules.GetLevelUpCost(DoubleRune, 0),
            Rules.GetEssence(DoubleRune, level + 1, true));
        Assert.Equal(Rules.GetLevelUpCost(AttackRune, 1) + Rules.GetLevelUpCost(AttackRune, 2) + 10,
            Rules.GetEssence(AttackRune, 3, forComposing: false));
    }

    /// <summary>Gives the hero these runes in place of those that he starts with.</summary>
    static void Give(TestWorld world, params int[] runes)
    {
        for (int hole = 0; hole < RuneRules.RUNE_HOLE_COUNT; hole++) Move(world, PackType.InterimPack, hole, PackType.RunePack, 0);
        world.Do(() => VirtualPacks.RemoveSlots(world.Hero, PackType.RunePack, [.. Pack(world).Keys]));
        world.Do(() => { foreach (int rune in runes) world.Get<Bags>().TryAdd(world.Hero, rune); });
    }

    static SortedDictionary<int, uint> Pack(TestWorld world) => VirtualPacks.GetPack(world.Hero, PackType.RunePack);
    static void Move(TestWorld world, PackType from, int place, PackType to, int goal) =>
        world.Ask(new C073D_tagCPackItemExchange { SrcBackpack = (byte)from, SrcIndex = (ushort)place, DesBackPack = (byte)to,
            DestIndex = (ushort)goal });
    static void Equip(TestWorld world, int place, int hole) => Move(world, PackType.RunePack, place, PackType.InterimPack, hole);

    /// <summary>Item and level of each worn rune, as the server sends them to the client.</summary>
    static string WornRunes(TestWorld world)
    {
        world.Do(() => { world.Sent.Clear(); Runes.SendRunes(world.Hero); });
        return string.Join(' ', world.Last<HA31F_tagMCRuneInfo>()!.RuneDataList.Where(static one => one != 0)
            .Select(static one => $"{VirtualPackItem.GetItemId(one)}/{VirtualPackItem.GetLevel(one)}"));
    }

    [Fact]
    public void The_server_checks_requests_about_runes() => Trial.RunAll(
        new("only a rune, and only where a hole is open", 26, static world =>
        {
            Give(world, EssenceRune, AttackRune);
            Equip(world, 0, 0);
            Equip(world, 1, 1);
            Equip(world, 7, 0);
            var before = WornRunes(world);
            Equip(world, 1, 0);
            return (before, WornRunes(world), Pack(world).Count);
        }, ("", "7511/1", 1)),
        new("what was worn comes back, and so does what is taken out", 26, static world =>
        {
            Give(world, AttackRune, OtherRune);
            Equip(world, 0, 0);
            Equip(world, 1, 0);
            var worn = WornRunes(world);
            Move(world, PackType.InterimPack, 0, PackType.RunePack, 0);
            return (worn, WornRunes(world), Pack(world).Count);
        }, ("7521/1", "", 2)),
        new("each level costs what it says, up to the last", 26, static world =>
        {
            Give(world, AttackRune);
            Equip(world, 0, 0);
            void LevelUp(int times) { for (int i = 0; i < times; i++) world.Ask(new CA565_tagCMRuneUp { PlaceType = InHole }); }
            world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.RuneEssence, 599));
            LevelUp(4);
            var poor = WornRunes(world);
            world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.RuneEssence, 1_000_000));
            LevelUp(40);
            return (poor, WornRunes(world));
        }, ("7511/3", "7511/20")),
        new("a place named twice is melted once", 26, static world =>
        {
            Give(world, EssenceRune, AttackRune, OtherRune);
            world.Ask(new CA566_tagCMRuneDecompose { PlaceIndexList = [0, 0, 1, 9] });
            return ((int)Wallet.GetAmount(world.Hero, Money.RuneEssence), Pack(world).Count);
        }, (110, 1)),
        new("two become one, which gives its deep essence back", 90, static world =>
        {
            Give(world, BestAttackRune, BestDefenceRune);
            var pack = Pack(world);
            void Combine(byte second) =>
                world.Ask(new CA578_tagCMRuneCompound { PackList = [InPack, InPack], IndexList = [0, second], TagItemID = DoubleRune });
            Combine(1);
            int poor = pack.Count;
            world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.MagicEssence, 120));
            Combine(0);
            Combine(1);
            int made = VirtualPackItem.GetItemId(pack.Values.Single());
            uint left = Wallet.GetAmount(world.Hero, Money.MagicEssence);
            world.Ask(new CA566_tagCMRuneDecompose { PlaceIndexList = [(ushort)pack.Keys.Single()] });
            return (poor, made, (int)left, (int)Wallet.GetAmount(world.Hero, Money.MagicEssence));
        }, (2, DoubleRune, 0, 120)),
        new("combining two runes loses none of the essence that was spent on them", 90, static world =>
        {
            Give(world, BestAttackRune, BestDefenceRune);
            world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.MagicEssence, 120));
            world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.RuneEssence, 1_000_000));
            for (byte hole = 0; hole < 2; hole++)
            {
                Equip(world, hole, hole);
                for (int level = 1; level < 50; level++) world.Ask(new CA565_tagCMRuneUp { PlaceType = InHole, PlaceIndex = hole });
            }
            world.Ask(new CA578_tagCMRuneCompound { PackList = [InHole, InHole], IndexList = [0, 1], TagItemID = DoubleRune });
            int made = VirtualPackItem.GetLevel(Pack(world).Values.Single());
            world.Ask(new CA566_tagCMRuneDecompose { PlaceIndexList = [(ushort)Pack(world).Keys.Single()] });
            return (made, Wallet.GetAmount(world.Hero, Money.RuneEssence));
        }, (50, 1_000_200u)),
        new("nobody joins two into one that the tower still keeps", 60, static world =>
        {
            Give(world, BestAttackRune, BestDefenceRune);
            world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.MagicEssence, 120));
            world.Ask(new CA578_tagCMRuneCompound { PackList = [InPack, InPack], IndexList = [0, 1], TagItemID = DoubleRune });
            return (Pack(world).Count, Wallet.GetAmount(world.Hero, Money.MagicEssence));
        }, (2, 120u)),
        new("words are sold whose floor is passed", 40, static world =>
        {
            Give(world);
            world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.RuneSplinters, 9000));
            foreach (var good in PracticeWorld.ServerTables<StoreConfig>.All.Where(static row =>
                row is { ShopType: (int)StoreFunc.RuneStore, MoneyNumber: 200 }))
                world.Ask(new C0803_tagCBuyItemList { BuyItemIndex = (ushort)good.ID, BuyCount = 1 });
            return (RuneTower.GetHighestFloor(world.Hero), string.Join(' ', Pack(world).Values.Select(VirtualPackItem.GetItemId)));
        }, (201, "7512 7522 7532")),
        new("and those for marks of the hunts as well", 60, static world =>
        {
            Give(world);
            foreach (var good in PracticeWorld.ServerTables<StoreConfig>.All.Where(static row => row.ShopType == (int)StoreFunc.XBRuneStore))
            {
                world.Do(() => world.Get<Wallet>().Add(world.Hero, (Money)good.MoneyType, 9000));
                world.Ask(new C0803_tagCBuyItemList { BuyItemIndex = (ushort)good.ID, BuyCount = 1 });
            }
            return (RuneTower.GetHighestFloor(world.Hero), string.Join(' ', Pack(world).Values.Select(VirtualPackItem.GetItemId)));
        }, (302, "7513 7514 7523 7524 7533 7534 7543 7544 9013 9014 9023 9024 9033 9034 9043 9044")),
        new("the ninth hole is for sale from a level on, once", 59, static world =>
        {
            world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.Diamonds, 900));
            void Buy() => world.Ask(new CA513_tagCMUnlockRuneHole { HoleIndex = RuneRules.SpecialHole });
            uint before = Wallet.GetAmount(world.Hero, Money.Diamonds);
            Buy();
            uint young = before - Wallet.GetAmount(world.Hero, Money.Diamonds);
            world.Hero.Level = 60;
            Buy();
            Buy();
            return ((int)young, (int)(before - Wallet.GetAmount(world.Hero, Money.Diamonds)));
        }, (0, 200)));

    [Fact]
    public void A_sweep_of_the_rune_towers_is_limited_and_paid() => Trial.RunAll(
        new("once for nothing, three times for diamonds", 60, static world =>
        {
            world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.Diamonds, 900));
            uint before = Wallet.GetAmount(world.Hero, Money.Diamonds);
            int read = 0;
            for (int i = 0; i < 6; i++)
            {
                world.Ask(new CA505_tagCMBeginFBWipeOut { MapID = MapIds.RuneTower, Cnt = 1, IsFinish = 1 });
                if (world.Last<H0320_tagFBEnd>() is not null) read++;
            }
            return (read, (int)(before - Wallet.GetAmount(world.Hero, Money.Diamonds)), Wallet.GetAmount(world.Hero, Money.RuneEssence) > 0);
        }, (4, 60, true)),
        new("what is won today is read again from tomorrow on", 60, static world =>
        {
            uint Essence() => Wallet.GetAmount(world.Hero, Money.RuneEssence);
            uint GetSweepEssence()
            {
                uint before = Essence();
                world.Ask(new CA505_tagCMBeginFBWipeOut { MapID = MapIds.RuneTower, Cnt = 1, IsFinish = 1 });
                return Essence() - before;
            }
            world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.Diamonds, 900));
            uint first = GetSweepEssence();
            world.Do(() => world.Get<RuneTower>().Win(world.Hero, RuneTower.GetNextFloor(world.Hero)!.ID, []));
            uint today = GetSweepEssence();
            world.Clock.Move(24 * 3600);
            return (today == first, GetSweepEssence() > first);
        }, (true, true)),
        new("nobody reads again what he has not read", 26, static world =>
        {
            world.Ask(new CA505_tagCMBeginFBWipeOut { MapID = MapIds.RuneTower, Cnt = 1, IsFinish = 1 });
            return world.Last<H0320_tagFBEnd>() is null;
        }, true));
}
