using PracticeWorld;
using PracticeWorld.Features;

namespace Client.Tests.Dungeons.Bosses;

/// <summary>Cross-server bosses: what spawns each hour, the limits of a day, and simulated players who help.</summary>
public class CrossServerBossTests
{
    const int SeaChestId = 14351, LunchBoxId = 14352, OfficerId = 14353, HeronBossId = 14356;

    /// <summary>Brings a hero to the cross-server map without a client.</summary>
    static void EnterCrossServer(TestWorld world, Hero hero)
    {
        world.Ask(new CC105_tagCMEnterCrossServer { DataMapID = MapIds.CrossServerBoss }, hero);
        world.Do(() =>
        {
            hero.IsInWorld = true;
            world.World.ForEachFeature(feature => feature.OnMapEntered(hero));
        });
    }

    static int Left(TestWorld world, int kind)
    {
        world.Ask(new CA227_tagCMQueryNPCCntInfo { MapID = MapIds.CrossServerBoss, NPCIDList = $"[{kind}]" });
        return (int)world.Last<HA714_tagMCNPCCntList>()!.NPCInfoList[0].Cnt;
    }

    /// <summary>Goes to the next object of this kind and opens it. Returns false if there was none to open.</summary>
    static bool Open(TestWorld world, Hero hero, int kind)
    {
        int before = Left(world, kind);
        var shown = new List<GameNetPackBasic>();
        world.Do(() =>
        {
            world.Sent.Clear();
            world.Get<Gatherings>().OnMapEntered(hero);
            shown.AddRange(world.Sent);
        });
        var chest = shown.OfType<H0406_tagNPCAppear>().FirstOrDefault(one => one.NPCID == kind);
        if (chest is null) return false;
        (hero.X, hero.Y) = (chest.PosX, chest.PosY);
        world.Ask(new CC106_tagCMCrossNPCTalk { ObjID = chest.ObjID, NPCID = chest.NPCID }, hero);
        world.Clock.Move(3);
        world.Do(() => world.World.ForEachFeature(static feature => feature.OnUpdate(3)));
        return Left(world, kind) == before - 1;
    }

    /// <summary>On the way to a boss the hero must see its entrance before the fight begins.</summary>
    [Fact]
    public void A_boss_makes_its_entrance_for_a_hero_who_runs_up_to_it() => Fresh.Run(static () =>
    {
        const int farInCells = 35;
        using var world = new TestWorld(level: 110);
        EnterCrossServer(world, world.Hero);
        world.Do(() =>
        {
            var boss = world.Get<Monsters>().FindBoss(HeronBossId, world.Hero.InstanceId)!;
            (world.Hero.X, world.Hero.Y) = ((ushort)(boss.Position.X - farInCells), (ushort)boss.Position.Y);
            world.Get<Monsters>().OnUpdate(0.1);
        });
        Assert.Equal((uint)HeronBossId, world.Last<HA712_tagMCNPCShow>()?.NPCID);
    });

    [Fact]
    public void Chests_respawn_each_hour_and_a_day_allows_three() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 110);
        EnterCrossServer(world, world.Hero);
        Assert.Equal((4, 6, 3), (Left(world, SeaChestId), Left(world, LunchBoxId), Left(world, OfficerId)));
        for (int i = 0; i < 3; i++) Assert.True(Open(world, world.Hero, SeaChestId));
        Assert.False(Open(world, world.Hero, SeaChestId));
        Assert.True(Open(world, world.Hero, LunchBoxId));
        Assert.Equal((1, 5), (Left(world, SeaChestId), Left(world, LunchBoxId)));

        // Another hero finds what is left. The next hour brings all objects back, but not the daily limit.
        var ben = world.Add("Ben", 120);
        EnterCrossServer(world, ben);
        Assert.True(Open(world, ben, SeaChestId));
        Assert.False(Open(world, ben, SeaChestId));
        world.Clock.Move(3600);
        Assert.Equal((4, 6), (Left(world, SeaChestId), Left(world, LunchBoxId)));
        Assert.False(Open(world, world.Hero, SeaChestId));
        Assert.True(Open(world, ben, SeaChestId));
    });

    /// <summary>Also a player at home, who may be looking at the list.</summary>
    [Fact]
    public void All_players_learn_what_is_left_after_a_kill() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 110);
        var ben = world.Add("Ben", 120);
        EnterCrossServer(world, ben);
        world.Do(() =>
        {
            world.Sent.Clear();
            world.Get<CrossServerBosses>().OnNpcKilled(ben, OfficerId);
        });
        var counts = world.Sent.OfType<HA714_tagMCNPCCntList>()
            .Select(static one => one.NPCInfoList.ToDictionary(static npc => (int)npc.NPCID, static npc => (int)npc.Cnt)).ToArray();
        Assert.Equal([(4, 2), (4, 2)], counts.Select(static one => (one.GetValueOrDefault(SeaChestId), one.GetValueOrDefault(OfficerId))));
    });

    [Fact]
    public void Chests_are_still_listed_if_one_is_opened_while_the_client_asks_for_the_monsters() => Fresh.Run(static () =>
    {
        using var player = new Player();
        var model = CrossServerBossModel.Instance;
        void Receive(params (int Npc, int Count)[] counts) => model.UpdateMonsterSurplusInfo(new()
        {
            MapID = MapIds.CrossServerBoss,
            NPCInfoList = Array.ConvertAll(counts,
                static one => new HA714_tagMCNPCCntList.tagMCNPCCntInfo { NPCID = (uint)one.Npc, Cnt = (uint)one.Count }),
        });
        model.RequestEliteSurplusInfo();
        Receive((SeaChestId, 3), (LunchBoxId, 6), (OfficerId, 2));
        Receive((OfficerId, 2));
        Assert.Equal((3, 6, 2), (model.boxInfo.bigBoxSurplus, model.boxInfo.smallBoxSurplus, model.eliteInfo.eliteSurplus));
    });

    [Fact]
    public void Three_boss_kills_a_day_give_rewards_and_more_can_be_bought() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 130);
        string Day() => world.Last<HA3B7_tagMCBOSSAttactCnt>()!.KillCntInfoList[0] is var day ? $"{day.KillCnt} of 3 + {day.BuyCnt}" : "";
        bool KillGivesReward()
        {
            bool pays = false;
            world.Do(() =>
            {
                world.Get<CrossServerBosses>().OnBossKilled(world.Hero, HeronBossId);
                pays = world.Get<CrossServerBosses>().GivesReward(world.Hero, HeronBossId);
            });
            return pays;
        }

        void BuyKill() => world.Ask(new CA50A_tagCMBuyKillBossCnt { KillBossMark = CrossServerBossModel.BossKind });

        BuyKill();
        Assert.Equal([true, true, true, false], [KillGivesReward(), KillGivesReward(), KillGivesReward(), KillGivesReward()]);
        Assert.Equal("3 of 3 + 0", Day());

        // More kills cost 20, 40 and 60 diamonds, and the hero has 100.
        BuyKill();
        BuyKill();
        Assert.Equal("3 of 3 + 2", Day());
        BuyKill();
        Assert.Null(world.Last<HA3B7_tagMCBOSSAttactCnt>());
        Assert.Equal([true, true, false], [KillGivesReward(), KillGivesReward(), KillGivesReward()]);
    });

    [Fact]
    public void Simulated_players_nearby_help_in_a_fight() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 130);
        EnterCrossServer(world, world.Hero);
        (world.Hero.X, world.Hero.Y) = (58, 98);
        world.Do(() => world.Get<Monsters>().AttackNearby(world.Hero, 20));
        Assert.True(WaitUntil(world, () => world.Sent.OfType<H0614_tagUseSkillPos>().Any(static one => one.ObjID is > 9300 and < 9310)),
            "nobody helped");
    });

    static bool WaitUntil(TestWorld world, Func<bool> so, int steps = 200)
    {
        for (; steps > 0; steps--)
        {
            world.Clock.Move(0.1);
            bool done = false;
            world.Do(() =>
            {
                world.World.ForEachFeature(static feature => feature.OnUpdate(0.1));
                done = so();
            });
            if (done) return true;
        }
        return false;
    }
}
