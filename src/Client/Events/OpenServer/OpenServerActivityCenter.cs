using Vexal.UI;

/// <summary>What a campaign tells the window that lists them all.</summary>
public interface IOpenServerActivity
{
    bool IsOpen { get; }
    /// <summary>Announced and not begun yet; it is listed as well.</summary>
    bool IsAdvance { get; }
    /// <summary>Something waits in it: the window opens there.</summary>
    bool priorityOpen { get; }
    /// <summary>A great window of its own, to which its tab leads.</summary>
    string? OwnWindow => null;
    /// <summary>The tab of that window which is meant.</summary>
    int OwnPage => 0;
    /// <summary>Its dot, where that doesn't follow from its order; else 0.</summary>
    int OwnPoint => 0;
    /// <summary>Below the name of its tab: when it begins, or what is left of it. Null for no label.</summary>
    TabTime? TimeLabel => null;
    /// <summary>One of the answers may have changed; with its own order.</summary>
    event Action<int> onStateUpdate;
}

public readonly record struct TabTime(string Text, TextColType Colour);

/// <summary>What a campaign with several pages does besides, be it the game's or a script's.</summary>
public interface ILuaOpenServerActivity
{
    int selectType { get; }
    void SetSelectDefaultChildType();
    void SetSelectChildType(int type);
}

/// <summary>
/// All campaigns that have a tab in the window of events. Each registers once, when its model starts, under the order that is
/// also its key in the table; doors, jumps and the ways to a thing ask here whether one is open.
/// </summary>
public class OpenServerActivityCenter : Singleton<OpenServerActivityCenter>
{
    static readonly string[] windows = [nameof(OpenServerActivityWin), nameof(OpenServerActivityRankWin)];
    internal const int Race = 0, RedLetters = 2, FestivalLetters = 19, Plans = 22;

    // In the order in which they registered; nobody leaves.
    readonly Dictionary<int, IOpenServerActivity> openServerActivitys = [];
    readonly Dictionary<int, ILuaOpenServerActivity> luaOpenServerAcitivitys = [];

    /// <summary>Any of them may have opened or closed.</summary>
    public event Action? openServerActivityStateChange;

    public OpenServerActivityCenter() => TimeUtility.OnServerOpenDayRefresh += TellChange;

    void TellChange() => Signals.RaiseEach(openServerActivityStateChange);

    /// <summary>The first of an order stays.</summary>
    public void Register(int funcOrder, IOpenServerActivity activity)
    {
        if (!openServerActivitys.TryAdd(funcOrder, activity)) return;
        activity.onStateUpdate += _ => TellChange();
        if (activity is ILuaOpenServerActivity pages) luaOpenServerAcitivitys[funcOrder] = pages;
    }

    /// <summary>A campaign of the scripts, by the global name of its table.</summary>
    [Spare] public void RegisterLuaActivity(int funcOrder, string luaTableName)
    {
        if (openServerActivitys.ContainsKey(funcOrder)) return;
        if (LuaUtility.Global.Get<IOpenServerActivity>(luaTableName) is { } activity) Register(funcOrder, activity);
        if (LuaUtility.Global.Get<ILuaOpenServerActivity>(luaTableName) is { } pages) luaOpenServerAcitivitys[funcOrder] = pages;
    }

    /// <summary>It is on or announced, and the window has a page for it.</summary>
    static bool IsListed(string window, int order, IOpenServerActivity activity) => (activity.IsOpen || activity.IsAdvance)
        && (activity.OwnWindow is { } own ? window == windows[0] && UILoader.HasWindow(own)
            : WindowConfig.GetWindowFunctionInfos(window)?.Exists(tab => tab.order == order && UILoader.HasWindow(tab.window)) == true);

    public int OwnPointOf(int order) => openServerActivitys.GetValueOrDefault(order)?.OwnPoint ?? 0;
    public TabTime? TimeLabelOf(int order) => openServerActivitys.GetValueOrDefault(order)?.TimeLabel;
    public int OwnPageOf(int order) => openServerActivitys.GetValueOrDefault(order)?.OwnPage ?? 0;
    /// <summary>The window to which a tab leads; none for one that has its page beside the list.</summary>
    public string? OwnWindowOf(int order) => openServerActivitys.GetValueOrDefault(order)?.OwnWindow;

    public bool IsActivityOpen(int funcOrder) =>
        openServerActivitys.TryGetValue(funcOrder, out var activity) && Array.Exists(windows, window => IsListed(window, funcOrder, activity));

    /// <summary>Whether the great window has anything to show; the races have one of their own.</summary>
    public bool IsAnyActivityOpen(out int functionOrder)
    {
        foreach (var (order, activity) in openServerActivitys)
        {
            if (activity.OwnWindow is not null || !IsListed(windows[0], order, activity)) continue;
            functionOrder = order;
            return true;
        }
        functionOrder = 0;
        return false;
    }

    public bool IsPriorityOpenOpen(int funcOrder) => openServerActivitys.TryGetValue(funcOrder, out var activity) && activity.priorityOpen;

    /// <summary>Whether its tab opens into several.</summary>
    public bool ExistChildBookmark(int funcOrder) =>
        funcOrder is Race or RedLetters or FestivalLetters or Plans || GetChildTypes(funcOrder) is { Length: > 0 };
    public int[]? GetChildTypes(int funcOrder) => OpenServerActivityConfig.Get(funcOrder)?.childTypes;

    /// <summary>How the texts of its pages begin.</summary>
    public static string PageName(int funcOrder) => funcOrder switch
    {
        Race => "ImpactRankType_", RedLetters => "OSRedEnvelopeType_", FestivalLetters => "FestivalRedpackType_", Plans => "MonthWeekInvestType_",
        _ => $"OpenServerActivityChild_{funcOrder}_",
    };

    public int GetChildSelectType(int funcOrder) => luaOpenServerAcitivitys.TryGetValue(funcOrder, out var pages) ? pages.selectType : 0;
    public void SetSelectDefaultChildType(int funcOrder) => luaOpenServerAcitivitys.GetValueOrDefault(funcOrder)?.SetSelectDefaultChildType();
    public void SetSelectChildType(int funcOrder, int type) => luaOpenServerAcitivitys.GetValueOrDefault(funcOrder)?.SetSelectChildType(type);

    public void ProcessErrorTip() => SysNotifyMgr.Instance.ShowTip("ActiveOutTime");
}

/// <summary>The tabs of the window of events.</summary>
public class OpenServerActivityConfig : TableRow<OpenServerActivityConfig>
{
    public int id;
    public string icon;
    /// <summary>Its pages, as they stand below its tab.</summary>
    public int[] childTypes;
    public int order;
}
