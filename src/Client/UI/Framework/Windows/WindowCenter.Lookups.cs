using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

public partial class WindowCenter
{
    /// <summary>The windows made so far, in the order of their first opening.</summary>
    public class Windows
    {
        readonly Dictionary<string, Window?> windows = [];
        readonly List<string> windowKeys = [];

        public List<string> Keys => windowKeys;
        public bool ContainsKey(string name) => windows.ContainsKey(name);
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

        public WindowType GetWindowType(string name) => windows.GetValueOrDefault(name).Live()?.windowInfo.windowType ?? WindowType.Flag;
    }

    /// <summary>The window, even one that was destroyed from outside.</summary>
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
        return (window = Get(name).Live()) is not null;
    }

    public bool TryGetWindow<T>([NotNullWhen(true)] out T? window) where T : Window
    {
        TryGetWindow(NameOf<T>.Value, out var found);
        return (window = found as T) is not null;
    }

    /// <summary>Asked many times a frame, and the runtime builds a type's name anew after each collection.</summary>
    static class NameOf<T>
    {
        internal static readonly string Value = typeof(T).Name;
    }

    public bool IsOpen(string name) => Get(name).Live() is { IsShown: true };
    public bool IsOpen<T>() where T : Window => TryGetWindow<T>(out var window) && window.IsShown;
    public List<string> GetAll() => [.. windows.Keys];
    public WindowType GetWindowType(string name) => windows.GetWindowType(name);

    public bool ExistAnyFullScreenOrMaskWin() => ExistAnyFullScreenOrMaskWinLEqual(WindowType.Base);

    /// <summary>Whether a window of this layer or one above covers the screen.</summary>
    public bool ExistAnyFullScreenOrMaskWinLEqual(WindowType windowType)
    {
        foreach (var name in windows.Keys)
            if (windows[name].Live() is { IsShown: true } window && (window.windowInfo.needMask || window.windowInfo.fullScreen) && window.windowInfo.windowType >= windowType)
                return true;
        return false;
    }

    /// <summary>Whether the player has a window open above the main interface, or is about to have one. Hints that take no presses don't count.</summary>
    public bool ExistAnyWinAboveMain()
    {
        if (openCommands.Count > 0) return true;
        foreach (var name in windows.Keys)
            if (name != nameof(MainInterfaceWin) && windows[name].Live() is { IsShown: true, windowInfo.windowType: WindowType.Normal or WindowType.Modal })
                return true;
        return false;
    }

    /// <summary>
    /// Whether the keyboard speaks to this window, or with none to the world: no question and no other modal window stands before it.
    /// Whoever is shown his first steps may take them.
    /// </summary>
    public bool HearsKeys(Window? window = null)
    {
        foreach (var name in windows.Keys)
            if (name is not (nameof(NetLinkWin) or nameof(NewBieWin)) && windows[name].Live() is { IsShown: true, windowInfo.windowType: WindowType.Modal or WindowType.System } other
                && other != window && (window is null || IsBefore(other, window))) return false;
        return true;
    }

    /// <summary>Whether the keys steer the hero: they don't while his player reads a great window or writes in it.</summary>
    public bool HeroHearsKeys() => HearsKeys() && !ExistAnyFullScreenOrMaskWin();

    static bool IsBefore(Window one, Window other) => one.windowInfo.windowType is var type && other.windowInfo.windowType is var its && (type == its ? one.At.Order > other.At.Order : type > its);

    /// <summary>Somebody asked for it, and it has not come yet.</summary>
    public bool IsComing(string name) => openCommands.Exists(one => one.name == name) || asyncLoad.Loads(name);

    /// <summary>Forgets a window that was destroyed from outside.</summary>
    public void WindowTrim(string name)
    {
        if (windows.TryGetValue(name, out var window) && (window == null || window.Owner == null)) windows.Remove(name);
    }
}
