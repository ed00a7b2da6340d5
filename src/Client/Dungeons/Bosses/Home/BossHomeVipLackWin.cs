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
        var inn = BossHomeModel.Instance;
        int floor = inn.selectedFloor, rank = inn.GetFloorVipRequirement(floor);
        m_Remind.Write(Language.Get("W_BossHomeVip4", VipModel.Instance.GetVipPreExp(rank), rank, Language.Get($"Num_CHS_8_{floor}"),
            VipPrivilegeConfig.GetVipPrivilegeData(VipPrivilegeType.BossHomeAwardLimit, rank)));
        m_VipLevel.Write($"{rank}");
    }

    void ViewVip()
    {
        if (VersionConfig.Get().isBanShu) { SysNotifyMgr.Instance.ShowTip("FuncNoOpen_VIP"); return; }
        CloseClick();
        WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.VipRechargeFunc4);
    }
}
