namespace Vexal.UI;

/// <summary>Warns that little offline fighting time is left, and opens the item or the store entry that adds more.</summary>
public class OffLineTimeLackBehaviour : PushPanel
{
    const int OfflineTimeItemId = 952, WarningSeconds = 17999;

    ItemCell m_ItemBehaviour;
    PressButton m_Close, m_Supplement;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    public override void Init()
    {
        m_ItemBehaviour.IfAlive()?.Init(new ItemCellModel(OfflineTimeItemId));
        m_Close.SetListener(Done);
        m_Supplement.SetListener(AddTime);
        PlayerDatas.Instance.playerDataRefreshEvent += OnRefresh;
        UpdateVisibility();
    }

    public override void UnInit() => PlayerDatas.Instance.playerDataRefreshEvent -= OnRefresh;

    void OnRefresh(PlayerDataType type) { if (type is PlayerDataType.HappyPoint or PlayerDataType.LV) UpdateVisibility(); }
    void UpdateVisibility() => Owner.Active = !OffLineTimeLackModel.Instance.hasRemindOffLineTimeLack && Hero.hangTime <= WarningSeconds
        && Hero.LV >= GeneralDefine.OffLineTimeLackRemendLevelLimit;

    void AddTime()
    {
        var packs = PackModel.Instance;
        if (packs.GetItemsById(PackType.Item, OfflineTimeItemId, true)?.FirstOrDefault() is { } model) ItemTipUtility.Show(model.guid, true);
        else if (StoreConfig.GetStoreCfgByItemID(OfflineTimeItemId) is { } row) StoreModel.Instance.OnClickShopCell(row);
        Done();
    }

    void Done()
    {
        OffLineTimeLackModel.Instance.hasRemindOffLineTimeLack = true;
        Owner.Active = false;
    }
}
