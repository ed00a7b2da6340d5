namespace Vexal.UI;

/// <summary>How wings grow by what they are fed.</summary>
public class StrengthenModel : Model
{
    /// <summary>The worn wings lie at the first place of what the hero wears.</summary>
    internal const int WingsPlace = 0;

    internal static ItemModel? Worn => PackModel.Instance.GetItemByIndex(PackType.Equip, WingsPlace);
    internal static int Capacity(ItemModel? wings) => WingRefineAttrConfig.GetWingRefineModel(wings?.config?.LV ?? 0)?.EXPupper ?? 0;

    /// <summary>The thing would refine the wings that the hero wears.</summary>
    public bool IsHint(int itemId) =>
        WingRefineExpConfig.Has(itemId) && Worn is { } wings && wings.GetUseDataFirstValue(ItemUseDataKey.wingProgressValue) < Capacity(wings);

    /// <summary>What refining gives wings that have eaten that much: a share of damage first, then health.</summary>
    [Spare] public float[] BackpackWings(int ItemID, int P2)
    {
        if (ItemConfig.Get(ItemID) is not { } item || WingRefineAttrConfig.GetWingRefineModel(item.LV) is not { EXPupper: > 0 } phase) return [0, 0];
        float share = Math.Min(P2, phase.EXPupper) / (float)phase.EXPupper;
        return [share * phase.Ability2Value, share * phase.Ability1Value];
    }
}
