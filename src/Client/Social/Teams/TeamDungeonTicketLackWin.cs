namespace Vexal.UI;

/// <summary>Shown if the team couldn't enter a dungeon because the hero lacks a ticket. He can buy or craft one.</summary>
public class TeamDungeonTicketLackWin : Window
{
    public enum LackType { FairyLand }

    const int FairyLandMap = MapIds.FairyLand, Diamond = 1;

    /// <summary>Must be set before the window opens.</summary>
    public static LackType lackType;

    ItemBehaviour m_Item;
    Label m_TicketOwn, m_TicketNeed, m_LackContentTip, m_LackMoneyTip;
    PressButton m_Buy, m_TicketCompose;
    TickBox m_RemindToggle;

    static PackModel Packs => PackModel.Instance;

    public static string GetDayRemindKey(LackType type) => type == LackType.FairyLand ? DayRemind.TEAM_TICKET_FAIRYLAND : "";
    public static Item GetLackItem(LackType type) => type == LackType.FairyLand
        ? DungeonModel.Instance.GetLackItem(DungeonSuppliesLackWin.LackType.FairyLand) : default;
    static int GetUnitPrice(LackType type) => type == LackType.FairyLand
        ? DungeonConfig.Get(DungeonModel.Instance.GetDungeonId(FairyLandMap, 0))?.TicketPrice ?? 0 : 0;

    static int MissingCount => GetLackItem(lackType) is var item ? Math.Max(0, item.count - Packs.GetItemCountByID(PackType.Item, item.id, true)) : 0;

    static string BuyText => Language.Get("Team_BuyTicket", GetUnitPrice(lackType) * Math.Max(1, MissingCount));

    protected override void AddListeners()
    {
        m_Buy.AddListener(Buy);
        m_TicketCompose.AddListener(TicketCompose);
    }

    protected override void OnPreOpen()
    {
        Packs.refreshItemCountEvent += OnPackChanged;
        m_RemindToggle.IsOn = false;
        Show();
    }

    protected override void OnPreClose()
    {
        Packs.refreshItemCountEvent -= OnPackChanged;
        DayRemind.Instance.SetDayRemind(GetDayRemindKey(lackType), m_RemindToggle.IsOn ? 1 : 0);
    }

    void OnPackChanged(PackType pack, int place, int item) => Show();

    void Show()
    {
        var (item, missingCount) = (GetLackItem(lackType), MissingCount);
        m_Item.showCount = false;
        m_Item.SetItem(item);
        m_TicketOwn.Text = UIHelper.AppendColor(missingCount > 0 ? TextColType.Red : TextColType.White, $"{item.count - missingCount}");
        m_TicketNeed.Text = "/" + item.count;
        m_TicketCompose.SetActive(missingCount > 0 && DungeonSuppliesLackWin.CanCraft(item.id));
        m_LackContentTip.Text = Language.Get("TeamLostItem1", ItemConfig.Get(item.id)?.ItemName);
        m_LackMoneyTip.SetActive(missingCount > 0);
        m_Buy.SetCaption(BuyText);
        m_LackMoneyTip.Text = Language.Get("Team_TicketPrice", missingCount, ItemConfig.Get(item.id)?.ItemName,
            GetUnitPrice(lackType) * missingCount);
    }

    void Buy()
    {
        if (MissingCount == 0 || !Diamonds.CanPay(GetUnitPrice(lackType) * MissingCount)) return;
        if (StoreConfig.GetStoreCfg(GetLackItem(lackType).id, Diamond, 0) is not { } goods)
        {
            CloseImmediately();
            return;
        }
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("TeamLostItem2", GetUnitPrice(lackType)),
            BuyText, null, isYes =>
        {
            if (!isYes) return;
            if (MissingCount > 0) StoreModel.Instance.SendBuyShopItem(goods, MissingCount);
            CloseImmediately();
        });
    }

    void TicketCompose()
    {
        CloseImmediately();
        WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.ComposeTicketFairy);
    }
}
