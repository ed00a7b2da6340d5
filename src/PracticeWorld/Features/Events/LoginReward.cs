using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>Daily tasks with rewards, different for each day of the week.</summary>
sealed class LoginReward() : TaskDays(Operation.LoginReward, 12)
{
    const int LoginTask = 8001, DayPointsTask = 8002, DungeonTask = 8003, LetterTask = 8004, BossTask = 8005, ErrandTask = 8006, CookingTask = 8007,
        HelpTask = 8008;

    /// <summary>Task ids for each day, from Monday on.</summary>
    static readonly int[][] week =
    [
        [LoginTask, DungeonTask, LetterTask], [LoginTask, BossTask, ErrandTask], [LoginTask, DayPointsTask, CookingTask],
        [LoginTask, DungeonTask, HelpTask],
        [LoginTask, LetterTask, ErrandTask], [LoginTask, DayPointsTask, BossTask, DungeonTask], [LoginTask, DayPointsTask, LetterTask, CookingTask],
    ];

    /// <summary>By task: how often it must be done, and its reward up to each world level.</summary>
    static readonly Dictionary<int, (int Times, (int Level, int Item, int Count)[] Gifts)> tasks = new()
    {
        [LoginTask] = (1, [(60, 3006, 2), (120, 3112, 2), (9999, 3117, 3)]),
        [DayPointsTask] = (100, [(60, 2102, 5), (120, 2102, 8), (9999, 2102, 10)]),
        [DungeonTask] = (2, [(60, 3021, 10), (120, 3022, 2), (9999, 3022, 4)]),
        [LetterTask] = (10, [(60, 3012, 1), (120, 3130, 1), (9999, 3131, 1)]),
        [BossTask] = (1, [(60, 2301, 1), (120, 2302, 1), (9999, 2303, 1)]),
        [ErrandTask] = (5, [(60, 3237, 3), (120, 3238, 2), (9999, 3239, 2)]),
        [CookingTask] = (1, [(60, 8209, 2), (120, 8203, 2), (9999, 8204, 3)]),
        [HelpTask] = (1, [(60, 3010, 2), (120, 3011, 3), (9999, 3235, 1)]),
    };

    static Gift GetGift(int task, int worldLevel) =>
        tasks[task].Gifts.First(gift => gift.Level > worldLevel) is var one ? new(one.Item, one.Count) : default;

    protected override IReadOnlyList<Plan> GetPlans(CampaignProgress progress) => Array.ConvertAll(week, day =>
        new Plan(Array.ConvertAll(day,
        task => new Task(task, (Count)(task - LoginTask + 1), tasks[task].Times, 0, GetGift(task, progress.World))), []));

    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => new HAA0C_tagMCActLoginAwardInfo
    {
        StartDate = span.From, EndtDate = span.To, LimitLV = span.LimitLV, IsDayReset = 1,
        DayInfoList = span.EachDay(day => new HAA0C_tagMCActLoginAwardInfo.tagMCActLoginAwardDayInfo
        {
            TemplateList = Array.ConvertAll(week[day % week.Length], static task => (ushort)task), WorldLV = (ushort)GetProgress(hero).World,
        }),
        ActionInfo = [.. tasks.Select(static task => new HAA0C_tagMCActLoginAwardInfo.tagMCActLoginAwardAction
        {
            TemplateID = (uint)task.Key, ActionType = (ushort)(task.Key - LoginTask + 1), TotalTimes = (uint)task.Value.Times,
            SingleTimes = (uint)task.Value.Times,
            ItemInfo = new JObject(task.Value.Gifts.Select(static gift =>
                new JProperty($"{gift.Level}", new JArray { new JArray(gift.Item, gift.Count, 0) }))).ToString(Newtonsoft.Json.Formatting.None),
        })],
    };

    /// <summary>Sends all seven days, because the client would keep those of last week otherwise.</summary>
    protected override GameNetPackBasic CreateProgressRecord(CampaignProgress progress) => new HAA0D_tagMCActLoginAwardPlayerInfo
    {
        DayInfoList = [.. week.Select((tasks, day) => new HAA0D_tagMCActLoginAwardPlayerInfo.tagMCActLoginAwardDayPlayerInfo
        {
            DayIndex = (uint)day,
            TaskList = [.. tasks.Select(task => (Task: task, Done: GetTaskProgress(GetDayProgress(progress, day), task)))
                .Select(static one => new HAA0D_tagMCActLoginAwardPlayerInfo.tagMCActLoginAwardTaskInfo
            {
                TemplateID = (ushort)one.Task, CurTimes = (ushort)one.Done.Times, GotTimes = (ushort)(one.Done.Taken ? 1 : 0),
            })],
        })],
    };

    protected override bool IsTaskClaim(CA504_tagCMPlayerGetReward request) =>
        request.RewardType == (byte)GotServerRewardType.Def_RewardType_ActLoginAwardAct;
}
