namespace Vexal.UI;

/// <summary>Lists what a VIP level adds to the one below.</summary>
public class VipPrivilegeWin : Window
{
    Label m_VipLevel, m_Privilege;
    ScrollArea m_Scroller;
    PressButton? m_Confirm;

    public static int selectVipLevel { get; set; } = 1;

    protected override void AddListeners() => m_Confirm.AddListener(CloseClick);

    protected override void OnPreOpen()
    {
        if (m_Scroller.IfAlive() is { } view) view.VerticalPosition = 1;
        m_VipLevel.Write(Language.Get("VipPrivilege", selectVipLevel));
        m_Privilege.Write(string.Join('\n', GetNewPrivileges(selectVipLevel)));
    }

    /// <summary>The privileges that are better than one level below, with their new values.</summary>
    static IEnumerable<string> GetNewPrivileges(int level) =>
        from row in VipPrivilegeInfoConfig.GetValues()
        let value = VipPrivilegeInfoConfig.GetPrivilegeData(row.id, level)
        where value > VipPrivilegeInfoConfig.GetPrivilegeData(row.id, level - 1)
        select row.name + VipPrivilegeTexts.Format(row, level, value);
}
