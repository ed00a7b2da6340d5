namespace Vexal.UI;

/// <summary>The picture of a map with all that is marked on it: who stands where, the hero and his way. A press sends him there.</summary>
public partial class LocalMapFindPath : Component, ITakesClick
{
    /// <summary>Turns places of the world into places on the picture, whose middle is the middle of the map.</summary>
    public readonly record struct LocalMap(int mapId, float worldMapWidth, float worldMapHeight, float localMapWidth, float localMapHeight)
    {
        public Vector3 WorldToLocalPosition(Vector3 world) => new(
            localMapWidth * (world.X - worldMapWidth / 2) / worldMapWidth, localMapHeight * (world.Z - worldMapHeight / 2) / worldMapHeight, 0);

        public Vector3 ToWorld(Vector2 place) => new((place.X / localMapWidth + 0.5f) * worldMapWidth, 0, (place.Y / localMapHeight + 0.5f) * worldMapHeight);
    }

    BoundedDrag m_BoundDrag;
    Box m_LocalMapRect, m_ContainerPathNode, m_SelecteEventPointSign;
    TexturePicture m_MapImage;
    Picture m_HeroHead;
    LocalMapEventPointInstroduce m_EventPointInstroduce;

    readonly List<LocalMapTag> tagBehaviours = [];
    LocalMap mapMatrix;
    int dataMapId, lineId;

    static MapModel Maps => ModelCenter.Instance.GetModel<MapModel>();
    static GA_Hero? Hero => PlayerDatas.Instance.hero;
    bool IsHere => dataMapId == MapUtility.GetDataMapId();

    public void Init(int dataMapId, int lineId)
    {
        UnInit();
        if (dataMapId != mapMatrix.mapId) HidePathNodes();
        (this.dataMapId, this.lineId) = (dataMapId, lineId);
        m_HeroHead.SetActive(IsHere);
        m_HeroHead.SetSprite(GeneralDefine.GetJobHeadPortrait(PlayerDatas.Instance.baseData.Job, 0));
        if (MapResourcesConfig.GetConfig(dataMapId, lineId) is not { } look) return;
        ShowPicture(look);
        DrawTags();
        m_HeroHead.At.MoveLast();
        Focus(Maps.selectedMapEventPoint);
        m_BoundDrag.onBeginDrag.RemoveAll();
        m_BoundDrag.onBeginDrag.Add(static () => Maps.selectedMapEventPoint = -1);
        Maps.selectMapEventPointEvent += FoucsEventPoint;
        if (!IsHere || Hero is not { } hero) return;
        if (hero.PathFindStatus == GActor.E_PathFindStatus.Moving) GeneratePathNodes(); else HidePathNodes();
        hero.OnPathFinding += GeneratePathNodes;
        hero.OnPathFindStop += HidePathNodes;
    }

    void ShowPicture(MapResourcesConfig look)
    {
        var (wide, high) = (look.MapScale.X * look.MapShowScale, look.MapScale.Y * look.MapShowScale);
        m_LocalMapRect.SizeDelta = new(wide, high);
        m_MapImage.SetActive(false);
        int shown = dataMapId;
        LandMap.Ask(look.MapResources, new(0, 0, look.MapScale.X, look.MapScale.Y), map =>
        {
            if (shown != dataMapId || Gone) return;
            m_MapImage.Texture = map;
            m_MapImage.SetActive(true);
        });
        var view = m_BoundDrag.rectTransform.Size;
        var (right, top) = (MathF.Max(0, (wide - view.X) / 2), MathF.Max(0, (high - view.Y) / 2));
        m_BoundDrag.moveArea = new(-right, right, top, -top);
        mapMatrix = new(dataMapId, look.MapScale.X, look.MapScale.Y, wide, high);
    }

    public void UnInit()
    {
        if (Hero is { } hero)
        {
            hero.OnPathFinding -= GeneratePathNodes;
            hero.OnPathFindStop -= HidePathNodes;
        }
        Maps.selectMapEventPointEvent -= FoucsEventPoint;
        m_BoundDrag.onBeginDrag.RemoveAll();
        foreach (var tag in tagBehaviours) LocalMapTagPool.Recycle(tag);
        tagBehaviours.Clear();
    }

    /// <summary>Shows the chosen hunting ground and what is to be won there.</summary>
    void FoucsEventPoint(int eventPoint)
    {
        if (!Focus(eventPoint)) return;
        m_EventPointInstroduce.SetActive(true);
        m_EventPointInstroduce.Display(eventPoint, m_SelecteEventPointSign.At);
    }

    /// <summary>Only marks it: nobody has asked yet what is to be won, and the map stays free.</summary>
    bool Focus(int eventPoint)
    {
        bool shown = MapEventPointConfig.Get(eventPoint) is { ShowInMipMap: 1 } point && NPCConfig.Get(point.NPCID) is { NPCType: not 0 } && Maps.selectedMapEventPoint != -1;
        m_EventPointInstroduce.SetActive(false);
        m_SelecteEventPointSign.SetActive(shown);
        if (!shown || PlaceOf(MapEventPointConfig.Get(eventPoint)!.NPCID) is not { } world) return false;
        var place = mapMatrix.WorldToLocalPosition(world);
        m_BoundDrag.destPosition = new(-place.X, -place.Y);
        m_SelecteEventPointSign.At.LocalPosition = place with { Y = place.Y + (place.Y >= 0 ? -15 : 15) };
        return true;
    }

    public void OnClick(PointerEvent at)
    {
        if (m_LocalMapRect.ToLocal(at.Position, at.By, out var place)) HeroMoveTo(mapMatrix.ToWorld(place - m_LocalMapRect.Inner.Center));
        Maps.selectedMapEventPoint = -1;
    }

    void HeroMoveTo(Vector3 position)
    {
        if (!IsHere || Hero is not { } hero) return;
        hero.Behaviour.StopHandupAI();
        hero.IdleImmediate();
        MapTransferUtility.Instance.MoveToLocalMapPosition(new(position.X, position.Z));
    }

    protected override void OnLateStep()
    {
        if (IsHere && Hero is { } hero && mapMatrix.worldMapWidth > 0) m_HeroHead.At.LocalPosition = mapMatrix.WorldToLocalPosition(hero.Pos);
    }
}
