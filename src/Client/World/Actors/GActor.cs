/// <summary>Kind of an object in the world. The server uses the same values.</summary>
public enum GameObjType { gotNone, gotPlayer, gotNPC, gotItem, gotFlyObj, gotMax }

/// <summary>What an actor is doing. It decides which actions are allowed.</summary>
public enum E_ActorState { Idle, CtrlRun, AutoRun, Hurt, Die, CommonAtk, CastSkill, DaZuo, Roll, Mocked }

/// <summary>
/// A character in the world: hero, player, monster, pet or NPC. Released actors are pooled and reused; they keep their root object in the scene.
/// </summary>
public abstract partial class GActor
{
    /// <summary>Size of a cell of the server's map, in world units.</summary>
    const float CellSize = 0.5f;
    /// <summary>To find the ground, a ray starts at the first height and goes down by the second.</summary>
    const float GroundRayHeight = 150, GroundRayLength = 200;

    public GActorInfo ActorInfo { get; set; } = new();
    /// <summary>The actor's id on the server, and its id on this client.</summary>
    public uint ServerInstID { get; set; }
    public uint ClientInstID { get; private set; }
    public E_ActorGroup Group { get; protected set; }
    /// <summary>Decides to which pool the actor returns.</summary>
    internal E_ActorClassType ClassType { get; init; }
    public GameObjType ActorType { get; protected set; }
    public E_ActorState State { get; set; }
    /// <summary>Server id of the killer.</summary>
    public uint KillerServerInstID { get; set; }
    public byte killHurtType { get; set; }
    /// <summary>Id of the map event that created the actor; -1 for none.</summary>
    public int belongEventID { get; set; } = -1;

    /// <summary>The actor's root object in the scene. The model is below it.</summary>
    public Transform? Root { get; private set; }
    /// <summary>Position of the actor's feet.</summary>
    public Vector3 Pos { get => m_Pos; set { m_Pos = value; if (Root is { } body) body.Position = value; } }
    /// <summary>Direction on the ground plane. The height of a new direction is ignored.</summary>
    public Vector3 Forward { get => Root?.Forward ?? Vector3.UnitZ; set { if (Root is { } body) body.Forward = value with { Y = 0 }; } }
    /// <summary>Where the actor came into the world.</summary>
    public virtual Vector3 BornPos { get; set; }
    /// <summary>The direction to which the actor is turning.</summary>
    public Vector3 destForward { get; set; }

    Vector3 m_Pos;
    /// <summary>Changes whenever the actor is initialized for another object.</summary>
    int m_UseCount;

    /// <summary>Initializes a new or reused actor. <c>package</c> is the record with which the server announced it, or null.</summary>
    public void Init(uint serverInstID, uint clientInstID, E_ActorGroup group, GameNetPackBasic? package)
    {
        if (Root is not { Owner.IsDestroyed: false })
        {
            var rootObject = new TreeObject(GetType().Name);
            rootObject.KeepBetweenScenes();
            Root = rootObject.At;
        }
        Root.Scale = Vector3.One;
        m_UseCount++;
        (ServerInstID, ClientInstID, Group) = (serverInstID, clientInstID, group);
        (ActorInfo.sid, ActorInfo.ownerSID, ActorInfo.serverDie) = (serverInstID, 0, false);
        (State, ShowOrHide, needSyncGroundHeight) = (E_ActorState.Idle, true, true);
        SetBody(null);
        OnInit(package);
        OnInited();
    }

    /// <summary>Called when the actor is released. It clears the data before the actor is reused.</summary>
    public void UnInit()
    {
        OnUnit();
        (belongEventID, State, DestPos) = (-1, E_ActorState.Idle, default);
        PathFindStatus = E_PathFindStatus.Stop;
        ActorInfo.serverDie = true;
        ActorInfo.Clear();
    }

    /// <summary>While a model is loading, the actor may be released and reused. The returned callback then ignores the model.</summary>
    private protected Action<bool, LiveObject?> UnlessReused(Action<bool, LiveObject?> onLoaded)
    {
        int use = m_UseCount;
        return (result, asset) => { if (m_UseCount == use) onLoaded(result, asset); };
    }

    protected virtual void OnInit(GameNetPackBasic? package) { }
    /// <summary>Called when the actor's data is complete and its model can be loaded.</summary>
    private protected virtual void OnInited() { }
    protected virtual void OnUnit() { }
    /// <summary>Called every frame, after the actor has moved along its path.</summary>
    protected virtual void OnUpdate() { }

    protected void TurnRandomly() { if (Root is { } body) body.Angles = new(0, Chance.Int(0, 360), 0); }

    /// <summary>Called every frame, after <see cref="OnUpdate"/> of all actors.</summary>
    protected virtual void OnLateUpdate() { }
    /// <summary>Called at a fixed rate, whatever the frame rate is.</summary>
    protected virtual void OnFixedUpdate() { }

    internal void Step()
    {
        UpdatePathWalk();
        OnUpdate();
    }

    internal void LateStep() => OnLateUpdate();

    internal void FixedStep()
    {
        if (m_Pos != recordSyncHeightPos) UpdateGroundHeight();
        if (MP_FollowDown is { Owner.IsDestroyed: false } follower && MP_Down is { Owner.IsDestroyed: false } feet) follower.Position = feet.Position;
        OnFixedUpdate();
    }

    /// <summary>True if the actor's height follows the ground. It is false while the actor flies or is thrown.</summary>
    public bool needSyncGroundHeight { get; set; } = true;
    /// <summary>The position that the hero last reported to the server.</summary>
    public Vector3 PrevPos { get; set; }
    /// <summary>The position for which the height of the ground was last looked up.</summary>
    Vector3 recordSyncHeightPos;

    void UpdateGroundHeight()
    {
        if (needSyncGroundHeight) Pos = SnapToGround(m_Pos);
        recordSyncHeightPos = m_Pos;
    }

    /// <summary>Moves the actor to a position of the server's map.</summary>
    /// <param name="chkNavmesh">Uses the nearest walkable position. If there is none, the actor doesn't move.</param>
    public void AdjustPos(ushort sPosX, ushort sPosY, bool chkNavmesh)
    {
        var mapped = ToWorld(sPosX, sPosY);
        var place = mapped;
        // While the scene loads there is no walk map. The position is then corrected later, by GAMgr.DoReAdjustPos.
        if (chkNavmesh && WalkMap.IsOpen && !TryGetValidPos(mapped, out place))
        {
            DebugEx.LogWarningFormat("对象: {3} : 服务端给定坐标: {0} 映射至客户端坐标: {1} 为客户端无法矫正的障碍点...当前地图: {2}",
                (sPosX, sPosY), (mapped.X, mapped.Z), PlayerDatas.Instance.baseData.MapID, ServerInstID);
            return;
        }
        if (TryFindGround(place, out var ground)) Pos = ground;
        else
        {
            if (WalkMap.IsOpen)
                DebugEx.LogErrorFormat("对象: {3} : 服务端给定坐标: {0} 映射至客户端坐标: {1} 并且矫正后: {2}客户端无法从此点计算出地板高度...",
                    (sPosX, sPosY), (mapped.X, mapped.Z), (place.X, place.Z), ServerInstID);
            Pos = place with { Y = 0 };
        }
    }

    /// <summary>
    /// Converts a position of the server's map to the world, at height 0. A coordinate smaller than the map's offset wraps around and becomes
    /// very large.
    /// </summary>
    public static Vector3 ToWorld(ushort sPosX, ushort sPosY) =>
        new((ushort)(sPosX - (int)GA_Hero.MapOffset.X) * CellSize, 0, (ushort)(sPosY - (int)GA_Hero.MapOffset.Z) * CellSize);

    /// <summary>Returns the position with the height of the ground. Without ground below it, the height doesn't change.</summary>
    public static Vector3 SnapToGround(Vector3 place) => TryFindGround(place, out var ground) ? ground : place;

    static bool TryFindGround(Vector3 place, out Vector3 ground)
    {
        bool found = RayQuery.Cast(place with { Y = GroundRayHeight }, -Vector3.UnitY, GroundRayLength, LayerUtility.WalkbleMask, out var hit);
        ground = hit.Point;
        return found;
    }
}
