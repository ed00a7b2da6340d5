namespace Vexal.UI;

/// <summary>Base of the two sweep windows: the dungeon, the price, and buying missing items with diamonds.</summary>
public abstract class SweepWindow : Window
{
    ItemBehaviour m_DungeonTicket, m_SweepCost;
    Label m_Takes;

    protected static DungeonModel Model => DungeonModel.Instance;
    protected static Dungeon Current => Model.currentDungeon;
    protected static bool IsInside => Model.GetDataMapIdByMapId((int)PlayerDatas.Instance.baseData.MapID) == Current.mapId;
    protected static Item Ticket => Model.GetTicketCost(Current.mapId, Current.lineId);
    protected static Item SweepCost => Model.GetSweepCost(Current);

    protected static bool IsMissing(Item item) => SweepPrice.IsMissing(item);

    /// <summary>The player can buy what he lacks while the window is open.</summary>
    protected override void AddListeners() => ListenWhileOpen(PackModel.Instance, nameof(PackModel.refreshItemCountEvent),
        (Action<PackType, int, int>)((_, _, _) => DisplayCosts()));

    /// <summary>Caption of a button that shows where to get the missing ticket.</summary>
    protected static string GetTicketText => Language.Get("Dungeon_GetItem", ItemConfig.Get(Ticket.id)?.ItemName);
    protected static int MissingCostPrice => SweepPrice.GetDiamonds(Current);

    protected virtual void DisplayCosts()
    {
        Display(m_DungeonTicket, Ticket);
        Display(m_SweepCost, SweepCost);
        // Another sweep of the ice vein starts in its own window.
        m_Takes.SetActive(Current.mapId != MapIds.IceVein);
        m_Takes.Text = SweepPrice.Describe(Current) + "\n"
            + Language.Get("Dungeon_LeavingTimes", Math.Max(0, Model.GetTotalTimes(Current.mapId) - Model.GetEnterTimes(Current.mapId)));
    }

    static void Display(ItemBehaviour cell, Item item)
    {
        cell.SetActive(item is { id: > 0, count: > 0 });
        if (item.id > 0) cell.SetItem(item);
    }

    protected static void Sweep() => Model.RequestSweep(Current);

    /// <summary>Offers to pay the missing items with diamonds and to start the sweep.</summary>
    protected static void OfferDiamonds()
    {
        int missing = SweepPrice.CountMissing(Current), money = MissingCostPrice;
        string question = Language.Get("MultipleSweep_Text3", missing, money, ItemConfig.Get(SweepCost.id)?.ItemName);
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), question, Language.Get("Dungeon_SweepFor", money), null, isYes =>
        {
            if (isYes && Diamonds.CanPay(money)) Sweep();
        });
    }
}

/// <summary>Asks before a sweep that costs a ticket or an item. The hero gets the rewards of a normal run without playing it.</summary>
public class DungeonSweepWin : SweepWindow
{
    PressButton m_Cancel, m_Confirm;

    protected override void AddListeners()
    {
        base.AddListeners();
        m_Confirm.AddListener(ConfirmSweepResult);
        m_Cancel.AddListener(CloseClick);
    }

    /// <summary>Starts a sweep. The window opens only if it costs anything.</summary>
    public static void AskOrSweep(Dungeon dungeon)
    {
        Model.currentDungeon = dungeon;
        if (SweepCost is { id: > 0, count: > 0 } || Ticket is { id: > 0, count: > 0 }) WindowCenter.Instance.Open<DungeonSweepWin>();
        else ConfirmSweepResult();
    }

    protected override void OnPreOpen() => DisplayCosts();

    /// <summary>Missing sweep items are paid in diamonds, a missing ticket isn't. The button says what a press does.</summary>
    protected override void DisplayCosts()
    {
        base.DisplayCosts();
        m_Confirm.SetCaption(IsMissing(Ticket) ? GetTicketText
            : IsMissing(SweepCost) ? Language.Get("Dungeon_SweepFor", MissingCostPrice) : Language.Get("Dungeon_Sweep"));
    }

    static void ConfirmSweepResult()
    {
        if (IsInside) SysNotifyMgr.Instance.ShowTip("SweepFB_1");
        else if (Model.GetGrade(Current) < 1) SysNotifyMgr.Instance.ShowTip("Unlock_BJMopUp1");
        else if (IsMissing(Ticket)) ItemTipUtility.Show(Ticket.id);
        else if (IsMissing(SweepCost)) OfferDiamonds();
        else if (Model.GetTotalTimes(Current.mapId) <= Model.GetEnterTimes(Current.mapId)) WindowCenter.Instance.Open<DungeonBuyTimesWin>();
        else Sweep();
    }
}
