using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>
/// Equipment that a realm requires in each of the eight slots of a set: a number of stars, and either suit equipment or a minimum quality.
/// </summary>
public readonly record struct RealmLevelUpEquipCondition(int level, int starLevel, bool isSuit, int itemColor)
{
    internal const int SlotCount = 8;

    public bool IsMetBy(ItemConfig? piece, int stars) =>
        piece is not null && stars >= starLevel && (isSuit ? piece.SuiteiD > 0 : piece.ItemColor >= itemColor);

    public static bool TryRead(RealmConfig? realm, out RealmLevelUpEquipCondition condition)
    {
        condition = default;
        if (RecordReading.TryParse(realm?.EquipCondition) is not JArray { Count: >= 4 } cells) return false;
        condition = new((int)cells[0], (int)cells[1], (int)cells[2] == 1, (int)cells[3]);
        return true;
    }
}

/// <summary>The hero's realm, the conditions for the next one, and the experience pool.</summary>
public partial class RealmModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk, IMapInitOk
{
    public const int Function = FuncIds.Realms;
    /// <summary>Reasons why the hero cannot rise to the next realm.</summary>
    public const int Highest = 1, LevelTooLow = 2, BossNotDefeated = 3, EquipInsufficient = 4;

    public readonly Redpoint levelUpRedpoint = new(RealmPoint, 11401);
    const int RealmPoint = 114;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    /// <summary>Whether the boss of the current realm is defeated.</summary>
    public bool isBossPass { get; private set; }
    /// <summary>
    /// Whether the realm feature was open at the last check. Null until login is complete, so that the opening isn't celebrated at each login.
    /// </summary>
    bool? wasOpen;
    public int realmMaxLevel => RealmConfig.GetValues().Select(static realm => realm.Lv).DefaultIfEmpty().Max();

    public override void Init()
    {
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
        PackModel.Instance.refreshItemCountEvent += OnItemCountRefresh;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChange;
        EquipModel.starModel.starLevelRefresh += UpdateRedpoint;
        TimeMgr.Instance.OnDayEvent += CheckPool;
    }

    public override void UnInit()
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
        PackModel.Instance.refreshItemCountEvent -= OnItemCountRefresh;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFuncStateChange;
        EquipModel.starModel.starLevelRefresh -= UpdateRedpoint;
        TimeMgr.Instance.OnDayEvent -= CheckPool;
    }

    public void OnBeforePlayerDataInitialize()
    {
        (isBossPass, wasOpen) = (false, null);
        ResetPool();
    }

    public void OnPlayerLoginOk()
    {
        wasOpen = FuncOpen.Instance.IsFuncOpen(Function);
        UpdateRedpoint();
        CheckPool();
    }

    /// <summary>Shows the reminder for a full pool after the player has left a dungeon.</summary>
    public void OnMapInitOk() => CheckPool();

    public void ReceivePackage(HA311_tagMCSyncRealmInfo record)
    {
        isBossPass = record.IsPass == 1;
        UpdateRedpoint();
    }

    /// <summary>Number and name of the realm to which a set of equipment belongs. The bag and the forge call the set by them.</summary>
    public static string GetGearName(int equipLevel) => UIHelper.GetNumberedRealm(EquipModel.Instance.GetEquipSet(equipLevel)?.realm ?? -1);

    /// <summary>Numbers the stages, starting with 1. Each stage contains several realms.</summary>
    public int GetRealmStage(int realmLevel) => RealmConfig.Get(realmLevel) is not { LvLarge: var stage } ? 0
        : RealmConfig.GetValues().Where(realm => realm.Lv > 0 && realm.LvLarge <= stage).Select(static realm => realm.LvLarge).Distinct().Count();

    public bool TryGetRealmEquipCondition(int realmLevel, out RealmLevelUpEquipCondition condition) =>
        RealmLevelUpEquipCondition.TryRead(RealmConfig.Get(realmLevel), out condition);

    /// <summary>Checks the equipment required for leaving the realm. The list holds the slots that don't meet the condition.</summary>
    public bool SatisfyEquipCondition(int realmLevel, out List<int> places)
    {
        places = [];
        if (!TryGetRealmEquipCondition(realmLevel, out var condition)) return true;
        var (set, packs) = (EquipModel.Instance, PackModel.Instance);
        for (int place = 1; place <= RealmLevelUpEquipCondition.SlotCount; place++)
        {
            var position = new Int2(condition.level, place);
            if (!condition.IsMetBy(packs.GetItemByGuid(set.GetEquip(position))?.config, EquipModel.starModel.GetEquipStarLevel(position)))
                places.Add(place);
        }
        return places.Count == 0;
    }

    /// <summary>Recommended equipment for the job, by slot.</summary>
    public bool TryGetRecommandEquips(int realmLevel, int job, out int[] ids)
    {
        ids = RecordReading.TryParse(RealmConfig.Get(realmLevel)?.RecommandEquips)?[$"{job}"] is JArray items
            ? [.. items.Select(static one => (int)one)] : [];
        return ids.Length > 0;
    }

    public bool TryLevelUp(out int error)
    {
        int realm = Hero.realmLevel;
        error = RealmConfig.Get(realm)?.CheckLevelUp(!RealmConfig.Has(realm + 1), Hero.LV, isBossPass, () => SatisfyEquipCondition(realm, out _))
            ?? Highest;
        return error == 0;
    }

    public void SendLevelUpRealm() => GameNetSystem.Instance.SendInfo(new CA523_tagCMRealmLVUp());

    void UpdateRedpoint() =>
        levelUpRedpoint.IsOn = FuncOpen.Instance.IsFuncOpen(Function) && TryLevelUp(out _);

    void OnPlayerDataRefresh(PlayerDataType type)
    {
        if (type is not (PlayerDataType.LV or PlayerDataType.RealmLevel)) return;
        UpdateRedpoint();
        CheckPool();
    }

    void OnItemCountRefresh(PackType type, int index, int itemId) { if (type == PackType.Equip) UpdateRedpoint(); }

    void OnFuncStateChange(int function)
    {
        if (function != Function) return;
        bool isOpen = FuncOpen.Instance.IsFuncOpen(Function);
        if (wasOpen == false && isOpen) PopupWindowsProcessor.Instance.Add(nameof(RealmTransitionWin));
        if (wasOpen is not null) wasOpen = isOpen;
        UpdateRedpoint();
        CheckPool();
    }
}
