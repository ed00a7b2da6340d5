namespace Vexal.UI;

/// <summary>Refining of wings by feeding them materials and old wings.</summary>
public class StrengthenModel : Model
{
    /// <summary>Grid of the worn wings in the equipment pack.</summary>
    internal const int WingsPlace = 0;

    internal static ItemModel? WornWings => PackModel.Instance.GetItemByIndex(PackType.Equip, WingsPlace);
    internal static int GetMaxExp(ItemModel? wings) => WingRefineAttrConfig.GetWingRefineModel(wings?.config?.LV ?? 0)?.EXPupper ?? 0;

    /// <summary>Returns whether the item can refine the worn wings further.</summary>
    public bool IsHint(int itemId) =>
        WingRefineExpConfig.Has(itemId) && WornWings is { } wings && wings.GetUseDataFirstValue(ItemUseDataKey.wingProgressValue) < GetMaxExp(wings);

    /// <summary>Attributes that refining gives at the experience <paramref name="P2"/>: damage first, then health.</summary>
    [PublicApi] public float[] BackpackWings(int ItemID, int P2)
    {
        if (ItemConfig.Get(ItemID) is not { } item || WingRefineAttrConfig.GetWingRefineModel(item.LV) is not { EXPupper: > 0 } phase) return [0, 0];
        float share = Math.Min(P2, phase.EXPupper) / (float)phase.EXPupper;
        return [share * phase.Ability2Value, share * phase.Ability1Value];
    }
}
