namespace PracticeWorld.Features;

// Rewards for members: daily payment, activity rewards and guild skills.
sealed partial class Guilds
{
    const int GuildTokens = 2115, Suit = 1, ContributionPerDish = 5;
    const GotServerRewardType DailyReward = GotServerRewardType.Def_RewardType_FairyDayAward,
        ActivityReward = GotServerRewardType.Def_RewardType_FamilyActivity;

    sealed class LearnedArts { public Dictionary<int, int> Arts = []; }
    /// <summary>How often the hero has done each guild activity today, by row of the table.</summary>
    sealed class TaskCounts { public Dictionary<int, int> Done = []; }

    static int GetSkillRowId(int art, int level) => art * 1000 + level;
    static Dictionary<int, int> SkillMinLevels => ConfigParse.GetDic<int, int>(ServerTables.Text("FamilyTechNeedLV")) ?? [];

    static void SendSkills(Hero hero)
    {
        var known = hero.Saved<LearnedArts>().Arts;
        hero.Send(new HA504_tagMCPlayerTechInfo
        {
            TechInfoList = [.. SkillMinLevels.Keys.Select(art =>
                new HA504_tagMCPlayerTechInfo.tagTechInfo { TechID = (ushort)art, TechLV = (ushort)known.GetValueOrDefault(art) })],
        });
    }

    void Answer(Hero hero, CA607_tagCMFamilyTechLVUP request)
    {
        int art = (int)Math.Min(request.TechID, int.MaxValue / 1000 - 1);
        if (GetGuild(hero) is not { } house || house.Level < ServerTables.Number("TechFamilyLV") || !SkillMinLevels.TryGetValue(art, out int from)
            || hero.Level < from)
            return;
        var known = hero.Saved<LearnedArts>().Arts;
        int level = known.GetValueOrDefault(art) + 1;
        if (ServerTables<FamilyTechConfig>.Get(GetSkillRowId(art, level)) is not { } row
            || !World.Get<Wallet>().Pay(hero, Money.GuildCredit, (uint)row.needPoint))
            return;
        known[art] = level;
        SendSkills(hero);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    /// <summary>Guild skills stay with the hero when he changes his guild.</summary>
    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (var (art, level) in hero.Saved<LearnedArts>().Arts)
            if (ServerTables<FamilyTechConfig>.Get(GetSkillRowId(art, level)) is { } row) sum.Add(row.attrType, row.attrValue);
    }

    void SendDailyReward(Hero hero) =>
        hero.Send(new HA506_tagMCFamilyDayAward { GetState = (byte)(RewardClaims.IsTaken(hero, DailyReward, 0, daily: true) ? 1 : 0) });

    void SendActivities(Hero hero) => hero.Send(new HA316_tagMCFamilyActivityInfo
    {
        AwardRecord = RewardClaims.GetBits(hero, ActivityReward, daily: true),
        // Sends counts of 0 too, because the client keeps the old ones otherwise.
        InfoList = [.. ServerTables<UnionLivenConfig>.All.Select(row => new HA316_tagMCFamilyActivityInfo.tagInfo { ActionID = (byte)row.ID,
            FinishCnt = (ushort)hero.SavedToday<TaskCounts>().Done.GetValueOrDefault(row.ID) })],
    });

    public override void OnActivity(Hero hero, HeroActivity deed, int times, int what)
    {
        if (GetGuild(hero) is null || Array.IndexOf(countedActivities, deed) + 1 is not (> 0 and var row)
            || ServerTables<UnionLivenConfig>.Get(row) is not { } rule) return;
        var done = hero.SavedToday<TaskCounts>().Done;
        if (done.GetValueOrDefault(row) >= rule.TotalActivityTime) return;
        done[row] = Math.Min(rule.TotalActivityTime, done.GetValueOrDefault(row) + times);
        SendActivities(hero);
    }

    /// <summary>Activities in the order of the table's rows.</summary>
    static readonly HeroActivity[] countedActivities =
        [HeroActivity.RanErrand, HeroActivity.BroughtDish, HeroActivity.GaveGear, HeroActivity.WonDungeon, HeroActivity.FelledGreat, HeroActivity.AnsweredLetter, HeroActivity.Helped, HeroActivity.GreetedGuild];

    static int GetScore(Hero hero) => hero.SavedToday<TaskCounts>().Done.Sum(static one =>
        ServerTables<UnionLivenConfig>.Get(one.Key) is { OnceActivity: > 0 } row ? one.Value / row.OnceActivity * row.SingleActiveValue : 0);

    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        if (GetGuild(hero) is null) return;
        if (request.RewardType == (byte)DailyReward)
        {
            World.Get<RewardClaims>().TryClaim(hero, DailyReward, 0, [new(GuildTokens, ServerTables.Number("FamilySalary"))], daily: true);
            SendDailyReward(hero);
        }
        else if (request.RewardType == (byte)ActivityReward) ClaimActivityReward(hero, (int)Math.Min(request.DataEx, byte.MaxValue));
    }

    void ClaimActivityReward(Hero hero, int tier)
    {
        int[] from = ConfigParse.GetMultipleStr<int>(ServerTables.Text("FamilyActive")) ?? [],
            pays = ConfigParse.GetMultipleStr<int>(ServerTables.Text("FamilyActive", 2)) ?? [];
        if (tier >= Math.Min(from.Length, pays.Length) || GetScore(hero) < from[tier]) return;
        if (World.Get<RewardClaims>().TryClaim(hero, ActivityReward, tier, [new(GuildTokens, pays[tier])], daily: true))
            Contribute(hero, (uint)pays[tier]);
        SendActivities(hero);
    }

    /// <summary>Exchanges equipment and some other items for guild tokens. Items that have changed since the player chose them are skipped.</summary>
    void Answer(Hero hero, CA606_tagCMFamilyActivityExchange request)
    {
        if (GetGuild(hero) is null) return;
        var bag = Packs.GetPack(hero, PackType.Item);
        int tokens = 0, pieces = 0;
        foreach (var (place, item) in (request.IndexList ?? []).Zip(request.ItemIDList ?? []).DistinctBy(static one => one.First))
        {
            if (!bag.TryGetValue(place, out var stack) || stack.Item != item || GetTokens(stack) is not (> 0 and var worth)) continue;
            Packs.TakeFromPlace(hero, PackType.Item, place, stack.Count);
            (tokens, pieces) = (tokens + worth, pieces + 1);
        }
        if (pieces == 0) return;
        World.Get<Packs>().TryAdd(hero, GuildTokens, tokens);
        World.ReportActivity(hero, HeroActivity.GaveGear, pieces);
        hero.Send(new HA502_tagMCFamilyActivityExchangeResult { Point = (uint)tokens });
    }

    static int GetTokens(ItemStack stack)
    {
        if ((ConfigParse.GetDic<int, int>(ServerTables.Text("FamilyDonate", 2)) ?? []).TryGetValue(stack.Item, out int each))
            return each * stack.Count;
        if (stack.Row.Type is < 101 or > 108) return 0;
        return (int?)RecordReading.TryParse(ServerTables.Text("FamilyDonate"))?[$"{stack.Row.ItemColor}"]?[stack.Row.SuiteiD != 0 ? Suit : 0] ?? 0;
    }
}
