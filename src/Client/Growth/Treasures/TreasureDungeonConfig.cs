/// <summary>One lodger of a treasure of the demons: how strong a hero should be for him, and what beating him gives.</summary>
public class TreasureDungeonConfig : TableRow<TreasureDungeonConfig>
{
    public int ID, MWID, LineID, Level;
    /// <summary>Attributes, {"6":190,"7":6}.</summary>
    public string Attr;
    public Dictionary<int, int> Attributes => field ??= KeyedCells.ReadNumbers(Attr);
    public int fightPower;
    public string icon, bossName;
    public int defense;
}
