namespace Vexal.UI;

/// <summary>The net's page: what swims in it, how likely it is, and who has had the wish.</summary>
public class LuckyTreasureWin : CampaignPage
{
    ItemCell luckAward_Item;
    ItemCell[] m_Awards = [];
    Label m_BestName, luckValueText, m_Price;
    SlideBar luckValueSlider;
    OddsList m_Odds;
    ScrollerController resultCtrl;
    PressButton freeTreasureBtn, goldTreasureBtn, autoTreasureBtn;
    TreeObject m_Nothing;

    static LuckyTreasureModel Model => ModelCenter.Instance.GetModel<LuckyTreasureModel>();
    protected override CampaignModel Campaign => Model;

    protected override void AddListeners()
    {
        freeTreasureBtn.AddListener(Model.SendStartLuckyTreasure);
        goldTreasureBtn.AddListener(Model.SendStartLuckyTreasure);
        autoTreasureBtn.AddListener(AskToGoOn);
        resultCtrl.OnRefreshCell += static (_, cell) => (cell as LuckyResultInfo)?.Display();
        WhileOpen(Model, nameof(LuckyTreasureModel.UpdateLuckyResultEvent), ShowLuck);
        WhileOpen(Model, nameof(LuckyTreasureModel.UpdateMessageEvent), ShowNews);
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        Model.See();
    }

    static void AskToGoOn() =>
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("Net_GoOn", Model.luckyTreasurePrice), static isYes =>
        {
            if (!isYes || !Model.IsSatifyLuckyTreasure()) return;
            Model.isAutoLuckyTreasure = true;
            WindowCenter.Instance.Open<AutomaticTreasureWin>();
        });

    protected override void Show()
    {
        m_Odds.Show("DrawOdds_Net");
        m_Price.Text = $"{Model.luckyTreasurePrice}";
        ShowLuck();
        ShowNews();
        if (Model.GetOperation() is not { } record || !record.TryGetLuckBigAward(out var best)) return;
        m_Awards.ShowThings([.. record.luckTreasureItems.SkipLast(1).Select(static one => new Item(one.itemId, one.itemCount))]);
        new[] { luckAward_Item }.ShowThings([new(best.itemId, best.itemCount)]);
        if (ItemConfig.Get(best.itemId) is { } row) m_BestName.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
    }

    /// <summary>The bar is as long as the luck of this net.</summary>
    void ShowLuck()
    {
        int whole = Model.GetOperation()?.sumLuckPoint ?? 0;
        luckValueSlider.Value = whole > 0 ? Math.Min(1, (float)Model.curLuckValue / whole) : 0;
        luckValueText.Text = Model.CastsToWish == 1 ? Language.Get("Draws_CertainNow") : Language.Get("Draws_Certain", Model.CastsToWish);
        freeTreasureBtn.SetActive(Model.isFree);
        goldTreasureBtn.SetActive(!Model.isFree);
    }

    void ShowNews()
    {
        m_Nothing.Active = Model.resultInfolist.Count == 0;
        resultCtrl.Fill(Model.resultInfolist.Count);
    }
}

/// <summary>Somebody had the wish.</summary>
public class LuckyResultInfo : CellView
{
    Label infoText;

    static LuckyTreasureModel Model => ModelCenter.Instance.GetModel<LuckyTreasureModel>();

    public void Display()
    {
        var best = Model.GetOperation() is { } record && record.TryGetLuckBigAward(out var item) ? ItemConfig.Get(item.itemId) : null;
        infoText.Text = Language.Get("LuckyTreasure106", Model.resultInfolist.ElementAtOrDefault(index),
            best is null ? "" : UIHelper.AppendColor(best.ItemColor, best.ItemName, true));
    }
}

/// <summary>The wish itself, and the way to what one does with it.</summary>
public class BestLuckyTreasureItemWin : Window
{
    ItemCell itemBaisc;
    Label nameText;
    PressButton closeBtn, gotoBtn;
    ItemConfig? luckyItem;

    static LuckyTreasureModel Model => ModelCenter.Instance.GetModel<LuckyTreasureModel>();

    protected override void AddListeners()
    {
        closeBtn.AddListener(CloseClick);
        gotoBtn.AddListener(() =>
        {
            CloseImmediately();
            if (luckyItem is { Jump: not 0 and var jump }) WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)jump);
        });
    }

    protected override void OnPreOpen()
    {
        luckyItem = ItemConfig.Get(Model.curLuckyItem?.itemId ?? 0);
        if (luckyItem is not { } row) { CloseImmediately(); return; }
        nameText.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        new[] { itemBaisc }.ShowThings([new(row.ID, Model.curLuckyItem!.itemCount)]);
        gotoBtn.SetActive(row.Jump != 0);
    }
}
