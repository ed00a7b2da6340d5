namespace PracticeWorld.Features;

/// <summary>What heroes have learned. A new skill comes with its level; how it rests is counted here.</summary>
sealed class Skills : Feature
{
    const int ForTheBar = 1;
    /// <summary>Every hero rolls, and each job has a great skill that comes late.</summary>
    const int Roll = 190, PerJob = 10000, Great = 9000;

    sealed class Bar { public string Setting = ""; }

    readonly Dictionary<(uint Hero, int Skill), double> rests = [];

    /// <summary>The first form of each skill that the job may use at that level.</summary>
    static IEnumerable<SkillConfig> Of(Hero hero) =>
        Rules<SkillConfig>.All.Where(row => row.LearnLVReq <= hero.Level && (row.SkillID == Roll || row.SkillID == hero.Job * PerJob + Great
            || row.FuncType == ForTheBar && row.SkillLV == 1 && row.UseType == 1 << hero.Job));

    public override void Fill(Hero hero, H0102_tagCDBPlayer record) => record.Setting = hero.Keep<Bar>().Setting;
    public override void AtLogin(Hero hero) { foreach (var skill in Of(hero)) Tell(hero, skill); }

    void Tell(Hero hero, SkillConfig skill) => hero.Send(new H0310_tagRoleSkillChange { NewSkillID = skill.SkillID, RemainTime = (int)(Rest(hero, skill.SkillID) * 1000) });

    double Rest(Hero hero, int skill) => Math.Max(0, rests.GetValueOrDefault((hero.ID, skill)) - Clocks.ExactReal);

    public override void Grown(Hero hero) { foreach (var skill in Of(hero)) if (skill.LearnLVReq == hero.Level) Tell(hero, skill); }

    /// <summary>The skill as the rules have it, when the hero knows it and it has rested.</summary>
    public SkillConfig? Known(Hero hero, int skill) => Rest(hero, skill) > 0 ? null : Of(hero).FirstOrDefault(one => one.SkillID == skill);

    /// <summary>From now on it rests.</summary>
    public void Use(Hero hero, SkillConfig skill) => rests[(hero.ID, skill.SkillID)] = Clocks.ExactReal + skill.CoolDownTime / 1000.0;

    /// <summary>How the player laid out his bar.</summary>
    void Answer(Hero hero, C0303_tagCSetShutCutData bar) => hero.Keep<Bar>().Setting = bar.Setting;
}
