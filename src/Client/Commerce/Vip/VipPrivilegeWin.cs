namespace Vexal.UI;

/// <summary>Describes the privileges of one VIP level.</summary>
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
        m_Privilege.Write(Language.Get($"VipPrivilegeDesc{selectVipLevel}"));
    }
}
