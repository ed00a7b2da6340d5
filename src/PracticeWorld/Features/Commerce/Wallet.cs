using System.Text.Json.Nodes;

namespace PracticeWorld.Features;

/// <summary>The hero's currencies.</summary>
public sealed class Wallet : Feature
{
    const uint FirstCopper = 20, FirstDiamonds = 100;

    [LeavesOutNulls]
    sealed class HeroData { public Dictionary<Money, uint> Amounts = new() { [Money.Copper] = FirstCopper, [Money.Diamonds] = FirstDiamonds }; }

    /// <summary>
    /// Items that are added to a currency when the hero receives them. Item 2103 is now only an icon for experience, but older mails still
    /// contain it as copper.
    /// </summary>
    static readonly Dictionary<int, Money> coins = new()
    {
        [2100] = Money.Copper, [2103] = Money.Copper, [2101] = Money.Diamonds, [2102] = Money.BoundDiamonds, [2117] = Money.Thanks, [2118] = Money.Honour,
        [2125] = Money.TreasureMarks, [2127] = Money.AlchemyMarks, [2128] = Money.SoulDust, [2129] = Money.SoulSplinters,
        [2130] = Money.SoulCores, [2106] = Money.RuneEssence, [4307] = Money.MagicEssence, [2124] = Money.RuneSplinters, [2115] = Money.GuildTokens, [8001] = Money.GuildCredit,
    };

    static PlayerDataType GetDataType(Money money) => money switch
    {
        Money.Diamonds => PlayerDataType.Gold,
        Money.BoundDiamonds => PlayerDataType.GoldPaper,
        Money.GuildCredit => PlayerDataType.FamilyContribution,
        Money.GuildTokens => PlayerDataType.UnionLiven,
        Money.Thanks => PlayerDataType.FBHelpPoint,
        Money.RuneSplinters => PlayerDataType.Rune,
        // The client uses this name for rune essence.
        Money.RuneEssence => PlayerDataType.RuneSplinters,
        Money.MagicEssence => PlayerDataType.MagicEssence,
        Money.TreasureMarks => PlayerDataType.CDBPlayerRefresh_TreasureScore,
        Money.AlchemyMarks => PlayerDataType.CDBPlayerRefresh_Danjing,
        Money.Honour => PlayerDataType.CDBPlayerRefresh_Honor,
        Money.SoulDust => PlayerDataType.CDBPlayerRefresh_SoulDust,
        Money.SoulSplinters => PlayerDataType.CDBPlayerRefresh_SoulSplinters,
        Money.SoulCores => PlayerDataType.CDBPlayerRefresh_SoulCore,
        _ => PlayerDataType.Silver,
    };

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record) =>
        (record.Gold, record.GoldPaper, record.Silver) =
            (GetAmount(hero, Money.Diamonds), GetAmount(hero, Money.BoundDiamonds), GetAmount(hero, Money.Copper));

    public override void OnLogin(Hero hero) { foreach (var (money, amount) in hero.Saved<HeroData>().Amounts) hero.SendValue(GetDataType(money), amount); }

    /// <summary>A hero who starts at a higher level has about as much copper as one who has played the story up to it.</summary>
    public override void OnHeroCreated(Hero hero)
    {
        if (hero.StartLevel > 1) hero.Saved<HeroData>().Amounts[Money.Copper] = HeroHealth.PowerAtLevel(hero.Level) * 2;
    }

    public static uint GetAmount(Hero hero, Money money) => hero.Saved<HeroData>().Amounts.GetValueOrDefault(money);

    public void Add(Hero hero, Money money, uint amount)
    {
        Set(hero, money, (uint)Math.Min(uint.MaxValue, (ulong)GetAmount(hero, money) + amount));
        if (money == Money.Copper) World.ReportActivity(hero, HeroActivity.EarnedCopper, (int)Math.Min(amount, int.MaxValue));
    }

    /// <summary>Returns false, and takes nothing, if the hero has too little. A notice then says what he lacks.</summary>
    public bool Pay(Hero hero, Money money, long amount)
    {
        if (GetAmount(hero, money) < amount)
        {
            Notices.Send(hero, "LackMoney", $"{(int)money}");
            return false;
        }
        Set(hero, money, (uint)(GetAmount(hero, money) - amount));
        if (money == Money.Diamonds && amount > 0) World.ForEachFeature(feature => feature.OnDiamondsSpent(hero, (uint)amount));
        return true;
    }

    static void Set(Hero hero, Money money, uint amount)
    {
        hero.Saved<HeroData>().Amounts[money] = amount;
        hero.SendValue(GetDataType(money), amount);
        if (money == Money.Thanks) BossAssist.SendTodayPoints(hero);
    }

    /// <summary>
    /// One version of the game could not read wallets with the old name of the alchemy marks. It gave those heroes a new wallet, and the old one
    /// stayed beside it in the file. This adds the old amounts to the new ones. If the new wallet has the old name too, it continues the old one.
    /// </summary>
    internal static void AddOldWallet(JsonObject features)
    {
        const string oldName = "KettleMarks";
        if (GetAmounts(features["Purse.Owned"]) is not { } oldAmounts || !oldAmounts.ContainsKey(oldName)
            || GetAmounts(features["Wallet.HeroData"]) is not { } amounts || amounts.ContainsKey(oldName)) return;
        foreach (var (name, _) in oldAmounts)
        {
            var money = name == oldName ? nameof(Money.AlchemyMarks) : name;
            amounts[money] = (uint)Math.Min(uint.MaxValue, (ulong)ReadAmount(amounts, money) + ReadAmount(oldAmounts, name));
        }
        features.Remove("Purse.Owned");
    }

    static JsonObject? GetAmounts(JsonNode? wallet) => (wallet as JsonObject)?["Amounts"] as JsonObject;
    static uint ReadAmount(JsonObject amounts, string money) =>
        amounts[money] is JsonValue value && value.TryGetValue(out uint amount) ? amount : 0;

    /// <summary>The currency that this item stands for, or null for an ordinary item.</summary>
    internal static Money? GetCurrency(int item) => coins.TryGetValue(item, out var money) ? money : null;

    internal bool TryAddItem(Hero hero, int item, int count)
    {
        if (GetCurrency(item) is not { } money) return false;
        Add(hero, money, (uint)count);
        return true;
    }
}
