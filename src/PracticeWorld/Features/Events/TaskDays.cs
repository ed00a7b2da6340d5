using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// A campaign with tasks for each day. Each task has a reward, and its points unlock further ones. A missed day has no disadvantage. Unclaimed
/// rewards are sent by mail afterwards.
/// </summary>
abstract class TaskDays(Operation kind, int level, int hour = Campaign.Midnight) : Campaign(kind, level, hour)
{
    /// <summary>The activities that a task can count, with the values of the client's tables. ComesBy and LooksIn both count logins.</summary>
    protected enum Count
    {
        ComesBy = 1, Points, Dungeons, Letters, GreatBeasts, Errands, Cooked, Helped, Dishes, RedLetters, Quest, Wishes, Strengthened, Fed, Gems,
        Floors, Friends, Draws, Level, LooksIn,
    }

    protected sealed record Task(int Number, Count Kind, int Times, int Points, params Gift[] Gifts);
    /// <param name="Gifts">Rewards with the points that they require.</param>
    protected sealed record Plan(Task[] Tasks, (int Need, Gift[] Things)[] Gifts);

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
        /// <summary>The world level at the start, and the theme of a party campaign.</summary>
        public int World;
        [JsonPropertyName("About")] public string Theme = "";
        public SortedDictionary<int, DayProgress> Days = [];
    }

    protected sealed class ProgressByCampaign { public Dictionary<Operation, CampaignProgress> All = []; }

    /// <summary>The tasks and rewards of each day of a run.</summary>
    protected abstract IReadOnlyList<Plan> GetPlans(CampaignProgress share);
    protected abstract GameNetPackBasic CreateProgressRecord(CampaignProgress share);
    protected virtual bool IsTaskClaim(CA504_tagCMPlayerGetReward request) => false;
    protected virtual bool IsPointsClaim(CA504_tagCMPlayerGetReward request) => false;
    /// <summary>Called when a run is over for this hero.</summary>
    protected virtual void OnRunEnded(Hero hero, CampaignProgress share) { }

    /// <summary>Progress in the current run. Unclaimed rewards of the last run are sent by mail.</summary>
    protected CampaignProgress GetProgress(Hero hero)
    {
        var (all, begun) = (hero.Saved<ProgressByCampaign>().All, CurrentRun.First ?? default);
        if (all.TryGetValue(Operation, out var share) && share.Begun == begun) return share;
        if (share is not null) Close(hero, share);
        return all[Operation] = new()
        {
            Begun = begun, World = World.Accounts.HighestLevel, Theme = CurrentRun.GetOption("party") ?? "",
        };
    }

    void Close(Hero hero, CampaignProgress share)
    {
        var plans = GetPlans(share);
        Gift[] left = [.. share.Days.Where(day => day.Key < plans.Count).SelectMany(day => GetUnclaimedGifts(plans[day.Key], day.Value))];
        World.Get<Mail>().MailLeftItems(hero, left);
        OnRunEnded(hero, share);
    }

    static IEnumerable<Gift> GetUnclaimedGifts(Plan plan, DayProgress day) =>
    [
        .. plan.Tasks.Where(task => day.Tasks.GetValueOrDefault(task.Number) is { Taken: false } done && done.Times >= task.Times)
            .SelectMany(static task => task.Gifts),
        .. plan.Gifts.Where((gift, place) => !day.Taken.Contains(place) && GetPoints(plan, day, withDue: true) >= gift.Need)
            .SelectMany(static gift => gift.Things),
    ];

    /// <summary>Points of the completed tasks. A task gives its points when its reward is claimed.</summary>
    protected static int GetPoints(Plan plan, DayProgress day, bool withDue = false) => plan.Tasks.Sum(task =>
        day.Tasks.GetValueOrDefault(task.Number) is { } done && (done.Taken || withDue && done.Times >= task.Times) ? task.Points : 0);

    protected static DayProgress GetDayProgress(CampaignProgress share, int day) =>
        share.Days.TryGetValue(day, out var found) ? found : share.Days[day] = new();
    protected static TaskProgress GetTaskProgress(DayProgress day, int task) =>
        day.Tasks.TryGetValue(task, out var done) ? done : day.Tasks[task] = new();

    public override void OnLogin(Hero hero) => Begin(hero);
    public override void OnLevelUp(Hero hero) => Begin(hero);
    public override void OnNewDay(Hero hero) => Begin(hero);

    /// <summary>Counts the login, and sends the hero's progress.</summary>
    void Begin(Hero hero)
    {
        // Getting the progress also ends the last run, so this must happen even if no new run is open.
        var share = GetProgress(hero);
        if (!IsOnFor(hero)) return;
        CountActivity(hero, Count.ComesBy, 1);
        CountActivity(hero, Count.LooksIn, 1);
        CountActivity(hero, Count.Level, hero.Level, isSum: true);
        hero.Send(CreateProgressRecord(share));
    }

    public override void OnActivity(Hero hero, HeroActivity deed, int times, int what)
    {
        var count = deed switch
        {
            HeroActivity.EarnedPoints => Count.Points, HeroActivity.WonDungeon => Count.Dungeons, HeroActivity.AnsweredLetter => Count.Letters,
            HeroActivity.FelledGreat => Count.GreatBeasts, HeroActivity.RanErrand => Count.Errands, HeroActivity.Composed or HeroActivity.Brewed =>
            Count.Cooked,
            HeroActivity.Helped => Count.Helped, HeroActivity.Ate when IsFestivalDish(what) => Count.Dishes, HeroActivity.OpenedRedLetter =>
            Count.RedLetters,
            HeroActivity.DidQuest when CurrentRun.GetOption("quest") == $"{what}" => Count.Quest, HeroActivity.Wished =>
            Count.Wishes, HeroActivity.Strengthened => Count.Strengthened,
            HeroActivity.Fed => Count.Fed, HeroActivity.SetGem =>
            Count.Gems, HeroActivity.ReadWords or HeroActivity.ClimbedHouse or HeroActivity.ClimbedTower => Count.Floors,
            HeroActivity.Befriended => Count.Friends, HeroActivity.Drew => Count.Draws, _ => default,
        };
        // For tower floors the number of times is the floor's number, but each victory counts once.
        if (count != default && IsOnFor(hero) && CountActivity(hero, count, count == Count.Floors ? 1 : times))
            hero.Send(CreateProgressRecord(GetProgress(hero)));
    }

    static bool IsFestivalDish(int dish) => dish is >= 9511 and <= 9514;

    /// <param name="isSum">True if <c>times</c> is the new total instead of an increase.</param>
    bool CountActivity(Hero hero, Count what, int times, bool isSum = false)
    {
        var share = GetProgress(hero);
        bool any = false;
        foreach (var task in GetPlans(share).ElementAtOrDefault(CurrentRun.Day)?.Tasks.Where(task => task.Kind == what) ?? [])
        {
            var done = GetTaskProgress(GetDayProgress(share, CurrentRun.Day), task.Number);
            int before = done.Times;
            done.Times = Math.Min(task.Times, isSum ? times : done.Times + times);
            any |= done.Times != before;
        }
        return any;
    }

    protected void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        bool forTask = IsTaskClaim(request);
        if (!forTask && !IsPointsClaim(request) || !IsOnFor(hero) || request.DataEx > CurrentRun.Day
            || !Numbers.TryRead(request.DataExStr, out int what)) return;
        var share = GetProgress(hero);
        if (GetPlans(share).ElementAtOrDefault((int)request.DataEx) is not { } plan) return;
        var day = GetDayProgress(share, (int)request.DataEx);
        if ((forTask ? ClaimTask(plan, day, what) : ClaimPointsGift(plan, day, what)) is not { } things) return;
        World.Get<Mail>().GiveOrMail(hero, things);
        hero.Send(CreateProgressRecord(share));
    }

    static Gift[]? ClaimTask(Plan plan, DayProgress day, int number)
    {
        if (Array.Find(plan.Tasks, one => one.Number == number) is not { } task || GetTaskProgress(day, number) is not { Taken: false } done
            || done.Times < task.Times) return null;
        done.Taken = true;
        return task.Gifts;
    }

    static Gift[]? ClaimPointsGift(Plan plan, DayProgress day, int need)
    {
        int place = Array.FindIndex(plan.Gifts, one => one.Need == need);
        return place >= 0 && GetPoints(plan, day) >= need && day.Taken.Add(place) ? plan.Gifts[place].Things : null;
    }
}
