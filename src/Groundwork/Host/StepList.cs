namespace Groundwork;

/// <summary>Where a component stands in one of the step lists; 0 = nowhere.</summary>
struct StepSlot { internal int Place; }

/// <summary>One of the hooks that a frame calls on all components; known to the compiler, so that a step costs little more than the call.</summary>
interface IStepHook
{
    static abstract string Name { get; }
    static abstract void Call(Component part);
    static abstract ref StepSlot SlotOf(Component part);
}

readonly struct EachStep : IStepHook
{
    public static string Name => "OnStep";
    public static void Call(Component part) => part.OnStep();
    public static ref StepSlot SlotOf(Component part) => ref part.StepAt;
}

readonly struct EachLateStep : IStepHook
{
    public static string Name => "OnLateStep";
    public static void Call(Component part) => part.OnLateStep();
    public static ref StepSlot SlotOf(Component part) => ref part.LateAt;
}

readonly struct EachFixedStep : IStepHook
{
    public static string Name => "OnFixedStep";
    public static void Call(Component part) => part.OnFixedStep();
    public static ref StepSlot SlotOf(Component part) => ref part.FixedAt;
}

/// <summary>The components that have a step of one kind, by order number, then by time of enabling.</summary>
sealed class StepList<THook> where THook : struct, IStepHook
{
    sealed class Row(int order) { internal readonly int Order = order; internal readonly List<Component?> Parts = []; internal int Holes; }
    /// <summary>A new order number makes a new array: a walk that is under way keeps its own.</summary>
    Row[] rows = [];

    internal void Add(Component part, int order)
    {
        int at = 0;
        while (at < rows.Length && rows[at].Order < order) at++;
        if (at == rows.Length || rows[at].Order != order) rows = [.. rows[..at], new Row(order), .. rows[at..]];
        rows[at].Parts.Add(part);
        THook.SlotOf(part).Place = rows[at].Parts.Count;
    }

    internal void Remove(Component part)
    {
        ref var slot = ref THook.SlotOf(part);
        if (slot.Place == 0) return;
        int order = TreeHooks.Of(part).Order;
        foreach (var row in rows)
        {
            if (row.Order != order) continue;
            row.Parts[slot.Place - 1] = null;
            row.Holes++;
        }
        slot.Place = 0;
    }

    /// <summary>Who joins during the walk waits for the next one; who leaves is skipped.</summary>
    internal void Walk()
    {
        foreach (var row in rows)
        {
            for (int at = 0, count = row.Parts.Count; at < count; at++) Walk(row.Parts, ref at, count);
            if (row.Holes > 0) Close(row);
        }
    }

    /// <summary>Up to the end, or to the first that fails.</summary>
    static void Walk(List<Component?> parts, ref int at, int count)
    {
        Component? present = null;
        try
        {
            for (; at < count; at++)
                if (parts[at] is { FirstFramePassed: true } part) THook.Call(present = part);
        }
        catch (Exception failure) { TreeHooks.Report(failure, present!, THook.Name); }
    }

    void Close(Row row)
    {
        int kept = 0;
        for (int i = 0; i < row.Parts.Count; i++)
        {
            if (row.Parts[i] is not { } part) continue;
            row.Parts[kept++] = part;
            THook.SlotOf(part).Place = kept;
        }
        row.Parts.RemoveRange(kept, row.Parts.Count - kept);
        row.Holes = 0;
    }
}
