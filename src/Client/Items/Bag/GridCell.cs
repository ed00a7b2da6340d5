using Vexal.UI;

/// <summary>One slot of the bag or the depot: locked, empty, or an item with its cooldown.</summary>
public class GridCell : Component
{
    const int Milliseconds = 1000;

    readonly Dictionary<string, Component?> parts = [];
    ItemModel? itemModel;

    public BagItemCell? itemCell => FindPart<BagItemCell>("ItemCell");
    public TreeObject? gridLock => lockBtn.IfAlive()?.Owner;
    public PressButton? lockBtn => FindPart<PressButton>("GridLock");
    public Picture? cdImag => FindPart<Picture>("CDImag");
    public ButtonExtend? itemCellBtn => FindPart<ButtonExtend>("ItemCell/Container_ItemCell");
    public UIEffect? uiEffect => FindPart<UIEffect>("UIEffect");

    T? FindPart<T>(string path) where T : Component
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
        if (ItemConfig.Get(cool.itemId)?.CDType == row.CDType) ShowCooldown(cool.GetRemainTime(), row.CDTime / Milliseconds);
    }

    /// <param name="left">Remaining seconds.</param>
    /// <param name="total">Total seconds. If it is 0, the slot is completely dark until the cooldown ends.</param>
    internal void ShowCooldown(double left, int total)
    {
        cdImag.SetActive(left > 0);
        if (cdImag is { } shade) shade.Fill = left <= 0 ? 0 : total == 0 ? 1 : (float)Math.Min(1, left / total);
    }

    /// <summary>Shows the lock. A press asks whether to unlock all slots up to this one.</summary>
    internal void ShowLock(bool locked, Action? onClick)
    {
        lockBtn.SetActive(locked);
        lockBtn.SetListener(onClick ?? (static () => { }));
    }

    /// <param name="onClick">Click: opens the details.</param>
    /// <param name="onDoubleClick">Double click: moves the item.</param>
    internal void ShowItem(ItemModel? item, Action? onClick, Action? onDoubleClick)
    {
        itemCell.SetActive(item is not null);
        if (item is null) return;
        itemCell?.Init(item, true);
        if (itemCellBtn is not { } button) return;
        (button.onceClick, button.doubleClick) = (onClick is null ? null : _ => onClick(), onDoubleClick);
    }
}
