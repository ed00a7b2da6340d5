/*
 * Draws the page for one VIP level, which is kept in the model's presentSelectVip and not in the
 * window. Opening, the arrows and a request event set that level and then call InitVipData, which
 * redraws the page from it; a change of gold or VIP level redraws only the gift. RefreshVipList
 * fills the list with bare numbers, and OnRefreshCell turns them into text for the two cell
 * classes at the end.
 */
namespace Vexal.UI;

/// <summary>Shows one VIP level at a time: its privileges, its title and the gift package that can be bought once.</summary>
public class VipWin : Window
{
    /// <summary>
    /// Passed to AddCell as the header's index. VipListHeaderCell compares that index with 0 to
    /// choose its text, so the values must match there.
    /// </summary>
    const int NewPrivilegesHeader = 0, OtherPrivilegesHeader = 1;

    Label m_SelectVipLevel, m_AddFightPower, m_GiftOriginalPrice, m_GiftNowPrice, m_GiftFrom;
    Picture m_GainTitle, m_LeftPrivilegeIcon, m_RightPrivilegeIcon, m_SpecialGiftType, m_TreasureIcon;
    PressButton m_Left, m_Right, m_ViewPrivilege, m_BuyGift, m_Treasure;
    TreeObject m_VipLeftRed, m_VipRightRed, m_HasBuySign, m_Gift;
    Label m_TreasureName;
    VipProgressPanel m_ProgressPanel;
    ScrollerController m_SelectVipList;
    RareItem[] m_Items = [];

    static VipModel Vip => VipModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    /// <summary>The treasure that comes with the selected VIP level; most levels have none.</summary>
    static TreasureConfig? Treasure => TreasureModel.Instance.fairyTreasureGetDict
        .Where(static one => one.Value == Selected).Select(static one => TreasureConfig.Get(one.Key)).FirstOrDefault();
    static int Selected { get => Vip.presentSelectVip; set => Vip.presentSelectVip = value; }

    protected override void AddListeners()
    {
        m_BuyGift.AddListener(static () => Vip.SendBuyVipGift(Selected));
        m_Left.AddListener(() => SelectNeighbour(-1));
        m_Right.AddListener(() => SelectNeighbour(1));
        m_ViewPrivilege.AddListener(static () => WindowCenter.Instance.Open<VipPrivilegeInfoWin>());
        m_Treasure.AddListener(static () =>
        {
            // Looked up at the click, so it follows the level selected at that moment; a level
            // without a treasure makes the click do nothing.
            if (Treasure is { } treasure) TreasureEffectModel.Instance.SetTreasureID(treasure.ID, Selected);
        });
        m_SelectVipList.OnRefreshCell += OnRefreshCell;
    }

    protected override void OnPreOpen()
    {
        PlayerDatas.Instance.playerDataRefreshEvent += RefreshInfo;
        Vip.OnVipGiftEvent += ShowGift;
        Vip.OnVipOpenPayWinEvent += ShowRequestedLevel;
        Vip.giftRedpointStateEvent += OnVipGiftRedpointChange;
        WindowCenter.Instance.windowBeforeOpenEvent += OnWindowOpens;
        // Must come before InitVipData, which draws whatever level is selected.
        SelectLevel();
        InitVipData();
    }

    protected override void OnPreClose()
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= RefreshInfo;
        Vip.OnVipGiftEvent -= ShowGift;
        Vip.OnVipOpenPayWinEvent -= ShowRequestedLevel;
        Vip.giftRedpointStateEvent -= OnVipGiftRedpointChange;
        // If this handler stayed, the treasure window would close VipRechargeWin even while this
        // page is closed.
        WindowCenter.Instance.windowBeforeOpenEvent -= OnWindowOpens;
    }

    /// <summary>Called when the page is requested while it is already open, for example after another VIP level-up.</summary>
    void ShowRequestedLevel()
    {
        // Zero means that no level was requested. Without this return, SelectLevel would fall back
        // to another candidate and take the player away from the level in view.
        if (Vip.gotoVipLv == 0) return;
        SelectLevel();
        InitVipData();
    }

    /// <summary>Selects the VIP level that a link has requested; otherwise one with an available gift package, otherwise the hero's own.</summary>
    static void SelectLevel()
    {
        // The first positive candidate wins. The last one is at least 1, so First finds a match:
        // if the other three give 0 and the hero's level is 0, level 1 is selected.
        int[] candidates = [Vip.gotoVipLv, Vip.IsVipGiftRedpoint(), Vip.VipGiftMinLevel(), Math.Max(1, (int)Hero.VIPLv)];
        // Math.Clamp throws if its upper bound is below the lower one, so a vipMaxLv of 0 is
        // raised to 1.
        Selected = Math.Clamp(candidates.First(static level => level > 0), 1, Math.Max(1, Vip.vipMaxLv));
        // Uses up the request, so a later opening isn't led to the same level again.
        Vip.gotoVipLv = 0;
    }

    void RefreshInfo(PlayerDataType type) { if (type is PlayerDataType.Gold or PlayerDataType.VIPLv) ShowGift(); }

    /// <summary>Closes this window when the window about a new treasure opens.</summary>
    static void OnWindowOpens(Window window)
    {
        if (window.Name != "TreasureNewGotWin") return;
        WindowJumpMgr.Instance.ClearJumpData();
        WindowCenter.Instance.Close<VipRechargeWin>();
    }

    void SelectNeighbour(int step)
    {
        int next = Math.Clamp(Selected + step, 1, Math.Max(1, Vip.vipMaxLv));
        // At either end the clamp gives back the same level, for example 1 with step -1, and a
        // full redraw is saved.
        if (next == Selected) return;
        Selected = next;
        InitVipData();
    }

    void InitVipData()
    {
        m_SelectVipLevel.Write(Language.Get("VipWin_Rank", Selected));
        m_ProgressPanel.IfAlive()?.RefreshVipData();
        m_Left.SetActive(Selected > 1);
        m_Right.SetActive(Selected < Vip.vipMaxLv);
        RefreshVipList();
        ShowTitle();
        ShowGift();
        OnVipGiftRedpointChange();
    }

    void RefreshVipList()
    {
        // Keeps the rows whose value at the selected level isn't 0. A lookup returns an empty
        // sequence for a missing key, so neither group needs a null check.
        var rows = VipPrivilegeInfoConfig.GetValues().Where(static row => VipPrivilegeInfoConfig.GetPrivilegeDataEx(row.id, Selected) != 0)
            .ToLookup(static row => row.important == 1);
        m_SelectVipList.Refresh();
        foreach (var (header, privileges) in ((int, IEnumerable<VipPrivilegeInfoConfig>)[])[(NewPrivilegesHeader, rows[true]),
            (OtherPrivilegesHeader, rows[false])])
        {
            // An empty group gets no header. With important rows 4 and 9 and no others, the cells
            // are header 0, then 4 and 9.
            if (!privileges.Any()) continue;
            m_SelectVipList.AddCell(ScrollerDataType.Header, header);
            foreach (var row in privileges) m_SelectVipList.AddCell(ScrollerDataType.Normal, row.id);
        }
        m_SelectVipList.Restart();
    }

    static void OnRefreshCell(ScrollerDataType type, CellView cell)
    {
        // The index is what AddCell received: a header number or a row id, depending on the kind
        // of cell.
        if (cell is VipListHeaderCell header) header.ShowUI(cell.index);
        else if (cell is VipListNormalCell line && VipPrivilegeInfoConfig.Get(cell.index) is { } row)
            line.ShowUI(row.name + CompareWithOwnLevel(row));
    }

    /// <summary>The value at the selected level. Numbers are totals, so the one of the hero's own level stands beside it.</summary>
    static string CompareWithOwnLevel(VipPrivilegeInfoConfig row)
    {
        static string Format(VipPrivilegeInfoConfig row, int level) =>
            VipPrivilegeTexts.Format(row, level, VipPrivilegeInfoConfig.GetPrivilegeDataEx(row.id, level));
        string there = Format(row, Selected);
        // With the hero at level 3 and level 5 selected, VipWin_Now gets the text for 5 first and
        // the one for 3 second. At the hero's own level both would be equal, so one stands alone.
        return there == "" || Selected == Hero.VIPLv ? there : Language.Get("VipWin_Now", there, Format(row, Hero.VIPLv));
    }

    void ShowTitle()
    {
        var title = Vip.GetVipTitle(Selected);
        m_GainTitle.SetActive(title is not null);
        if (title is not null) m_GainTitle.SetSprite(title.Image);
        m_AddFightPower.Write(Language.Get("VipWin_TitlePower", Vip.GetTitlePower(Selected)));
        var row = VIPAwardConfig.Get(Selected);
        ShowIcon(m_LeftPrivilegeIcon, row?.privilegeIcon1);
        // Kept in a local because each read of the property searches the dictionary again.
        var treasure = Treasure;
        m_Treasure.SetActive(treasure is not null);
        ShowIcon(m_TreasureIcon, treasure?.Icon);
        m_TreasureName.Write(Language.Get("VipWin_Treasure", Selected, treasure?.Name));
        // A treasure takes precedence over the second privilege icon, which is hidden even if the
        // row names one.
        ShowIcon(m_RightPrivilegeIcon, treasure is null ? row?.privilegeIcon2 : null);
        ShowIcon(m_SpecialGiftType, row?.specialGiftIcon);

        static void ShowIcon(Picture? picture, string? icon)
        {
            picture.SetActive(icon is not (null or ""));
            if (icon is not (null or "")) picture.SetSprite(icon);
        }
    }

    void ShowGift()
    {
        var gift = Vip.GetVipGift(Selected);
        if (m_Gift.IfAlive() is { } giftArea) giftArea.Active = gift is not null;
        if (gift is null) return;
        // A purchase counts only once the level is reached, so the button, the source text and the
        // bought sign exclude each other. For a hero at level 4, level 5 shows the text, and level
        // 4 shows the button or, after the purchase, the sign.
        bool reached = Hero.VIPLv >= Selected, bought = reached && gift.hasBuy;
        m_Items.ShowItems(gift.giftItems.GetAwardItem(Hero.Job) ?? []);
        m_GiftOriginalPrice.Write($"{gift.giftOldPrice}");
        m_GiftNowPrice.Write($"{gift.giftNowPrice}");
        m_BuyGift.SetActive(reached && !bought);
        m_GiftFrom.SetActive(!reached);
        m_GiftFrom.Write(Language.Get("VipWin_GiftFrom", Selected));
        if (m_HasBuySign.IfAlive() is { } sign) sign.Active = bought;
    }

    /// <summary>
    /// Updates the arrows' dots. If the selected level has the dot, the player has seen it now, so it stays off until the next day.
    /// </summary>
    void OnVipGiftRedpointChange()
    {
        // -1 and 1 light the left or right arrow, and 0 means the selected level itself. Any other
        // value turns both dots off and ends at the return below.
        int dotDirection = Vip.IsGiftRedpointActive(Selected);
        if (m_VipLeftRed.IfAlive() is { } left) left.Active = dotDirection == -1;
        if (m_VipRightRed.IfAlive() is { } right) right.Active = dotDirection == 1;
        if (dotDirection != 0) return;
        // Both marks are set before UpdateGiftRedpoint runs, so the update starts from the new
        // state.
        Vip.ResetGiftRedpoint = false;
        DayRemind.Instance.SetDayRemind(DayRemind.VIP_GIFT_REDPOINT, 1);
        Vip.UpdateGiftRedpoint();
    }
}

/// <summary>Header in the list of privileges: either new at this VIP level, or all others.</summary>
public class VipListHeaderCell : CellView
{
    Label m_PrivilegeText;

    public void ShowUI(int index) => m_PrivilegeText.Text = Language.Get(index == 0 ? "VIPTIP1" : "VIPTIP2");
}

public class VipListNormalCell : CellView
{
    Label m_PrivilegeText;

    /// <summary>
    /// Gets the finished line, name and value together; the comparison with the hero's level is
    /// made in VipWin.
    /// </summary>
    public void ShowUI(string content) => m_PrivilegeText.Text = content;
}
