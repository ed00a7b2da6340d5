namespace Vexal.UI;

/// <summary>Data for item details: values that are inserted into descriptions, and the slots that the player wants to unlock.</summary>
public partial class ItemTipsModel : Model
{
    const int Health = 6, Attack = 7, Defence = 8, MountAttack = 82, RealmShareEffect = 84, FashionEffect = 244;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    /// <summary>By item id, the pet or mount that it unlocks.</summary>
    public Dictionary<int, PetInfoConfig> unlockPetDict { get; } = [];
    public Dictionary<int, HorseConfig> unlockMountDict { get; } = [];
    [Tunable("PetQuality", ValuesColumn = 2)] Dictionary<int, string> petAndMountQualityDict { get; set; } = [];
    [Tunable("ExpValueDes")] string expValueFormula { get; set; } = "";
    /// <summary>Equipment slots for each of the two gem types.</summary>
    [Tunable("GemType1")] public List<int> gemType1s { get; private set; } = [];
    [Tunable("GemType2")] public List<int> gemType2s { get; private set; } = [];
    /// <summary>Item types that are checked first and then open their window instead of being used directly.</summary>
    [Tunable("BagUseItem")] public List<int> jumpAndUseTypes { get; private set; } = [];
    /// <summary>How many slots to unlock, and the index of the last one among those that cost keys.</summary>
    public int OpenCount { get; private set; }
    public int Index { get; private set; }
    public PackType packType { get; private set; }

    public override void Init()
    {
        StoreModel.Instance.RefreshTCBPlayerDataEvent += RefreshOfflinePluginTime;
        TunableReader.Fill(this);
        foreach (var pet in PetInfoConfig.GetValues()) unlockPetDict.TryAdd(pet.UnLockNeedItemID, pet);
        foreach (var mount in HorseConfig.GetValues()) unlockMountDict.TryAdd(mount.UnlockItemID, mount);
    }

    /// <summary>Updates the remaining offline fighting time in the settings.</summary>
    void RefreshOfflinePluginTime(PlayerDataType type)
    {
        if (type == PlayerDataType.HappyPoint)
            HangUpSetModel.Instance.SetOfflinePluginTime((int)StoreModel.Instance.GetTCBPlayerData(type));
    }

    public void SetExtendGirdModel(int openCount, int index, PackType type) => (OpenCount, Index, packType) = (openCount, index, type);

    /// <summary>Effects of the item with their values. If an effect occurs twice, the table is wrong.</summary>
    public Dictionary<int, int>? GetItemEffectDict(int itemId) =>
        GetItemEffectsDict(itemId)?.ToDictionary(static effect => effect.Key, static effect => effect.Value[0]);

    public Dictionary<int, List<int>>? GetItemEffectsDict(int itemId)
    {
        if (ItemConfig.Get(itemId) is not { } row) return null;
        (int Effect, List<int> Values)[] slots =
        [
            (row.Effect1, [row.EffectValueA1, row.EffectValueB1, row.EffectValueC1]),
            (row.Effect2, [row.EffectValueA2, row.EffectValueB2, row.EffectValueC2]),
            (row.Effect3, [row.EffectValueA3, row.EffectValueB3, row.EffectValueC3]),
            (row.Effect4, [row.EffectValueA4, row.EffectValueB4, row.EffectValueC4]),
            (row.Effect5, [row.EffectValueA5, row.EffectValueB5, row.EffectValueC5]),
        ];
        var effects = new Dictionary<int, List<int>>();
        foreach (var (effect, values) in slots)
        {
            if (effect == 0 || effects.TryAdd(effect, values)) continue;
            DebugEx.LogErrorFormat("Item {0} has effect {1} twice", itemId, effect);
            break;
        }
        return effects;
    }

    /// <summary>Experience that the item gives at the hero's current level.</summary>
    public ulong GetAddExpValue(int timeValue, int maxExpLv)
    {
        var levelRow = PlayerLVConfig.Get(Hero.LV);
        return EvaluateExp(expValueFormula, levelRow, timeValue, PlayerLVConfig.Get(maxExpLv)?.ReExp ?? (maxExpLv <= 0 ? levelRow?.ReExp ?? 0 : 0));
    }

    /// <summary>Client and server use the same formula.</summary>
    /// <param name="level">Row for the hero's level.</param>
    /// <param name="timeValue">The item's value. The table's formula gives this many hundredths of the experience for the next level.</param>
    /// <param name="highest">Base experience of the highest level for which the item is meant.</param>
    internal static ulong EvaluateExp(string? expression, PlayerLVConfig? level, int timeValue, int highest = 0) => Equation.Calculate<ulong>(
        expression, ("PlayerReExp", level?.ReExp ?? 0), ("PlayerExp", level?.Exp ?? 0), ("MaxReExp", highest), ("TimeValue", timeValue));

    [PublicApi] public string GetQualityName(int quality) => petAndMountQualityDict.GetValueOrDefault(quality, "");

    /// <summary>Fight power that the item adds. Percentage effects are in ten-thousandths.</summary>
    public int GetFightPower(int itemId)
    {
        if (GetItemEffectDict(itemId) is not { } effects) return 0;
        var properties = new Dictionary<int, int>();
        var basics = new Dictionary<int, int> { [Attack] = 0, [Defence] = 0, [Health] = 0 };
        foreach (var (effect, value) in effects)
        {
            if (basics.ContainsKey(effect)) basics[effect] += value;
            else if (effect == MountAttack) basics[Attack] += GetShare(value, MountModel.Instance.GetAllMountAttack());
            else if (effect == RealmShareEffect)
            {
                foreach (var (attribute, amount) in GetRealmAttrDict())
                    if (basics.ContainsKey(attribute)) basics[attribute] += GetShare(value, amount);
            }
            // The value of these percentage effects depends on the hero's upgrades, so they can't be calculated here.
            else if (effect is not (83 or 85 or 88) && PlayerPropertyConfig.Has(effect)) properties[effect] = value;
        }
        foreach (var (attribute, sum) in basics) if (sum > 0) properties[attribute] = sum;
        return UIHelper.GetFightPower(properties) + (AttrFruitConfig.Get(itemId)?.FightPowerEx ?? 0);
    }

    static int GetShare(int tenThousandths, int total) => (int)MathF.Round(tenThousandths / 10000f * total);

    public Dictionary<int, int> GetRealmAttrDict()
    {
        var attributes = new Dictionary<int, int>();
        if (RealmConfig.Get(Hero.realmLevel) is not { AddAttrType: { } types, AddAttrNum: { } amounts } || types.Length != amounts.Length)
            return attributes;
        foreach (var (type, amount) in types.Zip(amounts)) if (amount > 0) attributes[type] = attributes.GetValueOrDefault(type) + amount;
        return attributes;
    }

    [PublicApi] public Dictionary<int, int> GetStrengthAttrDict() => [];

    /// <summary>Names of all items that share the use limit with this one.</summary>
    public string GetShareNumItemDes(int itemId) => !PackModel.Instance.TryGetShareNumItem(itemId, out var ids) ? ""
        : string.Join("</r>", ids.Select(ItemConfig.Get).OfType<ItemConfig>()
            .Select(static row => UIHelper.AppendColor(Math.Max(row.ItemColor, 1), row.ItemName)));

    public bool TryGetItemFashionData(int itemId, out int fashionType, out int fashionId)
    {
        (fashionType, fashionId) = (0, 0);
        if (GetItemEffectsDict(itemId)?.GetValueOrDefault(FashionEffect) is not { } dress) return false;
        (fashionType, fashionId) = (dress[0], dress[1]);
        return true;
    }
}
