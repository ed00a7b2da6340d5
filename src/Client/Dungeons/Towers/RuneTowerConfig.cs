/// <summary>One of the towers of words.</summary>
public class RuneTowerConfig : TableRow<RuneTowerConfig>
{
    public int ID;
    /// <summary>The picture of its name.</summary>
    public string NameIcon, TowerName;
    /// <summary>The rune that it is known for.</summary>
    public int ProductRune;

    /// <summary>Tower and floor in one; empty for a floor that is none.</summary>
    public static string NameOfFloor(int floor) => RuneTowerFloorConfig.Get(floor) is { } row
        ? Language.Get("RuneTower_Floor", Get(row.TowerId)?.TowerName ?? "", row.FloorName) : "";
}
