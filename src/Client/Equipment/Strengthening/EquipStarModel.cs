namespace Vexal.UI;

/// <summary>
/// Stars of the equipment slots. A slot keeps its stars when the hero changes the piece, but each piece has a maximum of stars that count.
/// </summary>
public partial class EquipStarModel : Model, IBeforePlayerDataInitialize, ISwitchAccount
{
    readonly OrderedDictionary<int, EquipSetStar> equipStars = [];
    readonly Redpoint redpoint = new(MainRedDot.RedPoint_key1, EquipSetStar.RootRedpointId);

    static PackModel Packs => PackModel.Instance;
    static EquipModel Sets => EquipModel.Instance;

    public OrderedDictionary<int, EquipSetStar> EquipStars => equipStars;

    /// <summary>Raised when stars have changed. Gem sockets, training, suit bonuses, the next realm and the guild's exchange depend on them.</summary>
    public event Action? starLevelRefresh;

    public override void Init()
    {
        foreach (int level in EquipStarConfig.GetValues().Select(static row => row.Level).Distinct()) equipStars.Add(level, new(level));
        Packs.refreshItemCountEvent += OnItemCountRefresh;
        DTC0721_tagMakeItemAnswer.MakeItemAnswerEvent += OnMakeAnswer;
        logicUpdate.Start(CheckRedpoints);
    }

    public override void UnInit()
    {
        Packs.refreshItemCountEvent -= OnItemCountRefresh;
        DTC0721_tagMakeItemAnswer.MakeItemAnswerEvent -= OnMakeAnswer;
        logicUpdate.Destroy();
    }

    public void OnBeforePlayerDataInitialize() { foreach (var set in equipStars.Values) set.ResetStarLevel(); }
    public void OnSwitchAccount() => autoBuy.value = AutoBuyOff;

    /// <param name="position">Equipment level and slot.</param>
    public int GetStarLevel(Int2 position) => equipStars.GetValueOrDefault(position.x)?.GetEquipStarLevel(position.y) ?? 0;
    public int GetTotalStarLevel(int level) => equipStars.GetValueOrDefault(level)?.GetTotalStarLevel() ?? 0;
    /// <summary>Highest number of stars that count for the piece in the slot; 0 for an empty slot.</summary>
    public int GetEquipPositionMaxStarLevel(Int2 position) => GetWornItem(position)?.config is { } row ? GetMaxStarLevel(row.ItemColor, row.LV) : 0;
    /// <summary>Stars of the slot, limited by the piece in it.</summary>
    public int GetEquipStarLevel(Int2 position) => Math.Min(GetStarLevel(position), GetEquipPositionMaxStarLevel(position));
    /// <summary>Sum of the stars that count, over all sets.</summary>
    public int WornStars => equipStars.Keys.Sum(level => EquipModel.realmEquipTypes.Sum(place => GetEquipStarLevel(new(level, place))));
    static ItemModel? GetWornItem(Int2 position) => Packs.GetItemByGuid(Sets.GetEquip(position));

    public static int GetMaxStarLevel(int quality, int level) =>
        GeneralDefine.equipStarLimit.GetValueOrDefault(quality)?.GetValueOrDefault(level) ?? 0;
    /// <summary>The highest maximum among all qualities.</summary>
    public static int GetMaxStarLevel(int level) =>
        GeneralDefine.equipStarLimit.Values.Select(levels => levels.GetValueOrDefault(level)).DefaultIfEmpty().Max();

    public void UpdateStarLevels(HA3B1_tagMCEquipPartStarInfo record)
    {
        int before = GetEquipStarLevel(Selected);
        foreach (var info in record.InfoList ?? [])
        {
            var position = EquipSet.ServerPlaceToClientPlace(info.EquipPackIndex);
            equipStars.GetValueOrDefault(position.x)?.UpdateEquipStarLevel(position.y, info.Star);
        }
        RefreshSelected(before);
        redpointDirty = true;
        Signals.RaiseEach(starLevelRefresh);
    }
}
