using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Bags = PracticeWorld.Features.Packs;

namespace Client.Tests.Events;

/// <summary>The server's rules for arena matches: points, times and rewards. The clock starts in January, in the third season.</summary>
public class ArenaRuleTests
{
    const int Day = 24 * 3600, HonourItemId = 2118, ExtraMatchCardId = 1506, TreasureItemId = 9561;

    static CrossServerArena.SeasonRecord GetSeason(TestWorld world) => world.Hero.Saved<CrossServerArena.SeasonRecord>();

    /// <summary>Moves the clock and updates all features.</summary>
    static void PassTime(TestWorld world, double seconds)
    {
        world.Clock.Move(seconds);
        world.Do(() => world.World.ForEachFeature(feature => feature.OnUpdate(seconds)));
    }

    static bool FindsOpponent(TestWorld world, double seconds)
    {
        world.Ask(new CC101_tagCMCrossRealmPKMatch { Type = 1 });
        PassTime(world, seconds);
        return world.Last<HC002_tagGCCrossRealmPKStartMatch>() is { IsRobot: 1 };
    }

    /// <summary>
    /// Fights a match against an opponent that the client controls, and returns the change of the hero's points. The hero wins <c>rounds</c>
    /// rounds. <c>says</c> is true if his client reports a victory, whether or not that is correct.
    /// </summary>
    static int FightMatch(TestWorld world, int rounds, bool says, Action? beforeTheEnd = null)
    {
        world.Do(() => world.Get<CrossServerArena>().OnLogin(world.Hero));
        int before = GetSeason(world).Points;
        FindsOpponent(world, 4);
        world.Ask(new CA231_tagCMClientStartCustomScene());
        for (int round = 0; round < 2; round++)
        {
            world.Ask(new CB40C_tagCMSummonPriWoodPile { NPCID = ClientCrossServerOneVsOne.OpponentNpc, Count = 1, HP = 1_000_000 });
            var beasts = world.Get<Monsters>();
            world.Do(() =>
            {
                var other = beasts.FindBoss(ClientCrossServerOneVsOne.OpponentNpc, world.Hero.InstanceId);
                while (round < rounds && other is { Alive: true }) beasts.AttackTarget(world.Hero, other, world.Hero.ID, 1000);
            });
            world.Ask(new CB40F_tagCMRecyclePriWoodPile());
        }
        beforeTheEnd?.Invoke();
        world.Ask(new CC108_tagCMCrossRealmPKRobotOver { IsWin = (byte)(says ? 1 : 0) });
        world.Ask(new CA233_tagCMClientExitCustomScene());
        return GetSeason(world).Points - before;
    }

    static int ClaimReward(TestWorld world, CrossRealmPKAwardStateEnum kind, int which, int item = HonourItemId)
    {
        int Has() => item == HonourItemId ? (int)Wallet.GetAmount(world.Hero, Money.Honour) : Bags.Count(world.Hero, item);
        int before = Has();
        world.Ask(new CC103_tagCMCrossRealmPKGetAward { AwardType = (byte)kind, AwardData = (byte)which });
        return Has() - before;
    }

    [Theory, InlineData(0, 1), InlineData(149, 1), InlineData(150, 2), InlineData(700, 5), InlineData(1_000_000, 0)]
    public void The_rank_follows_from_the_points(int points, int rank)
    {
        var ranks = ServerTables<CrossServerArenaConfig>.All;
        Assert.Equal(rank == 0 ? ranks.Max(static row => row.DanLV) : rank, CrossServerArenaConfig.GetRank(ranks, points));
    }

    [Theory, InlineData(0, 20), InlineData(1, 23), InlineData(10, 50), InlineData(99, 50)]
    public void Wins_in_a_row_give_more_points_up_to_a_limit(int before, int points) =>
        Assert.Equal(points, CrossServerArena.Rules.GetPoints(DuelRules.GetNextStreak(before, won: true)));

    [Fact]
    public void Rewards_that_can_be_claimed_are_sorted_first() => Fresh.Run(static () =>
    {
        static CrossServerOneVsOneModel.AwardType Gift(int duels, int fought, bool taken = false)
        {
            var awardType = new CrossServerOneVsOneModel.AwardType(new(ForWins: false, 0, duels, [])) { IsReceived = taken };
            awardType.SetCompletedNum(fought);
            return awardType;
        }
        CrossServerOneVsOneModel.AwardType[] gifts = [Gift(1, 3, taken: true), Gift(5, 3), Gift(3, 3)];
        Array.Sort(gifts, new CrossServerOneVsOneModel().CompareByCompleteProgress);
        Assert.Equal([3, 5, 1], gifts.Select(static one => one.num));
    });

    [Fact]
    public void Matches_are_found_counted_and_limited() => Trial.RunAll(
        new("somebody comes when nobody else looks, after a moment", 80, static world => (FindsOpponent(world, 1), FindsOpponent(world, 4)),
            (false, true)),
        new("whoever falls while he waits is found when he stands again", 80, static world =>
        {
            world.Ask(new CC101_tagCMCrossRealmPKMatch { Type = 1 });
            world.Do(() => world.Get<HeroHealth>().Damage(world.Hero, uint.MaxValue));
            PassTime(world, 4);
            bool early = world.Last<HC002_tagGCCrossRealmPKStartMatch>() is { IsRobot: 1 };
            world.Do(() => world.Get<HeroHealth>().Revive(world.Hero));
            PassTime(world, 1);
            return (early, world.Last<HC002_tagGCCrossRealmPKStartMatch>() is { IsRobot: 1 });
        }, (false, true)),
        new("a season is fought to its last day", 80, static world =>
        {
            world.Wait(51 * Day);
            bool last = FindsOpponent(world, 4);
            world.Wait(Day);
            return (last, FindsOpponent(world, 4));
        }, (true, false)),
        new("nobody comes for a beginner", 30, static world => FindsOpponent(world, 20), false),
        new("wins in a row are worth more, and whoever has lost comes home with something", 80,
            static world => (FightMatch(world, 2, true), FightMatch(world, 2, true), FightMatch(world, 0, false), FightMatch(world, 2, true)),
            (20, 23, 5, 20)),
        new("nobody wins by saying so, by waiting, or from elsewhere", 80, static world => (
            FightMatch(world, 1, true),
            FightMatch(world, 0, true, () => world.Wait(130)),
            FightMatch(world, 2, true, () => world.Ask(new CA233_tagCMClientExitCustomScene()))), (5, 5, 5)),
        new("more damage to players counts against a simulated one", 80, static world =>
        {
            const int treasure = 307;
            FindsOpponent(world, 4);
            world.Ask(new CA231_tagCMClientStartCustomScene());
            world.Ask(new CB40C_tagCMSummonPriWoodPile { NPCID = ClientCrossServerOneVsOne.OpponentNpc, Count = 1, HP = 1_000_000 });
            var opponent = world.Get<Monsters>().FindBoss(ClientCrossServerOneVsOne.OpponentNpc, world.Hero.InstanceId)!;
            uint Hit()
            {
                uint before = opponent.Health;
                Chance.Seed(1);
                world.Do(() => world.Get<Monsters>().AttackTarget(world.Hero, opponent, world.Hero.ID, 1));
                return before - opponent.Health;
            }
            double without = Hit();
            world.Do(() => world.Get<PracticeWorld.Features.Treasures>().AddTreasure(world.Hero, treasure));
            return Math.Round(Hit() / without, 2);
        }, 1.03),
        new("a result that is told twice counts once", 80, static world =>
        {
            int told = 0;
            int points = FightMatch(world, 2, true, () =>
            {
                world.Ask(new CC108_tagCMCrossRealmPKRobotOver { IsWin = 1 });
                told = world.Last<HC003_tagGCCrossRealmPKOverInfo>()!.AddScore;
            });
            return (told, points, GetSeason(world).Fought, world.Last<HC101_tagMCCrossRealmPKPlayerInfo>() is null);
        }, (20, 20, 1, true)),
        new("after a duel the hero has his full health again", 80, static world =>
        {
            FightMatch(world, 2, true, () => world.Do(() => world.Get<HeroHealth>().Damage(world.Hero, 1000)));
            return world.Get<HeroHealth>().HasFullHealth(world.Hero);
        }, true),
        new("a season remembers its last duel, also when it ends after midnight", 80, static world =>
        {
            FightMatch(world, 2, true);
            world.Wait(51 * Day);
            FightMatch(world, 2, true, () =>
            {
                world.Wait(Day);
                world.Do(() => world.Get<CrossServerArena>().OnNewDay(world.Hero));
            });
            return (world.Hero.Saved<CrossServerArena.SeasonResults>().Seasons.Single().Points, GetSeason(world).Points);
        }, (43, 43)),
        new("whoever goes has lost, before the first round or in it", 80, static world =>
        {
            var ben = world.Add("Ben", 80);
            foreach (var hero in (Hero[])[world.Hero, ben]) world.Do(() => world.World.Handle(hero, new CC101_tagCMCrossRealmPKMatch { Type = 1 }));
            foreach (var hero in (Hero[])[world.Hero, ben])
                world.Do(() =>
                {
                    hero.IsInWorld = true;
                    world.Get<CrossServerArena>().OnMapEntered(hero);
                });
            PassTime(world, 4);
            world.Ask(new CC104_tagCMExitCrossRealm(), ben);
            PassTime(world, 0.1);
            var record = world.Last<HC003_tagGCCrossRealmPKOverInfo>()!;
            return (record.OverType, record.WinnerID == world.Hero.ID, GetSeason(world).Points, ben.Saved<CrossServerArena.SeasonRecord>().Points,
                ben.InstanceId);
        }, ((byte)1, true, 20, 5, 0)),
        new("a player who has left a duel can fight the next one at once", 80, static world =>
        {
            Hero ann = world.Hero, ben = world.Add("Ben", 80), cid = world.Add("Cid", 80);
            void Duel(params Hero[] heroes)
            {
                foreach (var hero in heroes) world.Ask(new CC101_tagCMCrossRealmPKMatch { Type = 1 }, hero);
                foreach (var hero in heroes) world.Do(() => { hero.IsInWorld = true; world.Get<CrossServerArena>().OnMapEntered(hero); });
                PassTime(world, 4);
            }
            Duel(ann, ben);
            world.Ask(new CC104_tagCMExitCrossRealm(), ben);
            PassTime(world, 0.1);
            ben.IsInWorld = true;
            Duel(ben, cid);
            return (world.Get<CrossServerArena>().IsBetweenRounds(ben), world.Get<CrossServerArena>().IsBetweenRounds(cid));
        }, (false, false)),
        new("whose line has broken in a duel hears at home how it ended", 80, static world =>
        {
            var (ann, ben) = (world.Hero, world.Add("Ben", 80));
            foreach (var hero in (Hero[])[ann, ben]) world.Ask(new CC101_tagCMCrossRealmPKMatch { Type = 1 }, hero);
            world.Do(() => { foreach (var hero in (Hero[])[ann, ben]) { hero.IsInWorld = true; world.Get<CrossServerArena>().OnMapEntered(hero); } });
            world.Do(() => world.Get<CrossServer>().OnCrossServerDisconnected(ben));
            world.Wait(1);
            world.Wait(16);
            bool GetsLeftEarlyNotice()
            {
                world.Sent.Clear();
                world.Do(() => world.Get<CrossServerArena>().OnMapEntered(ben));
                return world.Last<H0212_tagNotifyCode>() is { Msg: "Duel_LeftEarly" };
            }
            return (ann.Saved<CrossServerArena.SeasonRecord>().Won, ben.Saved<CrossServerArena.SeasonRecord>().Fought, GetsLeftEarlyNotice(),
                GetsLeftEarlyNotice());
        }, (1, 1, true, false)),
        new("the countdown for a missing opponent is sent only to the one who waits, and ends when he is back", 80, static world =>
        {
            var (ann, ben) = (world.Hero, world.Add("Ben", 80));
            foreach (var hero in (Hero[])[ann, ben]) world.Ask(new CC101_tagCMCrossRealmPKMatch { Type = 1 }, hero);
            void Arrive(Hero hero) => world.Do(() => { hero.IsInWorld = true; world.Get<CrossServerArena>().OnMapEntered(hero); });
            int[] GetCountdowns() => [.. world.Sent.OfType<H0431_tagTimeTick>().Where(static one => one.Type == (byte)DungeonCoolDownType.PlayerLeave)
                .Select(static one => (int)one.Tick)];
            Arrive(ann);
            Arrive(ben);
            world.Wait(4);
            world.Do(() => { world.Sent.Clear(); world.Get<CrossServer>().OnCrossServerDisconnected(ben); });
            world.Wait(1);
            int sent = GetCountdowns().Length;
            Arrive(ben);
            return (sent, GetCountdowns()[^1]);
        }, (1, 0)),
        new("who wins a duel between two players has won, also when his line breaks at the last blow", 80, static world =>
        {
            var (ann, ben) = (world.Hero, world.Add("Ben", 80));
            foreach (var hero in (Hero[])[ann, ben]) world.Ask(new CC101_tagCMCrossRealmPKMatch { Type = 1 }, hero);
            void EnterArena(Hero hero) => world.Do(() => { hero.IsInWorld = true; world.Get<CrossServerArena>().OnMapEntered(hero); });
            EnterArena(ann);
            EnterArena(ben);
            for (int round = 1; round <= 2; round++)
            {
                PassTime(world, 4);
                world.Do(() => world.Get<HeroHealth>().Damage(ben, uint.MaxValue));
                if (round == 2) world.Do(() => world.Get<CrossServer>().OnCrossServerDisconnected(ann));
                PassTime(world, 0.1);
                PassTime(world, 2.5);
            }
            int before = GetSeason(world).Fought;
            EnterArena(ann);
            PassTime(world, 2.5);
            return (before, GetSeason(world).Won, world.Sent.OfType<HC003_tagGCCrossRealmPKOverInfo>().Last().OverType,
                ben.Saved<CrossServerArena.SeasonRecord>().Won);
        }, (0, 1, (byte)0, 0)),
        new("who has struck the last blow of a duel has won, although he doesn't come back after his line broke", 80, static world =>
        {
            var (ann, ben) = (world.Hero, world.Add("Ben", 80));
            foreach (var hero in (Hero[])[ann, ben]) world.Ask(new CC101_tagCMCrossRealmPKMatch { Type = 1 }, hero);
            world.Do(() => { foreach (var hero in (Hero[])[ann, ben]) { hero.IsInWorld = true; world.Get<CrossServerArena>().OnMapEntered(hero); } });
            for (int round = 1; round <= 2; round++)
            {
                PassTime(world, 4);
                world.Do(() => world.Get<HeroHealth>().Damage(ben, uint.MaxValue));
                if (round == 2) world.Do(() => world.Get<CrossServer>().OnCrossServerDisconnected(ann));
                PassTime(world, 0.1);
                PassTime(world, round == 1 ? 2.5 : 16);
            }
            var (winner, loser) = (GetSeason(world), ben.Saved<CrossServerArena.SeasonRecord>());
            return (winner.Won, winner.Fought, loser.Won, loser.Fought);
        }, (1, 1, 0, 1)),
        new("a duel that a player has lost by not coming doesn't begin when he arrives, and counts once", 80, static world =>
        {
            var (ann, ben) = (world.Hero, world.Add("Ben", 80));
            foreach (var hero in (Hero[])[ann, ben]) world.Ask(new CC101_tagCMCrossRealmPKMatch { Type = 1 }, hero);
            void Arrive(Hero hero) => world.Do(() => { hero.IsInWorld = true; world.Get<CrossServerArena>().OnMapEntered(hero); });
            Arrive(ann);
            PassTime(world, 41);
            Arrive(ben);
            for (int round = 1; round <= 2; round++)
            {
                PassTime(world, 4);
                world.Do(() => world.Get<HeroHealth>().Damage(ben, uint.MaxValue));
                PassTime(world, 2.5);
            }
            return GetSeason(world).Fought;
        }, 1),
        new("five a day, then for diamonds, and each costs more", 80, static world =>
        {
            void BuyMatch() => world.Ask(new CC102_tagCMCrossRealmPKBuy());
            BuyMatch();
            uint before = Wallet.GetAmount(world.Hero, Money.Diamonds);
            for (int i = 0; i < 5; i++) FightMatch(world, 2, true);
            bool sixth = FindsOpponent(world, 4);
            BuyMatch();
            FightMatch(world, 2, true);
            BuyMatch();
            return (sixth, before, before - Wallet.GetAmount(world.Hero, Money.Diamonds), FindsOpponent(world, 4));
        }, (false, 100u, 25u, true)),
        new("a card is one more, when there are none left", 80, static world =>
        {
            world.Do(() => world.Get<Bags>().TryAdd(world.Hero, ExtraMatchCardId, 2));
            void UseMatchCard() => world.Do(() =>
            {
                int at = Bags.GetPack(world.Hero, PackType.Item).First(static one => one.Value.Item == ExtraMatchCardId).Key;
                world.World.Handle(world.Hero, new CA323_tagCMUseItems { ItemIndex = (byte)at, UseCnt = 1 });
            });
            UseMatchCard();
            int early = Bags.Count(world.Hero, ExtraMatchCardId);
            for (int i = 0; i < 5; i++) FightMatch(world, 0, false);
            UseMatchCard();
            return (early, Bags.Count(world.Hero, ExtraMatchCardId), FindsOpponent(world, 4));
        }, (2, 1, true)));

    /// <summary>
    /// In a duel of Ann and Ben, "a" and "b" are short disconnects of theirs, "A" is one from which Ann doesn't return, and "x" is a
    /// defeat of Ben's in a round. The result is the winner, and whether the duel ended early.
    /// </summary>
    [Theory]
    [InlineData("bbbb", "")]
    [InlineData("bbbbb", "Ann, early")]
    [InlineData("abababab", "")]
    [InlineData("ababababa", "Ben, early")]
    [InlineData("bbbbAb", "Ann, early")]
    [InlineData("aaaax xa", "Ann")]
    [InlineData("bbbbx xb", "Ann")]
    public void A_player_loses_a_duel_at_his_fifth_disconnect(string events, string result)
    {
        using var world = new TestWorld(80);
        var (ann, ben, arena) = (world.Hero, world.Add("Ben", 80), world.Get<CrossServerArena>());
        void Arrive(Hero hero) => world.Do(() => { hero.IsInWorld = true; arena.OnMapEntered(hero); });
        foreach (var hero in (Hero[])[ann, ben]) world.Ask(new CC101_tagCMCrossRealmPKMatch { Type = 1 }, hero);
        Arrive(ann);
        Arrive(ben);
        PassTime(world, 4);
        foreach (char what in events)
        {
            var hero = char.ToLower(what) == 'a' ? ann : ben;
            // The next round begins.
            if (what == ' ') foreach (double seconds in (double[])[2.5, 4]) PassTime(world, seconds);
            else if (what == 'x') world.Do(() => world.Get<HeroHealth>().Damage(ben, uint.MaxValue));
            else world.Do(() => world.Get<CrossServer>().OnCrossServerDisconnected(hero));
            PassTime(world, 0.1);
            if (what is 'a' or 'b' && hero.InstanceId != 0) Arrive(hero);
        }
        var wins = new[] { ann, ben }.Where(static hero => hero.Saved<CrossServerArena.SeasonRecord>().Won == 1).Select(static hero => hero.Name);
        bool early = new[] { ann, ben }.Any(static hero => hero.Saved<CrossServerArena.SeasonRecord>().LeftEarly);
        Assert.Equal(result, string.Join(' ', wins) + (early ? ", early" : ""));
    }

    [Fact]
    public void Arena_rewards_are_paid_once() => Trial.RunAll(
        new("a gift of the day comes once, when it is earned", 80, static world =>
        {
            int ClaimDailyReward() => ClaimReward(world, CrossRealmPKAwardStateEnum.DayPKCountAwardState, 3);
            FightMatch(world, 0, false);
            int early = ClaimDailyReward();
            for (int i = 0; i < 2; i++) FightMatch(world, 0, false);
            return (early, ClaimDailyReward(), ClaimDailyReward());
        }, (0, 15, 0)),
        new("a rank pays once, and not before it is reached", 80, static world =>
        {
            int ClaimRankReward() => ClaimReward(world, CrossRealmPKAwardStateEnum.DanLVAwardState, 2);
            FightMatch(world, 2, true);
            int early = ClaimRankReward();
            GetSeason(world).Points = 150;
            return (early, ClaimRankReward(), ClaimRankReward());
        }, (0, 40, 0)),
        new("nobody takes what he cannot see yet", 30, static world => ClaimReward(world, CrossRealmPKAwardStateEnum.DanLVAwardState, 1), 0),
        new("whoever has not fought takes what the lowest rank brings at the end", 80, static world =>
        {
            world.Wait(52 * Day);
            return (ClaimReward(world, CrossRealmPKAwardStateEnum.SeasonAwardState, 0),
                ClaimReward(world, CrossRealmPKAwardStateEnum.SeasonAwardState, 0));
        }, (60, 0)),
        new("in its last days a season pays, and nobody fights", 80, static world =>
        {
            FightMatch(world, 2, true);
            int early = ClaimReward(world, CrossRealmPKAwardStateEnum.SeasonAwardState, 0);
            world.Wait(52 * Day);
            world.Do(() => world.Get<CrossServerArena>().OnLogin(world.Hero));
            bool fights = FindsOpponent(world, 4);
            int paid = ClaimReward(world, CrossRealmPKAwardStateEnum.SeasonAwardState, 0);
            return (early, fights, paid, ClaimReward(world, CrossRealmPKAwardStateEnum.SeasonAwardState, 0));
        }, (0, false, 60, 0)),
        new("whoever forgot his prize gets a letter, and begins anew", 80, static world =>
        {
            FightMatch(world, 2, true);
            world.Wait(60 * Day);
            world.Do(() => world.Get<CrossServerArena>().OnLogin(world.Hero));
            var seasons = world.Hero.Saved<CrossServerArena.SeasonResults>().Seasons;
            var letters = world.Hero.Saved<Mail.Mailbox>().Mails.Count(static one => one.Text.Contains("Duel_Season"));
            return (letters, GetSeason(world).Points, seasons[0].Number, seasons[0].Points);
        }, (1, 0, 3, 20)),
        new("gifts of ranks and of the day that he has not taken come by letter, once", 80, static world =>
        {
            FightMatch(world, 2, true);
            GetSeason(world).Points = 150;
            ClaimReward(world, CrossRealmPKAwardStateEnum.DanLVAwardState, 2);
            world.Wait(60 * Day);
            for (int i = 0; i < 2; i++) world.Do(() => world.Get<CrossServerArena>().OnLogin(world.Hero));
            return world.Hero.Saved<Mail.Mailbox>().Mails.Where(static one => one.Text.Contains("SecondTry"))
                .SelectMany(static one => one.Items).Where(static thing => thing.Item == HonourItemId).Sum(static thing => thing.Count);
        }, 60),
        new("the ranking of the last season can still be read", 80, static world =>
        {
            FightMatch(world, 2, true);
            GetSeason(world).Points = 5000;
            world.Wait(60 * Day);
            world.Do(() => world.Get<CrossServerArena>().OnLogin(world.Hero));
            world.Ask(new CC001_tagCGViewCrossPKBillboard { ZoneID = 1, SeasonID = 3 });
            return world.Last<HC005_tagGCCrossRealmPKBillboardInfo>()!.PKBillboardList.Single(one => one.PlayerID == world.Hero.ID).PKScore;
        }, 5000u),
        new("a plainer treasure does not take the place of a finer one", 80, static world =>
        {
            world.Do(() => { foreach (int thing in (int[])[TreasureItemId + 2, TreasureItemId]) world.Get<Bags>().TryAdd(world.Hero, thing); });
            return KingTreasures.GetGrade(world.Hero, season: 1);
        }, 3),
        new("its treasure helps only whoever wears it, and two are enough", 80, static world =>
        {
            float Health() => world.Get<HeroHealth>().GetAttributes(world.Hero)[HeroAttributes.Health];
            void SetTreasureWorn(int treasure, int on) => world.Ask(new CA51D_tagCMWearMagicWeapon { MWID = (uint)treasure, State = (byte)on });
            world.Do(() => { foreach (int thing in (int[])[TreasureItemId, TreasureItemId + 5, TreasureItemId + 10]) world.Get<Bags>().TryAdd(world.Hero, thing); });
            float before = Health();
            foreach (int treasure in (int[])[401, 402, 403]) SetTreasureWorn(treasure, 1);
            bool two = KingTreasures.IsEquipped(world.Hero, 402), three = KingTreasures.IsEquipped(world.Hero, 403), helps = Health() > before;
            foreach (int treasure in (int[])[401, 402]) SetTreasureWorn(treasure, 0);
            return (two, three, helps, Health() == before);
        }, (true, false, true, true)));
}
