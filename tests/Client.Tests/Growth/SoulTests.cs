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
    const int CombinedSoulHole = 6;

    static SoulRules CreateRules(string cost = "level*10", string caps = "2_4", string value = "level*10") => new(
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
    public void Values_and_costs_of_souls_follow_the_tables()
    {
        var rules = CreateRules();
        // The value depends on quality, base value, stage and the number of attributes. The second soul has none of these bonuses.
        Assert.Equal((128, 40, 0), (rules.GetAttributeValue(2, 6, 4), rules.GetAttributeValue(1, 6, 4), rules.GetAttributeValue(1, 9, 4)));
        Assert.Equal(-1, CreateRules(value: "0-0.5").GetAttributeValue(1, 6, 1));
        // The cost is that of the next level.
        Assert.Equal((20, 20 * 2 * 2 * 3 / 2), (rules.GetLevelUpCost(1, 1), rules.GetLevelUpCost(2, 1)));
        Assert.Equal("1 2 2 3 4 4", string.Join(' ', ((ulong[])[19, 20, 49, 50, 90, 9000]).Select(dust => rules.GetLevelByDust(1, dust))));
        Assert.Equal((7, 0, 7 + 20 + 30, 50),
            (rules.GetReturnedDust(1, 1, false), rules.GetReturnedDust(1, 1, true), rules.GetReturnedDust(1, 3, false),
                rules.GetReturnedDust(1, 3, true)));
        Assert.Equal((4, 0), (rules.GetMaxLevel(1), rules.GetMaxLevel(2)));
    }

    /// <summary>Removes the souls that a hero of this level starts with.</summary>
    static void RemoveSouls(TestWorld world)
    {
        for (int hole = 0; hole <= CombinedSoulHole; hole++) Move(world, PackType.InterimPack, hole, PackType.GatherSoul, 0);
        world.Do(() =>
        {
            Pack.GetPack(world.Hero, PackType.GatherSoul).Clear();
            world.Get<Wallet>().Pay(world.Hero, Money.SoulDust, Wallet.GetAmount(world.Hero, Money.SoulDust));
        });
    }

    static int AddToPack(TestWorld world, int soul, int level = 1)
    {
        int place = 0;
        world.Do(() => place = Pack.PutItem(world.Hero, PackType.GatherSoul, VirtualPackItem.Encode(soul, level)));
        return place;
    }

    static void Move(TestWorld world, PackType from, int place, PackType to, int goal) =>
        world.Ask(new C073D_tagCPackItemExchange { SrcBackpack = (byte)from, SrcIndex = (ushort)place, DesBackPack = (byte)to,
            DestIndex = (ushort)goal });

    static string Equip(TestWorld world, int soul, int hole, int level = 1)
    {
        Move(world, PackType.GatherSoul, AddToPack(world, soul, level), PackType.InterimPack, hole);
        return DescribeEquipped(world);
    }

    static string Describe(uint soul) => $"{VirtualPackItem.GetItemId(soul)}:{VirtualPackItem.GetLevel(soul)}";

    /// <summary>The equipped souls as "hole=soul:level", for example "0=9313:1 6=9422:1".</summary>
    static string DescribeEquipped(TestWorld world) => world.Last<HA31E_tagMCGatherSoulHoleInfo>() is not { } record ? "no"
        : string.Join(' ', record.GatherSoulDataList.Index().Where(static one => one.Item != 0)
            .Select(static one => $"{one.Index}={Describe(one.Item)}"));

    static string DescribePack(TestWorld world) => string.Join(' ', Pack.GetPack(world.Hero, PackType.GatherSoul).Values.Select(Describe));
    static void Pay(TestWorld world, Money money, uint amount) => world.Do(() => world.Get<Wallet>().Add(world.Hero, money, amount));
    static uint Has(TestWorld world, Money money) => Wallet.GetAmount(world.Hero, money);

    [Fact]
    public void Souls_are_equipped_and_upgraded_by_the_rules() => Trial.RunAll(
        new("no two do the same, a house is no room, and closed rooms stay closed", 85, static world =>
        {
            RemoveSouls(world);
            return string.Join(", ", Equip(world, Stove, 0), Equip(world, Bowl, 1), Equip(world, Axe, CombinedSoulHole), Equip(world, Axe, 2),
                Equip(world, Axe, 1));
        }, "0=9313:1, no, no, no, 0=9313:1 1=9323:1"),
        new("whoever comes takes the place of whoever lives there, and makes the hero stronger", 90, static world =>
        {
            RemoveSouls(world);
            int Health() => world.Get<HeroHealth>().GetAttributes(world.Hero)[HeroAttributes.Health];
            int before = Health();
            Equip(world, Stove, 0);
            int then = Health();
            return (then > before, Equip(world, Table, 0, level: 3), DescribePack(world), Health() > then);
        }, (true, "0=9314:3", "9313:1", true)),
        new("a house is a way to fight", 100, static world =>
        {
            RemoveSouls(world);
            Equip(world, Forge, CombinedSoulHole);
            return PracticeWorld.Features.Skills.GetPassiveSkills(world.Hero).Any(static skill => skill.SkillID == Forge);
        }, true),
        new("dust raises them as far as their colour goes", 90, static world =>
        {
            RemoveSouls(world);
            Equip(world, Bowl, 0, level: 19);
            string LevelUp() { world.Ask(new CA518_tagCMGatherSoulUp { PlaceType = 1 }); return DescribeEquipped(world); }
            var poor = LevelUp();
            Pay(world, Money.SoulDust, 99999);
            return (poor, LevelUp(), LevelUp());
        }, ("no", "0=9312:20", "no")));

    [Fact]
    public void Souls_are_decomposed_and_combined_by_the_rules() => Trial.RunAll(
        new("each becomes dust once, and what was made falls into what it was made of", 90, static world =>
        {
            RemoveSouls(world);
            var places = new[] { Bowl, Dust, TeaSet }.Select(soul => (ushort)AddToPack(world, soul)).ToArray();
            world.Ask(new CA519_tagCMGatherSoulDecompose { PlaceIndexList = [.. places, .. places, 99] });
            return (Has(world, Money.SoulDust), Has(world, Money.SoulSplinters), DescribePack(world));
        }, (20u + 60, 60u, "9313:1 9333:1")),
        new("two that are one go in as two", 90, static world =>
        {
            RemoveSouls(world);
            Pay(world, Money.SoulSplinters, 100);
            byte[] inPack = [0, 0];
            void Combine(params ushort[] places) =>
                world.Ask(new CA51C_tagCMGatherSoulCompound { PackList = inPack, IndexList = places, TagItemID = TeaSet });
            var (stove, umbrella) = ((ushort)AddToPack(world, Stove, 5), (ushort)AddToPack(world, Umbrella));
            Combine(stove, stove);
            Combine(umbrella, stove);
            var before = DescribePack(world);
            Combine(stove, umbrella);
            Combine(stove, umbrella);
            return (before, DescribePack(world), Has(world, Money.SoulSplinters));
        }, ("9313:5 9333:1", "9400:3", 40u)),
        new("dust that the new one doesn't need comes back", 90, static world =>
        {
            RemoveSouls(world);
            Pay(world, Money.SoulSplinters, 60);
            ushort[] places = [(ushort)AddToPack(world, Stove, 35), (ushort)AddToPack(world, Umbrella, 35)];
            world.Ask(new CA51C_tagCMGatherSoulCompound { PackList = [0, 0], IndexList = places, TagItemID = TeaSet });
            return (DescribePack(world), Has(world, Money.SoulDust));
        }, ("9400:32", 946u)),
        new("a kind of place that doesn't exist holds no souls, neither for making others nor for raising", 90, static world =>
        {
            RemoveSouls(world);
            Pay(world, Money.SoulSplinters, 100);
            Pay(world, Money.SoulDust, 99999);
            ushort[] places = [(ushort)AddToPack(world, Stove), (ushort)AddToPack(world, Umbrella)];
            foreach (byte kind in (byte[])[2, 7])
            {
                world.Ask(new CA51C_tagCMGatherSoulCompound { PackList = [kind, kind], IndexList = places, TagItemID = TeaSet });
                world.Ask(new CA518_tagCMGatherSoulUp { PlaceType = kind, PlaceIndex = places[0] });
            }
            return DescribePack(world);
        }, "9313:1 9333:1"),
        new("some are made by those who have come far only", 119, static world =>
        {
            RemoveSouls(world);
            Pay(world, Money.SoulSplinters, 250);
            string CombineAndDescribe()
            {
                world.Ask(new CA51C_tagCMGatherSoulCompound { PackList = [0, 0], IndexList = [0, 1], TagItemID = TeaSet + 1 });
                return DescribePack(world);
            }
            foreach (int soul in (int[])[Table, Umbrella + 1]) AddToPack(world, soul);
            string early = CombineAndDescribe();
            world.Hero.Level = 120;
            return (early, CombineAndDescribe());
        }, ("9314:1 9334:1", "9401:1")),
        new("whoever lives in a house stays there when its lights go on, however many wait for a home", 110, static world =>
        {
            RemoveSouls(world);
            Equip(world, Inn, CombinedSoulHole);
            while (Pack.GetFreeSlots(world.Hero, PackType.GatherSoul) > 0) AddToPack(world, Dust);
            CA51C_tagCMGatherSoulCompound wish = new() { PackList = [1], IndexList = [CombinedSoulHole], TagItemID = LitInn };
            Pay(world, Money.SoulSplinters, 300);
            world.Ask(wish);
            var poor = DescribeEquipped(world);
            Pay(world, Money.SoulCores, 12);
            world.Ask(wish);
            return (poor, DescribeEquipped(world));
        }, ("no", "6=9421:1")),
        new("keys come once, to whoever is old enough", 94, static world =>
        {
            int CountMails() => world.Hero.Saved<Mail.Mailbox>().Mails.Count(static one => one.Text.Contains("Relics_House"));
            world.Do(() => world.Get<PracticeWorld.Features.GatherSouls>().OnLogin(world.Hero));
            int early = CountMails();
            world.Hero.Level = 96;
            for (int i = 0; i < 2; i++) world.Do(() => world.Get<PracticeWorld.Features.GatherSouls>().OnLevelUp(world.Hero));
            return (early, CountMails());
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

    static void ReceiveEquipped(params (int Hole, int Soul, int Level)[] souls)
    {
        var holes = new uint[7];
        foreach (var (hole, soul, level) in souls) holes[hole] = VirtualPackItem.Encode(soul, level);
        World.TestClient.Receive(new HA31E_tagMCGatherSoulHoleInfo { GatherSoulDataList = holes });
    }

    static void ReceivePack(params int[] souls) => World.TestClient.Receive(new HA204_tagMCVPackRefresh
    {
        PackType = (byte)PackType.GatherSoul,
        VPacklItemList = [.. souls.Select(static (soul, place) =>
            new HA204_tagMCVPackRefresh.tagMCVPackItem { ItemPlace = (ushort)place, ItemData = VirtualPackItem.Encode(soul, 1) })],
    });

    static int countedRequests;
    /// <summary>The number of requests sent since the last call.</summary>
    static int CountNewRequests()
    {
        int all = Sent.Commands.Split(' ', StringSplitOptions.RemoveEmptyEntries).Length, more = all - countedRequests;
        countedRequests = all;
        return more;
    }

    static GatherSoulItem SoulInPack(int place) => GatheringSoulModel.GetPackSoul(place)!;

    [Fact]
    public void The_most_useful_souls_are_listed_first() => Fresh.Run(static () =>
    {
        Begin(85);
        string Order() => string.Join(' ', Model.packIndexs.Select(static place => SoulInPack(place).id));
        string Point() => Model.equipRedpoint.state != 0 ? $"room {Model.equipRedpointHole}"
            : Model.replaceRedpoint.state != 0 ? $"better {SoulInPack(Model.replaceRedpointIndex).id}"
            : Model.resolveRedpoint.state != 0 ? "too many" : Model.levelUpRedpoint.state != 0 ? $"raise {Model.levelUpRedpointHole}" : "";
        // Two holes are open. Of souls with the same attribute only the best one is recommended.
        ReceivePack(Bowl, Dust, Axe, Stove, Knife);
        Assert.Equal(("9323 9313 9322 9312 9391", "room 0"), (Order(), Point()));
        Assert.Equal(2, Model.topBestSoulIndexs.Count);
        ReceiveEquipped((0, Stove, 4), (1, Knife, 1));
        Assert.Equal("better 9323", Point());
        ReceiveEquipped((0, Table, 4), (1, Plough, 1));
        Assert.Equal("too many", Point());
        World.TestClient.Receive(new HA205_tagMCVPackClear { PackType = (byte)PackType.GatherSoul, ItemPlaceList = [0, 1, 2, 3, 4] });
        Assert.Equal("", Point());
        World.TestClient.Receive(
            new H0418_tagObjInfoRefresh { ObjID = World.TestClient.Ann, RefreshType = (byte)PlayerDataType.CDBPlayerRefresh_SoulDust,
            Value = 5000 });
        Assert.Equal("raise 1", Point());
        // The next level of the second soul costs more now, so the hint moves to the first one, and the event reports it.
        string shown = "";
        RedpointCenter.Instance.redpointValueChangeEvent += _ => shown = $"{Model.HasRedpoint(0)} {Model.HasRedpoint(1)}";
        ReceiveEquipped((0, Table, 4), (1, Plough, 9));
        Assert.Equal(("raise 0", "True False"), (Point(), shown));
    });

    /// <summary>
    /// An equipped soul must not be removed for one that can't be equipped afterwards, and only the chosen souls may be moved or decomposed.
    /// </summary>
    [Fact]
    public void Only_the_chosen_soul_is_moved() => Fresh.Run(static () =>
    {
        Begin(120);
        ReceiveEquipped((0, Stove, 1), (6, Forge, 1));
        ReceivePack(Inn, Bowl, TeaSet);
        CountNewRequests();
        Model.ExecuteReplaceSoul(SoulInPack(0));
        Assert.Equal(0, CountNewRequests());
        ConfirmCancel.OnPopConfirmClickEvent!(true);
        Assert.Equal(2, CountNewRequests());
        Model.ExecuteReplaceSoul(SoulInPack(1));
        Assert.Equal(1, CountNewRequests());
        // The number of an equipped soul is its hole. In the pack the same number belongs to another soul.
        Assert.True(Model.TryGetItem(0, out var worn));
        Model.SendResolvePack(worn);
        var gone = SoulInPack(1).Copy();
        World.TestClient.Receive(new HA205_tagMCVPackClear { PackType = (byte)PackType.GatherSoul, ItemPlaceList = [1] });
        Model.SendResolvePack(gone);
        Assert.Equal(0, CountNewRequests());
        // The hole for combined souls is empty. A soul that fits only after another one is removed is offered for it too.
        ReceiveEquipped((0, Stove, 1));
        Assert.Equal((true, false), (Model.ContainsEquipSoul(6), Model.SatisfyEquipSoul(SoulInPack(0), 6)));
        Model.ExecuteEquipSoul(SoulInPack(0), 6);
        ConfirmCancel.OnPopConfirmClickEvent!(true);
        Assert.Equal(2, CountNewRequests());
    });

    /// <summary>The current core soul is replaced anyway, so it isn't named.</summary>
    [Fact]
    public void Players_learn_which_souls_a_core_soul_removes_before_they_choose_it() => Fresh.Run(static () =>
    {
        Begin(120);
        ReceiveEquipped((0, Stove, 1), (6, Forge, 1));
        Assert.Contains(ItemConfig.Get(Stove)!.ItemName, Model.GetSoulsRemovedByCore(Inn));
        Assert.Equal(("", ""), (Model.GetSoulsRemovedByCore(Forge), Model.GetSoulsRemovedByCore(Bowl)));
        // The list of a chest also names the current core soul, and compares the power.
        Assert.Contains(ItemConfig.Get(Forge)!.ItemName, Model.GetCoreReplacement(Inn).Names);
        Assert.Equal(0, Model.GetCoreReplacement(Forge).Power);
    });

    /// <summary>Before the answer to the first request, a second one could name grids that hold other souls by then.</summary>
    [Fact]
    public void Souls_are_decomposed_once_per_answer() => Fresh.Run(static () =>
    {
        Begin(120);
        ReceivePack(Dust, Stove);
        void Press() => Model.ResolveSouls([SoulInPack(0)], isAuto: false);
        CountNewRequests();
        Press();
        Press();
        int beforeAnswer = CountNewRequests();
        World.TestClient.Receive(new HA205_tagMCVPackClear { PackType = (byte)PackType.GatherSoul, ItemPlaceList = [0] });
        ReceivePack(Bowl);
        Press();
        Assert.Equal((1, 1), (beforeAnswer, CountNewRequests()));
    });

    [Fact]
    public void A_full_pack_is_decomposed_automatically_once() => Fresh.Run(static () =>
    {
        Begin(120);
        Model.autoResolve = true;
        ReceiveEquipped((0, Stove, 1));
        CountNewRequests();
        ReceivePack([.. Enumerable.Repeat(Dust, 100), .. Enumerable.Repeat(Stove, 80)]);
        int early = CountNewRequests();
        ReceivePack([.. Enumerable.Repeat(Dust, 120), .. Enumerable.Repeat(Stove, 61)]);
        int full = CountNewRequests();
        ReceivePack(Dust);
        Assert.Equal((0, 3, 0), (early, full, CountNewRequests()));
    });
}
