/// <summary>Where items lie.</summary>
public enum PackType { Equip = 1, Item = 2, Warehouse = 5 }

/// <summary>An item in a pack.</summary>
public partial class ItemModel
{
    public uint itemId;
}

/// <summary>All packs of the hero.</summary>
public partial class PackModel : Vexal.UI.Model
{
    /// <summary>None for an empty grid.</summary>
    public ItemModel? GetItemByIndex(PackType type, int index) => null;
    /// <summary>The pack is sorted; the player may sort and sell again.</summary>
    public void PackResetOk(H0316_tagPackResetOK sorted) { }

    public override void Init() { }
    public override void UnInit() { }
}
