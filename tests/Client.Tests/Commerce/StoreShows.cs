using Vexal.UI;

namespace Client.Tests.Commerce;

/// <summary>Some jade has just been bought.</summary>
sealed class BuySuccessWinShow : WindowShow
{
    public override void Open(string window)
    {
        BuySuccessModel.Instance.SetBuySuccessModel(3022, 3);
        WindowCenter.Instance.Open(window);
    }
}
