/// <summary>All items that can be in a pack.</summary>
public partial class ItemConfig : TableRow<ItemConfig>
{
    public int ID, LV;
    public string ItemName;
    public int Type, EquipPlace, CanRepair, PackCount, UseLV, CanSell, CanTrade;
    public int[] JumpComposeCondi;
    public int CanDrop, CanBind, CDType, CDTime, GoldPrice, GoldPaperPrice, SilverPrice, UseTag, Effect1, EffectValueA1;
    public int EffectValueB1, EffectValueC1, Effect2, EffectValueA2, EffectValueB2, EffectValueC2, Effect3, EffectValueA3;
    public int EffectValueB3, EffectValueC3, Effect4, EffectValueA4, EffectValueB4, EffectValueC4, Effect5, EffectValueA5;
    public int EffectValueB5, EffectValueC5, AddSkill1, AddSkill2, JobLimit, RealmLimit, ItemColor, StarLevel, MaxHoleCount;
    public int CanBreak, MaxEndure, EndureReduceType, BindType, MaxSkillCnt, ExpireTime, MaxFitLV, SuiteiD;
    public string DropinstantEffName, IconKey;
    public int ChangeOrd;
    public string Description, QualityName;
    public int QualityEchoType, LimitSTR, LimitPHY, LimitPNE;
    public string Template;
    public int DropItemPattern, SellTip, BatchUse, Jump;
    public int[] GetWay;
    public string ItemTypeName;
    public int[] UseCondiType;
    public int BaseEffectID;

    /// <summary>Effects of the item, each with its first value; 0 for an unused effect.</summary>
    public (int effect, int value)[] Effects =>
        [(Effect1, EffectValueA1), (Effect2, EffectValueA2), (Effect3, EffectValueA3), (Effect4, EffectValueA4), (Effect5, EffectValueA5)];

    /// <summary>The first sentence of the description. For items that can be used, it says what they do.</summary>
    public string Purpose => Description?.Split(". ")[0].TrimEnd('.') is { Length: > 0 } sentence ? $"{sentence}." : "";

    /// <summary>Equipment of the two lowest qualities. The player can exclude it from what the hero picks up.</summary>
    public bool IsPlainEquipment => Type is >= 101 and <= 107 && ItemColor is 1 or 2;

    /// <summary>Keys of the gem index: gem type + level * 1000.</summary>
    const int GemLevelFactor = 1000;
    static readonly Dictionary<int, ItemConfig> m_GemCfgs = [];

    /// <summary>Builds the gem index. Called after the table has loaded.</summary>
    public static void GemItemInit()
    {
        GemItemConfig.Init(true);
        m_GemCfgs.Clear();
        foreach (var key in GemItemConfig.GetKeys())
        {
            if (Get(key) is not { } gem) DebugEx.LogError($"GemItem: there is no item {key}");
            else if (!m_GemCfgs.TryAdd(gem.EffectValueA1 + gem.EffectValueB1 * GemLevelFactor, gem))
                DebugEx.LogError($"GemItem: {key} has the type and level of another gem");
        }
    }

    public static ItemConfig? GetGemDataByLevelAndType(int level, int type) => m_GemCfgs.GetValueOrDefault(type + level * GemLevelFactor);
}
