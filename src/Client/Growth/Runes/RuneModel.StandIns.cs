namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class RuneModel : Model
{
    /// <summary>The highest storey of the tower that the hero has passed.</summary>
    [StandIn("towers")] public int passRuneTowerFloor => 0;
    /// <summary>How many lie in the pack of runes, of one kind of thing or with 0 of all.</summary>
    [StandIn("runes")] public int GetRuneTotalCount(int itemType) => 0;
    [StandIn("runes")] public void ReceivePackage(HA31F_tagMCRuneInfo record) { }
    /// <summary>Those of one attribute that the tower has let go.</summary>
    [StandIn("runes")] public List<int> GetUnlockRunes() => [];
    /// <summary>The thing may become that rune.</summary>
    [StandIn("runes")] public bool IsExistInRandomRunes(int itemId, int runeId) => false;
    [StandIn("runes")] public void ReceivePackage(HA3BA_tagMCTrialTowerInfo record) { }
}
