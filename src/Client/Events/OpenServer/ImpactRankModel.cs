namespace Vexal.UI;

/// <summary>What is on while a server is young, and for how long.</summary>
public partial class ImpactRankModel
{
    const int Function = FuncIds.RankRace;

    public int openServerActivityDays => Numbers.ReadOr<int>(FuncConfigConfig.Get("OSCBillboardOpen")?.Numerical2 ?? "");
    public bool IsOpen => TimeUtility.OpenDay < openServerActivityDays && FuncOpen.Instance.IsFuncOpen(Function);
}
