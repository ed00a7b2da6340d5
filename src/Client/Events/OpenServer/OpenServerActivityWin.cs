using Vexal.UI;

/// <summary>
/// Window with a tab for each open event. The pages of an event are listed below its tab, and the selected page is shown beside them. An event
/// that ends stays listed until the window is opened again.
/// </summary>
public class OpenServerActivityWin : Window
{
    const int GiftTab = 6, SaleTab = 18, GiftIndexFactor = 1000, PageIndexFactor = 100, GiftRedPointBase = 2090600;
    /// <summary>Number of tabs that stay visible above the selected one when the list scrolls to it.</summary>
    const int TabsBeforeSelected = 3;

    ScrollerController m_ActivityCtrl;
    PressButton m_BtnClose;

    int[] m_OpenServerActivities = [];
    readonly HashSet<int> expandedTabs = [], alreadyOpenActivitys = [];

    /// <summary>Raised when the player closes the window on the flash sale page. A handler returns false to keep it open.</summary>
    public static event Func<bool>? tryCloseEvent;

    static OpenServerActivityCenter Center => OpenServerActivityCenter.Instance;
    static OSGiftModel GiftModel => OSGiftModel.Instance;

    /// <summary>Orders of the tabs that this window can show, in their order.</summary>
    protected virtual IEnumerable<int> ListedTabs =>
        OpenServerActivityConfig.GetValues().OrderBy(static row => row.order).Select(static row => row.id).Except(OpenServerActivityRankWin.Orders);
    /// <summary>Base key for the red points of the tabs.</summary>
    protected virtual int TabRedPointBase => 20900;
    /// <summary>Base key for the red points of the pages below the tabs.</summary>
    protected virtual int PageRedPointBase => 2090000;
    /// <summary>True if pages are visible only while their tab is expanded.</summary>
    protected virtual bool HasFoldingTabs => true;
    protected virtual IEnumerable<int> GetPages(int order) =>
        !HasFoldingTabs || expandedTabs.Contains(order) ? Center.GetChildTypes(order) ?? [] : [];
    protected virtual bool IsLocked(int order, int page) => false;

    protected override void BindController() => m_OpenServerActivities = [.. ListedTabs];

    protected override void AddListeners()
    {
        m_BtnClose.AddListener(TryClose);
        m_ActivityCtrl.OnRefreshCell += OnRefreshCell;
        ListenWhileOpen(typeof(TimeUtility), nameof(TimeUtility.OnServerOpenDayRefresh), UpdateFunctionBtns);
        ListenWhileOpen(OperationTimeHepler.Instance, nameof(OperationTimeHepler.operationTimeUpdateEvent), OnOperationTime);
        ListenWhileOpen(Center, nameof(OpenServerActivityCenter.openServerActivityStateChange), OnStateChange);
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), OnSecond);
    }

    protected override void OnPreOpen()
    {
        expandedTabs.Clear();
        GiftModel.SetAreadyOpens();
        alreadyOpenActivitys.Clear();
        alreadyOpenActivitys.UnionWith(m_OpenServerActivities.Where(Center.IsActivityOpen));
        UpdateFunctionBtns();
    }

    protected override void OnActived()
    {
        base.OnActived();
        bool isRequested = functionOrder != 0 || WindowJumpMgr.Instance.IsJumpState;
        int order = isRequested && alreadyOpenActivitys.Contains(functionOrder) ? functionOrder : GetDefaultSelect();
        if (order < 0)
        {
            CloseImmediately();
            return;
        }
        functionOrder = order;
        ChoosePage(order);
        if (HasFoldingTabs && Center.ExistChildBookmark(order)) expandedTabs.Add(order);
        UpdateFunctionBtns();
        OnOpenActivity(order);
        m_ActivityCtrl.JumpIndex(Math.Max(0, GetRow(order) - TabsBeforeSelected));
    }

    protected override void OnPreClose() => CloseActivities();

    protected override void OnAfterClose() => MainInterfaceWin.Reopen();

    /// <summary>The first event with a reward to claim, else the first open one; -1 if none is open.</summary>
    int GetDefaultSelect()
    {
        List<int?> open = [.. m_OpenServerActivities.Where(Center.IsActivityOpen)];
        return open.Find(static order => Center.IsPriorityOpenOpen(order!.Value)) ?? open.FirstOrDefault() ?? -1;
    }

    /// <summary>Selects the page to show within an event. Gift pages are selected here, all others by the event itself.</summary>
    protected virtual void ChoosePage(int order)
    {
        if (order == GiftTab) GiftModel.selectIndex = GiftModel.GetDefaultSelect();
        else Center.SetSelectDefaultChildType(order);
    }

    int GetRow(int order)
    {
        var listed = m_OpenServerActivities.Where(alreadyOpenActivitys.Contains).ToList();
        int place = listed.IndexOf(order), gifts = listed.IndexOf(GiftTab);
        if (order == GiftTab) return place + Math.Max(0, GiftModel.alreadyOpens.IndexOf(GiftModel.selectIndex));
        return place + (gifts >= 0 && gifts < place ? GiftModel.alreadyOpens.Count - 1 : 0);
    }

    void UpdateFunctionBtns()
    {
        m_ActivityCtrl.Refresh();
        foreach (int order in m_OpenServerActivities.Where(alreadyOpenActivitys.Contains))
        {
            if (order == GiftTab)
            {
                foreach (int gift in GiftModel.alreadyOpens) m_ActivityCtrl.AddCell(ScrollerDataType.Header, GiftTab * GiftIndexFactor + gift);
                continue;
            }
            m_ActivityCtrl.AddCell(ScrollerDataType.Header, order);
            foreach (int page in GetPages(order)) m_ActivityCtrl.AddCell(ScrollerDataType.Normal, order * PageIndexFactor + page);
        }
        m_ActivityCtrl.Restart();
    }

    void OnRefreshCell(ScrollerDataType type, CellView cell)
    {
        if (cell is OpenServerActivityCell tab) RefreshOpenActivityCell(tab);
        else if (cell is OpenActivityRankTypeCell page) RefreshActivityTypeCell(page);
    }

    void RefreshOpenActivityCell(OpenServerActivityCell cell)
    {
        bool isGift = cell.index >= GiftIndexFactor;
        var (order, gift) = isGift ? (cell.index / GiftIndexFactor, cell.index % GiftIndexFactor) : (cell.index, 0);
        int point = Center.GetRedPointKey(order) is > 0 and var own ? own : TabRedPointBase + order;
        cell.Display(order, isGift ? GiftModel.GetPayType(gift) : null, isGift ? GiftRedPointBase + gift : point);
        cell.SetSelect(order == functionOrder && (!isGift || gift == GiftModel.selectIndex));
        cell.ShowPages(HasFoldingTabs && Center.ExistChildBookmark(order) && !isGift, expandedTabs.Contains(order));
        cell.ShowTime(Center.GetTimeLabel(order));
        cell.Get<PressButton>().SetListener(() => OnActivityClick(order, gift));
    }

    void RefreshActivityTypeCell(OpenActivityRankTypeCell cell)
    {
        var (order, page) = (cell.index / PageIndexFactor, cell.index % PageIndexFactor);
        cell.Display(Language.Get(OpenServerActivityCenter.GetPageKeyPrefix(order) + page), PageRedPointBase + cell.index);
        cell.SetSelect(order == functionOrder && page == Center.GetChildSelectType(order));
        cell.SetLock(IsLocked(order, page));
        cell.Get<PressButton>().SetListener(() => OnActivityType(order, page));
    }

    void OnActivityClick(int order, int gift)
    {
        if (order == functionOrder && order != GiftTab)
        {
            if (!expandedTabs.Remove(order)) expandedTabs.Add(order);
        }
        else
        {
            expandedTabs.Remove(functionOrder);
            expandedTabs.Add(order);
            if (order == GiftTab) GiftModel.selectIndex = gift;
            if (order != functionOrder) OnOpenActivity(functionOrder = order);
        }
        UpdateFunctionBtns();
    }

    void OnActivityType(int order, int page)
    {
        if (order != functionOrder) OnActivityClick(order, 0);
        Center.SetSelectChildType(order, page);
        m_ActivityCtrl.m_Scorller.RefreshVisible();
    }

    void CloseActivities()
    {
        foreach (var child in WindowConfig.GetChildWindows(Name) ?? [])
            if (WindowCenter.Instance.IsOpen(child)) WindowCenter.Instance.CloseImmediately(child);
    }

    void OnOpenActivity(int order)
    {
        CloseActivities();
        if (WindowConfig.GetWindowFunctionInfos(Name)?.Find(tab => tab.order == order) is { } page)
            WindowCenter.Instance.Open(page.window, true, 0);
    }

    void OnStateChange()
    {
        int before = alreadyOpenActivitys.Count;
        alreadyOpenActivitys.UnionWith(m_OpenServerActivities.Where(Center.IsActivityOpen));
        if (alreadyOpenActivitys.Count > before) UpdateFunctionBtns();
    }

    void OnOperationTime(Operation type)
    {
        if (type is Operation.MultipleExp or Operation.MultipRealmPoint) m_ActivityCtrl.m_Scorller.RefreshVisible();
    }

    void OnSecond()
    {
        foreach (int order in alreadyOpenActivitys)
            if (m_ActivityCtrl.GetActiveCellView(order, ScrollerDataType.Header) is OpenServerActivityCell cell)
                cell.ShowTime(Center.GetTimeLabel(order));
    }

    void TryClose()
    {
        if (functionOrder == SaleTab && tryCloseEvent is { } ask && !ask()) return;
        CloseClick();
    }
}

/// <summary>The tab of an event.</summary>
public class OpenServerActivityCell : CellView
{
    Picture m_Icon;
    Label m_Name, m_Timer;
    RedpointBehaviour m_Redpoint;
    TreeObject m_ContainerTimer, m_UpArrow, m_DownArrow, m_Select;

    public int activityType { get; private set; }

    public void Display(int order, int? payType, int redpoint)
    {
        activityType = order;
        m_Icon.SetSprite(OpenServerActivityConfig.Get(order)?.icon + payType);
        m_Name.Text = Language.Get(payType is null ? $"OpenServerActivity_{order}" : $"OpenServerGift_{payType}");
        m_Redpoint.redpointId = redpoint;
    }

    public void SetSelect(bool on) => m_Select.Active = on;

    public void ShowPages(bool exist, bool open) => (m_DownArrow.Active, m_UpArrow.Active) = (exist && open, exist && !open);

    public void ShowTime(TabLabel? time)
    {
        m_ContainerTimer.Active = time is not null;
        if (time is not var (text, colour)) return;
        m_Timer.Text = text;
        m_Timer.Colour = UIHelper.GetUIColor(colour, true);
    }
}

/// <summary>A page below the tab of its event.</summary>
public class OpenActivityRankTypeCell : CellView
{
    Label m_TitleTxt;
    RedpointBehaviour m_Redpoint;
    TreeObject m_ContainerSelect, m_LockImage;

    public void Display(string title, int redpoint) => (m_TitleTxt.Text, m_Redpoint.redpointId) = (title, redpoint);
    public void SetSelect(bool on) => m_ContainerSelect.Active = on;
    /// <summary>Locks a page that has not started yet.</summary>
    public void SetLock(bool on)
    {
        m_LockImage.Active = on;
        m_TitleTxt.Colour = UIHelper.GetUIColor(on ? TextColType.Gray : TextColType.White, true);
    }
}
