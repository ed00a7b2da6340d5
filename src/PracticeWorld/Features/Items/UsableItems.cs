using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>Effects of potions, scrolls and other usable items.</summary>
sealed class UsableItems : Feature
{
    internal const int BuffEffect = 3103;
    const int HealEffect = 3101, ExpEffect = 3102, OfflineTimeEffect = 3106, CopperEffect = 3107;
    const double PotionCooldown = 12;
    /// <summary>A potion heals at most this share of the hero's maximum health.</summary>
    const float MaxHealShare = 0.4f;

    readonly Dictionary<uint, double> potionReadyAt = [];

    public override bool TryUseItem(Hero hero, ItemStack stack, ref int count, uint choice)
    {
        var row = stack.Row;
        // The client shows the effect of the seal when its use has succeeded.
        if (row.ID == PlayerMainDate.EmperorSealItemId) { count = 1; return true; }
        switch (row.Effect1)
        {
            case HealEffect:
                count = 1;
                if (World.Get<HeroHealth>().IsDead(hero) || Clocks.ExactReal < potionReadyAt.GetValueOrDefault(hero.ID)) return false;
                potionReadyAt[hero.ID] = Clocks.ExactReal + PotionCooldown;
                World.Get<HeroHealth>().Heal(hero,
                    (uint)MathF.Min(row.EffectValueA1, World.Get<HeroHealth>().GetAttributes(hero)[HeroAttributes.Health] * MaxHealShare),
                    showsNumber: true);
                return true;
            case ExpEffect:
                var level = ServerTables<PlayerLVConfig>.Get(hero.Level);
                ulong exp = ItemTipsModel.EvaluateExp(ServerTables.Text("ExpValueDes"), level, row.EffectValueA1);
                if (exp == 0)
                {
                    Notices.Send(hero, "HighestLevel");
                    return false;
                }
                World.Get<Experience>().AddExp(hero, (uint)exp * (uint)count);
                return true;
            case BuffEffect:
                count = 1;
                return World.Get<ItemBuffs>().TryAddBuff(hero, row.AddSkill1);
            case OfflineTimeEffect:
                if (World.Get<OfflineRewards>().Add(hero, row.EffectValueA1 * count)) return true;
                Notices.Send(hero, "OfflinePluginTime");
                return false;
            case CopperEffect:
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
    const int ExpEffect = 3104;
    const float RatioUnit = 10000;
    const int Percent = 100;

    static readonly Lazy<int[]> itemBuffIds =
        new(static () => [.. ServerTables<ItemConfig>.All.Where(static row => row.Effect1 == UsableItems.BuffEffect)
            .Select(static row => row.AddSkill1).Distinct()]);
    static readonly Lazy<SkillConfig[]> expBuffs = new(static () => [.. ServerTables<SkillConfig>.All.Where(static row => row.Effect1 == ExpEffect)]);

    /// <summary>Active buffs and their remaining seconds.</summary>
    sealed class RemainingBuffs
    {
        /// <summary>When the hero logged out. He gets them back when he enters his map.</summary>
        public Dictionary<int, double> Left = [];
        /// <summary>While the hero is in the world, as <see cref="OfflineRewards"/> last noted them. Only used if the game is killed.</summary>
        public Dictionary<int, double> Noted = [];
    }

    // Must run before the hero's buffs are removed.
    protected override int Order => -1;

    /// <summary>The active item buffs of a hero.</summary>
    internal IEnumerable<int> GetActive(Hero hero) => itemBuffIds.Value.Where(skill => World.Get<Statuses>().Has(hero.ID, skill));

    Dictionary<int, double> GetRemaining(Hero hero) =>
        GetActive(hero).ToDictionary(static skill => skill, skill => World.Get<Statuses>().GetSecondsLeft(hero.ID, skill));

    /// <summary>Saves the active buffs of a hero who is in the world, in case the game is killed.</summary>
    internal void Note(Hero hero) => hero.Saved<RemainingBuffs>().Noted = GetRemaining(hero);

    /// <summary>After the game was killed, its last note replaces the logout that is missing.</summary>
    public override void OnStarted() { foreach (var hero in World.Accounts.Heroes) KeepForNextLogin(hero, hero.Saved<RemainingBuffs>().Noted); }

    public override void OnDisconnected(Hero hero) => KeepForNextLogin(hero, GetRemaining(hero));

    /// <summary>Buffs of an earlier logout stay if the hero has not entered his map since.</summary>
    static void KeepForNextLogin(Hero hero, Dictionary<int, double> buffs)
    {
        var remaining = hero.Saved<RemainingBuffs>();
        foreach (var (skill, seconds) in buffs) remaining.Left[skill] = seconds;
        remaining.Noted = [];
    }

    public override void OnMapEntered(Hero hero)
    {
        foreach (var (skill, seconds) in hero.Saved<RemainingBuffs>().Left) AddBuff(hero, skill, seconds);
        hero.Saved<RemainingBuffs>().Left = [];
    }

    void AddBuff(Hero hero, int skill, double seconds)
    {
        World.Get<Statuses>().Add(hero.ID, GameObjType.gotPlayer, hero.MapID, skill, seconds, end: () => OnBuffsChanged(hero));
        OnBuffsChanged(hero);
    }

    void OnBuffsChanged(Hero hero)
    {
        World.Get<HeroHealth>().SendAttributes(hero);
        Note(hero);
    }

    internal bool TryAddBuff(Hero hero, int skill)
    {
        var (statuses, row) = (World.Get<Statuses>(), ServerTables<SkillConfig>.Get(skill));
        if (row is null) return false;
        int[] others = [.. ServerTables<SkillConfig>.All.Where(one =>
            one.SkillTypeID == row.SkillTypeID && one.SkillID != skill && statuses.Has(hero.ID, one.SkillID)).Select(static one => one.SkillID)];
        if (others.Any(other => ServerTables<SkillConfig>.Get(other)!.SkillLV > row.SkillLV)) { Notices.Send(hero, "Blessing_Stronger"); return false; }
        foreach (int other in others) statuses.Remove(hero.ID, other);
        AddBuff(hero, skill, row.LastTime6 / 1000.0 + statuses.GetSecondsLeft(hero.ID, skill));
        return true;
    }

    /// <summary>Experience from a monster with all bonuses: buffs, team, world level, VIP rank and campaigns.</summary>
    internal uint ApplyExpBonuses(Hero hero, int exp)
    {
        int bonus = expBuffs.Value.Where(row => World.Get<Statuses>().Has(hero.ID, row.SkillID)).Sum(static row => row.EffectValue11)
            + World.Get<Dungeons>().GetExpBonus(hero) + World.Get<PassiveEffects>().GetExpBonus(hero) + World.Get<WorldLevel>().GetExpBonus(hero)
            + Vip.GetPrivilege(hero, (int)VipPrivilegeType.KillMonsterExpUp)
            + World.Get<Teams>().CountTeammatesNearby(hero) * MyTeam.ExpPercentPerMember * Percent;
        return (uint)(exp * World.Get<MultipleExp>().GetExpFactor(hero) * (1 + bonus / RatioUnit));
    }
}
