using static Groundwork.XmlAttributes;

namespace Groundwork;

/// <summary>The current state of a machine.</summary>
/// <param name="Hash">
/// Hash of the state's name.</param> <param name="Time">Time as a multiple of the length; 0.5 is the middle of the first run.</param> <param
/// name="Length">Seconds for one run at speed 1.
/// </param>
public readonly record struct StateInfo(int Hash, float Time, float Length, bool Loops)
{
    public bool Is(string name) => Hash == MachineAsset.Hash(name);
}

/// <summary>
/// Game code that runs while a machine is in a certain state. Each machine has its own instance, which keeps its fields when the state is left.
/// </summary>
public abstract class StateHook
{
    public virtual void OnStateEnter(AnimationStateMachine machine, StateInfo state, int layer) { }
    /// <summary>Called in every frame except the first one of the state.</summary>
    public virtual void OnStateStep(AnimationStateMachine machine, StateInfo state, int layer) { }
    public virtual void OnStateLeave(AnimationStateMachine machine, StateInfo state, int layer) { }
}

/// <summary>Calls a method at a certain time of a state or clip, by the method's name on a component of the animated object.</summary>
/// <param name="At">Time as a fraction of the length.</param>
sealed record ClipEvent(float At, string Method, string? Value)
{
    bool isMissing;

    internal void Run(TreeObject target)
    {
        bool isCalled = false;
        foreach (var component in target.Components.ToArray())
        {
            var call = new LayoutCall(component, Method, Value);
            if (!component.IsActiveAndEnabled || !call.MethodExists) continue;
            isCalled = true;
            try { call.Run(null); }
            catch (Exception failure) { LogBook.Exception(failure, $"{component.GetType().Name}.{Method} on {target.Name}, called by a clip"); }
        }
        if (isCalled || isMissing) return;
        isMissing = true;
        LogBook.Warning("{0} has no component with the method {1}, which its clip calls", target.Name, Method);
    }

    /// <summary>Runs the events after <c>from</c> and up to <c>to</c>. In a loop they run again in every round.</summary>
    internal static void RunBetween(ClipEvent[] events, TreeObject target, double from, double to, bool loops)
    {
        if (events.Length == 0 || to <= from) return;
        for (int round = loops ? Math.Max(0, (int)Math.Floor(from)) : 0, last = loops ? (int)Math.Floor(to) : 0; round <= last; round++)
            foreach (var one in events) if (round + one.At > from && round + one.At <= to) one.Run(target);
    }

    /// <summary>Reads &lt;event at="0.3" call="PlayEffect" value="12"/&gt;</summary>
    internal static ClipEvent[] Read(System.Xml.Linq.XElement from) =>
        [.. from.Elements("event").Select(one => new ClipEvent(Number(one, "at", 0), ReadAttribute(one, "call") ?? "", ReadAttribute(one, "value")))
        .OrderBy(one => one.At)];
}
