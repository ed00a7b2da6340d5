using Vexal.UI;

/// <summary>Shop of the treasure hunts, where items cost hunt points. Equipment, tools and runes have a tab each.</summary>
public class XBStoreWin : BagStoreWin
{
    internal static readonly StoreFunc[] Stores = [StoreFunc.XBEquipStore, StoreFunc.XBToolStore, StoreFunc.XBRuneStore];

    TickBox[] m_Tabs = [];
    Label soreValueText;
    TreeObject m_Nothing;
    StoreFunc shownStore;

    protected override StoreFunc StoreType => shownStore;

    protected override void AddListeners()
    {
        base.AddListeners();
        for (int i = 0; i < m_Tabs.Length; i++)
        {
            var store = Stores[i];
            m_Tabs[i].SetListener(on => { if (on) UpdateStore(store); });
        }
        ListenWhileOpen(Model, nameof(StoreModel.RefreshTCBPlayerDataEvent), OnDataRefresh);
    }

    static bool HasGoods(StoreFunc store) => Model.TryGetStoreDatas(store).Count > 0;

    /// <summary>Opens on the tab that a link has chosen, else on the first one with goods.</summary>
    protected override void OnPreOpen()
    {
        RefreshXBScore();
        var requestedStore = (StoreFunc)Model.jumpStoreFuncType;
        shownStore = Stores.Contains(requestedStore) && HasGoods(requestedStore) ? requestedStore : Array.Find(Stores, HasGoods);
        if (shownStore == requestedStore) Model.jumpStoreFuncType = 0;
        for (int i = 0; i < m_Tabs.Length; i++)
        {
            m_Tabs[i].SetActive(HasGoods(Stores[i]));
            m_Tabs[i].IsOn = Stores[i] == shownStore;
        }
        m_Nothing.Active = !HasGoods(shownStore);
        base.OnPreOpen();
    }

    void UpdateStore(StoreFunc store)
    {
        if (store == shownStore) return;
        shownStore = store;
        base.OnPreOpen();
    }

    void OnDataRefresh(PlayerDataType type) { if (type == PlayerDataType.CDBPlayerRefresh_TreasureScore) RefreshXBScore(); }
    void RefreshXBScore() => soreValueText.Text = CoinStoreWin.GetAmountText(Money.TreasureMarks);
}
