using System.Reflection;

namespace Vexal.UI;

// Subscribes to events only while the window is open.
public abstract partial class Window
{
    const BindingFlags EventSearchFlags =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy;

    readonly List<(object? Source, EventInfo Event, Delegate Handler)> eventListeners = [];
    bool isListening;

    /// <summary>
    /// Call this once for each event, in <see cref="AddListeners"/>: <c>ListenWhileOpen(Packs, nameof(PackModel.refreshItemCountEvent),
    /// OnCount)</c>. The window then listens to the event from the end of OnPreOpen until it closes. For static events the source is the type.
    /// </summary>
    protected void ListenWhileOpen(object source, string eventName, Delegate handler)
    {
        var eventInfo = (source as Type ?? source.GetType()).GetEvent(eventName, EventSearchFlags)
            ?? throw new ArgumentException($"{source} has no event {eventName}");
        eventListeners.Add((source is Type ? null : source, eventInfo, handler));
    }

    /// <summary>Calls the method after a reconnect. All models have then been cleared and filled again while the window was open.</summary>
    protected void RefreshAfterReconnect(Action refresh) =>
        ListenWhileOpen(typeof(DTC0403_tagPlayerLoginLoadOK), nameof(DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent), refresh);

    void SetListening(bool on)
    {
        if (isListening == on) return;
        isListening = on;
        foreach (var (source, eventInfo, handler) in eventListeners)
            if (on) eventInfo.GetAddMethod(true)!.Invoke(source, [handler]);
            else eventInfo.GetRemoveMethod(true)!.Invoke(source, [handler]);
    }
}
