namespace Vexal.UI;

/// <summary>Attribute stones for mounts or pets: the attributes that each kind gives, the number used and the limit.</summary>
public abstract class AttributeStoneWin : Window
{
    StonePage? m_Page;

    ScrollerController? m_ScrollerController => m_Page.IfAlive()?.m_ScrollerController;

    /// <summary>Stone id → number used.</summary>
    protected abstract OrderedDictionary<int, int> tag_Item { get; }
    /// <summary>
    /// Power: function number under which the server reports the stones' fight power. Missing: notice for when an achievement asks for a stone
    /// that the player doesn't have.
    /// </summary>
    protected abstract (int Power, string Missing) PowerAndNotice { get; }
    protected abstract int PreselectedItem { get; set; }
    protected abstract void SetListening(bool on);

    static PackModel Packs => PackModel.Instance;
    static RoleParticularModel FightPowers => RoleParticularModel.Instance;
    static int GetHeldCount(int item) => Packs.GetItemCountByID(PackType.Item, item, true);
    static int GetLimit(int item) => AttrFruitConfig.Get(item)?.basicUseLimit ?? 0;

    protected override void AddListeners()
    {
        m_Page.IfAlive()?.close.AddListener(CloseClick);
        if (m_ScrollerController.IfAlive() is { } list)
            list.OnRefreshCell += (_, cell) =>
                (cell as MountStoneItem)?.Display(cell.index, tag_Item.GetValueOrDefault(cell.index), GetLimit(cell.index), GetHeldCount(cell.index));
    }

    protected override void OnPreOpen()
    {
        PowerUpdate();
        int[] sorted = [.. tag_Item.Keys.OrderByDescending(item => GetHeldCount(item) > 0 && IsBelowLimit(item)).ThenByDescending(IsBelowLimit)
            .ThenByDescending(static item => AttrFruitConfig.Get(item)?.Sort ?? 0).ThenBy(static item => item)];
        if (m_ScrollerController.IfAlive() is { } list)
        {
            list.Refresh();
            foreach (int item in sorted) list.AddCell(ScrollerDataType.Header, item);
            list.Restart();
            list.JumpIndex(Math.Max(0, Array.IndexOf(sorted, GetItemToShow(sorted))));
        }
        PreselectedItem = 0;
        SetListening(true);
        FightPowers.PowerUpdate += PowerUpdate;
        Packs.refreshItemCountEvent += OnItemChanged;
    }

    protected override void OnPreClose()
    {
        SetListening(false);
        FightPowers.PowerUpdate -= PowerUpdate;
        Packs.refreshItemCountEvent -= OnItemChanged;
    }

    bool IsBelowLimit(int item) => tag_Item.GetValueOrDefault(item) < GetLimit(item);

    /// <summary>Stone to scroll to: the one that an achievement asks for, else the one that the player clicked in the pack.</summary>
    int GetItemToShow(int[] listed)
    {
        if (SuccessConfig.Get(AchievementGoto.guideAchievementId) is not { Condition: [var stone, ..] } || !listed.Contains(stone))
            return PreselectedItem;
        if (GetHeldCount(stone) == 0) SysNotifyMgr.Instance.ShowTip(PowerAndNotice.Missing);
        return stone;
    }

    void PowerUpdate()
    {
        ulong power = FightPowers.GetFuncFightPower(PowerAndNotice.Power);
        m_Page.IfAlive()?.m_Text_Power.SetActive(power > 0);
        m_Page.IfAlive()?.m_PowerNum.Write($"+{power}");
    }

    void OnItemChanged(PackType pack, int index, int item) { if (tag_Item.ContainsKey(item)) Redraw(); }
    protected void HA339(HA339_tagMCAttrFruitEatCntList record) => Redraw();
    void Redraw() => m_ScrollerController.IfAlive()?.m_Scorller.RefreshVisible();
}

/// <summary>Page content shared by the windows for mount stones and pet stones.</summary>
public class StonePage : Component
{
    internal ScrollerController? m_ScrollerController;
    internal UIRect? m_Text_Power;
    internal Label? m_PowerNum;
    internal PressButton? close;
}

/// <summary>One kind of attribute stone.</summary>
public class MountStoneItem : CellView
{
    ItemCell? m_Item;
    Label? m_Name, PetExpNum, Some_text, ItemNum;
    SlideBar? Slider;
    PressButton? UserBtn;

    public void Display(int item, int eaten, int limit, int held)
    {
        if (ItemConfig.Get(item) is not { } row) return;
        m_Item.IfAlive()?.Init(new ItemCellModel(item));
        m_Item.IfAlive()?.button.SetListener(() => ItemTipUtility.Show(item));
        m_Name.Write(UIHelper.AppendColor(row.ItemColor, row.ItemName, true));
        PetExpNum.Write(Language.Get("Alchemy_Eaten", eaten, limit));
        if (Slider.IfAlive() is { } bar) bar.Value = limit > 0 ? MathF.Round((float)eaten / limit, 2, MidpointRounding.AwayFromZero) : 0;
        Some_text.Write(GetAttributeText(row, eaten == 0 ? 1 : eaten, eaten == 0));
        ItemNum.Write(UIHelper.AppendColor(held == 0 ? TextColType.Red : TextColType.Green, Language.Get("Companion_Held", held), true));
        UserBtn.SetActive(eaten < limit);
        if (UserBtn.IfAlive() is { } use)
        {
            use.Interactable = held > 0;
            use.Owner.FindBelow<Label>(true).Write(Language.Get("Companion_Give", Math.Clamp(held, 1, Math.Max(1, limit - eaten))));
        }
        UserBtn.SetListener(() =>
        {
            if (PackModel.Instance.GetItemByID(PackType.Item, item, true) is { } stack)
                ItemOperateUtility.Instance.UseItem(stack.guid, Math.Min(limit - eaten, stack.count), 0);
        });
    }

    /// <summary>Total attributes from the stones used, or those of a single stone if none was used yet.</summary>
    internal static string GetAttributeText(ItemConfig row, int count, bool isOne)
    {
        var attributes = row.Effects.Where(static one => one.effect != 0)
            .Select(one => $"{PlayerPropertyConfig.Get(one.effect)?.ShowName} +{PlayerPropertyConfig.GetValueDescription(one.effect, one.value * count)}");
        return Language.Get(isOne ? "Companion_Each" : "Companion_Sum", string.Join(", ", attributes));
    }
}
