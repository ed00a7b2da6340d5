// What messages bring and nobody keeps yet.
public partial class TreasureModel
{
    /// <summary>The treasure of that line can grow beyond that level.</summary>
    [StandIn("treasures")] public bool HasMoreLevels(int mapId, int lineId, int level) => false;
    [StandIn("treasures")] public void ReceivePackage(HA352_tagMCMagicWeaponLVInfo record) { }
    [StandIn("treasures")] public (int level, ulong exp) vipKillNPCTreasure { get; set; }
    [StandIn("treasures")] public void TryOpenRegulusPopWindow() { }
    /// <summary>A quest waits until that treasure has grown.</summary>
    [StandIn("treasures")] public void ShowForQuest(int treasure) => Vexal.UI.WindowCenter.Instance.Open("TreasureBaseWin", forceSync: true);
}
