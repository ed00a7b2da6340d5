using Hurt = H0614_tagUseSkillPos.tagSkillPosHurtObj;

namespace PracticeWorld.Features;

// How simulated fighters fight against heroes and each other.
sealed partial class SimulatedFighters
{
    const byte Charging = 3, Charged = 0;
    const float Whole = 10000, Sight = 18, Nearer = 0.8f, Loose = 1.5f, TooNear = 3, Zone = 5, RollWay = 8, HardBlow = 2;
    const double RollLasts = 0.6;
    /// <summary>Damage factor between two simulated fighters.</summary>
    const float AmongThemselves = 0.7f;
    const ushort RollPace = 60;

    /// <summary>An opponent: a hero or another simulated fighter.</summary>
    readonly record struct Foe(Place At, Hero? Hero, SimulatedFighter? Fighter)
    {
        internal uint ID => Hero?.ID ?? Fighter!.ID;
    }

    /// <summary>When each hero last used a skill, and which one.</summary>
    readonly Dictionary<uint, (double At, int Skill)> used = [];

    Foe? Nearest(SimulatedFighter one)
    {
        var heroes = World.HeroesOn(one.At).Where(hero => hero.Side != one.Side && !Life.IsDead(hero)).Select(static hero => new Foe(Place.Of(hero), hero, null));
        var others = In(one.At.InstanceId).Where(other => other.Side != one.Side && other.Alive).Select(static other => new Foe(other.At, null, other));
        return heroes.Concat(others).Where(foe => foe.At.DistanceTo(one.At) <= Sight).Cast<Foe?>().MinBy(foe => foe!.Value.At.DistanceTo(one.At));
    }

    void Live(SimulatedFighter one, double now)
    {
        bool dazed = Statuses.Has(one.ID, Statuses.Dazed);
        if (dazed) { Stop(one); return; }
        if (one.Field.IsBusy(one)) return;
        if (Nearest(one) is { } foe) Fight(one, foe, now);
        else if (one.Field.Errand(one) is { } errand && one.Goal.DistanceTo(errand) > Loose) Go(one, errand);
    }

    DuelSight Look(SimulatedFighter one, Foe foe, double now)
    {
        var (struck, skill) = foe.Hero is { } hero ? used.GetValueOrDefault(hero.ID) : (now, 0);
        return new(now, foe.At.DistanceTo(one.At) / Stride, one.Share, struck, skill, Statuses.Has(one.ID, Statuses.Dazed), World.Get<Monsters>().Find(one.Helper) is not null);
    }

    void Fight(SimulatedFighter one, Foe foe, double now)
    {
        var sight = Look(one, foe, now);
        if (one.Mind.GetHealShare(sight) is > 0 and var share)
        {
            one.Health = (uint)Math.Min(one.Most, one.Health + one.Most * share);
            TellHealth(one);
        }
        if (one.Mind.Stands(now) || one.Mind.IsHidden(now)) { Stop(one); return; }
        int next = one.Mind.ChooseSkill(sight, id => ServerTables<SkillConfig>.Get(id) is not null && now >= one.Rests.GetValueOrDefault(id));
        if (next == DuellistMind.Nothing) Keep(one, foe, now);
        else if ((next == DuellistMind.NormalAttack ? NextBlow(one) : ServerTables<SkillConfig>.Get(next)) is { } skill) Approach(one, foe, skill, now);
    }

    static SkillConfig? NextBlow(SimulatedFighter one) =>
        ServerTables<JobSetupConfig>.Get(one.Job)?.ComAtkIdList is { Length: > 0 } chain ? ServerTables<SkillConfig>.Get(chain[one.Blows % chain.Length]) : null;

    static bool IsBlow(SkillConfig skill) => skill.FuncType == Skills.CommonBlow;

    void Approach(SimulatedFighter one, Foe foe, SkillConfig skill, double now)
    {
        float reach = skill.AtkDist == 0 ? float.MaxValue : skill.AtkDist + Loose, far = one.At.DistanceTo(foe.At);
        if (far > reach)
        {
            if (one.Mind.MaxDistanceFromCentre == 0) Go(one, one.At.MoveTowards(foe.At, far - skill.AtkDist * Nearer));
            return;
        }
        Stop(one);
        double takes = IsBlow(skill) ? 0 : Math.Max(one.Mind.PrepareSeconds, skill.CastTime / 1000.0);
        if (takes == 0) { Land(one, skill, foe.At, now); return; }
        one.Coming = (skill, foe.At, now + takes);
        Tell(one, new H0812_tagBeginPrepare { PlayerID = one.ID, PrepareState = Charging, MaxTime = (uint)(takes * 1000), PrepareID = (uint)skill.SkillID });
        var warning = new HB404_tagMCNPCSkillWarn
        {
            ObjID = one.ID, NPCID = (uint)one.Kind, SkillID = (uint)skill.SkillID, WarnTime = (ushort)(takes * 1000), RemainTime = (ushort)(takes * 1000),
            WarnPosList = [new() { PosX = foe.At.CellX, PosY = foe.At.CellY }],
        };
        foreach (var hero in World.HeroesOn(one.At).Where(hero => hero.Side != one.Side)) hero.Send(warning);
    }

    /// <summary>Moves to the distance that his fighting style prefers.</summary>
    void Keep(SimulatedFighter one, Foe foe, double now)
    {
        if (now < one.Walks) return;
        float wants = one.Mind.GetPreferredDistance(now) * Stride, far = one.At.DistanceTo(foe.At);
        if (one.Mind.MaxDistanceFromCentre > 0) { if (one.Field.Errand(one) is { } middle && one.At.DistanceTo(middle) > Loose) Go(one, middle); }
        else if (far > wants + Loose) Go(one, one.At.MoveTowards(foe.At, far - wants));
        else if (far < wants - TooNear) Go(one, foe.At.MoveThrough(one.At, wants));
        one.Walks = now + 0.5;
    }

    /// <summary>Executes a skill. It hits everybody who is still in its area.</summary>
    void Land(SimulatedFighter one, SkillConfig skill, Place aim, double now)
    {
        if (one.Coming is not null) Tell(one, new H0813_tagPrepareEnd { PlayerID = one.ID, Type = Charged });
        bool aimed = one.Coming is not null;
        (one.Coming, one.Rests[skill.SkillID]) = (null, now + skill.CoolDownTime / 1000.0);
        if (IsBlow(skill)) one.Blows++;
        float share = (Monsters.Effect(skill, Monsters.Damage)?.Value1 ?? 0) / Whole;
        int most = skill.AtkRadius > 0 || aimed ? int.MaxValue : 1;
        float wide = aimed ? Zone : Math.Max(Loose, skill.AtkRadius);
        Foe[] hit = share <= 0 ? [] : [.. Around(one, aim, wide).Take(most)];
        var hurts = new List<Hurt>();
        foreach (var foe in hit) if (HurtOf(one, foe, share) is { } hurt) hurts.Add(hurt);
        Tell(one, new H0614_tagUseSkillPos { ObjID = one.ID, ObjType = (byte)one.Type, SkillID = (ushort)skill.SkillID, PosX = aim.CellX, PosY = aim.CellY, HurtList = [.. hurts] });
        one.Mind.OnSkillUsed(now, IsBlow(skill) ? DuellistMind.NormalAttack : skill.SkillID, hurts.Count > 0);
        if (Monsters.Effect(skill, Monsters.Calls) is { } friend) Call(one, friend.Value1);
        foreach (var (foe, hurt) in hit.Zip(hurts)) Suffer(one, foe, hurt, skill);
    }

    /// <summary>Summons a helper. The fighter waits until it is dead.</summary>
    void Call(SimulatedFighter one, int friend)
    {
        if (World.HeroesOn(one.At).FirstOrDefault(hero => hero.Side != one.Side) is not { } hero || ServerTables<NPCConfig>.Get(friend) is not { } kind) return;
        var beast = World.Get<Monsters>().SpawnFor(MonsterScaling.ScaleTo(hero.Level, kind, one.Manner.Attack), one.At, null);
        one.Helper = beast.ID;
        World.Get<Monsters>().Wake(hero, Sight * 2);
    }

    IEnumerable<Foe> Around(SimulatedFighter one, Place aim, float wide) =>
        World.HeroesOn(one.At).Where(hero => hero.Side != one.Side && !Life.IsDead(hero) && !World.Get<Monsters>().IsRolling(hero)).Select(static hero => new Foe(Place.Of(hero), hero, null))
            .Concat(In(one.At.InstanceId).Where(other => other.Side != one.Side && other.Alive).Select(static other => new Foe(other.At, null, other)))
            .Where(foe => foe.At.DistanceTo(aim) <= wide).OrderBy(foe => foe.At.DistanceTo(aim));

    Hurt? HurtOf(SimulatedFighter one, Foe foe, float share)
    {
        share *= one.Manner.Attack * one.Mind.GetDamageFactor(one.Share) * one.Field.WorthOf(one.Side) * Chance.Float(0.85f, 1.15f);
        bool hard = Chance.Int(0, 8) == 0;
        if (hard) share *= HardBlow;
        uint health = foe.Hero is { } hero ? Life.HealthOf(hero) : foe.Fighter!.Health;
        uint damage = foe.Hero is { } he ? (uint)Math.Max(1, Life.ReduceDamage(he, one.Blow, one.Blow) * share) : (uint)Math.Max(1, foe.Fighter!.Most / 26f * share * AmongThemselves);
        damage = Math.Min(damage, health);
        return new()
        {
            ObjType = (byte)(foe.Fighter?.Type ?? GameObjType.gotPlayer), ObjID = foe.ID, HurtHP = damage, CurHP = health - damage,
            AttackType = (byte)(hard ? HurtAttackType.SuperHit : HurtAttackType.Normal),
        };
    }

    void Suffer(SimulatedFighter one, Foe foe, Hurt hurt, SkillConfig skill)
    {
        if (foe.Fighter is { } other) { Hurt(other, hurt.HurtHP, one.ID); return; }
        var hero = foe.Hero!;
        if (Life.Damage(hero, hurt.HurtHP, byWhom: one.Name)) one.Field.Fell(hero.ID, one.ID);
        else if (Monsters.Effect(skill, Monsters.Afflicts) is { } left) Statuses.Add(hero.ID, GameObjType.gotPlayer, hero.MapID, left.Value1, left.Value2 / 1000.0, one.ID);
    }

    void Hurt(SimulatedFighter one, uint damage, uint by)
    {
        if (!one.Alive) return;
        one.Health -= Math.Min(damage, one.Health);
        if (one.Alive) return;
        (one.Coming, one.Goal) = (null, one.At);
        Statuses.Forget(one.ID);
        Tell(one, one.Kind > 0 ? new H0608_tagNPCDie { ObjID = one.ID, KillerType = (byte)GameObjType.gotPlayer, KillerID = by } : new H0609_tagPlayerDie { PlayerID = one.ID, KillerID = by });
        one.Field.Fell(one.ID, by);
    }

    /// <summary>Calculates the damage of a hero's skill to the fighters among its targets. They may dodge it.</summary>
    internal IEnumerable<Hurt> Struck(Hero hero, SkillConfig skill, uint[] aims, float share, int most)
    {
        double now = Clocks.ExactReal;
        if (!IsBlow(skill)) used[hero.ID] = (now, skill.SkillID);
        float reach = skill.AtkDist + skill.AtkRadius + Stride * 2;
        foreach (var one in all.Where(one => aims.Contains(one.ID) && one.Alive && one.Field.IsOpen && one.Side != hero.Side && one.At.DistanceTo(Place.Of(hero)) <= reach).Take(Math.Max(0, most)).ToArray())
        {
            bool aside = now < one.Rolls || !IsBlow(skill) && one.Mind.TryDodge(now);
            if (aside && now >= one.Rolls) Roll(one, Place.Of(hero), now);
            uint damage = aside || one.Mind.IsHidden(now) ? 0 : (uint)Math.Max(1, Life.RollDamage(hero, 0, out _) * share * one.Field.WorthOf(hero.Side));
            damage = Math.Min(damage, one.Health);
            yield return new()
            {
                ObjType = (byte)one.Type, ObjID = one.ID, HurtHP = damage, CurHP = one.Health - damage,
                AttackType = (byte)(damage == 0 ? HurtAttackType.Miss : HurtAttackType.Normal),
            };
        }
    }

    /// <summary>Applies the damage. Called after the attack was shown to all clients.</summary>
    internal void Suffer(Hero by, Hurt hurt, SkillConfig skill)
    {
        if (Find(hurt.ObjID) is not { } one || hurt.HurtHP == 0) return;
        Hurt(one, hurt.HurtHP, by.ID);
        if (!one.Alive || Monsters.Effect(skill, Monsters.Afflicts) is not { } left) return;
        Statuses.Add(one.ID, one.Type, one.At.Map, left.Value1, left.Value2 / 1000.0, by.ID);
        if (left.Value1 != Statuses.Dazed || one.Coming is null) return;
        one.Coming = null;
        World.ReportActivity(by, HeroActivity.Interrupted);
    }

    /// <summary>Rolls to one side of the attack's direction.</summary>
    void Roll(SimulatedFighter one, Place from, double now)
    {
        (one.Rolls, one.Coming) = (now + RollLasts, null);
        float x = one.At.X - from.X, y = one.At.Y - from.Y, length = Math.Max(0.1f, MathF.Sqrt(x * x + y * y)), way = RollWay * (Chance.Int(0, 2) * 2 - 1) / length;
        Go(one, one.At with { X = one.At.X + y * way, Y = one.At.Y - x * way }, RollPace);
    }
}
