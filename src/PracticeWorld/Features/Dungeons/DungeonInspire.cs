namespace PracticeWorld.Features;

/// <summary>Attack buff that is bought during a fight and ends with it. Each currency can buy a limited number of levels.</summary>
sealed class DungeonInspire(int map)
{
    internal const byte BuyAction = 0;

    readonly Dictionary<int, int> bought = [];

    /// <summary>Column 2 has the highest number of levels, column 3 the percent of damage for each level.</summary>
    static int GetSetting(int column, int map)
    {
        var row = ServerTables<FuncConfigConfig>.Get("FBEncourageBuff");
        return ConfigParse.GetDic<int, int>(column == 2 ? row?.Numerical2 : row?.Numerical3)?.GetValueOrDefault(map) ?? 0;
    }

    /// <summary>Damage factor of the hero's attacks.</summary>
    internal float DamageFactor => 1 + bought.Values.Sum() * GetSetting(3, map) / 100f;

    /// <summary>Buys one level. Returns false, and takes nothing, if the limit is reached or the hero can't pay.</summary>
    internal bool Buy(PracticeServer world, Hero hero, uint money, uint priceFactor = 1)
    {
        int type = (int)money, levels = bought.GetValueOrDefault(type), totalLevels = bought.Values.Sum();
        if (ServerTables<DungeonInspireConfig>.All.FirstOrDefault(row => row.DataMapId == map && row.InspireType == type) is not { } offer)
            return false;
        if (levels >= offer.InspireCount || totalLevels >= GetSetting(2, map)) return false;
        if (!world.Get<Wallet>().Pay(hero, (Money)type, offer.GetPrice(totalLevels) * priceFactor)) return false;
        bought[type] = levels + 1;
        return true;
    }

    internal void SendLevels(Hero hero) => hero.Send(new HA30A_tagMCFBEncourageInfo
    {
        InfoList = [.. bought.Select(static one => new HA30A_tagMCFBEncourageInfo.tagMCFBEncourageCnt
        {
            MoneyType = (byte)one.Key, EncourageCnt = (byte)one.Value,
        })],
    });
}
