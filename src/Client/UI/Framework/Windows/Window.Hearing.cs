using System.Reflection;

namespace Vexal.UI;

// What a window hears while it is open.
public abstract partial class Window
{
    const BindingFlags Told = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy;

    readonly List<(object? Source, EventInfo What, Delegate Tell)> heard = [];
    bool hears;

    /// <summary>
    /// Said once, in <see cref="AddListeners"/>: <c>WhileOpen(Packs, nameof(PackModel.refreshItemCountEvent), OnCount)</c>. From the end of each
    /// OnPreOpen to the window's closing it hears that event. Of a static one the source is its type.
    /// </summary>
    protected void WhileOpen(object source, string what, Delegate tell)
    {
        var told = (source as Type ?? source.GetType()).GetEvent(what, Told) ?? throw new ArgumentException($"{source} tells nothing called {what}");
        heard.Add((source is Type ? null : source, told, tell));
    }

    /// <summary>A line that was lost is back: the models have been emptied and filled anew while the window stood open.</summary>
    protected void WhenBack(Action look) =>
        WhileOpen(typeof(DTC0403_tagPlayerLoginLoadOK), nameof(DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent), look);

    void Hear(bool on)
    {
        if (hears == on) return;
        hears = on;
        foreach (var (source, what, tell) in heard)
            if (on) what.GetAddMethod(true)!.Invoke(source, [tell]);
            else what.GetRemoveMethod(true)!.Invoke(source, [tell]);
    }
}
