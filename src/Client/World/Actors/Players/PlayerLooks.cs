/// <summary>Looks of a player as the server has stored them.</summary>
sealed class PlayerLooks
{
    public byte Job;
    public ushort LV;
    public string? Name, FamilyName;
    public uint FamilyID, MaxHP;
    public int RealmLV;
    public int[]? EquipShowID;

    internal static PlayerLooks? Read(string? json) =>
        RecordReading.TryParse(UIHelper.ServerStringTrim(json)) is { } value ? RecordReading.ReadLenient<PlayerLooks>(value) : null;

    /// <summary>Returns the first item for each of these slots, or 0 if there is none.</summary>
    internal IEnumerable<int> GetItems(int[] slots) =>
        slots.Select(slot => Array.Find(EquipShowID ?? [], id => ItemConfig.Get(id)?.EquipPlace == slot));
}
