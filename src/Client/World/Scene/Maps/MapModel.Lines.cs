namespace Vexal.UI;

// The lines of the maps, as the server last sent them.
public partial class MapModel
{
    readonly Dictionary<int, List<MapLine>> allMapLines = [];

    /// <summary>Raised with the map whose lines were updated.</summary>
    public event Action<int>? mapLinesUpdateEvent;

    /// <summary>Returns null if the server hasn't sent the lines of this map.</summary>
    public List<MapLine>? GetMapLines(int mapId) =>
        allMapLines.TryGetValue(mapId, out var lines) ? [.. lines.OrderBy(static line => line.lineIndex)] : null;

    /// <param name="lineIds">Requested lines of a dungeon, unless <c>isAllLine</c> is true. Open maps always send all lines.</param>
    public void RequestQueryMapLineState(int mapId, List<byte>? lineIds, bool isAllLine) =>
        GameNetSystem.Instance.SendInfo(MapUtility.IsDungeon(mapId)
        ? new CA004_tagCGGetFBLinePlayerCnt { MapID = (uint)mapId, LineIDList = isAllLine ? [] : [.. lineIds ?? []] }
        : new CA003_tagPyGetLineState { MapID = (uint)mapId });

    public void UpdateMapLines(HA006_tagGCPyServerMapState record)
    {
        foreach (var map in record.MapStateList ?? [])
            StoreLines((int)map.MapID, (map.LineCurPlayerCntList ?? []).Zip(map.LineMaxPlayerCntList ?? [],
                static (now, most) => ((int)now, (int)most))
                .Select((count, line) => new MapLine((int)map.MapID, line + 1, count.Item1, count.Item2)));
    }

    public void UpdateDungeonMapLines(HA007_tagGCFBLinePlayerCnt record) =>
        StoreLines((int)record.MapID, (record.FBLineInfoList ?? []).Select(line => new MapLine((int)record.MapID, line.FBLineID, line.PlayerCnt)));

    void StoreLines(int mapId, IEnumerable<MapLine> lines)
    {
        allMapLines[mapId] = [.. lines];
        Signals.RaiseEach(mapLinesUpdateEvent, mapId);
    }

    /// <summary>Changes the line. The hero goes on there with what he was doing.</summary>
    public void RequestSelectedLine(int lineId)
    {
        if (lineId != Data.baseData.FBID) GameNetSystem.Instance.SendInfo(new C010B_tagCChangeLine { Line = (short)lineId });
    }
}
