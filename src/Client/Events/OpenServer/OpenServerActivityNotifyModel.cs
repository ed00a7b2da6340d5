namespace Vexal.UI;

/// <summary>
/// Decides which flash sale the card on the main screen announces. After the player has closed or used a card, it doesn't come back.
/// </summary>
public class OpenServerActivityNotifyModel : Model, IBeforePlayerDataInitialize
{
    /// <summary>Sales whose card the player has closed or used since login.</summary>
    readonly HashSet<int> closeflashSaleShops = [];

    /// <summary>Raised when the card may have to change.</summary>
    public event Action? UpdateFlashRushToBuyEvent;

    static FlashRushToBuyModel SaleModel => FlashRushToBuyModel.Instance;

    /// <summary>Cards are hidden during a tutorial and during a duel.</summary>
    public bool ShouldShowFlashRushToBuy => !NewBieCenter.Instance.inGuiding && !CrossServerUtility.IsCrossServerOneVsOne()
        && SaleModel.CheckIsPush(out var sale) && !closeflashSaleShops.Contains(FlashRushToBuyModel.GetKey(sale));

    public override void Init()
    {
        SaleModel.Changed += SetFlashRushToBuyNotify;
        NewBieCenter.Instance.guideCompletedEvent += _ => SetFlashRushToBuyNotify();
    }

    public void OnBeforePlayerDataInitialize() => closeflashSaleShops.Clear();

    public void SetFlashRushToBuyNotify() => Signals.RaiseEach(UpdateFlashRushToBuyEvent);

    /// <summary>Called when the player closes or uses the card.</summary>
    public void SetCloseFlashRushToBuyList()
    {
        if (SaleModel.CheckIsPush(out var sale)) closeflashSaleShops.Add(FlashRushToBuyModel.GetKey(sale));
        SetFlashRushToBuyNotify();
    }
}
