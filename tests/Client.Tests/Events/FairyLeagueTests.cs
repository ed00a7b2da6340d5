using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Events;

/// <summary>The server's rules of the guild league. There is no client.</summary>
public class FairyLeagueTests
{
    const uint FirstGuildId = 501, SecondGuildId = 502;
    const ushort Field = MapIds.GuildWar;

    static readonly DateTime monday = new(2026, 1, 5);

    static FairyLeagueCalendar Calendar => new(ServerTables<DungeonStateTimeConfig>.All, ServerTables<DungeonSpecialStateTimeConfig>.All);
    static FairyLeagueRules Rules => new(ServerTables<FuncConfigConfig>.Get, ServerTables<FairyLeagueRankAwardConfig>.All);

    // The server opened on a Monday, so its first league day is the Saturday.
    [Theory]
    [InlineData("01-07 20:46", FairyLeagueStage.Prepare, 0)]
    [InlineData("01-10 20:41", FairyLeagueStage.Prepare, 0), InlineData("01-10 20:42", FairyLeagueStage.Grouping, 0)]
    [InlineData("01-10 20:45", FairyLeagueStage.Fight, 0), InlineData("01-10 20:51", FairyLeagueStage.Over, 0)]
    [InlineData("01-10 20:52", FairyLeagueStage.Grouping, 1), InlineData("01-10 20:54", FairyLeagueStage.Fight, 1)]
    [InlineData("01-10 21:00", FairyLeagueStage.Over, 1), InlineData("01-10 21:05", FairyLeagueStage.Prepare, 0)]
    [InlineData("01-14 20:50", FairyLeagueStage.Fight, 0), InlineData("01-17 20:59", FairyLeagueStage.Fight, 1), InlineData("01-18 20:50", FairyLeagueStage.Prepare, 0)]
    public void The_league_follows_its_timetable(string when, FairyLeagueStage stage, int turn) => Fresh.Run(() =>
    {
        var now = DateTime.Parse("2026-" + when, System.Globalization.CultureInfo.InvariantCulture);
        var week = Calendar.Current(new(now, (now.Date - monday).Days))!;
        Assert.Equal(stage, week.GetStage(now));
        if (stage != FairyLeagueStage.Prepare)
            Assert.True(week.rings.Find(ring => ring.InRing(now))!.TryGetSession(now, out var session) && session.session == turn);
    });

    /// <summary>In a server's first week the league day depends on the weekday of the opening.</summary>
    [Fact]
    public void The_list_of_activities_has_the_first_league_day() => Fresh.Run(static () =>
    {
        const int leagueAction = 13, fight = 12;
        Assert.Equal(ServerTables<DungeonSpecialStateTimeConfig>.All.Where(static row => row is { DataMapID: Field, StateValue: fight })
            .Select(static row => (row.OpenServerWeek, row.OpenServerDay)).Order(),
            ServerTables<DailyQuestSpecialOpenTimeConfig>.All.Where(static row => row.DailyQuestID == leagueAction)
            .Select(static row => (row.OpenServerWeek, row.OpenServerDay)).Order());
    });

    // Several servers were merged on a Thursday. A timetable of their own holds for nine days, then the common one.
    [Theory, InlineData(1, 6), InlineData(5, 5), InlineData(13, 3)]
    public void Merged_servers_have_their_own_timetable_at_first(int day, int firstMeeting) => Fresh.Run(() =>
    {
        DungeonMixServerStateTimeConfig Row(int mixDay, int state, int minute) =>
            new() { DataMapID = Field, MixServerDay = mixDay, StateValue = state, StartHour = 20, StartMinute = minute, EndHour = 20,
                EndMinute = minute + 5 };
        var calendar = Calendar;
        var age = new ServerAge(new DateTime(2026, 6, 4).AddDays(day), 200 + day, day, 9);
        calendar.SetMixedWeeks([.. ((int[])[3, 9]).SelectMany(mixDay => ((int[])[11, 12, 13]).Select(state => Row(mixDay, state, state * 3)))], age);
        Assert.Equal(firstMeeting, calendar.Current(age)!.rings[0].dayOfWeek);
    });

    [Fact]
    public void A_round_without_all_its_stages_is_left_out()
    {
        var week = new FairyLeagueWeekTime();
        foreach (int state in (int[])[11, 12, 13, 21, 22])
            week.AddStage(new DungeonStateTimeConfig { StartWeekday = 3, StateValue = state, StartHour = 20, EndHour = 21 });
        week.Sort();
        Assert.Equal(0, week.rings.Single().sessions.Single().session);
    }

    [Theory, InlineData(5, true, true, 1), InlineData(5, true, false, 2), InlineData(5, false, true, 3), InlineData(4, true, true, 5), InlineData(2, false, false, 16), InlineData(0, true, true, 0)]
    public void The_place_follows_from_group_and_results(int group, bool winners, bool won, int place) =>
        Assert.Equal(place, FairyLeagueRules.GetPlace(group, winners, won));

    [Fact]
    public void Prizes() => Fresh.Run(static () =>
    {
        var gives = Rules;
        // The best group gets the full amount, this lower one seven tenths.
        Assert.Equal([120, 100, 80, 60, 60], ((int[])[1, 2, 10, 11, 400]).Select(place => gives.GetPlayerAward(place, 5)!.Value.count));
        Assert.Equal(84, gives.GetPlayerAward(1, 2)!.Value.count);
        Assert.Equal([null, 2278, null, 2278, null, 2278, null, 2278], Enumerable.Range(1, 8).Select(wins => gives.GetStreakAward(wins)?[0].id));
        Assert.Equal([3204, 9193, 9266, 3204], ((int[])[2, 4, 6, 8]).Select(wins => gives.GetStreakAward(wins)![1].id));
        // Each side counts the kettles (capture points) from its own camp. The big one in the middle has the same number for both.
        int[] kettles = gives.fairyLeagueCrystals;
        Assert.Equal([0, 4], ((int[])[1, 2]).Select(side => gives.GetCrystalIndex(kettles[1], side)));
        Assert.Equal(-1, gives.GetCrystalIndex(1, 1));
    });

    static TestWorld World(ushort house = 5)
    {
        var world = new TestWorld(110);
        world.Get<Guilds>().AddHero(world.Hero, world.Get<Guilds>().All[0], GuildData.Leader);
        world.Get<Guilds>().All[0].Level = house;
        world.Clock.Start = new(2026, 1, 10, 20, 42, 10);
        world.Wait(2);
        return world;
    }

    static string TryEnter(TestWorld world, Hero? hero = null)
    {
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = Field }, hero);
        return world.Last<H0212_tagNotifyCode>()?.Msg ?? "in";
    }

    [Fact]
    public void Only_members_of_a_drawn_guild_may_enter_the_battle() => Fresh.Run(static () =>
    {
        using var world = World();
        Assert.Equal("LeagueCannotGo3", TryEnter(world));
        world.Wait(180);
        Assert.Equal("LeagueCannotGo5", TryEnter(world, world.Add("Ben", 110)));
        Assert.Equal("in", TryEnter(world));
        Assert.Equal(FirstGuildId, world.Last<HA40B_tagGCPlayerJoinFamilyWarInfo>()!.JoinFamilyID);
        // A hero who has fought for one guild can't fight for another on the same evening.
        world.Get<Guilds>().GetGuild(world.Hero)!.Members.RemoveAll(one => one.Id == world.Hero.ID);
        world.Get<Guilds>().AddHero(world.Hero, world.Get<Guilds>().All[1], GuildData.MemberDuty);
        Assert.Equal("PlayerWarFamilyIDIsChange", TryEnter(world));
    });

    [Fact]
    public void A_guild_of_too_low_a_level_cannot_take_part() => Fresh.Run(static () =>
    {
        using var world = World(house: 2);
        world.Wait(180);
        Assert.Equal("LeagueCannotGo3", TryEnter(world));
    });

    // If two guilds with real players are in one group, they are matched.
    [Fact]
    public void Guilds_of_two_players_are_matched() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(110);
        var (guilds, ben) = (world.Get<Guilds>(), world.Add("Ben", 110));
        guilds.AddHero(world.Hero, guilds.All[0], GuildData.MemberDuty);
        guilds.AddHero(ben, guilds.All[1], GuildData.MemberDuty);
        guilds.All[0].Level = 3;
        world.Clock.Start = new(2026, 1, 10, 20, 42, 10);
        world.Wait(2);
        var pair = world.Get<FairyLeague>().FindMatch(FirstGuildId, 0)!;
        Assert.True(pair.Has(SecondGuildId));
        world.Wait(180);
        Assert.Equal(("in", "in"), (TryEnter(world), TryEnter(world, ben)));
        Assert.Equal(3, world.Hero.Side + ben.Side);
    });

    // If the opposing guild was disbanded, the other one wins without a fight. The reward goes to the members of the guild for which they have
    // fought.
    [Fact]
    public void A_guild_wins_against_a_disbanded_one_without_a_fight() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(110);
        var (guilds, ben) = (world.Get<Guilds>(), world.Add("Ben", 110));
        var (guildData, other) = (guilds.All[0], guilds.All[1]);
        guilds.AddHero(world.Hero, guildData, GuildData.MemberDuty);
        guilds.AddHero(ben, other, GuildData.MemberDuty);
        guildData.Level = 3;
        world.Clock.Start = new(2026, 1, 10, 20, 42, 10);
        world.Wait(2);
        ((List<GuildData>)guilds.All).Remove(other);
        world.Wait(180);
        Assert.Equal("LeagueCannotGo4", TryEnter(world));
        world.Ask(new CA001_tagViewUniversalGameRec { ViewType = FairyLeagueModel.FAIRY_LEAGUE_BATTLE });
        Assert.Contains(world.Last<HA003_tagUniversalGameRecInfo>()!.UniversalGameRec, static pair => pair.StrValue3 == $"[{SecondGuildId}]");
        world.Wait(60 * 6);
        Assert.Equal(FirstGuildId, world.Get<FairyLeague>().FindMatch(FirstGuildId, 0)!.Winner);
    });

    // The server was stopped during the battle and started after the evening was over, so the battle can't be continued.
    [Fact]
    public void An_interrupted_league_evening_is_settled_at_the_next_start() => Fresh.Run(static () =>
    {
        using var world = World();
        uint[] before = [.. world.Get<FairyLeague>().Data.Ranking];
        world.Wait(180);
        Assert.Equal("in", TryEnter(world));
        world.Clock.Start = world.Clock.Start.AddHours(12);
        world.Wait(2);
        var book = world.Get<FairyLeague>().Data;
        Assert.True(book.Settled);
        Assert.Equal(before.Order(), book.Ranking.Order());
        Assert.NotEqual("", book.ChampionName);
    });

    // A restarted client doesn't know the state of the battle, so the server sends it at every entry.
    [Fact]
    public void The_battle_state_is_sent_again_at_every_entry() => Fresh.Run(static () =>
    {
        using var world = World();
        world.Wait(180);
        TryEnter(world);
        var league = world.Get<FairyLeague>();
        (world.Hero.MapID, world.Hero.InstanceId) = (Field, 6_000_000 + league.Data.Matches.IndexOf(league.FindMatch(FirstGuildId, 0)!));
        bool Hears()
        {
            world.Do(() => world.Get<FairyLeagueField>().OnMapEntered(world.Hero));
            return world.Last<H0319_tagFBHelp>()!.Msg.Contains("familyWar_Enter");
        }
        Assert.Equal((true, true), (Hears(), Hears()));
    });

    // The only player is still loading the map when the battle begins.
    [Fact]
    public void Simulated_fighters_wait_for_the_first_player() => Fresh.Run(static () =>
    {
        using var world = World();
        world.Wait(180);
        TryEnter(world);
        world.Wait(15);
        var league = world.Get<FairyLeague>();
        (world.Hero.MapID, world.Hero.InstanceId) = (Field, 6_000_000 + league.Data.Matches.IndexOf(league.FindMatch(FirstGuildId, 0)!));
        world.Wait(1);
        Assert.Equal(15, world.Get<SimulatedFighters>().GetFightersIn(world.Hero.InstanceId).Count());
    });

    // Opponents of a guild that has won several times in a row get more damage and health.
    [Fact]
    public void Opponents_of_a_repeated_champion_get_a_bonus() => Fresh.Run(static () =>
    {
        using var world = World();
        world.Wait(180);
        TryEnter(world);
        var book = world.Get<FairyLeague>().Data;
        var pair = world.Get<FairyLeague>().FindMatch(FirstGuildId, 0)!;
        (world.Hero.MapID, world.Hero.InstanceId) = (Field, 6_000_000 + book.Matches.IndexOf(pair));
        world.Wait(15);
        var field = world.Get<SimulatedFighters>().GetFightersIn(world.Hero.InstanceId).First().Field;
        (book.Champion, book.WinStreak, pair.Round) = (pair.FirstGuild == FirstGuildId ? pair.SecondGuild : pair.FirstGuild, 2, 1);
        Assert.Equal(1.06, field.GetDamageFactor(world.Hero.Side), 2);
        Assert.Equal(1 / 1.06, field.GetDamageFactor((byte)(3 - world.Hero.Side)), 2);
    });

    // The only player disconnects after the first round, and no other is online until the evening is over.
    [Fact]
    public void The_league_evening_ends_without_any_player() => Fresh.Run(static () =>
    {
        using var world = World();
        world.Wait(60 * 9);
        var book = world.Get<FairyLeague>().Data;
        world.Hero.OnSent = null;
        world.Wait(60 * 10);
        Assert.Equal((16, true), (book.Matches.Count, book.Settled));
    });

    // If the server is stopped after the first round, the evening is settled as soon as it starts again.
    [Fact]
    public void A_league_evening_ends_by_the_calendar() => Fresh.Run(static () =>
    {
        using var world = World();
        world.Wait(60 * 4);
        var book = world.Get<FairyLeague>().Data;
        Assert.Equal((8, false), (book.Matches.Count, book.Settled));
        world.Clock.Start = world.Clock.Start.AddMinutes(30);
        world.Wait(2);
        Assert.Equal((16, true), (book.Matches.Count, book.Settled));
    });

    // The new champion gets the cup wherever the old leader keeps it: in a pack, or in an unread mail.
    [Theory, InlineData(PackType.Item), InlineData(PackType.Warehouse), InlineData(PackType.Deleted)]
    public void The_cup_is_taken_from_the_old_leader(PackType place) => Fresh.Run(() =>
    {
        using var world = World();
        var book = world.Get<FairyLeague>().Data;
        int cup = Rules.privilegeItemId;
        (book.Champion, book.Leader) = (FirstGuildId, world.Hero.ID);
        world.Do(() =>
        {
            if (place == PackType.Deleted) world.Get<Mail>().Send(world.Hero, "BagFull", [new(cup)]);
            else world.Get<PracticeWorld.Features.Packs>().TryAdd(world.Hero, cup, pack: place);
        });
        int Cups() => PracticeWorld.Features.Packs.Count(world.Hero, cup) + PracticeWorld.Features.Packs.Count(world.Hero, cup, PackType.Warehouse)
            + world.Hero.Saved<Mail.Mailbox>().Mails.SelectMany(static letter => letter.Items).Count(thing => thing.Item == cup);
        Assert.Equal(1, Cups());
        world.Wait(60 * 20);
        Assert.Equal(0, Cups());
    });

    [Fact]
    public void A_league_evening_moves_guilds_and_pays_rewards() => Fresh.Run(static () =>
    {
        using var world = World();
        var book = world.Get<FairyLeague>().Data;
        uint[] before = [.. book.Ranking];
        // The hero led the champions, who have won three times in a row. The hero's guild starts in the lowest group now, which can't win the
        // cup.
        int cup = Rules.privilegeItemId;
        (book.Champion, book.Leader, book.WinStreak, book.Gifts) = (FirstGuildId, world.Hero.ID, 3, [2]);
        world.Do(() => world.Get<PracticeWorld.Features.Packs>().TryAdd(world.Hero, cup));
        world.Wait(180);
        TryEnter(world);
        world.Wait(60 * 16);
        Assert.True(book.Settled);
        Assert.Equal(16, book.Matches.Count);
        Assert.All(book.Matches, static pair => Assert.NotEqual(0u, pair.Winner));
        Assert.Equal(before.Order(), book.Ranking.Order());
        // The guild that has won both rounds of the best group gets the cup and the first place.
        uint winner = book.Matches.First(static one => one is { Round: 1, Group: 5 }).Winner;
        Assert.Equal((winner, winner), (book.Champion, book.Ranking[0]));
        Assert.Equal((1, 0, 0), (book.WinStreak, book.Gifts.Count, PracticeWorld.Features.Packs.Count(world.Hero, cup)));
        // The old leader receives the gift that she has not given to a member yet.
        Assert.Equal([Rules.GetStreakAward(2)![0].id, Rules.GetStreakAward(2)![1].id],
            world.Hero.Saved<Mail.Mailbox>().Mails.Single(static letter => letter.Text.Contains("League_GiftLeft")).Items.Select(static thing =>
                thing.Item));
        // The winner of each group and the last of the group above change places.
        uint[] PlacesIn(int group) =>
            [.. book.Matches.Where(pair => pair.Round == 1 && pair.Group == group).SelectMany(static pair => (uint[])[pair.Winner, pair.Loser])];
        for (int group = 5; group > 2; group--)
            Assert.Equal((PlacesIn(group - 1)[0], PlacesIn(group)[3]), (book.Ranking[(6 - group) * 4 - 1], book.Ranking[(6 - group) * 4]));
    });

    // The champions have won three times in a row. Whoever wins their next final, they or the other guild, gets the reward for the fourth win.
    [Fact]
    public void The_winner_of_the_champions_final_gets_the_reward_for_their_next_win() => Fresh.Run(static () =>
    {
        using var world = World();
        world.Wait(60 * 11);
        var book = world.Get<FairyLeague>().Data;
        uint champion = book.Matches.First(static one => one is { Round: 1, Group: 5 }).FirstGuild;
        (book.Champion, book.WinStreak, book.Gifts) = (champion, 3, []);
        world.Wait(60 * 9);
        Assert.Equal(book.Champion == champion ? 4 : 1, book.WinStreak);
        Assert.Equal([4], book.Gifts);
    });

    [Fact]
    public void A_simulated_leader_gives_the_reward_for_a_streak_to_a_player_who_fought() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(110);
        var (league, guild) = (world.Get<FairyLeague>(), world.Get<Guilds>().All[0]);
        world.Get<Guilds>().AddHero(world.Hero, guild);
        guild.Level = 5;
        (league.Data.Champion, league.Data.WinStreak, league.Data.Ranking) = (FirstGuildId, 1, [FirstGuildId]);
        world.Clock.Start = new(2026, 1, 10, 20, 42, 10);
        world.Wait(180);
        Assert.Equal("in", TryEnter(world));
        for (int round = 0; round < 2; round++)
        {
            league.FindMatch(FirstGuildId, round)!.Winner = FirstGuildId;
            world.Wait(60 * 9);
        }
        Assert.Equal((FirstGuildId, 2, 0), (league.Data.Champion, league.Data.WinStreak, league.Data.Gifts.Count));
        Assert.Single(world.Hero.Saved<Mail.Mailbox>().Mails, static letter => letter.Text.Contains(">League_Gift<"));
    });

    [Fact]
    public void Members_learn_that_their_guild_is_ranked_in_the_league() => Fresh.Run(static () =>
    {
        const byte leagueList = 100;
        using var world = new TestWorld(110);
        world.Do(() => world.Get<Guilds>().AddHero(world.Hero, world.Get<Guilds>().All[0]));
        world.Get<Guilds>().All[0].Level = 5;
        var ben = world.Add("Ben", 110);
        world.Ask(new CA412_tagCGPySearchFamily { IsSearching = leagueList, MaxCount = 16 }, ben);
        Assert.Contains(world.Sent, static record => record is H0F05_tagFamilyChange);
    });

    [Fact]
    public void The_champions_receive_a_salary_and_a_gift() => Fresh.Run(static () =>
    {
        using var world = World();
        var (book, guilds) = (world.Get<FairyLeague>().Data, world.Get<Guilds>());
        uint Tokens() => PracticeWorld.Features.Wallet.GetAmount(world.Hero, Money.GuildTokens);
        void TakeSalary() => world.Ask(
            new CA504_tagCMPlayerGetReward { RewardType = (byte)GotServerRewardType.Def_RewardType_ChampionFamilyDailyReward, DataExStr = "" });
        uint had = Tokens();
        TakeSalary();
        Assert.Equal(had, Tokens());
        (book.Champion, book.WinStreak, book.Gifts) = (FirstGuildId, 2, [2]);
        TakeSalary();
        TakeSalary();
        Assert.Equal((had + 40, 1), (Tokens(), (int)world.Last<HA535_tagMCChampionFamilyDailyReward>()!.GetState));

        // Only the leader can give away the gift for wins in a row, and only once.
        var house = guilds.GetGuild(world.Hero)!;
        var ben = world.Add("Ben", 110);
        guilds.AddHero(ben, house, GuildData.MemberDuty);
        world.Ask(new CA410_tagCGFamilyWarWinRewardAllot { MemPlayerID = ben.ID }, ben);
        Assert.Single(book.Gifts);
        world.Ask(new CA410_tagCGFamilyWarWinRewardAllot { MemPlayerID = ben.ID });
        Assert.Empty(book.Gifts);
        Assert.Contains(ben.Saved<Mail.Mailbox>().Mails, static letter => letter.Text.Contains("League_Gift"));
    });
}
