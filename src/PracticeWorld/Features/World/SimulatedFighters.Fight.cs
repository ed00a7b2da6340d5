using Hurt = H0614_tagUseSkillPos.tagSkillPosHurtObj;

namespace PracticeWorld.Features;

// How simulated fighters fight against heroes and each other.
sealed partial class SimulatedFighters
{
    const byte Charging = 3, Completed = 0;
    const float Whole = 10000, Sight = 18, ApproachFactor = 0.8f, DistanceTolerance = 1.5f, MinDistanceTolerance = 3, WarningRadius = 5, RollDistance = 8, CriticalFactor = 2;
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

    Foe? FindNearestFoe(SimulatedFighter one)
    {
        var heroes = World.HeroesOn(one.Position).Where(hero => hero.Side != one.Side && !HeroHealth.IsDead(hero)).Select(static hero => new Foe(Place.Of(hero), hero, null));
        var others = In(one.Position.InstanceId).Where(other => other.Side != one.Side && other.Alive).Select(static other => new Foe(other.Position, null, other));
        return heroes.Concat(others).Where(foe => foe.At.DistanceTo(one.Position) <= Sight).Cast<Foe?>().MinBy(foe => foe!.Value.At.DistanceTo(one.Position));
    }

    void UpdateFighter(SimulatedFighter one, double now)
    {
        bool dazed = Statuses.Has(one.ID, Statuses.StunnedBuff);
        if (dazed) { Stop(one); return; }
        if (one.Field.IsBusy(one)) return;
        if (FindNearestFoe(one) is { } foe) Fight(one, foe, now);
        else if (one.Field.GetGoal(one) is { } errand && one.Goal.DistanceTo(errand) > DistanceTolerance) MoveTo(one, errand);
    }

    DuelSight CreateSight(SimulatedFighter one, Foe foe, double now)
    {
        var (struck, skill) = foe.Hero is { } hero ? used.GetValueOrDefault(hero.ID) : (now, 0);
        return new(now, foe.At.DistanceTo(one.Position) / CellsPerUnit, one.HealthShare, struck, skill, Statuses.Has(one.ID, Statuses.StunnedBuff), World.Get<Monsters>().Find(one.Helper) is not null);
    }

    void Fight(SimulatedFighter one, Foe foe, double now)
    {
        var sight = CreateSight(one, foe, now);
        if (one.Mind.GetHealShare(sight) is > 0 and var share)
        {
            one.Health = (uint)Math.Min(one.MaxHealth, one.Health + one.MaxHealth * share);
            SendHealth(one);
        }
        if (one.Mind.Stands(now) || one.Mind.IsHidden(now)) { Stop(one); return; }
        int next = one.Mind.ChooseSkill(sight, id => ServerTables<SkillConfig>.Get(id) is not null && now >= one.Cooldowns.GetValueOrDefault(id));
        if (next == DuellistMind.Nothing) Keep(one, foe, now);
        else if ((next == DuellistMind.NormalAttack ? GetNextBasicAttack(one) : ServerTables<SkillConfig>.Get(next)) is { } skill) ApproachAndAttack(one, foe, skill, now);
    }

    static SkillConfig? GetNextBasicAttack(SimulatedFighter one) =>
        ServerTables<JobSetupConfig>.Get(one.Job)?.ComAtkIdList is { Length: > 0 } chain ? ServerTables<SkillConfig>.Get(chain[one.BasicAttackCount % chain.Length]) : null;

    static bool IsBasicAttack(SkillConfig skill) => skill.FuncType == Skills.BasicAttack;

    void ApproachAndAttack(SimulatedFighter one, Foe foe, SkillConfig skill, double now)
    {
        float reach = skill.AtkDist == 0 ? float.MaxValue : skill.AtkDist + DistanceTolerance, far = one.Position.DistanceTo(foe.At);
        if (far > reach)
        {
            if (one.Mind.MaxDistanceFromCentre == 0) MoveTo(one, one.Position.MoveTowards(foe.At, far - skill.AtkDist * ApproachFactor));
            return;
        }
        Stop(one);
        double takes = IsBasicAttack(skill) ? 0 : Math.Max(one.Mind.PrepareSeconds, skill.CastTime / 1000.0);
        if (takes == 0) { ExecuteSkill(one, skill, foe.At, now); return; }
        one.PreparedSkill = (skill, foe.At, now + takes);
        Tell(one, new H0812_tagBeginPrepare { PlayerID = one.ID, PrepareState = Charging, MaxTime = (uint)(takes * 1000), PrepareID = (uint)skill.SkillID });
        var warning = new HB404_tagMCNPCSkillWarn
        {
            ObjID = one.ID, NPCID = (uint)one.NpcId, SkillID = (uint)skill.SkillID, WarnTime = (ushort)(takes * 1000), RemainTime = (ushort)(takes * 1000),
            WarnPosList = [new() { PosX = foe.At.CellX, PosY = foe.At.CellY }],
        };
        foreach (var hero in World.HeroesOn(one.Position).Where(hero => hero.Side != one.Side)) hero.Send(warning);
    }

    /// <summary>Moves to the distance that his fighting style prefers.</summary>
    void Keep(SimulatedFighter one, Foe foe, double now)
    {
        if (now < one.NextMoveAt) return;
        float wants = one.Mind.GetPreferredDistance(now) * CellsPerUnit, far = one.Position.DistanceTo(foe.At);
        if (one.Mind.MaxDistanceFromCentre > 0) { if (one.Field.GetGoal(one) is { } middle && one.Position.DistanceTo(middle) > DistanceTolerance) MoveTo(one, middle); }
        else if (far > wants + DistanceTolerance) MoveTo(one, one.Position.MoveTowards(foe.At, far - wants));
        else if (far < wants - MinDistanceTolerance) MoveTo(one, foe.At.MoveThrough(one.Position, wants));
        one.NextMoveAt = now + 0.5;
    }

    /// <summary>Executes a skill. It hits everybody who is still in its area.</summary>
    void ExecuteSkill(SimulatedFighter one, SkillConfig skill, Place aim, double now)
    {
        if (one.PreparedSkill is not null) Tell(one, new H0813_tagPrepareEnd { PlayerID = one.ID, Type = Completed });
        bool aimed = one.PreparedSkill is not null;
        (one.PreparedSkill, one.Cooldowns[skill.SkillID]) = (null, now + skill.CoolDownTime / 1000.0);
        if (IsBasicAttack(skill)) one.BasicAttackCount++;
        float share = (Monsters.Effect(skill, Monsters.DamageEffect)?.Value1 ?? 0) / Whole;
        int most = skill.AtkRadius > 0 || aimed ? int.MaxValue : 1;
        float wide = aimed ? WarningRadius : Math.Max(DistanceTolerance, skill.AtkRadius);
        Foe[] hit = share <= 0 ? [] : [.. FindFoesNear(one, aim, wide).Take(most)];
        var hurts = new List<Hurt>();
        foreach (var foe in hit) if (CalculateHit(one, foe, share) is { } hurt) hurts.Add(hurt);
        Tell(one, new H0614_tagUseSkillPos { ObjID = one.ID, ObjType = (byte)one.Type, SkillID = (ushort)skill.SkillID, PosX = aim.CellX, PosY = aim.CellY, HurtList = [.. hurts] });
        one.Mind.OnSkillUsed(now, IsBasicAttack(skill) ? DuellistMind.NormalAttack : skill.SkillID, hurts.Count > 0);
        if (Monsters.Effect(skill, Monsters.SummonEffect) is { } friend) SummonHelper(one, friend.Value1);
        foreach (var (foe, hurt) in hit.Zip(hurts)) ApplyHit(one, foe, hurt, skill);
    }

    /// <summary>Summons a helper. The fighter waits until it is dead.</summary>
    void SummonHelper(SimulatedFighter one, int friend)
    {
        if (World.HeroesOn(one.Position).FirstOrDefault(hero => hero.Side != one.Side) is not { } hero || ServerTables<NPCConfig>.Get(friend) is not { } kind) return;
        var beast = World.Get<Monsters>().SpawnFor(MonsterScaling.ScaleTo(hero.Level, kind, one.Style.Attack), one.Position, null);
        one.Helper = beast.ID;
        World.Get<Monsters>().AttackNearby(hero, Sight * 2);
    }

    IEnumerable<Foe> FindFoesNear(SimulatedFighter one, Place aim, float wide) =>
        World.HeroesOn(one.Position).Where(hero => hero.Side != one.Side && !HeroHealth.IsDead(hero) && !World.Get<Monsters>().IsRolling(hero)).Select(static hero => new Foe(Place.Of(hero), hero, null))
            .Concat(In(one.Position.InstanceId).Where(other => other.Side != one.Side && other.Alive).Select(static other => new Foe(other.Position, null, other)))
            .Where(foe => foe.At.DistanceTo(aim) <= wide).OrderBy(foe => foe.At.DistanceTo(aim));

    Hurt? CalculateHit(SimulatedFighter one, Foe foe, float share)
    {
        share *= one.Style.Attack * one.Mind.GetDamageFactor(one.HealthShare) * one.Field.GetDamageFactor(one.Side) * Chance.Float(0.85f, 1.15f);
        bool hard = Chance.Int(0, 8) == 0;
        if (hard) share *= CriticalFactor;
        uint health = foe.Hero is { } hero ? HeroHealth.GetHealth(hero) : foe.Fighter!.Health;
        uint damage = foe.Hero is { } he ? (uint)Math.Max(1, HeroHealth.ReduceDamage(he, one.AttackDamage, one.AttackDamage) * share) : (uint)Math.Max(1, foe.Fighter!.MaxHealth / 26f * share * NpcDamageFactor);
        damage = Math.Min(damage, health);
        return new()
        {
            ObjType = (byte)(foe.Fighter?.Type ?? GameObjType.gotPlayer), ObjID = foe.ID, HurtHP = damage, CurHP = health - damage,
            AttackType = (byte)(hard ? HurtAttackType.SuperHit : HurtAttackType.Normal),
        };
    }

    void ApplyHit(SimulatedFighter one, Foe foe, Hurt hurt, SkillConfig skill)
    {
        if (foe.Fighter is { } other) { Hurt(other, hurt.HurtHP, one.ID); return; }
        var hero = foe.Hero!;
        if (HeroHealth.Damage(hero, hurt.HurtHP, byWhom: one.Name)) one.Field.OnKilled(hero.ID, one.ID);
        else if (Monsters.Effect(skill, Monsters.StatusEffect) is { } left) Statuses.Add(hero.ID, GameObjType.gotPlayer, hero.MapID, left.Value1, left.Value2 / 1000.0, one.ID);
    }

    void Hurt(SimulatedFighter one, uint damage, uint by)
    {
        if (!one.Alive) return;
        one.Health -= Math.Min(damage, one.Health);
        if (one.Alive) return;
        (one.PreparedSkill, one.Goal) = (null, one.Position);
        Statuses.RemoveAllOf(one.ID);
        Tell(one, one.NpcId > 0 ? new H0608_tagNPCDie { ObjID = one.ID, KillerType = (byte)GameObjType.gotPlayer, KillerID = by } : new H0609_tagPlayerDie { PlayerID = one.ID, KillerID = by });
        one.Field.OnKilled(one.ID, by);
    }

    /// <summary>Calculates the damage of a hero's skill to the fighters among its targets. They may dodge it.</summary>
    internal IEnumerable<Hurt> CalculateHits(Hero hero, SkillConfig skill, uint[] aims, float share, int most)
    {
        double now = Clocks.ExactReal;
        if (!IsBasicAttack(skill)) used[hero.ID] = (now, skill.SkillID);
        float reach = skill.AtkDist + skill.AtkRadius + CellsPerUnit * 2;
        foreach (var one in all.Where(one => aims.Contains(one.ID) && one.Alive && one.Field.IsOpen && one.Side != hero.Side && one.Position.DistanceTo(Place.Of(hero)) <= reach).Take(Math.Max(0, most)).ToArray())
        {
            bool aside = now < one.RollsUntil || !IsBasicAttack(skill) && one.Mind.TryDodge(now);
            if (aside && now >= one.RollsUntil) Roll(one, Place.Of(hero), now);
            uint damage = aside || one.Mind.IsHidden(now) ? 0 : (uint)Math.Max(1, HeroHealth.RollDamage(hero, 0, out _) * share * one.Field.GetDamageFactor(hero.Side));
            damage = Math.Min(damage, one.Health);
            yield return new()
            {
                ObjType = (byte)one.Type, ObjID = one.ID, HurtHP = damage, CurHP = one.Health - damage,
                AttackType = (byte)(damage == 0 ? HurtAttackType.Miss : HurtAttackType.Normal),
            };
        }
    }

    /// <summary>Applies the damage. Called after the attack was shown to all clients.</summary>
    internal void ApplyHit(Hero by, Hurt hurt, SkillConfig skill)
    {
        if (Find(hurt.ObjID) is not { } one || hurt.HurtHP == 0) return;
        Hurt(one, hurt.HurtHP, by.ID);
        if (!one.Alive || Monsters.Effect(skill, Monsters.StatusEffect) is not { } left) return;
        Statuses.Add(one.ID, one.Type, one.Position.Map, left.Value1, left.Value2 / 1000.0, by.ID);
        if (left.Value1 != Statuses.StunnedBuff || one.PreparedSkill is null) return;
        one.PreparedSkill = null;
        World.ReportActivity(by, HeroActivity.Interrupted);
    }

    /// <summary>Rolls to one side of the attack's direction.</summary>
    void Roll(SimulatedFighter one, Place from, double now)
    {
        (one.RollsUntil, one.PreparedSkill) = (now + RollSeconds, null);
        float x = one.Position.X - from.X, y = one.Position.Y - from.Y, length = Math.Max(0.1f, MathF.Sqrt(x * x + y * y)), way = RollDistance * (Chance.Int(0, 2) * 2 - 1) / length;
        MoveTo(one, one.Position with { X = one.Position.X + y * way, Y = one.Position.Y - x * way }, RollSpeed);
    }
}
