namespace Vexal.UI;

/// <summary>A thing that a dungeon gave, in the light of its quality; a press tells what it is.</summary>
public class DungeonRewardItem : CommonItemBaisc
{
    const int FirstLight = 1133, Order = 2500, Purple = 3, Red = 5;

    UIEffect? m_FirstPass;
    UIEffect? itemColorSfx;

    public ServerItem serverItem { get; set; }
    /// <summary>It is given once, for the first time that the dungeon is won.</summary>
    public bool firstPassItem { get; set; }

    /// <summary>The effect for things of that colour; 0 for common ones.</summary>
    internal static int LightOf(int colour) => colour is >= Purple and <= Red ? FirstLight + colour : 0;

    protected override void OnEnabled()
    {
        button?.SetListener(() => ItemTipUtility.Show(itemId));
        if (LightOf(ItemConfig.Get(itemId)?.ItemColor ?? 0) is not 0 and var light) itemColorSfx = EffectMgr.Instance.PlayUIEffect(light, Order, At, true);
        if (firstPassItem) m_FirstPass?.Play();
    }

    protected override void OnDisabled()
    {
        button?.RemoveAllListeners();
        if (itemColorSfx.Live() is { } light) EffectMgr.Instance.RecyleUIEffect(light.effect, light.Owner);
        itemColorSfx = null;
    }
}
