namespace Vexal.UI;

/// <summary>Sells items that the hero doesn't need. A press on an item removes it from the list.</summary>
public class OneKeySellWin : Window
{
    const int SlotsInRow = 6, SellMakeType = 3;

    ScrollerController? _cellCtrl;
    Label? _canSellMoneyText;
    /// <summary>Says what the item below the pointer is. A press on it would remove it from the list.</summary>
    Label? m_Pointed;
    string pointedGuid = "";
    PressButton? _sureSellBtn, _setAutoSellBtn;
    TreeObject? m_Nothing;
    /// <summary>Guids of the items to sell. Guids are used because items can move or disappear while the window is open.</summary>
    readonly List<string> guidsToSell = [];

    static PackModel Packs => PackModel.Instance;
    static ItemLogicUtility Rules => ItemLogicUtility.Instance;
    List<ItemModel> ItemsToSell =>
        [.. guidsToSell.Select(Packs.GetItemByGuid).OfType<ItemModel>().Where(static item => item.packType == PackType.Item)];

    protected override void AddListeners()
    {
        if (_cellCtrl.IfAlive() is { } list) list.OnRefreshCell += (_, cell) => ((OneKeySellRow)cell).Show(guidsToSell, RemoveItem, ShowPointed);
        _sureSellBtn.AddListener(OnSell);
        _setAutoSellBtn.AddListener(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.SystemSettingFunc1));
        ListenWhileOpen(Packs, nameof(PackModel.refreshItemCountEvent), (Action<PackType, int, int>)((pack, _, _) => OnPackChanged(pack)));
        ListenWhileOpen(Packs, nameof(PackModel.refrechPackEvent), (Action<PackType>)OnPackChanged);
    }

    protected override void OnPreOpen()
    {
        DTC0721_tagMakeItemAnswer.MakeItemAnswerEvent += OnAnswer;
        guidsToSell.Clear();
        guidsToSell.AddRange(Rules.GetSellItemList().Select(static item => item.guid));
        int visibleRows = Numbers.ReadOr(FuncConfigConfig.Get("OneKeySellGridCount")?.Numerical1, 0) / SlotsInRow;
        int rows = Math.Max(visibleRows, (guidsToSell.Count + SlotsInRow - 1) / SlotsInRow);
        if (_cellCtrl.IfAlive() is { } list)
        {
            list.Refresh();
            for (int i = 0; i < rows; i++) list.AddCell(ScrollerDataType.Header, i);
            list.Restart();
        }
        ShowPrice();
        ShowPointed(null);
    }

    /// <summary>The hero can find, use or sell items while the window is open.</summary>
    void OnPackChanged(PackType pack)
    {
        if (pack != PackType.Item) return;
        _cellCtrl.IfAlive()?.m_Scorller.RefreshVisible();
        ShowPrice();
        ShowPointed(ItemsToSell.Find(item => item.guid == pointedGuid));
    }

    void ShowPointed(ItemModel? item)
    {
        pointedGuid = item?.guid ?? "";
        if (item?.config is not { } row) m_Pointed.Write(Language.Get("OneKeySell_Point"));
        else m_Pointed.Write(Language.Get("OneKeySell_Pointed", UIHelper.AppendColor(row.ItemColor, row.ItemName, true), row.ItemTypeName,
            row.SilverPrice * (long)item.count));
    }

    void ShowPrice()
    {
        var items = ItemsToSell;
        _canSellMoneyText.Write(Language.Get("OneKeySell_Price", items.Sum(static item => (item.config?.SilverPrice ?? 0) * (long)item.count)));
        _sureSellBtn.IfAlive()?.Owner.FindBelow<Label>(true).Write(Language.Get("OneKeySell_Sell", items.Sum(static item => item.count)));
        if (m_Nothing.IfAlive() is { } note) note.Active = items.Count == 0;
    }

    void RemoveItem(string guid)
    {
        int at = guidsToSell.IndexOf(guid);
        if (at < 0) return;
        ShowPointed(null);
        // Leaves an empty cell, so that the other items keep their places.
        guidsToSell[at] = "";
        ShowPrice();
    }

    void OnSell()
    {
        var sold = ItemsToSell;
        Rules.OneKeySell(sold);
        if (sold.Count == 0) CloseClick();
    }

    void OnAnswer(H0721_tagMakeItemAnswer answer)
    {
        if (answer.MakeType != SellMakeType) return;
        if (answer.Result == 1) Rules.ResetPack(PackType.Item);
        Close();
    }

    protected override void OnPreClose() => DTC0721_tagMakeItemAnswer.MakeItemAnswerEvent -= OnAnswer;
}

/// <summary>A row of six items.</summary>
public class OneKeySellRow : CellView
{
    ItemCell?[] m_Items = [];

    internal void Show(List<string> offered, Action<string> removeItem, Action<ItemModel?> showPointed)
    {
        for (int i = 0; i < m_Items.Length; i++)
        {
            int at = index * m_Items.Length + i;
            var item = at < offered.Count && PackModel.Instance.GetItemByGuid(offered[at]) is { packType: PackType.Item } found ? found : null;
            var cell = m_Items[i].IfAlive();
            if (cell is null) continue;
            cell.Owner.Active = at < offered.Count;
            ShowOrHide(cell, item is not null);
            if (item is null) continue;
            cell.Init(item, true);
            if (cell.button is { } button) button.Owner.GetOrAdd<PointerWatch>().Changed = isOver => showPointed(isOver ? item : null);
            cell.button.SetListener(() =>
            {
                removeItem(item.guid);
                ShowOrHide(cell, false);
            });
        }
    }

    /// <summary>A hidden cell keeps its place. If the others closed the gap, the player's next press would hit another item.</summary>
    static void ShowOrHide(ItemCell cell, bool isShown) => cell.At.Scale = isShown ? Vector3.One : Vector3.Zero;
}

/// <summary>Tells when the pointer enters or leaves an element.</summary>
public class PointerWatch : Component, ITakesEnter, ITakesExit
{
    internal Action<bool>? Changed;

    void ITakesEnter.OnEnter(PointerEvent at) => Changed?.Invoke(true);
    void ITakesExit.OnExit(PointerEvent at) => Changed?.Invoke(false);
}
