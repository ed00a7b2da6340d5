using PracticeWorld;
using PracticeWorld.Features;

namespace Client.Tests.Dungeons.Bosses;

/// <summary>Cross-server bosses: what spawns each hour, the limits of a day, and simulated players who help.</summary>
public class TwoRiversTests
{
    const int SeaChest = 14351, LunchBox = 14352, Officer = 14353, Heron = 14356;

    /// <summary>Brings a hero to the cross-server map without a client.</summary>
    static void GoOver(Counter world, Hero hero)
    {
        world.Ask(new CC105_tagCMEnterCrossServer { DataMapID = MapIds.CrossServerBoss }, hero);
        world.Do(() =>
        {
            hero.IsInWorld = true;
            world.World.ForEachFeature(feature => feature.OnMapEntered(hero));
        });
    }

    static int Left(Counter world, int kind)
    {
        world.Ask(new CA227_tagCMQueryNPCCntInfo { MapID = MapIds.CrossServerBoss, NPCIDList = $"[{kind}]" });
        return (int)world.Last<HA714_tagMCNPCCntList>()!.NPCInfoList[0].Cnt;
    }

    /// <summary>Goes to the next object of this kind and opens it. Returns false if there was none to open.</summary>
    static bool Open(Counter world, Hero hero, int kind)
    {
        int before = Left(world, kind);
        var shown = new List<GameNetPackBasic>();
        world.Do(() =>
        {
            world.Heard.Clear();
            world.Get<Gatherings>().OnMapEntered(hero);
            shown.AddRange(world.Heard);
        });
        var chest = shown.OfType<H0406_tagNPCAppear>().FirstOrDefault(one => one.NPCID == kind);
        if (chest is null) return false;
        (hero.X, hero.Y) = (chest.PosX, chest.PosY);
        world.Ask(new CC106_tagCMCrossNPCTalk { ObjID = chest.ObjID, NPCID = chest.NPCID }, hero);
        world.Clock.Move(3);
        world.Do(() => world.World.ForEachFeature(static feature => feature.OnUpdate(3)));
        return Left(world, kind) == before - 1;
    }

    [Fact]
    public void TheHourBringsLuggageAndADayAllowsThreeSeaChests() => Fresh.Run(static () =>
    {
        using var world = new Counter(level: 110);
        GoOver(world, world.Hero);
        Assert.Equal((4, 6, 3), (Left(world, SeaChest), Left(world, LunchBox), Left(world, Officer)));
        for (int i = 0; i < 3; i++) Assert.True(Open(world, world.Hero, SeaChest));
        Assert.False(Open(world, world.Hero, SeaChest));
        Assert.True(Open(world, world.Hero, LunchBox));
        Assert.Equal((1, 5), (Left(world, SeaChest), Left(world, LunchBox)));

        // Another hero finds what is left. The next hour brings all objects back, but not the daily limit.
        var ben = world.Add("Ben", 120);
        GoOver(world, ben);
        Assert.True(Open(world, ben, SeaChest));
        Assert.False(Open(world, ben, SeaChest));
        world.Clock.Move(3600);
        Assert.Equal((4, 6), (Left(world, SeaChest), Left(world, LunchBox)));
        Assert.False(Open(world, world.Hero, SeaChest));
        Assert.True(Open(world, ben, SeaChest));
    });

    [Fact]
    public void ThreeBeastsADayPayAndMoreForDiamonds() => Fresh.Run(static () =>
    {
        using var world = new Counter(level: 130);
        string Day() => world.Last<HA3B7_tagMCBOSSAttactCnt>()!.KillCntInfoList[0] is var day ? $"{day.KillCnt} of 3 + {day.BuyCnt}" : "";
        bool Fells()
        {
            bool pays = false;
            world.Do(() =>
            {
                world.Get<CrossServerBosses>().OnBossKilled(world.Hero, Heron);
                pays = world.Get<CrossServerBosses>().GivesReward(world.Hero, Heron);
            });
            return pays;
        }

        void Buys() => world.Ask(new CA50A_tagCMBuyKillBossCnt { KillBossMark = CrossServerBossModel.BossKind });

        Buys();
        Assert.Equal([true, true, true, false], [Fells(), Fells(), Fells(), Fells()]);
        Assert.Equal("3 of 3 + 0", Day());

        // More kills cost 20, 40 and 60 diamonds, and the hero has 100.
        Buys();
        Buys();
        Assert.Equal("3 of 3 + 2", Day());
        Buys();
        Assert.Null(world.Last<HA3B7_tagMCBOSSAttactCnt>());
        Assert.Equal([true, true, false], [Fells(), Fells(), Fells()]);
    });

    [Fact]
    public void WhoeverSeesTheFightHelps() => Fresh.Run(static () =>
    {
        using var world = new Counter(level: 130);
        GoOver(world, world.Hero);
        (world.Hero.X, world.Hero.Y) = (58, 98);
        world.Do(() => world.Get<Monsters>().Wake(world.Hero, 20));
        Assert.True(Until(world, () => world.Heard.OfType<H0602_tagObjBaseAttack>().Any(static one => one.AttackerID is > 9300 and < 9310)), "nobody helped");
    });

    static bool Until(Counter world, Func<bool> so, int steps = 200)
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
