using System.Text.Json.Serialization;
using PracticeWorld.Story;

namespace PracticeWorld.Features;

/// <summary>A task campaign whose tasks are in Story/parties.txt, under the name in the calendar. Its days begin at five in the morning.</summary>
abstract class TaskParty(Operation kind, int level, GotServerRewardType forTask, GotServerRewardType forPoints) : TaskDays(kind, level, Morning)
{
    /// <summary>The client announces the campaign this many minutes before its first day, which is the evening before.</summary>
    const int MinutesAnnounced = 11 * 60;

    static readonly Dictionary<string, Plan[]> plans = QuestCatalog.ReadRows("parties").GroupBy(static row => row[0])
        .ToDictionary(static party => party.Key,
        static party => party.GroupBy(static row => ParseInt(row[1])).OrderBy(static day => day.Key).Select(static day => ReadPlan([.. day]))
        .ToArray());

    static int ParseInt(string cell) => Numbers.ReadOr<int>(cell);

    static Plan ReadPlan(string[][] rows) => new(
        [.. rows.Where(static row => row[2] == "task")
            .Select(static row => new Task(ParseInt(row[3]), (Count)ParseInt(row[4]), ParseInt(row[5]), ParseInt(row[6]), ReadGifts(row[7])))],
        [.. rows.Where(static row => row[2] == "gift").Select(static row => (ParseInt(row[3]), ReadGifts(row[7])))]);

    static Gift[] ReadGifts(string cell) => [.. cell.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(static one => one.Split('_'))
        .Select(static one => new Gift(ParseInt(one[0]), ParseInt(one[1])))];

    protected override IReadOnlyList<Plan> GetPlans(CampaignProgress progress) => plans.GetValueOrDefault(progress.Theme) ?? [];

    protected override bool IsTaskClaim(CA504_tagCMPlayerGetReward request) => request.RewardType == (byte)forTask;
    protected override bool IsPointsClaim(CA504_tagCMPlayerGetReward request) => request.RewardType == (byte)forPoints;

    protected static T FillPartyRecord<T>(CampaignDays span, T record) where T : WeekPartyInfo
    {
        (record.StartDate, record.EndtDate, record.LimitLV) = (span.From, span.To, span.LimitLV);
        (record.IsDayReset, record.ResetType, record.AdvanceMinutes) = (1, 1, MinutesAnnounced);
        var days = plans.GetValueOrDefault(span.GetOption("party") ?? "") ?? [];
        record.DayInfoList = Array.ConvertAll(days, static day => new WeekPartyInfo.tagMCWeekPartyDayInfo
        {
            TemplateList = Array.ConvertAll(day.Tasks, static task => (ushort)task.Number),
            PItemInfo = [.. day.Gifts.SelectMany(static gift => gift.Items.Select(item => ToRecord(item, gift.Points)))],
        });
        record.ActionInfo = [.. days.SelectMany(static day => day.Tasks).DistinctBy(static task => task.Number).Select(ToRecord)];
        return record;
    }

    static WeekPartyInfo.tagMCWeekPartyAction ToRecord(Task task) => new()
    {
        TemplateID = (uint)task.Number, ActionType = (ushort)task.Kind, TotalTimes = (uint)task.Times, SingleTimes = (uint)task.Times,
        Point = (uint)task.Points, ItemInfo = Array.ConvertAll(task.Gifts, static item => ToRecord(item, 0)),
    };

    static WeekPartyInfo.tagMCWeekPartyItem ToRecord(Gift item, int points) =>
        new() { NeedPoint = (ushort)points, ItemID = (uint)item.Item, ItemCnt = (ushort)item.Count };

    /// <summary>Sends all days, because the client would keep those of the last campaign otherwise.</summary>
    protected T FillPartyRecord<T>(CampaignProgress progress, T record) where T : WeekPartyPlayerInfo
    {
        record.DayInfoList = [.. GetPlans(progress).Select((plan, day) => (Plan: plan, Place: day, Day: GetDayProgress(progress, day)))
            .Select(static one => new WeekPartyPlayerInfo.tagMCWeekPartyDayPlayerInfo
        {
            DayIndex = (uint)one.Place, Point = (uint)GetPoints(one.Plan, one.Day),
            AwardRecord = one.Day.Taken.Aggregate(0u, static (bits, gift) => bits | 1u << gift),
            TaskList = [.. one.Plan.Tasks.Select(task => new WeekPartyPlayerInfo.tagMCWeekPartyTaskInfo
            {
                TemplateID = (ushort)task.Number, CurTimes = (uint)GetTaskProgress(one.Day, task.Number).Times,
                GotTimes = GetTaskProgress(one.Day, task.Number).Taken ? (uint)task.Times : 0,
            })],
        })];
        return record;
    }
}

/// <summary>Tasks for the first week of the server.</summary>
sealed class FirstWeekParty() : TaskParty(Operation.OpenServiceAchievement, 12, GotServerRewardType.Def_RewardType_WeekPartyAct,
    GotServerRewardType.Def_RewardType_WeekPartyPoint)
{
    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => FillPartyRecord(span, new HAA0A_tagMCWeekPartyInfo());
    protected override GameNetPackBasic CreateProgressRecord(CampaignProgress progress) =>
        FillPartyRecord(progress, new HAA0B_tagMCWeekPartyPlayerInfo());

    /// <summary>
    /// New players strengthen their equipment before they know this campaign, and a hero can begin with strengthened equipment. They don't have to do
    /// it again.
    /// </summary>
    protected override IEnumerable<(Count Kind, int Times)> GetFormerTimes(Hero hero) =>
    [
        (Count.Strengthened, EquipStrengthening.GetTotalLevel(hero)), (Count.Gems, Gems.GetAllGems(hero).Count()),
        (Count.Friends, Friends.Count(hero)),
    ];
}

/// <summary>
/// Four festivals, one after the other. On the evening before, the player gets an invitation by mail. If he missed a festival, he gets its dish
/// afterwards. Each festival has a quest that is offered only during it, but can be finished at any time and is available again at the next one.
/// </summary>
sealed class FestivalParty() : TaskParty(Operation.SpringFestival, 10, GotServerRewardType.Def_RewardType_FeastWeekPartyAct,
    GotServerRewardType.Def_RewardType_FeastWeekPartyPoint)
{
    const int InvitationHour = 18, AllFestivalsTitle = 9501;
    const double CheckSeconds = 5;

    /// <summary>For each festival: its invitation mail, dish, quest and souvenir.</summary>
    sealed record Festival(string InvitationMail, int Dish, int Quest, int Souvenir);

    static readonly Dictionary<string, Festival> festivals = new()
    {
        ["boots"] = new("Feast_Boots", 9511, 9501, 9521), ["lights"] = new("Feast_Lights", 9512, 9502, 9522),
        ["cup"] = new("Feast_Cup", 9513, 9503, 9523), ["supper"] = new("Feast_Supper", 9514, 9504, 9524),
    };

    sealed class HeroData
    {
        /// <summary>First day of the last festival to which the player was invited.</summary>
        public DateTime Invited;
        /// <summary>First day of the last festival that the player took part in.</summary>
        [JsonPropertyName("Came")] public DateTime LastVisit;
        /// <summary>First day of the last festival whose dish was sent to the player afterwards.</summary>
        [JsonPropertyName("Plate")] public DateTime LastDishSent;
        [JsonPropertyName("Kept")] public HashSet<int> Souvenirs = [];
    }

    double secondsSinceCheck;

    static Festival? GetFestival(CampaignDays days) => festivals.GetValueOrDefault(days.GetOption("party") ?? "");

    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => FillPartyRecord(span, new HAA20_tagMCFeastWeekPartyInfo());
    protected override GameNetPackBasic CreateProgressRecord(CampaignProgress progress) =>
        FillPartyRecord(progress, new HAA21_tagMCFeastWeekPartyPlayerInfo());

    internal override bool IsQuestHidden(Hero hero, int quest) =>
        festivals.Values.Any(one => one.Quest == quest) && !(IsOnFor(hero) && GetFestival(CurrentRun)?.Quest == quest);

    /// <summary>Each souvenir is given once, and all four together give a title. Returns false if the hero already has the souvenir.</summary>
    internal bool TryAddSouvenir(Hero hero, int item)
    {
        if (!festivals.Values.Any(one => one.Souvenir == item)) return true;
        var souvenirs = hero.Saved<HeroData>().Souvenirs;
        if (!souvenirs.Add(item)) return false;
        if (souvenirs.Count == festivals.Count) World.Get<Titles>().GiveTitle(hero, AllFestivalsTitle);
        return true;
    }

    public override void OnLogin(Hero hero)
    {
        SendMissedDish(hero);
        Invite(hero);
        base.OnLogin(hero);
    }

    public override void OnUpdate(double seconds)
    {
        if ((secondsSinceCheck += seconds) < CheckSeconds) return;
        secondsSinceCheck = 0;
        foreach (var hero in World.Heroes) Invite(hero);
    }

    void Invite(Hero hero)
    {
        if (GetFestival(CurrentRun) is not { } festival || hero.Level < Level || CurrentRun.First is not { } first) return;
        if (Clocks.Now < first.AddDays(-1).AddHours(InvitationHour)) return;
        var data = hero.Saved<HeroData>();
        if (data.Invited != first)
        {
            data.Invited = first;
            // A whole sentence, because invitations that were saved before have no dates.
            World.Get<Mail>().Send(hero, festival.InvitationMail, [], hero.Name,
                $"It lasts from {FormatDay(first)} to {FormatDay(CurrentRun.Last ?? first)}.");
        }
        if (!IsOnFor(hero) || data.LastVisit == first) return;
        data.LastVisit = first;
        Quests.GetQuests(hero).Done.Remove(festival.Quest);
        World.Get<Quests>().OnLevelUp(hero);
    }

    static string FormatDay(DateTime day) => day.ToString("d MMM", System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>Sends the dish of the last festival if the player was away during it.</summary>
    void SendMissedDish(Hero hero)
    {
        var (last, data) = (World.Get<Campaigns>().GetPreviousRun(Operation), hero.Saved<HeroData>());
        if (GetFestival(last) is not { } festival || hero.Level < Level || last.First is not { } first || data.LastDishSent >= first
            || data.LastVisit >= first
            || hero.Created > last.Last) return;
        data.LastDishSent = first;
        World.Get<Mail>().Send(hero, "Feast_Share", [new(festival.Dish)]);
    }
}
