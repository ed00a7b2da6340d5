/// <summary>
/// An item in the pack of runes or souls. The server sends one number for each: the last five decimal digits are the item id, the three before
/// them the level minus 1.
/// </summary>
public abstract class VirtualPackItem
{
    const uint ItemIdFactor = 100_000, LevelFactor = 1000;

    public int index { get; protected set; }
    public int id { get; protected set; }
    public int level { get; protected set; }
    public string? dataString { get; protected set; }

    public static int GetItemId(uint data) => (int)(data % ItemIdFactor);
    public static int GetLevel(uint data) => (int)(data / ItemIdFactor % LevelFactor) + 1;
    public static uint Encode(int item, int level) => (uint)(level - 1) * ItemIdFactor + (uint)item;

    public virtual void ParsePackItem(int index, uint data)
    {
        this.index = index;
        id = GetItemId(data);
        level = GetLevel(data);
        dataString = data.ToString("D10");
    }

    public virtual void Release() => dataString = null;

    /// <summary>Null for other pack types.</summary>
    public static VirtualPackItem? Get(PackType packType) => packType switch
    {
        PackType.RunePack => new RuneItem(),
        PackType.GatherSoul => new GatherSoulItem(),
        _ => null,
    };
}
