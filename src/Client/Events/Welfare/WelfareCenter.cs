using Vexal.UI;

/// <summary>Selects the page with which the welfare window opens: the first one with a reward to claim.</summary>
public class WelfareCenter : Singleton<WelfareCenter>
{
    internal const int SignInTab = 0, PrayerTab = 1, MonthInvestTab = 2, WeekInvestTab = 3, SevenDaysTab = 5, LevelGiftTab = 6, GiftCodeTab = 7;

    /// <summary>Tabs that can have rewards to claim, most important first.</summary>
    static readonly int[] pages = [SignInTab, PrayerTab, SevenDaysTab, LevelGiftTab];

    static InSevenDayModel SevenDayModel => InSevenDayModel.Instance;

    /// <summary>True until the hero has reached all of the seven login days and claimed their rewards.</summary>
    internal static bool HasSevenDays =>
        FuncOpen.Instance.IsFuncOpen(InSevenDayModel.Function)
            && (SevenDayModel.redPointStre1.state != RedPointState.None || SevenDayModel.RewardForDic.ContainsValue(InSevenDayModel.NotReached));

    internal static int Page => pages[Instance.GetWelfareFuncOrder()];

    public void OpenWelfare() => WindowCenter.Instance.Open<WelfareWin>(false, Page);

    static bool HasReward(Redpoint dot) => dot.state == RedPointState.GetReward;

    /// <summary>Index in <see cref="pages"/> of the first tab with a reward to claim, else of the first open one.</summary>
    public int GetWelfareFuncOrder()
    {
        var functions = FuncOpen.Instance;
        bool isSignInOpen = functions.IsFuncOpen(FuncIds.Welfare), isPrayerOpen = functions.IsFuncOpen(FuncIds.CopperPrayer)
            || functions.IsFuncOpen(FuncIds.ExpPrayer);
        // In the order of the array pages.
        (bool IsThere, Redpoint Dot)[] all =
        [
            (isSignInOpen, SignInModel.Instance.redpoint), (isPrayerOpen, PrayerModel.Instance.redpoint),
            (HasSevenDays, SevenDayModel.redPointStre1), (true, LevelGiftModel.Instance.redpoint),
        ];
        int index = Array.FindIndex(all, static page => page.IsThere && HasReward(page.Dot));
        return index >= 0 ? index : Array.FindIndex(all, static page => page.IsThere);
    }
}
