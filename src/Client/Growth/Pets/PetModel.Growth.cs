namespace Vexal.UI;

// Feeding of pets, the attack that they add, and their red points.
public partial class PetModel
{
    const int PetAttack = 24, FirstRedpointId = 105021, Redpoint_key1 = 1050201;
    const double AnswerTimeout = 2;

    [Tunable("PetUpItem")] public int petUpgradeToolId { get; private set; }
    /// <summary>Experience from one food item.</summary>
    [Tunable("PetUpItem", 2)] public int PetDanExp { get; private set; } = 1;
    /// <summary>Pet id → class. These pets are suggested for feeding first, until they reach this class.</summary>
    [Tunable("MountPetRedDot", 2)] public Dictionary<int, int> DicDefaultPet { get; private set; } = [];
    [Tunable("PetQuality", ValuesColumn = 2)] public Dictionary<int, string> petLvNameDict { get; private set; } = [];

    /// <summary>All pets in display order.</summary>
    public List<PetInfoConfig> allPetConfigs { get; private set; } = [];
    public List<PetInfoConfig> Sortpet => allPetConfigs;
    /// <summary>Attribute stone id → number used.</summary>
    public readonly OrderedDictionary<int, int> _TagPetItem = [];
    /// <summary>Attribute stone to select when its window opens.</summary>
    public int PetStoneItemId { get; set; }
    /// <summary>Total attack of all unlocked pets.</summary>
    public int MinAtkNunber { get; private set; }
    public int MaxAtkNunber { get; private set; }

    public void PetA339(HA339_tagMCAttrFruitEatCntList record)
    {
        const int AttributeStoneType = 28;
        foreach (var eaten in record.EatCntList ?? [])
        {
            int item = (int)eaten.ItemID;
            bool known = _TagPetItem.ContainsKey(item);
            if (!known && ItemConfig.Get(item)?.Type != AttributeStoneType) continue;
            _TagPetItem[item] = eaten.EatCnt;
            if (known) Signals.RaiseEach(Event_Ha339, record);
        }
        PetStoneRed();
    }

    void GetPetMinAndMaxAttack() => MinAtkNunber = MaxAtkNunber = _DicPetBack.Sum(static pet => GetAttack(pet.Key, pet.Value.PetClass));
    internal static int GetAttack(int pet, int rank) => PetClassCostConfig.GetPetIdAndRank(pet, rank)?.AtkAdd ?? 0;

    /// <summary>Attributes of the pet at its highest class.</summary>
    public Dictionary<int, int> GetPetAttrAddDict(int petCode) =>
        PetInfoConfig.Get(petCode) is { } pet ? new() { [PetAttack] = GetAttack(petCode, pet.MaxRank) } : [];

    /// <summary>True if another feeding can be sent. It is false while the server's answer is awaited, for at most about three seconds.</summary>
    public bool Wait
    {
        get;
        set
        {
            field = value;
            if (!value) lastFeeding = Clocks.ExactReal;
        }
    } = true;
    double lastFeeding;

    void CheckAnswerTimeout() { if (!Wait && Clocks.ExactReal - lastFeeding > AnswerTimeout) Wait = true; }

    public readonly Dictionary<int, Redpoint> PetRedpoint = [], DeblockingRedPoint = [], CultivateRedPoint = [];
    public readonly Redpoint redPointStre1 = new(MainRedDot.RedPoint_PetKey2, Redpoint_key1);

    static bool IsOpen => FuncOpen.Instance.IsFuncOpen(PetFuncId);

    void CreateRedPoints()
    {
        foreach (var (index, pet) in allPetConfigs.Index())
        {
            var redpoint = PetRedpoint[pet.ID] = new(MainRedDot.RedPoint_PetKey2, FirstRedpointId + index);
            var unlockPoint = DeblockingRedPoint[pet.ID] = new(redpoint.id, redpoint.id * 10 + index + 1);
            CultivateRedPoint[pet.ID] = new(redpoint.id, unlockPoint.id * 10 + index + 1);
        }
    }

    void RefreshRedPoints()
    {
        PetStoneRed();
        PetActivateRedPoint();
        GetCultivateRedPoint();
    }

    void PetStoneRed() => redPointStre1.IsOn = IsOpen && _TagPetItem.Any(MountModel.CanUseStone);

    void PetActivateRedPoint()
    {
        foreach (var pet in allPetConfigs) DeblockingRedPoint[pet.ID].IsOn = IsOpen && !IsPetUnlock(pet.ID) && CanUnlock(pet);
    }

    internal static bool CanUnlock(PetInfoConfig? pet) =>
        pet is { UnLockNeedItemCnt: > 0 } && Packs.GetItemCountByID(PackType.Item, pet.UnLockNeedItemID) >= pet.UnLockNeedItemCnt;

    /// <summary>Number of food items needed for the next class.</summary>
    internal int GetFoodToNextClass(int pet, PetBackpack backpack)
    {
        int missingExp = (PetClassCostConfig.GetPetIdAndRank(pet, backpack.PetClass)?.UpNeedExp ?? 0) - backpack.petExp;
        return missingExp <= 0 ? 0 : (missingExp + PetDanExp - 1) / Math.Max(1, PetDanExp);
    }

    /// <summary>
    /// Lights at most one feeding point: for a pet in <see cref="DicDefaultPet"/>, else for one that will soon learn a skill, else for the one
    /// with the lowest class.
    /// </summary>
    public void GetCultivateRedPoint()
    {
        foreach (var point in CultivateRedPoint.Values) point.state = RedPointState.None;
        if (!IsOpen || _DicPetBack.Count == 0) return;
        int held = Packs.GetItemCountByID(PackType.Item, petUpgradeToolId);
        if (held > 0 && FindPetToFeed(held) is > 0 and var pet && CultivateRedPoint.TryGetValue(pet, out var redpoint))
            redpoint.state = RedPointState.Simple;
    }

    [PublicApi] public void IsRedPointCultivate() => GetCultivateRedPoint();

    int FindPetToFeed(int held)
    {
        // In the order of the table, because the order of _DicPetBack changes with the next login.
        foreach (var (petId, rank) in DicDefaultPet) if (_DicPetBack.TryGetValue(petId, out var backpack) && backpack.PetClass < rank) return petId;
        var upgradable = FilterUpgradable(allPetConfigs.Select(static pet => pet.ID))
            .Where(pet => held >= GetFoodToNextClass(pet, _DicPetBack[pet])).ToList();
        return GetRedPointPetID([.. upgradable.Where(pet => _DicPetBack[pet].PetClass < GetPetSkillMaxLv(pet))]) is > 0 and var petToFeed ? petToFeed
            : FindLowestClass(upgradable);
    }

    IEnumerable<int> FilterUpgradable(IEnumerable<int> pets) => pets.Where(pet => IsPetUnlock(pet) && !IsPetMaxLevel(pet));
    int FindLowestClass(IEnumerable<int> pets) => pets.OrderBy(pet => _DicPetBack[pet].PetClass).FirstOrDefault();

    /// <summary>Class at which the pet learns its next skill, or 0 if there is none.</summary>
    int GetSkillLvDis(int pet) => Array.Find(PetInfoConfig.Get(pet)?.SkillUnLock ?? [], rank => rank > _DicPetBack[pet].PetClass);

    /// <summary>The pet that needs the least experience to learn its next skill, or 0 for none.</summary>
    public int GetRedPointPetID(List<int> list)
    {
        int next = list.Select(GetSkillLvDis).Where(static rank => rank != 0).DefaultIfEmpty().Min();
        return next == 0 ? 0 : list.Where(pet => GetSkillLvDis(pet) == next)
            .MinBy(pet => GetTotalExp(pet, next) - GetTotalExp(pet, _DicPetBack[pet].PetClass) - _DicPetBack[pet].petExp);

        static int GetTotalExp(int pet, int rank) => PetClassCostConfig.GetPetIdAndRank(pet, rank)?.NeedExpTotal ?? 0;
    }

    /// <summary>Pet to select for feeding, or 0 if none can be upgraded.</summary>
    public int GetMinPetExp()
    {
        if (allPetConfigs.Find(pet => CultivateRedPoint[pet.ID].state == RedPointState.Simple) is { } petWithRedpoint) return petWithRedpoint.ID;
        var upgradable = FilterUpgradable(_DicPetBack.Keys).ToList();
        return GetRedPointPetID(upgradable) is > 0 and var petToFeed ? petToFeed : FindLowestClass(upgradable);
    }

    /// <summary>Priority of the pet page: 2 if a pet can be unlocked, 1 for any other red point, 0 for none.</summary>
    public int IsPetPanelRedPointState() => DeblockingRedPoint.Values.Any(static point => point.state == RedPointState.Simple) ? 2
        : RedpointCenter.Instance.GetRedpointState(MainRedDot.RedPoint_PetKey2) != RedPointState.None ? 1 : 0;

    /// <summary>Returns whether the item is still useful for any pet.</summary>
    public bool IsHint(PetEnum petEnum, int id) => petEnum switch
    {
        PetEnum.PetDan => _DicPetBack.Keys.Any(pet => !IsPetMaxLevel(pet)),
        PetEnum.PetDebris => allPetConfigs.Exists(pet => pet.UnLockNeedItemID == id && !IsPetUnlock(pet.ID)),
        PetEnum.PetStone => _TagPetItem.TryGetValue(id, out int eaten) && eaten < (AttrFruitConfig.Get(id)?.basicUseLimit ?? 0),
        _ => true,
    };
}
