/// <summary>Anything that lives in the world: heroes, monsters, pets, people to talk to.</summary>
public abstract partial class GActor
{
    public GActorInfo? ActorInfo;
}

public partial class GActorInfo
{
    /// <summary>The server has declared the actor dead.</summary>
    public bool serverDie;
}
