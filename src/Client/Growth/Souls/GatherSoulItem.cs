using Vexal.UI;

public enum GatherSoulType { Core, Soul, Essence }

/// <summary>A soul in the pack or in a hole.</summary>
public class GatherSoulItem : VirtualPackItem
{
    public const int InPack = 0, InHole = 1;

    public GatherSoulType gatherSoulType { get; private set; }
    /// <summary>Item type, or 0 if the item isn't in the table.</summary>
    public int itemType { get; private set; }
    public int itemColor { get; private set; }
    public int placeType { get; private set; }

    static SoulRules Rules => GatheringSoulModel.Instance.Rules;

    /// <summary>The pack reuses its instances, so code that keeps a soul for later needs a copy.</summary>
    public GatherSoulItem Copy() => (GatherSoulItem)MemberwiseClone();

    /// <summary>Data for showing the soul in a cell or tip.</summary>
    public VirtualItem DisplayItem => new(placeType == InHole ? PackType.InterimPack : PackType.GatherSoul, id, index, level);

    public override void ParsePackItem(int index, uint data)
    {
        base.ParsePackItem(index, data);
        (itemType, itemColor) = ItemConfig.Get(id) is { } row ? (row.Type, row.ItemColor) : default;
        gatherSoulType = itemType switch
        {
            SoulRules.Essence => GatherSoulType.Essence,
            SoulRules.Soul => GatherSoulType.Soul,
            SoulRules.Core => GatherSoulType.Core,
            _ => gatherSoulType,
        };
    }

    public void ParseHoleItem(int index, uint data, int placeType)
    {
        ParsePackItem(index, data);
        this.placeType = placeType;
    }

    public override void Release()
    {
        base.Release();
        placeType = InPack;
    }

    /// <summary>Compares by number of attributes, quality and level. Returns 1 if this soul is better, -1 if the other is.</summary>
    public int Compare(GatherSoulItem other) => Math.Sign((Rules.GetAttributes(id).Length, itemColor, level)
        .CompareTo((Rules.GetAttributes(other.id).Length, other.itemColor, other.level)));

    public bool ExistSameProperty(int other) => Rules.HasCommonAttribute(id, other);
    [PublicApi] public bool IsEqual(GatherSoulItem other) => (id, index, level, placeType) == (other.id, other.index, other.level, other.placeType);
}
