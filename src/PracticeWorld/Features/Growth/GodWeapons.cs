using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>God weapons: tools that are unlocked by level or by other tools, and upgraded with items or diamonds.</summary>
sealed class GodWeapons : Feature
{
    internal const int Function = FuncIds.OldTools;
    const int Flint = 10;

    internal sealed class Tool { public int Level, Exp; }
    sealed class HeroData { public Dictionary<int, Tool> Tools = []; }

    static readonly Lazy<Dictionary<int, GodWeaponConfig[]>> rows = new(static () =>
        ServerTables<GodWeaponConfig>.All.GroupBy(static row => row.Type).ToDictionary(static same => same.Key, static same => same.OrderBy(static row => row.Lv).ToArray()));

    static GodWeaponConfig? RowOf(int type, int level) => rows.Value.GetValueOrDefault(type)?.FirstOrDefault(row => row.Lv == level);
    static Tool Of(Hero hero, int type) => hero.Saved<HeroData>().Tools.TryGetValue(type, out var tool) ? tool : hero.Saved<HeroData>().Tools[type] = new();
    static JToken? Cell(string key, int column) =>
        ServerTables<FuncConfigConfig>.Get(key) is { } row ? RecordReading.TryParse(column switch { 1 => row.Numerical1, 2 => row.Numerical2, _ => row.Numerical3 }) : null;

    /// <summary>A hero who starts at a higher level has upgraded his tools with 20 items a day since they were unlocked.</summary>
    public override void OnHeroCreated(Hero hero)
    {
        if (hero.Began <= 1 || ServerTables<FuncOpenLVConfig>.Get(Function) is not { } open || hero.Level < open.LimitLV) return;
        int exp = (int)((StartingProgress.Days(hero.Level) - StartingProgress.Days(open.LimitLV)) * 20 * Flint);
        int[] own = [.. rows.Value.Keys.Where(type => Opens(hero, type))];
        foreach (int type in own) Strike(Of(hero, type), type, Math.Max(exp / own.Length, RowOf(type, 0)?.NeedExp ?? 0));
    }

    public override void OnLogin(Hero hero) => Tell(hero, rows.Value.Keys);

    static void Tell(Hero hero, IEnumerable<int> types) => hero.Send(new HA31D_tagMCGodWeaponLVList
    {
        WeaponInfoList = [.. types.Select(type => new HA31D_tagMCGodWeaponLVList.tagMCGodWeaponLVInfo
        {
            WeaponType = (byte)type, WeaponLV = (ushort)Of(hero, type).Level, WeaponExp = (uint)Of(hero, type).Exp,
        })],
    });

    static bool IsGuarded(int type) => Cell("GodWeaponActive", 2)?[$"{type}"] is not null || Cell("GodWeaponActive", 3)?[$"{type}"] is not null;

    /// <summary>A tool is unlocked either by the levels of other tools or by the hero's level.</summary>
    static bool Opens(Hero hero, int type) => !IsGuarded(type)
        || Cell("GodWeaponActive", 2)?[$"{type}"] is JArray asked && asked.All(one => Of(hero, (int)one[0]!).Level >= (int)one[1]!)
        || Cell("GodWeaponActive", 3)?[$"{type}"] is { } level && hero.Level >= (int)level;

    void Answer(Hero hero, CA556_tagCMGodWeaponActivate wish)
    {
        int type = (int)wish.WeaponType;
        if (!rows.Value.ContainsKey(type) || !Functions.IsOpen(hero, Function) || !IsGuarded(type) || Of(hero, type).Level > 0 || !Opens(hero, type)) return;
        Of(hero, type).Level = 1;
        Changed(hero, type);
    }

    void Answer(Hero hero, CA555_tagCMGodWeaponPlus wish)
    {
        int type = (int)wish.WeaponType, item = (int)wish.ItemID;
        if (!rows.Value.ContainsKey(type) || !Functions.IsOpen(hero, Function) || wish.ItemCount == 0 || Of(hero, type) is not { } tool) return;
        if (tool.Level == 0 && IsGuarded(type) || RowOf(type, tool.Level + 1) is null) return;
        int before = tool.Level;
        if (wish.IsAutoBuy != 0)
        {
            if (Cell("GodMagicExp", 1)?[$"{type}"] is not JArray price) return;
            int blows = Useful(tool, type, wish.ItemCount, (int)price[1]);
            if (!World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)((int)price[0] * blows))) return;
            Strike(tool, type, (int)price[1] * blows);
        }
        else
        {
            var eats = ServerTables<FuncConfigConfig>.Get($"GodWeapon{type}")?.Numerical1.Split('|') ?? [];
            int gives = ServerTables<ItemConfig>.Get(item)?.EffectValueA1 ?? 0, count = Useful(tool, type, wish.ItemCount, gives);
            if (!eats.Contains($"{item}") || !World.Get<Packs>().Take(hero, item, count)) return;
            Strike(tool, type, gives * count);
        }
        Changed(hero, type);
        if (tool.Level - before > 1) Notices.Send(hero, "GetGodWeapon", rows.Value[type][0].Name, $"{Math.Min(3, tool.Level - before)}");
    }

    /// <summary>Limits the number of items to what the tool needs for its highest level, so that none are wasted.</summary>
    static int Useful(Tool tool, int type, int count, int gives)
    {
        int lacks = rows.Value[type].Where(row => row.Lv >= tool.Level && RowOf(type, row.Lv + 1) is not null).Sum(static row => row.NeedExp) - tool.Exp;
        return gives <= 0 ? count : Math.Min(count, (lacks + gives - 1) / gives);
    }

    void Changed(Hero hero, int type)
    {
        Tell(hero, [type]);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    static void Strike(Tool tool, int type, int exp)
    {
        tool.Exp += exp;
        while (RowOf(type, tool.Level) is { } row && RowOf(type, tool.Level + 1) is not null && tool.Exp >= row.NeedExp) (tool.Level, tool.Exp) = (tool.Level + 1, tool.Exp - row.NeedExp);
        if (RowOf(type, tool.Level + 1) is null) tool.Exp = 0;
    }

    /// <summary>Levels of the hero's unlocked tools, by type.</summary>
    internal static IEnumerable<KeyValuePair<int, int>> LevelsOf(Hero hero) => hero.Saved<HeroData>().Tools.Where(static one => one.Value.Level > 0).Select(static one => KeyValuePair.Create(one.Key, one.Value.Level));
    internal static IEnumerable<int> SkillsOf(Hero hero) => hero.Saved<HeroData>().Tools
        .SelectMany(static one => rows.Value.GetValueOrDefault(one.Key)?.Where(row => row.Lv <= one.Value.Level && row.SkillID > 0) ?? []).Select(static row => row.SkillID);

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (var (type, tool) in hero.Saved<HeroData>().Tools)
            if (tool.Level > 0 && RowOf(type, tool.Level) is { } row) foreach (var (property, value) in row.AttrType.Zip(row.AttrNum)) sum.Add(property, value);
    }
}
