namespace Vexal.UI;

/// <summary>Draughts that make a dungeon worth more, and what they cost.</summary>
public class DungeonLiquidModel : Model
{
    [Tunable("BuyExpLiquidCondition", 3, Optional = true)] public List<int> liquidItems { get; private set; } = [];
    [Tunable("BuyExpLiquidCondition", 2, Optional = true)] List<int> moneyTypes { get; set; } = [];
    [Tunable("BuyExpLiquidCondition", 1, Optional = true)] List<int> shopTypes { get; set; } = [];

    /// <summary>By draught and kind of money; the first store that has it counts.</summary>
    public Dictionary<int, Dictionary<int, StoreConfig>> liquidStoreDict { get; } = [];
    /// <summary>What the window shows: those in the bag or, when there are none, those to buy.</summary>
    public List<ItemModel> liquidItemList { get; } = [];
    public List<StoreConfig> liquidStoreConfigs { get; } = [];
    public bool IsBagHasLiquid { get; set; }

    /// <summary>What the hero carries of them, as a skill; 0 for nothing.</summary>
    public int ActiveBuff => liquidItems.Select(BuffOf).FirstOrDefault(static skill => BuffModel.Instance._BuffDic.ContainsKey(skill));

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

    public static int BuffOf(int item) => ItemConfig.Get(item)?.AddSkill1 ?? 0;
    /// <summary>In hundredths of a percent.</summary>
    public static int StrengthOf(int skill) => SkillConfig.Get(skill)?.EffectValue11 ?? 0;
}
