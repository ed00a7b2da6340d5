namespace Vexal.UI;

/// <summary>Says that the hero's VIP status has expired, with a button to renew it.</summary>
public class VipOverdueWin : Window
{
    PressButton? closeBtn, renewalBtn;
    Label? vipDesText;
    /// <summary>The notice that has led here. Another one may arrive while the window is open.</summary>
    ItemOverdueModel.OverdueItem notice;

    protected override void BindController()
    {
        closeBtn.AddListener(() => CloseImmediately());
        renewalBtn.AddListener(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.VipRechargeFunc4));
    }

    protected override void OnPreOpen()
    {
        notice = ItemOverdueModel.Instance.currentShowItem;
        vipDesText.Write(Language.Get("VipExperience3"));
    }

    protected override void OnPreClose() { if (notice != default) ItemOverdueModel.Instance.ReportConfirmUseItem(notice); }
}
