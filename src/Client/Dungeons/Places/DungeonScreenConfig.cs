/// <summary>
/// What belongs over a place while one is there. An empty cell is as everywhere, a dash is nothing; a place without a row has all as everywhere.
/// </summary>
public class DungeonScreenConfig : TableRow<DungeonScreenConfig>
{
    const string Nothing = "-";
    static readonly DungeonScreenConfig usual = new() { Arrival = [], Aims = "", MoreAims = "", Victory = "", Defeat = "", LeaveClock = "" };

    public int DataMapID;
    /// <summary>Opens as the hero comes in: mostly countdowns.</summary>
    public string[] Arrival;
    /// <summary>Open as soon as the server has told how it stands.</summary>
    public string Aims, MoreAims;
    /// <summary>How it ended.</summary>
    public string Victory, Defeat;
    /// <summary>The text of a countdown beside the way out; few places have one.</summary>
    public string LeaveClock;
    /// <summary>Not 0: the place is on the other server, and the way out leads back from there.</summary>
    public int Across;

    public static DungeonScreenConfig Of(int dataMapId) => Get(dataMapId) ?? usual;

    public string[] OnArrival => Arrival is [Nothing] ? [] : Arrival is [] ? ["DungeonEndCoolDownWin"] : Arrival;
    /// <summary>Places with a window of their own have it in place of the two usual ones.</summary>
    public bool HasOwnAims => Aims.Length > 0;
    public string[] AllAims => Windows(Aims, "DungeonMissionHintWin", HasOwnAims ? MoreAims : Or(MoreAims, "DungeonMissionDetailsWin"));
    public string[] AfterEnd(bool won) => won ? Windows(Victory, "DungeonVictoryWin") : Windows(Defeat, "DungeonDefeatedWin");

    static string[] Windows(string own, string usual, string more = "") =>
        [.. ((string[])[Or(own, usual), more]).Where(static one => one is not ("" or Nothing))];
    static string Or(string own, string usual) => own.Length > 0 ? own : usual;
}
