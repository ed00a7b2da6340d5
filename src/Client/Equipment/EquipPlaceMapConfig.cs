/// <summary>Maps equipment level and slot to the slot in the server's pack.</summary>
public partial class EquipPlaceMapConfig : TableRow<EquipPlaceMapConfig>, IConfigPostProcess
{
    public int PackIndex, LV, EquipPlace;

    const int KeyFactor = 100;
    static readonly Dictionary<int, int> clientPlaceToServerPlace = [];

    public void OnConfigParseCompleted() => clientPlaceToServerPlace[LV * KeyFactor + EquipPlace] = PackIndex;

    /// <summary>Slots above this one (wings, guards and others) exist only once, not once per level.</summary>
    const int LastSetSlot = 12;

    /// <summary>False if the server's pack has no such slot. Slot 0 is valid: it holds the wings.</summary>
    public static bool TryGetServerPlace(int level, int equipPlace, out int place) =>
        clientPlaceToServerPlace.TryGetValue((equipPlace > LastSetSlot ? 0 : level) * KeyFactor + equipPlace, out place);

    /// <summary>0 if there is no such slot.</summary>
    public static int GetServerPlace(int level, int equipPlace) => clientPlaceToServerPlace.GetValueOrDefault(level * KeyFactor + equipPlace);
}
