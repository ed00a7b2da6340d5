namespace Vexal.UI;

/// <summary>The first week of a server. It keeps its own clock: its last day ends where the server says, not at midnight.</summary>
public class OpenServiceAchievementModel() : PartyModel(Operation.OpenServiceAchievement, 1, 11, GotServerRewardType.Def_RewardType_WeekPartyAct,
    GotServerRewardType.Def_RewardType_WeekPartyPoint)
{
    const int LastDay = 6;

    public readonly Redpoint redPointStre = new(MainRedDot.RedPoint_UpFuncBase, Redpoint_key);
    bool isOpenNow;

    static DateTime Now => TimeUtility.ServerNow;

    /// <summary>From the hour at which its first day begins to that of its last date. None when the server has stopped it.</summary>
    (DateTime From, DateTime To, OperationBase Record)? Run
    {
        get
        {
            if (!Campaigns.TryGetOperationTime(Kind, out var record) || !record.startDate.IsReal || !record.endDate.IsReal) return null;
            int begins = record.resetType == 0 ? 0 : OperationBase.DayResetHour * 3600;
            return (record.startDate.AddSeconds(begins), record.endDate.AddSeconds(begins), record);
        }
    }

    /// <summary>Announced, or on and for him.</summary>
    public override bool IsOpen =>
        IsPreviewTime() || Run is { } run && PlayerDatas.Instance.baseData.LV >= LimitLV && run.From <= Now && Now < run.To;
    public override bool IsPreview => IsPreviewTime();
    public override bool TakesClaims => IsOpen;

    public bool IsPreviewTime() => Run is { } run && run.From.AddMinutes(-run.Record.inAdvanceMinute) <= Now && Now < run.From;

    public override IDayTask? Told(int id) => WeekPartyConfig.Get(id);
    public override string? NameOf(int gift) => WeekPartyPointConfig.Get(gift)?.name;

    public override void Init()
    {
        base.Init();
        GlobalTimeEvent.Instance.secondEvent += Watch;
    }

    void Watch()
    {
        if (IsOpen != isOpenNow)
        {
            isOpenNow = IsOpen;
            Turn();
        }
        int day = DayNow;
        GetDayNow();
        if (DayNow == day) return;
        UpdateRedpoint();
        TellDays();
    }

    /// <summary>After the last day it stays that day.</summary>
    public override void GetDayNow()
    {
        if (Run is not { } run) return;
        int day = Math.Max(0, (int)(Now - run.From).TotalDays);
        if (day <= LastDay) DayNow = day;
    }

    /// <summary>By what they ask for: the server marks them in that order.</summary>
    public override IReadOnlyList<WeekPartyItemClass> GiftsOf(int day) => [.. base.GiftsOf(day).OrderBy(static gift => gift.NeedPoint)];

    public void WeekPartyInfo(HAA0A_tagMCWeekPartyInfo record) => HearPlan(record);
    public void WeekPartyPlayerInfo(HAA0B_tagMCWeekPartyPlayerInfo record) => HearDone(record);

    public override bool IsJumpOpen()
    {
        if (LimitLV == 0) SysNotifyMgr.Instance.ShowTip("OutofActivityTime");
        else if (PlayerDatas.Instance.baseData.LV < LimitLV) SysNotifyMgr.Instance.ShowTip("NotEenoughGrade");
        else return IsOpen;
        return false;
    }
}
