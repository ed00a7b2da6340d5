/// <summary>What a map looks and sounds like, and where the server's grid begins on it.</summary>
public partial class MapResourcesConfig : TableRow<MapResourcesConfig>
{
    public int ID, DataID, LineID;
    public string Name, BigMap;
    public Vector3 MapScale;
    public float MapShowScale;
    public string MapResources;
    public Vector3 MapOffset;
    public int[] Effect;
    public int Music, ShowBOSSTime;

    /// <summary>The line's own row, else that of the whole map.</summary>
    public static MapResourcesConfig? GetConfig(int dataMapId, int lineId) => Get(dataMapId * 1000 + lineId) ?? Get(dataMapId * 1000);
}
