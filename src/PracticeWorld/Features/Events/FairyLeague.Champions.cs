using Vexal.UI;

namespace PracticeWorld.Features;

// Results of a league evening: places, prizes and the champion guild.
sealed partial class FairyLeague
{
    const GotServerRewardType ChampionDailyReward = GotServerRewardType.Def_RewardType_ChampionFamilyDailyReward;
    const int LastPlace = 99;

    /// <summary>
    /// Calculates all places and gives the prizes. In each group the winner moves up and the last guild moves down; the first of all is the
    /// champion.
    /// </summary>
    void EndEvening(LeagueData league)
    {
        league.Settled = true;
        var ranking = new List<uint>();
        for (int group = BestGroup; group > BestGroup - GuildCount / GuildsPerGroup; group--)
            foreach (var match in league.Matches.Where(one => one.Round == 1 && one.Group == group)) ranking.AddRange([match.Winner, match.Loser]);
        if (ranking.Count != GuildCount) return;
        foreach (var hero in World.Accounts.Heroes.ToArray()) GivePrize(league, hero, ranking);
        SetChampion(league, ranking[0], ranking[1]);
        for (int i = GuildsPerGroup; i < GuildCount; i += GuildsPerGroup) (ranking[i - 1], ranking[i]) = (ranking[i], ranking[i - 1]);
        league.Ranking = ranking;
        GuildFeature.OnRanksChanged();
        foreach (var hero in World.OnlineHeroes)
        {
            SendChampion(hero);
            SendDailyReward(hero);
        }
    }

    /// <summary>
    /// Sends a hero the prize for the place of the guild for which he fought. Heroes who didn't take part get a smaller gift the next day.
    /// </summary>
    void GivePrize(LeagueData league, Hero hero, List<uint> ranking)
    {
        bool fought = league.GuildByHero.TryGetValue(hero.ID, out uint guild);
        if (ranking.IndexOf(fought ? guild : GuildFeature.GetGuild(hero)?.Id ?? 0) + 1 is not (> 0 and var rank)) return;
        if (!fought) { if (Functions.IsOpen(hero, FuncIds.GuildWar)) league.AbsentHeroes[hero.ID] = rank; return; }
        var prize = Gift.FromItems(Rules.GetFairyLeagueRankReward(league.WorldLevel, rank) ?? []);
        World.Get<Mail>().Send(hero, "League_Prize", prize, hero.Name, $"{rank}");
        World.ReportActivity(hero, HeroActivity.JoinedLeague);
    }

    /// <summary>Gives heroes who didn't take part half of the smallest participant's gift.</summary>
    void GiveAbsentGift(Hero hero)
    {
        if (Data.Day == Now.Date || !Data.AbsentHeroes.Remove(hero.ID, out int rank)
            || Rules.GetPlayerAward(LastPlace, GetGroup(rank)) is not { } gift) return;
        World.Get<Mail>().Send(hero, "League_Prize", [new(gift.id, Math.Max(1, gift.count / 2))], hero.Name, $"{rank}");
    }

    static int GetGroup(int rank) => BestGroup - (rank - 1) / GuildsPerGroup;

    /// <summary>Makes the winner of the best group the champion. The cup item moves from the old leader to the new one.</summary>
    void SetChampion(LeagueData league, uint guild, uint otherFinalist)
    {
        bool isSameChampion = guild == league.Champion;
        if (!isSameChampion) MailLeftStreakGifts(league);
        // The guild that beats the old champions in the final gets what they would have got for one more win.
        int rewardedStreak = isSameChampion || otherFinalist == league.Champion ? league.WinStreak + 1 : 1;
        league.WinStreak = isSameChampion ? rewardedStreak : 1;
        if (Rules.GetStreakAward(rewardedStreak) is not null) league.Gifts.Add(rewardedStreak);
        uint leader = GetCaptain(guild)?.ID ?? 0;
        if (leader != league.Leader && FindHero(league.Leader) is { } oldLeader) TakeCup(oldLeader);
        if (leader != league.Leader && FindHero(leader) is { } newLeader) World.Get<Mail>().GiveOrMail(newLeader, Rules.privilegeItemId);
        (league.Champion, league.ChampionName, league.Leader) = (guild, GetName(guild), leader);
        GiveNpcLeadersGifts(league);
        World.Get<Notices>().SendToAll("League_Full", league.ChampionName);
    }

    /// <summary>Sends winning-streak gifts that the old champions' leader has not given to a member to the leader himself.</summary>
    void MailLeftStreakGifts(LeagueData league)
    {
        if ((FindHero(GetCaptain(league.Champion)?.ID ?? 0) ?? FindHero(league.Leader)) is { } leader)
            foreach (int winStreak in league.Gifts) MailStreakGift(leader, "League_GiftLeft", winStreak);
        league.Gifts.Clear();
    }

    /// <summary>A simulated leader gives the winning-streak gifts to the player who has contributed most of those who fought this evening.</summary>
    void GiveNpcLeadersGifts(LeagueData league)
    {
        if (GuildFeature.All.FirstOrDefault(one => one.Id == league.Champion) is not { LeadingMember.IsSimulated: true } guild
            || FindHero(guild.Members.Where(one => league.GuildByHero.GetValueOrDefault(one.Id) == guild.Id)
                .MaxBy(static one => one.Contribution)?.Id ?? 0) is not { } hero) return;
        foreach (int winStreak in league.Gifts) MailStreakGift(hero, "League_Gift", winStreak);
        league.Gifts.Clear();
    }

    void MailStreakGift(Hero hero, string template, int winStreak) =>
        World.Get<Mail>().Send(hero, template, Gift.FromItems(Rules.GetStreakAward(winStreak)), $"{winStreak}");

    /// <summary>Removes the cup item, which may be in the bag, in the warehouse or still in a mail.</summary>
    void TakeCup(Hero leader)
    {
        var packs = World.Get<Packs>();
        int cupItemId = Rules.privilegeItemId;
        if (!packs.TryTake(leader, cupItemId) && !packs.TryTake(leader, cupItemId, pack: PackType.Warehouse)) Mail.TakeItem(leader, cupItemId);
    }

    Hero? FindHero(uint id) => World.Accounts.Heroes.FirstOrDefault(one => one.ID == id);

    /// <summary>Sends the champion guild. Before the first league evening it is the strongest simulated guild.</summary>
    void SendChampion(Hero hero)
    {
        var league = Data;
        if (league.Champion == 0)
            (league.Champion, league.ChampionName, league.Leader, league.WinStreak) =
                (npcGuilds[0].Id, npcGuilds[0].Name, npcGuilds[0].Captain.ID, 1);
        hero.Send(new HA003_tagUniversalGameRecInfo
        {
            Type = KingFairyModel.KING_FAIRY_INFO,
            UniversalGameRec = [new() { StrValue1 = league.ChampionName, StrValue2 = "", StrValue3 = "", Value1 = league.Champion,
                Value2 = GetCaptain(league.Champion)?.ID ?? 0,
                Value3 = (uint)league.WinStreak, Value4 = (uint)league.Gifts.Count, Value5 = (uint)league.Gifts.FirstOrDefault() }],
        });
    }

    bool IsChampion(Hero hero) => GuildFeature.GetGuild(hero)?.Id is { } guild && guild == Data.Champion;

    static void SendDailyReward(Hero hero) =>
        hero.Send(new HA535_tagMCChampionFamilyDailyReward { GetState =
            (byte)(RewardClaims.IsTaken(hero, ChampionDailyReward, 0, daily: true) ? 1 : 0) });

    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        if (request.RewardType != (uint)ChampionDailyReward || !IsChampion(hero) || !Functions.IsOpen(hero, FuncIds.GuildWar)) return;
        World.Get<RewardClaims>().TryClaim(hero, ChampionDailyReward, 0, Gift.FromItems(Rules.salaryAwardItems), daily: true);
        SendDailyReward(hero);
    }

    /// <summary>The leader gives a winning-streak gift to a member, the oldest gift first. A simulated member only thanks him in the chat.</summary>
    void Answer(Hero hero, CA410_tagCGFamilyWarWinRewardAllot request)
    {
        var league = Data;
        if (!IsChampion(hero) || GuildFeature.GetGuild(hero) is not { } playerGuild || playerGuild.GetMember(hero.ID)!.Duty != GuildData.Leader
            || league.Gifts.Count == 0) return;
        if (playerGuild.GetMember(request.MemPlayerID) is not { } member) { Guilds.SendNotice(hero, "Guild_Changed"); return; }
        int winStreak = league.Gifts[0];
        league.Gifts.RemoveAt(0);
        if (FindHero(member.Id) is { } receiver) MailStreakGift(receiver, "League_Gift", winStreak);
        else GuildFeature.SendThanks(playerGuild, member);
        SendChampion(hero);
    }
}
