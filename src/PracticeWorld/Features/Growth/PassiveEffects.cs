namespace PracticeWorld.Features;

/// <summary>Passive effects of the current mount, the active pet, treasures and other sources.</summary>
sealed class PassiveEffects : Feature
{
    /// <summary>
    /// Skill effect that raises an attribute by a share. Two attribute numbers stand for something else: 0 for experience, 133 for loot.
    /// </summary>
    const int RaiseEffect = 3103, Experience = 0, SpeedAttribute = 23, LootAttribute = 133, BaseSpeed = 500;
    const int RatioUnit = 10000;

    // Must run after all features that add to the attributes, because it adds shares of their total.
    protected override int Order => 90;

    internal static IEnumerable<int> GetSkills(Hero hero)
    {
        if (Mounts.GetCurrentMount(hero) is { } mount)
            foreach (var row in ServerTables<HorseUpConfig>.All.Where(row => row.HorseID == mount.HorseID && row.SkillID.Length > 0))
                yield return row.SkillID[0];
        foreach (int skill in Pets.GetActivePet(hero)?.Skills ?? []) yield return skill;
        foreach (int skill in GodWeapons.GetSkills(hero)) yield return skill;
        foreach (int skill in Treasures.GetSkills(hero)) yield return skill;
        foreach (int skill in Runes.GetSkills(hero)) yield return skill;
        foreach (int skill in DivineBeasts.GetSkills(hero)) yield return skill;
        foreach (int skill in GatherSouls.GetSkills(hero)) yield return skill;
    }

    int GetShare(Hero hero, int attribute) =>
        GetSkills(hero).Concat(World.Get<ItemBuffs>().GetActive(hero)).Select(static id => ServerTables<SkillConfig>.Get(id)).OfType<SkillConfig>()
        .Sum(row => GetShare(row, attribute));

    /// <summary>One skill can raise up to three attributes.</summary>
    static int GetShare(SkillConfig row, int attribute)
    {
        return Read(row.Effect1, row.EffectValue11, row.EffectValue12) + Read(row.Effect2, row.EffectValue21, row.EffectValue22)
            + Read(row.Effect3, row.EffectValue31, row.EffectValue32);

        int Read(int effect, int raised, int share) => effect == RaiseEffect && raised == attribute ? share : 0;
    }

    internal int GetExpBonus(Hero hero) => GetShare(hero, Experience);

    /// <summary>Running speed in the client's unit.</summary>
    internal uint GetSpeed(Hero hero) => (uint)(BaseSpeed * (RatioUnit + GetShare(hero, SpeedAttribute)) / RatioUnit);

    /// <summary>True if this monster's loot is doubled by chance.</summary>
    internal bool RollDoubleLoot(Hero hero) => Chance.Int(0, RatioUnit) < GetShare(hero, LootAttribute);

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (int attribute in (int[])[HeroAttributes.Health, HeroAttributes.Attack, HeroAttributes.Defence, HeroAttributes.HitRate,
            HeroAttributes.Dodge])
            sum.Raise(attribute, GetShare(hero, attribute));
    }
}
