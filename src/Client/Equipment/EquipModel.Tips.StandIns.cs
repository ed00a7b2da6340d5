using Vexal.UI;

// What tips ask of suits and sets. Whoever builds them deletes this file.
public partial class EquipModel
{
    [StandIn("sets of equipment")] public Dictionary<int, int>? EquipLevelFuncID => null;
    [StandIn("sets of equipment")] public static bool IsRealmEquip(int place) => place is >= 1 and <= 12;
    /// <summary>The set with which the window of equipment opens.</summary>
    [StandIn("sets of equipment")] public void SelectSet(int level) { }
    [StandIn("ways to equipment")] public void ClearGetWays() { }
    /// <summary>The star tier that so many pieces have reached; -1 for none.</summary>
    [StandIn("suits")] public int GetSuitLevel(int level, EquipSuitType type) => -1;
    [StandIn("suits")] public EquipSuitPropertyEntry GetEquipSuitEntry(int level, int star, EquipSuitType type) => new() { type = type, properties = [] };
}

/// <summary>What a number of suit pieces gives at a tier of stars.</summary>
[StandIn("suits")]
public struct EquipSuitPropertyEntry
{
    public EquipSuitType type;
    public bool actived;
    public List<Int2> properties;
}

/// <summary>Shows it.</summary>
[StandIn("suits")]
public partial class EquipSuitPropertyBar : Component { public void Display(EquipSuitPropertyEntry entry, bool isBrightUI, bool handActive) { } }

/// <summary>In whose colour a rare attribute shines.</summary>
[StandIn("legend attributes")]
public partial class LegendPropertyConfig : TableRow<LegendPropertyConfig> { public int id, quality; }
