namespace Vexal.UI;

/// <summary>The map of an area with its NPCs, monsters and gates, and details of the selected hunting ground.</summary>
public class LocalMapFindPath : RouteMap
{
    BoundedDrag m_BoundDrag;
    UIRect m_SelecteEventPointSign;
    LocalMapEventPointInstroduce m_EventPointInstroduce;

    readonly List<LocalMapTag> tagBehaviours = [];

    static MapModel Maps => MapModel.Instance;

    public override void Init(int dataMapId, int lineId)
    {
        base.Init(dataMapId, lineId);
        if (MapResourcesConfig.GetConfig(dataMapId, lineId) is null) return;
        // Small maps have no hunting grounds. Some are larger than the frame, which then starts at the hero.
        if (!Focus(Maps.selectedMapEventPoint) && IsHere && Hero is { } hero) MoveToCenter(mapMatrix.WorldToLocalPosition(hero.Pos));
        m_BoundDrag.onBeginDrag.RemoveAll();
        m_BoundDrag.onBeginDrag.Add(static () => Maps.selectedMapEventPoint = -1);
        Maps.selectMapEventPointEvent += FoucsEventPoint;
    }

    public override void UnInit()
    {
        base.UnInit();
        Maps.selectMapEventPointEvent -= FoucsEventPoint;
        m_BoundDrag.onBeginDrag.RemoveAll();
    }

    protected override void OnPictureSized(Vector2 picture)
    {
        var view = m_BoundDrag.rectTransform.Size;
        var (right, top) = (MathF.Max(0, (picture.X - view.X) / 2), MathF.Max(0, (picture.Y - view.Y) / 2));
        m_BoundDrag.moveArea = new(-right, right, top, -top);
    }

    protected override void ClearTags() => Recycle(tagBehaviours);

    LocalMapTag? AddTag(LocalMapTag.TagType kind, Vector3 world) => AddTag(kind, world, tagBehaviours);

    protected override void DrawTags()
    {
        int map = MapUtility.GetMapId(dataMapId, lineId);
        var picture = new Vector2(mapMatrix.localMapWidth, mapMatrix.localMapHeight);
        foreach (var gate in maptransportConfig.GetValues())
            if (gate.OriginalMapID == map)
                AddTag(LocalMapTag.TagType.WayPoint, new Vector3(gate.OriginalPosX, 0, gate.OriginalPosY) / 2)?.Display(gate, picture);
        foreach (var id in Maps.GetMapNPCRefreshIds(dataMapId) ?? [])
            if (mapnpcConfig.Get(id) is { } row && NPCConfig.Get(row.NPCID) is { } person && GA_NpcFunc.IsVisibleForHero(person)
                && GAStaticDefine.GetClientPostionFromHex(row.HexPosNPCRefreshAreaChaseArea) is var position)
                AddTag(LocalMapTag.TagType.Function, new(position.X, 0, position.Y))?.Display(row.NPCID, TextColType.White);
        foreach (var path in Brindle.MapData.LoadFormFile(map)?.transfers ?? [])
            foreach (var point in path.transferPoints) AddTag(LocalMapTag.TagType.JumpPoint, point.position)?.Display(point.position);
        foreach (int key in Maps.GetMapEventPoints(dataMapId, lineId) ?? [])
            if (MapEventPointConfig.Get(key) is { ShowInMipMap: not 0 } point && NPCConfig.Get(point.NPCID) is { } npc
                && GetNpcPosition(point.NPCID) is { } world)
                AddTag(GetTagType(point, npc), world)?.Display(point.NPCID, (TextColType)point.Colour);
    }

    static LocalMapTag.TagType GetTagType(MapEventPointConfig point, NPCConfig npc) => (point.IsShowInfo, npc.NPCType, npc.IsBoss) switch
    {
        (1, 0, _) => LocalMapTag.TagType.Function,
        (1, 2, 0) => LocalMapTag.TagType.Monster,
        (1, 2, _) => LocalMapTag.TagType.Elite,
        _ => LocalMapTag.TagType.Boss,
    };

    static Vector3? GetNpcPosition(int npc) =>
        MonsterRefreshPointConfig.Get(npc) is { } spawnRow ? new Vector3(spawnRow.Position.X, 0, spawnRow.Position.Y) / 2 : null;

    /// <summary>Selects a hunting ground and shows its details.</summary>
    void FoucsEventPoint(int eventPoint)
    {
        if (!Focus(eventPoint)) return;
        m_EventPointInstroduce.SetActive(true);
        m_EventPointInstroduce.Display(eventPoint, m_SelecteEventPointSign.At);
    }

    /// <summary>Marks and centres a hunting ground without showing its details.</summary>
    bool Focus(int eventPoint)
    {
        bool isShown = MapEventPointConfig.Get(eventPoint) is { ShowInMipMap: 1 } point && NPCConfig.Get(point.NPCID) is { NPCType: not 0 }
            && Maps.selectedMapEventPoint != -1;
        m_EventPointInstroduce.SetActive(false);
        m_SelecteEventPointSign.SetActive(isShown);
        if (!isShown || GetNpcPosition(MapEventPointConfig.Get(eventPoint)!.NPCID) is not { } world) return false;
        var place = mapMatrix.WorldToLocalPosition(world);
        MoveToCenter(place);
        m_SelecteEventPointSign.At.LocalPosition = place with { Y = place.Y + (place.Y >= 0 ? -15 : 15) };
        return true;
    }

    void MoveToCenter(Vector3 place) => m_BoundDrag.destPosition = new Vector2(-place.X, -place.Y) * m_BoundDrag.destScale;

    public override void OnClick(PointerEvent at)
    {
        base.OnClick(at);
        Maps.selectedMapEventPoint = -1;
    }
}
