using System.Text.Json.Serialization;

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
    const int WorldBossTask = 1, PersonalBossTask = 2, DemonJarTask = 3, LetterTask = 4, DungeonTask = 5, FestivalBossTask = 6;

    /// <param name="Single">How often the task must be done for one gift.</param>
    /// <param name="Total">How often it counts in all.</param>
    /// <param name="Points">Points for all players each time.</param>
    sealed record FestivalTask(int Single, int Total, int Points, params Gift[] Gifts);

    static readonly Dictionary<int, FestivalTask> tasks = new()
    {
        [WorldBossTask] = new(2, 10, 10, new(2301), new(2102, 2)), [PersonalBossTask] = new(2, 4, 10, new(3022, 2), new(2102, 2)),
        [DemonJarTask] = new(2, 6, 10, new(3238, 2), new(2102, 2)), [LetterTask] = new(5, 40, 2, [new(3130)]),
            [DungeonTask] = new(2, 12, 10, [new(3232, 2)]),
        [FestivalBossTask] = new(1, 4, 0, new(2302), new(2102, 5)),
    };

    sealed class TaskProgress { public int Times, Taken; }

    sealed class HeroProgress
    {
        public DateTime? Since;
        [JsonPropertyName("Chores")] public Dictionary<int, TaskProgress> Tasks = [];
    }

    /// <summary>
    /// Progress of the whole server: the points for the next boss, how many bosses have appeared, and whether one is in the village
    /// now.
    /// </summary>
    sealed class WorldProgress
    {
        public DateTime? Since;
        public int Points;
        [JsonPropertyName("Came")] public int BossCount;
        [JsonPropertyName("Here")] public bool IsBossHere;
    }

    double nextNpcPoint, nextUpdate;

    /// <summary>Progress of the current festival. It starts with some points, as if players had begun on the first morning.</summary>
    WorldProgress CurrentProgress
    {
        get
        {
            var (progress, first) = (World.Saved<WorldProgress>(), CurrentRun is { IsOn: true } days ? days.First : null);
            if (progress.Since == first) return progress;
            (progress.Since, progress.BossCount, progress.IsBossHere) = (first, 0, false);
            progress.Points = first is { } day ? Math.Clamp((int)(Clocks.Now - day).TotalMinutes, 0, MaxStartPoints) : 0;
            return progress;
        }
    }

    /// <summary>The hero's tasks in this festival. Unclaimed gifts of the last one are sent by mail.</summary>
    HeroProgress GetProgress(Hero hero)
    {
        var progress = hero.Saved<HeroProgress>();
        if (progress.Since == CurrentRun.First) return progress;
        var unclaimed = progress.Tasks.Where(static one => tasks.ContainsKey(one.Key))
            .SelectMany(static one => GetUnclaimedGifts(one.Key, one.Value)).ToArray();
        (progress.Since, progress.Tasks) = (CurrentRun.First, []);
        if (unclaimed.Length > 0) World.Get<Mail>().Send(hero, "Feast_Over", unclaimed);
        return progress;
    }

    static IEnumerable<Gift> GetUnclaimedGifts(int taskId, TaskProgress progress) =>
        Enumerable.Repeat(tasks[taskId].Gifts, (progress.Times - progress.Taken) / tasks[taskId].Single).SelectMany(static gifts => gifts)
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

    void SendTasks(Hero hero, IEnumerable<int> taskIds) => hero.Send(new HAB03_tagMCBossRebornPlayerInfo
    {
        DataList = [.. taskIds.Select(taskId => (Chore: taskId, Done: GetTask(hero, taskId)))
            .Select(static one => new HAB03_tagMCBossRebornPlayerInfo.tagMCBossRebornData
        {
            ActID = (byte)one.Chore, CurTimes = (ushort)one.Done.Times, GotTimes = (ushort)one.Done.Taken,
        })],
    });

    void SendPoints(Hero hero) => hero.Send(new HAC08_tagGCBossRebornPoint
    {
        Point = (uint)CurrentProgress.Points, TotalPoint = PointsPerBoss, RebornCnt = (ushort)CurrentProgress.BossCount, TotalRebornCnt = MaxBosses,
    });

    TaskProgress GetTask(Hero hero, int taskId) =>
        GetProgress(hero).Tasks.TryGetValue(taskId, out var progress) ? progress : GetProgress(hero).Tasks[taskId] = new();

    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId) => CountTask(hero, activity switch
    {
        HeroActivity.AnsweredLetter => LetterTask,
        HeroActivity.WonDungeon => DungeonTask,
        HeroActivity.KilledBoss when ServerTables<WorldBossConfig>.Get(targetId) is not null => WorldBossTask,
        HeroActivity.KilledBoss when ServerTables<PersonalBossConfig>.Get(targetId) is not null => PersonalBossTask,
        HeroActivity.KilledBoss when ServerTables<DemonJarConfig>.Get(targetId) is not null => DemonJarTask,
        _ => 0,
    }, times);

    /// <summary>Counts a task up to its maximum. Further repetitions give neither gifts nor points.</summary>
    void CountTask(Hero hero, int taskId, int times)
    {
        if (taskId == 0 || !IsOnFor(hero)) return;
        var progress = GetTask(hero, taskId);
        times = Math.Min(times, tasks[taskId].Total - progress.Times);
        if (times <= 0) return;
        progress.Times += times;
        SendTasks(hero, [taskId]);
        AddPoints(times * tasks[taskId].Points);
    }

    void AddPoints(int points)
    {
        if (points <= 0 || CurrentProgress.BossCount >= MaxBosses) return;
        CurrentProgress.Points = Math.Min(PointsPerBoss, CurrentProgress.Points + points);
        AnnounceBoss();
        foreach (var hero in World.OnlineHeroes) SendPoints(hero);
    }

    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        if (request.RewardType != (byte)Claim || !IsOnFor(hero)
            || !tasks.TryGetValue((int)Math.Min(request.DataEx, int.MaxValue), out var taskId)) return;
        var progress = GetTask(hero, (int)request.DataEx);
        if (progress.Times - progress.Taken < taskId.Single) return;
        progress.Taken += taskId.Single;
        World.Get<Mail>().GiveOrMail(hero, taskId.Gifts);
        SendTasks(hero, [(int)request.DataEx]);
    }

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        if (now < nextUpdate) return;
        nextUpdate = now + UpdateSeconds;
        bool isOn = CurrentRun.IsOn;
        if (isOn && now >= nextNpcPoint && World.Heroes.Any())
        {
            nextNpcPoint = now + SecondsPerNpcPoint;
            AddPoints(1);
        }
        if (isOn && CurrentProgress.IsBossHere) UpdateBoss(now);
        else if (bossObjectId != 0) EndFight();
    }
}
