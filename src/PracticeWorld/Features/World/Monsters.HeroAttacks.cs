using Hurt = H0614_tagUseSkillPos.tagSkillPosHurtObj;

namespace PracticeWorld.Features;

// Attacks of heroes on monsters. The client names the targets; the server decides which are in range and how much damage they take.
sealed partial class Monsters
{
    const int MaxTargetsEffect = 1200, RollSkill = 190;
    /// <summary>
    /// In server cells: a tolerance for the position that the client has not reported yet, and the greatest distance that a skill can push or
    /// pull a monster.
    /// </summary>
    const float RangeTolerance = 4, MaxPushDistance = 16;
    const double MinSecondsPerAttack = 0.4;
    /// <summary>States in the records of a channelled skill.</summary>
    const byte Charging = 3, Completed = 0, Interrupted = 3;

    sealed record ChannelledSkill(SkillConfig Skill, uint[] TargetIds, double Ends);

    readonly Dictionary<uint, double> nextAttackTimes = [];
    readonly Dictionary<uint, ChannelledSkill> channelledSkills = [];
    readonly Dictionary<uint, int> basicAttackCounts = [];

    Skills Skills => World.Get<Skills>();
    FightingStyles FightingStyles => World.Get<FightingStyles>();

    /// <summary>The hero uses a basic attack or a skill. Skills must be learned, and their cooldown must be over.</summary>
    void Answer(Hero hero, CB405_tagCMSuperAtk request)
    {
        double now = Clocks.ExactReal;
        uint[] targetIds = [.. (request.HurtList ?? []).Select(static one => one.ObjID).Distinct()];
        if (channelledSkills.TryGetValue(hero.ID, out var channelled)
            && channelled.Skill.SkillID == request.SkillID) { channelledSkills[hero.ID] = channelled with { TargetIds = targetIds }; return; }
        if (HeroHealth.IsDead(hero) || Statuses.Has(hero.ID, Statuses.StunnedBuff) || now < nextAttackTimes.GetValueOrDefault(hero.ID)) return;
        bool isBasicAttack = ServerTables<JobSetupConfig>.Get(hero.Job)?.ComAtkIdList.Contains(request.SkillID) == true;
        if ((isBasicAttack ? ServerTables<SkillConfig>.Get(request.SkillID) : Skills.GetReadySkill(hero, request.SkillID)) is not { } skill) return;
        if (isBasicAttack && targetIds.Length > 0 && GetTargets(hero, skill, targetIds).Length == 0
            && !World.Get<AttackModes>().HasPlayerTarget(targetIds))
            return;
        // With a slow connection two attacks may arrive together, but on average there can't be more than the attack speed allows.
        nextAttackTimes[hero.ID] = Math.Max(nextAttackTimes.GetValueOrDefault(hero.ID), now - MinSecondsPerAttack) + MinSecondsPerAttack;
        InterruptSkill(hero);
        World.Get<Gatherings>().Interrupt(hero);
        if (!isBasicAttack) Skills.StartCooldown(hero, skill);
        if (skill.AtkType is 9 or 10 or 34)
            World.Get<HeroMovement>().MoveBySkill(hero, new(hero.MapID, request.TagPosX, request.TagPosY), skill.AtkDist + RangeTolerance);
        if (skill.CastTime > 0) StartChannelling(hero, skill, targetIds, now); else UseSkill(hero, skill, targetIds, now);
    }

    void SendToNearby(Hero hero, GameNetPackBasic record) { foreach (var one in World.HeroesOn(Place.Of(hero))) one.Send(record); }

    void StartChannelling(Hero hero, SkillConfig skill, uint[] targetIds, double now)
    {
        channelledSkills[hero.ID] = new(skill, targetIds, now + skill.CastTime / 1000.0);
        SendToNearby(hero, new H0812_tagBeginPrepare { PlayerID = hero.ID, PrepareState = Charging, MaxTime = (uint)skill.CastTime,
            PrepareID = (uint)skill.SkillID });
    }

    /// <summary>Interrupts a channelled skill.</summary>
    void InterruptSkill(Hero hero) { if (channelledSkills.Remove(hero.ID)) SendToNearby(hero, new H0813_tagPrepareEnd { PlayerID = hero.ID, Type = Interrupted }); }

    void UpdateChannelledSkills(double now)
    {
        foreach (var hero in World.Heroes)
        {
            if (!channelledSkills.TryGetValue(hero.ID, out var channelled)) continue;
            if (HeroHealth.IsDead(hero) || Statuses.Has(hero.ID, Statuses.StunnedBuff)) { InterruptSkill(hero); continue; }
            if (now < channelled.Ends) continue;
            channelledSkills.Remove(hero.ID);
            SendToNearby(hero, new H0813_tagPrepareEnd { PlayerID = hero.ID, Type = Completed });
            UseSkill(hero, channelled.Skill, channelled.TargetIds, now);
        }
    }

    void UseSkill(Hero hero, SkillConfig skill, uint[] targetIds, double now)
    {
        if (skill.SkillID == RollSkill)
        {
            rollingUntil[hero.ID] = now + RollSeconds;
            FightingStyles.OnRolled(hero);
        }
        var form = ExpertSkills.GetForm(hero, skill);
        if (GetEffect(form, ShieldEffect) is not null || skill.Effect1 == ShieldEffect) AddShield(hero, skill, form);
        if (GetEffect(form, HealEffect) is { } heals)
            HeroHealth.Heal(hero, (uint)(HeroHealth.GetAttributes(hero)[HeroAttributes.Health] * (long)heals.Value1 / (int)RatioUnit),
                showsNumber: true);
        if (GetEffect(skill, SummonEffect) is { } friend) World.Get<Summons>().SummonHelper(hero, skill, friend.Value1);
        var hit = skill.Effect1 == DamageEffect ? GetTargets(hero, skill, targetIds) : [];
        HitTargets(hero, skill, hit, targetIds, now);
    }

    /// <summary>Adds a shield. The reductions of the skill and of its expert form are added.</summary>
    void AddShield(Hero hero, SkillConfig skill, SkillConfig? form)
    {
        var shieldSkill = skill.Effect1 == ShieldEffect ? skill : form!;
        float share = ((GetEffect(skill, ShieldEffect)?.Value1 ?? 0) + (GetEffect(form, ShieldEffect)?.Value1 ?? 0)) / RatioUnit;
        HeroHealth.AddShield(hero, shieldSkill.SkillID, share, shieldSkill.LastTime6 / 1000.0);
        if (shieldSkill == skill) Statuses.Add(hero.ID, GameObjType.gotPlayer, hero.MapID, skill.SkillID, skill.LastTime6 / 1000.0, hero.ID);
    }

    /// <summary>The targets in range, up to the skill's limit.</summary>
    Monster[] GetTargets(Hero hero, SkillConfig skill, uint[] targetIds)
    {
        int maxTargets = GetEffect(skill, MaxTargetsEffect)?.Value1 ?? 1;
        float reach = skill.AtkDist + skill.AtkRadius + RangeTolerance;
        return [.. targetIds.Select(id => all.Find(one => one.ID == id)).OfType<Monster>()
            .Where(one => one.Alive && Place.Of(hero).DistanceTo(one.Position) <= reach + one.Config.ModelRadius * 2).Take(maxTargets)];
    }

    void HitTargets(Hero hero, SkillConfig skill, Monster[] monsters, uint[] targetIds, double now)
    {
        var form = ExpertSkills.GetForm(hero, skill);
        float share = (GetEffect(skill, DamageEffect)?.Value1
            ?? 0) / RatioUnit * GetFourthAttackFactor(hero, skill) * (1 + (GetEffect(form, DamageEffect)?.Value1 ?? 0) / RatioUnit);
        if (skill.FuncType != Skills.BasicAttack) share *= 1 + HeroHealth.GetAttributes(hero).GetShare(HeroAttributes.SkillDamage);
        float imprintFactor = monsters.Length > 0 ? World.Get<ExpertSkills>().ApplyImprints(hero, skill) : 1;
        share *= imprintFactor;
        bool isDoubleHit = RollDoubleHit(hero, skill);
        if (isDoubleHit) share *= 2;
        if (targetIds.Length > 0 && skill.Effect1 == DamageEffect) share *= FightingStyles.GetAttackFactor(hero);
        int remainingTargets = skill.Effect1 == DamageEffect ? (GetEffect(skill, MaxTargetsEffect)?.Value1 ?? 1) - monsters.Length : 0;
        Hurt[] playerHits = [.. World.Get<AttackModes>().CalculateHits(hero, skill, targetIds, share, remainingTargets)],
            hits = [.. monsters.Select(monster => HitMonster(hero, monster, share, now)), .. playerHits];
        if (isDoubleHit) foreach (var obj in hits.Where(static one => one.AttackType == (byte)HurtAttackType.Normal))
            obj.AttackType = (byte)HurtAttackType.DoubleHit;
        if (imprintFactor > 1) foreach (var obj in hits.Where(static one => one.HurtHP > 0)) obj.AttackType = (byte)HurtAttackType.Yinji;
        if (hits.Length > 0) HeroHealth.HealWhenWeak(hero);
        var goal = monsters.Length > 0 ? monsters[0].Position : Place.Of(hero);
        SendToNearby(hero, new H0614_tagUseSkillPos
        {
            ObjID = hero.ID, ObjType = (byte)GameObjType.gotPlayer, SkillID = (ushort)skill.SkillID, PosX = goal.CellX, PosY = goal.CellY,
            HurtList = hits,
        });
        Skills.SendShortenedCooldown(hero, skill);
        foreach (var monster in monsters)
        {
            if (!monster.Alive) { OnKilled(monster, hero, skill.SkillID); continue; }
            ApplyStatus(hero, skill, monster, now);
            if (form is not null) ApplyStatus(hero, form, monster, now);
        }
        World.Get<AttackModes>().ApplyHits(hero, playerHits, skill);
    }

    /// <summary>Every fourth basic attack can have a bonus.</summary>
    float GetFourthAttackFactor(Hero hero, SkillConfig skill)
    {
        if (skill.FuncType != Skills.BasicAttack) return 1;
        basicAttackCounts[hero.ID] = basicAttackCounts.GetValueOrDefault(hero.ID) + 1;
        return basicAttackCounts[hero.ID] % 4 == 0 ? 1 + Skills.GetPassiveEffect(hero, Skills.FourthAttackEffect) / RatioUnit : 1;
    }

    /// <summary>A basic attack hits twice by chance, or because a passive skill doubles each attack of a certain number.</summary>
    bool RollDoubleHit(Hero hero, SkillConfig skill) => skill.FuncType == Skills.BasicAttack
        && (Skills.GetPassiveEffect(hero, Skills.RegularDoubleHitEffect) is > 0 and var interval && basicAttackCounts[hero.ID] % interval == 0
            || HeroHealth.GetAttributes(hero).Roll(HeroAttributes.DoubleHitChance));

    Hurt HitMonster(Hero hero, Monster monster, float share, double now, uint helper = 0)
    {
        bool isHit = RollHit(HeroHealth.GetAttributes(hero)[HeroAttributes.HitRate], monster.Config.MissRate);
        var kind = HurtAttackType.Miss;
        float inspireFactor = monster.BossFight?.GetDamageFactor(hero) ?? World.Get<Dungeons>().GetInspireFactor(hero);
        share *= helper != 0 ? FightingStyles.GetHelperFactor(hero)
            : FightingStyles.GetTargetFactor(hero, monster.Health == monster.Config.DHP,
                far => all.Count(one => one.Alive && (one == monster || one.Target == hero) && one.Position.DistanceTo(Place.Of(hero)) <= far));
        uint damage = isHit ? (uint)MathF.Max(1, HeroHealth.RollDamage(hero, monster.Config.Def, out kind, isMonster: true) * share
            * inspireFactor) : 0;
        float damageFactor = Statuses.GetDamageFactor(monster.ID);
        if (isHit && damageFactor == 0) kind = HurtAttackType.Immune;
        damage = (uint)(damage * damageFactor);
        ApplyDamage(hero, monster, damage, helper);
        World.Get<Dungeons>().AddDamage(hero, helper, damage);
        World.Get<BossReborn>().AddDamage(hero, helper, monster.ID, damage);
        StartFight(monster, hero, now);
        if (isHit && helper == 0) OnMonsterHit(hero, monster);
        return new()
        {
            ObjType = (byte)GameObjType.gotNPC, ObjID = monster.ID, HurtHP = damage, CurHP = monster.Health,
            AttackType = (byte)kind,
        };
    }

    void ApplyDamage(Hero hero, Monster monster, uint damage, uint helper = 0)
    {
        damage = Math.Min(damage, monster.Health);
        monster.Health -= damage;
        if (damage > 0) monster.Attackers.Add(hero);
        if (monster.BossFight is { } bossFight) bossFight.OnDamaged(hero.ID, damage); else World.Get<DamageRanks>().AddDamage(hero, monster, damage,
            helper);
    }

    /// <summary>Applies a skill's status effect to its target. A stun also interrupts the skill that the monster is preparing.</summary>
    void ApplyStatus(Hero hero, SkillConfig skill, Monster monster, double now)
    {
        if (SkillStatus.Get(skill) is not { } status) return;
        if (status.Id == Statuses.StunnedBuff) Stun(hero, monster);
        bool isSlowing = status.Id == Statuses.SlowedBuff;
        if (isSlowing) SetSlowed(monster, true);
        Statuses.Add(monster.ID, GameObjType.gotNPC, monster.Home.Map, status.Id, status.Seconds, hero.ID, status.SecondsPerDamage,
            () => ApplyPeriodicDamage(hero, monster, status.DamageShare), isSlowing ? () => SetSlowed(monster, false) : null);
    }

    void Stun(Hero hero, Monster monster)
    {
        if (monster.PreparedSkill is { } prepared && GetArea(prepared.Skill).Shape == 0)
        {
            monster.PreparedSkill = null;
            World.ReportActivity(hero, HeroActivity.Interrupted, targetId: monster.Config.NPCID);
        }
        Stop(monster);
    }

    void Stop(Monster monster) => MoveTo(monster, monster.Position);

    void SetSlowed(Monster monster, bool isSlowed)
    {
        monster.IsSlowed = isSlowed;
        if (monster.Alive) SendToNearby(monster, CreateMoveRecord(monster));
    }

    void SlowDown(Monster monster, double seconds, uint ownerId)
    {
        SetSlowed(monster, true);
        Statuses.Add(monster.ID, GameObjType.gotNPC, monster.Home.Map, Statuses.SlowedBuff, seconds, ownerId, end: () => SetSlowed(monster, false));
    }

    /// <summary>Damage over time by a status effect.</summary>
    void ApplyPeriodicDamage(Hero hero, Monster monster, float share)
    {
        if (!monster.Alive) return;
        uint damage = (uint)(MathF.Max(1,
            HeroHealth.RollDamage(hero, monster.Config.Def, out _, isMonster: true) * share) * Statuses.GetDamageFactor(monster.ID));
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
            if (monster.Alive && monster.Target == hero && monster.Position.DistanceTo(Place.Of(hero)) is var distance && distance < far)
                (nearest, far) = (monster, distance);
        return nearest;
    }

    /// <summary>Position of the nearest monster that fights the hero, or null. His helpers go there.</summary>
    internal Place? GetTargetPosition(Hero hero) => GetAttacker(hero)?.Position;
    /// <summary>Position of the nearest monster that fights the hero if it is a boss, otherwise null.</summary>
    internal Place? GetBossPosition(Hero hero) => GetAttacker(hero) is { IsBoss: true } great ? great.Position : null;

    /// <summary>A guard shoots at the nearest monster in range. The monster doesn't attack him. Returns false if there is none.</summary>
    internal bool ShootNearest(Hero hero, uint guardId, Place from, float reach, float share, bool isSlowing)
    {
        if (all.Where(one => one.Alive && one.Home.InstanceId == from.InstanceId && one.Position.DistanceTo(from) <= reach)
            .MinBy(one => one.Position.DistanceTo(from)) is not { } monster) return false;
        uint damage = (uint)MathF.Max(1, HeroHealth.RollDamage(hero, monster.Config.Def, out _, isMonster: true) * share);
        ApplyDamage(hero, monster, damage);
        SendToNearby(monster, new H0602_tagObjBaseAttack
        {
            AttackerID = guardId, AttackerObjType = (byte)GameObjType.gotNPC, ObjID = monster.ID, ObjType = (byte)GameObjType.gotNPC,
            AttackType = (byte)HurtAttackType.Normal, Value = damage, RemainHP = monster.Health,
        });
        if (!monster.Alive) OnKilled(monster, hero, 0);
        else if (isSlowing && !monster.IsSlowed) SlowDown(monster, 3, guardId);
        return true;
    }

    /// <summary>An attack by a simulated player, with damage relative to the given hero. The boss doesn't change its target.</summary>
    internal void AttackBoss(Monster monster, Hero hero, uint attackerId, int skill, float share)
    {
        uint damage = (uint)(MathF.Max(1,
            HeroHealth.RollDamage(hero, monster.Config.Def, out _, isMonster: true) * share) * Statuses.GetDamageFactor(monster.ID));
        monster.BossFight?.OnDamaged(attackerId, Math.Min(damage, monster.Health));
        monster.Health -= Math.Min(damage, monster.Health);
        SendPlayerAttack(monster, attackerId, skill, new()
        {
            ObjType = (byte)GameObjType.gotNPC, ObjID = monster.ID, AttackType = (byte)HurtAttackType.Normal, HurtHP = damage, CurHP = monster.Health,
        });
        if (!monster.Alive) OnKilled(monster, hero, 0);
    }

    void SendPlayerAttack(Monster monster, uint attackerId, int skill, Hurt hit) => SendToNearby(monster, new H0614_tagUseSkillPos
    {
        ObjID = attackerId, ObjType = (byte)GameObjType.gotPlayer, SkillID = (ushort)skill, PosX = monster.Position.CellX,
        PosY = monster.Position.CellY, HurtList = [hit],
    });

    /// <summary>Lets a hero's pet or helper attack the monster that fights him. Returns false if there is none.</summary>
    /// <param name="job">The job of a helper who looks like a player; 0 for pets and other NPCs.</param>
    internal bool AttackTarget(Hero hero, uint helper, float share, byte job = 0)
    {
        if (GetAttacker(hero) is not { } monster) return false;
        AttackTarget(hero, monster, helper, share, job);
        return true;
    }

    internal void AttackTarget(Hero hero, Monster monster, uint helper, float share, byte job = 0)
    {
        var hit = HitMonster(hero, monster, share * (1 + HeroHealth.GetAttributes(hero).GetShare(HeroAttributes.PetDamage)), Clocks.ExactReal,
            helper);
        // The client shows common attacks only of NPCs. Players attack with skills.
        if (ServerTables<JobSetupConfig>.Get(job)?.ComAtkIdList is { } skills)
            SendPlayerAttack(monster, helper, skills[Chance.Int(0, skills.Length)], hit);
        else SendToNearby(monster, new H0602_tagObjBaseAttack
        {
            AttackerID = helper, AttackerObjType = (byte)GameObjType.gotNPC, ObjID = monster.ID, ObjType = (byte)GameObjType.gotNPC,
            AttackType = hit.AttackType, Value = hit.HurtHP, RemainHP = hit.CurHP,
        });
        if (!monster.Alive) OnKilled(monster, hero, 0);
    }

    /// <summary>Null if the monster is dead or gone.</summary>
    internal Monster? Find(uint id) => all.Find(one => one.ID == id && one.Alive);
    /// <summary>Finds a boss in an instance, also if it is dead.</summary>
    internal Monster? FindBoss(int kind, int instanceId) => all.Find(one => one.Config.NPCID == kind && one.Home.InstanceId == instanceId);

    /// <summary>A skill has pushed or pulled monsters. The client reports their new positions.</summary>
    void Answer(Hero hero, CB402_tagCMNPCBeatBack request)
    {
        foreach (var report in request.NPCPosList ?? [])
        {
            if (request.ObjType == (byte)GameObjType.gotPlayer) { World.Get<HeroMovement>().Move(hero, report.PosX, report.PosY); continue; }
            if (all.Find(monster => monster.ID == report.ObjID) is not { Alive: true } monster || monster.Target is null) continue;
            var position = monster.Position with { X = report.PosX, Y = report.PosY };
            if (monster.Home.InstanceId == 0 && position.IsPeaceful) continue;
            if (position.DistanceTo(monster.Position) <= MaxPushDistance && position.DistanceTo(Place.Of(hero)) <= MaxPushDistance * 2)
                monster.Position = monster.Goal = position;
        }
    }
}
