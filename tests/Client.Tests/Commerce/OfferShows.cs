using Vexal.UI;

namespace Client.Tests.Commerce;

/// <summary>The breakfast parcel.</summary>
sealed class RechargeBoxWinShow : WindowShow
{
    public override void Open(string window) => ModelCenter.Instance.GetModel<VipModel>().ShowRechargeBox(7);
}
