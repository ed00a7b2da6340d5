namespace Vexal.UI;

/// <summary>Says that the hero has too few diamonds, with a button that opens the shop.</summary>
public class RechargeTipWin : Window
{
    PressButton? _Btn_Recharge;

    /// <summary>Asks the VIP window, which is already open, to switch to its shop tab.</summary>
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
