/// <summary>Questions about maps by their ids.</summary>
public static partial class MapUtility
{
    /// <summary>The map whose data a map uses.</summary>
    public static int GetDataMapId(int mapId) => mapId;
    public static int GetLineId(int mapId, int lineId) => 0;
    public static bool IsDungeon(int mapId) => false;
}
