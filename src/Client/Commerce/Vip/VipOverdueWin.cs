namespace Vexal.UI;

/// <summary>Says that the hero's VIP status has expired, with a button to renew it.</summary>
public class VipOverdueWin : Window
{
    PressButton? closeBtn, renewalBtn;
    Label? vipDesText;

    protected override void BindController()
    {
        closeBtn.AddListener(() => CloseImmediately());
        renewalBtn.AddListener(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.VipRechargeFunc4));
    }

    protected override void OnPreOpen() => vipDesText.Write(Language.Get("VipExperience3"));

    protected override void OnPreClose()
    {
        var ended = ItemOverdueModel.Instance;
        if (ended.currentShowItem != default) ended.ReportConfirmUseItem(ended.currentShowItem.guid);
    }
}
