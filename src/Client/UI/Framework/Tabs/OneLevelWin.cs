namespace Vexal.UI;

/// <summary>Base of the large windows of features: tabs, arrows, the hero's money, and space for the page of the selected tab.</summary>
public abstract class OneLevelWin : Window
{
    const string MoneyPath = "Pivot/Container_BackGround/FollowStoreBottom/";

    Picture? m_TitleIcon;
    protected FunctionButtonGroup? m_Group;
    protected PressButton? m_Left, m_Right, m_Close;
    Label? m_Copper, m_Diamond, m_BindDiamond;
    UIRect? m_SubWindowContainer;

    public UIRect? subWindowContainer => m_SubWindowContainer;
    protected internal override UIRect childContainer => m_SubWindowContainer.IfAlive() ?? base.childContainer;

    protected override void BindController()
    {
        var slide = Owner.GetOrAdd<PositionTween>();
        (slide.curve, slide.delayMode, slide.duration) = (BuiltInLoader.LoadScriptableObject<TweenCurve>("Linear"), Tween.DelayMode.TwiceFrame, 0.3f);
        slide.from = new(0, 750, 0);
        slide.to = Vector3.Zero;
        slide.trigger = Tween.Trigger.Manual;
        slide.wrapMode = Tween.WrapMode.Once;
        windowInfo.tween = slide;
        m_TitleIcon = UIUtility.GetComponent<Picture>(At, "Pivot/Container_BackGround/Img_Title");
        m_Group = Owner.Find("Pivot/Container_Functions")?.FindBelow<FunctionButtonGroup>(true);
        m_Left = UIUtility.GetComponent<PressButton>(At, "Pivot/Container_Buttons/Btn_Left");
        m_Right = UIUtility.GetComponent<PressButton>(At, "Pivot/Container_Buttons/Btn_Right");
        m_Close = UIUtility.GetComponent<PressButton>(At, "Pivot/Container_Buttons/Btn_Close");
        FindMoneyLabels();
        m_SubWindowContainer = UIUtility.GetComponent<UIRect>(At, "Pivot/Container_SubWindow");
        foreach (var tab in WindowConfig.GetWindowFunctionInfos(Name) ?? [])
        {
            var title = Language.Get(tab.titleKey);
            var button = m_Group.IfAlive()?.AddFunction("FunctionButton_Pattern_1", tab.order, tab.functionId,
                title.Length == 2 ? $"{title[0]} {title[1]}" : title, tab.redPointId);
            if (tab.noteKey != "") button?.ShowNote(Language.Get(tab.noteKey));
        }
        SetTitle(WindowConfig.GetTitleIconKey(Name));
    }

    protected void SetTitle(string iconKey)
    {
        if (m_TitleIcon.IfAlive() is not { } icon) return;
        icon.SetSprite(iconKey);
        icon.SetNativeSize();
    }

    void FindMoneyLabels()
    {
        m_Copper = UIUtility.GetComponent<Label>(At, MoneyPath + "SilverCountBG/CountText");
        if (m_Copper == null) return;
        m_Diamond = UIUtility.GetComponent<Label>(At, MoneyPath + "GoldCountBG/CountText");
        m_BindDiamond = UIUtility.GetComponent<Label>(At, MoneyPath + "GoldPaperCountBG/CountText");
    }

    protected override void AddListeners()
    {
        m_Close.AddListener(() => WindowCenter.Instance.Close(Name));
        m_Left.AddListener(() => m_Group.IfAlive()?.TriggerLast());
        m_Right.AddListener(() => m_Group.IfAlive()?.TriggerNext());
    }

    /// <summary>Lets each tab open the window that <see cref="WindowConfig"/> lists for it. Most windows with tabs do this.</summary>
    protected void BindTabsToWindows()
    {
        foreach (var tab in WindowConfig.GetWindowFunctionInfos(Name) ?? [])
            SetFunctionListener(tab.order, () => ShowPage(tab.order, tab.window));
    }

    protected void ShowPage(int tab, string window)
    {
        CloseSubWindows();
        functionOrder = tab;
        WindowCenter.Instance.Open(window);
    }

    public void SetFunctionListener(int order, Action callBack) => m_Group.IfAlive()?.SetFunctionListener(order, callBack);

    protected override void OnPreOpen()
    {
        FindMoneyLabels();
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
        UpdateMoney();
    }

    void OnPlayerDataRefresh(PlayerDataType type)
    {
        if (type is PlayerDataType.Gold or PlayerDataType.GoldPaper or PlayerDataType.Silver or PlayerDataType.ExAttr6) UpdateMoney();
    }

    void UpdateMoney()
    {
        if (m_Copper.IfAlive() is not { } copper) return;
        var hero = PlayerDatas.Instance.baseData;
        copper.Text = ItemLogicUtility.Instance.OnChangeCoinsUnit(hero.allCopper);
        if (m_Diamond.IfAlive() is { } diamond) diamond.Text = hero.diamond.ToString();
        if (m_BindDiamond.IfAlive() is { } bound) bound.Text = ItemLogicUtility.Instance.OnChangeCoinsUnit(hero.bindDiamond);
    }

    protected override void OnActived()
    {
        base.OnActived();
        if (m_Group.IfAlive() is not { } tabs) return;
        // Show the bar first: hidden tabs have left the group and couldn't be selected.
        var bar = Owner.Find("Pivot/Container_Functions");
        if (bar is not null) bar.Active = true;
        int usable = tabs.GetUsableOrder(functionOrder);
        // If the requested tab is locked, selecting it shows the player the reason.
        if (usable != functionOrder && functionOrder > 0) tabs.TriggerByOrder(functionOrder);
        functionOrder = usable;
        tabs.TriggerByOrder(functionOrder);
        tabs.GotoOrder(functionOrder);
        // With a single tab the bar is hidden, and the page uses the whole window.
        if (bar is not null) bar.Active = WindowConfig.GetWindowFunctionInfos(Name) is { Count: > 1 };
        bool hasSeveralTabs = tabs.unLockedCount > 1;
        m_Left.SetActive(hasSeveralTabs);
        m_Right.SetActive(hasSeveralTabs);
    }

    /// <summary>
    /// Opens the page again if the window was closed and reopened in the same frame. The window itself stays open then, but its page has already
    /// closed, and the player would see an empty frame. A page that is about to open stays the selected one.
    /// </summary>
    internal void RestorePage(int order)
    {
        static bool HasPage(string page) => WindowCenter.Instance.IsOpen(page) || WindowCenter.Instance.IsWaitingToOpen(page);
        if (windowState != WindowState.Opened || (WindowConfig.GetChildWindows(Name) ?? []).Exists(HasPage)) return;
        functionOrder = order;
        OnActived();
    }

    protected override void OnPreClose()
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
        CloseSubWindows();
    }

    public virtual void CloseSubWindows()
    {
        foreach (var name in WindowConfig.GetChildWindows(Name) ?? []) WindowCenter.Instance.Close(name);
    }
}
