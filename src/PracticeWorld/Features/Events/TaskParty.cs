using PracticeWorld.Story;

namespace PracticeWorld.Features;

/// <summary>Days whose tasks stand in Story/parties.txt, under the name that the calendar gives them. They begin at five.</summary>
abstract class TaskParty(Operation kind, int level, GotServerRewardType forTask, GotServerRewardType forPoints) : TaskDays(kind, level, Morning)
{
    /// <summary>Minutes before its first day from which on one sees what will be: it is the evening before.</summary>
    const int Announced = 11 * 60;

    static readonly Dictionary<string, Plan[]> plans = QuestCatalog.Rows("parties").GroupBy(static row => row[0]).ToDictionary(static party => party.Key,
        static party => party.GroupBy(static row => Number(row[1])).OrderBy(static day => day.Key).Select(static day => Read([.. day])).ToArray());

    static int Number(string cell) => Numbers.ReadOr<int>(cell);

    static Plan Read(string[][] rows) => new(
        [.. rows.Where(static row => row[2] == "task")
            .Select(static row => new Task(Number(row[3]), (Count)Number(row[4]), Number(row[5]), Number(row[6]), Things(row[7])))],
        [.. rows.Where(static row => row[2] == "gift").Select(static row => (Number(row[3]), Things(row[7])))]);

    static Gift[] Things(string cell) => [.. cell.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(static one => one.Split('_'))
        .Select(static one => new Gift(Number(one[0]), Number(one[1])))];

    protected override IReadOnlyList<Plan> PlansOf(CampaignProgress share) => plans.GetValueOrDefault(share.About) ?? [];

    protected override bool AsksForTask(CA504_tagCMPlayerGetReward ask) => ask.RewardType == (byte)forTask;
    protected override bool AsksForPoints(CA504_tagCMPlayerGetReward ask) => ask.RewardType == (byte)forPoints;

    protected static T Filled<T>(CampaignDays span, T record) where T : WeekPartyInfo
    {
        (record.StartDate, record.EndtDate, record.LimitLV) = (span.From, span.To, span.LimitLV);
        (record.IsDayReset, record.ResetType, record.AdvanceMinutes) = (1, 1, Announced);
        var days = plans.GetValueOrDefault(span.GetOption("party") ?? "") ?? [];
        record.DayInfoList = Array.ConvertAll(days, static day => new WeekPartyInfo.tagMCWeekPartyDayInfo
        {
            TemplateList = Array.ConvertAll(day.Tasks, static task => (ushort)task.Number),
            PItemInfo = [.. day.Gifts.SelectMany(static gift => gift.Things.Select(thing => Told(thing, gift.Need)))],
        });
        record.ActionInfo = [.. days.SelectMany(static day => day.Tasks).DistinctBy(static task => task.Number).Select(Told)];
        return record;
    }

    static WeekPartyInfo.tagMCWeekPartyAction Told(Task task) => new()
    {
        TemplateID = (uint)task.Number, ActionType = (ushort)task.Kind, TotalTimes = (uint)task.Times, SingleTimes = (uint)task.Times,
        Point = (uint)task.Points, ItemInfo = Array.ConvertAll(task.Gifts, static thing => Told(thing, 0)),
    };

    static WeekPartyInfo.tagMCWeekPartyItem Told(Gift thing, int need) =>
        new() { NeedPoint = (ushort)need, ItemID = (uint)thing.Item, ItemCnt = (ushort)thing.Count };

    /// <summary>All days, so that nothing of the party before is left in anybody's window.</summary>
    protected T Filled<T>(CampaignProgress share, T record) where T : WeekPartyPlayerInfo
    {
        record.DayInfoList = [.. PlansOf(share).Select((plan, place) => (Plan: plan, Place: place, Day: DayOf(share, place)))
            .Select(static one => new WeekPartyPlayerInfo.tagMCWeekPartyDayPlayerInfo
        {
            DayIndex = (uint)one.Place, Point = (uint)PointsOf(one.Plan, one.Day),
            AwardRecord = one.Day.Taken.Aggregate(0u, static (bits, gift) => bits | 1u << gift),
            TaskList = [.. one.Plan.Tasks.Select(task => new WeekPartyPlayerInfo.tagMCWeekPartyTaskInfo
            {
                TemplateID = (ushort)task.Number, CurTimes = (uint)DoneOf(one.Day, task.Number).Times,
                GotTimes = DoneOf(one.Day, task.Number).Taken ? (uint)task.Times : 0,
            })],
        })];
        return record;
    }
}

/// <summary>The first week of the world.</summary>
sealed class FirstWeekParty() : TaskParty(Operation.OpenServiceAchievement, 12, GotServerRewardType.Def_RewardType_WeekPartyAct,
    GotServerRewardType.Def_RewardType_WeekPartyPoint)
{
    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => Filled(span, new HAA0A_tagMCWeekPartyInfo());
    protected override GameNetPackBasic Told(CampaignProgress share) => Filled(share, new HAA0B_tagMCWeekPartyPlayerInfo());
}

/// <summary>
/// Four feasts, one after the other. On the evening before a letter tells the custom; whoever was away gets the dish afterwards. The small task
/// of a feast is offered on its days only, may be finished any time, and comes again with the next one.
/// </summary>
sealed class FestivalParty() : TaskParty(Operation.SpringFestival, 10, GotServerRewardType.Def_RewardType_FeastWeekPartyAct,
    GotServerRewardType.Def_RewardType_FeastWeekPartyPoint)
{
    const int Evening = 18, ComesToEverything = 9501;
    const double LooksEvery = 5;

    /// <summary>Of each: the letter, the dish, the small task and what one keeps of it.</summary>
    sealed record FeastCustom(string Letter, int Dish, int Quest, int Kept);

    static readonly Dictionary<string, FeastCustom> customs = new()
    {
        ["boots"] = new("Feast_Boots", 9511, 9501, 9521), ["lights"] = new("Feast_Lights", 9512, 9502, 9522),
        ["cup"] = new("Feast_Cup", 9513, 9503, 9523), ["supper"] = new("Feast_Supper", 9514, 9504, 9524),
    };

    sealed class HeroData
    {
        /// <summary>The feast of which he has had the letter, the last to which he came, and the last whose plate was kept for him.</summary>
        public DateTime Invited, Came, Plate;
        public HashSet<int> Kept = [];
    }

    double looked;

    static FeastCustom? Of(CampaignDays days) => customs.GetValueOrDefault(days.GetOption("party") ?? "");

    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => Filled(span, new HAA20_tagMCFeastWeekPartyInfo());
    protected override GameNetPackBasic Told(CampaignProgress share) => Filled(share, new HAA21_tagMCFeastWeekPartyPlayerInfo());

    internal override bool IsQuestHidden(Hero hero, int quest) =>
        customs.Values.Any(one => one.Quest == quest) && !(IsOnFor(hero) && Of(CurrentRun)?.Quest == quest);

    /// <summary>What one keeps of a feast is given once, and whoever has been to all four has a title. False when he has the thing already.</summary>
    internal bool MayKeep(Hero hero, int item)
    {
        if (!customs.Values.Any(one => one.Kept == item)) return true;
        var kept = hero.Saved<HeroData>().Kept;
        if (!kept.Add(item)) return false;
        if (kept.Count == customs.Count) World.Get<Titles>().Give(hero, ComesToEverything);
        return true;
    }

    public override void OnLogin(Hero hero)
    {
        KeepPlate(hero);
        Invite(hero);
        base.OnLogin(hero);
    }

    public override void OnUpdate(double seconds)
    {
        if ((looked += seconds) < LooksEvery) return;
        looked = 0;
        foreach (var hero in World.Heroes) Invite(hero);
    }

    void Invite(Hero hero)
    {
        if (Of(CurrentRun) is not { } custom || hero.Level < Level || CurrentRun.First is not { } first) return;
        if (Clocks.Device < first.AddDays(-1).AddHours(Evening)) return;
        var guest = hero.Saved<HeroData>();
        if (guest.Invited != first)
        {
            guest.Invited = first;
            World.Get<Mail>().Send(hero, custom.Letter);
        }
        if (!IsOnFor(hero) || guest.Came == first) return;
        guest.Came = first;
        Quests.Of(hero).Done.Remove(custom.Quest);
        World.Get<Quests>().OnLevelUp(hero);
    }

    /// <summary>Nobody misses the dish because he was away.</summary>
    void KeepPlate(Hero hero)
    {
        var (last, guest) = (World.Get<Campaigns>().Before(Operation), hero.Saved<HeroData>());
        if (Of(last) is not { } custom || hero.Level < Level || last.First is not { } first || guest.Plate >= first || guest.Came >= first
            || hero.Created > last.Last) return;
        guest.Plate = first;
        World.Get<Mail>().Send(hero, "Feast_Share", [new(custom.Dish)]);
    }
}
