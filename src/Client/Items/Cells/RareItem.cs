/// <summary>A cell that shines when its thing is something special there.</summary>
public class RareItem : CommonItemBaisc
{
    UIEffect? m_RareEffect;

    UIEffect? Shine => m_RareEffect.Live() ?? (m_RareEffect = Owner.Below<UIEffect>(true));

    public override void Init(ItemCellModel model)
    {
        Shine?.StopImediatly();
        base.Init(model);
    }

    public void SetItemRare(ItemCellModel? model, bool rare)
    {
        if (model is null) return;
        Init(model);
        if (rare) Shine?.Play();
    }
}
