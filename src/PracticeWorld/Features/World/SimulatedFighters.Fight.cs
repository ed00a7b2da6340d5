using Hurt = H0614_tagUseSkillPos.tagSkillPosHurtObj;

namespace PracticeWorld.Features;

// How simulated fighters fight against heroes and each other.
sealed partial class SimulatedFighters
{
    const byte Charging = 3, Completed = 0;
    const float Whole = 10000, Sight = 18, ApproachFactor = 0.8f, DistanceTolerance = 1.5f, MinDistanceTolerance = 3, WarningRadius = 5,
        RollDistance = 8, CriticalFactor = 2;
    const double RollSeconds = 0.6;
    /// <summary>Damage factor between two simulated fighters.</summary>
    const float NpcDamageFactor = 0.7f;
    const ushort RollSpeed = 60;

    /// <summary>An opponent: a hero or another simulated fighter.</summary>
    readonly record struct Foe(Place At, Hero? Hero, SimulatedFighter? Fighter)
    {
        internal uint ID => Hero?.ID ?? Fighter!.ID;
    }

    /// <summary>When each hero last used a skill, and which one.</summary>
    readonly Dictionary<uint, (double At, int Skill)> used = [];

    Foe? FindNearestFoe(SimulatedFighter fighter)
    {
        var heroes = World.HeroesOn(fighter.Position).Where(hero => hero.Side != fighter.Side && !HeroHealth.IsDead(hero))
            .Select(static hero => new Foe(Place.Of(hero), hero, null));
        var others = In(fighter.Position.InstanceId).Where(other => other.Side != fighter.Side && other.Alive)
            .Select(static other => new Foe(other.Position, null, other));
        return heroes.Concat(others).Where(foe => foe.At.DistanceTo(fighter.Position) <= Sight).Cast<Foe?>()
            .MinBy(foe => foe!.Value.At.DistanceTo(fighter.Position));
    }

    void UpdateFighter(SimulatedFighter fighter, double now)
    {
        bool dazed = Statuses.Has(fighter.ID, Statuses.StunnedBuff);
        if (dazed) { Stop(fighter); return; }
        if (fighter.Field.IsBusy(fighter)) return;
        if (FindNearestFoe(fighter) is { } foe) Fight(fighter, foe, now);
        else if (fighter.Field.GetGoal(fighter) is { } errand && fighter.Goal.DistanceTo(errand) > DistanceTolerance) MoveTo(fighter, errand);
    }

    DuelSituation CreateSight(SimulatedFighter fighter, Foe foe, double now)
    {
        var (struck, skill) = foe.Hero is { } hero ? used.GetValueOrDefault(hero.ID) : (now, 0);
        return new(now, foe.At.DistanceTo(fighter.Position) / CellsPerUnit, fighter.HealthShare, struck, skill,
            Statuses.Has(fighter.ID, Statuses.StunnedBuff), World.Get<Monsters>().Find(fighter.Helper) is not null);
    }

    void Fight(SimulatedFighter fighter, Foe foe, double now)
    {
        var sight = CreateSight(fighter, foe, now);
        if (fighter.Mind.GetHealShare(sight) is > 0 and var share)
        {
            fighter.Health = (uint)Math.Min(fighter.MaxHealth, fighter.Health + fighter.MaxHealth * share);
            SendHealth(fighter);
        }
        if (fighter.Mind.IsIdle(now) || fighter.Mind.IsHidden(now)) { Stop(fighter); return; }
        int next = fighter.Mind.ChooseSkill(sight, id => ServerTables<SkillConfig>.Get(id) is not null
            && now >= fighter.Cooldowns.GetValueOrDefault(id));
        if (next == DuelOpponentAI.Nothing) KeepDistance(fighter, foe, now);
        else if ((next == DuelOpponentAI.NormalAttack ? GetNextBasicAttack(fighter) : ServerTables<SkillConfig>.Get(next)) is { } skill)
            ApproachAndAttack(fighter, foe, skill, now);
    }

    static SkillConfig? GetNextBasicAttack(SimulatedFighter fighter) =>
        ServerTables<JobSetupConfig>.Get(fighter.Job)?.ComAtkIdList is { Length: > 0 } chain
            ? ServerTables<SkillConfig>.Get(chain[fighter.BasicAttackCount % chain.Length]) : null;

    static bool IsBasicAttack(SkillConfig skill) => skill.FuncType == Skills.BasicAttack;

    void ApproachAndAttack(SimulatedFighter fighter, Foe foe, SkillConfig skill, double now)
    {
        float reach = skill.AtkDist == 0 ? float.MaxValue : skill.AtkDist + DistanceTolerance, far = fighter.Position.DistanceTo(foe.At);
        if (far > reach)
        {
            if (fighter.Mind.MaxDistanceFromCentre == 0) MoveTo(fighter, fighter.Position.MoveTowards(foe.At, far - skill.AtkDist * ApproachFactor));
            return;
        }
        Stop(fighter);
        double takes = IsBasicAttack(skill) ? 0 : Math.Max(fighter.Mind.PrepareSeconds, skill.CastTime / 1000.0);
        if (takes == 0) { ExecuteSkill(fighter, skill, foe.At, now); return; }
        fighter.PreparedSkill = (skill, foe.At, now + takes);
        SendToNearby(fighter, new H0812_tagBeginPrepare { PlayerID = fighter.ID, PrepareState = Charging, MaxTime = (uint)(takes * 1000),
            PrepareID = (uint)skill.SkillID });
        var warning = new HB404_tagMCNPCSkillWarn
        {
            ObjID = fighter.ID, NPCID = (uint)fighter.NpcId, SkillID = (uint)skill.SkillID, WarnTime = (ushort)(takes * 1000),
            RemainTime = (ushort)(takes * 1000),
            WarnPosList = [new() { PosX = foe.At.CellX, PosY = foe.At.CellY }],
        };
        foreach (var hero in World.HeroesOn(fighter.Position).Where(hero => hero.Side != fighter.Side)) hero.Send(warning);
    }

    /// <summary>Moves to the distance that his fighting style prefers.</summary>
    void KeepDistance(SimulatedFighter fighter, Foe foe, double now)
    {
        if (now < fighter.NextMoveAt) return;
        float wants = fighter.Mind.GetPreferredDistance(now) * CellsPerUnit, far = fighter.Position.DistanceTo(foe.At);
        if (fighter.Mind.MaxDistanceFromCentre > 0) { if (fighter.Field.GetGoal(fighter) is { } middle && fighter.Position.DistanceTo(middle) > DistanceTolerance) MoveTo(fighter, middle); }
        else if (far > wants + DistanceTolerance) MoveTo(fighter, fighter.Position.MoveTowards(foe.At, far - wants));
        else if (far < wants - MinDistanceTolerance) MoveTo(fighter, foe.At.MoveThrough(fighter.Position, wants));
        fighter.NextMoveAt = now + 0.5;
    }

    /// <summary>Executes a skill. It hits everybody who is still in its area.</summary>
    void ExecuteSkill(SimulatedFighter fighter, SkillConfig skill, Place aim, double now)
    {
        if (fighter.PreparedSkill is not null) SendToNearby(fighter, new H0813_tagPrepareEnd { PlayerID = fighter.ID, Type = Completed });
        bool aimed = fighter.PreparedSkill is not null;
        (fighter.PreparedSkill, fighter.Cooldowns[skill.SkillID]) = (null, now + skill.CoolDownTime / 1000.0);
        if (IsBasicAttack(skill)) fighter.BasicAttackCount++;
        float share = (Monsters.Effect(skill, Monsters.DamageEffect)?.Value1 ?? 0) / Whole;
        int most = skill.AtkRadius > 0 || aimed ? int.MaxValue : 1;
        float wide = aimed ? WarningRadius : Math.Max(DistanceTolerance, skill.AtkRadius);
        Foe[] hit = share <= 0 ? [] : [.. FindFoesNear(fighter, aim, wide).Take(most)];
        var hurts = new List<Hurt>();
        foreach (var foe in hit) if (CalculateHit(fighter, foe, share) is { } hurt) hurts.Add(hurt);
        SendToNearby(fighter, new H0614_tagUseSkillPos { ObjID = fighter.ID, ObjType = (byte)fighter.Type, SkillID = (ushort)skill.SkillID,
            PosX = aim.CellX, PosY = aim.CellY, HurtList = [.. hurts] });
        fighter.Mind.OnSkillUsed(now, IsBasicAttack(skill) ? DuelOpponentAI.NormalAttack : skill.SkillID, hurts.Count > 0);
        if (Monsters.Effect(skill, Monsters.SummonEffect) is { } friend) SummonHelper(fighter, friend.Value1);
        foreach (var (foe, hurt) in hit.Zip(hurts)) ApplyHit(fighter, foe, hurt, skill);
    }

    /// <summary>Summons a helper. The fighter waits until it is dead.</summary>
    void SummonHelper(SimulatedFighter fighter, int friend)
    {
        if (World.HeroesOn(fighter.Position).FirstOrDefault(hero => hero.Side != fighter.Side) is not { } hero
            || ServerTables<NPCConfig>.Get(friend) is not { } kind) return;
        var monster = World.Get<Monsters>().SpawnFor(MonsterScaling.ScaleTo(hero.Level, kind, fighter.Style.Attack), fighter.Position, null);
        fighter.Helper = monster.ID;
        World.Get<Monsters>().AttackNearby(hero, Sight * 2);
    }

    IEnumerable<Foe> FindFoesNear(SimulatedFighter fighter, Place aim, float wide) =>
        World.HeroesOn(fighter.Position)
            .Where(hero => hero.Side != fighter.Side && !HeroHealth.IsDead(hero) && !World.Get<Monsters>().IsRolling(hero))
            .Select(static hero => new Foe(Place.Of(hero), hero, null))
            .Concat(In(fighter.Position.InstanceId).Where(other => other.Side != fighter.Side && other.Alive)
            .Select(static other => new Foe(other.Position, null, other)))
            .Where(foe => foe.At.DistanceTo(aim) <= wide).OrderBy(foe => foe.At.DistanceTo(aim));

    Hurt? CalculateHit(SimulatedFighter fighter, Foe foe, float share)
    {
        share *= fighter.Style.Attack * fighter.Mind.GetDamageFactor(fighter.HealthShare) * fighter.Field.GetDamageFactor(
            fighter.Side) * Chance.Float(0.85f, 1.15f);
        bool hard = Chance.Int(0, 8) == 0;
        if (hard) share *= CriticalFactor;
        uint health = foe.Hero is { } hero ? HeroHealth.GetHealth(hero) : foe.Fighter!.Health;
        uint damage = foe.Hero is { } he ? (uint)Math.Max(1, HeroHealth.ReduceDamage(he, fighter.AttackDamage, fighter.AttackDamage) * share)
            : (uint)Math.Max(1, foe.Fighter!.MaxHealth / 26f * share * NpcDamageFactor);
        damage = Math.Min(damage, health);
        return new()
        {
            ObjType = (byte)(foe.Fighter?.Type ?? GameObjType.gotPlayer), ObjID = foe.ID, HurtHP = damage, CurHP = health - damage,
            AttackType = (byte)(hard ? HurtAttackType.SuperHit : HurtAttackType.Normal),
        };
    }

    void ApplyHit(SimulatedFighter fighter, Foe foe, Hurt hurt, SkillConfig skill)
    {
        if (foe.Fighter is { } other) { Hurt(other, hurt.HurtHP, fighter.ID); return; }
        var hero = foe.Hero!;
        if (HeroHealth.Damage(hero, hurt.HurtHP, byWhom: fighter.Name)) fighter.Field.OnKilled(hero.ID, fighter.ID);
        else if (Monsters.Effect(skill, Monsters.StatusEffect) is { } left)
            Statuses.Add(hero.ID, GameObjType.gotPlayer, hero.MapID, left.Value1, left.Value2 / 1000.0, fighter.ID);
    }

    void Hurt(SimulatedFighter fighter, uint damage, uint by)
    {
        if (!fighter.Alive) return;
        fighter.Health -= Math.Min(damage, fighter.Health);
        if (fighter.Alive) return;
        (fighter.PreparedSkill, fighter.Goal) = (null, fighter.Position);
        Statuses.RemoveAllOf(fighter.ID);
        SendToNearby(fighter, fighter.NpcId > 0 ? new H0608_tagNPCDie { ObjID = fighter.ID, KillerType = (byte)GameObjType.gotPlayer, KillerID = by }
            : new H0609_tagPlayerDie { PlayerID = fighter.ID, KillerID = by });
        fighter.Field.OnKilled(fighter.ID, by);
    }

    /// <summary>Calculates the damage of a hero's skill to the fighters among its targets. They may dodge it.</summary>
    internal IEnumerable<Hurt> CalculateHits(Hero hero, SkillConfig skill, uint[] aims, float share, int most)
    {
        double now = Clocks.ExactReal;
        if (!IsBasicAttack(skill)) used[hero.ID] = (now, skill.SkillID);
        float reach = skill.AtkDist + skill.AtkRadius + CellsPerUnit * 2;
        foreach (var fighter in all.Where(one => aims.Contains(one.ID) && one.Alive && one.Field.IsOpen && one.Side != hero.Side
            && one.Position.DistanceTo(Place.Of(hero)) <= reach).Take(Math.Max(0, most)).ToArray())
        {
            bool aside = now < fighter.RollEndsAt || !IsBasicAttack(skill) && fighter.Mind.TryDodge(now);
            if (aside && now >= fighter.RollEndsAt) Roll(fighter, Place.Of(hero), now);
            uint damage = aside || fighter.Mind.IsHidden(now) ? 0
                : (uint)Math.Max(1, HeroHealth.RollDamage(hero, 0, out _) * share * fighter.Field.GetDamageFactor(hero.Side));
            damage = Math.Min(damage, fighter.Health);
            yield return new()
            {
                ObjType = (byte)fighter.Type, ObjID = fighter.ID, HurtHP = damage, CurHP = fighter.Health - damage,
                AttackType = (byte)(damage == 0 ? HurtAttackType.Miss : HurtAttackType.Normal),
            };
        }
    }

    /// <summary>Applies the damage. Called after the attack was shown to all clients.</summary>
    internal void ApplyHit(Hero by, Hurt hurt, SkillConfig skill)
    {
        if (Find(hurt.ObjID) is not { } fighter || hurt.HurtHP == 0) return;
        Hurt(fighter, hurt.HurtHP, by.ID);
        if (!fighter.Alive || Monsters.Effect(skill, Monsters.StatusEffect) is not { } left) return;
        Statuses.Add(fighter.ID, fighter.Type, fighter.Position.Map, left.Value1, left.Value2 / 1000.0, by.ID);
        if (left.Value1 != Statuses.StunnedBuff || fighter.PreparedSkill is null) return;
        fighter.PreparedSkill = null;
        World.ReportActivity(by, HeroActivity.Interrupted);
    }

    /// <summary>Rolls to one side of the attack's direction.</summary>
    void Roll(SimulatedFighter fighter, Place from, double now)
    {
        (fighter.RollEndsAt, fighter.PreparedSkill) = (now + RollSeconds, null);
        float x = fighter.Position.X - from.X, y = fighter.Position.Y - from.Y, length = Math.Max(0.1f, MathF.Sqrt(x * x + y * y)),
            way = RollDistance * (Chance.Int(0, 2) * 2 - 1) / length;
        MoveTo(fighter, fighter.Position with { X = fighter.Position.X + y * way, Y = fighter.Position.Y - x * way }, RollSpeed);
    }
}
