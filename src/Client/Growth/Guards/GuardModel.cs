using System.Collections;

namespace Vexal.UI;

/// <summary>
/// Settings for guards. Also creates the hero's guard at login, and reminds the player in the Turning Grove dungeon to put on a useful guard.
/// </summary>
public partial class GuardModel : Model, IAfterPlayerDataInitialize, IPlayerLoginOk
{
    const int GuardEquipPlace = 14;
    const float CheckDelaySeconds = 0.5f;

    /// <summary>Guard items that are useful in the Turning Grove dungeon, lowest id first.</summary>
    [Tunable("XjmjGuardian")] List<int> fairyLandGuardItems { get; set; } = [];

    /// <summary>Whether to show the reminder. The item is the guard that it offers.</summary>
    public bool fairyLandGuard { get; set; }
    public ItemModel? fairyLandItemModel { get; set; }
    public event Action? onDungeonEquipGuardEvent;

    /// <summary>Movement speed while picking up items, and on the way to the place where the owner died.</summary>
    [Tunable("GuardianSpeed")] public float speed { get; set; }
    /// <summary>Animation speed for finishing an interrupted dance.</summary>
    [Tunable("GuardianSpeed", 2)] public float stopAnimationSpeed { get; set; }
    /// <summary>Speed of the effects that fly from picked-up items to the guard.</summary>
    [Tunable("GuardianSpeed", 3)] public float pickUpSfxSpeed { get; set; }
    /// <summary>Squared distances within which the guard notices drops, and within which it picks them up.</summary>
    [Tunable("GuardianPickupRange")] public float pickUpViewRange { get; set; }
    [Tunable("GuardianPickupRange", 2)] public float pickUpAreaRange { get; set; }
    /// <summary>Distances to the owner: beyond traceRange the guard follows, beyond resetDistance it teleports.</summary>
    [Tunable("GuardianTraceRange")] public float traceRange { get; set; }
    [Tunable("GuardianTraceRange", 2)] public float resetDistance { get; set; }
    /// <summary>Distance to the owner at which the guard stops following.</summary>
    [Tunable("GuardianImpendRange")] public float impendRange { get; set; }
    /// <summary>Shortest and longest idle time in seconds before a dance.</summary>
    [Tunable("GuardianRandomIdle")] public float idleTimeMin { get; set; }
    [Tunable("GuardianRandomIdle", 2)] public float idleTimeMax { get; set; }
    /// <summary>Height of the guard above its owner's position.</summary>
    [Tunable("GuardianHigh")] public float height { get; set; }

    static PackModel Packs => PackModel.Instance;
    static ItemModel? WornGuard => Packs.GetItemByIndex(PackType.Equip, EquipSet.ClientPlaceToServerPlace(new(0, GuardEquipPlace)));

    public override void Init()
    {
        TunableReader.Fill(this);
        fairyLandGuardItems.Sort(Compare);
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        Packs.refreshItemCountEvent += RefreshItemCountAct;
        KnapsackTimeCDMgr.Instance.RefreshItemOverdueTimeAct += RefreshItemOverdueTimeAct;
    }

    public int Compare(int x, int y) => x.CompareTo(y);

    public void OnAfterPlayerDataInitialize() { }

    public void OnPlayerLoginOk()
    {
        VexalGame.Instance.StartRoutine(CreateGuard());

        static IEnumerator CreateGuard()
        {
            yield return null;
            if (PlayerDatas.Instance.hero is { } hero && WornGuard is { itemInfo: not null } guard) hero.SwitchGuard(guard.itemId);
        }
    }

    void OnStageLoadFinish()
    {
        if (DungeonModel.Instance.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID) != MapIds.FairyLand) return;
        VexalGame.Instance.StartRoutine(Check());

        IEnumerator Check()
        {
            yield return Waits.Seconds(CheckDelaySeconds);
            CheckFairyLandGuard();
        }
    }

    /// <summary>Offers the first useful guard in the pack that hasn't expired. There is no reminder if the hero already wears a useful one.</summary>
    public void CheckFairyLandGuard()
    {
        fairyLandGuard = false;
        if (WornGuard is not { } worn || !fairyLandGuardItems.Contains((int)worn.itemId))
            foreach (int id in fairyLandGuardItems)
                if (Packs.GetItemsById(PackType.Item, id, true)?.Find(static one => !ItemLogicUtility.Instance.IsOverdue(one.guid)) is { } found)
                {
                    (fairyLandGuard, fairyLandItemModel) = (true, found);
                    break;
                }
        Signals.RaiseEach(onDungeonEquipGuardEvent);
    }

    void RefreshItemCountAct(PackType type, int index, int itemId)
    {
        if (fairyLandGuard && (type == PackType.Equip || fairyLandGuardItems.Contains(itemId))) CheckFairyLandGuard();
    }

    void RefreshItemOverdueTimeAct(string guid)
    {
        if (fairyLandGuard && fairyLandItemModel is { } offered && Packs.GetItemByGuid(guid) is { } item && item.itemId == offered.itemId)
            CheckFairyLandGuard();
    }
}
