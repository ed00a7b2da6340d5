/// <summary>A cell that shines when its thing is something special there; one whose layout has no light is like any other.</summary>
public class RareItem : CommonItemBaisc
{
    UIEffect? m_RareSfx;

    public override void Init(ItemCellModel model)
    {
        m_RareSfx.Live()?.StopImediatly();
        base.Init(model);
    }

    /// <param name="itemColor">The quality from which on things are rare; 0 for none of them.</param>
    public void SetItemRare(ItemCellModel? model, int itemColor) =>
        SetItemRare(model, itemColor != 0 && model is not null && ItemConfig.Get(model.itemId)?.ItemColor >= itemColor);

    public void SetItemRare(ItemCellModel? model, bool rare)
    {
        if (model is null) return;
        Init(model);
        if (rare) DisplayRareSfx();
    }

    public void DisplayRareSfx() { if (m_RareSfx.Live() is { IsPlaying: false } light) light.Play(); }
}
