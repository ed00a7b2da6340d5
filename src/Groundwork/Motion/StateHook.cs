using static Groundwork.XmlWords;

namespace Groundwork;

/// <summary>Where a machine is in a state.</summary>
/// <param name="Hash">Of the state's name.</param>
/// <param name="Time">Rounds played: 0.5 is the middle of the first, whatever its length.</param>
/// <param name="Length">Of one round, in seconds at speed 1.</param>
public readonly record struct StateInfo(int Hash, float Time, float Length, bool Loops)
{
    public bool Is(string name) => Hash == MachineAsset.Hash(name);
}

/// <summary>
/// What the game does while a machine is in one of its states. Every machine has its own object of it, which keeps its fields
/// from one time to the next.
/// </summary>
public abstract class StateHook
{
    public virtual void OnStateEnter(MotionMachine machine, StateInfo state, int layer) { }
    /// <summary>Every frame but the one of entering.</summary>
    public virtual void OnStateStep(MotionMachine machine, StateInfo state, int layer) { }
    public virtual void OnStateLeave(MotionMachine machine, StateInfo state, int layer) { }
}

/// <summary>A call at a moment of a state or clip: a method by name on a component of the object that moves.</summary>
/// <param name="At">Share of the length.</param>
sealed record ClipEvent(float At, string Method, string? Value)
{
    bool missed;

    internal void Run(TreeObject on)
    {
        bool heard = false;
        foreach (var part in on.Components.ToArray())
        {
            var call = new StoredCall(part, Method, Value);
            if (!part.IsActiveAndEnabled || !call.MethodExists) continue;
            heard = true;
            try { call.Run(null); }
            catch (Exception failure) { LogBook.Exception(failure, $"{part.GetType().Name}.{Method} on {on.Name}, called by a clip"); }
        }
        if (heard || missed) return;
        missed = true;
        LogBook.Warning("{0} has no component with the method {1}, which its clip calls", on.Name, Method);
    }

    /// <summary>Runs those that lie between two times, the first of them excluded; every round of a loop has its own.</summary>
    internal static void Pass(ClipEvent[] events, TreeObject on, float from, float to, bool loops)
    {
        if (events.Length == 0 || to <= from) return;
        for (int round = loops ? Math.Max(0, (int)MathF.Floor(from)) : 0, last = loops ? (int)MathF.Floor(to) : 0; round <= last; round++)
            foreach (var one in events) if (round + one.At > from && round + one.At <= to) one.Run(on);
    }

    /// <summary>&lt;event at="0.3" call="PlayEffect" value="12"/&gt;</summary>
    internal static ClipEvent[] Read(System.Xml.Linq.XElement from) =>
        [.. from.Elements("event").Select(one => new ClipEvent(Number(one, "at", 0), Word(one, "call") ?? "", Word(one, "value"))).OrderBy(one => one.At)];
}
