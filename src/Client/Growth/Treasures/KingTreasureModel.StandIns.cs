namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class KingTreasureModel : Model
{
    [StandIn("Growth/Treasures")] public void OnReceivePackage(HA352_tagMCMagicWeaponLVInfo record) { }
}

/// <summary>Shows a treasure of the arena in a window of its own.</summary>
[StandIn("Growth/Treasures")]
public partial class KingTreasureShowModel : Model { public void SetInitData(int itemId) { } }
