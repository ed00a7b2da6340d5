/// <summary>Questions about maps by their ids.</summary>
public static partial class MapUtility
{
    public static bool IsDungeon(int mapId) => false;
}
