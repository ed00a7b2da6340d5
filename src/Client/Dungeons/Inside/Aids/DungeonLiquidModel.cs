namespace Vexal.UI;

/// <summary>Potions that raise the experience from a dungeon, and their prices.</summary>
public class DungeonLiquidModel : Model
{
    [Tunable("BuyExpLiquidCondition", 3, IsOptional = true)] public List<int> liquidItems { get; private set; } = [];
    [Tunable("BuyExpLiquidCondition", 2, IsOptional = true)] List<int> moneyTypes { get; set; } = [];
    [Tunable("BuyExpLiquidCondition", 1, IsOptional = true)] List<int> shopTypes { get; set; } = [];

    /// <summary>Store offers by potion and currency. If several stores sell a potion, the first one counts.</summary>
    public Dictionary<int, Dictionary<int, StoreConfig>> liquidStoreDict { get; } = [];
    /// <summary>The potions that the window shows: those in the bag, or those of the store if the bag has none.</summary>
    public List<ItemModel> liquidItemList { get; } = [];
    public List<StoreConfig> liquidStoreConfigs { get; } = [];
    public bool IsBagHasLiquid { get; set; }
    /// <summary>Until the bought potion is in the bag, another press would buy a second one.</summary>
    public readonly PriceChangeGuard purchaseGuard = new();

    /// <summary>Skill id of the active potion; 0 if there is none.</summary>
    public int ActiveBuff => liquidItems.Select(GetBuffSkill).FirstOrDefault(static skill => BuffModel.Instance._BuffDic.ContainsKey(skill));

    public override void Init()
    {
        TunableReader.Fill(this);
        foreach (int item in liquidItems)
        {
            var prices = liquidStoreDict[item] = [];
            foreach (int shop in shopTypes) foreach (int money in moneyTypes)
                if (StoreConfig.GetStoreCfg(item, money, shop) is { } good) prices.TryAdd(money, good);
        }
    }

    /// <summary>Diamonds for the cheapest potion that the window sells; 0 if it sells none.</summary>
    public int LowestPrice => liquidStoreDict.Values.Select(static prices => prices.GetValueOrDefault((int)Money.Diamonds)?.MoneyNumber ?? 0)
        .Where(static price => price > 0).DefaultIfEmpty().Min();

    public static int GetBuffSkill(int item) => ItemConfig.Get(item)?.AddSkill1 ?? 0;
    /// <summary>Experience bonus of the potion's skill, in hundredths of a percent.</summary>
    public static int GetBuffStrength(int skill) => SkillConfig.Get(skill)?.EffectValue11 ?? 0;
}
