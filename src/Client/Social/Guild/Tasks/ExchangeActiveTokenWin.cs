namespace Vexal.UI;

/// <summary>Window to exchange equipment for guild tokens.</summary>
public class ExchangeActiveTokenWin : Window, IGuildMemberWindow
{
    const int MINLINECOUNT = 5, ItemsPerRow = 5, TokenCurrency = 15;

    CyclicScroll m_EquipsScroll;
    PressButton m_ConvertBtn;
    Label m_ActiveCanGetText, m_ActiveCountText;

    static ExchangeActiveTokenModel Model => ExchangeActiveTokenModel.Instance;

    protected override void AddListeners() => m_ConvertBtn.AddListener(static () => Model.SendExchangeRequest());

    protected override void OnPreOpen()
    {
        RefreshEquipsScroll(keepsDeselected: false);
        Model.RefreshActiveCanGetEvent += RefreshActiveCanGet;
        Model.ExchangetSuccessEvent += OnExchanged;
        StoreModel.Instance.RefreshTCBPlayerDataEvent += OnHeroValueChanged;
    }

    protected override void OnAfterClose()
    {
        m_EquipsScroll.Dispose();
        Model.RefreshActiveCanGetEvent -= RefreshActiveCanGet;
        Model.ExchangetSuccessEvent -= OnExchanged;
        StoreModel.Instance.RefreshTCBPlayerDataEvent -= OnHeroValueChanged;
    }

    void OnHeroValueChanged(PlayerDataType type) { if (type == PlayerDataType.UnionLiven) RefreshActiveCanGet(); }

    /// <summary>Items that the player has deselected stay deselected. Otherwise the next press would give them away.</summary>
    void OnExchanged() => RefreshEquipsScroll(keepsDeselected: true);

    void RefreshEquipsScroll(bool keepsDeselected)
    {
        var items = Model.GetShowEquips(true, keepsDeselected);
        int lines = Math.Max(MINLINECOUNT, (items.Count + ItemsPerRow - 1) / ItemsPerRow);
        m_EquipsScroll.Init(Enumerable.Range(0, lines)
            .Select(line => Enumerable.Range(line * ItemsPerRow, ItemsPerRow).Select(items.ElementAtOrDefault).ToArray()).ToList());
        RefreshActiveCanGet();
    }

    void RefreshActiveCanGet()
    {
        m_ActiveCanGetText.Text = $"{Model.GetTotalActiveCount()}";
        m_ActiveCountText.Text = UIHelper.ReplaceLargeNum(UIHelper.GetMoneyCnt(TokenCurrency));
    }
}

/// <summary>A row of five pieces.</summary>
public class EquipCellLine : ScrollItem
{
    ExchangeEquipCell[] m_EquipCells;

    public override void Display(object _data)
    {
        base.Display(_data);
        var pieces = (ItemModel?[])_data;
        for (int i = 0; i < m_EquipCells.Length; i++) m_EquipCells[i].SetSelf(pieces.ElementAtOrDefault(i));
    }
}

/// <summary>A piece of equipment. A click selects or deselects it, a long press shows its tip.</summary>
public class ExchangeEquipCell : Component
{
    ItemCell m_ItemCell;
    Picture m_ChoseImg;
    LongPressButton m_LongBtn;
    ItemModel? m_ItemModel;

    static ExchangeActiveTokenModel Model => ExchangeActiveTokenModel.Instance;

    public void SetSelf(ItemModel? item)
    {
        m_ItemModel = item;
        m_ItemCell.SetActive(item is not null);
        m_LongBtn.SetActive(item is not null);
        ShowSelection();
        if (item is null) return;
        m_ItemCell.Init(item, true);
        m_LongBtn.Target = m_ItemCell.itemIcon;
        m_LongBtn.SetListener(() => Model.EquipCellClick(item, ShowSelection));
        m_LongBtn.onPress.RemoveAll();
        m_LongBtn.onPress.Add(() => ItemTipUtility.Show(item.guid, false));
    }

    void ShowSelection() => m_ChoseImg.SetActive(m_ItemModel is not null && Model.ChoseEquips.Contains(m_ItemModel));
}
