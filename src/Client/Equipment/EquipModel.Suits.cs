/// <summary>Bonus of a suit for a number of pieces, at one star tier.</summary>
public struct EquipSuitPropertyEntry
{
    public EquipSuitType type;
    /// <summary>True if enough pieces have reached the tier.</summary>
    public bool actived;
    public List<Int2> properties;
}

/// <summary>All bonuses of a suit at one star tier, and which of them the player has activated.</summary>
public struct EquipSuitProperty
{
    public int star, level, suitID;
    public EquipSuitPropertyEntry twoSuit, fiveSuit;
    /// <summary>Id of the row for eight pieces; 0 for none.</summary>
    public int eightSuitId;
    public bool eightActived, handActived2, handActived5, handActived8;
}

/// <summary>Bonuses that were reached just now, so that their effect still has to play.</summary>
public struct EquipSuitActive
{
    public int level, star;
    public bool twoActived, fiveActived, eightActived;
}

// Suits: the first eight slots of a set. Wearing two, five or eight pieces of a suit gives bonuses, which grow with their stars.
public partial class EquipModel
{
    const int BitsPerNumber = 31;
    static readonly IEnumerable<int> SuitPlaces = [.. Enumerable.Range(1, (int)EquipSuitType.EightSuit)];

    /// <summary>Slots that count for the selected star tier, and those whose effect hasn't played yet.</summary>
    public readonly LogicList<int> suitPlaces = new(), suitPlaceCollectEffects = new();
    public readonly LogicStruct<EquipSuitProperty> suitProperty = new();
    public readonly LogicStruct<EquipSuitActive> suitActive = new();
    /// <summary>Bits of the bonuses that the player has activated.</summary>
    uint[]? suitActiveState;

    readonly SeenHints showedSuitPlaceEffect = new("_showedSuitPlaceEffect"), showedSuitLevelEffect = new("_showedSuitLevelEffect"),
        remindedSuitSetAppearances = new("_reminedSuitLevelSetAppearance");

    /// <summary>Ids of hints and effects that the player has already seen, saved on the device so that each shows only once.</summary>
    sealed class SeenHints(string name)
    {
        readonly List<int> seen = [];
        string Key => $"{Hero.PlayerID}{name}";

        public void Load()
        {
            seen.Clear();
            seen.AddRange(LocalSave.GetIntArray(Key) ?? []);
        }

        public bool Has(int id) => seen.Contains(id);

        public void Add(int id)
        {
            if (Has(id)) return;
            seen.Add(id);
            LocalSave.SetIntArray(Key, [.. seen]);
        }
    }

    public void OnAfterPlayerDataInitialize()
    {
        lastVisibleSet = Hero.suitLevel;
        showedSuitPlaceEffect.Load();
        showedSuitLevelEffect.Load();
        remindedSuitSetAppearances.Load();
    }

    public bool IsSuitPlaceEffectPlayed(Int2 position) => showedSuitPlaceEffect.Has(EquipSet.ClientPlaceToServerPlace(position));
    public void RecordSuitPlaceEffectPlay(Int2 position) => showedSuitPlaceEffect.Add(EquipSet.ClientPlaceToServerPlace(position));
    /// <param name="tier">Equipment level, stars and suit type.</param>
    public bool IsSuitLevelEffectPlayed(Int3 tier) => showedSuitLevelEffect.Has(GetHintId(tier));
    public void RecordSuitLevelEffectPlay(Int3 tier) => showedSuitLevelEffect.Add(GetHintId(tier));
    static int GetHintId(Int3 tier) => tier.x * 100 + tier.y * 10 + tier.z;
    public bool IsSetAppearanceHinted(int level) => remindedSuitSetAppearances.Has(level);
    public void RecordSuitSetAppearanceHint(int level) => remindedSuitSetAppearances.Add(level);

    public bool IsDressedInSuit(Int2 position) => packModel.GetItemByGuid(GetEquip(position))?.config?.SuiteiD > 0;
    public bool IsSuitActiveByHand(int index) => suitActiveState is { } words && index / BitsPerNumber < words.Length
        && (words[index / BitsPerNumber] >> index % BitsPerNumber & 1) == 1;

    /// <summary>The star tier that this number of suit pieces has reached; -1 if fewer are worn.</summary>
    public int GetSuitLevel(int level, EquipSuitType type)
    {
        if (GetEquipSet(level) is null) return -1;
        int count = (int)type;
        var stars = SuitPlaces.Select(place => new Int2(level, place)).Where(IsDressedInSuit).Select(starModel.GetEquipStarLevel)
            .OrderDescending().ToList();
        return stars.Count < count ? -1 : Math.Min(stars[count - 1], starModel.GetTotalStarLevel(level) / count);
    }

    public EquipSuitPropertyEntry GetEquipSuitEntry(int level, int star, EquipSuitType type) => new()
    {
        type = type, actived = GetSuitLevel(level, type) >= star, properties = [.. GetSuitRow(level, star, type)?.attr ?? []],
    };

    static EquipSuitConfig? GetSuitRow(int level, int star, EquipSuitType type) =>
        EquipSuitConfig.GetConfigs(Hero.Job, level, (int)type)?.Find(row => row.star == star);
    bool IsActivated(EquipSuitConfig? tier) => tier is not null && IsSuitActiveByHand(tier.activateIndex);

    public void UpdateSuitPlaces(int level, int star)
    {
        suitPlaces.Clear();
        suitPlaceCollectEffects.Clear();
        foreach (int place in SuitPlaces)
        {
            var position = new Int2(level, place);
            if (!IsDressedInSuit(position) || starModel.GetEquipStarLevel(position) < star) continue;
            suitPlaces.Add(place);
            if (!IsSuitPlaceEffectPlayed(position)) suitPlaceCollectEffects.Add(place);
        }
    }

    public void UpdateSuitProperty(int level, int star)
    {
        var (two, five) = (GetEquipSuitEntry(level, star, EquipSuitType.TwoSuit), GetEquipSuitEntry(level, star, EquipSuitType.FiveSuit));
        bool isEightReached = GetSuitLevel(level, EquipSuitType.EightSuit) >= star;
        var eightRow = GetSuitRow(level, star, EquipSuitType.EightSuit);
        suitProperty.value = new()
        {
            star = star, level = level, suitID = EquipSuitConfig.GetConfigs(Hero.Job, level, (int)EquipSuitType.TwoSuit)?[0].suiteID ?? 0,
            twoSuit = two, fiveSuit = five, eightSuitId = eightRow?.id ?? 0, eightActived = isEightReached,
            handActived2 = IsActivated(GetSuitRow(level, star, EquipSuitType.TwoSuit)),
            handActived5 = IsActivated(GetSuitRow(level, star, EquipSuitType.FiveSuit)), handActived8 = IsActivated(eightRow),
        };
        suitActive.value = new()
        {
            level = level, star = star, twoActived = two.actived && IsNew(EquipSuitType.TwoSuit),
            fiveActived = five.actived && IsNew(EquipSuitType.FiveSuit), eightActived = isEightReached && IsNew(EquipSuitType.EightSuit),
        };

        bool IsNew(EquipSuitType type) => !IsSuitLevelEffectPlayed(new(level, star, (int)type));
    }

    public void SelectSuitStarLevel(int star)
    {
        selectedStarLevel.value = star;
        UpdateSuit();
    }
}
