using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// A campaign with tasks for each day. Each task has a reward, and its points unlock further ones. A missed day has no disadvantage. Unclaimed
/// rewards are sent by mail afterwards.
/// </summary>
abstract class TaskDays(Operation kind, int level, int hour = Campaign.Midnight) : Campaign(kind, level, hour)
{
    /// <summary>The activities that a task can count, with the values of the client's tables. Login and SecondLogin both count logins.</summary>
    protected enum Count
    {
        Login = 1, Points, Dungeons, Letters, Bosses, Errands, Composed, Helped, Dishes, RedPackets, Quest, Wishes, Strengthened, Fed, Gems,
        Floors, Friends, Draws, Level, SecondLogin,
    }

    protected sealed record Task(int Number, Count Kind, int Times, int Points, params Gift[] Gifts);
    /// <param name="Gifts">Rewards with the points that they require.</param>
    protected sealed record Plan(Task[] Tasks, (int Points, Gift[] Items)[] Gifts);

    protected sealed class TaskProgress { public int Times; public bool Taken; }
    protected sealed class DayProgress
    {
        public Dictionary<int, TaskProgress> Tasks = [];
        /// <summary>Indexes of the point rewards that were claimed.</summary>
        public HashSet<int> Taken = [];
    }

    /// <summary>A hero's progress in one run of the campaign.</summary>
    protected sealed class CampaignProgress
    {
        public DateTime Begun;
        /// <summary>The world level at the start.</summary>
        public int World;
        /// <summary>The theme of a party campaign.</summary>
        [JsonPropertyName("About")] public string Theme = "";
        public SortedDictionary<int, DayProgress> Days = [];
    }

    protected sealed class ProgressByCampaign { public Dictionary<Operation, CampaignProgress> All = []; }

    /// <summary>The tasks and rewards of each day of a run.</summary>
    protected abstract IReadOnlyList<Plan> GetPlans(CampaignProgress progress);
    protected abstract GameNetPackBasic CreateProgressRecord(CampaignProgress progress);
    protected virtual bool IsTaskClaim(CA504_tagCMPlayerGetReward request) => false;
    protected virtual bool IsPointsClaim(CA504_tagCMPlayerGetReward request) => false;
    /// <summary>Called when a run is over for this hero.</summary>
    protected virtual void OnRunEnded(Hero hero, CampaignProgress progress) { }

    /// <summary>Returns how often the hero did each task before the event began. Only tasks for which this counts are included.</summary>
    protected virtual IEnumerable<(Count Kind, int Times)> GetFormerTimes(Hero hero) => [];

    /// <summary>Progress in the current run. Unclaimed rewards of the last run are sent by mail.</summary>
    protected CampaignProgress GetProgress(Hero hero)
    {
        var (all, begun) = (hero.Saved<ProgressByCampaign>().All, CurrentRun.First ?? default);
        if (all.TryGetValue(Operation, out var progress) && progress.Begun == begun) return progress;
        if (progress is not null) EndRun(hero, progress);
        return all[Operation] = new()
        {
            Begun = begun, World = World.Accounts.HighestLevel, Theme = CurrentRun.GetOption("party") ?? "",
        };
    }

    void EndRun(Hero hero, CampaignProgress progress)
    {
        var plans = GetPlans(progress);
        Gift[] unclaimed = [.. progress.Days.Where(day => day.Key < plans.Count).SelectMany(day => GetUnclaimedGifts(plans[day.Key], day.Value))];
        World.Get<Mail>().MailLeftItems(hero, unclaimed);
        OnRunEnded(hero, progress);
    }

    static IEnumerable<Gift> GetUnclaimedGifts(Plan plan, DayProgress day) =>
    [
        .. plan.Tasks.Where(task => day.Tasks.GetValueOrDefault(task.Number) is { Taken: false } taskProgress && taskProgress.Times >= task.Times)
            .SelectMany(static task => task.Gifts),
        .. plan.Gifts.Where((gift, index) => !day.Taken.Contains(index) && GetPoints(plan, day, includeUnclaimed: true) >= gift.Points)
            .SelectMany(static gift => gift.Items),
    ];

    /// <summary>Points of the completed tasks. A task gives its points when its reward is claimed.</summary>
    protected static int GetPoints(Plan plan, DayProgress day, bool includeUnclaimed = false) => plan.Tasks.Sum(task =>
        day.Tasks.GetValueOrDefault(task.Number) is { } taskProgress && (taskProgress.Taken || includeUnclaimed && taskProgress.Times >= task.Times)
        ? task.Points : 0);

    protected static DayProgress GetDayProgress(CampaignProgress progress, int day) =>
        progress.Days.TryGetValue(day, out var found) ? found : progress.Days[day] = new();
    protected static TaskProgress GetTaskProgress(DayProgress day, int task) =>
        day.Tasks.TryGetValue(task, out var taskProgress) ? taskProgress : day.Tasks[task] = new();

    public override void OnLogin(Hero hero) => CountLogin(hero);
    public override void OnLevelUp(Hero hero) => CountLogin(hero);
    public override void OnNewDay(Hero hero) => CountLogin(hero);

    /// <summary>Counts the login, and sends the hero's progress.</summary>
    void CountLogin(Hero hero)
    {
        // Getting the progress also ends the last run, so this must happen even if no new run is open.
        var progress = GetProgress(hero);
        if (!IsOnFor(hero)) return;
        CountActivity(hero, Count.Login, 1);
        CountActivity(hero, Count.SecondLogin, 1);
        CountActivity(hero, Count.Level, hero.Level, isSum: true);
        foreach (var (kind, times) in GetFormerTimes(hero)) CountActivity(hero, kind, times, isSum: true);
        hero.Send(CreateProgressRecord(progress));
    }

    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        var count = activity switch
        {
            HeroActivity.EarnedPoints => Count.Points, HeroActivity.WonDungeon => Count.Dungeons, HeroActivity.AnsweredLetter => Count.Letters,
            HeroActivity.KilledBoss => Count.Bosses, HeroActivity.RanErrand => Count.Errands, HeroActivity.Composed or HeroActivity.Brewed =>
            Count.Composed,
            HeroActivity.Helped => Count.Helped, HeroActivity.AteDish when IsFestivalDish(targetId) => Count.Dishes, HeroActivity.OpenedRedPacket =>
            Count.RedPackets,
            HeroActivity.DidQuest when CurrentRun.GetOption("quest") == $"{targetId}" => Count.Quest, HeroActivity.Prayed =>
            Count.Wishes, HeroActivity.Strengthened => Count.Strengthened,
            HeroActivity.Fed => Count.Fed, HeroActivity.SetGem =>
            Count.Gems, HeroActivity.ClearedRuneTower or HeroActivity.ClearedStackedHouse or HeroActivity.ClearedSkyTower => Count.Floors,
            HeroActivity.Befriended => Count.Friends, HeroActivity.DrewPrize => Count.Draws, _ => default,
        };
        // For tower floors the number of times is the floor's number, but each victory counts once. What a hero does before he reaches the level
        // for the campaign counts, too.
        if (count != default && CurrentRun.IsOn && CountActivity(hero, count, count == Count.Floors ? 1 : times) && IsOnFor(hero))
            hero.Send(CreateProgressRecord(GetProgress(hero)));
    }

    static bool IsFestivalDish(int dish) => dish is >= 9511 and <= 9514;

    /// <param name="isSum">True if <c>times</c> is the new total instead of an increase.</param>
    bool CountActivity(Hero hero, Count kind, int times, bool isSum = false)
    {
        var progress = GetProgress(hero);
        bool hasChanged = false;
        foreach (var task in GetPlans(progress).ElementAtOrDefault(CurrentRun.Day)?.Tasks.Where(task => task.Kind == kind) ?? [])
        {
            var taskProgress = GetTaskProgress(GetDayProgress(progress, CurrentRun.Day), task.Number);
            int before = taskProgress.Times;
            taskProgress.Times = Math.Min(task.Times, isSum ? Math.Max(times, before) : before + times);
            hasChanged |= taskProgress.Times != before;
        }
        return hasChanged;
    }

    protected void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        bool forTask = IsTaskClaim(request);
        if (!forTask && !IsPointsClaim(request) || !IsOnFor(hero) || request.DataEx > CurrentRun.Day
            || !Numbers.TryRead(request.DataExStr, out int id)) return;
        var progress = GetProgress(hero);
        if (GetPlans(progress).ElementAtOrDefault((int)request.DataEx) is not { } plan) return;
        var day = GetDayProgress(progress, (int)request.DataEx);
        if ((forTask ? ClaimTask(plan, day, id) : ClaimPointsGift(plan, day, id)) is not { } items) return;
        World.Get<Mail>().GiveOrMail(hero, items);
        hero.Send(CreateProgressRecord(progress));
    }

    static Gift[]? ClaimTask(Plan plan, DayProgress day, int number)
    {
        if (Array.Find(plan.Tasks, one => one.Number == number) is not { } task || GetTaskProgress(day, number) is not { Taken: false } taskProgress
            || taskProgress.Times < task.Times) return null;
        taskProgress.Taken = true;
        return task.Gifts;
    }

    static Gift[]? ClaimPointsGift(Plan plan, DayProgress day, int points)
    {
        int index = Array.FindIndex(plan.Gifts, one => one.Points == points);
        return index >= 0 && GetPoints(plan, day) >= points && day.Taken.Add(index) ? plan.Gifts[index].Items : null;
    }
}
