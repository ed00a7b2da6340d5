using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// Elixirs with permanent effects. Each can be used a limited number of times. The limit rises with the hero's realm and with a certain item.
/// </summary>
sealed class Elixirs : Feature
{
    const int Function = FuncIds.Gems, RootPointEffect = 200, Properties = 1000;

    sealed class ElixirUse { public int Count;
                             [JsonPropertyName("Added")] public int ExtraLimit;
                             [JsonPropertyName("Raised")] public int Increases; }
    sealed class HeroData { public Dictionary<int, ElixirUse> Items = []; }

    static ElixirUse GetUse(Hero hero, int item) =>
        hero.Saved<HeroData>().Items.TryGetValue(item, out var use) ? use : hero.Saved<HeroData>().Items[item] = new();
    static AttrFruitConfig? GetRow(int item) => ServerTables<AttrFruitConfig>.Get(item) is { FuncID: Function } row ? row : null;
    static int GetLimit(Hero hero, AttrFruitConfig row) => row.GetLimitAtRealm(Realms.GetRealm(hero)) + GetUse(hero, row.ID).ExtraLimit;

    /// <summary>True if the hero can't use this elixir any more, not even after raising his realm or its limit.</summary>
    internal static bool IsUsedUp(Hero hero, int item) =>
        GetRow(item) is { } row && GetUse(hero, item) is var use && use.Count >= GetLimit(hero, row)
        && row.GetNextIncrease(use.Increases) is null
        && !ServerTables<RealmConfig>.All.Any(realm => realm.Lv > Realms.GetRealm(hero)
            && row.GetLimitAtRealm(realm.Lv) > row.GetLimitAtRealm(Realms.GetRealm(hero)));

    /// <summary>How many of each elixir the hero has used, by item id.</summary>
    internal static IEnumerable<KeyValuePair<int, int>> GetUsed(Hero hero) =>
        hero.Saved<HeroData>().Items.Select(static one => KeyValuePair.Create(one.Key, one.Value.Count));

    public override void OnLogin(Hero hero) => SendCounts(hero, [.. hero.Saved<HeroData>().Items.Keys]);

    static void SendCounts(Hero hero, params int[] items) => hero.Send(new HA339_tagMCAttrFruitEatCntList
    {
        EatCntList = [.. items.Select(item => new HA339_tagMCAttrFruitEatCntList.tagMCAttrFruitEatCnt
        {
            ItemID = (uint)item, EatCnt = (ushort)GetUse(hero, item).Count,
            ItemAddCnt = (uint)GetUse(hero, item).ExtraLimit, ItemBreakCnt = (uint)GetUse(hero, item).Increases,
        })],
    });

    public override bool TryUseItem(Hero hero, ItemStack stack, ref int count, uint choice)
    {
        if (GetRow(stack.Item) is not { } row) return false;
        count = Math.Min(count, GetLimit(hero, row) - GetUse(hero, row.ID).Count);
        if (count <= 0) return false;
        GetUse(hero, row.ID).Count += count;
        foreach (var (effect, value) in stack.Row.Effects) if (effect == RootPointEffect) World.Get<ReikiRoots>().AddPoints(hero, value * count);
        SendCounts(hero, row.ID);
        World.Get<HeroHealth>().SendAttributes(hero);
        return true;
    }

    void Answer(Hero hero, CA317_tagCMAddFruitUseLimit request)
    {
        if (GetRow((int)request.ItemID) is not { } row) return;
        var use = GetUse(hero, row.ID);
        if (use.Count < GetLimit(hero, row) || row.GetNextIncrease(use.Increases) is not { } next) return;
        int limitItem = ServerTables.Number("AlchemyOverLimit");
        if (!World.Get<Packs>().TryTake(hero, limitItem, next.Cost)) return;
        (use.Increases, use.ExtraLimit) = (use.Increases + 1, use.ExtraLimit + next.Times);
        SendCounts(hero, row.ID);
    }

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (var (item, use) in hero.Saved<HeroData>().Items)
            foreach (var (effect, value) in ServerTables<ItemConfig>.Get(item)?.Effects ?? [])
                if (effect is > 0 and < Properties and not RootPointEffect) sum.Add(effect, value * use.Count);
    }
}
