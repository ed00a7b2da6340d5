namespace PracticeWorld.Features;

/// <summary>Passive effects of the current mount, the active pet, treasures and other sources.</summary>
sealed class PassiveEffects : Feature
{
    /// <summary>
    /// Skill effect that raises an attribute by a share. Two attribute numbers stand for something else: 0 for experience, 133 for loot.
    /// </summary>
    const int Raises = 3103, Experience = 0, Running = 23, Finding = 133, Plain = 500;
    const int Whole = 10000;

    // Must run after all features that add to the attributes, because it adds shares of their total.
    protected override int Order => 90;

    internal static IEnumerable<int> SkillsOf(Hero hero)
    {
        if (Mounts.Ridden(hero) is { } mount)
            foreach (var row in ServerTables<HorseUpConfig>.All.Where(row => row.HorseID == mount.HorseID && row.SkillID.Length > 0)) yield return row.SkillID[0];
        foreach (int skill in Pets.Out(hero)?.Skills ?? []) yield return skill;
        foreach (int skill in GodWeapons.SkillsOf(hero)) yield return skill;
        foreach (int skill in Treasures.SkillsOf(hero)) yield return skill;
        foreach (int skill in Runes.SkillsOf(hero)) yield return skill;
        foreach (int skill in DivineBeasts.SkillsOf(hero)) yield return skill;
        foreach (int skill in GatherSouls.SkillsOf(hero)) yield return skill;
    }

    int Share(Hero hero, int attribute) => SkillsOf(hero).Concat(World.Get<ItemBuffs>().On(hero)).Select(static id => ServerTables<SkillConfig>.Get(id)).OfType<SkillConfig>()
        .Where(row => row.Effect1 == Raises && row.EffectValue11 == attribute).Sum(static row => row.EffectValue12);

    internal int Teaches(Hero hero) => Share(hero, Experience);

    /// <summary>Running speed in the client's unit.</summary>
    internal uint Pace(Hero hero) => (uint)(Plain * (Whole + Share(hero, Running)) / Whole);

    /// <summary>True if this monster's loot is doubled by chance.</summary>
    internal bool FindsMore(Hero hero) => Chance.Int(0, Whole) < Share(hero, Finding);

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (int attribute in (int[])[HeroAttributes.Health, HeroAttributes.Attack, HeroAttributes.Defence, HeroAttributes.HitRate, HeroAttributes.Dodge])
            sum.Add(attribute, (int)(sum[attribute] * (long)Share(hero, attribute) / Whole));
    }
}
