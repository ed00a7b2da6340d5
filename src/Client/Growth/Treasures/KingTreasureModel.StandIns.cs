namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class KingTreasureModel : Model
{
    [StandIn("treasures")] public void OnReceivePackage(HA352_tagMCMagicWeaponLVInfo record) { }
}

/// <summary>Shows a treasure of the arena in a window of its own.</summary>
[StandIn("treasures of the arena")]
public partial class KingTreasureShowModel : Model { public void SetInitData(int itemId) { } }
