namespace Vexal.UI;

/// <summary>Details of a piece of equipment. The piece that the hero wears in the same slot is shown beside it for comparison.</summary>
public class EquipTipWin : Window
{
    const string WindowName = nameof(EquipTipWin);

    UIRect m_LeftPoint, m_MiddlePoint, m_RightPoint;
    WidgetGroup m_MainWidgetGroup, m_SecondaryWidgetGroup;
    TipOperateButton?[] m_OpreateButtons = [];
    PressButton m_Close;

    protected override void AddListeners() => m_Close.AddListener(CloseClick);

    protected override void OnPreOpen()
    {
        DisplayTipInfo();
        InitOperateButton();
    }

    void DisplayTipInfo()
    {
        if (ItemTipUtility.mainTipData is not { } main) return;
        var equipped = ItemTipUtility.secondaryData;
        Show(m_MainWidgetGroup, main, equipped is null ? m_MiddlePoint : m_RightPoint, equipped is null);
        if (equipped is not null) Show(m_SecondaryWidgetGroup, equipped, m_LeftPoint, false);
        else m_SecondaryWidgetGroup.IfAlive()?.SetActive(false);
    }

    static void Show(WidgetGroup? column, ItemTipUtility.TipData data, UIRect? point, bool hasDynamicHeight)
    {
        if (column.IfAlive() is not { } group) return;
        group.SetActive(true);
        group.SetDynamicHeightActive(hasDynamicHeight);
        if (point.IfAlive() is { } place) group.SetPosition(place.At.Position);
        group.Display(data);
    }

    void InitOperateButton() { if (ItemTipUtility.mainTipData is { } data) TipOperateButton.BindAll(m_OpreateButtons, WindowName, data); }

    protected override void OnPreClose()
    {
        m_MainWidgetGroup.IfAlive()?.Dispose();
        m_SecondaryWidgetGroup.IfAlive()?.Dispose();
    }

    /// <summary>Details of one piece. Sections that don't apply to it, or that the layout doesn't have, are skipped.</summary>
    public class WidgetGroup : Component
    {
        UIRect? container;
        ScrollArea? scrollRect;
        LayoutElementSizeClamp? sizeClamp;
        TipEquipBaseInfoWidget? baseInfoWidget;
        TipBasePropertyWidget? basePropertyWidget;
        TipShenPropertyWidget? shenPropertyWidget;
        TipLegendPropertyWidget? legendPropertyWidget;
        TipSkillInfoWidget? skillInfoWidget;
        TipSuitBriefWidget? suitBriefWidget;
        TipSuitPropertyWidget? suitPropertyWidget;
        TipGemInfoWidget? gemInfoWidget;
        TipStarPropertyWidget? starInfoWidget;
        TipStrengthenPropertyWidget? strengthenPropertyWidget;
        TipTrainPropertyWidget? trainPropertyWidget;
        TipAuctionTipWidget? auctionTipWidget;
        TipJobAndPlaceWidget? jobAndPlaceWidget;
        TipGetWayEntranceWidget? getWayEntranceWidget;
        TipGetWaysWidget? getWaysWidget;
        TipBuyItemWidget? buyItemWidget;
        TipItemDescriptionWidget? itemDescriptionWidget;

        UIRect ContainerRect => container.IfAlive() ?? (container = Owner.GetOrAdd<UIRect>());

        public void SetActive(bool active) => ContainerRect.SetActive(active);
        public void SetPosition(Vector3 position) => ContainerRect.At.Position = position;

        /// <summary>A single panel is centred and as high as its content. Two panels side by side are aligned at the top.</summary>
        public void SetDynamicHeightActive(bool active)
        {
            ContainerRect.Pivot = new(0.5f, active ? 0.5f : 1);
            if ((sizeClamp ??= scrollRect.IfAlive()?.Get<LayoutElementSizeClamp>()).IfAlive() is not { } clamp) return;
            clamp.clampEnable = active;
            clamp.PreferredHeight = clamp.clamp.maxY;
        }

        public void Display(ItemTipUtility.TipData data)
        {
            if (scrollRect.IfAlive() is { } scroll) scroll.VerticalPosition = 1;
            baseInfoWidget.IfAlive()?.Display(data.baseInfo);
            if (ShowSection(basePropertyWidget, data.baseProperty.baseProperties is { Count: > 0 }) is { } basics) basics.Display(data.baseProperty);
            if (ShowSection(shenPropertyWidget, data.shenProperty.properties is { Count: > 0 }) is { } divine) divine.Display(data.shenProperty);
            if (ShowSection(legendPropertyWidget, data.legendProperty.properties is { Count: > 0 }) is { } rare) rare.Display(data.legendProperty);
            if (ShowSection(skillInfoWidget, data.skillInfo.skills is { Count: > 0 }) is { } skills) skills.Display(data.skillInfo);
            suitBriefWidget.SetActive(false);
            var suit = data.suitInfo;
            if (ShowSection(suitPropertyWidget, suit.places is not null) is { } parts)
                parts.Display(suit is { twoSuitProperties: not null, fiveSuitProperties: not null, eightSuits: not null } ? suit
                    : ItemTipUtility.GetSuitInfo(data.itemId));
            if (ShowSection(starInfoWidget, data.starInfo.maxLevel > 0) is { } stars) stars.Display(data.starInfo);
            if (ShowSection(gemInfoWidget, data.gemInfo.activeStates is { Count: > 0 }) is { } gems)
                gems.Display(data.gemInfo.activeStates!, data.gemInfo.gems);
            if (ShowSection(strengthenPropertyWidget, HasValues(data.strengthenProperty.properties)) is { } strength)
                strength.Display(data.strengthenProperty);
            if (ShowSection(trainPropertyWidget, HasValues(data.trainProperty.properties)) is { } training) training.Display(data.trainProperty);
            auctionTipWidget.SetActive(false);
            if (ShowSection(jobAndPlaceWidget, ItemLogicUtility.Instance.IsRealmEquip(data.itemId)) is { } place) place.Display(data.itemId);
            if (ShowSection(buyItemWidget, data.goodId > 0) is { } shop) shop.Display(data.goodId);
            if (getWaysWidget.IfAlive() is not null && getWayEntranceWidget.IfAlive() is not null)
            {
                var ways = ItemTipUtility.mainTipData?.getWay ?? default;
                TipGetWaysWidget.ConnectButton(getWayEntranceWidget, getWaysWidget, ways, WindowName, ways.defaultUnfold);
            }
            if (ShowSection(itemDescriptionWidget, !string.IsNullOrEmpty(ItemConfig.Get(data.itemId)?.Description)) is { } story)
                story.Display(data.itemId);
        }

        static bool HasValues(List<Int2>? properties) => properties?.Sum(static one => (long)one.y) > 0;

        /// <summary>Shows or hides a section. Returns it if it has to be filled.</summary>
        static T? ShowSection<T>(T? section, bool shown) where T : Component
        {
            section.SetActive(shown);
            return shown ? section.IfAlive() : null;
        }

        public void Dispose() => buyItemWidget.IfAlive()?.Dispose();
    }
}
