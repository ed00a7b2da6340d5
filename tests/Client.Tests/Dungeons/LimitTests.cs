using Client.Tests.Items;
using Client.Tests.World;
using Vexal.UI;

namespace Client.Tests.Dungeons;

/// <summary>Actions that are limited or cost something must be refused before they are sent. The cases run on the bare models.</summary>
public class LimitTests
{
    const int TurningGrove = MapIds.FairyLand, TicketId = 3401, RevivalCharmId = 2107;
    static T Of<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();

    static void Begin(int level)
    {
        Bag.Begin(level);
        ModelCenter.Instance.Init();
    }

    [Fact]
    public void A_dungeon_refuses_heroes_without_level_entries_or_ticket() => Fresh.Run(static () =>
    {
        Begin(14);
        var dungeons = Of<DungeonModel>();
        int Error() => dungeons.TestChallange(new(TurningGrove, 0), out int error) ? 0 : error;
        void Been(ushort times, ushort more = 0) => TestClient.Receive(new HA320_tagMCPlayerFBInfoData
        {
            FBDataList = [new() { FBID = TurningGrove, EnterCnt = times, RecoverCnt = more, PassGrade = [] }],
        });
        Assert.Equal(2, Error());
        TestClient.Data.baseData.LV = 40;
        Assert.Equal(0, Error());
        Been(2);
        Assert.Equal(4, Error());
        // The third entry of a day needs a ticket. One that could still be auctioned is accepted.
        Been(2, more: 1);
        Assert.Equal(5, Error());
        Bag.PutItem(0, TicketId, auction: true);
        Assert.Equal(0, Error());
    });

    /// <summary>A disconnect gives the entry back only once a day, so that players can't use it to start over.</summary>
    [Fact]
    public void A_disconnect_gives_the_entry_back_once_a_day()
    {
        using var world = new TestWorld(level: 40);
        int Breaks()
        {
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = TurningGrove });
            world.Do(() =>
            {
                world.Hero.IsInWorld = true;
                world.Get<PracticeWorld.Features.Dungeons>().OnDisconnected(world.Hero);
            });
            return PracticeWorld.Features.Dungeons.GetEnteredToday(world.Hero, TurningGrove);
        }
        Assert.Equal((0, 1), (Breaks(), Breaks()));
    }

    /// <summary>
    /// The server is stopped while a hero has paid for fights. The next server doesn't know them, and gives all entries back. The bosses of the jars
    /// 2 and 3 are shared by all players, the others are fought alone.
    /// </summary>
    [Theory, InlineData(MapIds.PersonalBoss, 1), InlineData(MapIds.DemonJar, 1), InlineData(MapIds.DemonJar, 2, 3), InlineData(MapIds.DemonJar, 2, 1)]
    public void A_fight_that_ends_with_the_server_costs_no_entry(int map, params int[] lines)
    {
        using var world = new TestWorld(level: 80);
        var hero = world.Hero;
        int EntriesAfterLogin(TestWorld server)
        {
            server.Do(() => server.World.ForEachFeature(feature => feature.OnLogin(hero)));
            return PracticeWorld.Features.Dungeons.GetEnteredToday(hero, map);
        }
        // The first fight against a personal boss is free.
        world.Do(() => world.Get<PracticeWorld.Features.Dungeons>().SaveSoloVictory(hero, map, lines[0]));
        foreach (int line in lines)
        {
            world.Ask(line > 1 ? new C0321_tagCEnterFbGameEvent { MapID = (ushort)map, LineID = (ushort)line }
                : new CA231_tagCMClientStartCustomScene { MapID = (uint)map, FuncLineID = (ushort)line });
            world.Do(() => (hero.IsInWorld, hero.InstanceId) = (true, 0));
        }
        Assert.Equal(lines.Length, EntriesAfterLogin(world));
        using var next = new TestWorld(level: 80);
        Assert.Equal((0, 0), (EntriesAfterLogin(next), EntriesAfterLogin(next)));
    }

    /// <summary>
    /// While a quest asks for the grove, each entry without a victory is given back. If the last boss has fallen, the entry counts, because the
    /// hero may have taken the loot.
    /// </summary>
    [Fact]
    public void A_quest_can_be_tried_until_it_succeeds()
    {
        const int quest = 1015, giver = 12002, lastBoss = 13016;
        using var world = new TestWorld(level: 20);
        var hero = world.Hero;
        var halls = world.Get<PracticeWorld.Features.Dungeons>();
        var waves = PracticeWorld.Dungeons.DungeonPlan.Find(TurningGrove, 0)!.Waves;
        int visit = 0;
        int LeftAfter(Action act)
        {
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = TurningGrove });
            world.Do(() =>
            {
                (hero.IsInWorld, hero.MapID, hero.InstanceId) = (true, TurningGrove, ++visit);
                halls.OnMapEntered(hero);
            });
            world.Wait(6);
            act();
            world.Ask(new C0310_tagCExitFB());
            (hero.IsInWorld, hero.InstanceId) = (true, 0);
            return 2 - PracticeWorld.Features.Dungeons.GetEnteredToday(hero, TurningGrove);
        }
        void KillLastBoss()
        {
            for (int wave = 0; wave < waves.Length; wave++)
            {
                (hero.X, hero.Y) = ((ushort)waves[wave].X, (ushort)waves[wave].Y);
                if (wave == waves.Length - 1) world.Do(() => halls.OnNpcKilled(hero, lastBoss));
                else world.Do(() => world.Get<PracticeWorld.Features.Monsters>().KillAround(hero));
                world.Wait(0.1);
            }
        }

        world.Do(() =>
        {
            PracticeWorld.Features.Quests.GetQuests(hero).Running[quest] = new();
            for (int entry = 0; entry < 2; entry++) halls.CountVisit(hero, TurningGrove);
            world.Get<PracticeWorld.Features.Quests>().TryTalk(hero, giver);
        });
        foreach (var answer in (string[])[$"{quest}", "OK"]) world.Ask(new C0802_tagCNPCAnswer { Answer = answer });
        Assert.Equal([1, 1, 1, 0],
        [
            LeftAfter(static () => { }), LeftAfter(() => world.Wait(400)), LeftAfter(() => world.Do(() => halls.OnDisconnected(hero))),
            LeftAfter(KillLastBoss),
        ]);
    }

    /// <summary>The third entry of a day needs a ticket. If it is missing, the other items for the sweep are not taken either.</summary>
    [Fact]
    public void A_sweep_is_paid_in_full_or_not_at_all()
    {
        const int shadow = 2161;
        using var world = new TestWorld(level: 40);
        var (packs, purse) = (world.Get<PracticeWorld.Features.Packs>(), world.Get<PracticeWorld.Features.Wallet>());
        int Sweeps()
        {
            world.Ask(new CA505_tagCMBeginFBWipeOut { MapID = TurningGrove });
            return PracticeWorld.Features.Packs.Count(world.Hero, shadow);
        }
        world.Do(() =>
        {
            packs.TryAdd(world.Hero, shadow, 3);
            purse.Add(world.Hero, Money.Diamonds, 1000);
            world.Get<PracticeWorld.Features.Dungeons>().SaveVictory(world.Hero, TurningGrove, 0);
        });
        world.Ask(new CA575_tagCMBuyEnterCount { FBID = TurningGrove });
        world.Do(() => purse.Pay(world.Hero, Money.Diamonds, PracticeWorld.Features.Wallet.GetAmount(world.Hero, Money.Diamonds)));
        Assert.Equal([2, 1, 1], [Sweeps(), Sweeps(), Sweeps()]);
        world.Do(() => packs.TryAdd(world.Hero, TicketId));
        Assert.Equal((0, 0, 3),
            (Sweeps(), PracticeWorld.Features.Packs.Count(world.Hero, TicketId),
                PracticeWorld.Features.Dungeons.GetEnteredToday(world.Hero, TurningGrove)));
        Sweeps();
        Assert.Equal("Dungeon_EnoughToday", world.Last<H0212_tagNotifyCode>()?.Msg);
    }

    /// <summary>Both meals share a limit of three a day, also when a whole stack is used at once.</summary>
    [Fact]
    public void Items_with_a_shared_limit_count_together()
    {
        const int breakfast = 1128, supper = 1129;
        using var world = new TestWorld(level: 60);
        int Eat(int meal, int count)
        {
            world.Ask(new CA323_tagCMUseItems
            {
                ItemIndex = (byte)PracticeWorld.Features.Packs.GetPack(world.Hero, PackType.Item).First(one => one.Value.Item == meal).Key,
                UseCnt = (ushort)count,
            });
            return PracticeWorld.Features.Packs.Count(world.Hero, meal);
        }
        world.Do(() => { foreach (int meal in (int[])[breakfast, supper]) world.Get<PracticeWorld.Features.Packs>().TryAdd(world.Hero, meal, 5); });
        Assert.Equal([4, 4, 3, 3, 4], [Eat(breakfast, 3), Eat(supper, 1), Eat(breakfast, 1), Eat(breakfast, 1), Eat(supper, 1)]);
        world.Wait(24 * 3600);
        Assert.Equal(2, Eat(breakfast, 1));
        Assert.Equal((breakfast, 1),
            world.Last<HA809_tagMCItemDayUseCntInfo>()!.ItemUseCntList.Select(static one => ((int)one.ItemID, (int)one.UseCnt)).Single());
        Assert.Equal(1u, world.Last<HA3B7_tagMCBOSSAttactCnt>()!.KillCntInfoList.Single().ItemAddCnt);
    }

    [Fact]
    public void One_key_opens_one_chest() => Fresh.Run(static () =>
    {
        const int chest = 3303, key = 3321;
        using var world = new TestWorld();
        var packs = world.Get<PracticeWorld.Features.Packs>();
        void Open(int count) => world.Ask(new CA323_tagCMUseItems
        {
            ItemIndex = (byte)PracticeWorld.Features.Packs.GetPack(world.Hero, PackType.Item).First(static one => one.Value.Item == chest).Key,
            UseCnt = (ushort)count,
        });
        int Chests() => PracticeWorld.Features.Packs.Count(world.Hero, chest);
        world.Do(() => { packs.TryAdd(world.Hero, chest, 3); packs.TryAdd(world.Hero, key, 2); });
        Open(3);
        Assert.Equal(3, Chests());
        Open(2);
        Assert.Equal((1, 0), (Chests(), PracticeWorld.Features.Packs.Count(world.Hero, key)));
        Open(1);
        Assert.Equal(1, Chests());
    });

    [Fact]
    public void Revival_limits_and_helpers_follow_their_tables() => Fresh.Run(static () =>
    {
        Begin(30);
        var (packs, deaths) = (Of<PackModel>(), Of<PlayerDeadModel>());
        // A revival costs a charm, or the full price in diamonds.
        TestClient.Data.baseData.diamond = (uint)deaths.rebornPrice - 1;
        Assert.Equal((false, false), (deaths.IsRebornCoinsEnough(), deaths.IsCanInplaceReborn(deaths.rebornPrice)));
        TestClient.Data.baseData.diamond++;
        Bag.PutItem(1, RevivalCharmId);
        Assert.Equal((true, true), (deaths.IsRebornCoinsEnough(), deaths.IsCanInplaceReborn(deaths.rebornPrice)));

        // Items that share a limit reduce it for each other.
        packs.Init();
        Assert.True(packs.TryGetShareNumItem(1128, out var shared));
        Assert.Equal([1128, 1129], shared);

        // The strongest helper is listed first.
        Of<DungeonAssistModel>().UpdateAssistList(new()
        {
            HelpPlayerList = [.. new uint[] { 500, 900,
                700 }.Select(static power => new HB207_tagMCHelpBattleList.tagHelpPlayer { PlayerID = power, FightPower = power, Name = "A" })],
        });
        Assert.Equal([900, 700, 500], Of<DungeonAssistModel>().GetAssistPlayerInfos().Select(static one => one.FightPower));
    });

    /// <summary>Requirements are reported in the order realm, level, quest, in which a hero meets them.</summary>
    [Fact]
    public void A_locked_function_reports_its_first_missing_requirement() => Fresh.Run(static () =>
    {
        Begin(1);
        int Lack(int function) => FuncOpen.Instance.IsFuncOpen(function, out int lack) ? 0 : lack;
        foreach (var row in FuncOpenLVConfig.GetValues().Where(static row => row is { LimitMissionID: 0, LimitMagicWeapon: 0 }))
        {
            (TestClient.Data.baseData.LV, TestClient.Data.baseData.realmLevel) = (0, 0);
            Assert.Equal(row.LimiRealmLV > 0 ? 3 : row.LimitLV > 0 ? 1 : 0, Lack(row.FuncId));
            (TestClient.Data.baseData.LV, TestClient.Data.baseData.realmLevel) = ((ushort)row.LimitLV, (byte)row.LimiRealmLV);
            Assert.Equal(0, Lack(row.FuncId));
        }
    });
}
