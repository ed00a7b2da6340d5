/// <summary>A rune tower.</summary>
public class RuneTowerConfig : TableRow<RuneTowerConfig>
{
    public int ID;
    /// <c>NameIcon</c> is the picture with the tower's name.
    public string NameIcon, TowerName;
    /// <summary>Item id of the rune that the tower's window shows as its product.</summary>
    public int ProductRune;

    /// <summary>Name of tower and floor; empty if the floor doesn't exist.</summary>
    public static string GetFloorTitle(int floor) => RuneTowerFloorConfig.Get(floor) is { } row
        ? Language.Get("RuneTower_Floor", Get(row.TowerId)?.TowerName ?? "", row.FloorName) : "";
}
