using Hurt = H0614_tagUseSkillPos.tagSkillPosHurtObj;

namespace PracticeWorld.Features;

// Attacks of heroes on monsters. The client names the targets; the server decides which are in range and how much damage they take.
sealed partial class Monsters
{
    const int MaxTargetsEffect = 1200, Roll = 190;
    /// <summary>
    /// In server cells: a tolerance for the position that the client has not reported yet, and the greatest distance that a skill can push or
    /// pull a monster.
    /// </summary>
    const float RangeTolerance = 4, MaxPushDistance = 16;
    const double MinSecondsPerAttack = 0.4;
    /// <summary>States in the records of a channelled skill.</summary>
    const byte Charging = 3, Completed = 0, Interrupted = 3;

    sealed record ChannelledSkill(SkillConfig Skill, uint[] Aims, double Ends);

    readonly Dictionary<uint, double> nextAttackTimes = [];
    readonly Dictionary<uint, ChannelledSkill> channelledSkills = [];
    readonly Dictionary<uint, int> basicAttackCounts = [];

    Skills Skills => World.Get<Skills>();
    FightingStyles FightingStyles => World.Get<FightingStyles>();

    /// <summary>The hero uses a basic attack or a skill. Skills must be learned, and their cooldown must be over.</summary>
    void Answer(Hero hero, CB405_tagCMSuperAtk request)
    {
        double now = Clocks.ExactReal;
        uint[] aims = [.. (request.HurtList ?? []).Select(static one => one.ObjID).Distinct()];
        if (channelledSkills.TryGetValue(hero.ID, out var charge)
            && charge.Skill.SkillID == request.SkillID) { channelledSkills[hero.ID] = charge with { Aims = aims }; return; }
        if (HeroHealth.IsDead(hero) || Statuses.Has(hero.ID, Statuses.StunnedBuff) || now < nextAttackTimes.GetValueOrDefault(hero.ID)) return;
        bool common = ServerTables<JobSetupConfig>.Get(hero.Job)?.ComAtkIdList.Contains(request.SkillID) == true;
        if ((common ? ServerTables<SkillConfig>.Get(request.SkillID) : Skills.GetReadySkill(hero, request.SkillID)) is not { } skill) return;
        if (common && aims.Length > 0 && GetTargets(hero, skill, aims).Length == 0 && !World.Get<AttackModes>().HasPlayerTarget(aims)) return;
        // With a slow connection two attacks may arrive together, but on average there can't be more than the attack speed allows.
        nextAttackTimes[hero.ID] = Math.Max(nextAttackTimes.GetValueOrDefault(hero.ID), now - MinSecondsPerAttack) + MinSecondsPerAttack;
        InterruptSkill(hero);
        World.Get<Gatherings>().Interrupt(hero);
        if (!common) Skills.Use(hero, skill);
        if (skill.AtkType is 9 or 10 or 34)
            World.Get<HeroMovement>().MoveBySkill(hero, new(hero.MapID, request.TagPosX, request.TagPosY), skill.AtkDist + RangeTolerance);
        if (skill.CastTime > 0) StartChannelling(hero, skill, aims, now); else Use(hero, skill, aims, now);
    }

    void SendToNearby(Hero hero, GameNetPackBasic record) { foreach (var one in World.HeroesOn(Place.Of(hero))) one.Send(record); }

    void StartChannelling(Hero hero, SkillConfig skill, uint[] aims, double now)
    {
        channelledSkills[hero.ID] = new(skill, aims, now + skill.CastTime / 1000.0);
        SendToNearby(hero, new H0812_tagBeginPrepare { PlayerID = hero.ID, PrepareState = Charging, MaxTime = (uint)skill.CastTime,
            PrepareID = (uint)skill.SkillID });
    }

    /// <summary>Interrupts a channelled skill.</summary>
    void InterruptSkill(Hero hero) { if (channelledSkills.Remove(hero.ID)) SendToNearby(hero, new H0813_tagPrepareEnd { PlayerID = hero.ID, Type = Interrupted }); }

    void UpdateChannelledSkills(double now)
    {
        foreach (var hero in World.Heroes)
        {
            if (!channelledSkills.TryGetValue(hero.ID, out var charge)) continue;
            if (HeroHealth.IsDead(hero) || Statuses.Has(hero.ID, Statuses.StunnedBuff)) { InterruptSkill(hero); continue; }
            if (now < charge.Ends) continue;
            channelledSkills.Remove(hero.ID);
            SendToNearby(hero, new H0813_tagPrepareEnd { PlayerID = hero.ID, Type = Completed });
            Use(hero, charge.Skill, charge.Aims, now);
        }
    }

    void Use(Hero hero, SkillConfig skill, uint[] aims, double now)
    {
        if (skill.SkillID == Roll)
        {
            rollingUntil[hero.ID] = now + RollSeconds;
            FightingStyles.OnRolled(hero);
        }
        var form = ExpertSkills.GetForm(hero, skill);
        if (Effect(form, ShieldEffect) is not null || skill.Effect1 == ShieldEffect) Guard(hero, skill, form);
        if (Effect(form, HealEffect) is { } heals)
            HeroHealth.Heal(hero, (uint)(HeroHealth.GetAttributes(hero)[HeroAttributes.Health] * (long)heals.Value1 / (int)Whole));
        if (Effect(skill, SummonEffect) is { } friend) World.Get<Summons>().SummonHelper(hero, skill, friend.Value1);
        var hit = skill.Effect1 == DamageEffect ? GetTargets(hero, skill, aims) : [];
        Hit(hero, skill, hit, aims, now);
    }

    /// <summary>Adds a shield. The reductions of the skill and of its expert form are added.</summary>
    void Guard(Hero hero, SkillConfig skill, SkillConfig? form)
    {
        var shell = skill.Effect1 == ShieldEffect ? skill : form!;
        HeroHealth.Guard(hero, ((Effect(skill, ShieldEffect)?.Value1 ?? 0) + (Effect(form, ShieldEffect)?.Value1 ?? 0)) / Whole,
            shell.LastTime6 / 1000.0);
        if (shell == skill) Statuses.Add(hero.ID, GameObjType.gotPlayer, hero.MapID, skill.SkillID, skill.LastTime6 / 1000.0, hero.ID);
    }

    /// <summary>The targets in range, up to the skill's limit.</summary>
    Monster[] GetTargets(Hero hero, SkillConfig skill, uint[] aims)
    {
        int most = Effect(skill, MaxTargetsEffect)?.Value1 ?? 1;
        float reach = skill.AtkDist + skill.AtkRadius + RangeTolerance;
        return [.. aims.Select(id => all.Find(one => one.ID == id)).OfType<Monster>()
            .Where(one => one.Alive && Place.Of(hero).DistanceTo(one.Position) <= reach + one.Config.ModelRadius * 2).Take(most)];
    }

    void Hit(Hero hero, SkillConfig skill, Monster[] hit, uint[] aims, double now)
    {
        var form = ExpertSkills.GetForm(hero, skill);
        float share = (Effect(skill, DamageEffect)?.Value1
            ?? 0) / Whole * GetFourthAttackFactor(hero, skill) * (1 + (Effect(form, DamageEffect)?.Value1 ?? 0) / Whole);
        if (skill.FuncType != Skills.BasicAttack) share *= 1 + HeroHealth.GetAttributes(hero).GetShare(HeroAttributes.SkillDamage);
        if (hit.Length > 0) share *= World.Get<ExpertSkills>().Mark(hero, skill);
        bool twice = skill.FuncType == Skills.BasicAttack && HeroHealth.GetAttributes(hero).Roll(HeroAttributes.DoubleHitChance);
        if (twice) share *= 2;
        if (aims.Length > 0 && skill.Effect1 == DamageEffect) share *= FightingStyles.GetAttackFactor(hero);
        int more = skill.Effect1 == DamageEffect ? (Effect(skill, MaxTargetsEffect)?.Value1 ?? 1) - hit.Length : 0;
        Hurt[] foes = [.. World.Get<AttackModes>().CalculateHits(hero, skill, aims, share, more)],
            hurts = [.. hit.Select(monster => HitMonster(hero, monster, share, now)), .. foes];
        if (twice) foreach (var obj in hurts.Where(static one => one.AttackType == (byte)HurtAttackType.Normal))
            obj.AttackType = (byte)HurtAttackType.DoubleHit;
        var goal = hit.Length > 0 ? hit[0].Position : Place.Of(hero);
        SendToNearby(hero, new H0614_tagUseSkillPos
        {
            ObjID = hero.ID, ObjType = (byte)GameObjType.gotPlayer, SkillID = (ushort)skill.SkillID, PosX = goal.CellX, PosY = goal.CellY,
            HurtList = hurts,
        });
        foreach (var monster in hit)
        {
            if (!monster.Alive) { OnKilled(monster, hero, skill.SkillID); continue; }
            ApplyStatus(hero, skill, monster, now);
            if (form is not null) ApplyStatus(hero, form, monster, now);
        }
        World.Get<AttackModes>().ApplyHits(hero, foes, skill);
    }

    /// <summary>Every fourth basic attack can have a bonus.</summary>
    float GetFourthAttackFactor(Hero hero, SkillConfig skill)
    {
        if (skill.FuncType != Skills.BasicAttack) return 1;
        basicAttackCounts[hero.ID] = basicAttackCounts.GetValueOrDefault(hero.ID) + 1;
        return basicAttackCounts[hero.ID] % 4 == 0 ? 1 + Skills.Passive(hero, Skills.FourthAttackEffect) / Whole : 1;
    }

    Hurt HitMonster(Hero hero, Monster monster, float share, double now, uint helper = 0)
    {
        bool lands = RollHit(HeroHealth.GetAttributes(hero)[HeroAttributes.HitRate], monster.Config.MissRate), hard = false;
        float courage = monster.BossFight?.GetDamageFactor(hero) ?? World.Get<Dungeons>().GetInspireFactor(hero);
        share *= helper != 0 ? FightingStyles.GetHelperFactor(hero)
            : FightingStyles.GetTargetFactor(hero, monster.Health == monster.Config.DHP,
                far => all.Count(one => one.Alive && (one == monster || one.Target == hero) && one.Position.DistanceTo(Place.Of(hero)) <= far));
        uint damage = lands ? (uint)MathF.Max(1, HeroHealth.RollDamage(hero, monster.Config.Def, out hard, atBeast: true) * share * courage) : 0;
        damage = (uint)(damage * Statuses.GetDamageFactor(monster.ID));
        ApplyDamage(hero, monster, damage, helper);
        World.Get<Dungeons>().AddDamage(hero, helper, damage);
        World.Get<BossReborn>().AddDamage(hero, helper, monster.ID, damage);
        StartFight(monster, hero, now);
        if (Skills.Passive(hero, Skills.LowHealthHealEffect) is > 0 and var heals) HeroHealth.HealWhenWeak(hero, heals);
        if (lands && helper == 0) OnMonsterHit(hero, monster);
        return new()
        {
            ObjType = (byte)GameObjType.gotNPC, ObjID = monster.ID, HurtHP = damage, CurHP = monster.Health,
            AttackType = (byte)(!lands ? HurtAttackType.Miss : hard ? HurtAttackType.SuperHit : HurtAttackType.Normal),
        };
    }

    void ApplyDamage(Hero hero, Monster monster, uint damage, uint helper = 0)
    {
        damage = Math.Min(damage, monster.Health);
        monster.Health -= damage;
        if (monster.BossFight is { } keeper) keeper.OnDamaged(hero.ID, damage); else World.Get<DamageRanks>().AddDamage(hero, monster, damage,
            helper);
    }

    /// <summary>Applies a skill's status effect to its target. A stun also interrupts the skill that the monster is preparing.</summary>
    void ApplyStatus(Hero hero, SkillConfig skill, Monster monster, double now)
    {
        if (Effect(skill, StatusEffect) is not { } left) return;
        double seconds = left.Value2 / 1000.0;
        if (left.Value1 == Statuses.StunnedBuff) Stun(hero, monster);
        if (left.Value1 == Statuses.SlowedBuff) SetSlowed(monster, true);
        var again = Effect(skill, PeriodicDamageEffect);
        Statuses.Add(monster.ID, GameObjType.gotNPC, monster.Home.Map, left.Value1, seconds, hero.ID, (again?.Value2 ?? 0) / 1000.0,
            again is { } more ? () => ApplyPeriodicDamage(hero, skill, monster, more.Value1 / Whole) : null, left.Value1 == Statuses.SlowedBuff
            ? () => SetSlowed(monster, false) : null);
    }

    void Stun(Hero hero, Monster monster)
    {
        if (monster.PreparedSkill is { Skill.WarnInfo: 0 })
        {
            monster.PreparedSkill = null;
            World.ReportActivity(hero, HeroActivity.Interrupted, what: monster.Config.NPCID);
        }
        Stop(monster);
    }

    void Stop(Monster monster) => MoveTo(monster, monster.Position);

    void SetSlowed(Monster monster, bool on)
    {
        monster.IsSlowed = on;
        if (monster.Alive) SendToNearby(monster, CreateMoveRecord(monster));
    }

    void SlowDown(Monster monster, double seconds, uint by)
    {
        SetSlowed(monster, true);
        Statuses.Add(monster.ID, GameObjType.gotNPC, monster.Home.Map, Statuses.SlowedBuff, seconds, by, end: () => SetSlowed(monster, false));
    }

    /// <summary>Damage over time by a status effect.</summary>
    void ApplyPeriodicDamage(Hero hero, SkillConfig skill, Monster monster, float share)
    {
        if (!monster.Alive) return;
        uint damage = (uint)(MathF.Max(1,
            HeroHealth.RollDamage(hero, monster.Config.Def, out _, atBeast: true) * share) * Statuses.GetDamageFactor(monster.ID));
        ApplyDamage(hero, monster, damage);
        SendToNearby(monster, new HB401_tagMCSkillHurtList
        {
            ObjID = hero.ID, ObjType = (byte)GameObjType.gotPlayer, SkillID = Statuses.BleedingBuff, PosX = monster.Position.CellX,
            PosY = monster.Position.CellY,
            HurtList = [new() { ObjType = (byte)GameObjType.gotNPC, ObjID = monster.ID, AttackType = (byte)HurtAttackType.Bleed, HurtHP = damage,
                CurHP = monster.Health }],
        });
        if (!monster.Alive) OnKilled(monster, hero, Statuses.BleedingBuff);
    }

    Monster? GetAttacker(Hero hero)
    {
        Monster? nearest = null;
        float far = MaxChaseDistance;
        foreach (var monster in all)
            if (monster.Alive && monster.Target == hero && monster.Position.DistanceTo(Place.Of(hero)) is var way && way < far)
                (nearest, far) = (monster, way);
        return nearest;
    }

    /// <summary>Position of the nearest monster that fights the hero, or null. His helpers go there.</summary>
    internal Place? TargetOf(Hero hero) => GetAttacker(hero)?.Position;
    /// <summary>The same, but only if that monster is a boss.</summary>
    internal Place? BossTargetOf(Hero hero) => GetAttacker(hero) is { IsBoss: true } great ? great.Position : null;

    /// <summary>A guard shoots at the nearest monster in range. The monster doesn't attack him. Returns false if there is none.</summary>
    internal bool ShootNearest(Hero hero, uint by, Place from, float reach, float share, bool slows)
    {
        if (all.Where(one => one.Alive && one.Home.InstanceId == from.InstanceId && one.Position.DistanceTo(from) <= reach)
            .MinBy(one => one.Position.DistanceTo(from)) is not { } monster) return false;
        uint damage = (uint)MathF.Max(1, HeroHealth.RollDamage(hero, monster.Config.Def, out _, atBeast: true) * share);
        ApplyDamage(hero, monster, damage);
        SendToNearby(monster, new H0602_tagObjBaseAttack
        {
            AttackerID = by, AttackerObjType = (byte)GameObjType.gotNPC, ObjID = monster.ID, ObjType = (byte)GameObjType.gotNPC,
            AttackType = (byte)HurtAttackType.Normal, Value = damage, RemainHP = monster.Health,
        });
        if (!monster.Alive) OnKilled(monster, hero, 0);
        else if (slows && !monster.IsSlowed) SlowDown(monster, 3, by);
        return true;
    }

    /// <summary>An attack by a simulated player, with damage relative to the given hero. The boss doesn't change its target.</summary>
    internal void AttackBoss(Monster monster, Hero like, uint by, int skill, float share)
    {
        uint damage = (uint)(MathF.Max(1,
            HeroHealth.RollDamage(like, monster.Config.Def, out _, atBeast: true) * share) * Statuses.GetDamageFactor(monster.ID));
        monster.BossFight?.OnDamaged(by, Math.Min(damage, monster.Health));
        monster.Health -= Math.Min(damage, monster.Health);
        SendToNearby(monster, new H0614_tagUseSkillPos
        {
            ObjID = by, ObjType = (byte)GameObjType.gotPlayer, SkillID = (ushort)skill, PosX = monster.Position.CellX, PosY = monster.Position.CellY,
            HurtList =
            [
                new()
                {
                    ObjType = (byte)GameObjType.gotNPC, ObjID = monster.ID, AttackType = (byte)HurtAttackType.Normal, HurtHP = damage,
                    CurHP = monster.Health,
                },
            ],
        });
        if (!monster.Alive) OnKilled(monster, like, 0);
    }

    /// <summary>Lets a hero's pet or helper attack the monster that fights him. Returns false if there is none.</summary>
    internal bool AttackTarget(Hero hero, uint helper, float share)
    {
        if (GetAttacker(hero) is not { } monster) return false;
        AttackTarget(hero, monster, helper, share);
        return true;
    }

    internal void AttackTarget(Hero hero, Monster monster, uint helper, float share)
    {
        var hurt = HitMonster(hero, monster, share * (1 + HeroHealth.GetAttributes(hero).GetShare(HeroAttributes.PetDamage)), Clocks.ExactReal,
            helper);
        SendToNearby(monster, new H0602_tagObjBaseAttack
        {
            AttackerID = helper, AttackerObjType = (byte)GameObjType.gotNPC, ObjID = monster.ID, ObjType = (byte)GameObjType.gotNPC,
            AttackType = hurt.AttackType, Value = hurt.HurtHP, RemainHP = hurt.CurHP,
        });
        if (!monster.Alive) OnKilled(monster, hero, 0);
    }

    /// <summary>Null if the monster is dead or gone.</summary>
    internal Monster? Find(uint id) => all.Find(one => one.ID == id && one.Alive);
    /// <summary>Finds a boss in an instance, also if it is dead.</summary>
    internal Monster? FindBoss(int kind, int hall) => all.Find(one => one.Config.NPCID == kind && one.Home.InstanceId == hall);

    /// <summary>A skill has pushed or pulled monsters. The client reports their new positions.</summary>
    void Answer(Hero hero, CB402_tagCMNPCBeatBack pushed)
    {
        foreach (var pos in pushed.NPCPosList ?? [])
        {
            if (pushed.ObjType == (byte)GameObjType.gotPlayer) { World.Get<HeroMovement>().Move(hero, pos.PosX, pos.PosY); continue; }
            if (all.Find(monster => monster.ID == pos.ObjID) is not { Alive: true } monster || monster.Target is null) continue;
            var place = monster.Position with { X = pos.PosX, Y = pos.PosY };
            if (place.DistanceTo(monster.Position) <= MaxPushDistance && place.DistanceTo(Place.Of(hero)) <= MaxPushDistance * 2)
                monster.Position = monster.Goal = place;
        }
    }
}
