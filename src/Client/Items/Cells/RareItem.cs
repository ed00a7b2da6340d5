/// <summary>An item cell with a light effect for rare items. It works like a normal cell if the layout has no effect.</summary>
public class RareItem : CommonItemBaisc
{
    UIEffect? m_RareSfx;

    public override void Init(ItemCellModel model)
    {
        m_RareSfx.IfAlive()?.StopImediatly();
        base.Init(model);
    }

    /// <param name="itemColor">Lowest quality that counts as rare; 0 for none.</param>
    public void SetItemRare(ItemCellModel? model, int itemColor) => SetItemRare(model, model is not null && IsRare(model.itemId, itemColor));

    internal static bool IsRare(int item, int itemColor) => itemColor != 0 && ItemConfig.Get(item)?.ItemColor >= itemColor;

    public void SetItemRare(ItemCellModel? model, bool rare)
    {
        if (model is null) return;
        Init(model);
        if (rare) DisplayRareSfx();
    }

    public void DisplayRareSfx()
    {
        if (m_RareSfx.IfAlive() is not { IsPlaying: false } light) return;
        light.effectScl = new(Owner.GetOrAdd<UIRect>().Width / ItemEffectLayer.DesignWidth);
        light.Play();
    }
}
