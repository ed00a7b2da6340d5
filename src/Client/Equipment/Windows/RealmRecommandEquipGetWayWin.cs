namespace Vexal.UI;

/// <summary>Ways to something that is no single thing.</summary>
public class RealmRecommandEquipGetWayWin : Window
{
    /// <summary>Whoever opens the window fills it.</summary>
    public static List<int> equipGetWays { get; set; } = [];

    EquipGetWayWidget m_EquipGetWayWidget;

    public static void Show(IEnumerable<int> ways)
    {
        equipGetWays = [.. ways];
        WindowCenter.Instance.Open<RealmRecommandEquipGetWayWin>();
    }

    protected override void OnPreOpen() => m_EquipGetWayWidget.Live()?.DisplayGetWays(equipGetWays);
}
