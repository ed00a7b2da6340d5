namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class RuneModel : Model
{
    /// <summary>The highest storey of the tower that the hero has passed.</summary>
    [StandIn("Dungeons/Towers")] public int passRuneTowerFloor => 0;
    /// <summary>The levels of all that he has set in.</summary>
    [StandIn("Growth/Runes")] public int GetRuneTotalLevel() => 0;
    /// <summary>How many lie in the pack of runes, of one kind of thing or with 0 of all.</summary>
    [StandIn("Growth/Runes")] public int GetRuneTotalCount(int itemType) => 0;
    [StandIn("Growth/Runes")] public void ReceivePackage(HA31F_tagMCRuneInfo record) { }
    /// <summary>Those of one attribute that the tower has let go.</summary>
    [StandIn("Growth/Runes")] public List<int> GetUnlockRunes() => [];
    /// <summary>The thing may become that rune.</summary>
    [StandIn("Growth/Runes")] public bool IsExistInRandomRunes(int itemId, int runeId) => false;
    [StandIn("Growth/Runes")] public void ReceivePackage(HA3BA_tagMCTrialTowerInfo record) { }
}
