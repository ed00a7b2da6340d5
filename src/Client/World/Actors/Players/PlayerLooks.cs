/// <summary>What the server remembers of a player who is not there.</summary>
sealed class PlayerLooks
{
    public byte Job;
    public ushort LV;
    public string? Name, FamilyName;
    public uint FamilyID, MaxHP;
    public int RealmLV;
    public int[]? EquipShowID;

    internal static PlayerLooks? Read(string? json) =>
        RecordReading.TryParse(UIHelper.ServerStringTrim(json)) is { } value ? RecordReading.Lenient<PlayerLooks>(value) : null;

    /// <summary>The first thing of each place; 0 where he has none.</summary>
    internal IEnumerable<int> Places(int[] places) => places.Select(place => Array.Find(EquipShowID ?? [], id => ItemConfig.Get(id)?.EquipPlace == place));
}
