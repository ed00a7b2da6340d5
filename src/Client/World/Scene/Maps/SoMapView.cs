/// <summary>NPCs that are on the map from the start.</summary>
[PublicApi] public class SoMapObjectGenerate : DataAsset
{
    public record struct NpcInfo(int npcID, Vector3 position, Vector3 rotation);
    public class GenerateNPC { public List<NpcInfo> npcList = []; }

    public List<int> missionList = [];
    public List<GenerateNPC> generateNPCList = [];
}

/// <summary>A large map that consists of several files, and the position of each.</summary>
[PublicApi] public class MapCombine : DataAsset
{
    public record struct MapCombineInfo(string fileName, int offsetX, int offsetY);

    public string mainFileName = "";
    public List<MapCombineInfo> dataList = [];
}

/// <summary>Map editor: shows a map's events as objects that can be moved, and converts them back.</summary>
[PublicApi] public class SoMapView : Component
{
    const float Small = 0.5f;

    public Transform? m_MissionTriggerRoot, m_AreaTriggerRoot;
    public int mapID;
    public List<MissionTriggerView> m_MissionTriggerViewList = [];
    public List<AreaTriggerView> m_AreaTriggerViewList = [];

    public static RefreshNPCView GeneralRefreshNpcView(SoMap.RefreshNPC source, Transform parent)
    {
        var view = CreateMarker<RefreshNPCView>($"RefreshNPC: {source.NpcID}", parent, source.position, source.eulerAngles, new(Small));
        (view.evenType, view.NpcID, view.npcType) = (SoMap.E_EventType.RefreshNpc, source.NpcID, source.npcType);
        (view.randomPostion, view.randomDist, view.count) = (source.randomPostion, source.randomDist, source.count);
        (view.refreshInterval, view.waveCount, view.waveInterval) = (source.refreshInterval, source.waveCount, source.waveInterval);
        return view;
    }

    public static RefreshNPCView GeneralRefreshNpcView(Transform parent)
    {
        var view = GeneralRefreshNpcView(new SoMap.RefreshNPC(), parent);
        view.Owner.Name = "RefreshNPC: -";
        return view;
    }

    public static CreateImpasseView GeneralCreateImpasseView(SoMap.CreateImpasse source, Transform parent)
    {
        var view = CreateMarker<CreateImpasseView>($"Impasse: {source.id}", parent, source.position, source.eulerAngles, source.localScale);
        (view.evenType, view.id, view.effectID) = (SoMap.E_EventType.CreateImpasse, source.id, source.effectID);
        return view;
    }

    public static CreateImpasseView GeneralCreateImpasseView(Transform parent)
    {
        var view = GeneralCreateImpasseView(new SoMap.CreateImpasse { localScale = new(Small) }, parent);
        view.Owner.Name = "Impasse: -";
        return view;
    }

    [PublicApi] public static SoMap.RefreshNPC GeneralRefreshNpc(RefreshNPCView view) => new()
    {
        position = view.At.Position, eulerAngles = view.At.Angles, NpcID = view.NpcID, npcType = view.npcType,
        randomPostion = view.randomPostion, randomDist = view.randomDist, count = view.count,
        refreshInterval = view.refreshInterval, waveCount = view.waveCount, waveInterval = view.waveInterval,
    };

    [PublicApi] public static SoMap.CreateImpasse GeneralCreateImpasse(CreateImpasseView view) => new()
    {
        id = view.id, effectID = view.effectID, position = view.At.Position, eulerAngles = view.At.Angles, localScale = view.At.Scale,
    };

    static T CreateMarker<T>(string name, Transform parent, Vector3 place, Vector3 angles, Vector3 size) where T : Component, new()
    {
        var cube = new TreeObject(name, parent);
        (cube.At.Position, cube.At.Angles, cube.At.Scale) = (place, angles, size);
        cube.Add<BoxCollider>();
        return cube.Add<T>();
    }
}

public class MissionTriggerView : Component
{
    public int id, state;
    public List<MapEventView> eventList = [];
}

public class AreaTriggerView : Component
{
    public int id;
    public BoxCollider? boxCollider;
    public List<MapEventView> eventList = [];
}

public abstract class MapEventView : Component
{
    public SoMap.E_EventType evenType;
}

public class RefreshNPCView : MapEventView
{
    public int NpcID, count = 1, waveCount = 1;
    public E_ClientNpcType npcType;
    public bool randomPostion;
    public float randomDist, refreshInterval, waveInterval;
}

public class CreateImpasseView : MapEventView
{
    public int id, effectID = -1;
    public BoxCollider? boxCollider;
}
