/// <summary>Where a piece of equipment of a level and a place lies in the server's pack.</summary>
public partial class EquipPlaceMapConfig : TableRow<EquipPlaceMapConfig>, IConfigPostProcess
{
    public int PackIndex, LV, EquipPlace;

    const int PlacesOfLevel = 100;
    static readonly Dictionary<int, int> clientPlaceToServerPlace = [];

    public void OnConfigParseCompleted() => clientPlaceToServerPlace[LV * PlacesOfLevel + EquipPlace] = PackIndex;

    /// <summary>Wings, guards and the like are worn once, whatever their level says.</summary>
    const int LastOfSet = 12;

    /// <summary>False for a place that the pack lacks. 0 is one that it has: there lie the wings.</summary>
    public static bool TryGetServerPlace(int level, int equipPlace, out int place) =>
        clientPlaceToServerPlace.TryGetValue((equipPlace > LastOfSet ? 0 : level) * PlacesOfLevel + equipPlace, out place);

    /// <summary>0 when there is none.</summary>
    public static int GetServerPlace(int level, int equipPlace) => clientPlaceToServerPlace.GetValueOrDefault(level * PlacesOfLevel + equipPlace);
}
