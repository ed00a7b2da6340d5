using Client.Tests.World;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Dungeons.Bosses;

sealed class DemonJarDamageRankWinShow : WindowShow
{
    public override void Open(string window)
    {
        DungeonModel.Instance.UpdateBossHurtRank(new()
        {
            ObjID = ShowBoss(DamageRankTests.Stool),
            HurtValueList = [Done(1, 71, "Mei of the Ferry", 12400), Done(1, PlayerDatas.Instance.PlayerId, "Ann", 9684),
                Done(2, 4, "Old Tanuki", 6040), Done(1, 73, "Bao", 874)],
            AssistHurtValueList = [],
        });
    }

    const uint FirstBossId = 900_000;

    public override void End() => HideBoss(DamageRankTests.Stool);

    /// <summary>Later pictures should not have the boss in the background.</summary>
    internal static void HideBoss(int npc) => TestClient.Receive(new H0407_tagNPCDisappear { NPCID = [FirstBossId + (uint)npc] });

    /// <summary>Places a boss beside the hero, and returns his id.</summary>
    internal static uint ShowBoss(int npc)
    {
        uint id = FirstBossId + (uint)npc;
        var hero = PlayerDatas.Instance.hero!;
        TestClient.Show(id, npc, health: 900)!.Pos = hero.Pos + hero.Forward * 4;
        return id;
    }

    internal static HB415_tagMCBossHurtValueRankInfo.tagHurtValue Done(byte type, uint id, string name, uint hurt) =>
        new() { HurtType = type, HurtID = id, HurtName = name, HurtValue = hurt };
}

public class DamageRankTests
{
    internal const int Stool = 14001;

    /// <summary>
    /// A team counts as one fighter. A player who has used up his rewards of the day is passed over, and a disconnected one gets his share by
    /// mail. A player who comes back and then leaves gets nothing.
    /// </summary>
    [Theory]
    [InlineData(false, false, false, false, "Mei")]
    [InlineData(true, false, false, false, "Ann")]
    [InlineData(false, true, false, false, "Ann")]
    [InlineData(false, false, true, false, "Mei")]
    [InlineData(false, false, true, true, "Ann")]
    public void The_kill_goes_to_the_top_fighter_who_may_still_get_rewards(bool team, bool meiHasEnough, bool meiIsCutOff, bool meiLeavesLater,
        string owner) =>
        Fresh.Run(() =>
    {
        using var world = new TestWorld(level: 60);
        var (ann, ben, mei) = (world.Hero, world.Add("Ben", 60), world.Add("Mei", 60));
        foreach (var hero in (Hero[])[ann, ben, mei]) (hero.MapID, hero.X, hero.Y) = (MapIds.LanternMarsh, 98, 152);
        if (team)
        {
            world.Ask(new CB901_tagCGCreateTeam { TagMapID = 31080, ReqMinLV = 15, ReqMaxLV = 100 });
            world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = ben.ID });
            world.Ask(new C0903_tagCTeamReq { PlayerID = ann.ID, Type = 1 }, ben);
        }
        Monsters.Monster? stool = null;
        world.Do(() =>
        {
            for (int i = 0; meiHasEnough && i < 5; i++) world.Get<WorldBosses>().OnBossKilled(mei, Stool, PracticeWorld.Place.Of(mei), 0);
            world.Get<Monsters>().OnMapEntered(ann);
            stool = world.Get<Monsters>().Find(world.Sent.OfType<H0406_tagNPCAppear>().First(static one => one.NPCID == Stool).ObjID);
            foreach (var (hero, damage) in new[] { (ann, 5_000_000u), (ben, 4_000_000u), (mei, 6_000_000u) })
                world.Get<DamageRanks>().AddDamage(hero, stool!, damage, 0);
            if (!meiIsCutOff) return;
            mei.IsInWorld = false;
            world.Get<DamageRanks>().OnDisconnected(mei);
            if (!meiLeavesLater) return;
            mei.IsInWorld = true;
            world.Get<DamageRanks>().OnMapEntered(mei);
            mei.MapID = MapIds.Village;
        });
        world.Wait(1.1);
        Assert.Equal(meiIsCutOff && !meiLeavesLater ? [] : [owner],
            new[] { ann, ben, mei }.Where(hero => world.Get<Statuses>().Has(hero.ID, Statuses.BossOwnerBuff)).Select(static hero => hero.Name));
        world.Do(() => { world.Sent.Clear(); while (stool!.Alive) world.Get<Monsters>().AttackTarget(ben, stool, 0, 0.5f); });
        Assert.Contains($"_{owner}_", world.Sent.OfType<HA902_tagGCGameWorldBossInfo>().First().BossInfoList[0].KillRecord);
        Assert.Contains(world.Sent.OfType<H0212_tagNotifyCode>(), told => told.Msg == (owner == ann.Name ? "Boss_Defeated" : "Boss_DropsOfOther"));
        Assert.Equal(meiIsCutOff && !meiLeavesLater, mei.Saved<Mail.Mailbox>().Mails.Exists(static letter => letter.Text.Contains("Hunt_Share")));
    });

    /// <summary>Ann helps to fight an ordinary monster that Ben kills: the kill counts for both, whoever has begun.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_kill_counts_for_everyone_who_fought_the_monster(bool annBegins) => Fresh.Run(() =>
    {
        const int felled = 28;
        using var world = new TestWorld(level: 5);
        var (ann, ben, beasts) = (world.Hero, world.Add("Ben", 100), world.Get<Monsters>());
        world.Do(() =>
        {
            foreach (var hero in (Hero[])[ann, ben]) (hero.MapID, hero.X, hero.Y) = (MapIds.Village, 224, 120);
            var boar = beasts.Find(beasts.Spawn(ServerTables<NPCConfig>.Get(10111)!, PracticeWorld.Place.Of(ann)))!;
            foreach (var hero in annBegins ? (Hero[])[ann, ben] : [ben, ann]) beasts.AttackTarget(hero, boar, 0, 0.01f);
            while (boar.Alive) beasts.AttackTarget(ben, boar, 0, 1);
        });
        Assert.Equal((1, 1), (DailyQuests.GetDoneCount(ann, felled), DailyQuests.GetDoneCount(ben, felled)));
    });

    /// <summary>It would go home and be healthy again, and Ben would have to begin anew.</summary>
    [Fact]
    public void A_monster_that_has_killed_one_hero_fights_the_next() => Fresh.Run(static () =>
    {
        const int tiger = 10102;
        using var world = new TestWorld(level: 5);
        var (ann, ben, beasts) = (world.Hero, world.Add("Ben", 5), world.Get<Monsters>());
        Monsters.Monster boss = null!;
        world.Do(() =>
        {
            foreach (var hero in (Hero[])[ann, ben]) (hero.MapID, hero.X, hero.Y) = (MapIds.Village, 224, 120);
            boss = beasts.SpawnFor(ServerTables<NPCConfig>.Get(tiger)!, PracticeWorld.Place.Of(ann), null);
            foreach (var hero in (Hero[])[ann, ben]) while (!boss.Attackers.Contains(hero)) beasts.AttackTarget(hero, boss, 0, 0.1f);
            world.Get<HeroHealth>().Damage(ann, uint.MaxValue);
        });
        for (int i = 0; i < 10 && boss.Target == ann; i++) world.Wait(0.5);
        Assert.Equal((ben, true), (boss.Target, boss.Health < boss.Config.DHP));
    });

    /// <summary>
    /// Ann's helpers wait while she is dead. If she comes back in time, the boss still has its lost health, and they go on. Later it heals.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_boss_that_has_defeated_a_hero_heals_only_if_he_stays_away(bool comesBack) => Fresh.Run(() =>
    {
        using var world = new TestWorld(level: 60);
        var (ann, beasts, health) = (world.Hero, world.Get<Monsters>(), world.Get<HeroHealth>());
        Monsters.Monster boss = null!;
        for (uint helper = 9101; helper <= 9108; helper++) world.Ask(new CB301_tagCGAddFriend { TagID = helper });
        world.Wait(5);
        world.Do(() =>
        {
            (ann.MapID, ann.X, ann.Y) = (MapIds.LanternMarsh, 98, 152);
            boss = beasts.SpawnFor(ServerTables<NPCConfig>.Get(Stool)!, PracticeWorld.Place.Of(ann), null);
            while (boss.Health == boss.Config.DHP) beasts.AttackTarget(ann, boss, 0, 0.1f);
            Assert.Equal(2, world.Get<BossAssistNpcs>().CallHelpers(ann, boss));
        });
        void Fight(int seconds)
        {
            for (int i = 0; i < seconds; i += 2) { world.Wait(2); world.Do(() => health.Heal(ann, uint.MaxValue / 2)); }
        }
        Fight(20);
        world.Do(() => health.Damage(ann, uint.MaxValue));
        uint left = boss.Health;
        for (int i = 0; i < 30; i++) world.Wait(2);
        Assert.Equal(left, boss.Health);
        if (comesBack) world.Do(() => health.Revive(ann));
        Fight(comesBack ? 10 : 80);
        Assert.Equal(comesBack, boss.Health < left);
        Assert.Equal(comesBack, boss.Health < boss.Config.DHP);
        Assert.Equal(comesBack, world.Get<DamageRanks>().GetDamage(ann, boss) > 0);
    });

    /// <summary>Ann has asked Ben for help against a boss, so Ben's damage and the kill count for her.</summary>
    [Fact]
    public void A_helpers_damage_counts_for_the_player_who_called() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        var (ann, ben, mei, cy) = (world.Hero, world.Add("Ben", 60), world.Add("Mei", 60), world.Add("Cy", 60));
        foreach (var hero in (Hero[])[ann, ben, mei]) (hero.MapID, hero.X, hero.Y) = (MapIds.LanternMarsh, 98, 152);
        Monsters.Monster? stool = null;
        var beasts = world.Get<Monsters>();
        void Strike(Hero hero, float share) => world.Do(() => beasts.AttackTarget(hero, stool!, 0, share));
        world.Do(() =>
        {
            beasts.OnMapEntered(ann);
            uint id = world.Sent.OfType<H0406_tagNPCAppear>().First(static one => one.NPCID == Stool).ObjID;
            stool = beasts.Find(id);
            foreach (var hero in (Hero[])[ann, ben, cy]) world.Get<Guilds>().AddHero(hero, world.Get<Guilds>().All[0]);
        });
        Strike(ann, 1);
        Strike(mei, 3);
        world.Ask(new CB010_tagCMRequestAssistBoss { ObjID = stool!.ID, NPCID = Stool }, mei);
        Assert.Null(world.Last<HB001_tagGCAssistInfoList>());
        world.Ask(new CB010_tagCMRequestAssistBoss { ObjID = stool.ID, NPCID = Stool });
        string call = world.Last<HB001_tagGCAssistInfoList>()!.AssistInfoList[0].AssistGUID;
        foreach (var hero in (Hero[])[ben, cy]) world.Ask(new CB012_tagCGStartAssistBoss { AssistGUID = call }, hero);
        // The request is still open when Ben arrives, however long that takes.
        world.Wait(660);
        Strike(ben, 6);
        world.Do(() => { world.Sent.Clear(); world.Clock.Move(2); });
        Assert.True(SpinWait.SpinUntil(() => { bool told = false; world.Do(() => told = world.Last<HB415_tagMCBossHurtValueRankInfo>() is not null); return told; }, 5000));
        var rank = world.Last<HB415_tagMCBossHurtValueRankInfo>()!;
        Assert.Equal(["Ann", "Mei"], rank.HurtValueList.Select(static one => one.HurtName));
        Assert.Equal("Ben", rank.AssistHurtValueList.First().PlayerName);
        // Ben can meet the same boss in a dungeon of his own, which doesn't help Ann.
        world.Do(() =>
        {
            ben.InstanceId = 5;
            world.Get<BossAssist>().OnNpcKilled(ben, Stool);
            ben.InstanceId = 0;
        });
        Assert.Null(world.Last<HB008_tagGCAssistOver>());
        // Ben deals the last hit, but the kill is Ann's.
        world.Do(() => world.Sent.Clear());
        while (stool.Alive) Strike(ben, 50);
        Assert.Contains("_Ann_", world.Last<HA902_tagGCGameWorldBossInfo>()!.BossInfoList[0].KillRecord);
        Assert.Equal("BossAssistOver", world.Last<HB008_tagGCAssistOver>()!.Reason);
        Assert.Equal(10, world.Sent.OfType<HB007_tagMCTodayAssistMoneyInfo>().Last().TodayAssistMoney);
        // Cy hasn't arrived in time.
        world.Wait(1);
        Assert.Contains(world.Sent, static one => one is H0212_tagNotifyCode { Msg: "AssistFail" });
    });

    // Until then, the helper can't call for help himself, and nobody sees that the other player calls again.
    [Fact]
    public void A_call_ends_if_the_helper_never_comes() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        var (ann, ben) = (world.Hero, world.Add("Ben", 60));
        (ann.MapID, ann.X, ann.Y) = (MapIds.LanternMarsh, 98, 152);
        world.Do(() =>
        {
            world.Get<Monsters>().OnMapEntered(ann);
            foreach (var hero in (Hero[])[ann, ben]) world.Get<Guilds>().AddHero(hero, world.Get<Guilds>().All[0]);
        });
        uint stool = world.Sent.OfType<H0406_tagNPCAppear>().First(static one => one.NPCID == Stool).ObjID;
        var request = new CB010_tagCMRequestAssistBoss { ObjID = stool };
        world.Ask(request);
        world.Wait(500);
        world.Ask(new CB012_tagCGStartAssistBoss { AssistGUID = world.Last<HB001_tagGCAssistInfoList>()!.AssistInfoList[0].AssistGUID }, ben);
        world.Wait(500);
        world.Ask(request);
        Assert.Null(world.Last<HB001_tagGCAssistInfoList>());
        world.Wait(101);
        world.Ask(request);
        Assert.NotNull(world.Last<HB001_tagGCAssistInfoList>());
    });

    // A dungeon that closes removes its boss alive. The ranking ends when the next fight begins.
    [Fact]
    public void A_removed_boss_has_no_ranking() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        var (monsters, ranks) = (world.Get<Monsters>(), world.Get<DamageRanks>());
        Monsters.Monster Hurt()
        {
            var stool = monsters.SpawnFor(ServerTables<NPCConfig>.Get(Stool)!, PracticeWorld.Place.Of(world.Hero), null);
            ranks.AddDamage(world.Hero, stool, 10, 0);
            return stool;
        }
        world.Do(() =>
        {
            var first = Hurt();
            monsters.RemoveMonster(first.ID);
            var second = Hurt();
            Assert.Equal((null, 10L), (ranks.GetDamage(world.Hero, first), ranks.GetDamage(world.Hero, second)));
        });
    });
}
