using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>The hero's skills, their levels and cooldowns. A skill is learned at a certain level; raising it costs items.</summary>
sealed partial class Skills : Feature
{
    internal const int ActiveSkill = 1, PassiveSkill = 2, BasicAttack = 8;
    const int RollSkill = 190;
    const float RatioUnit = 10000;

    sealed class SkillBar { public string Setting = ""; }

    /// <summary>Level of each skill by its type.</summary>
    sealed class SkillLevels { public Dictionary<int, int>? Levels; [JsonPropertyName("Taught")] public bool GotRaisingItems; }

    readonly Dictionary<(uint Hero, int Kind), double> readyTimes = [];
    static readonly Lazy<Dictionary<int, int>> ultimateSkills =
        new(static () => ConfigParse.GetDic<int, int>(ServerTables<FuncConfigConfig>.Get("XpSkillID")?.Numerical1) ?? []);
    static readonly Lazy<SkillConfig[]> heroSkills = new(static () => [.. ServerTables<SkillConfig>.All.Where(static row =>
        row.SkillID == RollSkill || row.SkillLV == 1 && row.LearnLVReq > 0
            && (row.FuncType is ActiveSkill or PassiveSkill || ultimateSkills.Value.ContainsValue(row.SkillID)))]);

    /// <summary>The skills that the hero has learned, at level 1: the roll, which every hero has, and those of his job.</summary>
    static IEnumerable<SkillConfig> GetBaseSkills(Hero hero) =>
        heroSkills.Value.Where(row => row.SkillID == RollSkill || row.UseType == 1 << hero.Job && row.LearnLVReq <= hero.Level);

    /// <summary>The hero's skill levels. Heroes who started at a higher level or come from an older save get the levels that fit theirs.</summary>
    internal static Dictionary<int, int> GetLevels(Hero hero) => hero.Saved<SkillLevels>().Levels ??= ServerTables<SkillConfig>.All
        .Where(row => row.FuncType == ActiveSkill && row.UseType == 1 << hero.Job && row.LearnLVReq <= hero.Level)
        .GroupBy(static row => row.SkillTypeID).ToDictionary(static levels => levels.Key, static levels => levels.Max(static row => row.SkillLV));

    static SkillConfig GetSkillRow(Hero hero, int kind) =>
        ServerTables<SkillConfig>.Get(kind + Math.Max(1, GetLevels(hero).GetValueOrDefault(kind)) - 1)!;
    static IEnumerable<SkillConfig> GetSkills(Hero hero) => GetBaseSkills(hero).Select(row => GetSkillRow(hero, row.SkillID));

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record) => record.Setting = hero.Saved<SkillBar>().Setting;

    /// <summary>
    /// Sends each skill at level 1 first, because the client needs that to find its place on the skill bar, and then at its current level.
    /// </summary>
    public override void OnLogin(Hero hero)
    {
        foreach (var skill in GetSkills(hero))
        {
            if (skill.SkillLV > 1) SendSkill(hero, 0, skill.SkillTypeID);
            SendSkill(hero, skill.SkillLV > 1 ? skill.SkillTypeID : 0, skill.SkillID);
        }
        foreach (int crestSkill in hero.Saved<UnlockedCrests>().Crests) SendSkill(hero, 0, crestSkill);
    }

    internal void SendSkill(Hero hero, int old, int skill) => hero.Send(new H0310_tagRoleSkillChange
    {
        OldSkillID = old, NewSkillID = skill, RemainTime = (int)(GetCooldown(hero, ServerTables<SkillConfig>.Get(skill)!.SkillTypeID) * 1000),
    });

    double GetCooldown(Hero hero, int kind) => Math.Max(0, readyTimes.GetValueOrDefault((hero.ID, kind)) - Clocks.ExactReal);

    /// <summary>One call can cover several levels at once.</summary>
    public override void OnLevelUp(Hero hero)
    {
        foreach (var skill in GetBaseSkills(hero)) if (GetLevels(hero).TryAdd(skill.SkillTypeID, 1)) SendSkill(hero, 0, skill.SkillID);
        if (hero.Saved<SkillLevels>() is not { GotRaisingItems: false } skillLevels || !Functions.IsOpen(hero, RaisingFunction)) return;
        skillLevels.GotRaisingItems = true;
        World.Get<Mail>().GiveOrMail(hero, RaisingItem, FreeRaisingItems);
    }

    /// <summary>The skill's row if the hero has learned it and its cooldown is over, else null.</summary>
    public SkillConfig? GetReadySkill(Hero hero, int skill) =>
        GetSkills(hero).FirstOrDefault(one => one.SkillID == skill && one.FuncType != PassiveSkill && GetCooldown(hero, one.SkillTypeID) <= 0);

    /// <summary>Starts the skill's cooldown.</summary>
    public void StartCooldown(Hero hero, SkillConfig skill) =>
        readyTimes[(hero.ID, skill.SkillTypeID)] = Clocks.ExactReal + skill.CoolDownTime / 1000.0
        * (1 - GetPassiveEffect(hero, CooldownEffect) / RatioUnit);

    /// <summary>The client ends all cooldowns when it has loaded a map.</summary>
    public override void OnMapEntered(Hero hero)
    {
        foreach (var skill in readyTimes.Keys.Where(one => one.Hero == hero.ID).ToArray()) readyTimes.Remove(skill);
    }

    /// <summary>The client starts the full cooldown when a skill is used. Tells it if the hero's passive skills shorten it.</summary>
    public void SendShortenedCooldown(Hero hero, SkillConfig skill)
    {
        if (GetCooldown(hero, skill.SkillTypeID) > 0 && GetPassiveEffect(hero, CooldownEffect) > 0) SendSkill(hero, 0, skill.SkillID);
    }

    /// <summary>Saves the layout of the skill bar.</summary>
    void Answer(Hero hero, C0303_tagCSetShutCutData bar) => hero.Saved<SkillBar>().Setting = bar.Setting;
}
