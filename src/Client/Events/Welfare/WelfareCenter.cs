using Vexal.UI;

/// <summary>Selects the page with which the welfare window opens: the first one with a reward to claim.</summary>
public class WelfareCenter : Singleton<WelfareCenter>
{
    internal const int SignIn = 0, Wishes = 1, MonthOfParcels = 2, WeekOfParcels = 3, Days = 5, Levels = 6, GiftCodes = 7;

    /// <summary>Tabs that can have rewards to claim, most important first.</summary>
    static readonly int[] pages = [SignIn, Wishes, Days, Levels];

    static InSevenDayModel FirstDays => InSevenDayModel.Instance;

    /// <summary>True until the hero has reached all of the seven login days and claimed their rewards.</summary>
    internal static bool HasFirstDays =>
        FuncOpen.Instance.IsFuncOpen(InSevenDayModel.Function)
            && (FirstDays.redPointStre1.state != RedPointState.None || FirstDays.RewardForDic.ContainsValue(InSevenDayModel.NotYet));

    internal static int Page => pages[Instance.GetWelfareFuncOrder()];

    public void OpenWelfare() => WindowCenter.Instance.Open<WelfareWin>(false, Page);

    static bool Waits(Redpoint dot) => dot.state == RedPointState.GetReward;

    /// <summary>Index of the first tab with a reward to claim, else of the first open one.</summary>
    public int GetWelfareFuncOrder()
    {
        var functions = FuncOpen.Instance;
        bool signs = functions.IsFuncOpen(FuncIds.Welfare), wishes = functions.IsFuncOpen(FuncIds.Wishes) || functions.IsFuncOpen(FuncIds.Prayers);
        (bool IsThere, Redpoint Dot)[] all =
        [
            (signs, SignInModel.Instance.redpoint), (wishes, PrayerModel.Instance.redpoint),
            (HasFirstDays, FirstDays.redPointStre1), (true, LevelGiftModel.Instance.redpoint),
        ];
        int waiting = Array.FindIndex(all, static page => page.IsThere && Waits(page.Dot));
        return waiting >= 0 ? waiting : Array.FindIndex(all, static page => page.IsThere);
    }
}
