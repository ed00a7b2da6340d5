namespace Vexal.UI;

/// <summary>
/// Event for the first week of a server. It calculates its own times, because its last day ends at the reset hour and not at midnight.
/// </summary>
public class OpenServiceAchievementModel() : PartyModel(Operation.OpenServiceAchievement, 1, GotServerRewardType.Def_RewardType_WeekPartyAct,
    GotServerRewardType.Def_RewardType_WeekPartyPoint)
{
    const int LastDayIndex = 6;

    public readonly Redpoint redPointStre = new(MainRedDot.RedPoint_UpFuncBase, Redpoint_key);
    bool isOpenNow;

    static DateTime Now => TimeUtility.ServerNow;

    /// <summary>Start and end of the event; null if the server has stopped it.</summary>
    (DateTime From, DateTime To, OperationBase Record)? Period
    {
        get
        {
            if (!Campaigns.TryGetOperationTime(Kind, out var record) || !record.startDate.IsValid || !record.endDate.IsValid) return null;
            int startSeconds = record.resetType == 0 ? 0 : OperationBase.DayResetHour * 3600;
            return (record.startDate.AddSeconds(startSeconds), record.endDate.AddSeconds(startSeconds), record);
        }
    }

    /// <summary>True while the event is announced, or running and the hero's level is high enough.</summary>
    public override bool IsOpen =>
        IsPreviewTime() || Period is { } period && PlayerDatas.Instance.baseData.LV >= LimitLV && period.From <= Now && Now < period.To;
    public override bool IsPreview => IsPreviewTime();
    public override bool CanClaim => IsOpen;

    public bool IsPreviewTime() => Period is { } period && period.From.AddMinutes(-period.Record.inAdvanceMinute) <= Now && Now < period.From;

    public override IDayTask? GetTask(int id) => WeekPartyConfig.Get(id);
    public override string? GetAwardName(int gift) => WeekPartyPointConfig.Get(gift)?.name;

    public override void Init()
    {
        base.Init();
        GlobalTimeEvent.Instance.secondEvent += CheckChanges;
    }

    void CheckChanges()
    {
        if (IsOpen != isOpenNow)
        {
            isOpenNow = IsOpen;
            OnStateChanged();
        }
        int day = DayNow;
        GetDayNow();
        if (DayNow == day) return;
        UpdateRedpoint();
        RaiseUpdate();
    }

    /// <summary>After the end of the event the last day stays selected.</summary>
    public override void GetDayNow()
    {
        if (Period is not { } period) return;
        int day = Math.Max(0, (int)(Now - period.From).TotalDays);
        if (day <= LastDayIndex) DayNow = day;
    }

    /// <summary>Sorted by the needed points, because the server's bits for claimed rewards follow that order.</summary>
    public override IReadOnlyList<WeekPartyItemClass> GetDayAwards(int day) => [.. base.GetDayAwards(day).OrderBy(static gift => gift.NeedPoint)];

    public void WeekPartyInfo(HAA0A_tagMCWeekPartyInfo record) => ReadPlan(record);
    public void WeekPartyPlayerInfo(HAA0B_tagMCWeekPartyPlayerInfo record) => ReadProgress(record);

    public override bool IsJumpOpen()
    {
        if (LimitLV == 0) SysNotifyMgr.Instance.ShowTip("OutofActivityTime");
        else if (PlayerDatas.Instance.baseData.LV < LimitLV) SysNotifyMgr.Instance.ShowTip("NotEenoughGrade", LimitLV);
        else return IsOpen;
        return false;
    }
}
