namespace Vexal.UI;

/// <summary>A thing won in a dungeon; the best ones glow.</summary>
public class DungeonRewardItem : CommonItemBaisc
{
    static readonly Dictionary<int, int> glows = new() { [3] = 1136, [4] = 1137, [5] = 1138 };

    UIEffect? itemColorSfx;

    public ServerItem serverItem { get; set; }
    public bool firstPassItem { get; set; }

    public void Show(Item item)
    {
        Init(new ItemCellModel(item.id, true, (ulong)item.count));
        button.SetListener(() => ItemTipUtility.Show(item.id));
    }

    protected override void OnEnabled()
    {
        if (!glows.TryGetValue(ItemConfig.Get(itemId)?.ItemColor ?? 0, out int glow)) return;
        itemColorSfx ??= Owner.GetOrAdd<UIEffect>();
        (itemColorSfx.effect, itemColorSfx.loop) = (glow, true);
        itemColorSfx.Play();
    }

    protected override void OnDisabled() => itemColorSfx.Live()?.StopImediatly();
}
