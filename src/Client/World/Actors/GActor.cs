/// <summary>Anything that lives in the world: heroes, monsters, pets, people to talk to.</summary>
public abstract partial class GActor
{
    /// <summary>A cell of the server's map, in units of the world.</summary>
    const float Cell = 0.5f;

    public GActorInfo ActorInfo { get; set; } = new();
    /// <summary>The actor's number on the server, and the one that this client gave him.</summary>
    public uint ServerInstID { get; set; }
    public uint ClientInstID { get; private set; }
    public E_ActorGroup Group { get; private set; }
    /// <summary>Where the actor's feet are.</summary>
    public Vector3 Pos { get => m_Pos; set { m_Pos = value; if (Root is { } body) body.Position = value; } }
    /// <summary>The body that the actor has in the scene.</summary>
    public Placement? Root { get; protected set; }

    Vector3 m_Pos;

    /// <summary>The way that the actor followed by itself has ended.</summary>
    public event Action? OnPathFindStop;
    /// <summary>The actor stays where he is.</summary>
    public void StopPathFind() { }
    internal void PathFindStopped() => Signals.RaiseEach(OnPathFindStop);

    /// <summary>A life begins; the package is what the server said of it.</summary>
    public void Init(uint serverInstID, uint clientInstID, E_ActorGroup group, GameNetPackBasic? package)
    {
        (ServerInstID, ClientInstID, Group, ActorInfo.sid) = (serverInstID, clientInstID, group, serverInstID);
        OnInit(package);
    }

    protected virtual void OnInit(GameNetPackBasic? package) { }
    public virtual void UnInit() => ActorInfo.Clear();

    /// <summary>Puts the actor on a place of the server's map, at the height where he is.</summary>
    public void AdjustPos(ushort sPosX, ushort sPosY) =>
        Pos = new((sPosX - GA_Hero.MapOffset.X) * Cell, Pos.Y, (sPosY - GA_Hero.MapOffset.Z) * Cell);
}
