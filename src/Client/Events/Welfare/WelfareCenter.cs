using Vexal.UI;

/// <summary>Gifts that wait for a hero, whatever he does: the page with something to take opens first.</summary>
public class WelfareCenter : Singleton<WelfareCenter>
{
    internal const int SignIn = 0, Wishes = 1, MonthOfParcels = 2, WeekOfParcels = 3, Days = 5, Levels = 6, GiftCodes = 7;

    /// <summary>The tabs among which it chooses, in the order in which they count.</summary>
    static readonly int[] pages = [SignIn, Wishes, Days, Levels];

    static InSevenDayModel FirstDays => InSevenDayModel.Instance;

    /// <summary>The first week is over, and nothing of it is left.</summary>
    internal static bool HasFirstDays =>
        FuncOpen.Instance.IsFuncOpen(InSevenDayModel.Function)
            && (FirstDays.redPointStre1.state != RedPointState.None || FirstDays.RewardForDic.ContainsValue(InSevenDayModel.NotYet));

    internal static int Page => pages[Instance.GetWelfareFuncOrder()];

    public void OpenWelfare() => WindowCenter.Instance.Open<WelfareWin>(false, Page);

    static bool Waits(Redpoint dot) => dot.state == RedPointState.GetReward;

    /// <summary>The first with something to take, else the first that is open at all.</summary>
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
