using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>Days with something to do: what the server wants of each, how far the hero is, and what waits for him.</summary>
public class LoginRewardModel : Model, IOpenServerActivity, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int FuncOrder = 21, Redpoint_key = 20921, DayPoints = 209210, MostDays = 7, NoLevel = 10000;

    public OrderedDictionary<int, WeekPartyDayClass> LoginAwardDayDic { get; } = [];
    public OrderedDictionary<int, WeekPartyActionClass> LoginAwardDic { get; } = [];
    /// <summary>How far the world had come on each day: the gifts go by that.</summary>
    public OrderedDictionary<int, int> WorldLvDic { get; } = [];
    public OrderedDictionary<int, WeekPartyDayInfoClass> LoginAwardInfoDic { get; } = [];
    public OrderedDictionary<int, Redpoint> RedPointDic { get; } = [];
    public Redpoint redPointStre { get; } = new(209, Redpoint_key);

    public int DayNow { get; private set; }
    /// <summary>The day that the window shows.</summary>
    public int SelectedNow { get; set; }
    public int LimitLV { get; private set; }

    public event Action? LoginAwardInfoUpdate;
    public event Action<int>? onStateUpdate;

    static OperationTimeHepler Campaigns => OperationTimeHepler.Instance;

    public bool IsOpen => Campaigns.SatisfyOpenCondition(Operation.LoginReward);
    public bool IsAdvance => Campaigns.SatisfyAdvanceCondition(Operation.LoginReward);
    public bool priorityOpen => redPointStre.state is RedPointState.GetReward or RedPointState.Simple;
    public bool IsOpenFeatures() => IsOpen || IsAdvance;

    public bool IsJumpOpen()
    {
        if (!IsOpenFeatures()) SysNotifyMgr.Instance.ShowTip("OutofActivityTime");
        return IsOpenFeatures();
    }

    public override void Init()
    {
        OpenServerActivityCenter.Instance.Register(FuncOrder, this);
        Campaigns.operationEndEvent += operationEndEvent;
        Campaigns.operationStartEvent += operationStartEvent;
        Campaigns.dayResetEvent += dayResetEvent;
    }

    public override void UnInit()
    {
        Campaigns.operationEndEvent -= operationEndEvent;
        Campaigns.operationStartEvent -= operationStartEvent;
        Campaigns.dayResetEvent -= dayResetEvent;
    }

    public void OnBeforePlayerDataInitialize()
    {
        LoginAwardInfoDic.Clear();
        LoginAwardDayDic.Clear();
        LoginAwardDic.Clear();
        WorldLvDic.Clear();
    }

    public void OnPlayerLoginOk() => Refresh();

    void operationEndEvent(Operation type, int state)
    {
        if (type == Operation.LoginReward && state == 0) Signals.RaiseEach(onStateUpdate, FuncOrder);
    }

    void operationStartEvent(Operation type, int state)
    {
        if (type != Operation.LoginReward) return;
        Refresh();
        if (state == 0) Signals.RaiseEach(onStateUpdate, FuncOrder);
    }

    void dayResetEvent(int resetType)
    {
        if (!Campaigns.TryGetOperationTime(Operation.LoginReward, out var record) || record.resetType != resetType) return;
        Refresh();
        Signals.RaiseEach(onStateUpdate, FuncOrder);
    }

    void Refresh()
    {
        GetDay();
        SetRedPoint();
    }

    /// <summary>A day keeps the level of the world that it began with.</summary>
    public void LoginAwardInfo(HAA0C_tagMCActLoginAwardInfo info)
    {
        LimitLV = info.LimitLV;
        foreach (var (index, day) in (info.DayInfoList ?? []).Index())
        {
            WorldLvDic.TryAdd(index, day.WorldLV);
            LoginAwardDayDic[index] = new() { TemplateList = Array.ConvertAll(day.TemplateList ?? [], static id => (int)id) };
        }
        foreach (var task in info.ActionInfo ?? [])
            LoginAwardDic[(int)task.TemplateID] = new()
            {
                TemplateID = (int)task.TemplateID, ActionType = task.ActionType, TotalTimes = (int)task.TotalTimes,
                SingleTimes = (int)task.SingleTimes, ItemJson = task.ItemInfo ?? "",
            };
    }

    public void LoginAwardPlayerInfo(HAA0D_tagMCActLoginAwardPlayerInfo info)
    {
        foreach (var day in info.DayInfoList ?? [])
        {
            int index = (int)day.DayIndex;
            if (!LoginAwardInfoDic.TryGetValue(index, out var known)) LoginAwardInfoDic[index] = known = new() { DayIndex = index };
            foreach (var task in day.TaskList ?? [])
            {
                var done = known.ActionType.Find(one => one.TemplateID == task.TemplateID);
                if (done is null) known.ActionType.Add(done = new() { TemplateID = task.TemplateID });
                (done.CurTimes, done.GotTimes) = (task.CurTimes, task.GotTimes);
            }
        }
        Refresh();
        Signals.RaiseEach(LoginAwardInfoUpdate);
    }

    ActionTypeClass? Done(int day, int id) => LoginAwardInfoDic.GetValueOrDefault(day)?.ActionType.FindLast(one => one.TemplateID == id);

    /// <summary>How many gifts he has taken for it.</summary>
    public int GetRewardNumber(int Day, int ID) => Done(Day, ID)?.GotTimes ?? 0;
    /// <summary>How often he has done it.</summary>
    public int GetCarryOutNum(int Day, int ID) => Done(Day, ID)?.CurTimes ?? 0;

    /// <summary>He has done enough for one more gift; gifts that he has taken count as done once each.</summary>
    public bool IsClaimable(int day, int id) =>
        LoginAwardDic.GetValueOrDefault(id) is { SingleTimes: > 0 } task && GetCarryOutNum(day, id) - GetRewardNumber(day, id) >= task.SingleTimes;

    public bool IsFinished(int day, int id) => GetRewardNumber(day, id) is > 0 and var got && got >= LoginAwardDic.GetValueOrDefault(id)?.Gifts;

    /// <summary>Never beyond the last day that the server has told of.</summary>
    public void GetDay()
    {
        if (!Campaigns.TryGetOperation<EventDaysTime>(Operation.LoginReward, out var record)) return;
        int day = record.GetInDayNow(), told = LoginAwardInfoDic.Count;
        if (told > 0 && day >= 0) DayNow = Math.Min(day, told - 1);
        else if (told == 0 && day <= 0) DayNow = 0;
    }

    void SetRedPoint()
    {
        foreach (int day in LoginAwardInfoDic.Keys)
            if (day < MostDays && !RedPointDic.ContainsKey(day)) RedPointDic[day] = new(Redpoint_key, DayPoints + day);
        foreach (var (day, point) in RedPointDic)
            point.state = LoginAwardInfoDic.ContainsKey(day)
                && LoginAwardDayDic.GetValueOrDefault(day)?.TemplateList.Any(id => IsClaimable(day, id) && !IsFinished(day, id)) == true
                ? RedPointState.GetReward : RedPointState.None;
    }

    /// <summary>The gifts for the next higher level of the world.</summary>
    public WeekPartyItemClass[] GetLoginrewardItemList(int index, string jsonStr)
    {
        int level = WorldLvDic.GetValueOrDefault(index);
        if (RecordReading.TryParse(jsonStr) is not JObject levels) return [];
        var fitting = levels.Properties().Select(static one => (Level: Numbers.ReadOr<int>(one.Name), Things: one.Value.ToString()))
            .Where(one => one.Level > level && one.Level < NoLevel).MinBy(static one => one.Level);
        return [.. ItemCells.Read(fitting.Things).Select(static one => new WeekPartyItemClass(one.id, one.count, one.quality))];
    }

    public void SendLoginAwardInfo(int day, int temdayplateID) => GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward
    {
        RewardType = (byte)GotServerRewardType.Def_RewardType_ActLoginAwardAct, DataEx = (uint)day, DataExStr = $"{temdayplateID}",
    });
}
