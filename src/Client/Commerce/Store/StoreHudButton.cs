namespace Vexal.UI;

/// <summary>The store's button on the main screen. Once a day it shines, until the player opens the store.</summary>
public partial class StoreHudButton : HighlightedButton
{
    bool hasNewItems;

    protected override bool IsShining => hasNewItems;

    protected override void OnMainInterfaceOpened()
    {
        var store = StoreModel.Instance;
        hasNewItems |= PlayerDatas.Instance.baseData.LV >= GeneralDefine.storeTrailerLv && store.IsNewDay(store.StoreEffectRecord_Key);
    }

    protected override void Enter()
    {
        hasNewItems = false;
        ShowLight();
        base.Enter();
    }
}
