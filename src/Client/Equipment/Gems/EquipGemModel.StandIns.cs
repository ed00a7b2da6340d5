namespace Vexal.UI;

public partial class EquipGemModel
{
    [StandIn("gems")] public void ReceivePackage(HA3BC_tagMCStoneInfo record) { }

    /// <summary>The level and place with which the window opens.</summary>
    [StandIn("gems")] public Int2 jumpEquipPosition { get; set; }

    /// <summary>By hole; 0 for an empty one.</summary>
    [StandIn("gems")] public bool TryGetEquipGems(int packIndex, out int[]? gems) { gems = null; return false; }
    [StandIn("gems")] public bool TryGetEquipGems(int level, int place, out int[]? gems) =>
        TryGetEquipGems(EquipPlaceMapConfig.GetServerPlace(level, place), out gems);
    [StandIn("gems")] public bool IsEquipGemHoleOpen(int packIndex, int hole) => false;
    /// <summary>What a hole waits for.</summary>
    public struct GemHoleCondition { public int equipStar, vipLevel; }
    [StandIn("gems")] public bool TryGetGemHoleCondition(int hole, out GemHoleCondition condition) { condition = default; return false; }
    /// <summary>It would improve a piece that the hero wears.</summary>
    [StandIn("gems")] public bool IsBetterGem(int itemId) => false;
    [StandIn("gems")] public Int2 TryGotoUseGem(int itemId) => default;
}
