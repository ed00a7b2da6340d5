namespace Vexal.UI;

/// <summary>A reward item in a list or row. Items of high quality have a light effect.</summary>
public class DungeonRewardBehavour : ScrollItem
{
    ItemBehaviour m_Reward;
    UIEffect m_QualityEffect;

    public override void Display(object _data)
    {
        base.Display(_data);
        var item = (Item)_data;
        m_Reward.SetItem(item);
        if (m_QualityEffect.IfAlive() is not { } qualityEffect) return;
        qualityEffect.StopImediatly();
        qualityEffect.effect = DungeonRewardItem.GetQualityEffect(ItemConfig.Get(item.id)?.ItemColor ?? 0);
        qualityEffect.Play();
    }
}
