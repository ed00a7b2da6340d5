using Client.Tests.World;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Dungeons.Bosses;

sealed class DemonJarDamageRankWinShow : WindowShow
{
    public override void Open(string window)
    {
        var hero = PlayerDatas.Instance.hero!;
        uint near = GAMgr.Instance.GetAll().Where(one => one != hero && one.ServerInstID != 0)
            .MinBy(one => (one.Pos - hero.Pos).Length())!.ServerInstID;
        DungeonModel.Instance.UpdateBossHurtRank(new()
        {
            ObjID = near,
            HurtValueList = [Done(1, 71, "Mei of the Ferry", 12400), Done(1, PlayerDatas.Instance.PlayerId, "Ann", 9684),
                Done(2, 4, "Old Tanuki", 6040), Done(1, 73, "Bao", 874)],
            AssistHurtValueList = [],
        });
    }

    internal static HB415_tagMCBossHurtValueRankInfo.tagHurtValue Done(byte type, uint id, string name, uint hurt) =>
        new() { HurtType = type, HurtID = id, HurtName = name, HurtValue = hurt };
}

public class DamageRankTests
{
    const int Stool = 14001, OldGulp = 10304;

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
        Assert.Equal(meiIsCutOff && !meiLeavesLater, mei.Saved<Mail.Mailbox>().Mails.Exists(static letter => letter.Text.Contains("Hunt_Share")));
    });

    /// <summary>An ordinary monster attacks Ann and is killed by Ben: the kill counts for both.</summary>
    [Fact]
    public void A_kill_counts_for_everyone_who_fought_the_monster() => Fresh.Run(static () =>
    {
        const int felled = 28;
        using var world = new TestWorld(level: 5);
        var (ann, ben, beasts) = (world.Hero, world.Add("Ben", 100), world.Get<Monsters>());
        world.Do(() =>
        {
            foreach (var hero in (Hero[])[ann, ben]) (hero.MapID, hero.X, hero.Y) = (MapIds.Village, 224, 120);
            var boar = beasts.Find(beasts.Spawn(ServerTables<NPCConfig>.Get(10111)!, PracticeWorld.Place.Of(ann)))!;
            beasts.AttackTarget(ann, boar, 0, 0.01f);
            while (boar.Alive) beasts.AttackTarget(ben, boar, 0, 1);
        });
        Assert.Equal((1, 1), (DailyQuests.GetDoneCount(ann, felled), DailyQuests.GetDoneCount(ben, felled)));
    });

    /// <summary>Ann has asked Ben for help against a boss, so Ben's damage and the kill count for her.</summary>
    [Fact]
    public void A_helpers_damage_counts_for_the_player_who_called() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        var (ann, ben, mei) = (world.Hero, world.Add("Ben", 60), world.Add("Mei", 60));
        foreach (var hero in (Hero[])[ann, ben, mei]) (hero.MapID, hero.X, hero.Y) = (MapIds.LanternMarsh, 98, 152);
        Monsters.Monster? stool = null;
        var beasts = world.Get<Monsters>();
        void Strike(Hero hero, float share) => world.Do(() => beasts.AttackTarget(hero, stool!, 0, share));
        world.Do(() =>
        {
            beasts.OnMapEntered(ann);
            uint id = world.Sent.OfType<H0406_tagNPCAppear>().First(static one => one.NPCID == Stool).ObjID;
            stool = beasts.Find(id);
            foreach (var hero in (Hero[])[ann, ben]) world.Get<Guilds>().AddHero(hero, world.Get<Guilds>().All[0]);
        });
        Strike(ann, 1);
        Strike(mei, 3);
        world.Ask(new CB010_tagCMRequestAssistBoss { ObjID = stool!.ID, NPCID = Stool }, mei);
        Assert.Null(world.Last<HB001_tagGCAssistInfoList>());
        world.Ask(new CB010_tagCMRequestAssistBoss { ObjID = stool.ID, NPCID = Stool });
        string call = world.Last<HB001_tagGCAssistInfoList>()!.AssistInfoList[0].AssistGUID;
        world.Ask(new CB012_tagCGStartAssistBoss { AssistGUID = call }, ben);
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
    });

    // A hero who leaves the boss loses his share of the loot.
    [Theory]
    [InlineData(Stool, 98, 152, true)]
    [InlineData(OldGulp, 84, 114, false)]  // the quest leads to this boss
    public void The_player_is_asked_before_his_hero_leaves_a_boss(int kind, int x, int y, bool isAsked) => Fresh.Run(() =>
    {
        const int quest = 1032;
        using var player = HeroControlTests.Begin((ushort)x, (ushort)y, 60, static hero =>
        {
            hero.MapID = MapIds.LanternMarsh;
            var quests = PracticeWorld.Features.Quests.GetQuests(hero);
            quests.Done.UnionWith(PracticeWorld.Story.QuestCatalog.Main.Where(static one => one < quest));
            quests.Running[quest] = new() { Step = 1 };
        });
        static bool IsFightingBoss() => PlayerDatas.Instance.extersion.bossState == 1;
        var boss = GAMgr.Instance.GetAll().OfType<GA_NpcFightBoss>().Single(boss => boss.NpcConfig!.NPCID == kind);
        // The first attack only selects the boss.
        for (int i = 0; i < 2; i++) PlayerDatas.Instance.hero!.Attack(boss);
        Assert.True(player.Sees(static () => IsFightingBoss() && PlayerDatas.Instance.hero!.atkBossID != 0));
        WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.MainTask);
        Assert.Equal(isAsked, player.Sees(WindowCenter.Instance.IsOpen<PopConfirmWin>, 1));
        player.World.RunAndWait(() => player.World.Get<Monsters>().KillAround(player.World.Accounts.GetOrCreate("Ann").Hero!));
        Assert.True(player.Sees(static () => !IsFightingBoss(), 0.2));
    });

    // Ann has attacked the boss once, and others go on fighting it. Her client must not wait for the end of their fight.
    [Fact]
    public void A_hero_who_no_longer_attacks_a_boss_has_left_the_fight() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        var (ann, ben) = (world.Hero, world.Add("Ben", 60));
        foreach (var hero in (Hero[])[ann, ben]) (hero.MapID, hero.X, hero.Y) = (MapIds.LanternMarsh, 98, 152);
        bool IsFighting(Hero hero) => world.Sent.OfType<H0418_tagObjInfoRefresh>()
            .LastOrDefault(one => one.ObjID == hero.ID && one.RefreshType == (byte)PlayerDataType.IsAttackBossState)?.Value == 1;
        Monsters.Monster? stool = null;
        void Attack(Hero hero) => world.Do(() => world.Get<DamageRanks>().AddDamage(hero, stool!, 10, 0));
        world.Do(() => stool = world.Get<Monsters>().SpawnFor(ServerTables<NPCConfig>.Get(Stool)!, PracticeWorld.Place.Of(ann), null));
        Attack(ann);
        Attack(ben);
        world.Wait(2);
        Assert.Equal((true, true), (IsFighting(ann), IsFighting(ben)));
        for (int i = 0; i < 2; i++)
        {
            world.Wait(10);
            Attack(ben);
        }
        Assert.Equal((false, true), (IsFighting(ann), IsFighting(ben)));
    });

    // Otherwise he would lose his share.
    [Fact]
    public void Auto_fight_returns_to_the_boss_when_an_attacker_leaves() => Fresh.Run(static () =>
    {
        const int blow = 11000;
        using var player = HeroControlTests.Begin(98, 146, 75, static hero =>
        {
            hero.MapID = MapIds.LanternMarsh;
            ServerTables<NPCConfig>.Get(Stool)!.DHP = int.MaxValue;
        });
        var ann = player.World.Heroes.Single();
        var ben = new Hero { ID = 8, Name = "Ben", Job = 1, Level = 75, MapID = ann.MapID, X = ann.X, Y = ann.Y, IsInWorld = true };
        var others = player.World.Get<NearbyPlayers>();
        MapTransferUtility.Instance.MoveToNPC(Stool, 0, false);
        Assert.True(player.Sees(static () => PlayerDatas.Instance.extersion.bossState == 1));
        player.World.RunAndWait(() =>
        {
            player.World.Accounts.GetOrCreate("Ben").Hero = ben;
            others.OnMapEntered(ben);
        });
        player.Play.Wait(1);
        player.World.RunAndWait(() =>
        {
            ann.Send(new H0614_tagUseSkillPos
            {
                ObjID = ben.ID, ObjType = (byte)GameObjType.gotPlayer, SkillID = blow, PosX = ann.X, PosY = ann.Y,
                HurtList = [new() { ObjType = (byte)GameObjType.gotPlayer, ObjID = ann.ID, HurtHP = 1, CurHP = 10000 }],
            });
            ann.Send(new HB411_tagMCAddMaliciousAtkPlayer { AtkPlayerID = ben.ID });
        });
        static GActor? Target() => PlayerDatas.Instance.hero!.SelectTarget;
        Assert.True(player.Sees(static () => Target() is GA_Player, 2));
        player.World.RunAndWait(() =>
        {
            var from = PracticeWorld.Place.Of(ben);
            ben.X += 27;
            others.OnMoved(ben, from);
        });
        Assert.True(player.Sees(static () => Target() is GA_NpcFightBoss, 10));
        // The player may still choose to fight the attacker there.
        ((GA_Player)GAMgr.Instance.GetBySID(ben.ID)!).OnClick();
        player.Play.Wait(0.5f);
        Assert.True(Target() is GA_Player);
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
