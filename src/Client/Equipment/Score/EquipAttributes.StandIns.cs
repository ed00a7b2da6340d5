/// <summary>The legend attributes of equipment, as pairs of attribute and value.</summary>
[StandIn("legend attributes")]
public static partial class LegendPropertyUtility
{
    /// <summary>Of pieces that always have the same.</summary>
    public static List<Int2>? GetLegendProFromEquipShen(int itemId) => null;
    /// <summary>What a piece of the kind usually has.</summary>
    public static List<Int2>? GetEquipProperties(int itemId) => null;
    /// <summary>How many of them one piece gets.</summary>
    public static int GetEquipPropertyCount(int itemId) => 0;
}

/// <summary>The divine attributes of equipment: attribute, value and grade.</summary>
[StandIn("divine attributes")]
public static partial class ShenPropertyUtility
{
    public static List<Int3>? GetEquipShenProperties(int itemId) => null;
}
