using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Pack = PracticeWorld.Features.VirtualPacks;

namespace Client.Tests.Growth;

/// <summary>The rules of souls: attribute values and costs, which hole accepts which soul, and what decomposing and combining give.</summary>
public class SoulTests
{
    const int Stove = 9313, Table = 9314, Bowl = 9312, Umbrella = 9333, Axe = 9323, TeaSet = 9400, Inn = 9420, LitInn = 9421, Forge = 9422,
        Dust = 9391;
    const int House = 6;

    static SoulRules RulesOf(string cost = "level*10", string caps = "2_4", string value = "level*10") => new(
        key => key switch
        {
            "GatherSoulLevelUp" =>
                new() { Numerical1 = cost, Numerical2 = """{"62":{"2":1.0,"3":2.0}}""", Numerical3 = "2_1.5", Numerical4 = "2_7",
                    Numerical5 = "2_2" },
            "GatherSoulMaxLevel" => new() { Numerical1 = caps },
            _ => null,
        },
        [new() { ID = 1, AttrType = [6] }, new() { ID = 2, AttrType = [6, 7], soulStage = 2 }],
        [new() { AttrType = 6, AttrInfo1 = value, AttrInfo2 = "2_1|3_1.5", AttrInfo3 = "2_0.8", AttrInfo4 = "3_20", AttrInfo5 = "2_2", sort = "" }],
        id => new() { ID = id, Type = SoulRules.Soul, ItemColor = id == 2 ? 3 : 2 });

    [Fact]
    public void WorthAndCost()
    {
        var rules = RulesOf();
        // The value depends on quality, base value, stage and the number of attributes. The second soul has none of these bonuses.
        Assert.Equal((128, 40, 0), (rules.GetAttributeValue(2, 6, 4), rules.GetAttributeValue(1, 6, 4), rules.GetAttributeValue(1, 9, 4)));
        Assert.Equal(-1, RulesOf(value: "0-0.5").GetAttributeValue(1, 6, 1));
        // The cost is that of the next level.
        Assert.Equal((20, 20 * 2 * 2 * 3 / 2), (rules.GetLevelUpCost(1, 1), rules.GetLevelUpCost(2, 1)));
        Assert.Equal("1 2 2 3 4 4", string.Join(' ', ((ulong[])[19, 20, 49, 50, 90, 9000]).Select(dust => rules.GetLevelByDust(1, dust))));
        Assert.Equal((7, 0, 7 + 20 + 30, 50),
            (rules.GetReturnedDust(1, 1, false), rules.GetReturnedDust(1, 1, true), rules.GetReturnedDust(1, 3, false), rules.GetReturnedDust(1, 3, true)));
        Assert.Equal((4, 0), (rules.GetMaxLevel(1), rules.GetMaxLevel(2)));
    }

    /// <summary>Removes the souls that a hero of this level starts with.</summary>
    static void Alone(Counter world)
    {
        for (int hole = 0; hole <= House; hole++) Move(world, PackType.InterimPack, hole, PackType.GatherSoul, 0);
        world.Do(() =>
        {
            Pack.Of(world.Hero, PackType.GatherSoul).Clear();
            world.Get<Wallet>().Pay(world.Hero, Money.SoulDust, Wallet.Of(world.Hero, Money.SoulDust));
        });
    }

    static int Put(Counter world, int soul, int level = 1)
    {
        int place = 0;
        world.Do(() => place = Pack.Lay(world.Hero, PackType.GatherSoul, VirtualPackItem.Encode(soul, level)));
        return place;
    }

    static void Move(Counter world, PackType from, int place, PackType to, int goal) =>
        world.Ask(new C073D_tagCPackItemExchange { SrcBackpack = (byte)from, SrcIndex = (ushort)place, DesBackPack = (byte)to,
            DestIndex = (ushort)goal });

    static string MoveIn(Counter world, int soul, int hole, int level = 1)
    {
        Move(world, PackType.GatherSoul, Put(world, soul, level), PackType.InterimPack, hole);
        return Told(world);
    }

    static string Named(uint soul) => $"{VirtualPackItem.GetItemId(soul)}:{VirtualPackItem.GetLevel(soul)}";

    /// <summary>The equipped souls as "hole=soul:level", for example "0=9313:1 6=9422:1".</summary>
    static string Told(Counter world) => world.Last<HA31E_tagMCGatherSoulHoleInfo>() is not { } told ? "no"
        : string.Join(' ', told.GatherSoulDataList.Index().Where(static one => one.Item != 0).Select(static one => $"{one.Index}={Named(one.Item)}"));

    static string Waiting(Counter world) => string.Join(' ', Pack.Of(world.Hero, PackType.GatherSoul).Values.Select(Named));
    static void Pay(Counter world, Money money, uint amount) => world.Do(() => world.Get<Wallet>().Add(world.Hero, money, amount));
    static uint Has(Counter world, Money money) => Wallet.Of(world.Hero, money);

    [Fact]
    public void TheyLiveWithTheHero() => Trial.Hold(
        new("no two do the same, a house is no room, and closed rooms stay closed", 85, static world =>
        {
            Alone(world);
            return string.Join(", ", MoveIn(world, Stove, 0), MoveIn(world, Bowl, 1), MoveIn(world, Axe, House), MoveIn(world, Axe, 2),
                MoveIn(world, Axe, 1));
        }, "0=9313:1, no, no, no, 0=9313:1 1=9323:1"),
        new("whoever comes takes the place of whoever lives there, and makes the hero stronger", 90, static world =>
        {
            Alone(world);
            int Health() => world.Get<HeroHealth>().AttributesOf(world.Hero)[HeroAttributes.Health];
            int before = Health();
            MoveIn(world, Stove, 0);
            int then = Health();
            return (then > before, MoveIn(world, Table, 0, level: 3), Waiting(world), Health() > then);
        }, (true, "0=9314:3", "9313:1", true)),
        new("a house is a way to fight", 100, static world =>
        {
            Alone(world);
            MoveIn(world, Forge, House);
            return PracticeWorld.Features.Skills.AtWork(world.Hero).Any(static skill => skill.SkillID == Forge);
        }, true),
        new("dust raises them as far as their colour goes", 90, static world =>
        {
            Alone(world);
            MoveIn(world, Bowl, 0, level: 19);
            string Raise() { world.Ask(new CA518_tagCMGatherSoulUp { PlaceType = 1 }); return Told(world); }
            var poor = Raise();
            Pay(world, Money.SoulDust, 99999);
            return (poor, Raise(), Raise());
        }, ("no", "0=9312:20", "no")));

    [Fact]
    public void TheyBecomeOthers() => Trial.Hold(
        new("each becomes dust once, and what was made falls into what it was made of", 90, static world =>
        {
            Alone(world);
            var places = new[] { Bowl, Dust, TeaSet }.Select(soul => (ushort)Put(world, soul)).ToArray();
            world.Ask(new CA519_tagCMGatherSoulDecompose { PlaceIndexList = [.. places, .. places, 99] });
            return (Has(world, Money.SoulDust), Has(world, Money.SoulSplinters), Waiting(world));
        }, (20u + 60, 60u, "9313:1 9333:1")),
        new("two that are one go in as two", 90, static world =>
        {
            Alone(world);
            Pay(world, Money.SoulSplinters, 100);
            byte[] inPack = [0, 0];
            void Make(params ushort[] places) =>
                world.Ask(new CA51C_tagCMGatherSoulCompound { PackList = inPack, IndexList = places, TagItemID = TeaSet });
            var (stove, umbrella) = ((ushort)Put(world, Stove, 5), (ushort)Put(world, Umbrella));
            Make(stove, stove);
            Make(umbrella, stove);
            var before = Waiting(world);
            Make(stove, umbrella);
            Make(stove, umbrella);
            return (before, Waiting(world), Has(world, Money.SoulSplinters));
        }, ("9313:5 9333:1", "9400:3", 40u)),
        new("a kind of place that doesn't exist holds no souls, neither for making others nor for raising", 90, static world =>
        {
            Alone(world);
            Pay(world, Money.SoulSplinters, 100);
            Pay(world, Money.SoulDust, 99999);
            ushort[] places = [(ushort)Put(world, Stove), (ushort)Put(world, Umbrella)];
            foreach (byte kind in (byte[])[2, 7])
            {
                world.Ask(new CA51C_tagCMGatherSoulCompound { PackList = [kind, kind], IndexList = places, TagItemID = TeaSet });
                world.Ask(new CA518_tagCMGatherSoulUp { PlaceType = kind, PlaceIndex = places[0] });
            }
            return Waiting(world);
        }, "9313:1 9333:1"),
        new("some are made by those who have come far only", 119, static world =>
        {
            Alone(world);
            Pay(world, Money.SoulSplinters, 250);
            string Makes()
            {
                world.Ask(new CA51C_tagCMGatherSoulCompound { PackList = [0, 0], IndexList = [0, 1], TagItemID = TeaSet + 1 });
                return Waiting(world);
            }
            foreach (int soul in (int[])[Table, Umbrella + 1]) Put(world, soul);
            string early = Makes();
            world.Hero.Level = 120;
            return (early, Makes());
        }, ("9314:1 9334:1", "9401:1")),
        new("whoever lives in a house stays there when its lights go on, however many wait for a home", 110, static world =>
        {
            Alone(world);
            MoveIn(world, Inn, House);
            while (Pack.Room(world.Hero, PackType.GatherSoul) > 0) Put(world, Dust);
            CA51C_tagCMGatherSoulCompound wish = new() { PackList = [1], IndexList = [House], TagItemID = LitInn };
            Pay(world, Money.SoulSplinters, 300);
            world.Ask(wish);
            var poor = Told(world);
            Pay(world, Money.SoulCores, 12);
            world.Ask(wish);
            return (poor, Told(world));
        }, ("no", "6=9421:1")),
        new("keys come once, to whoever is old enough", 94, static world =>
        {
            int Letters() => world.Hero.Saved<Mail.Mailbox>().Letters.Count(static one => one.Text.Contains("Relics_House"));
            world.Do(() => world.Get<PracticeWorld.Features.GatherSouls>().OnLogin(world.Hero));
            int early = Letters();
            world.Hero.Level = 96;
            for (int i = 0; i < 2; i++) world.Do(() => world.Get<PracticeWorld.Features.GatherSouls>().OnLevelUp(world.Hero));
            return (early, Letters());
        }, (0, 1)));
}

/// <summary>How the client handles souls: their order, the hints, and the requests it sends.</summary>
public class SoulChoiceTests
{
    const int Stove = 9313, Table = 9314, Bowl = 9312, Knife = 9322, Axe = 9323, Plough = 9324, TeaSet = 9400, Inn = 9420, Forge = 9422, Dust = 9391;

    static GatheringSoulModel Model => GatheringSoulModel.Instance;

    static void Begin(int level)
    {
        Items.Bag.Begin(level);
        Sent.Begin();
        FuncOpen.Instance.UpdateFuncState(new() { FuncStateList = [new() { FuncID = FuncIds.Souls, State = 1 }] });
        Model.OnPlayerLoginOk();
    }

    static void Lives(params (int Hole, int Soul, int Level)[] souls)
    {
        var holes = new uint[7];
        foreach (var (hole, soul, level) in souls) holes[hole] = VirtualPackItem.Encode(soul, level);
        World.Meadow.Tell(new HA31E_tagMCGatherSoulHoleInfo { GatherSoulDataList = holes });
    }

    static void Waits(params int[] souls) => World.Meadow.Tell(new HA204_tagMCVPackRefresh
    {
        PackType = (byte)PackType.GatherSoul,
        VPacklItemList = [.. souls.Select(static (soul, place) =>
            new HA204_tagMCVPackRefresh.tagMCVPackItem { ItemPlace = (ushort)place, ItemData = VirtualPackItem.Encode(soul, 1) })],
    });

    static int asked;
    /// <summary>The number of requests sent since the last call.</summary>
    static int Asked()
    {
        int all = Sent.Commands.Split(' ', StringSplitOptions.RemoveEmptyEntries).Length, more = all - asked;
        asked = all;
        return more;
    }

    static GatherSoulItem At(int place) => GatheringSoulModel.GetPackSoul(place)!;

    [Fact]
    public void WhatHelpsMostComesFirst() => Fresh.Run(static () =>
    {
        Begin(85);
        string Order() => string.Join(' ', Model.packIndexs.Select(static place => At(place).id));
        string Point() => Model.equipRedpoint.state != 0 ? $"room {Model.equipRedpointHole}"
            : Model.replaceRedpoint.state != 0 ? $"better {At(Model.replaceRedpointIndex).id}"
            : Model.resolveRedpoint.state != 0 ? "too many" : Model.levelUpRedpoint.state != 0 ? $"raise {Model.levelUpRedpointHole}" : "";
        // Two holes are open. Of souls with the same attribute only the best one is recommended.
        Waits(Bowl, Dust, Axe, Stove, Knife);
        Assert.Equal(("9323 9313 9322 9312 9391", "room 0"), (Order(), Point()));
        Assert.Equal(2, Model.topBestSoulIndexs.Count);
        Lives((0, Stove, 4), (1, Knife, 1));
        Assert.Equal("better 9323", Point());
        Lives((0, Table, 4), (1, Plough, 1));
        Assert.Equal("too many", Point());
        World.Meadow.Tell(new HA205_tagMCVPackClear { PackType = (byte)PackType.GatherSoul, ItemPlaceList = [0, 1, 2, 3, 4] });
        Assert.Equal("", Point());
        World.Meadow.Tell(new H0418_tagObjInfoRefresh { ObjID = World.Meadow.Ann, RefreshType = (byte)PlayerDataType.CDBPlayerRefresh_SoulDust,
            Value = 5000 });
        Assert.Equal("raise 1", Point());
        // The next level of the second soul costs more now, so the hint moves to the first one, and the event reports it.
        string shown = "";
        RedpointCenter.Instance.redpointValueChangeEvent += _ => shown = $"{Model.HasRedpoint(0)} {Model.HasRedpoint(1)}";
        Lives((0, Table, 4), (1, Plough, 9));
        Assert.Equal(("raise 0", "True False"), (Point(), shown));
    });

    /// <summary>A soul must not be taken out for one that can't be equipped then, and only the chosen souls may be moved or decomposed.</summary>
    [Fact]
    public void OnlyWhatWasMeantMoves() => Fresh.Run(static () =>
    {
        Begin(120);
        Lives((0, Stove, 1), (6, Forge, 1));
        Waits(Inn, Bowl, TeaSet);
        Asked();
        Model.ExecuteReplaceSoul(At(0));
        Assert.Equal(2, Asked());
        Model.ExecuteReplaceSoul(At(1));
        Assert.Equal(1, Asked());
        // The number of an equipped soul is its hole. In the pack the same number belongs to another soul.
        Assert.True(Model.TryGetItem(0, out var worn));
        Model.SendResolvePack(worn);
        var gone = At(1).Copy();
        World.Meadow.Tell(new HA205_tagMCVPackClear { PackType = (byte)PackType.GatherSoul, ItemPlaceList = [1] });
        Model.SendResolvePack(gone);
        Assert.Equal(0, Asked());
        // The hole for combined souls is empty. A soul that fits only when another one leaves is offered for it too.
        Lives((0, Stove, 1));
        Assert.Equal((true, false), (Model.ContainsEquipSoul(6), Model.SatisfyEquipSoul(At(0), 6)));
        Model.ExecuteEquipSoul(At(0), 6);
        Assert.Equal(2, Asked());
    });

    /// <summary>Before the answer to the first request, a second one could name grids that hold other souls by then.</summary>
    [Fact]
    public void SoulsAreResolvedOncePerAnswer() => Fresh.Run(static () =>
    {
        Begin(120);
        Waits(Dust, Stove);
        void Press() => Model.ResolveSouls([At(0)], isAuto: false);
        Asked();
        Press();
        Press();
        int beforeAnswer = Asked();
        World.Meadow.Tell(new HA205_tagMCVPackClear { PackType = (byte)PackType.GatherSoul, ItemPlaceList = [0] });
        Waits(Bowl);
        Press();
        Assert.Equal((1, 1), (beforeAnswer, Asked()));
    });

    [Fact]
    public void AFullPackEmptiesItselfOnce() => Fresh.Run(static () =>
    {
        Begin(120);
        Model.autoResolve = true;
        Lives((0, Stove, 1));
        Asked();
        Waits([.. Enumerable.Repeat(Dust, 100), .. Enumerable.Repeat(Stove, 80)]);
        int early = Asked();
        Waits([.. Enumerable.Repeat(Dust, 120), .. Enumerable.Repeat(Stove, 61)]);
        int full = Asked();
        Waits(Dust);
        Assert.Equal((0, 3, 0), (early, full, Asked()));
    });
}
