using Hurt = H0614_tagUseSkillPos.tagSkillPosHurtObj;

namespace PracticeWorld.Features;

// Attacks of heroes on monsters. The client names the targets; the server decides which are in range and how much damage they take.
sealed partial class Monsters
{
    const int Targets = 1200, Roll = 190;
    /// <summary>
    /// In server cells: a tolerance for the position that the client has not reported yet, and the greatest distance that a skill can push or
    /// pull a monster.
    /// </summary>
    const float Lead = 4, Thrown = 16;
    const double Swing = 0.4;
    /// <summary>States in the records of a channelled skill.</summary>
    const byte Charging = 3, Charged = 0, Broken = 3;

    sealed record ChannelledSkill(SkillConfig Skill, uint[] Aims, double Ends);

    readonly Dictionary<uint, double> struck = [];
    readonly Dictionary<uint, ChannelledSkill> charges = [];
    readonly Dictionary<uint, int> blows = [];

    Skills Skills => World.Get<Skills>();
    FightingStyles Ways => World.Get<FightingStyles>();

    /// <summary>The hero uses a basic attack or a skill. Skills must be learned, and their cooldown must be over.</summary>
    void Answer(Hero hero, CB405_tagCMSuperAtk wish)
    {
        double now = Clocks.ExactReal;
        uint[] aims = [.. (wish.HurtList ?? []).Select(static one => one.ObjID).Distinct()];
        if (charges.TryGetValue(hero.ID, out var charge) && charge.Skill.SkillID == wish.SkillID) { charges[hero.ID] = charge with { Aims = aims }; return; }
        if (Life.IsDead(hero) || Statuses.Has(hero.ID, Statuses.Dazed) || now < struck.GetValueOrDefault(hero.ID)) return;
        bool common = ServerTables<JobSetupConfig>.Get(hero.Job)?.ComAtkIdList.Contains(wish.SkillID) == true;
        if ((common ? ServerTables<SkillConfig>.Get(wish.SkillID) : Skills.Known(hero, wish.SkillID)) is not { } skill) return;
        if (common && aims.Length > 0 && Reached(hero, skill, aims).Length == 0 && !World.Get<AttackModes>().IsSomebody(aims)) return;
        // With a slow connection two attacks may arrive together, but on average there can't be more than the attack speed allows.
        struck[hero.ID] = Math.Max(struck.GetValueOrDefault(hero.ID), now - Swing) + Swing;
        Break(hero);
        World.Get<Gatherings>().Interrupt(hero);
        if (!common) Skills.Use(hero, skill);
        if (skill.AtkType is 9 or 10 or 34) World.Get<HeroMovement>().Carry(hero, new(hero.MapID, wish.TagPosX, wish.TagPosY), skill.AtkDist + Lead);
        if (skill.CastTime > 0) Gather(hero, skill, aims, now); else Use(hero, skill, aims, now);
    }

    void TellAround(Hero hero, GameNetPackBasic record) { foreach (var one in World.HeroesOn(Place.Of(hero))) one.Send(record); }

    void Gather(Hero hero, SkillConfig skill, uint[] aims, double now)
    {
        charges[hero.ID] = new(skill, aims, now + skill.CastTime / 1000.0);
        TellAround(hero, new H0812_tagBeginPrepare { PlayerID = hero.ID, PrepareState = Charging, MaxTime = (uint)skill.CastTime, PrepareID = (uint)skill.SkillID });
    }

    /// <summary>Interrupts a channelled skill.</summary>
    void Break(Hero hero) { if (charges.Remove(hero.ID)) TellAround(hero, new H0813_tagPrepareEnd { PlayerID = hero.ID, Type = Broken }); }

    void LetGo(double now)
    {
        foreach (var hero in World.Heroes)
        {
            if (!charges.TryGetValue(hero.ID, out var charge)) continue;
            if (Life.IsDead(hero) || Statuses.Has(hero.ID, Statuses.Dazed)) { Break(hero); continue; }
            if (now < charge.Ends) continue;
            charges.Remove(hero.ID);
            TellAround(hero, new H0813_tagPrepareEnd { PlayerID = hero.ID, Type = Charged });
            Use(hero, charge.Skill, charge.Aims, now);
        }
    }

    void Use(Hero hero, SkillConfig skill, uint[] aims, double now)
    {
        if (skill.SkillID == Roll)
        {
            rolls[hero.ID] = now + RollLasts;
            Ways.Rolls(hero);
        }
        var form = ExpertSkills.Of(hero, skill);
        if (Effect(form, Shell) is not null || skill.Effect1 == Shell) Guard(hero, skill, form);
        if (Effect(form, Heals) is { } heals) Life.Heal(hero, (uint)(Life.AttributesOf(hero)[HeroAttributes.Health] * (long)heals.Value1 / (int)Whole));
        if (Effect(skill, Calls) is { } friend) World.Get<Summons>().Call(hero, skill, friend.Value1);
        var hit = skill.Effect1 == Damage ? Reached(hero, skill, aims) : [];
        Hit(hero, skill, hit, aims, now);
    }

    /// <summary>Adds a shield. The reductions of the skill and of its expert form are added.</summary>
    void Guard(Hero hero, SkillConfig skill, SkillConfig? form)
    {
        var shell = skill.Effect1 == Shell ? skill : form!;
        Life.Guard(hero, ((Effect(skill, Shell)?.Value1 ?? 0) + (Effect(form, Shell)?.Value1 ?? 0)) / Whole, shell.LastTime6 / 1000.0);
        if (shell == skill) Statuses.Add(hero.ID, GameObjType.gotPlayer, hero.MapID, skill.SkillID, skill.LastTime6 / 1000.0, hero.ID);
    }

    /// <summary>The targets in range, up to the skill's limit.</summary>
    Monster[] Reached(Hero hero, SkillConfig skill, uint[] aims)
    {
        int most = Effect(skill, Targets)?.Value1 ?? 1;
        float reach = skill.AtkDist + skill.AtkRadius + Lead;
        return [.. aims.Select(id => all.Find(one => one.ID == id)).OfType<Monster>().Where(one => one.Alive && Place.Of(hero).DistanceTo(one.At) <= reach + one.Config.ModelRadius * 2).Take(most)];
    }

    void Hit(Hero hero, SkillConfig skill, Monster[] hit, uint[] aims, double now)
    {
        var form = ExpertSkills.Of(hero, skill);
        float share = (Effect(skill, Damage)?.Value1 ?? 0) / Whole * Row(hero, skill) * (1 + (Effect(form, Damage)?.Value1 ?? 0) / Whole);
        if (skill.FuncType != Skills.CommonBlow) share *= 1 + Life.AttributesOf(hero).ShareOf(HeroAttributes.SkillDamage);
        if (hit.Length > 0) share *= World.Get<ExpertSkills>().Mark(hero, skill);
        bool twice = skill.FuncType == Skills.CommonBlow && Life.AttributesOf(hero).Roll(HeroAttributes.DoubleHitChance);
        if (twice) share *= 2;
        if (aims.Length > 0 && skill.Effect1 == Damage) share *= Ways.Swings(hero);
        int more = skill.Effect1 == Damage ? (Effect(skill, Targets)?.Value1 ?? 1) - hit.Length : 0;
        Hurt[] foes = [.. World.Get<AttackModes>().Struck(hero, skill, aims, share, more)], hurts = [.. hit.Select(beast => Struck(hero, beast, share, now)), .. foes];
        if (twice) foreach (var one in hurts.Where(static one => one.AttackType == (byte)HurtAttackType.Normal)) one.AttackType = (byte)HurtAttackType.DoubleHit;
        var goal = hit.Length > 0 ? hit[0].At : Place.Of(hero);
        TellAround(hero, new H0614_tagUseSkillPos
        {
            ObjID = hero.ID, ObjType = (byte)GameObjType.gotPlayer, SkillID = (ushort)skill.SkillID, PosX = goal.CellX, PosY = goal.CellY, HurtList = hurts,
        });
        foreach (var beast in hit)
        {
            if (!beast.Alive) { Fall(beast, hero, skill.SkillID); continue; }
            Leave(hero, skill, beast, now);
            if (form is not null) Leave(hero, form, beast, now);
        }
        World.Get<AttackModes>().Suffer(hero, foes, skill);
    }

    /// <summary>Every fourth basic attack can have a bonus.</summary>
    float Row(Hero hero, SkillConfig skill)
    {
        if (skill.FuncType != Skills.CommonBlow) return 1;
        blows[hero.ID] = blows.GetValueOrDefault(hero.ID) + 1;
        return blows[hero.ID] % 4 == 0 ? 1 + Skills.Passive(hero, Skills.FourthHarder) / Whole : 1;
    }

    Hurt Struck(Hero hero, Monster beast, float share, double now, uint helper = 0)
    {
        bool lands = Lands(Life.AttributesOf(hero)[HeroAttributes.HitRate], beast.Config.MissRate), hard = false;
        float courage = beast.Keeper?.GetDamageFactor(hero) ?? World.Get<Dungeons>().CourageOf(hero);
        share *= helper != 0 ? Ways.Helps(hero)
            : Ways.Hits(hero, beast.Health == beast.Config.DHP, far => all.Count(one => one.Alive && (one == beast || one.Target == hero) && one.At.DistanceTo(Place.Of(hero)) <= far));
        uint damage = lands ? (uint)MathF.Max(1, Life.RollDamage(hero, beast.Config.Def, out hard, atBeast: true) * share * courage) : 0;
        damage = (uint)(damage * Statuses.DamageShare(beast.ID));
        Wound(hero, beast, damage, helper);
        World.Get<Dungeons>().NoteHurt(hero, helper, damage);
        World.Get<BossReborn>().Note(hero, helper, beast.ID, damage);
        Provoke(beast, hero, now);
        if (Skills.Passive(hero, Skills.HealsWhenWeak) is > 0 and var heals) Life.HealWhenWeak(hero, heals);
        if (lands && helper == 0) Lands(hero, beast);
        return new()
        {
            ObjType = (byte)GameObjType.gotNPC, ObjID = beast.ID, HurtHP = damage, CurHP = beast.Health,
            AttackType = (byte)(!lands ? HurtAttackType.Miss : hard ? HurtAttackType.SuperHit : HurtAttackType.Normal),
        };
    }

    void Wound(Hero hero, Monster beast, uint damage, uint helper = 0)
    {
        damage = Math.Min(damage, beast.Health);
        beast.Health -= damage;
        if (beast.Keeper is { } keeper) keeper.OnDamaged(hero.ID, damage); else World.Get<DamageRanks>().Note(hero, beast, damage, helper);
    }

    /// <summary>Applies a skill's status effect to its target. A stun also interrupts the skill that the monster is preparing.</summary>
    void Leave(Hero hero, SkillConfig skill, Monster beast, double now)
    {
        if (Effect(skill, Afflicts) is not { } left) return;
        double seconds = left.Value2 / 1000.0;
        if (left.Value1 == Statuses.Dazed) Startle(hero, beast);
        if (left.Value1 == Statuses.Slowed) Slow(beast, true);
        var again = Effect(skill, Again);
        Statuses.Add(beast.ID, GameObjType.gotNPC, beast.Home.Map, left.Value1, seconds, hero.ID, (again?.Value2 ?? 0) / 1000.0,
            again is { } more ? () => Bleed(hero, skill, beast, more.Value1 / Whole) : null, left.Value1 == Statuses.Slowed ? () => Slow(beast, false) : null);
    }

    void Startle(Hero hero, Monster beast)
    {
        if (beast.PreparedSkill is { Skill.WarnInfo: 0 })
        {
            beast.PreparedSkill = null;
            World.ReportActivity(hero, HeroActivity.Interrupted, what: beast.Config.NPCID);
        }
        Stop(beast);
    }

    void Stop(Monster beast) => Go(beast, beast.At);

    void Slow(Monster beast, bool on)
    {
        beast.Slow = on;
        if (beast.Alive) Tell(beast, Walk(beast));
    }

    void Hamper(Monster beast, double seconds, uint by)
    {
        Slow(beast, true);
        Statuses.Add(beast.ID, GameObjType.gotNPC, beast.Home.Map, Statuses.Slowed, seconds, by, end: () => Slow(beast, false));
    }

    /// <summary>Damage over time by a status effect.</summary>
    void Bleed(Hero hero, SkillConfig skill, Monster beast, float share)
    {
        if (!beast.Alive) return;
        uint damage = (uint)(MathF.Max(1, Life.RollDamage(hero, beast.Config.Def, out _, atBeast: true) * share) * Statuses.DamageShare(beast.ID));
        Wound(hero, beast, damage);
        Tell(beast, new HB401_tagMCSkillHurtList
        {
            ObjID = hero.ID, ObjType = (byte)GameObjType.gotPlayer, SkillID = Statuses.Stung, PosX = beast.At.CellX, PosY = beast.At.CellY,
            HurtList = [new() { ObjType = (byte)GameObjType.gotNPC, ObjID = beast.ID, AttackType = (byte)HurtAttackType.Bleed, HurtHP = damage, CurHP = beast.Health }],
        });
        if (!beast.Alive) Fall(beast, hero, Statuses.Stung);
    }

    Monster? FoeOf(Hero hero)
    {
        Monster? nearest = null;
        float far = Leash;
        foreach (var one in all)
            if (one.Alive && one.Target == hero && one.At.DistanceTo(Place.Of(hero)) is var way && way < far) (nearest, far) = (one, way);
        return nearest;
    }

    /// <summary>Position of the nearest monster that fights the hero, or null. His helpers go there.</summary>
    internal Place? TargetOf(Hero hero) => FoeOf(hero)?.At;
    /// <summary>The same, but only if that monster is a boss.</summary>
    internal Place? BossTargetOf(Hero hero) => FoeOf(hero) is { IsGreat: true } great ? great.At : null;

    /// <summary>A guard shoots at the nearest monster in range. The monster doesn't attack him. Returns false if there is none.</summary>
    internal bool Shoot(Hero hero, uint by, Place from, float reach, float share, bool slows)
    {
        if (all.Where(one => one.Alive && one.Home.InstanceId == from.InstanceId && one.At.DistanceTo(from) <= reach).MinBy(one => one.At.DistanceTo(from)) is not { } beast) return false;
        uint damage = (uint)MathF.Max(1, Life.RollDamage(hero, beast.Config.Def, out _, atBeast: true) * share);
        Wound(hero, beast, damage);
        Tell(beast, new H0602_tagObjBaseAttack
        {
            AttackerID = by, AttackerObjType = (byte)GameObjType.gotNPC, ObjID = beast.ID, ObjType = (byte)GameObjType.gotNPC,
            AttackType = (byte)HurtAttackType.Normal, Value = damage, RemainHP = beast.Health,
        });
        if (!beast.Alive) Fall(beast, hero, 0);
        else if (slows && !beast.Slow) Hamper(beast, 3, by);
        return true;
    }

    /// <summary>An attack by a simulated player, with damage relative to the given hero. The boss doesn't change its target.</summary>
    internal void Join(Monster beast, Hero like, uint by, int skill, float share)
    {
        uint damage = (uint)(MathF.Max(1, Life.RollDamage(like, beast.Config.Def, out _, atBeast: true) * share) * Statuses.DamageShare(beast.ID));
        beast.Keeper?.OnDamaged(by, Math.Min(damage, beast.Health));
        beast.Health -= Math.Min(damage, beast.Health);
        Tell(beast, new H0614_tagUseSkillPos
        {
            ObjID = by, ObjType = (byte)GameObjType.gotPlayer, SkillID = (ushort)skill, PosX = beast.At.CellX, PosY = beast.At.CellY,
            HurtList =
            [
                new()
                {
                    ObjType = (byte)GameObjType.gotNPC, ObjID = beast.ID, AttackType = (byte)HurtAttackType.Normal, HurtHP = damage,
                    CurHP = beast.Health,
                },
            ],
        });
        if (!beast.Alive) Fall(beast, like, 0);
    }

    /// <summary>Lets a hero's pet or helper attack the monster that fights him. Returns false if there is none.</summary>
    internal bool AttackTarget(Hero hero, uint helper, float share)
    {
        if (FoeOf(hero) is not { } beast) return false;
        AttackTarget(hero, beast, helper, share);
        return true;
    }

    internal void AttackTarget(Hero hero, Monster beast, uint helper, float share)
    {
        var hurt = Struck(hero, beast, share * (1 + Life.AttributesOf(hero).ShareOf(HeroAttributes.PetDamage)), Clocks.ExactReal, helper);
        Tell(beast, new H0602_tagObjBaseAttack
        {
            AttackerID = helper, AttackerObjType = (byte)GameObjType.gotNPC, ObjID = beast.ID, ObjType = (byte)GameObjType.gotNPC,
            AttackType = hurt.AttackType, Value = hurt.HurtHP, RemainHP = hurt.CurHP,
        });
        if (!beast.Alive) Fall(beast, hero, 0);
    }

    /// <summary>Null if the monster is dead or gone.</summary>
    internal Monster? Find(uint id) => all.Find(one => one.ID == id && one.Alive);
    /// <summary>Finds a boss in an instance, also if it is dead.</summary>
    internal Monster? FindBoss(int kind, int hall) => all.Find(one => one.Config.NPCID == kind && one.Home.InstanceId == hall);

    /// <summary>A skill has pushed or pulled monsters. The client reports their new positions.</summary>
    void Answer(Hero hero, CB402_tagCMNPCBeatBack pushed)
    {
        foreach (var one in pushed.NPCPosList ?? [])
        {
            if (pushed.ObjType == (byte)GameObjType.gotPlayer) { World.Get<HeroMovement>().Move(hero, one.PosX, one.PosY); continue; }
            if (all.Find(beast => beast.ID == one.ObjID) is not { Alive: true } beast || beast.Target is null) continue;
            var place = beast.At with { X = one.PosX, Y = one.PosY };
            if (place.DistanceTo(beast.At) <= Thrown && place.DistanceTo(Place.Of(hero)) <= Thrown * 2) beast.At = beast.Goal = place;
        }
    }
}
