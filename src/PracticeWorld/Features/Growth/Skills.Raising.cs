using Vexal.UI;

namespace PracticeWorld.Features;

// What is raised with pages, points and courage, and what works by itself from then on.
sealed partial class Skills
{
    internal const int Raising = 177;
    /// <summary>What skills are raised with; the first few are a present.</summary>
    internal const int Page = 89001;
    const int Crests = 167, FirstPages = 4;
    /// <summary>
    /// What works by itself: shells, a harder fourth blow, health in need, quicker rest, health from the fallen; a share more of a value.
    /// </summary>
    internal const int Keeps = 1011, FourthHarder = 1120, HealsWhenWeak = 1121, RestsShorter = 1123, HealsByFallen = 1124, Raises = 511;

    sealed class UnlockedCrests { public HashSet<int> Crests = []; }

    /// <summary>One more level, for what it costs.</summary>
    void Answer(Hero hero, C0304_tagCAddSkillPoint wish)
    {
        int kind = wish.SkillID;
        if (World.Get<Talents>().Learn(hero, kind) || Wake(hero, kind) || !Functions.IsOpen(hero, Raising)) return;
        if (!FirstOf(hero).Any(row => row.SkillID == kind && row.FuncType == ForTheBar) || FormOf(hero, kind) is not { } now
            || now.SkillLV >= now.SkillMaxLV) return;
        var next = ServerTables<SkillConfig>.Get(now.SkillID + 1)!;
        if (!World.Get<Packs>().Take(hero, next.ExAttr4, next.ExAttr5)) return;
        LevelsOf(hero)[kind] = next.SkillLV;
        Tell(hero, now.SkillID, next.SkillID);
    }

    /// <summary>A crest wakes when gear of its set lies on all its places.</summary>
    bool Wake(Hero hero, int skill)
    {
        var rule = SablecrestSkillModel.ReadConditions(ServerTables<FuncConfigConfig>.Get("EquipMorvane")?.Numerical3).FirstOrDefault(one => one.Skill == skill);
        if (rule.Skill == 0) return false;
        var worn = Packs.Of(hero, PackType.Equip).Values;
        bool ready = rule.Asked.equipPlaces.TrueForAll(place => worn.Any(piece => piece.Row.EquipPlace == place && piece.Row.LV >= rule.Asked.level));
        if (!ready || !Functions.IsOpen(hero, Crests) || ServerTables<SkillConfig>.Get(skill)?.UseType != 1 << hero.Job
            || !hero.Saved<UnlockedCrests>().Crests.Add(skill)) return true;
        Tell(hero, 0, skill);
        World.Get<HeroHealth>().SendAttributes(hero);
        return true;
    }

    internal bool Knows(Hero hero, int skill, int kind = ForTheBar) =>
        Of(hero).Any(one => one.FuncType == kind && (one.SkillID == skill || one.SkillTypeID == skill));

    /// <summary>All that works for him without his hand.</summary>
    internal static IEnumerable<SkillConfig> AtWork(Hero hero) =>
        PassiveSkills.Worn(hero).Concat(Talents.Of(hero)).Concat(hero.Saved<UnlockedCrests>().Crests).Concat(PassiveEffects.SkillsOf(hero))
            .Select(static id => ServerTables<SkillConfig>.Get(id)).OfType<SkillConfig>();

    /// <summary>What they give together, in ten-thousandths.</summary>
    internal static int Passive(Hero hero, int effect) =>
        AtWork(hero).Where(row => row.Effect1 == effect).Sum(row => effect == HealsWhenWeak ? row.EffectValue12 : row.EffectValue11);
}
