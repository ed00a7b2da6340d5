namespace Vexal.UI;

/// <summary>The same for what is on while a server is young: who fells each great beast first, and the races.</summary>
public class OpenServerActivityRankWin : OpenServerActivityWin
{
    internal static readonly int[] Orders = [BossFirstBloodModel.FuncOrder, OpenServerActivityCenter.Race];

    Label m_DaysLeft;

    protected override IEnumerable<int> Served => Orders;
    protected override int TabPoints => 25800;

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        int days = ModelCenter.Instance.GetModel<ImpactRankModel>().openServerActivityDays;
        m_DaysLeft.Text = Language.Get("OpenServerActivityRank_Left", days - TimeUtility.OpenDay);
    }
}
