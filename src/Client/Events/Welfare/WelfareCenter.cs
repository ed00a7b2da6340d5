using Vexal.UI;

/// <summary>Gifts that wait for a hero, whatever he does: the page with something to take opens first.</summary>
public class WelfareCenter : Singleton<WelfareCenter>
{
    internal const int Wishes = 1, MonthOfParcels = 2, WeekOfParcels = 3, Days = 5, Levels = 6;

    static InSevenDayModel FirstDays => ModelCenter.Instance.GetModel<InSevenDayModel>();

    /// <summary>The first week is over, and nothing of it is left.</summary>
    internal static bool HasFirstDays =>
        FuncOpen.Instance.IsFuncOpen(InSevenDayModel.Function)
            && (FirstDays.redPointStre1.state != RedPointState.None || FirstDays.RewardForDic.ContainsValue(InSevenDayModel.NotYet));

    public void OpenWelfare() => WindowCenter.Instance.Open<WelfareWin>(false, Page);

    static bool Waits(Redpoint dot) => dot.state == RedPointState.GetReward;

    internal static int Page =>
        Waits(ModelCenter.Instance.GetModel<PrayerModel>().redpoint) ? Wishes
        : HasFirstDays && Waits(FirstDays.redPointStre1) ? Days
        : Waits(ModelCenter.Instance.GetModel<LevelGiftModel>().redpoint) || !HasFirstDays ? Levels
        : Days;
}
