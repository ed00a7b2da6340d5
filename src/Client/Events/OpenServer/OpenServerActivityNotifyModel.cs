namespace Vexal.UI;

/// <summary>Decides which sale the card over the main screen announces. A card that the player closed or followed doesn't come back.</summary>
public class OpenServerActivityNotifyModel : Model, IBeforePlayerDataInitialize
{
    /// <summary>Sales whose card the player closed or followed since the login.</summary>
    readonly HashSet<int> closeflashSaleShops = [];

    /// <summary>Another sale may be announced, or none.</summary>
    public event Action? UpdateFlashRushToBuyEvent;

    static FlashRushToBuyModel Rush => FlashRushToBuyModel.Instance;

    /// <summary>No card comes during a guide or a duel.</summary>
    public bool ShowsFlashRushToBuy => !NewBieCenter.Instance.inGuiding && !CrossServerUtility.IsCrossServerOneVsOne()
        && Rush.CheckIsPush(out var sale) && !closeflashSaleShops.Contains(FlashRushToBuyModel.KeyOf(sale));

    public override void Init()
    {
        Rush.Changed += SetFlashRushToBuyNotify;
        NewBieCenter.Instance.guideCompletedEvent += _ => SetFlashRushToBuyNotify();
    }

    public void OnBeforePlayerDataInitialize() => closeflashSaleShops.Clear();

    public void SetFlashRushToBuyNotify() => Signals.RaiseEach(UpdateFlashRushToBuyEvent);

    /// <summary>The player has closed the card, or followed it.</summary>
    public void SetCloseFlashRushToBuyList()
    {
        if (Rush.CheckIsPush(out var sale)) closeflashSaleShops.Add(FlashRushToBuyModel.KeyOf(sale));
        SetFlashRushToBuyNotify();
    }
}
