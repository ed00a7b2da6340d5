using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Events;

/// <summary>The server's rules of the heaven battle, in which heroes of two sides fight duels. There is no client.</summary>
public class HeavenBattleTests
{
    const ushort HeavenBattleMap = MapIds.HeavenBattle;

    static TestWorld World(int hour = 20, int minute = 45, int day = 6)
    {
        var world = new TestWorld(110);
        world.Clock.Start = new(2026, 1, day, hour, minute, 0);
        return world;
    }

    /// <summary>Joins the battle, as the client would after loading the map. Returns false if the server refused.</summary>
    static bool TryEnter(TestWorld world, Hero hero)
    {
        int hall = 0;
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = HeavenBattleMap }, hero);
        world.Do(() => hall = world.Get<HeavenBattle>().GetInstanceId(hero));
        if (hall == 0) return false;
        (hero.MapID, hero.InstanceId, hero.X, hero.Y) = (HeavenBattleMap, hall, 44, 16);
        world.Do(() => world.Get<HeavenBattle>().OnMapEntered(hero));
        return true;
    }

    static void KillOpponent(TestWorld world, Hero hero)
    {
        world.Wait(5);
        world.Do(() =>
        {
            var foe = world.Get<SimulatedFighters>().GetFightersIn(hero.InstanceId).Single(static one => one.Alive);
            world.Get<SimulatedFighters>().ApplyHit(hero, new() { ObjID = foe.ID, HurtHP = uint.MaxValue }, ServerTables<SkillConfig>.Get(11000)!);
        });
    }

    static HAC03_tagGCXMZZSelfInfo OwnScore(TestWorld world) => world.Last<HAC03_tagGCXMZZSelfInfo>()!;

    [Theory, InlineData(6, 20, 44, false), InlineData(6, 20, 45, true), InlineData(6, 20, 59, true), InlineData(6, 21, 0, false), InlineData(7, 20, 50, false), InlineData(11, 20, 50, true)]
    public void The_battle_is_open_at_its_hours_only(int day, int hour, int minute, bool open) => Fresh.Run(() =>
    {
        using var world = World(hour, minute, day);
        Assert.Equal(open, TryEnter(world, world.Hero));
    });

    [Fact]
    public void Wins_in_a_row_score_more_and_earn_rewards() => Fresh.Run(static () =>
    {
        using var world = World();
        Assert.True(TryEnter(world, world.Hero));
        foreach (int score in (int[])[10, 22, 36])
        {
            KillOpponent(world, world.Hero);
            Assert.Equal(score, (int)OwnScore(world).Score);
            // The reward for three wins is refused after two.
            if (score == 22) Take(3);
        }
        uint Honour() => PracticeWorld.Features.Wallet.GetAmount(world.Hero, Money.Honour);
        void Take(uint wins) =>
            world.Ask(new CA504_tagCMPlayerGetReward { RewardType = (byte)GotServerRewardType.Def_RewardType_XMZZWinCnt, DataEx = wins,
                DataExStr = "" });
        uint had = Honour();
        foreach (uint wins in (uint[])[5, 2, 1, 1]) Take(wins);
        Assert.Equal(15u, Honour() - had);
        Assert.Equal(1u, OwnScore(world).WinCntAwardRecord);

        // The reward for three wins was not claimed. It comes by mail, also to a player who stays away for some days.
        const int rewardItem = 9191;
        world.Clock.Move(3 * 24 * 3600);
        for (int i = 0; i < 2; i++) world.Do(() => world.Get<HeavenBattle>().OnLogin(world.Hero));
        Assert.Single(world.Hero.Saved<Mail.Mailbox>().Mails.SelectMany(static mail => mail.Items), static one => one.Item == rewardItem);
    });

    // Two heroes who enter at the same time are matched. The winner stays and gets the next opponent.
    [Fact]
    public void Heroes_of_both_sides_are_matched() => Fresh.Run(static () =>
    {
        using var world = World();
        var (ann, ben) = (world.Hero, world.Add("Ben", 110));
        Assert.True(TryEnter(world, ann) && TryEnter(world, ben));
        Assert.NotEqual(ann.Side, ben.Side);
        world.Wait(5);
        Assert.Equal(ann.InstanceId, ben.InstanceId);
        world.Do(() => { if (world.Get<HeroHealth>().Damage(ben, uint.MaxValue, byPlayer: ann)) world.World.ForEachFeature(one => one.OnPlayerKilled(ann, ben)); });
        Assert.Contains("\"conWinCnt\":0", world.Sent.OfType<H0320_tagFBEnd>().Single().Msg);
        Assert.Contains(world.Sent.OfType<H0319_tagFBHelp>(), static told => told.Msg.Contains("\"winCnt\":1"));
        world.Wait(6);
        Assert.Contains(world.Get<SimulatedFighters>().GetFightersIn(ann.InstanceId), static one => one.Alive);
    });

    /// <summary>A beast gives the hero 30% more damage to unhurt opponents, and a treasure 3% more to players.</summary>
    [Fact]
    public void Bonuses_count_against_simulated_players() => Fresh.Run(static () =>
    {
        const int treasure = 307, blow = 11000, beast = 1, firstBeastGear = 9212;
        using var world = World();
        void Deploy(int id, bool isDeployed) =>
            world.Ask(new CA5C2_tagCMDogzBattleStateChange { DogzID = (byte)id, BatteState = (byte)(isDeployed ? 1 : 0) });
        foreach (var other in PracticeWorld.Features.DivineBeasts.GetDeployed(world.Hero).ToArray()) Deploy(other.ID, false);
        for (int i = 0; i < 5; i++)
            PracticeWorld.Features.Packs.GetPack(world.Hero, PackType.DogzEquip)[i] = new() { Item = firstBeastGear + 10 * i };
        Deploy(beast, true);
        Assert.True(TryEnter(world, world.Hero));
        // The opponent comes first, and then the duel begins.
        for (int i = 0; i < 2; i++) world.Wait(5);
        var fighters = world.Get<SimulatedFighters>();
        var foe = fighters.GetFightersIn(world.Hero.InstanceId).Single(static one => one.Alive);
        uint Hit()
        {
            uint damage = 0;
            world.Do(() =>
            {
                foe.Position = Place.Of(world.Hero);
                Chance.Seed(1);
                damage = fighters.CalculateHits(world.Hero, ServerTables<SkillConfig>.Get(blow)!, [foe.ID], 1, 1).Single().HurtHP;
            });
            return damage;
        }
        foe.Health = foe.MaxHealth;
        uint unhurt = Hit();
        foe.Health--;
        uint hurt = Hit();
        world.Do(() => world.Get<Treasures>().AddTreasure(world.Hero, treasure));
        Assert.Equal((1.3, 1.03), (Math.Round(unhurt / (double)hurt, 2), Math.Round(Hit() / (double)hurt, 2)));
    });

    [Fact]
    public void A_slowed_opponent_walks_at_half_his_pace() => Fresh.Run(static () =>
    {
        const int frostNeedle = 22000;
        using var world = World();
        Assert.True(TryEnter(world, world.Hero));
        world.Wait(5);
        var foe = world.Get<SimulatedFighters>().GetFightersIn(world.Hero.InstanceId).Single(static one => one.Alive);
        ushort fullPace = foe.MillisecondsPerCell;
        world.Do(() => world.Get<SimulatedFighters>().ApplyHit(world.Hero, new() { ObjID = foe.ID, ObjType = (byte)foe.Type, HurtHP = 1 },
            ServerTables<SkillConfig>.Get(frostNeedle)!));
        world.Wait(0.5);
        Assert.Equal(fullPace * 2, foe.MillisecondsPerCell);
        world.Wait(3);
        world.Wait(0.5);
        Assert.Equal(fullPace, foe.MillisecondsPerCell);
    });

    // After 90 seconds the hero with the smaller share of his health loses. If the shares are equal, nobody scores.
    [Theory, InlineData(1, 0.5f, 10, 0), InlineData(0.5f, 1, 0, 10), InlineData(1, 1, 0, 0)]
    public void A_duel_that_runs_out_of_time_is_decided_by_health(float annsHealth, float bensHealth, int annsScore, int bensScore) => Fresh.Run(() =>
    {
        using var world = World();
        var (ann, ben) = (world.Hero, world.Add("Ben", 110));
        Assert.True(TryEnter(world, ann) && TryEnter(world, ben));
        world.Wait(5);
        world.Do(() =>
        {
            var health = world.Get<HeroHealth>();
            health.Damage(ann, (uint)(health.MaxHealth(ann) * (1 - annsHealth)));
            health.Damage(ben, (uint)(health.MaxHealth(ben) * (1 - bensHealth)));
        });
        world.Wait(95);
        int ScoreOf(Hero hero)
        {
            world.Ask(new CAC03_tagCGXMZZInfoQuery(), hero);
            return (int)OwnScore(world).Score;
        }
        Assert.Equal((annsScore, bensScore), (ScoreOf(ann), ScoreOf(ben)));
        // Both are still in the arena, but they can't go on fighting.
        Assert.NotEqual(ann.InstanceId, ben.InstanceId);
    });

    // The entry is given back once a day, and only if the hero hasn't won a duel yet.
    [Fact]
    public void A_disconnect_before_the_first_win_costs_no_entry() => Fresh.Run(static () =>
    {
        using var world = World();
        int EntriesAfter(int wins)
        {
            Assert.True(TryEnter(world, world.Hero));
            for (int i = 0; i < wins; i++) KillOpponent(world, world.Hero);
            world.Do(() => world.Get<HeavenBattle>().OnDisconnected(world.Hero));
            return PracticeWorld.Features.Dungeons.GetEnteredToday(world.Hero, HeavenBattleMap);
        }
        Assert.Equal([1, 1, 2], [EntriesAfter(1), EntriesAfter(0), EntriesAfter(0)]);
    });

    // The disconnected hero and his pet disappear for his opponent, and he is alive outside at his next login.
    [Fact]
    public void A_disconnected_hero_disappears_for_his_opponent() => Fresh.Run(static () =>
    {
        using var world = World();
        var (ann, ben) = (world.Hero, world.Add("Ben", 110));
        Assert.True(TryEnter(world, ann) && TryEnter(world, ben));
        world.Wait(5);
        uint pet = 0;
        world.Do(() =>
        {
            world.Get<Pets>().OnLogin(ben);
            pet = world.Get<Pets>().GetObjectId(ben)!.Value;
            world.Get<HeroHealth>().Damage(ben, uint.MaxValue);
            world.Sent.Clear();
            ben.OnSent = null;
            world.World.ForEachFeature(one => one.OnDisconnected(ben));
        });
        Assert.Contains(world.Sent.OfType<H0405_tagPlayerDisappear>(), gone => gone.Players.Contains(ben.ID));
        Assert.Contains(world.Sent.OfType<H0407_tagNPCDisappear>(), gone => gone.NPCID.Contains(pet));
        Assert.Equal((0, false), (ben.InstanceId, world.Get<HeroHealth>().IsDead(ben)));
    });

    // The second login is in the middle of the next battle.
    [Theory, InlineData(24 * 60), InlineData(5 * 24 * 60 - 12)]
    public void Rewards_are_mailed_when_the_battle_ends(int minutesUntilLogin) => Fresh.Run(() =>
    {
        using var world = World(20, 58);
        var (ann, ben, may) = (world.Hero, world.Add("Ben", 110), world.Add("May", 110));
        foreach (var hero in (Hero[])[ann, ben]) world.Ask(new CAC01_tagCGJoinXMZZ(), hero);
        world.Wait(150);
        static IEnumerable<Mail.Letter> Prizes(Hero hero) =>
            hero.Saved<Mail.Mailbox>().Mails.Where(static letter => letter.Text.Contains("Banks_Prize"));
        static int Letters(Hero hero) => Prizes(hero).Count();
        world.Do(() => world.Get<HeavenBattle>().OnLogin(may));
        Assert.Equal((1, 1, 0), (Letters(ann), Letters(ben), Letters(may)));
        // Ann and Ben were on different sides. Only the winning side gets the better stone.
        const int better = 2302;
        var evening = world.Get<HeavenBattle>().UpdateBattle();
        foreach (var hero in (Hero[])[ann, ben])
            Assert.Equal(evening.Sides[hero.ID] == evening.Winner, Prizes(hero).Single().Items.Exists(static thing => thing.Item == better));
        // May missed the battle. She gets half of the losing side's reward at her next login on another day. The mail names the winning side.
        var winner = evening.Winner == HeavenBattle.Left ? "'left'" : "'right'";
        world.Clock.Start = world.Clock.Start.AddMinutes(minutesUntilLogin);
        world.Do(() => world.Get<HeavenBattle>().OnLogin(may));
        Assert.Contains(winner, Prizes(may).Single().Text);
    });
}
