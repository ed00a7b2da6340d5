using Vexal.UI;

/// <summary>Button that opens and closes the list of ways.</summary>
public class TipGetWayEntranceWidget : Component
{
    PressButton m_ViewWays;
    public void SetListener(Action action) => m_ViewWays.SetListener(action);
}

/// <summary>Lists the ways to get the shown item. If the store sells it, it can be bought here.</summary>
public class TipGetWaysWidget : Component
{
    const float FadeTime = 0.5f;
    const int BoundDiamonds = 2, QuickShopType = 5;
    /// <summary>Heights: the frame with its title, one way, the store offer, and the maximum of the whole list.</summary>
    const float FrameHeight = 66, WayHeight = 66, OfferHeight = 70, MaxHeight = 340;

    ScrollArea m_ScrollRect;
    GroupFade? m_AlphaTween;
    UIRect m_Widget_Buy;
    ItemBehaviour m_Item;
    Label m_Money;
    PressButton m_Buy;
    readonly List<WayCell> getWayBehaviours = [];
    string windowName = "";

    GroupFade Fading => m_AlphaTween.IfAlive() ?? (m_AlphaTween = Owner.GetOrAdd<GroupFade>());

    /// <summary>Name of the details window, which closes when the player follows a way.</summary>
    public void Bind(string windowName) => this.windowName = windowName;

    public void Display(ItemTipUtility.GetWay getWay)
    {
        CreateGetWayBehaviour(getWay.ways?.Count ?? 0);
        WayCell.DisplayAll(getWayBehaviours, getWay.itemId, getWay.ways ?? []);
        foreach (var cell in getWayBehaviours)
        {
            cell.RemoveAllListeners();
            cell.AddListener(OnGetWay);
        }
        Owner.Active = true;
        PropertyAnimation.CancelAll(Fading);
        Fading.Alpha = 0;
        PropertyAnimation.Fade(Fading, 1, FadeTime);
        ShowItem();
        float offerHeight = m_Widget_Buy.IfAlive() is { Owner.Active: true } ? OfferHeight : 0;
        float listHeight = Math.Min(MaxHeight - FrameHeight - offerHeight, WayHeight * (getWay.ways?.Count ?? 0));
        Owner.Get<UIRect>()!.Height = FrameHeight + listHeight + offerHeight;
        if (m_ScrollRect.IfAlive() is not { } scroll) return;
        scroll.Owner.Get<UIRect>()!.Height = listHeight;
        scroll.VerticalPosition = 1;
        if (scroll.Owner.Get<Drawable>() is null) scroll.Owner.Add<RayAccepter>();
    }

    public void Hide()
    {
        PropertyAnimation.CancelAll(Fading);
        Fading.Alpha = 1;
        PropertyAnimation.Fade(Fading, 0, FadeTime).OnCompleted(() => Owner.Active = false);
    }

    /// <summary>Connects the button with the list. The button is hidden if there are no ways.</summary>
    public static void ConnectButton(TipGetWayEntranceWidget? entrance, TipGetWaysWidget? list, ItemTipUtility.GetWay getWay, string window,
        bool unfold)
    {
        bool hasWays = getWay.ways is { Count: > 0 };
        entrance.SetActive(hasWays);
        list.SetActive(false);
        if (!hasWays || list.IfAlive() is not { } ways) return;
        entrance.IfAlive()?.SetListener(() => { if (ways.Owner.Active) ways.Hide(); else Unfold(); });
        if (unfold) Unfold();

        void Unfold()
        {
            ways.Display(getWay);
            ways.Bind(window);
        }
    }

    void CreateGetWayBehaviour(int count)
    {
        while (getWayBehaviours.Count < count)
        {
            if (m_ScrollRect.IfAlive()?.Content.IfAlive() is not { } content || UIUtility.CreateWidget("GetWayCell", "GetWayCell") is not { } widget)
                return;
            widget.At.SetParentEx(content.At, Vector3.Zero, Quaternion.Identity, Vector3.One);
            getWayBehaviours.Add(widget.GetOrAdd<WayCell>());
        }
    }

    void OnGetWay() { if (windowName != "") WindowCenter.Instance.Close(windowName); }

    void ShowItem()
    {
        if (m_Widget_Buy.IfAlive() is not { } offer) return;
        int itemId = ItemTipUtility.mainTipData?.itemId ?? 0;
        var good = StoreConfig.GetStoreCfg(itemId, BoundDiamonds, QuickShopType);
        bool isOffered = good is not null && PlayerDatas.Instance.baseData.LV >= good.LV
            && (!BuyItemController.Instance.CheckIsVipBuy(good, out int tier, out _) || tier != -1);
        offer.SetActive(isOffered);
        if (!isOffered) return;
        if (m_Money.IfAlive() is { } money) money.Text = $"{good!.MoneyNumber}";
        m_Item.IfAlive()?.SetItem(itemId, 1);
        m_Buy.SetListener(() => BuyItem(good!.ID));
    }

    public void BuyItem(int goodID) => ItemTipUtility.GoodOperate(ItemOperateType.buy, goodID, 1);
}
