namespace Vexal.UI;

/// <summary>Lists ways to get equipment for several slots.</summary>
public class RealmRecommandEquipGetWayWin : Window
{
    /// <summary>Ids of the ways to list; set before the window opens.</summary>
    public static List<int> equipGetWays { get; set; } = [];

    EquipGetWayWidget m_EquipGetWayWidget;

    public static void Show(IEnumerable<int> ways)
    {
        equipGetWays = [.. ways];
        WindowCenter.Instance.Open<RealmRecommandEquipGetWayWin>();
    }

    protected override void OnPreOpen() => m_EquipGetWayWidget.IfAlive()?.DisplayGetWays(equipGetWays);
}
