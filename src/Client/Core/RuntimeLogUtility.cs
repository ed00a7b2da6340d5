using System.Text;

/// <summary>Switches for testing fights, and a combat log for each actor that can be saved as HTML pages.</summary>
[HiddenFromLua]
public class RuntimeLogUtility : Component
{
    public static bool TEST_CLIENT_PVP, TEST_CLIENT_PVP_AI = true;
    public static bool s_BattleLog, s_MoveLog, s_ForceOneEnemy, s_PerpetualAttack = true;
    /// <summary>The keys U, I, O, P and Space cast test skills.</summary>
    public static bool s_UseKeyBoardCastSkill;
    public static bool s_LogMoveDistance, s_SkillEffectLog, s_ShowMapLine;
    /// <summary>Logs the attacks of assisting players.</summary>
    public static bool s_ShowZZAtkValue;
    public static bool s_ForceSupperHit, s_ForceLuckHit, s_LogProcessInfo, s_HurtValueLog;
    public static bool s_forceAutoFight { get => true; set { } }

    public static string s_LogPath = "";
    static readonly Dictionary<uint, StringBuilder> s_LogDict = [];
    static readonly List<string> s_LogList = [];

    static string Now => Clocks.Now.ToString("yyyy-MM-dd HH:mm:ss.fff");

    /// <param name="objId">Actor id; 0 adds the entry to the logs of all actors so far.</param>
    public static void AddLog(string info, uint objId = 0, bool force = false)
    {
        if (!s_BattleLog && !s_MoveLog && !force) return;
        var line = $"[{Now}] {info}<br />";
        s_LogList.Add(line);
        if (objId == 0)
        {
            foreach (var actor in s_LogDict.Values) actor.Append(line);
            return;
        }
        if (!s_LogDict.TryGetValue(objId, out var log)) s_LogDict[objId] = log = new();
        log.Append(line);
    }

    [PublicApi] public static void AddLog_Blue(string info, uint objId = 0) => AddColoured("blue", info, objId);
    [PublicApi] public static void AddLog_Green(string info, uint objId = 0) => AddColoured("green", info, objId);
    [PublicApi] public static void AddLog_Red(string info, uint objId = 0) => AddColoured("red", info, objId);
    [PublicApi] public static void AddLog_Black(string info, uint objId = 0) => AddColoured("black", info, objId);

    static void AddColoured(string colour, string info, uint objId)
    {
        if (s_BattleLog) LogBook.Info($"[{Now}] {(colour == "black" ? info : $"<color={colour}>{info}</color>")}");
        AddLog($"<font size=\"2\" color=\"{colour}\">{info}</font>", objId);
    }

    [PublicApi] public static void ClearLogs()
    {
        s_LogDict.Clear();
        s_LogList.Clear();
    }

    /// <summary>Saves one page per actor and one for all, in the game's data folder.</summary>
    [PublicApi] public static void SaveNpcLog()
    {
        s_LogPath = Path.Combine(StoreRoots.Persistent, "BattleLogs") + "/";
        var stamp = Clocks.Now.ToString("yyyy-MM-dd-HH-mm-ss-fff");
        foreach (var (id, log) in s_LogDict) SafeFiles.Write($"{s_LogPath}{id}/{stamp}.html", log.ToString());
        s_LogDict.Clear();
        SafeFiles.Write($"{s_LogPath}Log_{stamp}.html", string.Concat(s_LogList));
        s_LogList.Clear();
    }
}
