using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>Effects of potions, scrolls and other usable items.</summary>
sealed class UsableItems : Feature
{
    internal const int Lends = 3103;
    const int Heals = 3101, Teaches = 3102, FightsOn = 3106, Pays = 3107;
    const double Rest = 12;
    /// <summary>A potion heals at most this share of the hero's maximum health.</summary>
    const float Most = 0.4f;

    readonly Dictionary<uint, double> rests = [];

    public override bool TryUseItem(Hero hero, ItemStack stack, ref int count, uint choice)
    {
        var row = stack.Row;
        switch (row.Effect1)
        {
            case Heals:
                count = 1;
                if (World.Get<HeroHealth>().IsDead(hero) || Clocks.ExactReal < rests.GetValueOrDefault(hero.ID)) return false;
                rests[hero.ID] = Clocks.ExactReal + Rest;
                World.Get<HeroHealth>().Heal(hero, (uint)MathF.Min(row.EffectValueA1, World.Get<HeroHealth>().AttributesOf(hero)[HeroAttributes.Health] * Most));
                return true;
            case Teaches:
                World.Get<Experience>().AddExp(hero, (uint)(ServerTables<PlayerLVConfig>.Get(hero.Level)?.ReExp ?? 0) * 6 * (uint)(row.EffectValueA1 * count));
                return true;
            case Lends:
                count = 1;
                return World.Get<ItemBuffs>().Lend(hero, row.AddSkill1);
            case FightsOn: return World.Get<OfflineRewards>().Add(hero, row.EffectValueA1 * count);
            case Pays:
                World.Get<Wallet>().Add(hero, Money.Copper, (uint)(row.EffectValueA1 * count));
                return true;
            default: return false;
        }
    }
}

/// <summary>Buffs from meals and scrolls. Of one type only the strongest is active. Using the same one again extends its time.</summary>
sealed class ItemBuffs : Feature
{
    /// <summary>Buff effect that adds experience, in hundredths of a percent.</summary>
    const int Learns = 3104;
    const float Whole = 10000;
    const int Percent = 100;

    static readonly Lazy<int[]> lent =
        new(static () => [.. ServerTables<ItemConfig>.All.Where(static row => row.Effect1 == UsableItems.Lends).Select(static row => row.AddSkill1).Distinct()]);
    static readonly Lazy<SkillConfig[]> scrolls = new(static () => [.. ServerTables<SkillConfig>.All.Where(static row => row.Effect1 == Learns)]);

    /// <summary>Active buffs and their remaining seconds when the hero logged out.</summary>
    sealed class RemainingBuffs { public Dictionary<int, double> Left = []; }

    // Must run before the hero's buffs are removed.
    protected override int Order => -1;

    /// <summary>The active item buffs of a hero.</summary>
    internal IEnumerable<int> On(Hero hero) => lent.Value.Where(skill => World.Get<Statuses>().Has(hero.ID, skill));

    public override void OnDisconnected(Hero hero) => hero.Saved<RemainingBuffs>().Left = On(hero).ToDictionary(static skill => skill, skill => World.Get<Statuses>().Left(hero.ID, skill));

    public override void OnMapEntered(Hero hero)
    {
        foreach (var (skill, seconds) in hero.Saved<RemainingBuffs>().Left) Put(hero, skill, seconds);
        hero.Saved<RemainingBuffs>().Left = [];
    }

    void Put(Hero hero, int skill, double seconds)
    {
        World.Get<Statuses>().Add(hero.ID, GameObjType.gotPlayer, hero.MapID, skill, seconds, end: () => World.Get<HeroHealth>().SendAttributes(hero));
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    internal bool Lend(Hero hero, int skill)
    {
        var (all, row) = (World.Get<Statuses>(), ServerTables<SkillConfig>.Get(skill));
        if (row is null) return false;
        int[] others = [.. ServerTables<SkillConfig>.All.Where(one =>
            one.SkillTypeID == row.SkillTypeID && one.SkillID != skill && all.Has(hero.ID, one.SkillID)).Select(static one => one.SkillID)];
        if (others.Any(other => ServerTables<SkillConfig>.Get(other)!.SkillLV > row.SkillLV)) { Notices.Send(hero, "Blessing_Stronger"); return false; }
        foreach (int other in others) all.Remove(hero.ID, other);
        Put(hero, skill, row.LastTime6 / 1000.0 + all.Left(hero.ID, skill));
        return true;
    }

    /// <summary>Experience from a monster with all bonuses: buffs, team, world level, VIP rank and campaigns.</summary>
    internal uint Taught(Hero hero, int exp)
    {
        int more = scrolls.Value.Where(row => World.Get<Statuses>().Has(hero.ID, row.SkillID)).Sum(static row => row.EffectValue11)
            + World.Get<Dungeons>().Thanked(hero) + World.Get<PassiveEffects>().Teaches(hero) + World.Get<WorldLevel>().Rate(hero)
            + Vip.Privilege(hero, (int)VipPrivilegeType.KillMonsterExpUp)
            + World.Get<Teams>().Company(hero) * MyTeam.ExpPercentPerMember * Percent;
        return (uint)(exp * World.Get<MultipleExp>().Lessons(hero) * (1 + more / Whole));
    }
}
