using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>
/// The equipment of another player. The server sends one equipment level at a time, and the levels are kept until the window closes.
/// </summary>
public partial class OtherPlayerEquipModel : Model
{
    /// <summary>Owner of the equipment, and the view type that decides which server is asked.</summary>
    public record struct PlayerBriefInfo(int viewType, int id, int job, int realm, int vipLevel, int wing, int reikiRootEffectId, int equipLevel);
    public record struct EquipBrief(int itemId, int star);
    public record struct SuitInfo(int level, int job, Dictionary<int, int> placeStars, Dictionary<EquipSuitType, int> suitLevels);

    const int NoSuit = -1, GemHoleCount = 4;

    readonly Dictionary<int, EquipDetailsGroup> equipDetailsGroups = [];
    PlayerBriefInfo player;
    int m_SelectedLevel, requestedLevel;
    double requestTime;

    public event Action? selectedLevelChangeEvent;

    /// <summary>The equipment level that is shown, or 0 for none.</summary>
    public int selectedLevel
    {
        get => m_SelectedLevel;
        private set
        {
            if (m_SelectedLevel == value) return;
            m_SelectedLevel = value;
            Signals.RaiseEach(selectedLevelChangeEvent);
        }
    }

    public int playerId => player.id;
    public int playerJob => player.job;
    public int playerRealm => player.realm;
    public int playerVipLevel => player.vipLevel;
    public int reikiRootEffectId => player.reikiRootEffectId;
    public int equipLevel => player.equipLevel;
    EquipDetailsGroup? ShownGroup => equipDetailsGroups.GetValueOrDefault(selectedLevel);

    public void ViewPlayerEquip(PlayerBriefInfo info)
    {
        player = info;
        SelectLevel(Math.Max(1, info.equipLevel));
    }

    public void SelectLevel(int level)
    {
        (requestedLevel, requestTime) = (level, Clocks.Game);
        if (!equipDetailsGroups.ContainsKey(level)) RoleParticularModel.RequestPlayerInfo(player.id, level, player.viewType);
        else Show(level);
    }

    /// <summary>
    /// A late reply may belong to a player whose window has been closed already, or to a level that isn't selected any more.
    /// </summary>
    public void OnGetEquipDetails(HA719_tagSCPlayerEquipCacheResult record)
    {
        if (record.PlayerID != (uint)player.id || player.id == 0) return;
        equipDetailsGroups[record.EquipClassLV] = new(player.job, record.EquipClassLV, record.ItemData);
        if (record.EquipClassLV == requestedLevel && WindowCenter.Instance.IsPlayerWaitingSince(requestTime)) Show(requestedLevel);
    }

    void Show(int level)
    {
        selectedLevel = level;
        if (!WindowCenter.Instance.IsOpen<OtherPlayerEquipWin>()) WindowCenter.Instance.Open<OtherPlayerEquipWin>();
    }

    public void Clear()
    {
        selectedLevel = 0;
        player = default;
        equipDetailsGroups.Clear();
    }

    /// <summary>Key: the body slot of the piece.</summary>
    public Dictionary<int, EquipBrief>? GetEquipBriefs() => ShownGroup?.equips.Values
        .GroupBy(static piece => ItemConfig.Get(piece.itemId)!.EquipPlace)
        .ToDictionary(static same => same.Key, static same => new EquipBrief(same.Last().itemId, same.Last().star));

    public int GetFightPoint() => ShownGroup?.fightPoint ?? 0;

    public EquipModel.EquipAppearance GetEquipAppearance() => ShownGroup is not { } set ? default : new()
    {
        job = player.job, clothes = set.GetItemId(4), weapon = set.GetItemId(1), secondary = set.GetItemId(2), wings = player.wing,
        isSuit = set.GetSuitLevels()[EquipSuitType.EightSuit] > 0,
    };

    public SuitInfo GetSuitInfo() => ShownGroup is { } set ? new(selectedLevel, player.job, set.GetPlaceStars(), set.GetSuitLevels()) : default;

    public ItemTipUtility.CustomEquipInfo GetEquipInfo(int level, int place)
    {
        if (equipDetailsGroups.GetValueOrDefault(level) is not { } set || set.equips.GetValueOrDefault(place) is not { } piece) return new();
        return new()
        {
            job = player.job, itemId = piece.itemId, score = piece.score, isEquiped = true, legendProperties = piece.legendProperties,
            suitPlaces = set.GetSuitPlaces(), placeStars = set.GetPlaceStars(), suitLevels = set.GetSuitLevels(),
            strengthenLevel = piece.strengthenLevel, starLevel = piece.star, evolveLevel = piece.evolveLevel, trainProperties = piece.trainProperties,
            gemHoleActiveStates = Enumerable.Range(0, GemHoleCount)
                .ToDictionary(static hole => hole, hole => EquipGemModel.Instance.IsGemHoleOpen(hole, piece.star, player.vipLevel)),
            gems = piece.stones.Index().ToDictionary(static one => one.Index, static one => one.Item), equipSkillList = piece.equipSkillList,
        };
    }

    /// <summary>All equipped pieces of one equipment level, read from the server's text.</summary>
    public class EquipDetailsGroup
    {
        const int SuitSlotCount = 8;

        public readonly int job, level, fightPoint;
        /// <summary>Key: the slot of the piece.</summary>
        public readonly Dictionary<int, EquipDetails> equips = [];

        public EquipDetailsGroup(int job, int level, string? text)
        {
            (this.job, this.level) = (job, level);
            var json = RecordReading.Parse(UIHelper.ServerStringTrim(text)) as JObject ?? throw new FormatException("No equipment in " + text);
            foreach (var (key, value) in json)
            {
                if (!Numbers.TryRead(key, out int serverPlace) || serverPlace == 0 || value is not JObject piece) continue;
                var details = new EquipDetails(piece);
                if (ItemConfig.Has(details.itemId)) equips[EquipSet.ServerPlaceToClientPlace(serverPlace).y] = details;
            }
            fightPoint = EquipFightPower.Instance.CalculatePower(job, level, [.. equips.Values.Select(static piece => piece.FightPowerInput)]);
        }

        public int GetItemId(int place) => equips.GetValueOrDefault(place)?.itemId ?? 0;
        static bool IsSuit(EquipDetails piece) => ItemLogicUtility.Instance.IsSuitEquip(piece.itemId);
        public List<int> GetSuitPlaces() => [.. equips.Where(static one => IsSuit(one.Value)).Select(static one => one.Key)];
        public Dictionary<int, int> GetPlaceStars() =>
            equips.ToDictionary(static one => one.Key, static one => IsSuit(one.Value) ? one.Value.star : NoSuit);

        /// <summary>The star level that two, five and eight pieces of the suit have reached.</summary>
        public Dictionary<EquipSuitType, int> GetSuitLevels()
        {
            int[] stars = [.. equips.Where(static one => one.Key <= SuitSlotCount && IsSuit(one.Value)).Select(static one => one.Value.star)
                .OrderDescending()];
            return Enum.GetValues<EquipSuitType>().ToDictionary(static type => type,
                type => stars.Length >= (int)type ? stars[(int)type - 1] : NoSuit);
        }
    }

    /// <summary>An equipped piece with its upgrades.</summary>
    public class EquipDetails
    {
        const int LegendProperties = 17, LegendValues = 19, Skills = 37;

        public readonly int itemId, star, strengthenLevel, evolveLevel, trainLevel, score;
        public readonly List<int> stones = [], equipSkillList = [];
        public readonly List<Int2> trainProperties = [], legendProperties = [];

        public EquipDetails(JObject json)
        {
            itemId = Numbers.Read<int>($"{json["ItemID"]}");
            star = Number(json["Star"]);
            strengthenLevel = Number(json["PlusLV"]);
            evolveLevel = Number(json["EvolveLV"]);
            stones.AddRange((json["Stone"] as JArray ?? []).Select(Number));
            trainLevel = Number((json["Wash"] as JObject)?["LV"]);
            ReadTraining(json["Wash"] as JObject);
            var data = json["UserData"] is { } text ? ConfigParse.Analysis($"{text}") ?? [] : null;
            if (data?.GetValueOrDefault(LegendProperties) is { } ids && data.GetValueOrDefault(LegendValues) is { } values)
                legendProperties.AddRange(ids.Zip(values).Select(static one => new Int2(one.First, one.Second)));
            if (data?.GetValueOrDefault(Skills) is { } skills) equipSkillList = skills;
            score = ItemLogicUtility.Instance.GetEquipScore(itemId, data, false);
        }

        static int Number(JToken? value) => value is null ? 0 : Numbers.Read<int>($"{value}");

        /// <summary>The server only sends the first two trained attributes.</summary>
        void ReadTraining(JObject? wash)
        {
            int type = EquipTrainModel.Instance.GetTrainType(ItemConfig.Get(itemId)?.EquipPlace ?? 0);
            if (EquipWashConfig.Get(type, wash is null ? 1 : trainLevel)?.config is not { } row) return;
            var values = wash?["Value"] as JArray;
            trainProperties.AddRange([new(row.attType1, Number(values?.ElementAtOrDefault(0))),
                new(row.attType2, Number(values?.ElementAtOrDefault(1)))]);
            if (wash is null) trainProperties.Add(new(row.attType3, 0));
        }

        internal EquipFightPower.EquipInfo FightPowerInput => new()
        {
            itemId = itemId, score = score, strengthenLevel = strengthenLevel, evolveLevel = evolveLevel, starLevel = star, stones = stones,
            trainProperties = trainProperties,
        };
    }
}
