namespace Vexal.UI;

/// <summary>Event window for the first days of a server, with the first kills of bosses and the rankings.</summary>
public class OpenServerActivityRankWin : OpenServerActivityWin
{
    internal static readonly int[] Orders = [BossFirstBloodModel.FuncOrder, OpenServerActivityCenter.Race];

    Label m_DaysLeft;

    static ImpactRankModel Races => ImpactRankModel.Instance;

    protected override IEnumerable<int> Served => Orders;
    protected override int TabPoints => 25800;
    protected override int PagePoints => 2580000;
    protected override bool Folds => false;
    protected override IEnumerable<int> PagesOf(int order) => order == OpenServerActivityCenter.Race ? Races.impactRankSorts : [];
    protected override bool IsShut(int order, int race) => Races.IsLock(race);

    protected override void OnPreOpen()
    {
        Races.SetSelectDefaultChildType();
        base.OnPreOpen();
        m_DaysLeft.Text = Language.Get("OpenServerActivityRank_Left", Races.openServerActivityDays - TimeUtility.OpenDay);
    }

    protected override void OnAfterOpen() => Races.OSCEffectOpen = false;

    protected override void OnPreClose()
    {
        base.OnPreClose();
        Races.gotoImpactRankType = 0;
    }
}
