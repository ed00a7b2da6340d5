namespace Vexal.UI;

/// <summary>Sells items that the hero doesn't need. With a press on an item the player keeps it, with another press he sells it after all.</summary>
public class OneKeySellWin : Window
{
    const int SlotsInRow = 6, SellMakeType = 3;

    ScrollerController? _cellCtrl;
    Label? _canSellMoneyText;
    PressButton? _sureSellBtn, _setAutoSellBtn;
    TreeObject? m_Nothing;
    /// <summary>Guids of all offered items. Guids are used because items can move or disappear while the window is open.</summary>
    readonly List<string> offeredGuids = [];
    /// <summary>Guids of the items that the player keeps. They stay in their places, so that his next press hits what he has aimed at.</summary>
    readonly HashSet<string> keptGuids = [];

    static PackModel Packs => PackModel.Instance;
    static ItemLogicUtility Rules => ItemLogicUtility.Instance;
    List<ItemModel> ItemsToSell =>
        [.. offeredGuids.Where(guid => !keptGuids.Contains(guid)).Select(Packs.GetItemByGuid).OfType<ItemModel>()
            .Where(static item => item.packType == PackType.Item)];

    protected override void AddListeners()
    {
        if (_cellCtrl.IfAlive() is { } list) list.OnRefreshCell += (_, cell) => ((OneKeySellRow)cell).Show(offeredGuids, keptGuids, ShowPrice);
        _sureSellBtn.AddListener(OnSell);
        _setAutoSellBtn.AddListener(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.SystemSettingFunc1));
    }

    protected override void OnPreOpen()
    {
        DTC0721_tagMakeItemAnswer.MakeItemAnswerEvent += OnAnswer;
        keptGuids.Clear();
        offeredGuids.Clear();
        offeredGuids.AddRange(Rules.GetSellItemList().Select(static item => item.guid));
        int visibleRows = Numbers.ReadOr(FuncConfigConfig.Get("OneKeySellGridCount")?.Numerical1, 0) / SlotsInRow;
        int rows = Math.Max(visibleRows, (offeredGuids.Count + SlotsInRow - 1) / SlotsInRow);
        if (_cellCtrl.IfAlive() is { } list)
        {
            list.Refresh();
            for (int i = 0; i < rows; i++) list.AddCell(ScrollerDataType.Header, i);
            list.Restart();
        }
        ShowPrice();
    }

    void ShowPrice()
    {
        var items = ItemsToSell;
        _canSellMoneyText.Write(Language.Get("OneKeySell_Price", items.Sum(static item => (item.config?.SilverPrice ?? 0) * (long)item.count)));
        _sureSellBtn.IfAlive()?.Owner.FindBelow<Label>(true).Write(Language.Get("OneKeySell_Sell", items.Sum(static item => item.count)));
        if (m_Nothing.IfAlive() is { } note) note.Active = offeredGuids.Count == 0;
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

/// <summary>A row of six items. Those that the player keeps are dimmed.</summary>
public class OneKeySellRow : CellView
{
    const float KeptAlpha = 0.3f;

    ItemCell?[] m_Items = [];

    internal void Show(List<string> offered, HashSet<string> kept, Action onChanged)
    {
        for (int i = 0; i < m_Items.Length; i++)
        {
            int at = index * m_Items.Length + i;
            var item = at < offered.Count ? PackModel.Instance.GetItemByGuid(offered[at]) : null;
            if (m_Items[i].IfAlive() is not { } cell) continue;
            cell.SetActive(at < offered.Count);
            // If an item leaves the bag meanwhile, its place stays empty.
            cell.At.Scale = item is null ? Vector3.Zero : Vector3.One;
            if (item is null) continue;
            cell.Init(item, true);
            var fade = cell.Owner.GetOrAdd<GroupFade>();
            fade.Alpha = kept.Contains(item.guid) ? KeptAlpha : 1;
            cell.button.SetListener(() =>
            {
                if (!kept.Remove(item.guid)) kept.Add(item.guid);
                fade.Alpha = kept.Contains(item.guid) ? KeptAlpha : 1;
                onChanged();
            });
        }
    }
}
