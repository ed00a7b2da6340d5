using Vexal.UI;

namespace PracticeWorld.Features;

// Raising skills with items, and passive skills.
sealed partial class Skills
{
    internal const int RaisingFunction = FuncIds.RaisingSkills;
    /// <summary>The item that raises skills. The hero gets the first few for free.</summary>
    internal const int RaisingItem = 89001;
    const int CrestFunction = FuncIds.SablecrestSkills, FreeRaisingItems = 4;
    /// <summary>
    /// Passive skill effects: shields, a stronger fourth attack, healing at low health, double hits at regular intervals, shorter cooldowns,
    /// healing by kills, and higher attributes.
    /// </summary>
    internal const int ShieldEffect = 1011, FourthAttackEffect = 1120, LowHealthHealEffect = 1121, RegularDoubleHitEffect = 1122,
        CooldownEffect = 1123, KillHealEffect = 1124, AttributeEffect = 511;

    sealed class UnlockedCrests { public HashSet<int> Crests = []; }

    /// <summary>Raises a skill by one level.</summary>
    void Answer(Hero hero, C0304_tagCAddSkillPoint request)
    {
        int kind = request.SkillID;
        if (World.Get<Talents>().Learn(hero, kind) || TryUnlockCrest(hero, kind) || !Functions.IsOpen(hero, RaisingFunction)) return;
        if (!GetBaseSkills(hero).Any(row => row.SkillID == kind && row.FuncType == ActiveSkill) || GetSkillRow(hero, kind) is not { } current
            || current.SkillLV >= current.SkillMaxLV) return;
        var next = ServerTables<SkillConfig>.Get(current.SkillID + 1)!;
        if (!World.Get<Packs>().TryTake(hero, next.ExAttr4, next.ExAttr5)) return;
        GetLevels(hero)[kind] = next.SkillLV;
        SendSkill(hero, current.SkillID, next.SkillID);
    }

    /// <summary>Unlocks a gear skill if the hero wears the required equipment. Returns false if this isn't a crest skill.</summary>
    bool TryUnlockCrest(Hero hero, int skill)
    {
        var rule = SablecrestSkillModel.ReadConditions(ServerTables<FuncConfigConfig>.Get("EquipMorvane")?.Numerical3)
            .FirstOrDefault(one => one.Skill == skill);
        if (rule.Skill == 0) return false;
        var equipped = Packs.GetPack(hero, PackType.Equip).Values;
        bool isWearingSet = rule.Asked.equipPlaces.TrueForAll(slotType =>
            equipped.Any(piece => piece.Row.EquipPlace == slotType && piece.Row.LV >= rule.Asked.level));
        if (!isWearingSet || !Functions.IsOpen(hero, CrestFunction) || ServerTables<SkillConfig>.Get(skill)?.UseType != 1 << hero.Job
            || !hero.Saved<UnlockedCrests>().Crests.Add(skill)) return true;
        SendSkill(hero, 0, skill);
        World.Get<HeroHealth>().SendAttributes(hero);
        return true;
    }

    public override void AddAttributes(Hero hero, HeroAttributes sum) => sum.AddSkillPower(hero.Saved<UnlockedCrests>().Crests);

    internal bool HasLearned(Hero hero, int skill, int kind = ActiveSkill) =>
        GetSkills(hero).Any(one => one.FuncType == kind && (one.SkillID == skill || one.SkillTypeID == skill));

    /// <summary>All passive skills that currently have an effect on the hero.</summary>
    internal static IEnumerable<SkillConfig> GetPassiveSkills(Hero hero) =>
        PassiveSkills.GetEquipped(hero).Concat(Talents.GetSkillIds(hero)).Concat(hero.Saved<UnlockedCrests>().Crests)
            .Concat(PassiveEffects.GetSkills(hero))
            .Select(static id => ServerTables<SkillConfig>.Get(id)).OfType<SkillConfig>();

    /// <summary>The sum of a passive effect, in ten-thousandths.</summary>
    internal static int GetPassiveEffect(Hero hero, int effect) =>
        GetPassiveSkills(hero).Select(row => Monsters.GetEffect(row, effect))
            .Sum(value => (effect == LowHealthHealEffect ? value?.Value2 : value?.Value1) ?? 0);
}
