namespace PracticeWorld.Features;

/// <summary>
/// The boss festival. Tasks of all players add points, and with enough points a boss comes to the village. Each task also gives the player gifts.
/// Unclaimed gifts are sent by mail after the festival.
/// </summary>
sealed partial class BossReborn() : Campaign(Operation.BossReborn, 45)
{
    const GotServerRewardType Claim = GotServerRewardType.Def_RewardType_BossReborn;
    const int PointsPerBoss = 150, MaxBosses = 10, MaxStartPoints = 90;
    const double SecondsPerNpcPoint = 60, UpdateSeconds = 0.25;
    const int WorldBossTask = 1, PersonalBossTask = 2, DemonJarTask = 3, LetterTask = 4, Dungeon = 5, FestivalBossTask = 6;

    /// <param name="Single">How often the task must be done for one gift.</param>
    /// <param name="Total">How often it counts in all.</param>
    /// <param name="Points">Points for all players each time.</param>
    sealed record FestivalTask(int Single, int Total, int Points, params Gift[] Gifts);

    static readonly Dictionary<int, FestivalTask> tasks = new()
    {
        [WorldBossTask] = new(2, 10, 10, new(2301), new(2102, 2)), [PersonalBossTask] = new(2, 4, 10, new(3022, 2), new(2102, 2)),
        [DemonJarTask] = new(2, 6, 10, new(3238, 2), new(2102, 2)), [LetterTask] = new(5, 40, 2, [new(3130)]), [Dungeon] = new(2, 12, 10, [new(3232, 2)]),
        [FestivalBossTask] = new(1, 4, 0, new(2302), new(2102, 5)),
    };

    sealed class TaskProgress { public int Times, Taken; }

    sealed class HeroProgress
    {
        public DateTime? Since;
        public Dictionary<int, TaskProgress> Chores = [];
    }

    /// <summary>
    /// Progress of the whole server: the points for the next boss, how many bosses have appeared (<c>Came</c>), and whether one is in the village
    /// now (<c>Here</c>).
    /// </summary>
    sealed class WorldProgress
    {
        public DateTime? Since;
        public int Points, Came;
        public bool Here;
    }

    double nextNpcPoint, nextUpdate;

    /// <summary>Progress of the current festival. It starts with some points, as if players had begun on the first morning.</summary>
    WorldProgress Now
    {
        get
        {
            var (table, first) = (World.Saved<WorldProgress>(), CurrentRun is { IsOn: true } days ? days.First : null);
            if (table.Since == first) return table;
            (table.Since, table.Came, table.Here) = (first, 0, false);
            table.Points = first is { } day ? Math.Clamp((int)(Clocks.Device - day).TotalMinutes, 0, MaxStartPoints) : 0;
            return table;
        }
    }

    /// <summary>The hero's tasks in this festival. Unclaimed gifts of the last one are sent by mail.</summary>
    HeroProgress GetProgress(Hero hero)
    {
        var share = hero.Saved<HeroProgress>();
        if (share.Since == CurrentRun.First) return share;
        var left = share.Chores.Where(static one => tasks.ContainsKey(one.Key))
            .SelectMany(static one => GetUnclaimedGifts(one.Key, one.Value)).ToArray();
        (share.Since, share.Chores) = (CurrentRun.First, []);
        if (left.Length > 0) World.Get<Mail>().Send(hero, "Feast_Over", left);
        return share;
    }

    static IEnumerable<Gift> GetUnclaimedGifts(int chore, TaskProgress done) =>
        Enumerable.Repeat(tasks[chore].Gifts, (done.Times - done.Taken) / tasks[chore].Single).SelectMany(static gifts => gifts)
            .GroupBy(static gift => gift.Item).Select(static same => new Gift(same.Key, same.Sum(static gift => gift.Count)));

    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => new HAB04_tagMCBossRebornInfo
    {
        StartDate = span.From, EndtDate = span.To, LimitLV = span.LimitLV,
        TaskInfo = [.. tasks.Select(static one => new HAB04_tagMCBossRebornInfo.tagMCBossRebornTaskInfo
        {
            TaskID = (byte)one.Key, TotalTimes = (byte)one.Value.Total, SingleTimes = (byte)one.Value.Single,
            AwardItem = [.. one.Value.Gifts.Select(static gift =>
                new HAB04_tagMCBossRebornInfo.tagMCBossRebornAwardItem { ItemID = (uint)gift.Item, ItemCount = (ushort)gift.Count })],
        })],
    };

    public override void OnLogin(Hero hero)
    {
        SendTasks(hero, tasks.Keys);
        SendPoints(hero);
        SendBossState(hero);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    void SendTasks(Hero hero, IEnumerable<int> some) => hero.Send(new HAB03_tagMCBossRebornPlayerInfo
    {
        DataList = [.. some.Select(chore => (Chore: chore, Done: GetTask(hero, chore)))
            .Select(static one => new HAB03_tagMCBossRebornPlayerInfo.tagMCBossRebornData
        {
            ActID = (byte)one.Chore, CurTimes = (ushort)one.Done.Times, GotTimes = (ushort)one.Done.Taken,
        })],
    });

    void SendPoints(Hero hero) => hero.Send(new HAC08_tagGCBossRebornPoint
    {
        Point = (uint)Now.Points, TotalPoint = PointsPerBoss, RebornCnt = (ushort)Now.Came, TotalRebornCnt = MaxBosses,
    });

    TaskProgress GetTask(Hero hero, int chore) =>
        GetProgress(hero).Chores.TryGetValue(chore, out var done) ? done : GetProgress(hero).Chores[chore] = new();

    public override void OnActivity(Hero hero, HeroActivity deed, int times, int what) => Count(hero, deed switch
    {
        HeroActivity.AnsweredLetter => LetterTask,
        HeroActivity.WonDungeon => Dungeon,
        HeroActivity.FelledGreat when ServerTables<WorldBossConfig>.Get(what) is not null => WorldBossTask,
        HeroActivity.FelledGreat when ServerTables<PersonalBossConfig>.Get(what) is not null => PersonalBossTask,
        HeroActivity.FelledGreat when ServerTables<DemonJarConfig>.Get(what) is not null => DemonJarTask,
        _ => 0,
    }, times);

    /// <summary>Counts a task up to its maximum. Further repetitions give neither gifts nor points.</summary>
    void Count(Hero hero, int chore, int times)
    {
        if (chore == 0 || !IsOnFor(hero)) return;
        var done = GetTask(hero, chore);
        times = Math.Min(times, tasks[chore].Total - done.Times);
        if (times <= 0) return;
        done.Times += times;
        SendTasks(hero, [chore]);
        Add(times * tasks[chore].Points);
    }

    void Add(int points)
    {
        if (points <= 0 || Now.Came >= MaxBosses) return;
        Now.Points = Math.Min(PointsPerBoss, Now.Points + points);
        AnnounceBoss();
        foreach (var hero in World.OnlineHeroes) SendPoints(hero);
    }

    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        if (request.RewardType != (byte)Claim || !IsOnFor(hero)
            || !tasks.TryGetValue((int)Math.Min(request.DataEx, int.MaxValue), out var chore)) return;
        var done = GetTask(hero, (int)request.DataEx);
        if (done.Times - done.Taken < chore.Single) return;
        done.Taken += chore.Single;
        World.Get<Mail>().GiveOrMail(hero, chore.Gifts);
        SendTasks(hero, [(int)request.DataEx]);
    }

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        if (now < nextUpdate) return;
        nextUpdate = now + UpdateSeconds;
        bool held = CurrentRun.IsOn;
        if (held && now >= nextNpcPoint && World.Heroes.Any())
        {
            nextNpcPoint = now + SecondsPerNpcPoint;
            Add(1);
        }
        if (held && Now.Here) UpdateBoss(now);
        else if (bossObjectId != 0) EndFight();
    }
}
