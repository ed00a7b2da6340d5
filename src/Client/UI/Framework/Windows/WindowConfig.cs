/// <summary>Describes the windows with tabs, and the page of each tab.</summary>
public class WindowConfig : DataAsset
{
    public enum WindowLevel { None, OneLevel, SecondLevel, ThirdLevel }

    [Serializable]
    public class WindowTable
    {
        public string parent = "", titleIconKey = "";
        public WindowLevel level;
        /// <summary>The shared frame that is inserted into the window.</summary>
        public string pattern = "";
        public OrderTable[] orderTables = [];
    }

    [Serializable]
    public class OrderTable
    {
        public int order, functionId, redPointId;
        /// <summary>NoteKey is the text of a small line below the title that says what the tab holds. Most tabs have none.</summary>
        public string titleKey = "", noteKey = "", window = "";
    }

    public WindowTable[] windows = [];
    readonly Dictionary<string, List<string>> parentChildrenTable = [];
    readonly List<string> childWindows = [];
    static WindowConfig? config;

    public static WindowConfig Get()
    {
        if (config.IfAlive() is { } known) return known;
        config = BuiltInLoader.LoadScriptableObject<WindowConfig>("WindowConfig") ?? new();
        config.windows = [.. config.windows.GroupBy(static table => table.parent).Select(static same => MergeTabs([.. same]))];
        config.parentChildrenTable.Clear();
        config.childWindows.Clear();
        foreach (var table in config.windows)
        {
            List<string> children = [.. table.orderTables.Select(tab => tab.window)];
            config.parentChildrenTable[table.parent] = children;
            config.childWindows.AddRange(children);
        }
        return config;
    }

    /// <summary>Merges the tabs that several features define for the same window, sorted by their order.</summary>
    static WindowTable MergeTabs(WindowTable[] same)
    {
        if (same is [var only]) return only;
        List<OrderTable> tabs = [.. same[0].orderTables];
        foreach (var more in same.Skip(1).SelectMany(static table => table.orderTables))
        {
            int next = tabs.FindIndex(tab => tab.order > more.order);
            tabs.Insert(next < 0 ? tabs.Count : next, more);
        }
        same[0].orderTables = [.. tabs];
        return same[0];
    }

    public static void Release() => config = null;

    static WindowTable? Find(string parent) => Array.Find(Get().windows, table => table.parent == parent);

    public static bool FindParentWindow(string child, out string parent)
    {
        parent = Array.Find(Get().windows, table => table.orderTables.Any(tab => tab.window == child))?.parent ?? "";
        return parent != "";
    }

    public static List<string>? GetChildWindows(string parent) => Get().parentChildrenTable.GetValueOrDefault(parent);
    public static bool IsChildWindow(string name) => Get().childWindows.Contains(name);
    [PublicApi] public static bool IsParentWindow(string name) => Find(name) is not null;
    [PublicApi] public static WindowLevel GetWindowLevel(string name) => Find(name)?.level ?? WindowLevel.None;
    public static string GetWindowPattern(string name) => Find(name)?.pattern ?? "";
    /// <summary>The tabs of a window. If a tab has several pages, only the first entry has a title.</summary>
    public static List<OrderTable>? GetWindowFunctionInfos(string parent) =>
        Find(parent) is { } table ? [.. table.orderTables.Where(static tab => tab.titleKey != "")] : null;
    public static string GetTitleIconKey(string name) => Find(name)?.titleIconKey ?? "";
}

/// <summary>Lists the windows that stay open when all others are closed.</summary>
public class CloseAllIgnoreWindowConfig : DataAsset
{
    List<string> m_Windows = [];
    static CloseAllIgnoreWindowConfig? config;

    public static bool IsIgnore(string name) =>
        (config.IfAlive() ?? (config = BuiltInLoader.LoadScriptableObject<CloseAllIgnoreWindowConfig>("CloseAllIgnoreWindowConfig")
            ?? new())).IsIgnoreWindow(name);
    public bool IsIgnoreWindow(string name) => m_Windows.Contains(name);
    public static void Release() => config = null;
}

/// <summary>Positions of item details that are shown side by side.</summary>
public class WindowPosCnfig : DataAsset
{
    [Serializable]
    public class ItemTipsPos
    {
        public Vector3 comparePos1, comparePos2;
    }

    public ItemTipsPos[] ItemTipsPoslist = [];
    static WindowPosCnfig? config;

    public static WindowPosCnfig? Get() => config.IfAlive() ?? (config = BuiltInLoader.LoadScriptableObject<WindowPosCnfig>("WindowPosConfig"));
    [PublicApi] public ItemTipsPos GetItemTipsPos(int code) => ItemTipsPoslist[code];
}
