/// <summary>Anything that lives in the world: heroes, monsters, pets, people to talk to.</summary>
public abstract partial class GActor
{
    public GActorInfo ActorInfo { get; set; } = new();
    /// <summary>The actor's number on the server.</summary>
    public uint ServerInstID { get; set; }

    /// <summary>The way that the actor followed by itself has ended.</summary>
    public event Action? OnPathFindStop;
    internal void PathFindStopped() => Signals.RaiseEach(OnPathFindStop);
}
