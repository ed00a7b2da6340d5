/// <summary>What an object of the world is, on the wire and here.</summary>
public enum GameObjType { gotNone, gotPlayer, gotNPC, gotItem, gotFlyObj, gotMax }

/// <summary>What an actor is about, as the rules see it.</summary>
public enum E_ActorState { Idle, CtrlRun, AutoRun, Hurt, Die, CommonAtk, CastSkill, DaZuo, Roll, Mocked }

/// <summary>
/// Anything that lives in the world: heroes, monsters, pets, people to talk to. Released actors wait and live again as another
/// of their kind; their root in the scene stays the same.
/// </summary>
public abstract partial class GActor
{
    /// <summary>A cell of the server's map, in units of the world.</summary>
    const float Cell = 0.5f;
    /// <summary>Ground is sought from this height down.</summary>
    const float Above = 150, Below = 200;

    public GActorInfo ActorInfo { get; set; } = new();
    /// <summary>The actor's number on the server, and the one that this client gave him.</summary>
    public uint ServerInstID { get; set; }
    public uint ClientInstID { get; private set; }
    public E_ActorGroup Group { get; protected set; }
    /// <summary>Among whom he waits for his next life.</summary>
    internal E_ActorClassType ClassType { get; init; }
    public GameObjType ActorType { get; protected set; }
    public E_ActorState State { get; set; }
    /// <summary>Who killed him, on the server.</summary>
    public uint KillerServerInstID { get; set; }
    public byte killHurtType { get; set; }
    /// <summary>The event of the map that called him; -1 for none.</summary>
    public int belongEventID { get; set; } = -1;

    /// <summary>The actor's place in the scene; his body hangs below.</summary>
    public Placement? Root { get; private set; }
    /// <summary>Where his feet are.</summary>
    public Vector3 Pos { get => m_Pos; set { m_Pos = value; if (Root is { } body) body.Position = value; } }
    /// <summary>Along the ground; an upright direction changes nothing.</summary>
    public Vector3 Forward { get => Root?.Forward ?? Vector3.UnitZ; set { if (Root is { } body) body.Forward = value with { Y = 0 }; } }
    /// <summary>Where he came into the world.</summary>
    public virtual Vector3 BornPos { get; set; }
    /// <summary>Where he wants to look.</summary>
    public Vector3 destForward { get; set; }

    Vector3 m_Pos;

    /// <summary>A life begins; the package is what the server said of it.</summary>
    public void Init(uint serverInstID, uint clientInstID, E_ActorGroup group, GameNetPackBasic? package)
    {
        if (Root is not { Owner.Gone: false })
        {
            var home = new TreeObject(GetType().Name);
            home.Keep();
            Root = home.At;
        }
        Root.Scale = Vector3.One;
        (ServerInstID, ClientInstID, Group) = (serverInstID, clientInstID, group);
        (ActorInfo.sid, ActorInfo.ownerSID, ActorInfo.serverDie) = (serverInstID, 0, false);
        (State, ShowOrHide, needSyncGroundHeight) = (E_ActorState.Idle, true, true);
        SetBody(null);
        OnInit(package);
        OnInited();
    }

    /// <summary>He leaves the scene and waits for his next life.</summary>
    public void UnInit()
    {
        OnUnit();
        (belongEventID, State, DestPos) = (-1, E_ActorState.Idle, default);
        ActorInfo.serverDie = true;
        ActorInfo.Clear();
    }

    protected virtual void OnInit(GameNetPackBasic? package) { }
    /// <summary>All that is known of him is known; now his body may come.</summary>
    private protected virtual void OnInited() { }
    protected virtual void OnUnit() { }
    /// <summary>Once a frame, after he has walked.</summary>
    protected virtual void OnUpdate() { }

    protected void TurnAnyWay() { if (Root is { } body) body.Angles = new(0, Chance.Int(0, 360), 0); }

    /// <summary>After all have done their step.</summary>
    protected virtual void OnLateUpdate() { }
    /// <summary>At the pace of bodies that push each other, however fast frames follow.</summary>
    protected virtual void OnFixedUpdate() { }

    internal void Step()
    {
        FollowPath();
        OnUpdate();
    }

    internal void LateStep() => OnLateUpdate();

    internal void FixedStep()
    {
        if (m_Pos != recordSyncHeightPos) Ground();
        if (MP_FollowDown is { Owner.Gone: false } follower && MP_Down is { Owner.Gone: false } feet) follower.Position = feet.Position;
        OnFixedUpdate();
    }

    /// <summary>He stands on the ground; not so while he flies.</summary>
    public bool needSyncGroundHeight { get; set; } = true;
    /// <summary>Where the server last heard of the hero.</summary>
    public Vector3 PrevPos { get; set; }
    /// <summary>Where he last felt the ground.</summary>
    Vector3 recordSyncHeightPos;

    void Ground()
    {
        if (needSyncGroundHeight) Pos = OnGround(m_Pos);
        recordSyncHeightPos = m_Pos;
    }

    /// <summary>Puts the actor on a place of the server's map. One where nobody can stand leaves him where he is.</summary>
    /// <param name="chkNavmesh">Moves the place to the nearest one that can be walked to.</param>
    public void AdjustPos(ushort sPosX, ushort sPosY, bool chkNavmesh)
    {
        var mapped = ToWorld(sPosX, sPosY);
        var place = mapped;
        // Before a scene is there, nobody can say where one may stand; he is put there again when it is.
        if (chkNavmesh && WalkMap.IsOpen && !TryGetValidPos(mapped, out place))
        {
            DebugEx.LogWarningFormat("对象: {3} : 服务端给定坐标: {0} 映射至客户端坐标: {1} 为客户端无法矫正的障碍点...当前地图: {2}",
                (sPosX, sPosY), (mapped.X, mapped.Z), PlayerDatas.Instance.baseData.MapID, ServerInstID);
            return;
        }
        if (TryGround(place, out var ground)) Pos = ground;
        else
        {
            if (WalkMap.IsOpen)
                DebugEx.LogErrorFormat("对象: {3} : 服务端给定坐标: {0} 映射至客户端坐标: {1} 并且矫正后: {2}客户端无法从此点计算出地板高度...",
                    (sPosX, sPosY), (mapped.X, mapped.Z), (place.X, place.Z), ServerInstID);
            Pos = place with { Y = 0 };
        }
    }

    /// <summary>From the server's map to the world, at height 0. A place before the map's beginning is one far beyond its end.</summary>
    public static Vector3 ToWorld(ushort sPosX, ushort sPosY) =>
        new((ushort)(sPosX - (int)GA_Hero.MapOffset.X) * Cell, 0, (ushort)(sPosY - (int)GA_Hero.MapOffset.Z) * Cell);

    /// <summary>Where there is no ground, the height stays.</summary>
    public static Vector3 OnGround(Vector3 place) => TryGround(place, out var ground) ? ground : place;

    static bool TryGround(Vector3 place, out Vector3 ground)
    {
        bool found = RayQuery.Cast(place with { Y = Above }, -Vector3.UnitY, Below, LayerUtility.WalkbleMask, out var hit);
        ground = hit.Point;
        return found;
    }
}
