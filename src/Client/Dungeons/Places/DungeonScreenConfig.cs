/// <summary>Which windows are open in a dungeon. An empty cell or a missing row means the usual windows, a dash means none.</summary>
public class DungeonScreenConfig : TableRow<DungeonScreenConfig>
{
    const string NoWindow = "-";
    static readonly DungeonScreenConfig defaults =
        new() { Arrival = [], GoalWindows = "", GoalDetailWindows = "", Victory = "", Defeat = "", LeaveClock = "" };

    public int DataMapID;
    /// <summary>Windows that open when the hero enters, mostly countdowns.</summary>
    public string[] Arrival;
    /// <summary>Windows that open when the server has sent the dungeon's state.</summary>
    public string GoalWindows, GoalDetailWindows;
    /// <summary>Result windows.</summary>
    public string Victory, Defeat;
    /// <summary>Text of the countdown beside the exit button. Only few dungeons have one.</summary>
    public string LeaveClock;
    /// <summary>1 if the dungeon is on the cross-server, so that the hero leaves it in another way.</summary>
    public int IsCrossServer;

    public static DungeonScreenConfig GetOrDefault(int dataMapId) => Get(dataMapId) ?? defaults;

    public string[] ArrivalWindows => Arrival is [NoWindow] ? [] : Arrival is [] ? ["DungeonEndCoolDownWin"] : Arrival;
    /// <summary>True if the dungeon has a goals window of its own, which replaces the two usual ones.</summary>
    public bool HasOwnGoalWindows => GoalWindows.Length > 0;
    public string[] AllGoalWindows =>
        SelectWindows(GoalWindows, "DungeonMissionHintWin",
            HasOwnGoalWindows ? GoalDetailWindows : UseDefault(GoalDetailWindows, "DungeonMissionDetailsWin"));
    public string[] GetResultWindows(bool hasWon) =>
        hasWon ? SelectWindows(Victory, "DungeonVictoryWin") : SelectWindows(Defeat, "DungeonDefeatedWin");

    static string[] SelectWindows(string text, string defaultWindow, string detailWindow = "") =>
        [.. ((string[])[UseDefault(text, defaultWindow), detailWindow]).Where(static one => one is not ("" or NoWindow))];
    static string UseDefault(string text, string defaultWindow) => text.Length > 0 ? text : defaultWindow;
}
