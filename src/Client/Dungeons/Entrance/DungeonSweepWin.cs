using DailyQuestState = Vexal.UI.DailyQuestModel.DailyQuestState;

namespace Vexal.UI;

/// <summary>What both windows of sweeps know: the dungeon, its price, and the purchase of what is missing.</summary>
public abstract class SweepWindow : Window
{
    ItemBehaviour m_DungeonTicket, m_SweepCost;

    protected static DungeonModel Model => ModelCenter.Instance.GetModel<DungeonModel>();
    protected static Dungeon Current => Model.currentDungeon;
    protected static bool IsInside => Model.GetDataMapIdByMapId((int)PlayerDatas.Instance.baseData.MapID) == Current.mapId;
    protected static Item Ticket => Model.GetTicketCost(Current.mapId, Current.lineId);
    protected static Item SweepCost => Model.GetSweepCost(Current);

    static int Held(Item item) => ModelCenter.Instance.GetModel<PackModel>().GetItemCountByID(PackType.Item, item.id, true);
    protected static bool Lacks(Item item) => item.id > 0 && Held(item) < item.count;

    protected void DisplayCosts()
    {
        Display(m_DungeonTicket, Ticket);
        Display(m_SweepCost, SweepCost);
    }

    static void Display(ItemBehaviour cell, Item item)
    {
        cell.SetActive(item is { id: > 0, count: > 0 });
        if (item.id > 0) cell.SetItem(item);
    }

    protected static void Sweep() => Model.RequestSweep(Current);

    /// <summary>The missing things can be paid in diamonds.</summary>
    protected static void OfferMissing()
    {
        int missing = SweepCost.count - Held(SweepCost), money = missing * GeneralDefine.autoBuyItemPrices.FirstOrDefault();
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("MultipleSweep_Text3", missing, money), isYes =>
        {
            if (isYes && Diamonds.Cover(money)) Sweep();
        });
    }
}

/// <summary>Asks once more before a sweep: it takes a ticket and a thing, and gives what a run would give.</summary>
public class DungeonSweepWin : SweepWindow
{
    PressButton m_Cancel, m_Confirm, m_Close;

    protected override void AddListeners()
    {
        m_Confirm.AddListener(ConfirmSweepResult);
        m_Cancel.AddListener(CloseClick);
        m_Close.AddListener(CloseClick);
    }

    /// <summary>A sweep that costs nothing needs no question.</summary>
    public static void AskOrSweep(Dungeon dungeon)
    {
        Model.currentDungeon = dungeon;
        if (SweepCost is { id: > 0, count: > 0 } || Ticket is { id: > 0, count: > 0 }) WindowCenter.Instance.Open<DungeonSweepWin>();
        else ConfirmSweepResult();
    }

    protected override void OnPreOpen() => DisplayCosts();

    static void ConfirmSweepResult()
    {
        if (IsInside) SysNotifyMgr.Instance.ShowTip("SweepFB_1");
        else if (Model.GetGrade(Current) < 1) SysNotifyMgr.Instance.ShowTip("Unlock_BJMopUp1");
        else if (Lacks(Ticket)) ItemTipUtility.Show(Ticket.id);
        else if (Lacks(SweepCost)) OfferMissing();
        else if (Model.GetTotalTimes(Current.mapId) <= Model.GetEnterTimes(Current.mapId)) WindowCenter.Instance.Open<DungeonBuyTimesWin>();
        else Sweep();
    }
}

/// <summary>What a sweep brought, and the way to one more.</summary>
public class DungeonSweepResultWin : SweepWindow
{
    TreeObject m_ContainerReward1, m_ContainerReward2;
    ItemBehaviour[] itemBehaviours1 = [], itemBehaviours2 = [];
    UIEffect m_SweepResultEffect;
    PressButton m_Again, m_Close;
    Label m_BtnText, m_Takes;

    protected override void AddListeners()
    {
        m_Again.AddListener(ReSweep);
        m_Close.AddListener(CloseClick);
    }

    protected override void OnPreOpen()
    {
        Model.getDungeonResultEvent += DisplayResult;
        DisplayResult();
        m_BtnText.Text = Language.Get(Current.mapId == MapIds.IceVein ? "RuneTowerSweepText12" : "MoppingUpEnd_Btn_Continue");
    }

    protected override void OnPreClose() => Model.getDungeonResultEvent -= DisplayResult;

    protected virtual void DisplayResult()
    {
        DisplayCosts();
        m_Takes.SetActive(Ticket.count > 0 || SweepCost.count > 0);
        DrawItems();
        m_SweepResultEffect.Play();
    }

    /// <summary>The best first.</summary>
    protected virtual IEnumerable<Item> InOrder(IEnumerable<Item> won) => won.OrderByDescending(static item => ItemConfig.Get(item.id)?.ItemColor);

    void DrawItems()
    {
        List<Item> won = [.. InOrder((Model.dungeonResult.itemInfo ?? []).Select(static one => new Item(one.ItemID, one.Count)))];
        ItemBehaviour[] cells = [.. itemBehaviours1, .. itemBehaviours2];
        m_ContainerReward2.Active = won.Count > itemBehaviours1.Length;
        for (int i = 0; i < cells.Length; i++)
        {
            cells[i].SetActive(i < won.Count);
            if (i < won.Count) cells[i].SetItem(won[i]);
        }
    }

    void ReSweep()
    {
        var daily = ModelCenter.Instance.GetModel<DailyQuestModel>();
        int quest = daily.GetDailyQuestIdByDataMapId(Current.mapId);
        var state = quest == 0 ? DailyQuestState.Normal : daily.GetQuestState(quest);
        // There the button only says that it is well, whatever is left of the day.
        if (Current.mapId == MapIds.IceVein) CloseClick();
        else if (IsInside) SysNotifyMgr.Instance.ShowTip("SweepFB_1");
        else if (state == DailyQuestState.Completed) SysNotifyMgr.Instance.ShowTip("Multiple_Finish");
        else if (state == DailyQuestState.CanBuyTimes) WindowCenter.Instance.Open<DungeonBuyTimesWin>();
        else if (Lacks(Ticket)) ItemTipUtility.Show(Ticket.id);
        else if (Lacks(SweepCost)) OfferMissing();
        else Sweep();
    }
}
