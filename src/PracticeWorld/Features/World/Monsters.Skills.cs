namespace PracticeWorld.Features;

// Skills of monsters. Each shows a warning first; heroes who are still in the area when it ends are hit.
sealed partial class Monsters
{
    /// <summary>Skill effects: a status on the target, and summoning helpers.</summary>
    internal const int StatusEffect = 1113, SummonEffect = 1116;
    const int ShieldEffect = 1011, PeriodicDamageEffect = 1114, StrengthenEffect = 1117, HealEffect = 1118, CallHelpEffect = 1119;
    /// <summary>Seconds until the first skill of a fight, by monster rank, and until each further one.</summary>
    static readonly double[] firstSkillDelays = [1, 3, 5];
    const double SkillDelayStep = 5.5, SecondsBetweenSkills = 1;
    const double RollSeconds = 0.6;

    internal sealed record PreparedSkill(SkillConfig Skill, Hero Target, double ExecutesAt, Place[] Places);

    readonly Dictionary<uint, double> rollingUntil = [];
    Statuses Statuses => World.Get<Statuses>();

    /// <summary>The area of a skill: its shape, its length or radius, and its width, in server cells.</summary>
    static (int Shape, float Size, float Width) GetArea(SkillConfig move)
    {
        int code = move.WarnInfo / 1_000_000;
        return (code / 100, code % 100 / 5f, code % 10 * 2);
    }

    const int CircleShape = 1, LaneShape = 2, TargetShape = 4;

    internal static (int Value1, int Value2)? Effect(SkillConfig? skill, int kind)
    {
        if (skill is null) return null;
        var all = SkillConfig.GetSkillEffectValue(skill);
        int at = Array.IndexOf(all.effects, kind);
        return at < 0 ? null : (all.valueGroups[at].value1, all.valueGroups[at].value2);
    }

    static IEnumerable<SkillConfig> GetSkills(NPCConfig kind) =>
        ((int[])[kind.Skill8, kind.Skill7, kind.Skill6, kind.Skill5, kind.Skill4, kind.Skill3, kind.Skill2]).Select(ServerTables<SkillConfig>.Get)
            .OfType<SkillConfig>();

    /// <summary>Starts a fight with this hero, unless the monster already has a target. Its skills have a delay at first.</summary>
    internal void StartFight(Monster beast, Hero hero, double now)
    {
        if (beast.Target is not null) return;
        (beast.Target, beast.FightStartedAt) = (hero, now);
        Statuses.Add(beast.ID, GameObjType.gotNPC, beast.Home.Map, Statuses.AlarmedBuff, 1.2);
        double rest = firstSkillDelays[Math.Clamp(beast.Config.IsBoss, 0, 2)];
        foreach (var move in GetSkills(beast.Config).Reverse())
        {
            beast.Cooldowns[move.SkillID] = now + rest;
            rest += SkillDelayStep;
        }
    }

    /// <summary>True while the monster prepares a skill, is in its recovery time or is stunned.</summary>
    bool IsBlocked(Monster beast, double now)
    {
        if (beast.PreparedSkill is { } move)
        {
            if (now >= move.ExecutesAt) ExecuteSkill(beast, move, now);
            return true;
        }
        return now < beast.RecoversAt || Statuses.Has(beast.ID, Statuses.StunnedBuff);
    }

    bool Begin(Monster beast, Hero foe, double now)
    {
        float far = beast.Position.DistanceTo(Place.Of(foe));
        foreach (var skill in GetSkills(beast.Config))
        {
            if (now < beast.Cooldowns.GetValueOrDefault(skill.SkillID) || far > skill.AtkDist + beast.Config.ModelRadius * 2 || far < skill.MP)
                continue;
            if (skill.XP > 0 && beast.Health * 100L > (long)beast.Config.DHP * skill.XP) continue;
            if (Effect(skill, SummonEffect) is not null && all.Exists(one => one.CalledBy == beast && one.Alive)) continue;
            Prepare(beast, foe, skill, now);
            return true;
        }
        return false;
    }

    void Prepare(Monster beast, Hero foe, SkillConfig skill, double now)
    {
        var places = ChooseAreas(beast, foe, skill);
        beast.Goal = beast.Position;
        beast.PreparedSkill = new(skill, foe, now + skill.CastTime / 1000.0, places);
        SendToNearby(beast, new HB404_tagMCNPCSkillWarn
        {
            ObjID = beast.ID, NPCID = (uint)beast.Config.NPCID, SkillID = (uint)skill.SkillID, WarnTime = (ushort)skill.CastTime,
            RemainTime = (ushort)skill.CastTime,
            WarnPosList = [.. places.Select(static place =>
                new HB404_tagMCNPCSkillWarn.tagMCNPCSkillWarnPos { PosX = place.CellX, PosY = place.CellY })],
        });
    }

    static Place[] ChooseAreas(Monster beast, Hero foe, SkillConfig skill)
    {
        var (shape, size, _) = GetArea(skill);
        var goal = Place.Of(foe);
        if (shape == LaneShape)
            return [beast.Position.DistanceTo(goal) < 0.5f ? beast.Position with { X = beast.Position.X + size }
                : beast.Position.MoveTowards(beast.Position.MoveThrough(goal, size), size)];
        if (shape != TargetShape) return [beast.Position];
        var places = new List<Place> { goal };
        // The other areas are placed around the target, with space between them.
        for (int tries = 0; tries < 60 && places.Count < skill.UseItemCount; tries++)
            if (goal.RandomNear(8 + size) is var next && places.TrueForAll(one => one.DistanceTo(next) >= size * 2)) places.Add(next);
        return [.. places];
    }

    /// <summary>True while the hero rolls. Skills along the ground don't hit him then.</summary>
    internal bool IsRolling(Hero hero) => Clocks.ExactReal < rollingUntil.GetValueOrDefault(hero.ID);

    bool IsHitBy(Monster beast, PreparedSkill move, Hero hero, double now)
    {
        bool rolls = GetArea(move.Skill).Shape == LaneShape && now < this.rollingUntil.GetValueOrDefault(hero.ID);
        return !rolls && Covers(beast, move, Place.Of(hero));
    }

    static bool Covers(Monster beast, PreparedSkill move, Place at)
    {
        var (shape, size, width) = GetArea(move.Skill);
        if (shape == LaneShape) return beast.Position.IsInLane(move.Places[0], size, width, at);
        return shape is CircleShape or TargetShape && move.Places.Any(place => place.DistanceTo(at) <= size);
    }

    /// <summary>True if the monster's next skill will hit this place.</summary>
    internal static bool Threatens(Monster beast, Place at) => beast.PreparedSkill is { } move && Covers(beast, move, at);

    void ExecuteSkill(Monster beast, PreparedSkill move, double now)
    {
        var skill = move.Skill;
        beast.PreparedSkill = null;
        beast.RecoversAt = now + skill.StiffTime / 1000.0;
        foreach (int other in beast.Cooldowns.Keys.ToArray())
            beast.Cooldowns[other] = Math.Max(beast.Cooldowns[other], beast.RecoversAt + SecondsBetweenSkills);
        beast.Cooldowns[skill.SkillID] = now + skill.CoolDownTime / 1000.0;
        if (Effect(skill, CallHelpEffect) is { } reach) CallHelp(beast, move.Target, reach.Value2, now);
        if (Effect(skill, SummonEffect) is { } called) CallHelp(beast, move.Target, called.Value1, called.Value2, now);
        if (Effect(skill, StrengthenEffect) is { } roused) foreach (var monster in GetMonstersNear(beast, roused.Value2))
            Statuses.Add(monster.ID, GameObjType.gotNPC, monster.Home.Map, Statuses.StrengthenedBuff, 8, beast.ID);
        if (Effect(skill, HealEffect) is { } healed && GetHealTarget(beast, healed.Value2) is { } patient) HealMonster(patient, healed.Value1);
        if (Effect(skill, ShieldEffect) is not null)
            Statuses.Add(beast.ID, GameObjType.gotNPC, beast.Home.Map, skill.SkillID, skill.LastTime6 / 1000.0);
        var hurts = Effect(skill, DamageEffect) is { } share
            ? World.HeroesOn(beast.Home).Where(hero => !HeroHealth.IsDead(hero) && !IsSafe(hero)
                && IsHitBy(beast, move, hero, now)).Select(hero => (hero, Hurt: Hurt(beast, hero, share.Value1 / Whole))).ToArray()
            : [];
        if (Effect(skill, DamageEffect) is not null && !Array.Exists(hurts, one => one.hero == move.Target) && !HeroHealth.IsDead(move.Target))
            World.ReportActivity(move.Target, HeroActivity.SteppedAside, what: beast.Config.NPCID);
        bool leaps = GetArea(skill).Shape != 0 && skill.Tag % 10 == 0;
        SendToNearby(beast, new H0614_tagUseSkillPos
        {
            ObjID = beast.ID, ObjType = (byte)GameObjType.gotNPC, SkillID = (ushort)skill.SkillID, PosX = move.Places[0].CellX,
            PosY = move.Places[0].CellY,
            HurtList = [.. hurts.Select(static one => one.Hurt)],
        });
        if (leaps) beast.Position = beast.Goal = move.Places[0];
        foreach (var (hero, hurt) in hurts)
        {
            if (DamageHero(beast, hero, hurt.HurtHP) || Effect(skill, StatusEffect) is not { } left || hurt.HurtHP == 0)
                continue;
            Statuses.Add(hero.ID, GameObjType.gotPlayer, hero.MapID, left.Value1, left.Value2 / 1000.0, beast.ID);
        }
    }

    IEnumerable<Monster> GetMonstersNear(Monster beast, float within) => within <= 0 ? [beast]
        : all.Where(one => one.Alive && one.Home.InstanceId == beast.Home.InstanceId && one.Position.DistanceTo(beast.Position) <= within);

    /// <summary>
    /// A healing skill with a range is for the weakest of the others, one without a range for the monster itself. So a healer who is alone can be
    /// beaten.
    /// </summary>
    Monster? GetHealTarget(Monster beast, float within) =>
        within <= 0 ? beast : GetMonstersNear(beast, within).Where(one => one != beast).MinBy(static one => one.Health / (float)one.Config.DHP);

    void HealMonster(Monster beast, int share)
    {
        beast.Health = (uint)Math.Min(beast.Config.DHP, beast.Health + (long)beast.Config.DHP * share / (int)Whole);
        SendToNearby(beast, new H0418_tagObjInfoRefresh { ObjID = beast.ID, ObjType = (byte)GameObjType.gotNPC,
            RefreshType = (byte)PlayerDataType.HP, Value = beast.Health });
    }

    /// <summary>Calls the nearest monster of the same kind to help.</summary>
    void CallHelp(Monster beast, Hero foe, float within, double now)
    {
        if (GetMonstersNear(beast, within).Where(one => one != beast && one.Target is null && one.Config.MODE == beast.Config.MODE)
            .MinBy(one => one.Position.DistanceTo(beast.Position)) is { } near)
            StartFight(near, foe, now);
    }

    void CallHelp(Monster beast, Hero foe, int kind, int count, double now)
    {
        if (ServerTables<NPCConfig>.Get(kind) is not { } row) return;
        for (int i = 0; i < count; i++)
        {
            var monster = ResetMonster(new() { Config = row, Home = beast.Home, CalledBy = beast, Once = true });
            monster.Position = monster.Goal = beast.Position.RandomNear(4);
            all.Add(monster);
            foreach (var hero in World.HeroesOn(monster.Home)) Show(hero, monster);
            StartFight(monster, foe, now);
        }
    }
}
