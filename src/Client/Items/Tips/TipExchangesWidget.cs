using Vexal.UI;

/// <summary>Items that an item can be exchanged for, and the window where that is done.</summary>
public class ItemExchangeConfig : TableRow<ItemExchangeConfig>
{
    public int itemId;
    public string title;
    public int[] items;
    public int jump;
}

/// <summary>Lists the exchanges of the shown item.</summary>
public class TipExchangesWidget : Component
{
    Label m_Title;
    ScrollArea m_Scroller;
    PressButton m_Goto;
    int jumpId;
    string windowName = "";
    readonly List<TipExchangeItemBehaviour> items = [];

    protected override void OnCreated() => m_Goto.SetListener(OnGoto);

    /// <summary>Name of the details window, which closes when the player follows a link.</summary>
    public void Bind(string windowName) => this.windowName = windowName;

    public void Display(int itemId)
    {
        if (ItemExchangeConfig.Get(itemId) is not { } row) return;
        jumpId = row.jump;
        if (m_Title.IfAlive() is { } title) title.Text = row.title;
        int count = row.items?.Length ?? 0;
        CreateItemBehaviour(count);
        for (int i = 0; i < items.Count; i++)
        {
            items[i].SetActive(i < count);
            if (i >= count) continue;
            items[i].Display(row.items![i]);
            items[i].SetListener(() => { if (windowName != "") WindowCenter.Instance.CloseImmediately(windowName); });
        }
        if (m_Scroller.IfAlive() is not { } scroll) return;
        (scroll.VerticalPosition, scroll.HorizontalPosition) = (1, 0);
        if (scroll.Owner.Get<Drawable>() is null) scroll.Owner.Add<RayAccepter>();
    }

    void CreateItemBehaviour(int count)
    {
        while (items.Count < count)
        {
            if (m_Scroller.IfAlive()?.Content.IfAlive() is not { } content || UIUtility.CreateWidget("TipExchangeItem") is not { } widget) return;
            widget.At.SetParentEx(content.At, Vector3.Zero, Quaternion.Identity, Vector3.One);
            items.Add(widget.GetOrAdd<TipExchangeItemBehaviour>());
        }
    }

    public void OnGoto()
    {
        if (windowName == "") return;
        WindowCenter.Instance.Close(windowName);
        WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)jumpId);
    }
}

/// <summary>One of the exchanged items. A press opens its details.</summary>
public class TipExchangeItemBehaviour : Component
{
    ItemCell m_Item;
    Label m_ItemName;
    Action? onClick;

    public void SetListener(Action callback) => onClick = callback;

    public void Display(int itemId)
    {
        m_Item.IfAlive()?.Init(new ItemCellModel(itemId, true, 1));
        if (m_ItemName.IfAlive() is { } name) name.Text = ItemConfig.Get(itemId)?.ItemName ?? "";
        m_Item.IfAlive()?.button.SetListener(() =>
        {
            onClick?.Invoke();
            ItemTipUtility.Show(itemId);
        });
    }
}
