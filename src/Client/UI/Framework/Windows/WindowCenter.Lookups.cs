using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

public partial class WindowCenter
{
    /// <summary>All windows created so far, in the order in which they were first opened.</summary>
    public class Windows
    {
        readonly Dictionary<string, Window?> windows = [];
        readonly List<string> windowKeys = [];

        public List<string> Keys => windowKeys;
        [PublicApi] public bool ContainsKey(string name) => windows.ContainsKey(name);
        public bool TryGetValue(string name, out Window? window) => windows.TryGetValue(name, out window);
        public Window? this[string name]
        {
            get => windows[name];
            set
            {
                if (!windows.ContainsKey(name)) windowKeys.Add(name);
                windows[name] = value;
            }
        }

        public void Remove(string name)
        {
            windows.Remove(name);
            windowKeys.Remove(name);
        }

        public WindowType GetWindowType(string name) => windows.GetValueOrDefault(name).IfAlive()?.windowInfo.windowType ?? WindowType.Flag;
    }

    /// <summary>Returns the window, even if its object was destroyed by other code.</summary>
    public Window? Get(string name) => windows.TryGetValue(name, out var window) ? window : null;

    public new T? Get<T>() where T : Window
    {
        if (TryGetWindow<T>(out var window)) return window;
        DebugEx.LogFormat("没有找到窗口:{0}", typeof(T).Name);
        return null;
    }

    public bool TryGetWindow(string name, [NotNullWhen(true)] out Window? window)
    {
        WindowTrim(name);
        return (window = Get(name).IfAlive()) is not null;
    }

    public bool TryGetWindow<T>([NotNullWhen(true)] out T? window) where T : Window
    {
        TryGetWindow(TypeName<T>.Value, out var found);
        return (window = found as T) is not null;
    }

    /// <summary>
    /// Caches the type's name. It is needed many times per frame, and the runtime drops its own cached name after a garbage collection.
    /// </summary>
    static class TypeName<T>
    {
        internal static readonly string Value = typeof(T).Name;
    }

    public bool IsOpen(string name) => Get(name).IfAlive() is { IsShown: true };
    public bool IsOpen<T>() where T : Window => TryGetWindow<T>(out var window) && window.IsShown;
    public List<string> GetAll() => [.. windows.Keys];
    public WindowType GetWindowType(string name) => windows.GetWindowType(name);

    public bool ExistAnyFullScreenOrMaskWin() => ExistAnyFullScreenOrMaskWinLEqual(WindowType.Base);

    /// <summary>True if a window in this layer or a higher one covers the screen.</summary>
    public bool ExistAnyFullScreenOrMaskWinLEqual(WindowType windowType)
    {
        foreach (var name in windows.Keys)
            if (windows[name].IfAlive() is { IsShown: true } window && (window.windowInfo.needMask || window.windowInfo.fullScreen)
                && window.windowInfo.windowType >= windowType)
                return true;
        return false;
    }

    /// <summary>True if a window is open above the main interface, or is about to open. Hints that can't be clicked don't count.</summary>
    public bool ExistAnyWinAboveMain() => openCommands.Count > 0 || IsAnyOpenAboveMain();

    /// <summary>
    /// Like <see cref="ExistAnyWinAboveMain"/>, but only for windows that the player can already see. The hints of the towers stay open during the
    /// whole fight.
    /// </summary>
    internal bool IsAnyOpenAboveMain()
    {
        foreach (var name in windows.Keys)
            if (name is not (nameof(MainInterfaceWin) or nameof(SkyTowerHintWin) or nameof(RuneTowerDungeonHintWin))
                && windows[name].IfAlive() is { IsShown: true, windowInfo.windowType: WindowType.Normal or WindowType.Modal })
                return true;
        return false;
    }

    /// <summary>
    /// True if keyboard input goes to this window, or to the game world if it is null: no modal window is above it, and no cutscene plays. The
    /// windows of the beginners' guide don't block keys.
    /// </summary>
    public bool CanUseKeys(Window? window = null)
    {
        if (IsInterfaceHidden) return false;
        foreach (var name in windows.Keys)
            if (name is not (nameof(NetLinkWin) or nameof(NewBieWin))
                && windows[name].IfAlive() is { IsShown: true, windowInfo.windowType: WindowType.Modal or WindowType.System } other
                && other != window && (window is null || IsAbove(other, window))) return false;
        return true;
    }

    /// <summary>True if keys control the hero. They don't while a large window is open, a cutscene plays or the player is typing.</summary>
    public bool CanSteerHeroByKeys() => CanUseKeys() && !ExistAnyFullScreenOrMaskWin();

    internal bool IsInterfaceHidden => m_UIRoot.IfAlive() is { IsHidden: true };

    static bool IsAbove(Window window, Window other) => window.windowInfo.windowType is var type && other.windowInfo.windowType is var otherType
        && (type == otherType ? window.At.Order > other.At.Order : type > otherType);

    /// <summary>True if the window was requested but hasn't opened yet.</summary>
    public bool IsWaitingToOpen(string name) => openCommands.Exists(one => one.name == name) || asyncLoad.IsLoading(name);

    /// <summary>Removes a window whose object was destroyed by other code.</summary>
    public void WindowTrim(string name)
    {
        if (windows.TryGetValue(name, out var window) && (window == null || window.Owner == null)) windows.Remove(name);
    }
}
