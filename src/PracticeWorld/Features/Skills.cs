namespace PracticeWorld.Features;

/// <summary>What heroes have learned. A skill grows with its hero; how it rests is counted here.</summary>
sealed class Skills : Feature
{
    internal const int ForTheBar = 1, ByItself = 2, CommonBlow = 8;
    /// <summary>What works by itself: shells, a harder fourth blow, health in need, quicker rest, health from the fallen.</summary>
    internal const int Keeps = 1011, FourthHarder = 1120, HealsWhenWeak = 1121, RestsShorter = 1123, HealsByFallen = 1124;
    const int Roll = 190;
    const float Whole = 10000;

    sealed class Bar { public string Setting = ""; }

    readonly Dictionary<(uint Hero, int Skill), double> rests = [];
    static readonly Lazy<Dictionary<int, int>> great = new(static () => ConfigParse.GetDic<int, int>(Rules<FuncConfigConfig>.Get("XpSkillID")?.Numerical1) ?? []);

    /// <summary>Every hero rolls, and each job has a great skill that comes late.</summary>
    static bool IsFor(Hero hero, SkillConfig row) => row.SkillID == Roll || row.UseType == 1 << hero.Job && row.LearnLVReq <= hero.Level && row.LearnLVReq > 0
        && (row.FuncType is ForTheBar or ByItself || great.Value.GetValueOrDefault(hero.Job) == row.SkillID);

    /// <summary>The highest form of each skill that he has reached.</summary>
    static IEnumerable<SkillConfig> Of(Hero hero) =>
        Rules<SkillConfig>.All.Where(row => IsFor(hero, row)).GroupBy(static row => row.SkillTypeID).Select(static forms => forms.MaxBy(static row => row.SkillLV)!);

    public override void Fill(Hero hero, H0102_tagCDBPlayer record) => record.Setting = hero.Keep<Bar>().Setting;

    /// <summary>First each skill as he once learned it, so that it finds its place, then what it has become.</summary>
    public override void AtLogin(Hero hero)
    {
        foreach (var skill in Of(hero))
        {
            if (skill.SkillLV > 1) Tell(hero, 0, skill.SkillTypeID, skill.SkillID);
            Tell(hero, skill.SkillLV > 1 ? skill.SkillTypeID : 0, skill.SkillID, skill.SkillID);
        }
    }

    void Tell(Hero hero, int old, int skill, int rests) =>
        hero.Send(new H0310_tagRoleSkillChange { OldSkillID = old, NewSkillID = skill, RemainTime = (int)(Rest(hero, rests) * 1000) });

    double Rest(Hero hero, int skill) => Math.Max(0, rests.GetValueOrDefault((hero.ID, skill)) - Clocks.ExactReal);

    public override void Grown(Hero hero)
    {
        foreach (var skill in Of(hero))
            if (skill.LearnLVReq == hero.Level) Tell(hero, skill.SkillLV > 1 ? skill.SkillID - 1 : 0, skill.SkillID, skill.SkillID);
    }

    /// <summary>The skill as the rules have it, when the hero knows it and it has rested.</summary>
    public SkillConfig? Known(Hero hero, int skill) => Rest(hero, skill) > 0 ? null
        : Of(hero).FirstOrDefault(one => one.SkillID == skill && one.FuncType != ByItself);

    /// <summary>From now on it rests.</summary>
    public void Use(Hero hero, SkillConfig skill) =>
        rests[(hero.ID, skill.SkillID)] = Clocks.ExactReal + skill.CoolDownTime / 1000.0 * (1 - (Passive(hero, RestsShorter) ?? 0) / Whole);

    /// <summary>What one of his skills that work by themselves gives him; none without it.</summary>
    internal static int? Passive(Hero hero, int effect)
    {
        foreach (var row in PassiveRows) if (row.Effect1 == effect && IsFor(hero, row)) return effect == HealsWhenWeak ? row.EffectValue12 : row.EffectValue11;
        return null;
    }

    static SkillConfig[] PassiveRows => passives ??= [.. Rules<SkillConfig>.All.Where(static row => row.FuncType == ByItself)];
    static SkillConfig[]? passives;

    /// <summary>How the player laid out his bar.</summary>
    void Answer(Hero hero, C0303_tagCSetShutCutData bar) => hero.Keep<Bar>().Setting = bar.Setting;
}
