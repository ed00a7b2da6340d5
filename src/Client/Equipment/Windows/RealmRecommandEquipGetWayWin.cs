namespace Vexal.UI;

/// <summary>Lists ways to get equipment for several slots.</summary>
public class RealmRecommandEquipGetWayWin : Window
{
    /// <summary>Ids of the ways to list; set before the window opens.</summary>
    public static List<int> equipGetWays { get; set; } = [];
    static int itemId;

    EquipGetWayWidget m_EquipGetWayWidget;

    /// <param name="item">The item that the store shows if the player goes there; 0 for none.</param>
    public static void Show(IEnumerable<int> ways, int item = 0)
    {
        (equipGetWays, itemId) = ([.. ways], item);
        WindowCenter.Instance.Open<RealmRecommandEquipGetWayWin>();
    }

    protected override void OnPreOpen() => m_EquipGetWayWidget.IfAlive()?.DisplayGetWays(equipGetWays, itemId);
}
