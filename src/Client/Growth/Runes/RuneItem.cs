using Vexal.UI;

/// <summary>A rune, or an item that contains rune essence. It is in the rune pack or in a hole.</summary>
public class RuneItem : VirtualPackItem
{
    const uint SourceFactor = 100_000_000, SourceCount = 10;
    const int InPack = 0, InHole = 1;

    /// <summary>Whether it is in the pack (0) or in a hole (1), as requests expect it.</summary>
    public int placeType { get; private set; }
    /// <summary>How the player got the rune. Composed runes return magic essence when they are resolved.</summary>
    public int sourceType { get; private set; }
    public int itemType { get; private set; }

    public static int GetSource(uint data) => (int)(data / SourceFactor % SourceCount);
    public static uint CreateData(int item, int level, int source) => Encode(item, level) + (uint)source * SourceFactor;

    static RuneRules Rules => RuneModel.Instance.Rules;

    public override void ParsePackItem(int index, uint data)
    {
        base.ParsePackItem(index, data);
        placeType = InPack;
        sourceType = GetSource(data);
        itemType = ItemConfig.Get(id)?.Type ?? 0;
    }

    public void ParseHoleItem(int index, uint data)
    {
        ParsePackItem(index, data);
        placeType = InHole;
    }

    [PublicApi] public bool IsSameProperty(int property) => Rules.GetAttributes(id).Contains(property);
    public bool IsExistSameProperty(int id) => Rules.HasCommonAttribute(this.id, id);
}
