/// <summary>What a rune gives, and the floor of the tower that lets it go.</summary>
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

    /// <summary>The runes that each floor lets go, in the order of the table; floor 0 has those that everybody may find.</summary>
    public static Dictionary<int, List<RuneConfig>> GetAllTowerLockRune() => byFloor;
}

/// <summary>Which two runes make another one.</summary>
public class RuneComposeConfig : TableRow<RuneComposeConfig>
{
    public int TagItemID;
    public int[] NeedItem;
    /// <summary>Magic essence.</summary>
    public int NeedMJ;
}
