using Hurt = H0614_tagUseSkillPos.tagSkillPosHurtObj;

namespace PracticeWorld.Features;

/// <summary>
/// Fights between players, on maps that allow them. A hero in peace mode can only hurt players who have attacked him without a reason.
/// </summary>
sealed class AttackModes : Feature
{
    const float DistanceTolerance = 4;
    /// <summary>At least this share of the damage remains, whatever the opponent's PvP defence is.</summary>
    const float MinDamageShare = 0.2f;

    /// <summary>Seconds after such an attack in which the victim may fight back in any attack mode.</summary>
    const double FightBackSeconds = 30;
    const double RedNameSeconds = 600;

    readonly Dictionary<uint, E_AttackMode> modes = [];
    /// <summary>Until when a hero may fight back against a player who has attacked him without a reason.</summary>
    readonly Dictionary<(uint Victim, uint Attacker), double> fightBackUntil = [];

    static int GetAllowedModes(ushort map) => ServerTables<MapConfig>.Get(map)?.AtkType ?? 1;

    /// <summary>Each map has its own default mode.</summary>
    public override void OnMapEntered(Hero hero)
    {
        if (hero.InstanceId == 0) hero.JoinSide(0);
        // The client forgets the attackers at the same time.
        foreach (var pair in fightBackUntil.Keys) if (pair.Victim == hero.ID) fightBackUntil.Remove(pair);
        SetMode(hero, (byte)(ServerTables<MapConfig>.Get(hero.MapID)?.Camp ?? 0));
    }

    void Answer(Hero hero, C030A_tagCChangeAttackMode request) { if ((GetAllowedModes(hero.MapID) >> request.Mode & 1) == 1) SetMode(hero,
        request.Mode); }

    void SetMode(Hero hero, byte mode)
    {
        modes[hero.ID] = (E_AttackMode)mode;
        hero.Send(new HA202_tagMCAttackMode { Mode = mode });
    }

    /// <summary>
    /// A hero who has killed a player without a reason has a red name for some time. To fight back is a reason, and so is the other's red name.
    /// </summary>
    public override void OnPlayerKilled(Hero hero, Hero other)
    {
        if (other.InstanceId == 0 && !CanFightBack(hero, other) && !World.Get<Statuses>().Has(other.ID, Statuses.KillerBuff))
            World.Get<Statuses>().Add(hero.ID, GameObjType.gotPlayer, hero.MapID, Statuses.KillerBuff, RedNameSeconds);
    }

    bool CanFightBack(Hero hero, Hero opponent) => fightBackUntil.ContainsKey((hero.ID, opponent.ID));

    void AllowFightBack(Hero victim, Hero attacker)
    {
        if (!CanFightBack(victim, attacker)) victim.Send(new HB411_tagMCAddMaliciousAtkPlayer { AtkPlayerID = attacker.ID });
        fightBackUntil[(victim.ID, attacker.ID)] = Clocks.ExactReal + FightBackSeconds;
    }

    /// <summary>The client forgets the attackers when it gets a new position on the same map.</summary>
    internal void SendAttackers(Hero victim)
    {
        foreach (var pair in fightBackUntil.Keys)
            if (pair.Victim == victim.ID) victim.Send(new HB411_tagMCAddMaliciousAtkPlayer { AtkPlayerID = pair.Attacker });
    }

    public override void OnUpdate(double seconds)
    {
        foreach (var (pair, until) in fightBackUntil)
        {
            if (Clocks.ExactReal < until) continue;
            fightBackUntil.Remove(pair);
            World.Heroes.FirstOrDefault(hero => hero.ID == pair.Victim)?.Send(new HB412_tagMCDelMaliciousAtkPlayer { AtkPlayerID = pair.Attacker });
        }
    }

    /// <summary>Calculates the damage of a skill to its player targets, without applying it.</summary>
    internal IEnumerable<Hurt> CalculateHits(Hero hero, SkillConfig skill, uint[] targets, float share, int maxTargets)
    {
        foreach (var hit in World.Get<SimulatedFighters>().CalculateHits(hero, skill, targets, share, maxTargets)) yield return hit;
        if (maxTargets <= 0 || Place.Of(hero).IsPeaceful || World.Get<CrossServerArena>().IsBetweenRounds(hero)) yield break;
        bool isPeaceful = modes.GetValueOrDefault(hero.ID) == E_AttackMode.Peace;
        var (heroHealth, styles) = (World.Get<HeroHealth>(), World.Get<FightingStyles>());
        float reach = skill.AtkDist + skill.AtkRadius + DistanceTolerance;
        if (!isPeaceful)
            foreach (var hit in World.Get<SimulatedPlayers>().CalculateHits(hero, targets, reach).Take(maxTargets)) yield return hit;
        foreach (var opponent in World.HeroesOn(Place.Of(hero))
            .Where(one => one != hero && targets.Contains(one.ID) && !heroHealth.IsDead(one) && (one.Side == 0 || one.Side != hero.Side)
                && (!isPeaceful || CanFightBack(hero, one))).Take(maxTargets).ToArray())
        {
            if (Place.Of(hero).DistanceTo(Place.Of(opponent)) > reach || Place.Of(opponent).IsPeaceful) continue;
            var (ownAttributes, targetAttributes) = (heroHealth.GetAttributes(hero), heroHealth.GetAttributes(opponent));
            float pvpFactor = Math.Max(MinDamageShare, 1 + ownAttributes.GetShare(HeroAttributes.PvpDamage)
                - targetAttributes.GetShare(HeroAttributes.PvpDefence));
            int defence = targetAttributes[HeroAttributes.Defence] + targetAttributes[HeroAttributes.FinalDefence];
            uint damage = (uint)Math.Max(1, heroHealth.RollDamage(hero, defence, out var kind) * share
                * heroHealth.GetDamageFactor(opponent) * (1 - targetAttributes.GetShare(HeroAttributes.DefenceShare))
                * pvpFactor * styles.GetTargetFactor(hero, heroHealth.HasFullHealth(opponent), static _ => 1));
            damage = styles.DodgesHit(opponent) ? 0 : styles.LimitDeadlyHit(opponent, Math.Min(damage, heroHealth.GetHealth(opponent)));
            yield return new()
            {
                ObjType = (byte)GameObjType.gotPlayer, ObjID = opponent.ID, HurtHP = damage, CurHP = heroHealth.GetHealth(opponent) - damage,
                AttackType = (byte)(damage == 0 ? HurtAttackType.Miss : kind),
            };
        }
    }

    /// <summary>True if one of the targets is a real or simulated player.</summary>
    internal bool HasPlayerTarget(uint[] targets) =>
        World.Heroes.Any(one => targets.Contains(one.ID)) || World.Get<SimulatedPlayers>().IsTarget(targets)
        || targets.Any(one => World.Get<SimulatedFighters>().Find(one) is not null);

    /// <summary>Applies the damage. Called after the attack was shown to all clients.</summary>
    internal void ApplyHits(Hero attacker, IEnumerable<Hurt> hits, SkillConfig skill)
    {
        foreach (var hit in hits)
        {
            if (hit.HurtHP > 0) World.Get<HeroHealth>().HealByHit(attacker, isKill: hit.CurHP == 0);
            if (World.Heroes.FirstOrDefault(one => one.ID == hit.ObjID) is not { } opponent)
                World.Get<SimulatedFighters>().ApplyHit(attacker, hit, skill);
            else
            {
                if (opponent.InstanceId == 0 && !CanFightBack(attacker, opponent)) AllowFightBack(opponent, attacker);
                if (DamagePlayer(attacker, opponent, hit.HurtHP) > 0)
                    World.Get<Statuses>().AddBySkill(hit, Place.Of(opponent), attacker.ID, skill, ExpertSkills.GetForm(attacker, skill),
                        damage => DamagePlayer(attacker, opponent, damage));
            }
        }
    }

    /// <summary>Returns the health that the opponent has left.</summary>
    uint DamagePlayer(Hero attacker, Hero opponent, uint damage)
    {
        if (World.Get<HeroHealth>().Damage(opponent, damage, byPlayer: attacker))
            World.ForEachFeature(feature => feature.OnPlayerKilled(attacker, opponent));
        return World.Get<HeroHealth>().GetHealth(opponent);
    }
}
