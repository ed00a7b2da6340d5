/// <summary>A rune tower.</summary>
public class RuneTowerConfig : TableRow<RuneTowerConfig>
{
    public int ID;
    /// <c>NameIcon</c> is the picture with the tower's name.
    public string NameIcon, TowerName;
    /// <summary>Item id of the rune that the tower's window shows as its product.</summary>
    public int ProductRune;

    /// <summary>Number and name of a floor as a heading; empty if the floor doesn't exist.</summary>
    public static string GetFloorTitle(int floor) => RuneTowerFloorConfig.Get(floor) is { } row
        ? Language.Get("RuneTower_Floor", row.Number, row.FloorName) : "";

    /// <summary>The floor for use inside a sentence, for example "rune tower floor 12".</summary>
    public static string GetFloorInSentence(int floor) => Language.Get("RuneTower_InSentence", RuneTowerFloorConfig.Get(floor)?.Number ?? 0);

    /// <summary>The condition for something that this floor unlocks, for example "Requires rune tower floor 12".</summary>
    public static string GetRequirement(int floor) => Language.Get("RuneTower_Asks", RuneTowerFloorConfig.Get(floor)?.Number ?? 0);
}
