using System.Collections;

// Places of the map with a function: gates, areas with their own rules, and pictures that can change.
public partial class DungeonStage
{
    const int FirstPicture = 100101, PictureCount = 9;

    /// <summary>Gates of this map by id.</summary>
    public static readonly Dictionary<int, MapTransfer> s_MapTransferDict = [];
    /// <summary>Areas of this map by their type in the table.</summary>
    public static readonly Dictionary<int, List<MapArea>> s_MapAreaDict = [];

    public static bool TryGetTransportPosition(int id, out Vector3 position)
    {
        bool found = s_MapTransferDict.GetValueOrDefault(id).IfAlive() is { } gate && !gate.Owner.IsDestroyed;
        position = found ? s_MapTransferDict[id].At.Position : default;
        return found;
    }

    static void ClearPlaces()
    {
        foreach (var gate in s_MapTransferDict.Values) gate.IfAlive()?.Owner.Destroy();
        s_MapTransferDict.Clear();
        s_MapAreaDict.Clear();
    }

    static void CreateGates()
    {
        foreach (var gate in maptransportConfig.GetValues())
            if (gate.OriginalMapID == Data.baseData.MapID) s_MapTransferDict[gate.TransportID] = MapTransfer.Create(gate);
    }

    /// <summary>Areas are created shortly after the hero can move, so that he gets the events of areas in which he already stands.</summary>
    static IEnumerator CreateAreas()
    {
        yield return Waits.Seconds(0.2f);
        foreach (var row in mapAreaConfig.GetValues())
        {
            if (row.MapID != Data.baseData.MapID) continue;
            if (!s_MapAreaDict.TryGetValue(row.AreaName, out var areas)) s_MapAreaDict[row.AreaName] = areas = [];
            areas.Add(MapArea.CreateMapArea(row));
        }
    }

    /// <summary>The first village has pictures that change with the season.</summary>
    void ChangePictures()
    {
        if (Data.baseData.MapID != MapIds.Village) return;
        for (int id = FirstPicture; id < FirstPicture + PictureCount; id++)
            if (SceneReplaceConfig.Get(id) is { } row && TreeRoots.Find(row.objectPath)?.FindBelow<ModelRenderer>(true) is { Material: { } material }
                && UILoader.LoadSprite(row.folder, row.resourceName) is { } picture) material.Set("_MainTex", picture);
    }
}
