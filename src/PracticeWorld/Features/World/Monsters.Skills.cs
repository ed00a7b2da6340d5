namespace PracticeWorld.Features;

// Skills of monsters. Each shows a warning first; heroes who are still in the area when it ends are hit.
sealed partial class Monsters
{
    /// <summary>Skill effects.</summary>
    internal const int SummonEffect = 1116;
    const int ShieldEffect = 1011, StrengthenEffect = 1117, HealEffect = 1118, CallHelpEffect = 1119;
    /// <summary>Seconds until the first skill of a fight, by monster rank.</summary>
    static readonly double[] firstSkillDelays = [1, 3, 5];
    /// <summary>Seconds by which each further skill is delayed at the start of a fight, and seconds after a skill without another one.</summary>
    const double SkillDelayStep = 5.5, SecondsBetweenSkills = 1;
    const double RollSeconds = 0.6;

    internal sealed record PreparedSkill(SkillConfig Skill, Hero Target, double ExecutesAt, Place[] Places);

    readonly Dictionary<uint, double> rollingUntil = [];
    Statuses Statuses => World.Get<Statuses>();

    /// <summary>The area of a skill: its shape, its length or radius, and its width, in server cells.</summary>
    static (int Shape, float Size, float Width) GetArea(SkillConfig skill)
    {
        int code = skill.WarnInfo / 1_000_000;
        return (code / 100, code % 100 / 5f, code % 10 * 2);
    }

    const int CircleShape = 1, LaneShape = 2, TargetShape = 4;

    internal static (int Value1, int Value2)? GetEffect(SkillConfig? skill, int kind)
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
    internal void StartFight(Monster monster, Hero hero, double now)
    {
        if (monster.Target is not null) return;
        (monster.Target, monster.FightStartedAt, monster.FollowUpSkill) = (hero, now, null);
        Statuses.Add(monster.ID, GameObjType.gotNPC, monster.Home.Map, Statuses.AlarmedBuff, 1.2);
        double delay = firstSkillDelays[Math.Clamp(monster.Config.IsBoss, 0, 2)];
        foreach (var skill in GetSkills(monster.Config).Reverse())
        {
            monster.Cooldowns[skill.SkillID] = now + delay;
            delay += SkillDelayStep;
        }
    }

    /// <summary>True while the monster prepares a skill, is in its recovery time or is stunned.</summary>
    bool IsBlocked(Monster monster, double now)
    {
        if (monster.PreparedSkill is { } prepared)
        {
            if (now >= prepared.ExecutesAt) ExecuteSkill(monster, prepared, now);
            return true;
        }
        return now < monster.RecoversAt || Statuses.Has(monster.ID, Statuses.StunnedBuff);
    }

    /// <summary>
    /// Chooses the first skill that is ready. In the rows of monsters' skills, MP is the minimum distance to the target, XP the highest health in
    /// percent at which the monster uses the skill, and ExAttr3 the skill that follows at once, wherever the target is by then.
    /// </summary>
    bool TryPrepareSkill(Monster monster, Hero target, double now)
    {
        if (monster.FollowUpSkill is { } followUp)
        {
            monster.FollowUpSkill = null;
            Prepare(monster, target, followUp, now);
            return true;
        }
        float distance = monster.Position.DistanceTo(Place.Of(target));
        foreach (var skill in GetSkills(monster.Config))
        {
            if (now < monster.Cooldowns.GetValueOrDefault(skill.SkillID) || distance > skill.AtkDist + monster.Config.ModelRadius * 2
                || distance < skill.MP)
                continue;
            if (skill.XP > 0 && monster.Health * 100L > (long)monster.Config.DHP * skill.XP) continue;
            if (GetEffect(skill, SummonEffect) is not null && all.Exists(one => one.CalledBy == monster && one.Alive)) continue;
            Prepare(monster, target, skill, now);
            return true;
        }
        return false;
    }

    void Prepare(Monster monster, Hero target, SkillConfig skill, double now)
    {
        var places = ChooseAreas(monster, target, skill);
        monster.Goal = monster.Position;
        monster.PreparedSkill = new(skill, target, now + skill.CastTime / 1000.0, places);
        var warning = new HB404_tagMCNPCSkillWarn
        {
            ObjID = monster.ID, NPCID = (uint)monster.Config.NPCID, SkillID = (uint)skill.SkillID, WarnTime = (ushort)skill.CastTime,
            RemainTime = (ushort)skill.CastTime,
            WarnPosList = [.. places.Select(static place =>
                new HB404_tagMCNPCSkillWarn.tagMCNPCSkillWarnPos { PosX = place.CellX, PosY = place.CellY })],
        };
        // Players far away would be warned on their whole screen of somebody else's boss.
        foreach (var hero in World.HeroesOn(monster.Home))
            if (monster.Home.InstanceId != 0 || DamageRanks.IsNear(hero, monster.Position)) hero.Send(warning);
    }

    static Place[] ChooseAreas(Monster monster, Hero target, SkillConfig skill)
    {
        var (shape, size, _) = GetArea(skill);
        var goal = Place.Of(target);
        if (shape == LaneShape)
            return [monster.Position.DistanceTo(goal) < 0.5f ? monster.Position with { X = monster.Position.X + size }
                : monster.Position.MoveTowards(monster.Position.MoveThrough(goal, size), size)];
        if (shape != TargetShape) return [monster.Position];
        var places = new List<Place> { goal };
        // The other areas are placed around the target, with space between them.
        for (int tries = 0; tries < 60 && places.Count < skill.UseItemCount; tries++)
            if (goal.RandomNear(8 + size) is var next && places.TrueForAll(one => one.DistanceTo(next) >= size * 2)) places.Add(next);
        return [.. places];
    }

    /// <summary>True while the hero rolls. Skills along the ground don't hit him then.</summary>
    internal bool IsRolling(Hero hero) => Clocks.ExactReal < rollingUntil.GetValueOrDefault(hero.ID);

    bool IsHitBy(Monster monster, PreparedSkill prepared, Hero hero, double now)
    {
        bool isRolling = GetArea(prepared.Skill).Shape == LaneShape && now < this.rollingUntil.GetValueOrDefault(hero.ID);
        return !isRolling && Covers(monster, prepared, World.Get<HeroMovement>().GetCurrentPlace(hero));
    }

    static bool Covers(Monster monster, PreparedSkill prepared, Place at)
    {
        var (shape, size, width) = GetArea(prepared.Skill);
        if (shape == LaneShape) return monster.Position.IsInLane(prepared.Places[0], size, width, at);
        return shape is CircleShape or TargetShape && prepared.Places.Any(place => place.DistanceTo(at) <= size);
    }

    /// <summary>True if the monster's next skill will hit this place.</summary>
    internal static bool WillHit(Monster monster, Place at) => monster.PreparedSkill is { } prepared && Covers(monster, prepared, at);

    void ExecuteSkill(Monster monster, PreparedSkill prepared, double now)
    {
        var skill = prepared.Skill;
        monster.PreparedSkill = null;
        monster.RecoversAt = now + skill.StiffTime / 1000.0;
        monster.FollowUpSkill = ServerTables<SkillConfig>.Get(skill.ExAttr3);
        foreach (int other in monster.Cooldowns.Keys.ToArray())
            monster.Cooldowns[other] = Math.Max(monster.Cooldowns[other], monster.RecoversAt + SecondsBetweenSkills);
        monster.Cooldowns[skill.SkillID] = now + skill.CoolDownTime / 1000.0;
        if (GetEffect(skill, CallHelpEffect) is { } reach) CallHelp(monster, prepared.Target, reach.Value2, now);
        if (GetEffect(skill, SummonEffect) is { } summoned) SummonHelpers(monster, prepared.Target, summoned.Value1, summoned.Value2, now);
        if (GetEffect(skill, StrengthenEffect) is { } strengthen) foreach (var near in GetMonstersNear(monster, strengthen.Value2))
            Statuses.Add(near.ID, GameObjType.gotNPC, near.Home.Map, Statuses.StrengthenedBuff, 8, monster.ID);
        if (GetEffect(skill, HealEffect) is { } healing && GetHealTarget(monster, healing.Value2) is { } healTarget)
            HealMonster(healTarget, healing.Value1, showsNumber: true);
        if (GetEffect(skill, ShieldEffect) is not null)
            Statuses.Add(monster.ID, GameObjType.gotNPC, monster.Home.Map, skill.SkillID, skill.LastTime6 / 1000.0);
        var hits = GetEffect(skill, DamageEffect) is { } share
            ? World.HeroesOn(monster.Home).Where(hero => !HeroHealth.IsDead(hero) && !IsSafe(hero)
                && IsHitBy(monster, prepared, hero, now)).Select(hero => (hero, Hurt: CalculateHit(monster, hero, share.Value1 / RatioUnit)))
                .ToArray()
            : [];
        if (GetEffect(skill, DamageEffect) is not null && !Array.Exists(hits, one => one.hero == prepared.Target)
            && !HeroHealth.IsDead(prepared.Target))
            World.ReportActivity(prepared.Target, HeroActivity.DodgedSkill, targetId: monster.Config.NPCID);
        bool isJump = GetArea(skill).Shape != 0 && skill.Tag % 10 == 0;
        var goal = isJump ? GetLanding(monster, prepared.Places[0]) : prepared.Places[0];
        SendToNearby(monster, new H0614_tagUseSkillPos
        {
            ObjID = monster.ID, ObjType = (byte)GameObjType.gotNPC, SkillID = (ushort)skill.SkillID, PosX = goal.CellX, PosY = goal.CellY,
            HurtList = [.. hits.Select(static one => one.Hurt)],
        });
        if (isJump) monster.Position = monster.Goal = goal;
        foreach (var (hero, hit) in hits)
        {
            if (DamageHero(monster, hero, hit.HurtHP)) continue;
            Statuses.AddBySkill(hit, Place.Of(hero), monster.ID, skill, null, damage =>
            {
                DamageHero(monster, hero, damage);
                return HeroHealth.GetHealth(hero);
            });
        }
    }

    /// <summary>
    /// Where a leap ends. Hero and boss leap through each other, often in the same direction. So in the open world a leap is cut short if it would
    /// end far from the monster's home. Otherwise the fight could move into a peaceful area, where it ends.
    /// </summary>
    static Place GetLanding(Monster monster, Place goal)
    {
        if (monster.Home.InstanceId != 0) return goal;
        float limit = MathF.Max(MaxLeapFromHome, monster.Position.DistanceTo(monster.Home));
        while (goal != monster.Position && goal.DistanceTo(monster.Home) > limit) goal = goal.MoveTowards(monster.Position, 1);
        return goal;
    }

    IEnumerable<Monster> GetMonstersNear(Monster monster, float radius) => radius <= 0 ? [monster]
        : all.Where(one => one.Alive && one.Home.InstanceId == monster.Home.InstanceId && one.Position.DistanceTo(monster.Position) <= radius);

    /// <summary>
    /// A healing skill with a range is for the weakest of the others, one without a range for the monster itself. So a healer who is alone can be
    /// beaten.
    /// </summary>
    Monster? GetHealTarget(Monster monster, float radius) =>
        radius <= 0 ? monster : GetMonstersNear(monster, radius).Where(one => one != monster).MinBy(static one => one.Health / (float)one.Config.DHP);

    void HealMonster(Monster monster, int share, bool showsNumber = false)
    {
        uint before = monster.Health;
        monster.Health = (uint)Math.Min(monster.Config.DHP, before + (long)monster.Config.DHP * share / (int)RatioUnit);
        SendToNearby(monster, new H0418_tagObjInfoRefresh { ObjID = monster.ID, ObjType = (byte)GameObjType.gotNPC,
            RefreshType = (byte)PlayerDataType.HP, Value = monster.Health });
        if (showsNumber && monster.Health > before)
            SendToNearby(monster, HeroHealth.CreateHealingRecord(monster.ID, GameObjType.gotNPC, monster.Health - before, monster.Health));
    }

    /// <summary>Calls the nearest monster of the same kind to help.</summary>
    void CallHelp(Monster monster, Hero target, float radius, double now)
    {
        if (GetMonstersNear(monster, radius).Where(one => one != monster && one.Target is null && one.Config.MODE == monster.Config.MODE)
            .MinBy(one => one.Position.DistanceTo(monster.Position)) is { } near)
            StartFight(near, target, now);
    }

    internal void SummonHelpers(Monster caller, Hero target, int kind, int count, double now)
    {
        if (ServerTables<NPCConfig>.Get(kind) is not { } row) return;
        for (int i = 0; i < count; i++)
        {
            var monster = ResetMonster(new() { Config = row, Home = caller.Home, CalledBy = caller, IsTemporary = true });
            monster.Position = monster.Goal = caller.Position.RandomNear(4);
            all.Add(monster);
            foreach (var hero in World.HeroesOn(monster.Home)) Show(hero, monster);
            StartFight(monster, target, now);
        }
    }
}
