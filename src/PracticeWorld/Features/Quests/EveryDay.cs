using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>
/// Each day of the week has something to do, and something for it. No streak: a day that was missed costs nothing, and a gift that nobody
/// fetched comes by letter when the week is over.
/// </summary>
sealed class EveryDay : Feature
{
    const GotServerRewardType Claim = GotServerRewardType.Def_RewardType_ActLoginAwardAct;
    const int ComeBy = 8001, FillTheDay = 8002, WinDungeons = 8003, AnswerLetters = 8004, FellAGreatOne = 8005, RunErrands = 8006, Cook = 8007,
        Help = 8008;

    /// <summary>From Monday on.</summary>
    static readonly int[][] week =
    [
        [ComeBy, WinDungeons, AnswerLetters], [ComeBy, FellAGreatOne, RunErrands], [ComeBy, FillTheDay, Cook], [ComeBy, WinDungeons, Help],
        [ComeBy, AnswerLetters, RunErrands], [ComeBy, FillTheDay, FellAGreatOne, WinDungeons], [ComeBy, FillTheDay, AnswerLetters, Cook],
    ];

    /// <summary>How often, and what it brings until the world has reached that level.</summary>
    static readonly Dictionary<int, (int Times, (int Level, int Item, int Count)[] Gifts)> tasks = new()
    {
        [ComeBy] = (1, [(60, 3006, 2), (120, 3112, 2), (9999, 3117, 3)]),
        [FillTheDay] = (1, [(60, 2102, 5), (120, 2102, 8), (9999, 2102, 10)]),
        [WinDungeons] = (2, [(60, 3021, 10), (120, 3022, 2), (9999, 3022, 4)]),
        [AnswerLetters] = (10, [(60, 3012, 1), (120, 3130, 1), (9999, 3131, 1)]),
        [FellAGreatOne] = (1, [(60, 2301, 1), (120, 2302, 1), (9999, 2303, 1)]),
        [RunErrands] = (5, [(60, 3237, 3), (120, 3238, 2), (9999, 3239, 2)]),
        [Cook] = (1, [(60, 8209, 2), (120, 8203, 2), (9999, 8204, 3)]),
        [Help] = (1, [(60, 3010, 2), (120, 3011, 3), (9999, 3235, 1)]),
    };

    sealed class Done { public int Times; public bool Taken; }
    sealed class Week
    {
        public DateTime Begun;
        public int World;
        /// <summary>By day, then by task.</summary>
        public Dictionary<int, Dictionary<int, Done>> Days = [];
    }

    Campaigns.Span Now => World.Get<Campaigns>().Of(Operation.LoginReward);
    int Today => (Clocks.Device.Date - (Now.First ?? Clocks.Device.Date)).Days;
    bool IsFor(Hero hero) => World.Get<Campaigns>().IsOn(Operation.LoginReward, hero);

    /// <summary>This week's; what lies there from the last one rides after him.</summary>
    Week Of(Hero hero)
    {
        var week = hero.Keep<Week>();
        if (week.Begun == Now.First) return week;
        var left = week.Days.Values.SelectMany(static day => day).Where(static one => !one.Value.Taken && one.Value.Times >= tasks[one.Key].Times)
            .Select(one => GiftOf(one.Key, week.World)).ToArray();
        (week.Begun, week.World, week.Days) = (Now.First ?? default, World.Accounts.Heroes.Max(static one => one.Level), []);
        if (left.Length > 0) World.Get<Post>().Send(hero, "SecondTry", left);
        return week;
    }

    static Gift GiftOf(int task, int world) => tasks[task].Gifts.First(gift => gift.Level > world) is var one ? new(one.Item, one.Count) : default;

    static int[] TasksOf(int day) => week[day % week.Length];

    static Done Find(Week all, int day, int task)
    {
        if (!all.Days.TryGetValue(day, out var tasks)) all.Days[day] = tasks = [];
        return tasks.TryGetValue(task, out var done) ? done : tasks[task] = new();
    }

    /// <summary>The days and what they want, for the clients.</summary>
    internal static HAA0C_tagMCActLoginAwardInfo Describe(int days, int world) => new()
    {
        DayInfoList = [.. Enumerable.Range(0, days).Select(day => new HAA0C_tagMCActLoginAwardInfo.tagMCActLoginAwardDayInfo
        {
            TemplateList = Array.ConvertAll(TasksOf(day), static task => (ushort)task), WorldLV = (ushort)world,
        })],
        ActionInfo = [.. tasks.Select(static task => new HAA0C_tagMCActLoginAwardInfo.tagMCActLoginAwardAction
        {
            TemplateID = (uint)task.Key, ActionType = (ushort)(task.Key - ComeBy + 1), TotalTimes = (uint)task.Value.Times,
            SingleTimes = (uint)task.Value.Times,
            ItemInfo = new JObject(task.Value.Gifts.Select(static gift =>
                new JProperty($"{gift.Level}", new JArray { new JArray(gift.Item, gift.Count, 0) }))).ToString(Newtonsoft.Json.Formatting.None),
        })],
    };

    internal int WorldOf(Hero hero) => Of(hero).World;

    public override void AtLogin(Hero hero) => Begin(hero);
    public override void Grown(Hero hero) => Begin(hero);
    public override void Dawns(Hero hero) => Begin(hero);

    /// <summary>Who is here has come by.</summary>
    void Begin(Hero hero) { if (IsFor(hero)) Count(hero, ComeBy); }

    internal void Count(Hero hero, int task, int times = 1)
    {
        if (!IsFor(hero)) return;
        if (TasksOf(Today).Contains(task) && Find(Of(hero), Today, task) is var done) done.Times = Math.Min(tasks[task].Times, done.Times + times);
        Tell(hero);
    }

    public override void Did(Hero hero, Deed deed, int times, int what)
    {
        int task = deed switch
        {
            Deed.FilledDay => FillTheDay, Deed.WonHalls => WinDungeons, Deed.AnsweredLetter => AnswerLetters, Deed.FelledGreat => FellAGreatOne,
            Deed.RanErrand => RunErrands, Deed.Composed => Cook, Deed.Helped => Help, _ => 0,
        };
        if (task != 0) Count(hero, task, times);
    }

    void Tell(Hero hero) => hero.Send(new HAA0D_tagMCActLoginAwardPlayerInfo
    {
        DayInfoList = [.. Enumerable.Range(0, Today + 1).Select(day => new HAA0D_tagMCActLoginAwardPlayerInfo.tagMCActLoginAwardDayPlayerInfo
        {
            DayIndex = (uint)day,
            TaskList = [.. TasksOf(day).Select(task => (Task: task, Done: Find(Of(hero), day, task)))
                .Select(static one => new HAA0D_tagMCActLoginAwardPlayerInfo.tagMCActLoginAwardTaskInfo
            {
                TemplateID = (ushort)one.Task, CurTimes = (ushort)one.Done.Times, GotTimes = (ushort)(one.Done.Taken ? 1 : 0),
            })],
        })],
    });

    void Answer(Hero hero, CA504_tagCMPlayerGetReward ask)
    {
        if (ask.RewardType != (byte)Claim || !IsFor(hero) || ask.DataEx > Today || !Numbers.TryRead(ask.DataExStr, out int task)) return;
        int day = (int)ask.DataEx;
        if (!TasksOf(day).Contains(task) || Find(Of(hero), day, task) is not { Taken: false } done || done.Times < tasks[task].Times) return;
        done.Taken = true;
        World.Get<Post>().Hand(hero, [GiftOf(task, Of(hero).World)]);
        Tell(hero);
    }
}
