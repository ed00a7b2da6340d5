namespace Groundwork;

/// <summary>Base of components that animate their object once per frame in game time, after all steps and coroutines.</summary>
public abstract class Mover : Component
{
    static readonly List<Mover> running = [];
    static Mover[] walk = [];

    private protected abstract void Advance(float step);

    protected internal override void OnEnabled() => running.Add(this);
    protected internal override void OnDisabled() => running.Remove(this);

    internal static void RunAll()
    {
        int count = running.Count;
        if (walk.Length < count) walk = new Mover[count * 2];
        running.CopyTo(walk);
        for (int i = 0; i < count; i++)
            try { if (walk[i].IsActiveAndEnabled) walk[i].Advance(Clocks.Step); }
            catch (Exception failure) { LogBook.Exception(failure, $"{walk[i].GetType().Name} on {walk[i].Name}"); }
        Array.Clear(walk, 0, count);
    }
}
