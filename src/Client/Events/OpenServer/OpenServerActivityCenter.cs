using Vexal.UI;

/// <summary>An event with a tab in the event window.</summary>
public interface IOpenServerActivity
{
    bool IsOpen { get; }
    /// <summary>True if the event is announced but has not started. It is listed then, too.</summary>
    bool IsAdvance { get; }
    /// <summary>True if the event has a reward to claim; the window then opens on its tab.</summary>
    bool priorityOpen { get; }
    /// <summary>Key of the event's red point, if it doesn't derive from its order; else 0.</summary>
    int RedPointKey => 0;
    /// <summary>Label below the tab's name, such as the time left; null for none.</summary>
    TabLabel? TimeLabel => null;
    /// <summary>Raised when one of these values may have changed. The argument is the event's order.</summary>
    event Action<int> onStateUpdate;
}

public readonly record struct TabLabel(string Text, TextColType Colour);

/// <summary>Additional members of events with several pages. Scripts can implement them, too.</summary>
public interface ILuaOpenServerActivity
{
    int selectType { get; }
    void SetSelectDefaultChildType();
    void SetSelectChildType(int type);
}

/// <summary>
/// All events with a tab in an event window. Each registers once under its order, which is also its id in <see cref="OpenServerActivityConfig"/>.
/// Other features ask here whether an event is open.
/// </summary>
public class OpenServerActivityCenter : Singleton<OpenServerActivityCenter>
{
    static readonly string[] windows = [nameof(OpenServerActivityWin), nameof(OpenServerActivityRankWin)];
    internal const int RankTab = 0, RedEnvelopeTab = 2, FestivalRedEnvelopeTab = 19, InvestmentTab = 22;

    // In the order of registration. Events are never removed.
    readonly Dictionary<int, IOpenServerActivity> openServerActivitys = [];
    readonly Dictionary<int, ILuaOpenServerActivity> luaOpenServerAcitivitys = [];

    /// <summary>Raised when any of the events may have opened or closed.</summary>
    public event Action? openServerActivityStateChange;

    public OpenServerActivityCenter() => TimeUtility.OnServerOpenDayRefresh += RaiseStateChange;

    void RaiseStateChange() => Signals.RaiseEach(openServerActivityStateChange);

    /// <summary>If two events use the same order, the first one stays.</summary>
    public void Register(int funcOrder, IOpenServerActivity activity)
    {
        if (!openServerActivitys.TryAdd(funcOrder, activity)) return;
        activity.onStateUpdate += _ => RaiseStateChange();
        if (activity is ILuaOpenServerActivity pages) luaOpenServerAcitivitys[funcOrder] = pages;
    }

    /// <summary>Registers an event that a script implements. <c>luaTableName</c> is the global name of its table.</summary>
    [PublicApi] public void RegisterLuaActivity(int funcOrder, string luaTableName)
    {
        if (openServerActivitys.ContainsKey(funcOrder)) return;
        if (LuaUtility.Global.Get<IOpenServerActivity>(luaTableName) is { } activity) Register(funcOrder, activity);
        if (LuaUtility.Global.Get<ILuaOpenServerActivity>(luaTableName) is { } pages) luaOpenServerAcitivitys[funcOrder] = pages;
    }

    /// <summary>True if the event is open or announced and the window has a page for it.</summary>
    static bool IsListed(string window, int order, IOpenServerActivity activity) => (activity.IsOpen || activity.IsAdvance)
        && WindowConfig.GetWindowFunctionInfos(window)?.Exists(tab => tab.order == order) == true;

    public int GetRedPointKey(int order) => openServerActivitys.GetValueOrDefault(order)?.RedPointKey ?? 0;
    public TabLabel? GetTimeLabel(int order) => openServerActivitys.GetValueOrDefault(order)?.TimeLabel;

    public bool IsActivityOpen(int funcOrder) =>
        openServerActivitys.TryGetValue(funcOrder, out var activity) && Array.Exists(windows, window => IsListed(window, funcOrder, activity));

    /// <summary>True if the main event window has something to show. The window with the server's rankings is separate.</summary>
    public bool IsAnyActivityOpen(out int functionOrder)
    {
        foreach (var (order, activity) in openServerActivitys)
        {
            if (!IsListed(windows[0], order, activity)) continue;
            functionOrder = order;
            return true;
        }
        functionOrder = 0;
        return false;
    }

    public bool IsPriorityOpenOpen(int funcOrder) => openServerActivitys.TryGetValue(funcOrder, out var activity) && activity.priorityOpen;

    /// <summary>True if the tab has several pages below it.</summary>
    public bool ExistChildBookmark(int funcOrder) =>
        funcOrder is RankTab or RedEnvelopeTab or FestivalRedEnvelopeTab or InvestmentTab || GetChildTypes(funcOrder) is { Length: > 0 };
    public int[]? GetChildTypes(int funcOrder) => OpenServerActivityConfig.Get(funcOrder)?.childTypes;

    /// <summary>Prefix of the text keys for the names of its pages.</summary>
    public static string GetPageKeyPrefix(int funcOrder) => funcOrder switch
    {
        RankTab => "ImpactRankType_", RedEnvelopeTab => "OSRedEnvelopeType_", FestivalRedEnvelopeTab => "FestivalRedpackType_", InvestmentTab =>
        "MonthWeekInvestType_",
        _ => $"OpenServerActivityChild_{funcOrder}_",
    };

    public int GetChildSelectType(int funcOrder) => luaOpenServerAcitivitys.TryGetValue(funcOrder, out var pages) ? pages.selectType : 0;
    public void SetSelectDefaultChildType(int funcOrder) => luaOpenServerAcitivitys.GetValueOrDefault(funcOrder)?.SetSelectDefaultChildType();
    public void SetSelectChildType(int funcOrder, int type) => luaOpenServerAcitivitys.GetValueOrDefault(funcOrder)?.SetSelectChildType(type);

    [PublicApi] public void ProcessErrorTip() => SysNotifyMgr.Instance.ShowTip("ActiveOutTime");
}

/// <summary>A tab of the event window.</summary>
public class OpenServerActivityConfig : TableRow<OpenServerActivityConfig>
{
    public int id;
    public string icon;
    /// <summary>Ids of the pages below the tab, in their order.</summary>
    public int[] childTypes;
    public int order;
}
