using Vexal.UI;

/// <summary>One slot of the bag or the depot: locked, empty, or an item with its cooldown.</summary>
public class GridCell : Component
{
    const int Milliseconds = 1000;

    readonly Dictionary<string, Component?> parts = [];
    ItemModel? itemModel;

    public BagItemCell? itemCell => Part<BagItemCell>("ItemCell");
    public TreeObject? gridLock => lockBtn.OrNullIfDestroyed()?.Owner;
    public PressButton? lockBtn => Part<PressButton>("GridLock");
    public Picture? cdImag => Part<Picture>("CDImag");
    public ButtonExtend? itemCellBtn => Part<ButtonExtend>("ItemCell/Container_ItemCell");
    public UIEffect? uiEffect => Part<UIEffect>("UIEffect");

    T? Part<T>(string path) where T : Component
    {
        if (!parts.TryGetValue(path, out var known) || known == null) parts[path] = known = Owner.Find(path)?.GetOrAdd<T>();
        return (T?)known;
    }

    protected override void OnEnabled() => KnapsackTimeCDMgr.Instance.RefresCoolTimeAct += RefreshItemCDTime;
    protected override void OnDisabled() => KnapsackTimeCDMgr.Instance.RefresCoolTimeAct -= RefreshItemCDTime;

    public void SetModel(ItemModel? model) => itemModel = model;

    /// <summary>Items of the same type share a cooldown.</summary>
    public void RefreshItemCDTime(string guid)
    {
        if (itemModel?.config is not { CDType: not 0 } row || KnapsackTimeCDMgr.Instance.GetItemCoolById(guid) is not { } cool) return;
        if (ItemConfig.Get(cool.itemId)?.CDType == row.CDType) Shade(cool.GetRemainTime(), row.CDTime / Milliseconds);
    }

    /// <param name="left">Remaining seconds.</param>
    /// <param name="whole">Total seconds. If it is 0, the slot is completely dark until the cooldown ends.</param>
    internal void Shade(double left, int whole)
    {
        cdImag.SetActive(left > 0);
        if (cdImag is { } shade) shade.Fill = left <= 0 ? 0 : whole == 0 ? 1 : (float)Math.Min(1, left / whole);
    }

    /// <summary>Shows the lock. A press asks whether to unlock all slots up to this one.</summary>
    internal void ShowLock(bool locked, Action? press)
    {
        lockBtn.SetActive(locked);
        lockBtn.SetListener(press ?? (static () => { }));
    }

    /// <param name="press">Click: opens the details.</param>
    /// <param name="twice">Double click: moves the item.</param>
    internal void ShowItem(ItemModel? item, Action? press, Action? twice)
    {
        itemCell.SetActive(item is not null);
        if (item is null) return;
        itemCell?.Init(item, true);
        if (itemCellBtn is not { } button) return;
        (button.onceClick, button.doubleClick) = (press is null ? null : _ => press(), twice);
    }
}
