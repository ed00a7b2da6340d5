using Vexal.UI;

namespace PracticeWorld.Features;

// Results of a league evening: places, prizes and the champion guild.
sealed partial class FairyLeague
{
    const GotServerRewardType ChampionDailyReward = GotServerRewardType.Def_RewardType_ChampionFamilyDailyReward;
    /// <summary>A guild's prize is divided by this number, and each participant gets one part.</summary>
    const int PrizeParts = 8, LastPlace = 99;

    /// <summary>
    /// Calculates all places and gives the prizes. In each group the winner moves up and the last guild moves down; the first of all is the
    /// champion.
    /// </summary>
    void EndEvening(LeagueData book)
    {
        book.Settled = true;
        var places = new List<uint>();
        for (int group = BestGroup; group > BestGroup - GuildCount / GuildsPerGroup; group--)
            foreach (var pair in book.Pairs.Where(one => one.Turn == 1 && one.Group == group)) places.AddRange([pair.Winner, pair.Loser]);
        if (places.Count != GuildCount) return;
        foreach (var hero in World.Accounts.Heroes.ToArray()) Pay(book, hero, places);
        SetChampion(book, places[0]);
        for (int i = GuildsPerGroup; i < GuildCount; i += GuildsPerGroup) (places[i - 1], places[i]) = (places[i], places[i - 1]);
        book.Order = places;
        foreach (var hero in World.OnlineHeroes)
        {
            SendChampion(hero);
            SendDailyReward(hero);
        }
    }

    /// <summary>
    /// Sends a hero his part of the prize of the guild for which he fought. Heroes who didn't take part get a smaller gift the next day.
    /// </summary>
    void Pay(LeagueData book, Hero hero, List<uint> places)
    {
        bool fought = book.Joined.TryGetValue(hero.ID, out uint guild);
        if (places.IndexOf(fought ? guild : GuildFeature.GetGuild(hero)?.Id ?? 0) + 1 is not (> 0 and var place)) return;
        if (!fought) { if (Functions.IsOpen(hero, FuncIds.GuildWar)) book.Owed[hero.ID] = place; return; }
        var prize = Rules.GetFairyLeagueRankReward(book.WorldLevel, place) ?? [];
        World.Get<Mail>().Send(hero, "League_Prize", prize.Select(static one => new Gift(one.id, (one.count + PrizeParts - 1) / PrizeParts)),
            hero.Name, $"{place}");
        World.ReportActivity(hero, HeroActivity.JoinedLeague);
    }

    /// <summary>Gives heroes who didn't take part half of the smallest participant's gift.</summary>
    void GiveAbsentGift(Hero hero)
    {
        if (League.Day == Now.Date || !League.Owed.Remove(hero.ID, out int place)
            || Rules.GetPlayerAward(LastPlace, GetGroup(place)) is not { } gift) return;
        World.Get<Mail>().Send(hero, "League_Prize", [new(gift.id, Math.Max(1, gift.count / 2))], hero.Name, $"{place}");
    }

    static int GetGroup(int place) => BestGroup - (place - 1) / GuildsPerGroup;

    /// <summary>Makes the winner of the best group the champion. The cup item moves from the old leader to the new one.</summary>
    void SetChampion(LeagueData book, uint guild)
    {
        bool again = guild == book.Champion;
        if (!again) MailLeftGifts(book);
        book.Run = again ? book.Run + 1 : 1;
        if (Rules.GetStreakAward(book.Run) is not null) book.Gifts.Add(book.Run);
        uint leader = GetCaptain(guild)?.ID ?? 0;
        if (leader != book.Leader && FindHero(book.Leader) is { } before) TakeCup(before);
        if (leader != book.Leader && FindHero(leader) is { } now) World.Get<Mail>().GiveOrMail(now, Rules.privilegeItemId);
        (book.Champion, book.ChampionName, book.Leader) = (guild, GetName(guild), leader);
        World.Get<Notices>().SendToAll("League_Full", book.ChampionName);
    }

    /// <summary>Sends winning-streak gifts that the old champions' leader has not given to a member to the leader himself.</summary>
    void MailLeftGifts(LeagueData book)
    {
        if ((FindHero(GetCaptain(book.Champion)?.ID ?? 0) ?? FindHero(book.Leader)) is { } leader)
            foreach (int run in book.Gifts) World.Get<Mail>().Send(leader, "League_GiftLeft", Gift.FromItems(Rules.GetStreakAward(run)), $"{run}");
        book.Gifts.Clear();
    }

    /// <summary>Removes the cup item, which may be in the bag, in the warehouse or still in a mail.</summary>
    void TakeCup(Hero leader)
    {
        var packs = World.Get<Packs>();
        int cup = Rules.privilegeItemId;
        if (!packs.TryTake(leader, cup) && !packs.TryTake(leader, cup, pack: PackType.Warehouse)) Mail.TakeItem(leader, cup);
    }

    Hero? FindHero(uint id) => World.Accounts.Heroes.FirstOrDefault(one => one.ID == id);

    /// <summary>Sends the champion guild. Before the first league evening it is the strongest simulated guild.</summary>
    void SendChampion(Hero hero)
    {
        var book = League;
        if (book.Champion == 0)
            (book.Champion, book.ChampionName, book.Leader, book.Run) = (npcGuilds[0].Id, npcGuilds[0].Name, npcGuilds[0].Captain.ID, 1);
        hero.Send(new HA003_tagUniversalGameRecInfo
        {
            Type = KingFairyModel.KING_FAIRY_INFO,
            UniversalGameRec = [new() { StrValue1 = book.ChampionName, StrValue2 = "", StrValue3 = "", Value1 = book.Champion,
                Value2 = GetCaptain(book.Champion)?.ID ?? 0,
                Value3 = (uint)book.Run, Value4 = (uint)book.Gifts.Count }],
        });
    }

    bool IsChampion(Hero hero) => GuildFeature.GetGuild(hero)?.Id is { } guild && guild == League.Champion;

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
        var book = League;
        if (!IsChampion(hero) || GuildFeature.GetGuild(hero) is not { } house || house.GetMember(hero.ID)!.Duty != GuildData.Leader
            || house.GetMember(request.MemPlayerID) is not { } member || book.Gifts.Count == 0) return;
        int run = book.Gifts[0];
        book.Gifts.RemoveAt(0);
        if (FindHero(member.Id) is { } lucky) World.Get<Mail>().Send(lucky, "League_Gift", Gift.FromItems(Rules.GetStreakAward(run)), $"{run}");
        else GuildFeature.SendThanks(house, member);
        SendChampion(hero);
    }
}
