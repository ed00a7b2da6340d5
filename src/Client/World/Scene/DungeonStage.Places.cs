using System.Collections;

// What is special about places of the map: gates, areas with rules of their own, things that look different.
public partial class DungeonStage
{
    const int FirstPicture = 100101, Pictures = 9;

    /// <summary>Gates of this map by their number.</summary>
    public static readonly Dictionary<int, MapTransfer> s_MapTransferDict = [];
    /// <summary>Areas by kind, as the table has it.</summary>
    public static readonly Dictionary<int, List<MapArea>> s_MapAreaDict = [];

    public static bool TryGetTransportPosition(int id, out Vector3 position)
    {
        bool found = s_MapTransferDict.GetValueOrDefault(id).Live() is { } gate && !gate.Owner.Gone;
        position = found ? s_MapTransferDict[id].At.Position : default;
        return found;
    }

    static void ClearPlaces()
    {
        foreach (var gate in s_MapTransferDict.Values) gate.Live()?.Owner.Destroy();
        s_MapTransferDict.Clear();
        s_MapAreaDict.Clear();
    }

    static void MakeGates()
    {
        foreach (var way in maptransportConfig.GetValues())
            if (way.OriginalMapID == Data.baseData.MapID) s_MapTransferDict[way.TransportID] = MapTransfer.Make(way);
    }

    /// <summary>A moment after the hero is free, so that he hears of those in which he stands.</summary>
    static IEnumerator MakeAreas()
    {
        yield return Waits.Seconds(0.2f);
        foreach (var row in mapAreaConfig.GetValues())
        {
            if (row.MapID != Data.baseData.MapID) continue;
            if (!s_MapAreaDict.TryGetValue(row.AreaName, out var areas)) s_MapAreaDict[row.AreaName] = areas = [];
            areas.Add(MapArea.CreateMapArea(row));
        }
    }

    /// <summary>The first village has pictures that change with the seasons.</summary>
    void ChangePictures()
    {
        if (Data.baseData.MapID != MapIds.Village) return;
        for (int id = FirstPicture; id < FirstPicture + Pictures; id++)
            if (SceneReplaceConfig.Get(id) is { } row && TreeRoots.Find(row.objectPath)?.Below<ModelRenderer>(true) is { Material: { } paint }
                && UILoader.LoadSprite(row.folder, row.resourceName) is { } picture) paint.Set("_MainTex", picture);
    }
}
