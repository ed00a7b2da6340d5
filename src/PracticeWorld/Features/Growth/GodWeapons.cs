using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>God weapons: tools that are unlocked by level or by other tools, and upgraded with items or diamonds.</summary>
sealed class GodWeapons : Feature
{
    internal const int Function = FuncIds.GodWeapons;
    const int ExpPerItem = 10;

    internal sealed class Tool { public int Level, Exp; }
    sealed class HeroData { public Dictionary<int, Tool> Tools = []; }

    static readonly Lazy<Dictionary<int, GodWeaponConfig[]>> rows = new(static () =>
        ServerTables<GodWeaponConfig>.All.GroupBy(static row => row.Type)
            .ToDictionary(static same => same.Key, static same => same.OrderBy(static row => row.Lv).ToArray()));

    static GodWeaponConfig? GetRow(int type, int level) => rows.Value.GetValueOrDefault(type)?.FirstOrDefault(row => row.Lv == level);
    static Tool GetOrCreateTool(Hero hero, int type) =>
        hero.Saved<HeroData>().Tools.TryGetValue(type, out var tool) ? tool : hero.Saved<HeroData>().Tools[type] = new();
    static JToken? GetSetting(string key, int column) =>
        ServerTables<FuncConfigConfig>.Get(key) is { } row
            ? RecordReading.TryParse(column switch { 1 => row.Numerical1, 2 => row.Numerical2, _ => row.Numerical3 }) : null;

    /// <summary>A hero who starts at a higher level has upgraded his tools with 20 items a day since they were unlocked.</summary>
    public override void OnHeroCreated(Hero hero)
    {
        if (hero.StartLevel <= 1 || ServerTables<FuncOpenLVConfig>.Get(Function) is not { } open || hero.Level < open.LimitLV) return;
        int exp = (int)((StartingProgress.GetDaysToReach(hero.Level) - StartingProgress.GetDaysToReach(open.LimitLV)) * 20 * ExpPerItem);
        int[] unlocked = [.. rows.Value.Keys.Where(type => CanUnlock(hero, type))];
        foreach (int type in unlocked) AddExp(GetOrCreateTool(hero, type), type, Math.Max(exp / unlocked.Length, GetRow(type, 0)?.NeedExp ?? 0));
    }

    public override void OnLogin(Hero hero) => SendTools(hero, rows.Value.Keys);

    static void SendTools(Hero hero, IEnumerable<int> types) => hero.Send(new HA31D_tagMCGodWeaponLVList
    {
        WeaponInfoList = [.. types.Select(type => new HA31D_tagMCGodWeaponLVList.tagMCGodWeaponLVInfo
        {
            WeaponType = (byte)type, WeaponLV = (ushort)GetOrCreateTool(hero, type).Level, WeaponExp = (uint)GetOrCreateTool(hero, type).Exp,
        })],
    });

    static bool HasUnlockCondition(int type) =>
        GetSetting("GodWeaponActive", 2)?[$"{type}"] is not null || GetSetting("GodWeaponActive", 3)?[$"{type}"] is not null;

    /// <summary>A tool is unlocked either by the levels of other tools or by the hero's level.</summary>
    static bool CanUnlock(Hero hero, int type) => !HasUnlockCondition(type)
        || GetSetting("GodWeaponActive", 2)?[$"{type}"] is JArray requiredLevels
        && requiredLevels.All(one => GetOrCreateTool(hero, (int)one[0]!).Level >= (int)one[1]!)
        || GetSetting("GodWeaponActive", 3)?[$"{type}"] is { } level && hero.Level >= (int)level;

    void Answer(Hero hero, CA556_tagCMGodWeaponActivate request)
    {
        int type = (int)request.WeaponType;
        if (!rows.Value.ContainsKey(type) || !Functions.IsOpen(hero, Function) || !HasUnlockCondition(type) || GetOrCreateTool(hero, type).Level > 0
            || !CanUnlock(hero, type)) return;
        GetOrCreateTool(hero, type).Level = 1;
        OnChanged(hero, type);
    }

    void Answer(Hero hero, CA555_tagCMGodWeaponPlus request)
    {
        int type = (int)request.WeaponType, item = (int)request.ItemID;
        if (!rows.Value.ContainsKey(type) || !Functions.IsOpen(hero, Function) || request.ItemCount == 0
            || GetOrCreateTool(hero, type) is not { } tool) return;
        if (tool.Level == 0 && HasUnlockCondition(type) || GetRow(type, tool.Level + 1) is null) return;
        int before = tool.Level;
        if (request.IsAutoBuy != 0)
        {
            if (GetSetting("GodMagicExp", 1)?[$"{type}"] is not JArray price) return;
            int upgradeCount = LimitCount(tool, type, request.ItemCount, (int)price[1]);
            if (!World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)((int)price[0] * upgradeCount))) return;
            AddExp(tool, type, (int)price[1] * upgradeCount);
        }
        else
        {
            var acceptedItems = ServerTables<FuncConfigConfig>.Get($"GodWeapon{type}")?.Numerical1.Split('|') ?? [];
            int expPerItem = ServerTables<ItemConfig>.Get(item)?.EffectValueA1 ?? 0, count = LimitCount(tool, type, request.ItemCount, expPerItem);
            if (!acceptedItems.Contains($"{item}") || !World.Get<Packs>().TryTake(hero, item, count)) return;
            AddExp(tool, type, expPerItem * count);
        }
        OnChanged(hero, type);
        if (tool.Level - before > 1) Notices.Send(hero, "GetGodWeapon", rows.Value[type][0].Name, $"{Math.Min(3, tool.Level - before)}");
    }

    /// <summary>Limits the number of items to what the tool needs for its highest level, so that none are wasted.</summary>
    static int LimitCount(Tool tool, int type, int count, int expPerItem)
    {
        int missingExp = rows.Value[type].Where(row => row.Lv >= tool.Level && GetRow(type, row.Lv + 1) is not null)
            .Sum(static row => row.NeedExp) - tool.Exp;
        return expPerItem <= 0 ? count : Math.Min(count, (missingExp + expPerItem - 1) / expPerItem);
    }

    void OnChanged(Hero hero, int type)
    {
        SendTools(hero, [type]);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    static void AddExp(Tool tool, int type, int exp)
    {
        tool.Exp += exp;
        while (GetRow(type, tool.Level) is { } row && GetRow(type, tool.Level + 1) is not null && tool.Exp >= row.NeedExp)
            (tool.Level, tool.Exp) = (tool.Level + 1, tool.Exp - row.NeedExp);
        if (GetRow(type, tool.Level + 1) is null) tool.Exp = 0;
    }

    /// <summary>Levels of the hero's unlocked tools, by type.</summary>
    internal static IEnumerable<KeyValuePair<int, int>> GetLevels(Hero hero) =>
        hero.Saved<HeroData>().Tools.Where(static one => one.Value.Level > 0).Select(static one => KeyValuePair.Create(one.Key, one.Value.Level));
    internal static IEnumerable<int> GetSkills(Hero hero) => hero.Saved<HeroData>().Tools
        .SelectMany(static one => rows.Value.GetValueOrDefault(one.Key)?.Where(row => row.Lv <= one.Value.Level && row.SkillID > 0) ?? [])
        .Select(static row => row.SkillID);

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (var (type, tool) in hero.Saved<HeroData>().Tools)
            if (tool.Level > 0 && GetRow(type, tool.Level) is { } row)
                foreach (var (property, value) in row.AttrType.Zip(row.AttrNum)) sum.Add(property, value);
        sum.AddSkillPower(GetSkills(hero));
    }
}
