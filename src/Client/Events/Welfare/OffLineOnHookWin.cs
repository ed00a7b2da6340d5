namespace Vexal.UI;

/// <summary>Shows a returning player how long his hero has fought offline, and the experience and items that he has gained.</summary>
public class OffLineOnHookWin : Window
{
    const int OrangeLine = 1, PurpleLine = 2, EatenLine = 3, GivenLine = 4;
    const int Minute = 60, Hour = 3600;
    const ulong HundredMillion = 100_000_000;

    Label m_CoentText_t, m_TimeLeft, m_CoentText_L, m_LvCoentText, m_CoentText_G;
    TreeObject m_PointTo, m_Nothing;
    ScrollerController m_ScrollerController;
    PressButton m_CloseBtn, m_KnowCloseBtn, m_OnHookSettingUpBtn;

    static OffLineOnHookModel Model => OffLineOnHookModel.Instance;
    static OffLineOnHookModel.MCTJGInfoClass Report => Model.mCTJGInfoClass;

    protected override void AddListeners()
    {
        m_CloseBtn.AddListener(Done);
        m_KnowCloseBtn.AddListener(Done);
        m_OnHookSettingUpBtn.AddListener(() =>
        {
            Done();
            WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.SystemSettingFunc1);
        });
        m_ScrollerController.OnRefreshCell += static (_, cell) => ((PickUpInformation)cell).Show(GetLine(cell.index));
    }

    void Done()
    {
        Model.IsOpenOffLineOnHookBool = false;
        CloseClick();
    }

    protected override void OnPreOpen()
    {
        int left = (int)PlayerDatas.Instance.baseData.hangTime, level = PlayerDatas.Instance.baseData.LV;
        bool hasLevelledUp = Report.PlayerLV < level;
        m_CoentText_t.Text = ToTimeText(Report.Time);
        m_TimeLeft.Text = left > 0 ? ToTimeLeftText(left) : FormatTime(0, 0);
        m_CoentText_L.Text = Language.Get("Z1024", hasLevelledUp ? Report.PlayerLV : level);
        (m_PointTo.Active, m_LvCoentText.Owner.Active) = (hasLevelledUp, hasLevelledUp);
        m_LvCoentText.Text = Language.Get("Z1024", level);
        m_CoentText_G.Text = UIHelper.ReplaceLargeNum((ulong)Report.Exp2 * HundredMillion + (ulong)Report.Exp1);
        ShowFinds();
    }

    void ShowFinds()
    {
        int[] lines = [.. new[] { (OrangeLine, Report.OrangeEquip), (PurpleLine, Report.PurpleEquip), (EatenLine, Report.EatPurpleEquip),
            (GivenLine, Report.GiveCount) }
            .Where(static one => one.Item2 != 0).Select(static one => one.Item1), .. Model.DicItem.Keys];
        m_Nothing.Active = lines.Length == 0;
        m_ScrollerController.Refresh();
        foreach (int line in lines) m_ScrollerController.AddCell(ScrollerDataType.Header, line);
        m_ScrollerController.Restart();
    }

    /// <summary>
    /// Text of a line. Lines 1 to 4 are totals of equipment: orange, purple, and two for pieces that were dismantled. Any other number is an item
    /// id.
    /// </summary>
    static (string Title, string Text, int Item) GetLine(int line) => line switch
    {
        OrangeLine => (Language.Get("PickUp_Z"), Language.Get("CraftItem", Report.OrangeEquip), 0),
        PurpleLine => (Language.Get("PickUp_Z"), Language.Get("PurpleEquipment_1", Report.PurpleEquip), 0),
        EatenLine => (Language.Get("EquipmentBreakdown_Z"), Language.Get("PurpleEquipment_2", Report.EatPurpleEquip), 0),
        GivenLine => (Language.Get("EquipmentBreakdown_Z"), Language.Get("PurpleEquipment_3", Report.GiveCount), 0),
        _ when ItemConfig.Get(line) is { } thing => (Language.Get("PickUp_Z"), UIHelper.AppendColor(thing.ItemColor,
            Language.Get("ItemsToPickUp", thing.ItemName, Model.DicItem.GetValueOrDefault(line)), true), line),
        _ => ("", "", 0),
    };

    static string FormatTime(int hours, int minutes) =>
        (hours > 0 ? TimeUtility.Hours(hours) + " " : "") + TimeUtility.Minutes(minutes);

    /// <summary>Rounds up to full minutes. It rounds before hours are split off, so that 60 minutes never appear.</summary>
    internal static string ToTimeText(int seconds)
    {
        int minutes = (int)Math.Ceiling(seconds / (double)Minute);
        return seconds <= 0 ? "" : FormatTime(minutes / Minute, minutes % Minute);
    }

    /// <summary>Time left, rounded down to full minutes.</summary>
    internal static string ToTimeLeftText(int seconds) => seconds <= 0 ? "" : FormatTime(seconds / Hour, seconds % Hour / Minute);

    protected override void OnAfterClose()
    {
        if (WindowJumpMgr.Instance.IsJumpState) return;
        WindowCenter.Instance.Open<MainInterfaceWin>();
    }
}

/// <summary>One line of the report.</summary>
public class PickUpInformation : CellView
{
    Label TitleText, CoentText;
    CommonItemBaisc m_Item;

    internal void Show((string Title, string Text, int Item) line)
    {
        (TitleText.Text, CoentText.Text) = (line.Title, line.Text);
        new[] { m_Item }.ShowItems(line.Item > 0 ? [new Item(line.Item, 1)] : []);
    }
}
