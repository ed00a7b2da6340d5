namespace Vexal.UI;

/// <summary>The hero lacks diamonds for what he wants. This says so, and where some can be had.</summary>
public class RechargeTipWin : Window
{
    PressButton? _Btn_Recharge;

    /// <summary>The window with all that is sold is open already; it turns to that tab.</summary>
    public static event Action? JumpVipPanel;

    protected override void AddListeners() => _Btn_Recharge.AddListener(RechargeButton);

    void RechargeButton()
    {
        if (VersionConfig.Get().isBanShu) { SysNotifyMgr.Instance.ShowTip("FuncNoOpen_VIP"); return; }
        bool open = WindowCenter.Instance.IsOpen<VipRechargeWin>();
        CloseImmediately();
        if (open) Signals.RaiseEach(JumpVipPanel); else WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.VipRechargeFunc1);
    }
}
