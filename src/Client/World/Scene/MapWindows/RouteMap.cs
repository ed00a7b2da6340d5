namespace Vexal.UI;

/// <summary>Base of the maps on which the hero's route is drawn. A click sends the hero there.</summary>
public abstract class RouteMap : Component, ITakesClick
{
    /// <summary>
    /// Converts between world positions and positions on the map's picture. The picture's origin is its middle. The world's origin is
    /// <c>edge</c> units inside the picture's lower left corner.
    /// </summary>
    public readonly record struct LocalMap(
        int mapId, float worldMapWidth, float worldMapHeight, float localMapWidth, float localMapHeight, float edge = 0)
    {
        public Vector3 WorldToLocalPosition(Vector3 world) => new(localMapWidth * ((world.X + edge) / worldMapWidth - 0.5f),
            localMapHeight * ((world.Z + edge) / worldMapHeight - 0.5f), 0);

        public Vector3 ToWorld(Vector2 place) =>
            new((place.X / localMapWidth + 0.5f) * worldMapWidth - edge, 0, (place.Y / localMapHeight + 0.5f) * worldMapHeight - edge);
    }

    /// <summary>Distance between two dots of the route, in world units.</summary>
    const float NODE_SPACEOUT = 3;

    protected UIRect m_LocalMapRect, m_ContainerPathNode;
    protected Picture m_HeroHead;
    TexturePicture m_MapImage;
    readonly List<TreeObject> pathNodeBehaviours = [];

    protected LocalMap mapMatrix { get; private set; }
    protected int dataMapId, lineId;

    protected static GA_Hero? Hero => PlayerDatas.Instance.hero;
    protected bool IsHere => dataMapId == MapUtility.GetDataMapId();

    /// <summary>Draws the map's marks. The hero's icon is drawn above them.</summary>
    protected abstract void DrawTags();
    protected abstract void ClearTags();
    protected virtual void OnPictureSized(Vector2 picture) { }

    public virtual void Init(int dataMapId, int lineId)
    {
        UnInit();
        if (dataMapId != mapMatrix.mapId) HidePathNodes();
        (this.dataMapId, this.lineId) = (dataMapId, lineId);
        m_HeroHead.SetActive(IsHere);
        m_HeroHead.SetSprite(GeneralDefine.GetJobHeadPortrait(PlayerDatas.Instance.baseData.Job, 0));
        if (MapResourcesConfig.GetConfig(dataMapId, lineId) is not { } resources) return;
        ShowPicture(resources);
        DrawTags();
        m_HeroHead.At.MoveLast();
        if (!IsHere || Hero is not { } hero) return;
        if (hero.PathFindStatus == GActor.E_PathFindStatus.Moving) GeneratePathNodes(); else HidePathNodes();
        hero.OnPathFinding += GeneratePathNodes;
        hero.OnPathFindStop += HidePathNodes;
    }

    public virtual void UnInit()
    {
        if (Hero is { } hero)
        {
            hero.OnPathFinding -= GeneratePathNodes;
            hero.OnPathFindStop -= HidePathNodes;
        }
        ClearTags();
    }

    void ShowPicture(MapResourcesConfig resources)
    {
        var ground = resources.ShownGround;
        var size = ground.Size * resources.MapShowScale;
        m_LocalMapRect.SizeDelta = size;
        m_MapImage.SetActive(false);
        int requestedMap = dataMapId;
        // Only the pack of the hero's own map is already open.
        AssetBundleUtility.Instance.Sync_LoadAll(StageLoadProcessor.GetAssetBundleNameByMapId(dataMapId, lineId));
        bool isLate = LandMap.Request(resources.MapResources, ground, map =>
        {
            if (requestedMap != dataMapId || IsDestroyed) return;
            m_MapImage.Texture = map;
            m_MapImage.SetActive(map is not null);
            m_LocalMapRect.SetActive(true);
        });
        // The marks appear together with the ground.
        m_LocalMapRect.SetActive(!isLate);
        OnPictureSized(size);
        mapMatrix = new(dataMapId, ground.Width, ground.Height, size.X, size.Y, resources.MapScale.Z);
    }

    protected LocalMapTag? AddTag(LocalMapTag.TagType kind, Vector3 world, List<LocalMapTag> tags)
    {
        if (LocalMapTagPool.Require(kind) is not { } tag) return null;
        tags.Add(tag);
        tag.At.SetParentEx(m_LocalMapRect.At, mapMatrix.WorldToLocalPosition(world), Quaternion.Identity, Vector3.One);
        tag.Owner.Active = true;
        return tag;
    }

    protected static void Recycle(List<LocalMapTag> tags)
    {
        foreach (var tag in tags) LocalMapTagPool.Recycle(tag);
        tags.Clear();
    }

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
                if (UIUtility.CreateWidget("LocalMap_PathNode", "PathNode") is not { } node) return;
                node.At.SetParentEx(m_ContainerPathNode.At, Vector3.Zero, Quaternion.Identity, Vector3.One);
                pathNodeBehaviours.Add(node);
            }
            pathNodeBehaviours[used].At.LocalPosition = mapMatrix.WorldToLocalPosition(place);
            pathNodeBehaviours[used++].Active = true;
        }
    }

    /// <summary>Places the dots at equal distances along the whole route, regardless of its corners.</summary>
    internal static List<Vector3> NodeLerp(IReadOnlyList<Vector3> corners)
    {
        if (corners.Count < 2) return [];
        var places = new List<Vector3> { corners[0] };
        float nextDot = 0;
        for (int i = 1; i < corners.Count; i++)
        {
            var segment = corners[i] - corners[i - 1];
            float length = segment.Length();
            for (; nextDot < length; nextDot += NODE_SPACEOUT) places.Add(corners[i - 1] + segment * (nextDot / length));
            nextDot -= length;
        }
        if (Vector3.Distance(places[^1], corners[^1]) > NODE_SPACEOUT / 2) places.Add(corners[^1]);
        return places;
    }

    public virtual void OnClick(PointerEvent at)
    {
        if (m_LocalMapRect.ToLocal(at.Position, at.Camera, out var place)) HeroMoveTo(mapMatrix.ToWorld(place - m_LocalMapRect.Inner.Center));
    }

    void HeroMoveTo(Vector3 position)
    {
        if (!IsHere || Hero is not { } hero) return;
        hero.IdleImmediate();
        MapTransferUtility.Instance.MoveToLocalMapPosition(new(position.X, position.Z));
    }

    protected override void OnLateStep()
    {
        if (IsHere && Hero is { } hero && mapMatrix.worldMapWidth > 0) m_HeroHead.At.LocalPosition = mapMatrix.WorldToLocalPosition(hero.Pos);
    }
}
