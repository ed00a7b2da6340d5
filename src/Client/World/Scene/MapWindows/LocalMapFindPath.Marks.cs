namespace Vexal.UI;

// What is drawn on the picture: people, monsters, gates, and the dots of the hero's way.
public partial class LocalMapFindPath
{
    /// <summary>Between two dots, in the world.</summary>
    const float NODE_SPACEOUT = 3;

    readonly List<TreeObject> pathNodeBehaviours = [];

    LocalMapTag? Tag(LocalMapTag.TagType kind, Vector3 world)
    {
        if (LocalMapTagPool.Require(kind) is not { } tag) return null;
        tagBehaviours.Add(tag);
        tag.At.SetParentEx(m_LocalMapRect.At, mapMatrix.WorldToLocalPosition(world), Quaternion.Identity, Vector3.One);
        tag.Owner.Active = true;
        return tag;
    }

    void DrawTags()
    {
        int map = MapUtility.GetMapId(dataMapId, lineId);
        foreach (var way in maptransportConfig.GetValues())
            if (way.OriginalMapID == map) Tag(LocalMapTag.TagType.WayPoint, new Vector3(way.OriginalPosX, 0, way.OriginalPosY) / 2)?.Display(way);
        foreach (var id in Maps.GetMapNPCRefreshIds(dataMapId) ?? [])
            if (mapnpcConfig.Get(id) is { } row && NPCConfig.Get(row.NPCID) is { } who && GA_NpcFunc.IsWanted(who) && GAStaticDefine.GetClientPostionFromHex(row.HexPosNPCRefreshAreaChaseArea) is var at)
                Tag(LocalMapTag.TagType.Function, new(at.X, 0, at.Y))?.Display(row.NPCID, TextColType.White);
        foreach (var path in Brindle.MapData.LoadFormFile(map)?.transfers ?? [])
            foreach (var point in path.transferPoints) Tag(LocalMapTag.TagType.JumpPoint, point.position)?.Display(point.position);
        foreach (int key in Maps.GetMapEventPoints(dataMapId, lineId) ?? [])
            if (MapEventPointConfig.Get(key) is { ShowInMipMap: not 0 } point && NPCConfig.Get(point.NPCID) is { } npc && PlaceOf(point.NPCID) is { } world)
                Tag(KindOf(point, npc), world)?.Display(point.NPCID, (TextColType)point.Colour);
    }

    static LocalMapTag.TagType KindOf(MapEventPointConfig point, NPCConfig npc) => (point.IsShowInfo, npc.NPCType, npc.IsBoss) switch
    {
        (1, 0, _) => LocalMapTag.TagType.Function,
        (1, 2, 0) => LocalMapTag.TagType.Monster,
        (1, 2, _) => LocalMapTag.TagType.Elite,
        _ => LocalMapTag.TagType.Boss,
    };

    static Vector3? PlaceOf(int npc) => MonsterRefreshPointConfig.Get(npc) is { } haunt ? new Vector3(haunt.Position.X, 0, haunt.Position.Y) / 2 : null;

    void HidePathNodes() { foreach (var node in pathNodeBehaviours) node.Active = false; }

    void GeneratePathNodes()
    {
        if (Hero?.GetCorners() is not { } corners) return;
        HidePathNodes();
        int used = 0;
        foreach (var place in NodeLerp(corners))
        {
            if (used == pathNodeBehaviours.Count)
            {
                if (UIUtility.CreateWidget("LocalMap_PathNode", "PathNode") is not { } made) return;
                made.At.SetParentEx(m_ContainerPathNode.At, Vector3.Zero, Quaternion.Identity, Vector3.One);
                pathNodeBehaviours.Add(made);
            }
            pathNodeBehaviours[used].At.LocalPosition = mapMatrix.WorldToLocalPosition(place);
            pathNodeBehaviours[used++].Active = true;
        }
    }

    /// <summary>Evenly along the whole way, whatever its corners.</summary>
    internal static List<Vector3> NodeLerp(IReadOnlyList<Vector3> corners)
    {
        if (corners.Count < 2) return [];
        var places = new List<Vector3> { corners[0] };
        float ahead = 0;
        for (int i = 1; i < corners.Count; i++)
        {
            var way = corners[i] - corners[i - 1];
            float length = way.Length();
            for (; ahead < length; ahead += NODE_SPACEOUT) places.Add(corners[i - 1] + way * (ahead / length));
            ahead -= length;
        }
        if (Vector3.Distance(places[^1], corners[^1]) > NODE_SPACEOUT / 2) places.Add(corners[^1]);
        return places;
    }
}
