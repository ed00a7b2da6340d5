/// <summary>Attributes of a rune, and the rune tower floor that unlocks it.</summary>
public partial class RuneConfig : TableRow<RuneConfig>, IConfigPostProcess
{
    public int ID;
    public int[] AttrType;
    public int TowerID;

    static readonly Dictionary<int, List<RuneConfig>> byFloor = [];

    public void OnConfigParseCompleted()
    {
        if (!byFloor.TryGetValue(TowerID, out var rows)) byFloor[TowerID] = rows = [];
        rows.RemoveAll(one => one.ID == ID);
        rows.Add(this);
    }

    /// <summary>Tower floor → runes that it unlocks, in table order. Floor 0 has the runes that are always available.</summary>
    public static Dictionary<int, List<RuneConfig>> GetAllTowerLockRune() => byFloor;
}

/// <summary>Recipe that combines two runes into another one.</summary>
public class RuneComposeConfig : TableRow<RuneComposeConfig>
{
    public int TagItemID;
    public int[] NeedItem;
    /// <summary>Amount of magic essence needed.</summary>
    public int NeedMJ;
}
