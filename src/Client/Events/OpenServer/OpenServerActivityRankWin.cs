namespace Vexal.UI;

/// <summary>Event window for the first days of a server, with the first kills of bosses and the rankings.</summary>
public class OpenServerActivityRankWin : OpenServerActivityWin
{
    internal static readonly int[] Orders = [BossFirstBloodModel.FuncOrder, OpenServerActivityCenter.RankTab];

    Label m_DaysLeft;

    static ImpactRankModel Races => ImpactRankModel.Instance;

    protected override IEnumerable<int> ListedTabs => Orders;
    protected override int TabRedPointBase => 25800;
    protected override int PageRedPointBase => 2580000;
    protected override bool HasFoldingTabs => false;
    protected override IEnumerable<int> GetPages(int order) => order == OpenServerActivityCenter.RankTab ? Races.impactRankSorts : [];
    protected override bool IsLocked(int order, int race) => Races.IsLock(race);

    /// <summary>The race is selected before the window opens. Doing it again would drop the race that a link has asked for.</summary>
    protected override void ChoosePage(int order) { }

    protected override void AddListeners()
    {
        base.AddListeners();
        ListenWhileOpen(typeof(TimeUtility), nameof(TimeUtility.OnServerOpenDayRefresh), ShowDaysLeft);
    }

    protected override void OnPreOpen()
    {
        Races.SetSelectDefaultChildType();
        base.OnPreOpen();
        ShowDaysLeft();
    }

    void ShowDaysLeft() =>
        m_DaysLeft.Text = Language.Get("OpenServerActivityRank_Left", Math.Max(0, Races.openServerActivityDays - TimeUtility.OpenDay));

    protected override void OnAfterOpen() => Races.OSCEffectOpen = false;

    protected override void OnPreClose()
    {
        base.OnPreClose();
        Races.gotoImpactRankType = 0;
    }
}
