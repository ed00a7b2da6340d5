using Vexal.UI;

/// <summary>One grid of the bag or the depot: a lock, an empty place, or a thing with the shade of its rest.</summary>
public class GridCell : Component
{
    const int Milliseconds = 1000;

    readonly Dictionary<string, Component?> parts = [];
    ItemModel? itemModel;

    public BagItemCell? itemCell => Part<BagItemCell>("ItemCell");
    public TreeObject? gridLock => lockBtn.Live()?.Owner;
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

    /// <summary>Things of a kind rest together.</summary>
    public void RefreshItemCDTime(string guid)
    {
        if (itemModel?.config is not { CDType: not 0 } row || KnapsackTimeCDMgr.Instance.GetItemCoolById(guid) is not { } cool) return;
        if (ItemConfig.Get(cool.itemId)?.CDType == row.CDType) Shade(cool.GetRemainTime(), row.CDTime / Milliseconds);
    }

    /// <param name="whole">Seconds; what rests for less than one is dark until it is over.</param>
    internal void Shade(double left, int whole)
    {
        cdImag.SetActive(left > 0);
        if (cdImag is { } shade) shade.Fill = left <= 0 ? 0 : whole == 0 ? 1 : (float)Math.Min(1, left / whole);
    }

    /// <summary>The lock of a grid that is not open yet; a press asks whether to open all up to it.</summary>
    internal void ShowLock(bool locked, Action? press)
    {
        lockBtn.SetActive(locked);
        lockBtn.SetListener(press ?? (static () => { }));
    }

    /// <param name="press">The player wants to read of it.</param>
    /// <param name="twice">He wants it elsewhere.</param>
    internal void ShowItem(ItemModel? item, Action? press, Action? twice)
    {
        itemCell.SetActive(item is not null);
        if (item is null) return;
        itemCell?.Init(item, true);
        if (itemCellBtn is not { } button) return;
        (button.onceClick, button.doubleClick) = (press is null ? null : _ => press(), twice);
    }
}
