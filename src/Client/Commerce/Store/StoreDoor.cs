namespace Vexal.UI;

/// <summary>The store's button on the main screen. It shines once a day when the travelling merchant has new items.</summary>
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
