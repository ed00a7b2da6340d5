using Vexal.UI;

namespace Client.Tests.Commerce;

/// <summary>The player has just bought an item.</summary>
sealed class BuySuccessWinShow : WindowShow
{
    public override void Open(string window)
    {
        BuySuccessModel.Instance.SetBuySuccessModel(3022, 3);
        WindowCenter.Instance.Open(window);
    }
}
