namespace Vexal.UI;

/// <summary>A thing that a dungeon gave, in the light of its quality; a press tells what it is.</summary>
public class DungeonRewardItem : CommonItemBaisc
{
    const int LightOf = 1133, Order = 2500, Blue = 3, Orange = 5;

    UIEffect? m_FirstPass;
    UIEffect? itemColorSfx;

    public ServerItem serverItem { get; set; }
    /// <summary>It is given once, for the first time that the dungeon is won.</summary>
    public bool firstPassItem { get; set; }

    protected override void OnEnabled()
    {
        button?.SetListener(() => ItemTipUtility.Show(itemId));
        if (ItemConfig.Get(itemId) is { ItemColor: >= Blue and <= Orange } item) itemColorSfx = EffectMgr.Instance.PlayUIEffect(item.ItemColor + LightOf, Order, At, true);
        if (firstPassItem) m_FirstPass?.Play();
    }

    protected override void OnDisabled()
    {
        button?.RemoveAllListeners();
        if (itemColorSfx.Live() is { } light) EffectMgr.Instance.RecyleUIEffect(light.effect, light.Owner);
        itemColorSfx = null;
    }
}
