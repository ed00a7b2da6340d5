namespace Vexal.UI;

/// <summary>A reward item of a dungeon, with a light effect for its quality. A click shows its details.</summary>
public class DungeonRewardItem : CommonItemBaisc
{
    const int EffectBase = 1133, Purple = 3, Red = 5;

    UIEffect? m_FirstPass;
    UIEffect? itemColorSfx;

    public ServerItem serverItem { get; set; }
    /// <summary>The reward is only given for the first victory.</summary>
    public bool firstPassItem { get; set; }

    /// <summary>The effect for items of this quality; 0 if it has none.</summary>
    internal static int GetQualityEffect(int quality) => quality is >= Purple and <= Red ? EffectBase + quality : 0;

    protected override void OnEnabled()
    {
        button?.SetListener(() => ItemTipUtility.Show(itemId));
        if (GetQualityEffect(ItemConfig.Get(itemId)?.ItemColor ?? 0) is not 0 and var effectId)
            itemColorSfx = EffectMgr.Instance.PlayUIEffect(effectId, 0, At, true);
        if (firstPassItem) m_FirstPass?.Play();
    }

    protected override void OnDisabled()
    {
        button?.RemoveAllListeners();
        if (itemColorSfx.IfAlive() is { } effect) EffectMgr.Instance.RecyleUIEffect(effect.effect, effect.Owner);
        itemColorSfx = null;
    }
}
