using Hurt = H0614_tagUseSkillPos.tagSkillPosHurtObj;

namespace PracticeWorld.Features;

// How simulated fighters fight against heroes and each other.
sealed partial class SimulatedFighters
{
    const byte Charging = 3, Completed = 0;
    const float RatioUnit = 10000, Sight = 18, ApproachFactor = 0.8f, DistanceTolerance = 1.5f, MinDistanceTolerance = 3, WarningRadius = 5,
        RollDistance = 8, CriticalFactor = 2;
    const double RollSeconds = 0.6;
    /// <summary>Damage factor between two simulated fighters.</summary>
    const float NpcDamageFactor = 0.7f;
    const ushort RollMillisecondsPerCell = 60;

    /// <summary>An opponent: a hero or another simulated fighter.</summary>
    readonly record struct Opponent(Place At, Hero? Hero, SimulatedFighter? Fighter)
    {
        internal uint ID => Hero?.ID ?? Fighter!.ID;
    }

    /// <summary>When each hero last used a skill, and which one.</summary>
    readonly Dictionary<uint, (double At, int Skill)> lastSkills = [];

    Opponent? FindNearestOpponent(SimulatedFighter fighter)
    {
        var heroes = World.HeroesOn(fighter.Position).Where(hero => hero.Side != fighter.Side && !HeroHealth.IsDead(hero))
            .Select(static hero => new Opponent(Place.Of(hero), hero, null));
        var others = GetFightersIn(fighter.Position.InstanceId).Where(other => other.Side != fighter.Side && other.Alive)
            .Select(static other => new Opponent(other.Position, null, other));
        return heroes.Concat(others).Where(opponent => opponent.At.DistanceTo(fighter.Position) <= Sight).Cast<Opponent?>()
            .MinBy(opponent => opponent!.Value.At.DistanceTo(fighter.Position));
    }

    void UpdateFighter(SimulatedFighter fighter, double now)
    {
        bool isStunned = Statuses.Has(fighter.ID, Statuses.StunnedBuff);
        if (isStunned) { Stop(fighter); return; }
        if (fighter.IsSlowed != Statuses.Has(fighter.ID, Statuses.SlowedBuff))
        {
            fighter.IsSlowed = !fighter.IsSlowed;
            MoveTo(fighter, fighter.Goal);
        }
        if (fighter.Field.IsBusy(fighter)) return;
        if (FindNearestOpponent(fighter) is { } opponent) Fight(fighter, opponent, now);
        else if (fighter.Field.GetGoal(fighter) is { } goal && fighter.Goal.DistanceTo(goal) > DistanceTolerance) MoveTo(fighter, goal);
    }

    DuelSituation CreateSituation(SimulatedFighter fighter, Opponent opponent, double now)
    {
        var (lastSkillAt, skill) = opponent.Hero is { } hero ? lastSkills.GetValueOrDefault(hero.ID) : (now, 0);
        return new(now, opponent.At.DistanceTo(fighter.Position) / CellsPerUnit, fighter.HealthShare, lastSkillAt, skill,
            Statuses.Has(fighter.ID, Statuses.StunnedBuff), World.Get<Monsters>().Find(fighter.Helper) is not null);
    }

    void Fight(SimulatedFighter fighter, Opponent opponent, double now)
    {
        var situation = CreateSituation(fighter, opponent, now);
        if (fighter.AI.GetHealShare(situation) is > 0 and var share)
        {
            fighter.Health = (uint)Math.Min(fighter.MaxHealth, fighter.Health + fighter.MaxHealth * share);
            SendHealth(fighter);
        }
        if (fighter.AI.IsIdle(now) || fighter.AI.IsHidden(now)) { Stop(fighter); return; }
        int next = fighter.AI.ChooseSkill(situation, id => ServerTables<SkillConfig>.Get(id) is not null
            && now >= fighter.Cooldowns.GetValueOrDefault(id));
        if (next == DuelOpponentAI.Nothing) KeepDistance(fighter, opponent, now);
        else if ((next == DuelOpponentAI.NormalAttack ? GetNextBasicAttack(fighter) : ServerTables<SkillConfig>.Get(next)) is { } skill)
            ApproachAndAttack(fighter, opponent, skill, now);
    }

    static SkillConfig? GetNextBasicAttack(SimulatedFighter fighter) =>
        ServerTables<JobSetupConfig>.Get(fighter.Job)?.ComAtkIdList is { Length: > 0 } chain
            ? ServerTables<SkillConfig>.Get(chain[fighter.BasicAttackCount % chain.Length]) : null;

    static bool IsBasicAttack(SkillConfig skill) => skill.FuncType == Skills.BasicAttack;

    void ApproachAndAttack(SimulatedFighter fighter, Opponent opponent, SkillConfig skill, double now)
    {
        float reach = skill.AtkDist == 0 ? float.MaxValue : skill.AtkDist + DistanceTolerance, distance = fighter.Position.DistanceTo(opponent.At);
        if (distance > reach)
        {
            if (fighter.AI.MaxDistanceFromCentre == 0)
                MoveTo(fighter, fighter.Position.MoveTowards(opponent.At, distance - skill.AtkDist * ApproachFactor));
            return;
        }
        Stop(fighter);
        double prepareSeconds = IsBasicAttack(skill) ? 0 : Math.Max(fighter.AI.PrepareSeconds, skill.CastTime / 1000.0);
        if (prepareSeconds == 0) { ExecuteSkill(fighter, skill, opponent.At, now); return; }
        fighter.PreparedSkill = (skill, opponent.At, now + prepareSeconds);
        SendToNearby(fighter, new H0812_tagBeginPrepare { PlayerID = fighter.ID, PrepareState = Charging, MaxTime = (uint)(prepareSeconds * 1000),
            PrepareID = (uint)skill.SkillID });
        var warning = new HB404_tagMCNPCSkillWarn
        {
            ObjID = fighter.ID, NPCID = (uint)fighter.NpcId, SkillID = (uint)skill.SkillID, WarnTime = (ushort)(prepareSeconds * 1000),
            RemainTime = (ushort)(prepareSeconds * 1000),
            WarnPosList = [new() { PosX = opponent.At.CellX, PosY = opponent.At.CellY }],
        };
        foreach (var hero in World.HeroesOn(fighter.Position).Where(hero => hero.Side != fighter.Side)) hero.Send(warning);
    }

    /// <summary>Moves to the distance that his fighting style prefers.</summary>
    void KeepDistance(SimulatedFighter fighter, Opponent opponent, double now)
    {
        if (now < fighter.NextMoveAt) return;
        float preferredDistance = fighter.AI.GetPreferredDistance(now) * CellsPerUnit, distance = fighter.Position.DistanceTo(opponent.At);
        if (fighter.AI.MaxDistanceFromCentre > 0)
        {
            if (fighter.Field.GetGoal(fighter) is { } centre && fighter.Position.DistanceTo(centre) > DistanceTolerance) MoveTo(fighter, centre);
        }
        else if (distance > preferredDistance + DistanceTolerance)
            MoveTo(fighter, fighter.Position.MoveTowards(opponent.At, distance - preferredDistance));
        else if (distance < preferredDistance - MinDistanceTolerance) MoveTo(fighter, opponent.At.MoveThrough(fighter.Position, preferredDistance));
        fighter.NextMoveAt = now + 0.5;
    }

    /// <summary>Executes a skill. It hits everybody who is still in its area.</summary>
    void ExecuteSkill(SimulatedFighter fighter, SkillConfig skill, Place position, double now)
    {
        if (fighter.PreparedSkill is not null) SendToNearby(fighter, new H0813_tagPrepareEnd { PlayerID = fighter.ID, Type = Completed });
        bool isPrepared = fighter.PreparedSkill is not null;
        (fighter.PreparedSkill, fighter.Cooldowns[skill.SkillID]) = (null, now + skill.CoolDownTime / 1000.0);
        if (IsBasicAttack(skill)) fighter.BasicAttackCount++;
        float share = (Monsters.GetEffect(skill, Monsters.DamageEffect)?.Value1 ?? 0) / RatioUnit;
        int maxTargets = skill.AtkRadius > 0 || isPrepared ? int.MaxValue : 1;
        float radius = isPrepared ? WarningRadius : Math.Max(DistanceTolerance, skill.AtkRadius);
        Opponent[] hit = share <= 0 ? [] : [.. FindOpponentsNear(fighter, position, radius).Take(maxTargets)];
        var hits = new List<Hurt>();
        foreach (var opponent in hit) if (CalculateHit(fighter, opponent, share) is { } hitRecord) hits.Add(hitRecord);
        SendToNearby(fighter, new H0614_tagUseSkillPos { ObjID = fighter.ID, ObjType = (byte)fighter.Type, SkillID = (ushort)skill.SkillID,
            PosX = position.CellX, PosY = position.CellY, HurtList = [.. hits] });
        fighter.AI.OnSkillUsed(now, IsBasicAttack(skill) ? DuelOpponentAI.NormalAttack : skill.SkillID, hits.Count > 0);
        if (Monsters.GetEffect(skill, Monsters.SummonEffect) is { } helper) SummonHelper(fighter, helper.Value1);
        foreach (var (opponent, hitRecord) in hit.Zip(hits)) ApplyHit(fighter, opponent, hitRecord, skill);
    }

    /// <summary>Summons a helper. The fighter waits until it is dead.</summary>
    void SummonHelper(SimulatedFighter fighter, int helper)
    {
        if (World.HeroesOn(fighter.Position).FirstOrDefault(hero => hero.Side != fighter.Side) is not { } hero
            || ServerTables<NPCConfig>.Get(helper) is not { } kind) return;
        var monster = World.Get<Monsters>().SpawnFor(MonsterScaling.ScaleTo(hero.Level, kind, fighter.Style.Attack), fighter.Position, null);
        fighter.Helper = monster.ID;
        World.Get<Monsters>().AttackNearby(hero, Sight * 2);
    }

    IEnumerable<Opponent> FindOpponentsNear(SimulatedFighter fighter, Place position, float radius) =>
        World.HeroesOn(fighter.Position)
            .Where(hero => hero.Side != fighter.Side && !HeroHealth.IsDead(hero) && !World.Get<Monsters>().IsRolling(hero))
            .Select(static hero => new Opponent(Place.Of(hero), hero, null))
            .Concat(GetFightersIn(fighter.Position.InstanceId).Where(other => other.Side != fighter.Side && other.Alive)
            .Select(static other => new Opponent(other.Position, null, other)))
            .Where(opponent => opponent.At.DistanceTo(position) <= radius).OrderBy(opponent => opponent.At.DistanceTo(position));

    Hurt? CalculateHit(SimulatedFighter fighter, Opponent opponent, float share)
    {
        share *= fighter.Style.Attack * fighter.AI.GetDamageFactor(fighter.HealthShare) * fighter.Field.GetDamageFactor(
            fighter.Side) * Chance.Float(0.85f, 1.15f);
        bool isCritical = Chance.Int(0, 8) == 0;
        if (isCritical) share *= CriticalFactor;
        uint health = opponent.Hero is { } hero ? HeroHealth.GetHealth(hero) : opponent.Fighter!.Health;
        bool isBlocked = false;
        uint damage = opponent.Hero is { } targetHero
            ? (uint)Math.Max(1, HeroHealth.ReduceDamage(targetHero, fighter.AttackDamage, fighter.AttackDamage, out isBlocked) * share)
            : (uint)Math.Max(1, opponent.Fighter!.MaxHealth / 26f * share * NpcDamageFactor);
        damage = Math.Min(damage, health);
        if (opponent.Hero is { } defender) damage = FightingStyles.DodgesHit(defender) ? 0 : FightingStyles.LimitDeadlyHit(defender, damage);
        return new()
        {
            ObjType = (byte)(opponent.Fighter?.Type ?? GameObjType.gotPlayer), ObjID = opponent.ID, HurtHP = damage, CurHP = health - damage,
            AttackType = (byte)(damage == 0 ? HurtAttackType.Miss : isBlocked ? HurtAttackType.Parry : isCritical ? HurtAttackType.SuperHit
                : HurtAttackType.Normal),
        };
    }

    void ApplyHit(SimulatedFighter fighter, Opponent opponent, Hurt hitRecord, SkillConfig skill)
    {
        if (opponent.Fighter is { } other) { DamageFighter(other, hitRecord.HurtHP, fighter.ID); return; }
        var hero = opponent.Hero!;
        if (DamageHero(fighter, hero, hitRecord.HurtHP) > 0)
            Statuses.AddBySkill(hitRecord, fighter.Position, fighter.ID, skill, null, damage =>
                fighter.Field.IsOpen ? DamageHero(fighter, hero, damage) : HeroHealth.GetHealth(hero));
    }

    /// <summary>Returns the health that the hero has left.</summary>
    uint DamageHero(SimulatedFighter fighter, Hero hero, uint damage)
    {
        if (HeroHealth.Damage(hero, damage, killerName: fighter.Name)) fighter.Field.OnKilled(hero.ID, fighter.ID);
        return HeroHealth.GetHealth(hero);
    }

    void DamageFighter(SimulatedFighter fighter, uint damage, uint attackerId)
    {
        if (!fighter.Alive) return;
        fighter.Health -= Math.Min(damage, fighter.Health);
        if (fighter.Alive) return;
        (fighter.PreparedSkill, fighter.Goal) = (null, fighter.Position);
        Statuses.RemoveAllOf(fighter.ID);
        SendToNearby(fighter, fighter.NpcId > 0
            ? new H0608_tagNPCDie { ObjID = fighter.ID, KillerType = (byte)GameObjType.gotPlayer, KillerID = attackerId }
            : new H0609_tagPlayerDie { PlayerID = fighter.ID, KillerID = attackerId });
        fighter.Field.OnKilled(fighter.ID, attackerId);
    }

    /// <summary>Calculates the damage of a hero's skill to the fighters among its targets. They may dodge it.</summary>
    internal IEnumerable<Hurt> CalculateHits(Hero hero, SkillConfig skill, uint[] targetIds, float share, int maxTargets)
    {
        double now = Clocks.ExactReal;
        if (!IsBasicAttack(skill)) lastSkills[hero.ID] = (now, skill.SkillID);
        float reach = skill.AtkDist + skill.AtkRadius + CellsPerUnit * 2;
        foreach (var fighter in fighters.Where(one => targetIds.Contains(one.ID) && one.Alive && one.Field.IsOpen && one.Side != hero.Side
            && one.Position.DistanceTo(Place.Of(hero)) <= reach).Take(Math.Max(0, maxTargets)).ToArray())
        {
            bool isDodged = now < fighter.RollEndsAt || !IsBasicAttack(skill) && fighter.AI.TryDodge(now);
            if (isDodged && now >= fighter.RollEndsAt) Roll(fighter, Place.Of(hero), now);
            var kind = HurtAttackType.Miss;
            uint damage = isDodged || fighter.AI.IsHidden(now) ? 0
                : (uint)Math.Max(1, HeroHealth.RollDamage(hero, 0, out kind) * share * HeroHealth.GetPvpFactor(hero)
                    * FightingStyles.GetTargetFactor(hero, fighter.Health == fighter.MaxHealth, CountOpponents)
                    * fighter.Field.GetDamageFactor(hero.Side));
            damage = Math.Min(damage, fighter.Health);
            yield return new()
            {
                ObjType = (byte)fighter.Type, ObjID = fighter.ID, HurtHP = damage, CurHP = fighter.Health - damage,
                AttackType = (byte)kind,
            };
        }

        int CountOpponents(float far) => GetFightersIn(hero.InstanceId).Count(one => one.Alive && one.Side != hero.Side
            && one.Position.DistanceTo(Place.Of(hero)) <= far);
    }

    /// <summary>Applies the damage. Called after the attack was shown to all clients.</summary>
    internal void ApplyHit(Hero attacker, Hurt hitRecord, SkillConfig skill)
    {
        if (Find(hitRecord.ObjID) is not { } fighter || hitRecord.HurtHP == 0) return;
        DamageFighter(fighter, hitRecord.HurtHP, attacker.ID);
        if (!fighter.Alive) return;
        Statuses.AddBySkill(hitRecord, fighter.Position, attacker.ID, skill, ExpertSkills.GetForm(attacker, skill), damage =>
        {
            if (fighter.Field.IsOpen) DamageFighter(fighter, damage, attacker.ID);
            return fighter.Health;
        });
        if (!Statuses.Has(fighter.ID, Statuses.StunnedBuff) || fighter.PreparedSkill is null) return;
        fighter.PreparedSkill = null;
        World.ReportActivity(attacker, HeroActivity.Interrupted);
    }

    /// <summary>Rolls to one side of the attack's direction.</summary>
    void Roll(SimulatedFighter fighter, Place from, double now)
    {
        (fighter.RollEndsAt, fighter.PreparedSkill) = (now + RollSeconds, null);
        float x = fighter.Position.X - from.X, y = fighter.Position.Y - from.Y, length = Math.Max(0.1f, MathF.Sqrt(x * x + y * y)),
            factor = RollDistance * (Chance.Int(0, 2) * 2 - 1) / length;
        MoveTo(fighter, fighter.Position with { X = fighter.Position.X + y * factor, Y = fighter.Position.Y - x * factor }, RollMillisecondsPerCell);
    }
}
