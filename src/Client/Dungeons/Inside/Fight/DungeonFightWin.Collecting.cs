namespace Vexal.UI;

// In the kylin dungeon the hero collects a certain item. Each one flies to a counter when he picks it up.
public partial class DungeonFightWin
{
    DungeonItemCollect m_ItemCollect;
    /// <summary>Item to collect; 0 if there is none.</summary>
    int collectItem;

    void BeginCollecting()
    {
        int line = PlayerDatas.Instance.baseData.dungeonLineId;
        collectItem = MapId == KylinHalls && line >= 0 ? GeneralDefine.kylinHomeCollectItems.ElementAtOrDefault(line) : 0;
        m_ItemCollect.SetActive(collectItem != 0);
        if (collectItem != 0) m_ItemCollect.Init(collectItem);
        if (DataMap == KylinHalls) DropItemManager.pickUpCallBack += OnPickUp;
    }

    void EndCollecting() => DropItemManager.pickUpCallBack -= OnPickUp;

    void OnPickUp(int drop)
    {
        if (collectItem == 0 || !DropItemManager.TryGetItemIdFromInstanceId(drop, out int item) || item != collectItem) return;
        if (DropItemManager.TryGetDropPositionFromInstanceId(drop, out var position)
            && CameraController.Instance.IfAlive()?.CameraObject.IfAlive() is { } camera
            && DungeonItemCollectFlyObjectPool.Require() is { } icon)
        {
            icon.AttachTo(At);
            icon.Begin(CameraUtility.ConvertToUIPosition(camera, position), m_ItemCollect.At.Position, m_ItemCollect.OnCollect);
        }
        else m_ItemCollect.OnCollect();
        Model.specialItemCollectRecord = new(collectItem, Model.specialItemCollectRecord.count + 1);
    }
}
