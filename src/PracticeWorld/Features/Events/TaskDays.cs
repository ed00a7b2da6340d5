namespace PracticeWorld.Features;

/// <summary>
/// Days with something to do. Each task has its gift when it was done often enough, the points of a day bring more. No streak: a day that
/// was missed costs nothing, and what nobody fetched comes by letter when the days are over.
/// </summary>
abstract class TaskDays(Operation kind, int level, int hour = Campaign.Midnight) : Campaign(kind, level, hour)
{
    /// <summary>What a task counts; the same numbers stand in the clients' tables.</summary>
    protected enum Count
    {
        ComesBy = 1, Points, Dungeons, Letters, GreatBeasts, Errands, Cooked, Helped, Dishes, RedLetters, Quest, Wishes, Strengthened, Fed, Gems,
        Floors, Friends, Draws, Level, LooksIn,
    }

    protected sealed record Task(int Number, Count Kind, int Times, int Points, params Gift[] Gifts);
    /// <param name="Gifts">By the points that they ask for.</param>
    protected sealed record Plan(Task[] Tasks, (int Need, Gift[] Things)[] Gifts);

    protected sealed class Done { public int Times; public bool Taken; }
    protected sealed class Day
    {
        public Dictionary<int, Done> Tasks = [];
        /// <summary>Gifts of its points that he has, by their places.</summary>
        public HashSet<int> Taken = [];
    }

    /// <summary>His part in one run of the days.</summary>
    protected sealed class Share
    {
        public DateTime Begun;
        /// <summary>How far the world had come, and what was celebrated.</summary>
        public int World;
        public string About = "";
        public SortedDictionary<int, Day> Days = [];
    }

    protected sealed class Shares { public Dictionary<Operation, Share> All = []; }

    /// <summary>What the days of a run want, one after the other.</summary>
    protected abstract IReadOnlyList<Plan> PlansOf(Share share);
    protected abstract GameNetPackBasic Told(Share share);
    protected virtual bool AsksForTask(CA504_tagCMPlayerGetReward ask) => false;
    protected virtual bool AsksForPoints(CA504_tagCMPlayerGetReward ask) => false;
    /// <summary>The days are over for him.</summary>
    protected virtual void Closes(Hero hero, Share share) { }

    /// <summary>This run's; what lies there from the last one rides after him.</summary>
    protected Share Of(Hero hero)
    {
        var (all, begun) = (hero.Keep<Shares>().All, Days.First ?? default);
        if (all.TryGetValue(Operation, out var share) && share.Begun == begun) return share;
        if (share is not null) Close(hero, share);
        return all[Operation] = new()
        {
            Begun = begun, World = World.Accounts.Highest, About = Days.Word("party") ?? "",
        };
    }

    void Close(Hero hero, Share share)
    {
        var plans = PlansOf(share);
        Gift[] left = [.. share.Days.Where(day => day.Key < plans.Count).SelectMany(day => Due(plans[day.Key], day.Value))];
        World.Get<Post>().SendAfter(hero, left);
        Closes(hero, share);
    }

    static IEnumerable<Gift> Due(Plan plan, Day day) =>
    [
        .. plan.Tasks.Where(task => day.Tasks.GetValueOrDefault(task.Number) is { Taken: false } done && done.Times >= task.Times)
            .SelectMany(static task => task.Gifts),
        .. plan.Gifts.Where((gift, place) => !day.Taken.Contains(place) && PointsOf(plan, day, withDue: true) >= gift.Need)
            .SelectMany(static gift => gift.Things),
    ];

    /// <summary>A task brings its points with its gift.</summary>
    protected static int PointsOf(Plan plan, Day day, bool withDue = false) => plan.Tasks.Sum(task =>
        day.Tasks.GetValueOrDefault(task.Number) is { } done && (done.Taken || withDue && done.Times >= task.Times) ? task.Points : 0);

    protected static Day DayOf(Share share, int day) => share.Days.TryGetValue(day, out var found) ? found : share.Days[day] = new();
    protected static Done DoneOf(Day day, int task) => day.Tasks.TryGetValue(task, out var done) ? done : day.Tasks[task] = new();

    public override void AtLogin(Hero hero) => Begin(hero);
    public override void Grown(Hero hero) => Begin(hero);
    public override void Dawns(Hero hero) => Begin(hero);

    /// <summary>Who is here has come by.</summary>
    void Begin(Hero hero)
    {
        // What is over is settled, whether or not there is something new.
        var share = Of(hero);
        if (!IsFor(hero)) return;
        Counts(hero, Count.ComesBy, 1);
        Counts(hero, Count.LooksIn, 1);
        Counts(hero, Count.Level, hero.Level, isSum: true);
        hero.Send(Told(share));
    }

    public override void Did(Hero hero, Deed deed, int times, int what)
    {
        var count = deed switch
        {
            Deed.EarnedPoints => Count.Points, Deed.WonDungeon => Count.Dungeons, Deed.AnsweredLetter => Count.Letters,
            Deed.FelledGreat => Count.GreatBeasts, Deed.RanErrand => Count.Errands, Deed.Composed or Deed.Brewed => Count.Cooked,
            Deed.Helped => Count.Helped, Deed.Ate when IsOfFeasts(what) => Count.Dishes, Deed.OpenedRedLetter => Count.RedLetters,
            Deed.DidQuest when Days.Word("quest") == $"{what}" => Count.Quest, Deed.Wished => Count.Wishes, Deed.Strengthened => Count.Strengthened,
            Deed.Fed => Count.Fed, Deed.SetGem => Count.Gems, Deed.ReadWords or Deed.ClimbedHouse or Deed.ClimbedTower => Count.Floors,
            Deed.Befriended => Count.Friends, Deed.Drew => Count.Draws, _ => default,
        };
        // Who climbs says on which floor he stands.
        if (count != default && IsFor(hero) && Counts(hero, count, count == Count.Floors ? 1 : times)) hero.Send(Told(Of(hero)));
    }

    static bool IsOfFeasts(int dish) => dish is >= 9511 and <= 9514;

    /// <param name="isSum">It is so often in all, not so often more.</param>
    bool Counts(Hero hero, Count what, int times, bool isSum = false)
    {
        var share = Of(hero);
        bool any = false;
        foreach (var task in PlansOf(share).ElementAtOrDefault(Days.Day)?.Tasks.Where(task => task.Kind == what) ?? [])
        {
            var done = DoneOf(DayOf(share, Days.Day), task.Number);
            int before = done.Times;
            done.Times = Math.Min(task.Times, isSum ? times : done.Times + times);
            any |= done.Times != before;
        }
        return any;
    }

    protected void Answer(Hero hero, CA504_tagCMPlayerGetReward ask)
    {
        bool forTask = AsksForTask(ask);
        if (!forTask && !AsksForPoints(ask) || !IsFor(hero) || ask.DataEx > Days.Day || !Numbers.TryRead(ask.DataExStr, out int what)) return;
        var share = Of(hero);
        if (PlansOf(share).ElementAtOrDefault((int)ask.DataEx) is not { } plan) return;
        var day = DayOf(share, (int)ask.DataEx);
        if ((forTask ? Take(plan, day, what) : TakeGift(plan, day, what)) is not { } things) return;
        World.Get<Post>().Hand(hero, things);
        hero.Send(Told(share));
    }

    static Gift[]? Take(Plan plan, Day day, int number)
    {
        if (Array.Find(plan.Tasks, one => one.Number == number) is not { } task || DoneOf(day, number) is not { Taken: false } done
            || done.Times < task.Times) return null;
        done.Taken = true;
        return task.Gifts;
    }

    static Gift[]? TakeGift(Plan plan, Day day, int need)
    {
        int place = Array.FindIndex(plan.Gifts, one => one.Need == need);
        return place >= 0 && PointsOf(plan, day) >= need && day.Taken.Add(place) ? plan.Gifts[place].Things : null;
    }
}
