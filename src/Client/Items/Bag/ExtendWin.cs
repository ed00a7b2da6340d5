namespace Vexal.UI;

/// <summary>Unlocks more slots of the bag or the depot. They cost keys; missing keys are paid in money.</summary>
public class ExtendWin : Window
{
    Label? NumText, m_Cost;
    PressButton? Extendbtn;
    ItemCell? ItemCell;
    int openCount, needToolCount, haveCount;
    PackType packType;

    static FuncConfigConfig? tagFuncModel => FuncConfigConfig.Get("OpenBagItem");
    static ItemConfig? chinItemModel => tagFuncModel is { } rule ? ItemConfig.Get(Numbers.ReadOr(rule.Numerical1, 0)) : null;

    protected override void AddListeners() => Extendbtn.AddListener(OnClickExtendBtn);

    protected override void OnPreOpen()
    {
        var tipsModel = ItemTipsModel.Instance;
        // Without the table row, the price is unknown.
        if (Extendbtn.IfAlive() is { } button) button.Interactable = chinItemModel is not null;
        InitPanel(tipsModel.OpenCount, tipsModel.Index, tipsModel.packType);
    }

    public void InitPanel(int openCount, int startlockIndex, PackType type)
    {
        if (chinItemModel is not { } key) return;
        (this.openCount, packType) = (openCount, type);
        NumText.Write($"{openCount}");
        ItemCell.IfAlive()?.Init(new ItemCellModel(key.ID));
        ItemCell.IfAlive()?.button.SetListener(() => ItemTipUtility.Show(key.ID));
        needToolCount = 0;
        for (int i = 0; i < openCount; i++) needToolCount += ItemLogicUtility.GetSlotPrice(startlockIndex - openCount + 1 + i);
        haveCount = PackModel.Instance.GetItemCountByID(PackType.Item, key.ID, true);
        m_Cost.Write(MissingPrice > 0 ? Language.Get("ExtendWin_Missing", key.ItemName, haveCount, needToolCount, MissingPrice)
            : Language.Get("ExtendWin_Cost", needToolCount, key.ItemName, haveCount));
        Extendbtn.SetCaption(MissingPrice > 0 ? Language.Get("ExtendWin_OpenPaid", MissingPrice) : Language.Get("ExtendWin_Open"));
        if (ItemCell.IfAlive()?.countText is not { } count) return;
        count.SetActive(true);
        count.Text = haveCount < needToolCount
            ? $"{UIHelper.AppendColor(TextColType.Red, $"{haveCount}")}/{UIHelper.AppendColor(TextColType.White, $"{needToolCount}")}"
            : UIHelper.AppendColor(TextColType.White, $"{haveCount}/{needToolCount}");
    }

    /// <summary>Bound diamonds for the keys that the hero lacks.</summary>
    int MissingPrice => Numbers.ReadOr(tagFuncModel?.Numerical3, 0) * Math.Max(0, needToolCount - haveCount);

    void OnClickExtendBtn()
    {
        if (haveCount >= needToolCount) { UnlockSlots(); return; }
        int price = MissingPrice;
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("Extend101", price), isYes =>
        {
            if (isYes && PlayerDatas.Instance.baseData.bindDiamond >= price) { UnlockSlots(); return; }
            bool isReview = VersionConfig.Get().isBanShu;
            if (isYes && isReview) SysNotifyMgr.Instance.ShowTip("GoldErr");
            else if (isYes) SysNotifyMgr.Instance.ShowTip("LackMoney", 2);
            if (!isYes || !isReview) CloseClick();
        });
    }

    void UnlockSlots()
    {
        GameNetSystem.Instance.SendInfo(new C0741_tagCOpenPackCount { PackType = (byte)packType, Count = (byte)openCount });
        CloseClick();
    }
}
