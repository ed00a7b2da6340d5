using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Store = PracticeWorld.Features.Packs;

namespace Client.Tests.Dungeons.Bosses;

/// <summary>The server's rules for the mount boss, the alliance boss and the demon jar, which many players fight together.</summary>
public class GroupBossTests
{
    const int AppleId = 3531, ThirdPlaceGiftId = 9507;

    static void PassTime(TestWorld world, double seconds)
    {
        world.Clock.Move(seconds);
        world.Do(() => world.World.ForEachFeature(static feature => feature.OnUpdate(0)));
    }

    /// <summary>Enters as the hero's client would. Returns null, or the text key of the reason why not.</summary>
    static string? Enter(TestWorld world, int map, int line, Hero? who = null)
    {
        var hero = who ?? world.Hero;
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = (ushort)map, LineID = (ushort)line }, hero);
        if (world.Last<H0212_tagNotifyCode>() is { } refused) return refused.Msg;
        world.Do(() =>
        {
            (hero.X, hero.Y) = map == MapIds.MountBoss ? ((ushort)120, (ushort)104) : ((ushort)31, (ushort)26);
            (hero.MapID, hero.InstanceId, hero.IsInWorld) = ((ushort)map, map * 10 + line, true);
            world.World.ForEachFeature(feature => feature.OnMapEntered(hero));
        });
        return null;
    }

    static void Disconnect(TestWorld world, Hero hero) => world.Do(() =>
    {
        world.World.ForEachFeature(feature => feature.OnDisconnected(hero));
        hero.IsInWorld = true;
    });

    static void Attack(TestWorld world, Hero hero, int times = 1) => world.Do(() =>
    {
        world.Get<Monsters>().AttackNearby(hero, 200);
        for (int i = 0; i < times; i++) world.Get<Monsters>().AttackTarget(hero, hero.ID, 1);
    });

    [Fact]
    public void Everyone_who_damaged_the_mount_boss_gets_a_share() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        var (ann, ben, idle) = (world.Hero, world.Add("Ben", 60), world.Add("Cai", 60));
        Assert.Equal("Hunt_Closed", Enter(world, MapIds.MountBoss, 0));
        PassTime(world, 1900);
        Assert.Contains(world.Sent.OfType<H0212_tagNotifyCode>(), static told => told.Msg == "Hunt_14401");
        foreach (var hero in (Hero[])[ann, ben, idle]) Assert.Null(Enter(world, MapIds.MountBoss, 0, hero));
        PassTime(world, 4);
        Attack(world, ann, 30);
        // A death or a disconnect doesn't cost a player the damage he has dealt.
        world.Do(() => world.Get<HeroHealth>().Damage(ann, uint.MaxValue));
        PassTime(world, 1);
        Disconnect(world, ann);
        Attack(world, ben);

        world.Ask(new CA004_tagCGGetFBLinePlayerCnt { MapID = MapIds.MountBoss, LineIDList = [] });
        var lines = world.Last<HA007_tagGCFBLinePlayerCnt>()!.FBLineInfoList;
        Assert.True(int.Parse(lines[0].ExtraStr) < 100 && lines[1].ExtraStr == "100");
        int apples = Store.Count(ben, AppleId);
        world.Do(() => { world.World.ReportActivity(ann, HeroActivity.KilledBoss, 2); world.Sent.Clear(); world.Get<Monsters>().KillAround(ben); });
        Assert.True(Achievements.IsReached(ann, ServerTables<SuccessConfig>.Get(ThirdPlaceGiftId)!));
        Assert.Equal(1u, world.Last<HAC07_tagGCHorsePetBossInfo>()!.IsEnd);
        Assert.True(Store.Count(ben, AppleId) > apples);
        Assert.Contains(ann.Saved<Mail.Mailbox>().Mails,
            static letter => letter.Text.Contains("Hunt_Share") && letter.Items.Exists(static one => one.Item == AppleId));
        Assert.Equal(0, Store.Count(idle, AppleId));
        Assert.DoesNotContain(idle.Saved<Mail.Mailbox>().Mails, static letter => letter.Text.Contains("Hunt_Share"));

        world.Do(() => world.Get<HeroHealth>().Revive(ann));
        Assert.Equal("AllianceBossDead", Enter(world, MapIds.MountBoss, 0));
        Assert.Null(Enter(world, MapIds.MountBoss, 1));
        // At one o'clock the event ends and everyone is sent back.
        PassTime(world, 1800);
        Assert.Contains("\"isPass\":0", world.Last<H0320_tagFBEnd>()!.Msg);
        Disconnect(world, ann);
        PassTime(world, 23.5 * 3600);
        Assert.Null(Enter(world, MapIds.MountBoss, 0));
    });

    [Fact]
    public void Guild_members_share_damage_and_rewards_at_the_alliance_boss() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        var (ann, ben) = (world.Hero, world.Add("Ben", 60));
        PassTime(world, 8.8 * 3600);
        Assert.Equal("DailyQuestwinUnionLimit", Enter(world, MapIds.AllianceBoss, 0));
        world.Do(() => { foreach (var hero in (Hero[])[ann, ben]) world.Get<Guilds>().AddHero(hero, world.Get<Guilds>().All[0], GuildData.MemberDuty); });
        Assert.Equal("Hunt_Closed", Enter(world, MapIds.AllianceBoss, 1));
        foreach (var hero in (Hero[])[ann, ben]) Assert.Null(Enter(world, MapIds.AllianceBoss, 0, hero));
        PassTime(world, 4);

        world.Do(() => world.Get<PracticeWorld.Features.Wallet>().Add(ann, Money.Diamonds, 500));
        uint had = PracticeWorld.Features.Wallet.GetAmount(ann, Money.Diamonds);
        for (int i = 0; i < 5; i++) world.Ask(new CA508_tagCMDoFBAction { ActionInfo = (uint)Money.Diamonds });
        world.Ask(new CA508_tagCMDoFBAction { ActionInfo = (uint)Money.Copper });
        Assert.Equal(had - 5 - 8 - 11, PracticeWorld.Features.Wallet.GetAmount(ann, Money.Diamonds));
        world.Ask(new CA508_tagCMDoFBAction { ActionInfo = (uint)Money.Diamonds }, ben);
        Assert.Equal(4, world.Last<HA30A_tagMCFBEncourageInfo>()!.InfoList.Single().EncourageCnt);

        Attack(world, ann, 300);
        world.Do(() => { world.Sent.Clear(); world.Get<Monsters>().KillAround(ben); });
        Assert.Equal(1, world.Last<HA40C_tagGCAllFamilyBossInfo>()!.IsEnd);
        Assert.Contains("\"rank\":1", world.Sent.OfType<H0320_tagFBEnd>().First().Msg);
        // Rewards that can't be divided are auctioned, first inside the guild, and every member who attacked gets a share of the price.
        world.Ask(new CB515_tagCGQueryFamilyAuctionItem(), ben);
        Assert.All(world.Last<HB505_tagGCFamilyAuctionItemInfo>()!.AuctionItemList, one => Assert.Contains($"{ann.ID}", one.FamilyPlayerIDInfo));
        Disconnect(world, ann);
        // The lower hall has its own opening time.
        PassTime(world, 900);
        Assert.Equal(0, world.Last<HA40C_tagGCAllFamilyBossInfo>()!.IsEnd);
        Assert.Null(Enter(world, MapIds.AllianceBoss, 1));
    });

    /// <summary>Four heroes buy ten times 10% more damage. Simulated members of their guild have it too, but no other guild.</summary>
    [Fact]
    public void The_damage_bonus_at_the_alliance_boss_is_for_the_whole_guild() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        Hero[] heroes = [world.Hero, .. ((string[])["Ben", "Cai", "Dan"]).Select(name => world.Add(name, 60))];
        PassTime(world, 8.8 * 3600);
        world.Do(() => { foreach (var hero in heroes) world.Get<Guilds>().AddHero(hero, world.Get<Guilds>().All[0], GuildData.MemberDuty); });
        foreach (var hero in heroes) Assert.Null(Enter(world, MapIds.AllianceBoss, 0, hero));
        PassTime(world, 4);
        Dictionary<uint, double> MeasureHits()
        {
            world.Do(world.Sent.Clear);
            for (int i = 0; i < 60; i++)
            {
                PassTime(world, 2);
                world.Do(() => { foreach (var hero in heroes) world.Get<HeroHealth>().Heal(hero, uint.MaxValue / 2); });
            }
            return world.Sent.OfType<H0614_tagUseSkillPos>().Where(one => one.HurtList is [_] && !heroes.Any(hero => hero.ID == one.ObjID))
                .GroupBy(static one => one.ObjID)
                .ToDictionary(static one => one.Key, static one => one.Average(static hit => hit.HurtList[0].HurtHP));
        }
        var before = MeasureHits();
        foreach (var hero in heroes)
        {
            world.Do(() => world.Get<PracticeWorld.Features.Wallet>().Add(hero, Money.Diamonds, 500));
            for (int i = 0; i < 3; i++) world.Ask(new CA508_tagCMDoFBAction { ActionInfo = (uint)Money.Diamonds }, hero);
        }
        double[] growth = [.. MeasureHits().Where(one => before.ContainsKey(one.Key)).Select(one => one.Value / before[one.Key]).Order()];
        Assert.InRange(growth[^1], 1.7, 2.3);
        Assert.InRange(growth[0], 0.7, 1.3);
    });

    /// <summary>
    /// There are three entries a day. A disconnected player returns to the same fight. The chest goes to the player with the most damage, by mail
    /// if necessary.
    /// </summary>
    [Fact]
    public void The_jar_boss_gives_one_chest_and_respawns() => Fresh.Run(static () =>
    {
        const int map = MapIds.DemonJar, line = 2, temper = 14252, chest = 2302, emptyJar = 7021;
        using var world = new TestWorld(level: 62);
        var (ann, ben) = (world.Hero, world.Add("Ben", 62));
        bool IsThere() => world.Sent.OfType<HA902_tagGCGameWorldBossInfo>().SelectMany(static told => told.BossInfoList)
            .Last(static one => one.BossID == temper).IsAlive == 1;
        foreach (var hero in (Hero[])[ann, ben]) Assert.Null(Enter(world, map, line, hero));
        PassTime(world, 4);
        Attack(world, ann, 300);
        Disconnect(world, ann);
        Assert.Null(Enter(world, map, line, ann));
        Assert.Equal(1, PracticeWorld.Features.Dungeons.GetEnteredToday(ann, map));
        Disconnect(world, ann);
        Attack(world, ben);
        world.Do(() => { world.Sent.Clear(); world.Get<Monsters>().KillAround(ben); });
        Assert.Contains(ann.Saved<Mail.Mailbox>().Mails, static letter => letter.Items.Exists(static one => one.Item == chest));
        Assert.Equal((1, 0), (Store.Count(ben, emptyJar), Store.Count(ben, chest)));
        Assert.False(IsThere());
        Assert.Equal("DemonJar_Text1", Enter(world, map, line, ann));
        PassTime(world, 601);
        PassTime(world, 0);
        Assert.True(IsThere());
        // A player who disconnects before his first attack gets his entry back.
        foreach (var (visits, strikes) in new[] { (2, false), (2, true), (3, true) })
        {
            Assert.Null(Enter(world, map, line, ann));
            Assert.Equal(visits, PracticeWorld.Features.Dungeons.GetEnteredToday(ann, map));
            PassTime(world, 4);
            if (strikes) Attack(world, ann);
            Disconnect(world, ann);
            PassTime(world, 304);
            PassTime(world, 31);
        }
        Assert.Equal("Dungeon_EnoughToday", Enter(world, map, line, ann));
    });
}
