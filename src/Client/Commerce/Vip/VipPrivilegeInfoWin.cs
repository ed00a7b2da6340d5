namespace Vexal.UI;

/// <summary>Table of all privileges at all VIP levels.</summary>
public class VipPrivilegeInfoWin : Window
{
    /// <summary>Column headers. A press opens the description of that VIP level.</summary>
    PressButton[] m_VipLevels = [];
    ScrollerController m_Privileges;

    protected override void AddListeners()
    {
        m_Privileges.OnRefreshCell += static (_, cell) => (cell as VipPrivilegeBehaviour)?.Display(cell.index);
    }

    protected override void OnPreOpen()
    {
        int highest = VipModel.Instance.vipMaxLv;
        for (int level = 0; level < m_VipLevels.Length; level++)
        {
            int selectedLevel = level;
            m_VipLevels[level].SetActive(level <= highest);
            m_VipLevels[level].Owner.FindBelow<Label>(true).Write($"{level}");
            m_VipLevels[level].SetListener(() => ShowLevel(selectedLevel));
        }
        m_Privileges.Refresh();
        foreach (var row in VipPrivilegeInfoConfig.GetValues()) m_Privileges.AddCell(ScrollerDataType.Normal, row.id);
        m_Privileges.Restart();
    }

    static void ShowLevel(int selectedLevel)
    {
        VipPrivilegeWin.selectVipLevel = selectedLevel;
        WindowCenter.Instance.Open<VipPrivilegeWin>();
    }
}

/// <summary>One privilege, with its value at each VIP level.</summary>
public class VipPrivilegeBehaviour : CellView
{
    Label m_Title;
    VipPrivilegeWidget[] m_VipPrivileges = [];

    public void Display(int id)
    {
        m_Title.Text = VipPrivilegeInfoConfig.Get(id)?.name.TrimEnd(' ', ':') ?? "";
        int highest = VipModel.Instance.vipMaxLv;
        for (int level = 0; level < m_VipPrivileges.Length; level++)
        {
            m_VipPrivileges[level].SetActive(level <= highest);
            if (level <= highest) m_VipPrivileges[level].Display(id, level);
        }
    }
}

/// <summary>The value of a privilege at one VIP level: a check mark, a dash or a text.</summary>
public class VipPrivilegeWidget : Component
{
    Picture m_Symbol, m_NullSymbol;
    Label m_Description;

    public void Display(int id, int level)
    {
        if (VipPrivilegeInfoConfig.Get(id) is not { } row) return;
        int value = VipPrivilegeInfoConfig.GetPrivilegeData(id, level);
        bool missing = VipPrivilegeTexts.IsMissing(row, level, value);
        m_Description.Text = missing ? "" : VipPrivilegeTexts.Format(row, level, value);
        m_NullSymbol.SetActive(missing);
        m_Symbol.SetActive(!missing && m_Description.Text == "");
    }
}
