namespace Vexal.UI;

/// <summary>
/// Overview of all features that make the hero stronger: the strength gained from each, and those in which the player can improve something now.
/// </summary>
public class RolePromoteModel : Model, IPlayerLoginOk
{
    public enum PromoteDetailType
    {
        BetterEquip, AddPoint, EquipStrength, Mount, Pet, RuneMosaic, Gem, Wash, GodWeapon, FairyHeart, TreasurePotential, BlastFurnace,
        RolePromote, max,
    }

    const int RootsRedpointId = 10103, RunesRedpointId = 108, GuildSkillsRedpointId = 1070101, NormalElixirsRedpointId = 11003,
        FairyElixirsRedpointId = 11004;

    /// <summary>Red points of each feature. Features without red points are never suggested.</summary>
    static readonly Dictionary<PromoteDetailType, int[]> points = new()
    {
        [PromoteDetailType.AddPoint] = [RootsRedpointId], [PromoteDetailType.Mount] = [MainRedDot.RedPoint_MountPackKey], [PromoteDetailType.Pet] = [MainRedDot.RedPoint_PetKey2],
        [PromoteDetailType.RuneMosaic] = [RunesRedpointId], [PromoteDetailType.Gem] = [EquipGemModel.RootRedpointId],
        [PromoteDetailType.Wash] = [EquipTrainSet.RootRedpointId],
        [PromoteDetailType.GodWeapon] = [MagicianModel.MAGICAIN_REDPOINT], [PromoteDetailType.FairyHeart] = [GuildSkillsRedpointId],
        [PromoteDetailType.BlastFurnace] = [NormalElixirsRedpointId, FairyElixirsRedpointId],
    };
    static readonly HashSet<int> watchedRedpoints = [.. points.Values.SelectMany(static ids => ids)];

    /// <summary>Feature type → its rows, by rising hero level.</summary>
    public readonly OrderedDictionary<int, List<RoleStrongerConfig>> roleStrongerDic = [];
    /// <summary>Percentages of the recommended fight power that separate the ratings of a single feature.</summary>
    [Tunable("FightpowerUp")] public List<int> promotePercents { get; private set; } = [];
    /// <summary>Percentages of the recommended fight power that separate the ratings of the hero's total.</summary>
    [Tunable("FightpowerUp", 2)] public List<int> fightPowerPercents { get; private set; } = [];
    [Tunable("WingLV")] public Dictionary<int, int> wingLv2GenerDict { get; private set; } = [];
    public readonly Redpoint m_PromoteRedpoint = new(31);

    static T GetModel<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();

    public override void Init()
    {
        TunableReader.Fill(this);
        foreach (var row in RoleStrongerConfig.GetValues())
        {
            if (!roleStrongerDic.TryGetValue(row.funcType, out var rows)) roleStrongerDic[row.funcType] = rows = [];
            rows.Add(row);
        }
        GetModel<PackModel>().refreshItemCountEvent += OnItemChanged;
        RedpointCenter.Instance.redpointValueChangeEvent += OnRedpointChanged;
        ItemLogicUtility.Instance.GetBetterEquipEvent += OnBetterEquip;
        PlayerDatas.Instance.playerDataRefreshEvent += OnHeroDataChanged;
    }

    public void OnPlayerLoginOk() => CheckPromoteDetailEffect();

    void OnItemChanged(PackType pack, int index, int item) { if (pack is PackType.Equip or PackType.Item) CheckPromoteDetailEffect(); }
    void OnRedpointChanged(int id) { if (watchedRedpoints.Contains(id)) CheckPromoteDetailEffect(); }
    void OnBetterEquip(string guid) => CheckPromoteDetailEffect();
    void OnHeroDataChanged(PlayerDataType type) { if (type == PlayerDataType.RealmLevel) CheckPromoteDetailEffect(); }

    /// <summary>Returns whether the player can improve something in this feature now.</summary>
    public bool GetPromoteDetailShow(int type) => (PromoteDetailType)type switch
    {
        PromoteDetailType.BetterEquip => ItemLogicUtility.Instance.CheckBetterEquipByRealm().Count > 0,
        PromoteDetailType.RolePromote => true,
        var detailType => points.TryGetValue(detailType, out var ids)
            && Array.Exists(ids, static id => RedpointCenter.Instance.GetRedpointState(id) == RedPointState.Simple),
    };

    public void CheckPromoteDetailEffect() =>
        m_PromoteRedpoint.IsOn = Enumerable.Range(0, (int)PromoteDetailType.RolePromote).Any(GetPromoteDetailShow);

    public List<RoleStrongerConfig>? GetStrongerConfigs(int funcType) => roleStrongerDic.GetValueOrDefault(funcType);
    /// <summary>Row for the hero's level. Above the highest level, the last row applies.</summary>
    public RoleStrongerConfig? GetPresentRoleStronger(int funcType) =>
        GetStrongerConfigs(funcType) is { } rows ? rows.Find(static row => row.LV > PlayerDatas.Instance.baseData.LV) ?? rows[^1] : null;

    public int GetPromoteState(int percent) =>
        promotePercents.FindIndex(threshold => threshold >= percent) is >= 0 and var state ? state : promotePercents.Count - 1;

    [PublicApi] public int GetEquipCnt(int color, int starlv, int lv) => (GetModel<PackModel>().GetItems(PackType.Equip, default) ?? [])
        .Count(worn => worn.config is { } row && row.LV >= lv && (row.ItemColor > color || row.ItemColor == color && row.StarLevel >= starlv));

    [PublicApi] public int GetMountCnt(int itemColor, int lv) => GetModel<MountModel>()._DicHorse
        .Count(mount => mount.Value.Lv >= lv && ItemConfig.Get(HorseConfig.Get(mount.Key)?.ItemID ?? 0)?.ItemColor >= itemColor);

    /// <summary>Sum of the levels of all the hero's mounts.</summary>
    public int GetMountTotallv() => GetModel<MountModel>()._DicHorse.Values.Sum(static mount => mount.Lv);
    [PublicApi] public int GetPetCnt(int lv) => GetModel<PetModel>()._DicPetBack.Values.Count(pet => pet.PetClass >= lv);

    [PublicApi] public int GetBlastFurnaceDragUseCount(int lv) => GetModel<PackModel>().makeDruglist.Where(drug => ItemConfig.Get(drug.ID)?.LV == lv)
        .Sum(static drug => GetModel<PackModel>().GetItemTotalUsedTimes(drug.ID));
}
