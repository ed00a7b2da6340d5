namespace Vexal.UI;

/// <summary>Lets the player renew an expired guard.</summary>
public class GuardOverdueWin : Window
{
    const int Diamonds = (int)Money.Diamonds, BoundDiamonds = (int)Money.BoundDiamonds;

    /// <summary>Guid of the guard; empty for the one in the current notice.</summary>
    public static string guid = "";

    PressButton? closeBtn, renewalBtn, goldRenewalBtn, bindGoldRenewalBtn;
    Label? renewalNumText, goldRenewalNumText, bindGoldRenewalNumText, m_Line;
    Picture? itemBG, itemIcon, guardIcon;
    TreeObject?[] showObjlist = [];
    List<int> itemOverduelist = [];
    ItemConfig? itemConfig;

    static ItemOverdueModel Model => ItemOverdueModel.Instance;

    protected override void AddListeners()
    {
        closeBtn.AddListener(OnClose);
        renewalBtn.AddListener(() => Renew(Diamonds));
        goldRenewalBtn.AddListener(() => Renew(Diamonds));
        bindGoldRenewalBtn.AddListener(() => Renew(BoundDiamonds));
    }

    protected override void OnPreOpen()
    {
        if (guid == "") guid = Model.currentShowItem.guid ?? "";
        itemConfig = null;
        if (PackModel.Instance.GetItemByGuid(guid) is not { config: { } row } item) return;
        UIHelper.SetItemBackGround(itemBG, ItemLogicUtility.Instance.GetItemQuality(row.ID, item.useDataDict));
        itemIcon.SetSprite(row.IconKey);
        guardIcon.SetSprite(Model.GetGuardOverdueIcon(row.ID));
        itemOverduelist = Model.GetRenewallist(row.ID) ?? [];
        itemConfig = itemOverduelist is [var renewed, ..] ? ItemConfig.Get(renewed) : null;
        bool bothMoneys = Price(BoundDiamonds) != 0;
        var cost = Language.Get(bothMoneys ? "ItemOverdue106" : "ItemOverdue105", Price(bothMoneys ? BoundDiamonds : Diamonds));
        m_Line.Write(Language.Get("GuardOverdue_Line", row.ItemName, GetTimeText(itemConfig?.ExpireTime ?? 0), cost));
        renewalBtn.SetActive(!bothMoneys);
        goldRenewalBtn.SetActive(bothMoneys && Price(Diamonds) != 0);
        bindGoldRenewalBtn.SetActive(bothMoneys);
        foreach (var text in (Label?[])[renewalNumText, goldRenewalNumText]) text.Write($"{Price(Diamonds)}");
        bindGoldRenewalNumText.Write($"{Price(BoundDiamonds)}");
        foreach (var shown in showObjlist) if (shown.IfAlive() is { } live) live.Active = live.Name.Contains($"{row.ID}");
    }

    int Price(int money) => money < itemOverduelist.Count ? itemOverduelist[money] : 0;

    void Renew(int money)
    {
        if (itemConfig is not { } renewed || Price(money) is not (> 0 and var price)) return;
        if (!Model.IsMoneyEnough(money, (ulong)price))
        {
            if (money == BoundDiamonds || VersionConfig.Get().isBanShu) SysNotifyMgr.Instance.ShowTip(money == BoundDiamonds ? "LackMoney"
                : "GoldErr", money);
            else WindowCenter.Instance.Open("RechargeTipWin");
            return;
        }
        var cost = Language.Get(money == Diamonds ? "ItemOverdue105" : "ItemOverdue106", price);
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"),
            Language.Get("ItemOverdue101", cost, renewed.ItemName, GetTimeText(renewed.ExpireTime)), isYes =>
        {
            if (!isYes) return;
            ItemLogicUtility.Instance.RunWhenSorted(guid, guard => Model.SendRenewalQuest(guard.gridIndex, money));
            OnClose();
        });
    }

    /// <summary>Text in the largest unit of which there is more than one.</summary>
    internal static string GetTimeText(int seconds) => TimeSpan.FromSeconds(seconds) switch
    {
        { TotalDays: > 1 and var days } => TimeUtility.Days((int)days),
        { TotalHours: > 1 and var hours } => TimeUtility.Hours((int)hours),
        { TotalMinutes: > 1 and var minutes } => TimeUtility.Minutes((int)minutes),
        _ => "",
    };

    void OnClose()
    {
        Model.ReportConfirmUseItem(guid);
        guid = "";
        CloseImmediately();
    }
}
