namespace Groundwork;

/// <summary>Position of a component in a <see cref="StepList{THook}"/>; 0 if it isn't in the list.</summary>
struct StepSlot { internal int Position; }

/// <summary>
/// A hook that is called on all components in every frame. A type parameter instead of a delegate, so that the call costs almost nothing.
/// </summary>
interface IStepHook
{
    static abstract string Name { get; }
    static abstract void Call(Component component);
    static abstract ref StepSlot GetSlot(Component component);
}

readonly struct EachStep : IStepHook
{
    public static string Name => "OnStep";
    public static void Call(Component component) => component.OnStep();
    public static ref StepSlot GetSlot(Component component) => ref component.StepSlot;
}

readonly struct EachLateStep : IStepHook
{
    public static string Name => "OnLateStep";
    public static void Call(Component component) => component.OnLateStep();
    public static ref StepSlot GetSlot(Component component) => ref component.LateStepSlot;
}

readonly struct EachFixedStep : IStepHook
{
    public static string Name => "OnFixedStep";
    public static void Call(Component component) => component.OnFixedStep();
    public static ref StepSlot GetSlot(Component component) => ref component.FixedStepSlot;
}

/// <summary>The components that have one of the step hooks, sorted by their order number and then by when they were enabled.</summary>
sealed class StepList<THook> where THook : struct, IStepHook
{
    sealed class Row(int order) { internal readonly int Order = order; internal readonly List<Component?> Parts = []; internal int RemovedCount; }
    /// <summary>Replaced when a new order number is added, so that a loop over the old array isn't disturbed.</summary>
    Row[] rows = [];

    internal void Add(Component component, int order)
    {
        int at = 0;
        while (at < rows.Length && rows[at].Order < order) at++;
        if (at == rows.Length || rows[at].Order != order) rows = [.. rows[..at], new Row(order), .. rows[at..]];
        rows[at].Parts.Add(component);
        THook.GetSlot(component).Position = rows[at].Parts.Count;
    }

    internal void Remove(Component component)
    {
        ref var slot = ref THook.GetSlot(component);
        if (slot.Position == 0) return;
        int order = TreeHooks.GetOverrides(component).Order;
        foreach (var row in rows)
        {
            if (row.Order != order) continue;
            row.Parts[slot.Position - 1] = null;
            row.RemovedCount++;
        }
        slot.Position = 0;
    }

    /// <summary>
    /// Calls the hook on all components. Components that are added during the call are included in the next one; removed ones are skipped.
    /// </summary>
    internal void CallAll()
    {
        foreach (var row in rows)
        {
            for (int at = 0, count = row.Parts.Count; at < count; at++) CallAll(row.Parts, ref at, count);
            if (row.RemovedCount > 0) RemoveEmptySlots(row);
        }
    }

    /// <summary>Calls the hook until the end of the list or until one throws.</summary>
    static void CallAll(List<Component?> components, ref int at, int count)
    {
        Component? present = null;
        try
        {
            for (; at < count; at++)
                if (components[at] is { FirstFramePassed: true } component) THook.Call(present = component);
        }
        catch (Exception failure) { TreeHooks.Report(failure, present!, THook.Name); }
    }

    void RemoveEmptySlots(Row row)
    {
        int kept = 0;
        for (int i = 0; i < row.Parts.Count; i++)
        {
            if (row.Parts[i] is not { } component) continue;
            row.Parts[kept++] = component;
            THook.GetSlot(component).Position = kept;
        }
        row.Parts.RemoveRange(kept, row.Parts.Count - kept);
        row.RemovedCount = 0;
    }
}
