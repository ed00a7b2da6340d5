namespace PracticeWorld.Features;

// Rewards for members: daily payment, activity rewards and guild skills.
sealed partial class Guilds
{
    const int GuildTokens = 2115, ContributionPerDish = 5;
    const GotServerRewardType DailyReward = GotServerRewardType.Def_RewardType_FairyDayAward,
        ActivityReward = GotServerRewardType.Def_RewardType_FamilyActivity;

    sealed class LearnedArts { public Dictionary<int, int> Arts = []; }
    /// <summary>How often the hero has done each guild activity today, by row of the table.</summary>
    sealed class TaskCounts { public Dictionary<int, int> Done = []; }
    sealed class UnclaimedTokens : UnclaimedRewards;

    static int GetSkillRowId(int skill, int level) => skill * 1000 + level;
    static Dictionary<int, int> SkillMinLevels => ConfigParse.GetDic<int, int>(ServerTables.Text("FamilyTechNeedLV")) ?? [];

    static void SendSkills(Hero hero)
    {
        var levels = hero.Saved<LearnedArts>().Arts;
        hero.Send(new HA504_tagMCPlayerTechInfo
        {
            TechInfoList = [.. SkillMinLevels.Keys.Select(skill =>
                new HA504_tagMCPlayerTechInfo.tagTechInfo { TechID = (ushort)skill, TechLV = (ushort)levels.GetValueOrDefault(skill) })],
        });
    }

    void Answer(Hero hero, CA607_tagCMFamilyTechLVUP request)
    {
        int skill = (int)Math.Min(request.TechID, int.MaxValue / 1000 - 1);
        if (GetGuild(hero) is not { } guild || guild.Level < ServerTables.Number("TechFamilyLV")
            || !SkillMinLevels.TryGetValue(skill, out int minLevel)
            || hero.Level < minLevel)
            return;
        var levels = hero.Saved<LearnedArts>().Arts;
        int level = levels.GetValueOrDefault(skill) + 1;
        if (ServerTables<FamilyTechConfig>.Get(GetSkillRowId(skill, level)) is not { } row
            || !World.Get<Wallet>().Pay(hero, Money.GuildCredit, (uint)row.needPoint))
            return;
        levels[skill] = level;
        SendSkills(hero);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    /// <summary>Guild skills stay with the hero when he changes his guild.</summary>
    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (var (skill, level) in hero.Saved<LearnedArts>().Arts)
            if (ServerTables<FamilyTechConfig>.Get(GetSkillRowId(skill, level)) is { } row) sum.Add(row.attrType, row.attrValue);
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

    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        if (GetGuild(hero) is null || Array.IndexOf(countedActivities, activity) + 1 is not (> 0 and var row)
            || ServerTables<UnionLivenConfig>.Get(row) is not { } rule) return;
        var done = hero.SavedToday<TaskCounts>().Done;
        if (done.GetValueOrDefault(row) >= rule.TotalActivityTime) return;
        done[row] = Math.Min(rule.TotalActivityTime, done.GetValueOrDefault(row) + times);
        UpdateUnclaimed(hero);
        SendActivities(hero);
    }

    /// <summary>Activities in the order of the table's rows.</summary>
    static readonly HeroActivity[] countedActivities =
        [HeroActivity.RanErrand, HeroActivity.DonatedDish, HeroActivity.ExchangedEquipment, HeroActivity.WonDungeon, HeroActivity.KilledBoss,
        HeroActivity.AnsweredLetter, HeroActivity.Helped, HeroActivity.WroteToGuild];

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

    /// <summary>The score that each activity reward requires, and its guild tokens.</summary>
    static (int Score, int Tokens)[] ActivityTiers => [.. (ConfigParse.GetMultipleStr<int>(ServerTables.Text("FamilyActive")) ?? [])
        .Zip(ConfigParse.GetMultipleStr<int>(ServerTables.Text("FamilyActive", 2)) ?? [])];

    void ClaimActivityReward(Hero hero, int tier)
    {
        var tiers = ActivityTiers;
        if (tier >= tiers.Length || GetScore(hero) < tiers[tier].Score) return;
        if (World.Get<RewardClaims>().TryClaim(hero, ActivityReward, tier, [new(GuildTokens, tiers[tier].Tokens)], daily: true))
        {
            Contribute(hero, (uint)tiers[tier].Tokens);
            OnChanged(GetGuild(hero)!, hero);
        }
        UpdateUnclaimed(hero);
        SendActivities(hero);
    }

    /// <summary>
    /// Activity rewards that the hero doesn't claim are sent by mail on the next day. They too count as a contribution to the guild.
    /// </summary>
    void UpdateUnclaimed(Hero hero)
    {
        var mailed = World.Get<RewardClaims>().UpdateUnclaimed(hero, hero.Saved<UnclaimedTokens>(), () => ActivityTiers.Index()
            .Where(tier => GetScore(hero) >= tier.Item.Score && !RewardClaims.IsTaken(hero, ActivityReward, tier.Index, daily: true))
            .Select(static tier => new Gift(GuildTokens, tier.Item.Tokens)));
        if (mailed.Length > 0) Contribute(hero, (uint)mailed.Sum(static one => one.Count));
    }

    /// <summary>Exchanges equipment and some other items for guild tokens. Items that have changed since the player chose them are skipped.</summary>
    void Answer(Hero hero, CA606_tagCMFamilyActivityExchange request)
    {
        if (GetGuild(hero) is null) return;
        var bag = Packs.GetPack(hero, PackType.Item);
        int tokens = 0, pieces = 0;
        foreach (var (slot, item) in (request.IndexList ?? []).Zip(request.ItemIDList ?? []).DistinctBy(static one => one.First))
        {
            if (!bag.TryGetValue(slot, out var stack) || stack.Item != item || GetTokens(stack) is not (> 0 and var itemTokens)) continue;
            Packs.TakeFromSlot(hero, PackType.Item, slot, stack.Count);
            (tokens, pieces) = (tokens + itemTokens, pieces + 1);
        }
        if (pieces == 0) return;
        World.Get<Packs>().TryAdd(hero, GuildTokens, tokens);
        World.ReportActivity(hero, HeroActivity.ExchangedEquipment, pieces);
        hero.Send(new HA502_tagMCFamilyActivityExchangeResult { Point = (uint)tokens });
    }

    static int GetTokens(ItemStack stack) => FamilyConfig.GetTokens(stack.Row, stack.Count,
        RecordReading.ReadStrict<Dictionary<int, int[]>>(ServerTables.Text("FamilyDonate")), ServerTables.Pairs("FamilyDonate", 2));
}
