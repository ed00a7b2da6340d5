namespace Vexal.UI;

/// <summary>Settings page for auto-fight.</summary>
public class HangUpWin : Window
{
    /// <summary>Item that adds time for fights while the player is offline.</summary>
    const int m_TargetItemId = 952;
    /// <summary>Market_Text_42 is the name of quality 1.</summary>
    const int FirstQualityName = 41;

    Label _hpPercentText, _offlinePluginTimeText, m_DismantleNote, m_ReviveNote;
    SlideBar _hpPercentSlider;
    ItemCell m_ItemCell;
    PressButton m_AddTimeBtn;
    /// <summary>One switch for each value of <see cref="HangUpSetModel.HangUpAutoBoolType"/>, in the same order.</summary>
    TickBox[] _togglelist = [];

    static HangUpSetModel Settings => HangUpSetModel.Instance;
    static PackModel Bags => PackModel.Instance;

    protected override void BindController()
    {
        m_ItemCell.Init(new ItemCellModel(m_TargetItemId));
        m_ItemCell.button.SetListener(static () => ItemTipUtility.Show(m_TargetItemId));
    }

    protected override void AddListeners()
    {
        InitUI();
        _hpPercentSlider.Changed.Add(OnSliderHpPrecent);
        m_AddTimeBtn.AddListener(OnAddTimeBtnDown);
    }

    void InitUI()
    {
        (_hpPercentSlider.Minimum, _hpPercentSlider.Maximum) = (1, 99);
        _hpPercentSlider.SetWithoutNotify(Settings.GetHpSet());
        _hpPercentText.Text = $"{Numbers.Text(_hpPercentSlider.Value)}%";
        foreach (var (index, toggle) in _togglelist.Index())
        {
            var type = (HangUpSetModel.HangUpAutoBoolType)index;
            toggle.IsOn = Settings.GetBool(type);
            toggle.Changed.Add(on => Settings.SetBoolSetStr(type, on));
        }
    }

    void OnSliderHpPrecent(float value)
    {
        int percent = Numbers.RoundInt(value, Rounding.HalfEven);
        Settings.SetHpSet(percent);
        _hpPercentText.Text = $"{percent}%";
    }

    protected override void OnPreOpen()
    {
        Bags.useItemSuccessEvent += RefreshOfflinePluginTimeAndItemCount;
        Bags.refreshItemCountEvent += OnItemCountRefresh;
        m_DismantleNote.Text = GetDismantleNote();
        m_ReviveNote.Text = PlayerDeadModel.Instance.RevivalPriceNote;
    }

    /// <summary>Names the gear that the hero dismantles by himself: up to the quality that the player has selected in the bag.</summary>
    static string GetDismantleNote()
    {
        if (Bags.colorType == PackModel.EquipColorType.None) return Language.Get("HangUp_DevourNone");
        string quality = Language.Get($"Market_Text_{FirstQualityName + (int)Bags.colorType}");
        return Language.Get("HangUp_DevourNote",
            Bags.colorType == PackModel.EquipColorType.White ? quality : Language.Get("HangUp_DevourUpTo", quality));
    }

    protected override void OnActived()
    {
        base.OnActived();
        RefreshOfflinePluginTimeAndItemCount(0, m_TargetItemId);
    }

    protected override void OnPreClose()
    {
        Bags.useItemSuccessEvent -= RefreshOfflinePluginTimeAndItemCount;
        Bags.refreshItemCountEvent -= OnItemCountRefresh;
    }

    void OnItemCountRefresh(PackType pack, int index, int itemId) { if (pack == PackType.Item) RefreshOfflinePluginTimeAndItemCount(index, itemId); }

    void RefreshOfflinePluginTimeAndItemCount(int index, int itemId)
    {
        if (itemId != m_TargetItemId) return;
        _offlinePluginTimeText.Text = Language.Get("HangUp_AwayLeft",
            UIHelper.AppendColor(TextColType.DarkGreen, Settings.GetOfflinePluginTimeStr()), Language.Get("Handup1"));
        int held = Bags.GetItemCountByID(PackType.Item, m_TargetItemId);
        // Without the item, a press shows where to get it.
        m_AddTimeBtn.SetCaption(Language.Get(held < 1 ? "HangUp_MoreTime" : "HangUp_AddTime"));
        if (m_ItemCell.countText.IfAlive() is not { } count) return;
        count.SetActive(true);
        count.Text = $"{UIHelper.AppendColor(held < 1 ? TextColType.Red : TextColType.LightGreen, $"{held}")}/1";
    }

    void OnAddTimeBtnDown()
    {
        if (Bags.GetItemsById(PackType.Item, m_TargetItemId) is [var first, ..]) ItemOperateUtility.Instance.CheckUseCondition(first);
        else ItemTipUtility.Show(m_TargetItemId);
    }
}
