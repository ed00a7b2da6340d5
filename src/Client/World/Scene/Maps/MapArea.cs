/// <summary>An area of the map with its own rules, for example a safe zone. The hero gets an event when he enters or leaves it.</summary>
public partial class MapArea : Component
{
    [Flags] public enum E_Type { RebornSafe = 1, Safe = 2, Union = 4, Normal = 8, Neutral = 16, Alliance = 32, Dazuo = 64, Boss = 128 }

    /// <summary>From this value on, the area belongs to a boss, and its type also selects the camera setting.</summary>
    const int FirstBossType = 3000, TypeMask = 255;
    const float CellSize = 0.5f, Height = 50;

    /// <summary>All areas in which the hero is. Areas of one type can overlap, so he has left the type only when he has left all of them.</summary>
    static readonly List<MapArea> currentAreas = [];

    /// <summary>Two opposite corners, in world coordinates.</summary>
    public Vector3 startPosition { get; private set; }
    public Vector3 endPosition { get; private set; }
    public int type { get; private set; }
    int m_MapID, m_AreaID;

    int Kind => type < FirstBossType ? type : (int)E_Type.Boss;

    public static bool IsInMapArea(int areaType, E_Type type) => (areaType & (int)type & TypeMask) != 0;
    public static bool IsOutMapArea(int areaType, E_Type type) => !IsInMapArea(areaType, type);

    /// <summary>Kept, because they are searched in each frame in which somebody is being pushed.</summary>
    static mapAreaConfig[] Areas => field ??= [.. mapAreaConfig.GetValues()];

    /// <summary>True if nobody can be attacked at this place of the current map.</summary>
    internal static bool IsPeacefulAt(Vector3 place)
    {
        int map = (int)PlayerDatas.Instance.baseData.MapID;
        if (MapUtility.IsDungeon(map)) return false;
        var (x, y) = UserInputHandler.ToServerCell(place);
        foreach (var area in Areas) if (area.IsPeacefulAt(map, x, y)) return true;
        return false;
    }

    [PublicApi] public bool IsPosIn(Vector3 place) => MathUtility.IsPointInsideRectangel(place, startPosition, endPosition);
    public bool IsPosOut(Vector3 place) =>
        place.X < startPosition.X || place.X > endPosition.X || place.Z < startPosition.Z || place.Z > endPosition.Z;

    public static MapArea CreateMapArea(mapAreaConfig row)
    {
        var areaObject = new TreeObject($"{nameof(MapArea)} {row.AreaID}") { Layer = LayerUtility.MapTrigger };
        var area = areaObject.Add<MapArea>();
        (area.startPosition, area.endPosition) = (ToCorner(row.StartPosX, row.StartPosY), ToCorner(row.EndPosX, row.EndPosY));
        (area.type, area.m_MapID, area.m_AreaID) = (row.AreaName, row.MapID, row.AreaID);
        areaObject.At.Scale = new(GetLength(row.StartPosX, row.EndPosX), Height, GetLength(row.StartPosY, row.EndPosY));
        areaObject.At.Position = GActor.SnapToGround((area.startPosition + area.endPosition) / 2);
        areaObject.Add<TriggerArea>();
        return area;

        static Vector3 ToCorner(int x, int y) => new((x - GA_Hero.MapOffset.X) * CellSize, 0, (y - GA_Hero.MapOffset.Z) * CellSize);
        static float GetLength(int from, int to) => MathF.Floor(Math.Abs(to - from) * CellSize) + 1;
    }

    protected override void OnTouchEnter(TreeObject other) => Enter();
    /// <summary>Needed when the hero lands in the area after a jump.</summary>
    protected override void OnTouchStay(TreeObject other) { if (!currentAreas.Contains(this)) Enter(); }

    void Enter()
    {
        if (GA_Hero.s_MapSwitching) return;
        currentAreas.Add(this);
        if (type >= FirstBossType)
        {
            VexalGame.Instance.ResetCamera(false);
            VexalGame.Instance.MovingCamera(true, type);
        }
        if (PlayerDatas.Instance.hero is not { } hero) return;
        hero.EnterArea(Kind);
        if (type >= FirstBossType) hero.currentBossArea = this;
    }

    protected override void OnTouchLeave(TreeObject other)
    {
        if (!currentAreas.Remove(this)) return;
        var bossArea = currentAreas.FindLast(one => one.type >= FirstBossType);
        if (type >= FirstBossType)
        {
            VexalGame.Instance.MovingCamera(bossArea is not null, bossArea?.type ?? type);
            if (bossArea is null) VexalGame.Instance.ResetCamera(true);
        }
        if (PlayerDatas.Instance.hero is not { } hero) return;
        if (currentAreas.TrueForAll(one => one.Kind != Kind)) hero.ExitArea(Kind);
        if (type >= FirstBossType) hero.currentBossArea = bossArea;
    }

    /// <summary>Called when the map is removed.</summary>
    protected override void OnDisabled() => currentAreas.Remove(this);
}
