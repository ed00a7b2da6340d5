namespace PracticeWorld.Features;

// Skills of monsters. Each shows a warning first; heroes who are still in the area when it ends are hit.
sealed partial class Monsters
{
    /// <summary>Skill effects: a status on the target, and summoning helpers.</summary>
    internal const int Afflicts = 1113, Calls = 1116;
    const int Shell = 1011, Again = 1114, Rouses = 1117, Heals = 1118, Joins = 1119;
    /// <summary>Seconds until the first skill of a fight, by monster rank, and until each further one.</summary>
    static readonly double[] firstRest = [1, 3, 5];
    const double NextRest = 5.5, AfterAnother = 1;
    const double RollLasts = 0.6;

    internal sealed record PreparedSkill(SkillConfig Skill, Hero Foe, double Lands, Place[] Places);

    readonly Dictionary<uint, double> rolls = [];
    Statuses Statuses => World.Get<Statuses>();

    /// <summary>The area of a skill: its shape, its length or radius, and its width, in server cells.</summary>
    static (int Shape, float Size, float Width) AreaOf(SkillConfig move)
    {
        int code = move.WarnInfo / 1_000_000;
        return (code / 100, code % 100 / 5f, code % 10 * 2);
    }

    const int Round = 1, Lane = 2, UnderFoe = 4;

    internal static (int Value1, int Value2)? Effect(SkillConfig? skill, int kind)
    {
        if (skill is null) return null;
        var all = SkillConfig.GetSkillEffectValue(skill);
        int at = Array.IndexOf(all.effects, kind);
        return at < 0 ? null : (all.valueGroups[at].value1, all.valueGroups[at].value2);
    }

    static IEnumerable<SkillConfig> MovesOf(NPCConfig kind) =>
        ((int[])[kind.Skill8, kind.Skill7, kind.Skill6, kind.Skill5, kind.Skill4, kind.Skill3, kind.Skill2]).Select(ServerTables<SkillConfig>.Get).OfType<SkillConfig>();

    /// <summary>Starts a fight with this hero, unless the monster already has a target. Its skills have a delay at first.</summary>
    internal void Provoke(Monster beast, Hero hero, double now)
    {
        if (beast.Target is not null) return;
        (beast.Target, beast.Provoked) = (hero, now);
        Statuses.Add(beast.ID, GameObjType.gotNPC, beast.Home.Map, Statuses.Alarmed, 1.2);
        double rest = firstRest[Math.Clamp(beast.Config.IsBoss, 0, 2)];
        foreach (var move in MovesOf(beast.Config).Reverse())
        {
            beast.Rests[move.SkillID] = now + rest;
            rest += NextRest;
        }
    }

    /// <summary>True while the monster prepares a skill, is in its recovery time or is stunned.</summary>
    bool IsHeld(Monster beast, double now)
    {
        if (beast.PreparedSkill is { } move)
        {
            if (now >= move.Lands) Land(beast, move, now);
            return true;
        }
        return now < beast.Stands || Statuses.Has(beast.ID, Statuses.Dazed);
    }

    bool Begin(Monster beast, Hero foe, double now)
    {
        float far = beast.At.DistanceTo(Place.Of(foe));
        foreach (var skill in MovesOf(beast.Config))
        {
            if (now < beast.Rests.GetValueOrDefault(skill.SkillID) || far > skill.AtkDist + beast.Config.ModelRadius * 2 || far < skill.MP) continue;
            if (skill.XP > 0 && beast.Health * 100L > (long)beast.Config.DHP * skill.XP) continue;
            if (Effect(skill, Calls) is not null && all.Exists(one => one.CalledBy == beast && one.Alive)) continue;
            Prepare(beast, foe, skill, now);
            return true;
        }
        return false;
    }

    void Prepare(Monster beast, Hero foe, SkillConfig skill, double now)
    {
        var places = PlacesOf(beast, foe, skill);
        beast.Goal = beast.At;
        beast.PreparedSkill = new(skill, foe, now + skill.CastTime / 1000.0, places);
        Tell(beast, new HB404_tagMCNPCSkillWarn
        {
            ObjID = beast.ID, NPCID = (uint)beast.Config.NPCID, SkillID = (uint)skill.SkillID, WarnTime = (ushort)skill.CastTime, RemainTime = (ushort)skill.CastTime,
            WarnPosList = [.. places.Select(static place => new HB404_tagMCNPCSkillWarn.tagMCNPCSkillWarnPos { PosX = place.CellX, PosY = place.CellY })],
        });
    }

    static Place[] PlacesOf(Monster beast, Hero foe, SkillConfig skill)
    {
        var (shape, size, _) = AreaOf(skill);
        var goal = Place.Of(foe);
        if (shape == Lane) return [beast.At.DistanceTo(goal) < 0.5f ? beast.At with { X = beast.At.X + size } : beast.At.MoveTowards(beast.At.MoveThrough(goal, size), size)];
        if (shape != UnderFoe) return [beast.At];
        var places = new List<Place> { goal };
        // The other areas are placed around the target, with space between them.
        for (int tries = 0; tries < 60 && places.Count < skill.UseItemCount; tries++)
            if (goal.RandomNear(8 + size) is var next && places.TrueForAll(one => one.DistanceTo(next) >= size * 2)) places.Add(next);
        return [.. places];
    }

    /// <summary>True while the hero rolls. Skills along the ground don't hit him then.</summary>
    internal bool IsRolling(Hero hero) => Clocks.ExactReal < rolls.GetValueOrDefault(hero.ID);

    bool Catches(Monster beast, PreparedSkill move, Hero hero, double now)
    {
        bool rolls = AreaOf(move.Skill).Shape == Lane && now < this.rolls.GetValueOrDefault(hero.ID);
        return !rolls && Covers(beast, move, Place.Of(hero));
    }

    static bool Covers(Monster beast, PreparedSkill move, Place at)
    {
        var (shape, size, width) = AreaOf(move.Skill);
        if (shape == Lane) return beast.At.IsInLane(move.Places[0], size, width, at);
        return shape is Round or UnderFoe && move.Places.Any(place => place.DistanceTo(at) <= size);
    }

    /// <summary>True if the monster's next skill will hit this place.</summary>
    internal static bool Threatens(Monster beast, Place at) => beast.PreparedSkill is { } move && Covers(beast, move, at);

    void Land(Monster beast, PreparedSkill move, double now)
    {
        var skill = move.Skill;
        beast.PreparedSkill = null;
        beast.Stands = now + skill.StiffTime / 1000.0;
        foreach (int other in beast.Rests.Keys.ToArray()) beast.Rests[other] = Math.Max(beast.Rests[other], beast.Stands + AfterAnother);
        beast.Rests[skill.SkillID] = now + skill.CoolDownTime / 1000.0;
        if (Effect(skill, Joins) is { } reach) Call(beast, move.Foe, reach.Value2, now);
        if (Effect(skill, Calls) is { } called) Call(beast, move.Foe, called.Value1, called.Value2, now);
        if (Effect(skill, Rouses) is { } roused) foreach (var one in Kin(beast, roused.Value2)) Statuses.Add(one.ID, GameObjType.gotNPC, one.Home.Map, Statuses.Roused, 8, beast.ID);
        if (Effect(skill, Heals) is { } healed) Mend(Kin(beast, healed.Value2).MinBy(static one => one.Health / (float)one.Config.DHP) ?? beast, healed.Value1);
        if (Effect(skill, Shell) is not null) Statuses.Add(beast.ID, GameObjType.gotNPC, beast.Home.Map, skill.SkillID, skill.LastTime6 / 1000.0);
        var hurts = Effect(skill, Damage) is { } share
            ? World.HeroesOn(beast.Home).Where(hero => !Life.IsDead(hero) && !IsSafe(hero)
                && Catches(beast, move, hero, now)).Select(hero => (hero, Hurt: Hurt(beast, hero, share.Value1 / Whole))).ToArray()
            : [];
        if (Effect(skill, Damage) is not null && !Array.Exists(hurts, one => one.hero == move.Foe) && !Life.IsDead(move.Foe)) World.ReportActivity(move.Foe, HeroActivity.SteppedAside, what: beast.Config.NPCID);
        bool leaps = AreaOf(skill).Shape != 0 && skill.Tag % 10 == 0;
        Tell(beast, new H0614_tagUseSkillPos
        {
            ObjID = beast.ID, ObjType = (byte)GameObjType.gotNPC, SkillID = (ushort)skill.SkillID, PosX = move.Places[0].CellX, PosY = move.Places[0].CellY,
            HurtList = [.. hurts.Select(static one => one.Hurt)],
        });
        if (leaps) beast.At = beast.Goal = move.Places[0];
        foreach (var (hero, hurt) in hurts)
        {
            if (Life.Damage(hero, hurt.HurtHP, byNpc: beast.Config.NPCID) || Effect(skill, Afflicts) is not { } left || hurt.HurtHP == 0) continue;
            Statuses.Add(hero.ID, GameObjType.gotPlayer, hero.MapID, left.Value1, left.Value2 / 1000.0, beast.ID);
        }
    }

    IEnumerable<Monster> Kin(Monster beast, float within) => within <= 0 ? [beast] : all.Where(one => one.Alive && one.At.DistanceTo(beast.At) <= within);

    void Mend(Monster beast, int share)
    {
        beast.Health = (uint)Math.Min(beast.Config.DHP, beast.Health + (long)beast.Config.DHP * share / (int)Whole);
        Tell(beast, new H0418_tagObjInfoRefresh { ObjID = beast.ID, ObjType = (byte)GameObjType.gotNPC, RefreshType = (byte)PlayerDataType.HP, Value = beast.Health });
    }

    /// <summary>Calls the nearest monster of the same kind to help.</summary>
    void Call(Monster beast, Hero foe, float within, double now)
    {
        if (all.Where(one => one != beast && one.Alive && one.Target is null && one.Config.MODE == beast.Config.MODE && one.At.DistanceTo(beast.At) <= within)
            .MinBy(one => one.At.DistanceTo(beast.At)) is { } near)
            Provoke(near, foe, now);
    }

    void Call(Monster beast, Hero foe, int kind, int count, double now)
    {
        if (ServerTables<NPCConfig>.Get(kind) is not { } row) return;
        for (int i = 0; i < count; i++)
        {
            var one = Born(new() { Config = row, Home = beast.Home, CalledBy = beast, Once = true });
            one.At = one.Goal = beast.At.RandomNear(4);
            all.Add(one);
            foreach (var hero in World.HeroesOn(one.Home)) Show(hero, one);
            Provoke(one, foe, now);
        }
    }
}
