namespace Vexal.UI;

/// <summary>Places of equipment rise in stars.</summary>
[StandIn("stars of equipment")]
public partial class EquipStarModel : Model
{
    [StandIn("strengthening")] public void UpdateStarLevels(HA3B1_tagMCEquipPartStarInfo record) { }

    /// <param name="position">Level and place.</param>
    public int GetStarLevel(Int2 position) => 0;
    /// <summary>No more than the piece in that place can carry.</summary>
    public int GetEquipStarLevel(Int2 position) => 0;
    /// <summary>Of all places of a set.</summary>
    public int GetTotalStarLevel(int level) => 0;
    public static int GetMaxStarLevel(int quality, int level) => 0;
    /// <summary>Over all qualities.</summary>
    public static int GetMaxStarLevel(int level) => 0;
    public void SelectLevel(int level) { }
    public void SelectPlace(Int2 position) { }
}
