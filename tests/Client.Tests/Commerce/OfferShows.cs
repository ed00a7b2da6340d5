using Vexal.UI;

namespace Client.Tests.Commerce;

/// <summary>The breakfast parcel.</summary>
sealed class RechargeBoxWinShow : WindowShow
{
    public override void Open(string window) => ModelCenter.Instance.GetModel<VipModel>().ShowRechargeBox(7);
}

/// <summary>The same parcel, about to be paid.</summary>
sealed class PracticePaymentWinShow : WindowShow
{
    public override void Open(string window) => PracticePaymentWin.Ask("Practice: the breakfast parcel", 1, "practice_7", static _ => { });
}
