using System.Collections;

namespace Vexal.UI;

/// <summary>
/// What guards are like: how far they see, how fast they run. It calls the hero's own at login, and reminds him in the Turning MapIds.TurningGrove when
/// he has left one in his bag.
/// </summary>
public partial class GuardModel : Model, IAfterPlayerDataInitialize, IPlayerLoginOk
{
    const int GuardPlace = 14;
    const float AfterArrival = 0.5f;

    /// <summary>Guards who are of use in the grove, lowest first.</summary>
    [Tunable("XjmjGuardian")] List<int> fairyLandGuardItems { get; set; } = [];

    /// <summary>Here a guard would help, and the hero has one in his bag.</summary>
    public bool fairyLandGuard { get; set; }
    public ItemModel? fairyLandItemModel { get; set; }
    public event Action? onDungeonEquipGuardEvent;

    /// <summary>On his ways to finds, and to where his master fell.</summary>
    [Tunable("GuardianSpeed")] public float speed { get; set; }
    /// <summary>Of a dance that he breaks off.</summary>
    [Tunable("GuardianSpeed", 2)] public float stopAnimationSpeed { get; set; }
    /// <summary>Of the lights that fly to him from what he picks up.</summary>
    [Tunable("GuardianSpeed", 3)] public float pickUpSfxSpeed { get; set; }
    /// <summary>Squared: how far he sees finds, and from how far he takes them.</summary>
    [Tunable("GuardianPickupRange")] public float pickUpViewRange { get; set; }
    [Tunable("GuardianPickupRange", 2)] public float pickUpAreaRange { get; set; }
    /// <summary>So far his master may go before he runs after him, and before he is simply there.</summary>
    [Tunable("GuardianTraceRange")] public float traceRange { get; set; }
    [Tunable("GuardianTraceRange", 2)] public float resetDistance { get; set; }
    /// <summary>So near he stops.</summary>
    [Tunable("GuardianImpendRange")] public float impendRange { get; set; }
    /// <summary>Seconds until he dances.</summary>
    [Tunable("GuardianRandomIdle")] public float idleTimeMin { get; set; }
    [Tunable("GuardianRandomIdle", 2)] public float idleTimeMax { get; set; }
    /// <summary>Above his master's feet.</summary>
    [Tunable("GuardianHigh")] public float height { get; set; }

    static PackModel Packs => PackModel.Instance;
    static ItemModel? Worn => Packs.GetItemByIndex(PackType.Equip, EquipSet.ClientPlaceToServerPlace(new(0, GuardPlace)));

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
        VexalGame.Instance.StartRoutine(Call());

        static IEnumerator Call()
        {
            yield return null;
            if (PlayerDatas.Instance.hero is { } hero && Worn is { itemInfo: not null } guard) hero.SwitchGuard(guard.itemId);
        }
    }

    void OnStageLoadFinish()
    {
        if (DungeonModel.Instance.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID) != MapIds.TurningGrove) return;
        VexalGame.Instance.StartRoutine(Check());

        IEnumerator Check()
        {
            yield return Waits.Seconds(AfterArrival);
            CheckFairyLandGuard();
        }
    }

    /// <summary>Whoever wears one of them needs no reminder; else the first in his bag that still lives is offered.</summary>
    public void CheckFairyLandGuard()
    {
        fairyLandGuard = false;
        if (Worn is not { } worn || !fairyLandGuardItems.Contains((int)worn.itemId))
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
        if (fairyLandGuard && fairyLandItemModel is { } offered && Packs.GetItemByGuid(guid) is { } item && item.itemId == offered.itemId) CheckFairyLandGuard();
    }
}
