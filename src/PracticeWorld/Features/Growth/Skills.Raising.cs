using Vexal.UI;

namespace PracticeWorld.Features;

// Raising skills with items, and passive skills.
sealed partial class Skills
{
    internal const int Raising = 177;
    /// <summary>The item that raises skills. The hero gets the first few for free.</summary>
    internal const int Page = 89001;
    const int Crests = 167, FirstPages = 4;
    /// <summary>
    /// Passive skill effects: shields, a stronger fourth attack, healing at low health, shorter cooldowns, healing by kills, and higher
    /// attributes.
    /// </summary>
    internal const int Keeps = 1011, FourthHarder = 1120, HealsWhenWeak = 1121, RestsShorter = 1123, HealsByFallen = 1124, Raises = 511;

    sealed class UnlockedCrests { public HashSet<int> Crests = []; }

    /// <summary>Raises a skill by one level.</summary>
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

    /// <summary>Unlocks a crest skill if the hero wears the required equipment. Returns false if this isn't a crest skill.</summary>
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

    /// <summary>All passive skills that currently have an effect on the hero.</summary>
    internal static IEnumerable<SkillConfig> AtWork(Hero hero) =>
        PassiveSkills.Worn(hero).Concat(Talents.Of(hero)).Concat(hero.Saved<UnlockedCrests>().Crests).Concat(PassiveEffects.SkillsOf(hero))
            .Select(static id => ServerTables<SkillConfig>.Get(id)).OfType<SkillConfig>();

    /// <summary>The sum of a passive effect, in ten-thousandths.</summary>
    internal static int Passive(Hero hero, int effect) =>
        AtWork(hero).Where(row => row.Effect1 == effect).Sum(row => effect == HealsWhenWeak ? row.EffectValue12 : row.EffectValue11);
}
