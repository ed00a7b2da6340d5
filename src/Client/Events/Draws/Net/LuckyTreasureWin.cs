namespace Vexal.UI;

/// <summary>Page of the lucky treasure: its prizes, their chances, and the latest winners.</summary>
public class LuckyTreasureWin : CampaignPage
{
    AwardCell luckAward_Item;
    AwardCell[] awardCells = [];
    Label m_BestName, m_WonItem, luckValueText, goldTreasurePriceText, m_AutoPrice, remainMoneyText;
    SlideBar luckValueSlider;
    OddsList m_Odds;
    ScrollerController resultCtrl;
    PressButton freeTreasureBtn, goldTreasureBtn, autoTreasureBtn, addMoneyBtn;
    TreeObject m_Nothing;

    static LuckyTreasureModel Model => LuckyTreasureModel.Instance;
    protected override CampaignModel Campaign => Model;

    protected override void AddListeners()
    {
        freeTreasureBtn.AddListener(static () => Model.SendStartLuckyTreasure());
        goldTreasureBtn.AddListener(static () => Model.SendStartLuckyTreasure());
        autoTreasureBtn.AddListener(ConfirmAutomaticDraws);
        addMoneyBtn.AddListener(static () => MainScreenButton.OpenWindow("RechargeTipWin"));
        resultCtrl.OnRefreshCell += static (_, cell) => (cell as LuckyResultInfo)?.Display();
        ListenWhileOpen(Model, nameof(LuckyTreasureModel.UpdateLuckyResultEvent), OnDrawResult);
        ListenWhileOpen(Model, nameof(LuckyTreasureModel.UpdateMessageEvent), ShowNews);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent),
            (Action<PlayerDataType>)(type => { if (type == PlayerDataType.Gold) ShowDiamonds(); }));
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        HighlightPrize(null);
        Model.MarkAsSeen();
    }

    static void ConfirmAutomaticDraws() =>
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("Net_GoOn", Model.luckyTreasurePrice),
            Language.Get("Net_Auto"), null, static isYes =>
        {
            if (!isYes || !Model.IsSatifyLuckyTreasure()) return;
            Model.isAutoLuckyTreasure = true;
            WindowCenter.Instance.Open<AutomaticTreasureWin>();
        });

    protected override void Show()
    {
        m_Odds.Show("DrawOdds_Net");
        goldTreasurePriceText.Text = $"{Model.luckyTreasurePrice}";
        ShowLuck();
        ShowDiamonds();
        ShowNews();
        if (Model.GetOperation() is not { } record || !record.TryGetLuckBigAward(out var best)) return;
        foreach (var (place, prize) in awardCells.Zip(record.luckTreasureItems.SkipLast(1))) place.Display(prize);
        luckAward_Item.Display(best);
        if (ItemConfig.Get(best.itemId) is { } row)
            m_BestName.Text = Language.Get("Net_Best", UIHelper.AppendColor(row.ItemColor, row.ItemName, true));
    }

    void ShowDiamonds() => remainMoneyText.Text = $"{PlayerDatas.Instance.baseData.diamond}";

    void OnDrawResult()
    {
        ShowLuck();
        HighlightPrize(Model.curLuckyItem);
    }

    void HighlightPrize(OperationLuckyTreasure.LuckyTreasureItem? wonItem)
    {
        foreach (var place in awardCells.Append(luckAward_Item)) place.HighlightIfWon(wonItem);
        m_WonItem.Text = ItemConfig.Get(wonItem?.itemId ?? 0) is { } row ? $"{row.ItemName} ×{wonItem!.itemCount}" : "";
    }

    /// <summary>The bar is full when the luck reaches the value that makes the grand prize certain.</summary>
    void ShowLuck()
    {
        int maxLuck = Model.GetOperation()?.sumLuckPoint ?? 0;
        luckValueSlider.Value = maxLuck > 0 ? Math.Min(1, (float)Model.curLuckValue / maxLuck) : 0;
        luckValueText.Text = Model.DrawsToGrandPrize == 1 ? Language.Get("Draws_CertainNow") : Language.Get("Draws_Certain", Model.DrawsToGrandPrize);
        m_AutoPrice.Text = Language.Get("Net_AutoHow", (Model.DrawsToGrandPrize - (Model.isFree ? 1 : 0)) * Model.luckyTreasurePrice);
        freeTreasureBtn.SetActive(Model.isFree);
        goldTreasureBtn.SetActive(!Model.isFree);
    }

    void ShowNews()
    {
        m_Nothing.Active = Model.resultInfolist.Count == 0;
        resultCtrl.Fill(Model.resultInfolist.Count);
    }
}

/// <summary>One prize. It is highlighted when a draw has brought it.</summary>
public class AwardCell : Component
{
    ItemCell itemBaisc;
    TreeObject m_Light;
    int item;

    internal void Display(OperationLuckyTreasure.LuckyTreasureItem prize)
    {
        item = prize.itemId;
        new[] { itemBaisc }.ShowItems([new(item, prize.itemCount)]);
    }

    internal void HighlightIfWon(OperationLuckyTreasure.LuckyTreasureItem? wonItem)
    {
        // Hiding the light first restarts its animation, so that it also plays when the same prize comes twice.
        m_Light.Active = false;
        m_Light.Active = wonItem?.itemId == item;
    }
}

/// <summary>A line that names a player who won the grand prize.</summary>
public class LuckyResultInfo : CellView
{
    Label infoText;

    static LuckyTreasureModel Model => LuckyTreasureModel.Instance;

    public void Display()
    {
        var best = Model.GetOperation() is { } record && record.TryGetLuckBigAward(out var item) ? ItemConfig.Get(item.itemId) : null;
        infoText.Text = Language.Get("LuckyTreasure106", Model.resultInfolist.ElementAtOrDefault(index),
            best is null ? "" : UIHelper.AppendColor(best.ItemColor, best.ItemName, true));
    }
}

/// <summary>Shows the grand prize that the player has won, with a button to the window where it is used.</summary>
public class BestLuckyTreasureItemWin : Window
{
    ItemCell itemBaisc;
    Label nameText;
    PressButton closeBtn, gotoBtn;
    ItemConfig? luckyItem;

    static LuckyTreasureModel Model => LuckyTreasureModel.Instance;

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
        // Not the last prize, because the player may have drawn again before this window has loaded.
        if (Model.GetOperation() is not { } record || !record.TryGetLuckBigAward(out var best) || ItemConfig.Get(best.itemId) is not { } row)
        {
            CloseImmediately();
            return;
        }
        luckyItem = row;
        nameText.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        new[] { itemBaisc }.ShowItems([new(row.ID, best.itemCount)]);
        gotoBtn.SetActive(row.Jump != 0);
    }
}
