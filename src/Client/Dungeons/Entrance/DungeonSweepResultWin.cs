using DailyQuestState = Vexal.UI.DailyQuestModel.DailyQuestState;

namespace Vexal.UI;

/// <summary>Rewards of a sweep, and a button for the next one.</summary>
public class DungeonSweepResultWin : SweepWindow
{
    TreeObject m_ContainerReward1, m_ContainerReward2;
    ItemBehaviour[] itemBehaviours1 = [], itemBehaviours2 = [];
    UIEffect m_SweepResultEffect;
    PressButton m_Again, m_Close;
    Label m_BtnText;

    protected override void AddListeners()
    {
        base.AddListeners();
        m_Again.AddListener(ReSweep);
        m_Close.AddListener(CloseClick);
        ListenWhileOpen(Model, nameof(DungeonModel.dungeonRecordChangeEvent), (Action<int>)(_ => DisplayCosts()));
    }

    protected override void OnPreOpen()
    {
        Model.getDungeonResultEvent += DisplayResult;
        DisplayResult();
    }

    protected override void OnPreClose() => Model.getDungeonResultEvent -= DisplayResult;

    protected virtual void DisplayResult()
    {
        DisplayCosts();
        DrawItems();
        m_SweepResultEffect.Play();
    }

    /// <summary>The best items first.</summary>
    protected virtual IEnumerable<Item> SortRewards(IEnumerable<Item> rewards) =>
        rewards.OrderByDescending(static item => ItemConfig.Get(item.id)?.ItemColor);

    void DrawItems()
    {
        List<Item> rewards = [.. SortRewards((Model.dungeonResult.itemInfo ?? []).Select(static one => new Item(one.ItemID, one.Count)))];
        ItemBehaviour[] cells = [.. itemBehaviours1, .. itemBehaviours2];
        m_ContainerReward2.Active = rewards.Count > itemBehaviours1.Length;
        for (int i = 0; i < cells.Length; i++)
        {
            cells[i].SetActive(i < rewards.Count);
            if (i < rewards.Count) cells[i].SetItem(rewards[i]);
        }
    }

    static DailyQuestState QuestState => DailyQuestModel.Instance.GetDailyQuestIdByDataMapId(Current.mapId) is not 0 and var quest
        ? DailyQuestModel.Instance.GetQuestState(quest) : DailyQuestState.Normal;

    /// <summary>The button says what a press does, also if another sweep isn't possible now.</summary>
    protected override void DisplayCosts()
    {
        base.DisplayCosts();
        var state = QuestState;
        bool isUsedUp = Current.mapId != MapIds.IceVein && state == DailyQuestState.Completed;
        m_Again.SetGray(isUsedUp);
        m_BtnText.Text = Current.mapId == MapIds.IceVein ? Language.Get("RuneTowerSweepText12")
            : isUsedUp ? Language.Get("Sweep_NoEntries")
            : state == DailyQuestState.CanBuyTimes ? Language.Get("Sweep_BuyEntries")
            : IsMissing(Ticket) ? GetTicketText
            : IsMissing(SweepCost) ? Language.Get("Dungeon_SweepFor", MissingCostPrice) : Language.Get("RuneTower20");
    }

    void ReSweep()
    {
        var state = QuestState;
        // For the ice vein the button only closes the window.
        if (Current.mapId == MapIds.IceVein) CloseClick();
        else if (IsInside) SysNotifyMgr.Instance.ShowTip("SweepFB_1");
        else if (state == DailyQuestState.Completed) SysNotifyMgr.Instance.ShowTip("Multiple_Finish");
        else if (state == DailyQuestState.CanBuyTimes) WindowCenter.Instance.Open<DungeonBuyTimesWin>();
        else if (IsMissing(Ticket)) ItemTipUtility.Show(Ticket.id);
        else if (IsMissing(SweepCost)) OfferDiamonds();
        else Sweep();
    }
}
