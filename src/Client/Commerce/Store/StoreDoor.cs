namespace Vexal.UI;

/// <summary>The store's button. Once a day it shines, because the pedlar has come.</summary>
public partial class StoreDoor : HudDoor
{
    [Kept] UIEffect? shine;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        var store = StoreModel.Instance;
        if (PlayerDatas.Instance.baseData.LV >= GeneralDefine.storeTrailerLv && store.IsNewDay(store.StoreEffectRecord_Key)) shine.Live()?.Play();
    }

    protected override void Enter()
    {
        shine.Live()?.Stop();
        base.Enter();
    }
}
