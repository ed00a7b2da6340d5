using Hurt = H0614_tagUseSkillPos.tagSkillPosHurtObj;

namespace PracticeWorld.Features;

// How monsters fight back. The damage that a client reports is ignored.
sealed partial class Monsters
{
    /// <summary>In server cells: how far a monster follows from its home, and its attack distance.</summary>
    const float MaxChaseDistance = 50, Close = 4.5f;
    /// <summary>Longer for bosses, because their jumps may take them far from home.</summary>
    const float MaxBossChaseDistance = 90;
    /// <summary>Skill effect with the share of the attack that becomes damage, in ten-thousandths.</summary>
    internal const int DamageEffect = 1010;
    const float Whole = 10000;

    HeroHealth HeroHealth => World.Get<HeroHealth>();

    void Fight(Monster beast, Hero foe, double now)
    {
        if (IsTooFarFromHome(beast) || !CanBeTarget(beast, foe)) ChangeTarget(beast);
        else if (Begin(beast, foe, now)) return;
        else if (beast.Position.DistanceTo(Place.Of(foe)) > Close) Chase(beast, foe, now);
        else if (now >= beast.NextAttackAt) AttackHero(beast, foe, now);
    }

    bool CanBeTarget(Monster beast, Hero foe) =>
        foe.IsInWorld && !HeroHealth.IsDead(foe) && beast.Position.DistanceTo(Place.Of(foe)) <= MaxChaseDistance && !IsSafe(foe);

    /// <summary>Attacks another hero who takes part in the fight, or ends it if there is none.</summary>
    void ChangeTarget(Monster beast)
    {
        if (!IsTooFarFromHome(beast) && World.Get<DamageRanks>().GetNextTarget(beast, one => CanBeTarget(beast, one)) is { } next) beast.Target =
            next;
        else GiveUp(beast);
    }

    /// <summary>Monsters don't attack heroes in peaceful areas or during a conversation.</summary>
    bool IsSafe(Hero hero) => hero.InstanceId == 0 && (Place.Of(hero).IsPeaceful || World.Get<Quests>().IsTalking(hero));

    /// <summary>True if the monster is too far from its home. In dungeons there is no limit, because skills can throw monsters far away.</summary>
    static bool IsTooFarFromHome(Monster beast) =>
        beast.Home.InstanceId == 0 && beast.Position.DistanceTo(beast.Home) > (beast.Config.IsBoss > 0 ? MaxBossChaseDistance : MaxChaseDistance);

    void GiveUp(Monster beast)
    {
        beast.Target = null;
        World.Get<DamageRanks>().RemoveFight(beast);
        if (beast.BossFight is null) HealMonster(beast, (int)Whole);
        MoveTo(beast, beast.Home);
    }

    /// <summary>Moves next to the hero, not to the same place.</summary>
    void Chase(Monster beast, Hero foe, double now)
    {
        if (now < beast.NextMoveAt || Statuses.Has(beast.ID, Statuses.RootedBuff)) return;
        beast.NextMoveAt = now + 0.4;
        var goal = Place.Of(foe);
        MoveTo(beast, beast.Position.MoveTowards(goal, beast.Position.DistanceTo(goal) - Close * 0.7f));
    }

    void AttackHero(Monster beast, Hero foe, double now)
    {
        beast.NextAttackAt = now + beast.Config.AtkInterval / 1000.0;
        var hurt = Hurt(beast, foe, 1);
        SendToNearby(beast, new H0602_tagObjBaseAttack
        {
            AttackerID = beast.ID, AttackerObjType = (byte)GameObjType.gotNPC, ObjID = foe.ID, ObjType = (byte)GameObjType.gotPlayer,
            AttackType = hurt.AttackType, Value = hurt.HurtHP, RemainHP = hurt.CurHP,
        });
        DamageHero(beast, foe, hurt.HurtHP);
    }

    /// <summary>Damages the hero and returns whether he is dead. A defeat by a monster that a boss has called counts as one by the boss.</summary>
    bool DamageHero(Monster beast, Hero foe, uint damage)
    {
        bool dies = HeroHealth.Damage(foe, damage, byNpc: beast.Config.NPCID);
        if (dies && beast.CalledBy is { } boss) BossFamiliarity.CountDefeat(foe, boss.Config.NPCID);
        return dies;
    }

    /// <summary>True if an attack hits. The chance depends on hit rate and dodge, between 70% and 99%.</summary>
    static bool Lands(int aim, int dodge) => Chance.Float(0, 1) < Math.Clamp(9f * aim / Math.Max(1, 9f * aim + dodge), 0.7f, 0.99f);

    Hurt Hurt(Monster beast, Hero foe, float share)
    {
        bool lands = !FightingStyles.DodgesHit(foe) && Lands(Math.Max(1, beast.Config.Hit), HeroHealth.GetAttributes(foe)[HeroAttributes.Dodge]);
        float roused = Statuses.Has(beast.ID, Statuses.StrengthenedBuff) ? 1.25f : 1;
        uint damage = lands ? (uint)MathF.Max(1,
            HeroHealth.ReduceDamage(foe, Chance.Int(beast.Config.MinAtk, beast.Config.MaxAtk + 1), beast.Config.MaxAtk) * share * roused) : 0;
        if (lands) ApplyThorns(beast, foe, share * roused);
        float familiarity = BossFamiliarity.GetDamageFactor(foe, (beast.CalledBy ?? beast).Config.NPCID);
        damage = FightingStyles.LimitDeadlyHit(foe, (uint)MathF.Ceiling(damage * familiarity));
        if (lands && !beast.IsSlowed && FightingStyles.GetSlowSeconds(foe) is > 0 and var seconds) SlowDown(beast, seconds, foe.ID);
        uint health = HeroHealth.GetHealth(foe);
        return new()
        {
            ObjType = (byte)GameObjType.gotPlayer, ObjID = foe.ID, HurtHP = damage, CurHP = health - Math.Min(damage, health),
            AttackType = (byte)(!lands ? HurtAttackType.Miss : share > 1 ? HurtAttackType.SuperHit : HurtAttackType.Normal),
        };
    }

    /// <summary>True if this was the last living monster of its group. Groups then respawn sooner, so that players don't have to wait.</summary>
    bool IsLastOfPack(Monster beast)
    {
        var pack = all.Where(one => one.Home == beast.Home && one.Config == beast.Config).ToArray();
        return pack.Length > 1 && !Array.Exists(pack, static one => one.Alive);
    }

    void OnKilled(Monster beast, Hero last, int skill)
    {
        var (hero, others) = World.Get<DamageRanks>().GetOwner(beast, last);
        var great = World.Get<WorldBosses>();
        double rest = great.GetRespawnSeconds(beast.Config.NPCID, hero, IsLastOfPack(beast) ? GroupRespawnSeconds : RespawnSeconds);
        beast.RespawnsAt = Clocks.ExactReal + rest;
        beast.PreparedSkill = null;
        Statuses.RemoveAllOf(beast.ID);
        SendToNearby(beast, new H0608_tagNPCDie { ObjID = beast.ID, Reason = (uint)skill, KillerType = (byte)GameObjType.gotPlayer,
            KillerID = last.ID });
        if (beast.BossFight is { } keeper)
        {
            keeper.OnKilled(last);
            return;
        }
        if (Skills.Passive(last, Skills.KillHealEffect) is > 0 and var share)
            HeroHealth.Heal(last, (uint)(HeroHealth.GetAttributes(last)[HeroAttributes.Health] * (long)share / (int)Whole));
        // The owner comes first, because some rewards are only for the first hero who kills a boss.
        Count(beast, hero);
        foreach (var one in others) Count(beast, one);
        great.OnBossKilled(hero, beast.Config.NPCID, beast.Home, rest, World.Get<DamageRanks>().GetDamage(hero, beast));
        World.Get<Loot>().Leave(hero, beast.Config, beast.Position);
        // In a dungeon each team member gets loot of his own.
        if (beast.Home.InstanceId != 0) foreach (var mate in World.Get<Dungeons>().GetTeammates(hero))
            World.Get<Loot>().Leave(mate, beast.Config, beast.Position);
        World.Get<DamageRanks>().RemoveFight(beast);
    }

    /// <summary>Gives a hero who took part in the kill his experience, and informs all features.</summary>
    void Count(Monster beast, Hero hero)
    {
        uint exp = World.Get<ItemBuffs>().ApplyExpBonuses(hero, beast.Config.GetExp(hero.Level));
        World.Get<Dungeons>().AddMonsterExp(hero, exp);
        World.Get<Experience>().AddExp(hero, exp);
        World.ForEachFeature(feature => feature.OnNpcKilled(hero, beast.Config.NPCID));
        World.ReportActivity(hero, HeroActivity.Felled, what: beast.Config.NPCID);
        if (beast.IsBoss) World.ReportActivity(hero, HeroActivity.FelledGreat, what: beast.Config.NPCID);
        if (beast.IsBoss && HeroHealth.LastDamagedAt(hero) < beast.FightStartedAt) World.ReportActivity(hero, HeroActivity.FelledUnhurt);
    }
}
