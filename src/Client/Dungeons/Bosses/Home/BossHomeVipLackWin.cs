namespace Vexal.UI;

/// <summary>The floor needs a higher VIP level. Shows which one, and what it brings.</summary>
public class BossHomeVipLackWin : Window
{
    Label m_Remind, m_VipLevel;
    PressButton? m_ViewVip, m_Close;

    protected override void AddListeners()
    {
        m_ViewVip.AddListener(ViewVip);
        m_Close.AddListener(CloseClick);
    }

    protected override void OnPreOpen()
    {
        var model = BossHomeModel.Instance;
        int floor = model.selectedFloor, vipLevel = model.GetFloorVipRequirement(floor);
        m_Remind.Write(Language.Get("W_BossHomeVip4", VipModel.Instance.GetVipPreExp(vipLevel), vipLevel, Language.Get($"Num_CHS_8_{floor}"),
            VipPrivilegeConfig.GetVipPrivilegeData(VipPrivilegeType.BossHomeAwardLimit, vipLevel)));
        m_VipLevel.Write($"{vipLevel}");
    }

    void ViewVip()
    {
        if (VersionConfig.Get().isBanShu) { SysNotifyMgr.Instance.ShowTip("FuncNoOpen_VIP"); return; }
        CloseClick();
        WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.VipRechargeFunc4);
    }
}
