namespace PracticeWorld.Features;

/// <summary>What the mount in use, the pet at his side and his treasures do for a hero without being asked, and what he has eaten.</summary>
sealed class PassiveEffects : Feature
{
    /// <summary>A share more of an attribute; 0 stands for experience, 133 for what he finds.</summary>
    const int Raises = 3103, Experience = 0, Running = 23, Finding = 133, Plain = 500;
    const int Whole = 10000;

    // Shares come after all that they are shares of.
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

    /// <summary>How fast he runs, as clients reckon it.</summary>
    internal uint Pace(Hero hero) => (uint)(Plain * (Whole + Share(hero, Running)) / Whole);

    /// <summary>Now and then somebody leaves twice as much.</summary>
    internal bool FindsMore(Hero hero) => Chance.Int(0, Whole) < Share(hero, Finding);

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (int attribute in (int[])[HeroAttributes.Health, HeroAttributes.Attack, HeroAttributes.Defence, HeroAttributes.HitRate, HeroAttributes.Dodge])
            sum.Add(attribute, (int)(sum[attribute] * (long)Share(hero, attribute) / Whole));
    }
}
