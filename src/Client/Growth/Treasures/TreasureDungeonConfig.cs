/// <summary>One boss of a demon treasure: the recommended fight power or defence, and the attributes for defeating it.</summary>
public class TreasureDungeonConfig : TableRow<TreasureDungeonConfig>
{
    public int ID, MWID, LineID, Level;
    /// <summary>Attributes, for example {"6":190,"7":6}.</summary>
    public string Attr;
    public Dictionary<int, int> Attributes => field ??= KeyedCells.ReadNumbers(Attr);
    public int fightPower;
    public string icon, bossName;
    public int defense;
}
