/*
 * Hosts sub windows behind tab buttons: choosing a tab runs Show, which closes the sub windows,
 * opens the tab's window by name and records the tab in presentWinType and functionOrder. Requests
 * from the model and from RechargeTipWin don't call Show; they trigger the tab's button through
 * m_Group. Both subscriptions last from OnPreOpen to OnPreClose.
 */
namespace Vexal.UI;

/// <summary>Window with two tabs: the shop and the VIP levels.</summary>
public class VipRechargeWin : OneLevelWin
{
    VipModel.VipWinType presentWinType = VipModel.VipWinType.Vip;

    static VipModel Vip => VipModel.Instance;

    protected override void AddListeners()
    {
        base.AddListeners();
        m_Close.SetListener(OnClose);
        SetFunctionListener((int)VipModel.VipWinType.Pay, () => Show(VipModel.VipWinType.Pay, "RechargeWin"));
        SetFunctionListener((int)VipModel.VipWinType.Vip, () => Show(VipModel.VipWinType.Vip, "VipWin"));
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        CloseSubWindows();
        Vip.OnVipOpenPayWinEvent += OnVipWinOpenEvnet;
        RechargeTipWin.JumpVipPanel += ShowShop;
    }

    protected override void OnPreClose()
    {
        base.OnPreClose();
        // Both events outlast one opening of this window, so a handler left on them would run
        // twice after the next.
        Vip.OnVipOpenPayWinEvent -= OnVipWinOpenEvnet;
        RechargeTipWin.JumpVipPanel -= ShowShop;
    }

    protected override void OnAfterClose()
    {
        base.OnAfterClose();
        MainInterfaceWin.Reopen();
    }

    void Show(VipModel.VipWinType tab, string window)
    {
        CloseSubWindows();
        WindowCenter.Instance.Open(window);
        presentWinType = tab;
        functionOrder = (int)tab;
    }

    /// <summary>If a new treasure is about to be shown, the windows from which the player came don't open again.</summary>
    void OnClose()
    {
        if (TreasureModel.Instance.newGotTreasureId != 0) WindowJumpMgr.Instance.ClearJumpData();
        CloseImmediately();
    }

    /// <summary>
    /// Does nothing when the requested tab is already showing, so its window isn't closed and
    /// opened again.
    /// </summary>
    void OnVipWinOpenEvnet() { if (Vip.vipWinType != presentWinType) m_Group.IfAlive()?.TriggerByOrder((int)Vip.vipWinType); }
    void ShowShop() => m_Group.IfAlive()?.TriggerByOrder((int)VipModel.VipWinType.Pay);
}
