namespace Vexal.UI;

/// <summary>Shows the rows of gift packages on the left and the packages of the selected row on the right.</summary>
public class CZBMWin : Window
{
    ScrollerController m_GroupCtrl, m_BuyInfoCtrl;
    Label m_ShowTip, m_Time;

    static CZBMModel Model => CZBMModel.Instance;

    protected override void AddListeners()
    {
        m_GroupCtrl.OnRefreshCell += static (_, cell) => (cell as CZBMGroupCell)?.Display(cell.index);
        m_BuyInfoCtrl.OnRefreshCell += static (_, cell) => (cell as CZBMCell)?.Display(cell.index);
    }

    protected override void OnPreOpen()
    {
        VipModel.Instance.rechargeCountEvent += OnCountChanged;
        OperationTimeHepler.Instance.operationTimeUpdateEvent += OnUpdate;
        Model.ChooseDefault();
        Model.selectUpdate += Display;
        Display();
    }

    protected override void OnPreClose()
    {
        VipModel.Instance.rechargeCountEvent -= OnCountChanged;
        OperationTimeHepler.Instance.operationTimeUpdateEvent -= OnUpdate;
        Model.selectUpdate -= Display;
    }

    void OnCountChanged(int id) => Display();
    void OnUpdate(Operation kind) { if (kind == Operation.CZBMGift) Display(); }

    void Display()
    {
        if (Model.SelectedRow is not { } row) { CloseClick(); return; }
        m_GroupCtrl.Refresh();
        for (int i = 0; i < CZBMModel.Rows.Count; i++) m_GroupCtrl.AddCell(ScrollerDataType.Header, i);
        m_GroupCtrl.Restart();
        m_BuyInfoCtrl.Refresh();
        for (int i = 0; i < row.ctgList.Count; i++) m_BuyInfoCtrl.AddCell(ScrollerDataType.Header, i);
        m_BuyInfoCtrl.Restart();
        var next = CZBMModel.TitleOf(row, CZBMModel.GetNextIndex(row));
        m_ShowTip.Write(next == "" ? "" : Language.Get("CZBMBuyTip", next, CZBMModel.TitleOf(row, 0), next));
        if (OperationTimeHepler.Instance.TryGetOperationTime(Operation.CZBMGift, out var record))
            m_Time.Write(Language.Get("OperationDate") + record.ToDateRange());
    }
}

public class CZBMGroupCell : CellView
{
    Label[] m_TargetLevelTxt = [];

    static CZBMModel Model => CZBMModel.Instance;

    public void Display(int place)
    {
        foreach (var label in m_TargetLevelTxt) label.Text = Language.Get($"CZBMGroup_{place + 1}");
        if (Get<TickBox>() is not { } box) return;
        box.RemoveAllListeners();
        box.IsOn = Model.selectIndex == place;
        box.SetListener(on => { if (on) Model.selectIndex = place; });
    }
}

/// <summary>One gift package of a row, with its items, its price and the package that must be bought before it.</summary>
public class CZBMCell : CellView
{
    RareItem[] m_Items = [];
    Label m_GiftName, m_GiftLimitTxt, m_Level, m_BtnTxt;
    TreeObject m_StateImg;
    PressButton m_GetBtn;

    public void Display(int place)
    {
        if (CZBMModel.Instance.SelectedRow is not { } row || place >= row.ctgList.Count) return;
        var vip = VipModel.Instance;
        int id = (int)row.ctgList[place];
        bool bought = CZBMModel.StateOf(row, place) == CZBMModel.State.Bought, sold = vip.TryGetOrderInfo(id, out var order);
        m_GiftName.Write(CZBMModel.TitleOf(row, place));
        m_GiftLimitTxt.Write(place == 0 || bought ? "" : Language.Get("CZBMLimit", CZBMModel.TitleOf(row, place - 1)));
        vip.TryGetRechargeItem(id, out var items);
        m_Items.ShowItems(items ?? [], ItemCellExtensions.IsHighQuality);
        m_Level.Write(OfferLevel.GetNote(items ?? []));
        if (m_StateImg.IfAlive() is { } mark) mark.Active = bought;
        m_GetBtn.SetActive(!bought && sold);
        m_BtnTxt.Write(sold ? Language.Get("PriceBuy", order!.PayRMBNum) : "");
        m_GetBtn.SetListener(() => CZBMModel.Buy(row, place));
    }
}
