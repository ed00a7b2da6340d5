/*
 * Enabled components add themselves to a shared list, and RunAll advances those still active from
 * a copy, logging each failure so the rest still run.
 */
namespace Groundwork;

/// <summary>Base of components that animate their object once per frame in game time, after all steps and coroutines.</summary>
public abstract class AnimationComponent : Component
{
    static readonly List<AnimationComponent> running = [];
    static AnimationComponent[] updateList = [];

    private protected abstract void Advance(float step);

    protected internal override void OnEnabled() => running.Add(this);
    protected internal override void OnDisabled() => running.Remove(this);

    internal static void RunAll()
    {
        // Advance may enable or disable components, which changes the list; additions wait for the
        // next run.
        int count = running.Count;
        // With 5 components this makes 10 slots, enough until an 11th.
        if (updateList.Length < count) updateList = new AnimationComponent[count * 2];
        running.CopyTo(updateList);
        for (int i = 0; i < count; i++)
            try { if (updateList[i].IsActiveAndEnabled) updateList[i].Advance(Clocks.Step); }
            catch (Exception failure) { LogBook.Exception(failure, $"{updateList[i].GetType().Name} on {updateList[i].Name}"); }
        // Leftover references would keep removed components in memory.
        Array.Clear(updateList, 0, count);
    }
}
