namespace Vexal.UI;

/// <summary>Finishes searches at once, for time items if the hero has any, otherwise for bound diamonds.</summary>
public class FastFinishWin : Window
{
    SlideBar m_Slider;
    Label m_Count, m_ItemCost, m_MoneyCost;
    PressButton m_Add, m_Reduce, m_Use, m_Close;
    ItemCell m_Item;

    int m_itemID, m_Money, hasItemCnt;

    static (int Item, int Money) Costs => RecordReading.ReadStrict<int[]>(FuncConfigConfig.Get("ActivityPlace")?.Numerical5 ?? "[0,0]")
        is [var item, var price, ..] ? (item, price) : (0, 0);

    /// <summary>Price text for skipping one hour of an expedition: an item if the hero has any, otherwise bound diamonds.</summary>
    internal static string PriceOfOneHour
    {
        get
        {
            var (item, money) = Costs;
            int owned = PackModel.Instance.GetItemCountByID(PackType.Item, item, true);
            return owned > 0 ? Language.Get("ActivityPlace_AtOnceItem", ItemConfig.Get(item)?.ItemName, owned)
                : Language.Get("ActivityPlace_AtOnceMoney", money);
        }
    }

    int ChosenCount => (int)MathF.Ceiling(m_Slider.Value);

    protected override void BindController() => (m_itemID, m_Money) = Costs;

    protected override void AddListeners()
    {
        m_Slider.Changed.Add(_ => ShowChosenCount());
        m_Add.AddListener(() => m_Slider.Value = Math.Min(m_Slider.Maximum, m_Slider.Value + 1));
        m_Reduce.AddListener(() => m_Slider.Value = Math.Max(m_Slider.Minimum, m_Slider.Value - 1));
        m_Use.AddListener(Use);
        m_Close.AddListener(() => Close());
        ListenWhileOpen(DailyQuestModel.Instance, nameof(DailyQuestModel.ActivityPlaceInfoEvent), OnSearchesChanged);
    }

    protected override void OnAfterOpen() => InitPanel();
    protected override void OnPreClose() => hasItemCnt = 0;

    void InitPanel()
    {
        hasItemCnt = PackModel.Instance.GetItemCountByID(PackType.Item, m_itemID, true);
        int running = DailyQuestModel.Instance.ActivityPlaceInfo.PlaceCount;
        long affordable = (long)PlayerDatas.Instance.baseData.bindDiamond / Math.Max(1, m_Money);
        int maxCount = (int)Math.Min(running, hasItemCnt > 0 ? hasItemCnt : affordable);
        m_Item.SetActive(hasItemCnt > 0);
        m_ItemCost.SetActive(hasItemCnt > 0);
        m_MoneyCost.SetActive(hasItemCnt == 0);
        if (hasItemCnt > 0)
        {
            m_Item.Init(new ItemCellModel(m_itemID, true, 1));
            m_Item.button?.SetListener(() => ItemTipUtility.Show(m_itemID));
        }
        (m_Slider.Minimum, m_Slider.Maximum, m_Slider.Value) = (1, Math.Max(1, maxCount), 1);
        // If the hero can't pay for a single search, the button is disabled and the price stays visible.
        m_Use.Interactable = maxCount > 0;
        ShowChosenCount();
    }

    /// <summary>Searches also end by themselves while the player reads. If none is left, there is nothing to pay for.</summary>
    void OnSearchesChanged()
    {
        if (DailyQuestModel.Instance.ActivityPlaceInfo.PlaceCount == 0) { Close(); return; }
        int chosen = ChosenCount;
        InitPanel();
        m_Slider.Value = Math.Min(chosen, m_Slider.Maximum);
    }

    void ShowChosenCount()
    {
        m_Count.Text = Language.Get("ActivityPlace_Hours", ChosenCount);
        m_ItemCost.Text = Language.Get("ActivityPlaceFastFinishItem", ChosenCount, hasItemCnt);
        m_MoneyCost.Text = Language.Get("ActivityPlaceFastFinishMoney", m_Money * ChosenCount, ChosenCount);
    }

    void Use()
    {
        GameNetSystem.Instance.SendInfo(new CB028_tagCMActivityPlaceQuickFinish { FinishCount = (byte)Math.Min(ChosenCount, byte.MaxValue) });
        Close();
    }
}
