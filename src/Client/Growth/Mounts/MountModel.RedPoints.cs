using Vexal.UI;

// Red points for feeding, for using attribute stones, and for unlocking mounts.
public partial class MountModel
{
    const int RedPoint_HuaxingID = 105010, RedPoint_DanID = 105011, Redpoint_key2 = 105010001;

    public readonly Dictionary<int, Redpoint> DeblockingRedPoint = [];
    public readonly Redpoint RedPoint_Dan = new(MainRedDot.RedPoint_MountPackKey, RedPoint_DanID),
        redPointStre2 = new(MainRedDot.RedPoint_MountPackKey, Redpoint_key2);

    void CreateRedPoints()
    {
        _ = new Redpoint(MainRedDot.RedPoint_MountPackKey, RedPoint_HuaxingID);
        foreach (int skin in MountSkinActive.Keys) DeblockingRedPoint[skin] = new(RedPoint_HuaxingID, RedPoint_HuaxingID * 10 + skin);
    }

    static bool IsOpen => FuncOpen.Instance.IsFuncOpen(RidingFuncId);

    void RefreshRedPoints()
    {
        RefreshFeedPoint();
        RefreshSkinPoints();
        RefreshStonePoint();
    }

    void RefreshFeedPoint() =>
        RedPoint_Dan.IsOn = IsOpen && GetTrainCount() is > 0 and var batch && Packs.GetItemCountByID(PackType.Item, horseUpItemId, true) >= batch;

    void RefreshSkinPoints()
    {
        foreach (var (skin, point) in DeblockingRedPoint) point.IsOn = IsOpen && !isMountSkinActiveByID(skin) && CanUnlock(skin);
    }

    /// <summary>
    /// Returns whether the pack holds enough items to unlock a mount. The parameter is the mount's id in <see cref="HorseSkinPlusConfig"/>.
    /// </summary>
    internal static bool CanUnlock(int skin) => HorseConfig.Get(HorseSkinPlusConfig.Get(skin)?.HorseID ?? 0) is { UnlockItemCnt: > 0 } mount
        && Packs.GetItemCountByID(PackType.Item, mount.UnlockItemID) >= mount.UnlockItemCnt;

    void RefreshStonePoint() => redPointStre2.IsOn = IsOpen && _DicMountItem.Any(CanUseStone);

    internal static bool CanUseStone(KeyValuePair<int, int> stone) =>
        AttrFruitConfig.Get(stone.Key) is { } row && stone.Value < row.basicUseLimit && Packs.GetItemCountByID(PackType.Item, stone.Key) > 0;

    /// <summary>Returns whether the item is still useful for any mount.</summary>
    public bool IsHint(HorseEnum horseEnum, int id) => horseEnum switch
    {
        HorseEnum.HorseStone => _DicMountItem.TryGetValue(id, out int eaten) && eaten < (AttrFruitConfig.Get(id)?.basicUseLimit ?? 0),
        HorseEnum.HorseDebris => HorseConfig.GetValues().Exists(mount => mount.UnlockItemID == id && !IsHorseUnlock(mount.HorseID)),
        HorseEnum.HorseDan => GetTrainCount() > 0 || _DicHorse.Keys.Any(mount => !IsHorseMaxLevel(mount)),
        _ => true,
    };

    /// <summary>Priority of the mount page: 2 if a mount can be unlocked, 1 for any other red point, 0 for none.</summary>
    public int IsHorsePanelState() => DeblockingRedPoint.Values.Any(static point => point.state == RedPointState.Simple) ? 2
        : RedpointCenter.Instance.GetRedpointState(MainRedDot.RedPoint_MountPackKey) != RedPointState.None ? 1 : 0;
}
