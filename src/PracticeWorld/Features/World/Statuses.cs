namespace PracticeWorld.Features;

/// <summary>Status effects (buffs and debuffs) on heroes and monsters. The server counts their time, and clients show them.</summary>
sealed class Statuses : Feature
{
    internal const int StunnedBuff = 10900, SlowedBuff = 10901, RootedBuff = 10902, BleedingBuff = 10903, BurningBuff = 10904,
        StrengthenedBuff = 10905, AlarmedBuff = 10906, InvulnerableBuff = 9701;

    sealed class Status
    {
        internal ushort Map;
        internal byte ObjType, Kind;
        internal double EndsAt, NextTickAt, TickSeconds;
        internal Action? Tick, End;
    }

    readonly Dictionary<(uint Who, int Skill), Status> all = [];

    internal bool Has(uint who, int skill) => all.ContainsKey((who, skill));

    /// <summary>Remaining seconds; 0 if the effect isn't active.</summary>
    internal double Left(uint who, int skill) => all.TryGetValue((who, skill), out var status) ? Math.Max(0, status.EndsAt - Clocks.ExactReal) : 0;

    /// <summary>Factor for damage to this target. A shield reduces it.</summary>
    internal float GetDamageFactor(uint who)
    {
        const float whole = 10000;
        int kept = all.Keys.Where(key => key.Who == who).Select(static key => ServerTables<SkillConfig>.Get(key.Skill))
            .Where(static skill => skill?.Effect1 == Skills.ShieldEffect)
            .Select(static skill => skill!.EffectValue11).DefaultIfEmpty().Max();
        return 1 - Math.Min(kept, whole) / whole;
    }

    /// <summary>Sends the active effects of a target to a hero who arrives later.</summary>
    internal void Show(Hero hero, uint who)
    {
        foreach (var (key, status) in all)
            if (key.Who == who) hero.Send(CreateRecord(key, status, status.EndsAt - Clocks.ExactReal));
    }

    static E_BuffType GetBuffType(int skill) => skill switch
    {
        StunnedBuff or RootedBuff => E_BuffType.bfActionBuff, SlowedBuff or BleedingBuff or BurningBuff => E_BuffType.bfDeBuff, _ =>
        E_BuffType.bfBuff,
    };

    /// <summary>Adds an effect. If it is already active, its time starts again.</summary>
    internal void Add(uint who, GameObjType type, ushort map, int skill, double seconds, uint by = 0, double every = 0, Action? tick = null,
        Action? end = null)
    {
        double now = Clocks.ExactReal;
        var status = all[(who, skill)] =
            new() { Map = map, ObjType = (byte)type, Kind = (byte)GetBuffType(skill), EndsAt = now + seconds, NextTickAt = now + every,
                TickSeconds = every, Tick = tick, End = end };
        SendToMap(map, CreateRecord((who, skill), status, seconds, by));
    }

    static H0605_tagObjAddBuff CreateRecord((uint Who, int Skill) key, Status status, double seconds, uint by = 0) => new()
    {
        ObjID = key.Who, ObjType = status.ObjType, BuffType = status.Kind, SkillID = (ushort)key.Skill, LastTime = (uint)(seconds * 1000),
        OwnerID = by,
    };

    void SendToMap(ushort map, GameNetPackBasic record) { foreach (var hero in World.HeroesOn(map)) hero.Send(record); }

    /// <summary>Ends an effect before its time is over.</summary>
    internal void Remove(uint who, int skill) => End((who, skill));

    void End((uint Who, int Skill) key)
    {
        if (!all.Remove(key, out var status)) return;
        var gone = new H0606_tagObjDelBuff { ObjID = key.Who, ObjType = status.ObjType, BuffType = status.Kind, SkillID = (ushort)key.Skill };
        SendToMap(status.Map, gone);
        // The owner has changed the map since, or is still loading one, so he must be informed separately.
        if (status.ObjType == (byte)GameObjType.gotPlayer && World.Accounts.Heroes.FirstOrDefault(hero => hero.ID == key.Who) is { } owner
            && !(owner.IsInWorld && owner.MapID == status.Map)) owner.Send(gone);
        status.End?.Invoke();
    }

    /// <summary>Removes all effects of a target that is dead or gone. The clients remove them by themselves.</summary>
    internal void RemoveAllOf(uint who) { foreach (var key in all.Keys.Where(key => key.Who == who).ToArray()) all.Remove(key); }

    public override void OnDisconnected(Hero hero) => RemoveAllOf(hero.ID);

    public override void OnUpdate(double seconds)
    {
        if (all.Count == 0) return;
        double now = Clocks.ExactReal;
        foreach (var (key, status) in all.ToArray())
        {
            if (status.Tick is { } tick && now >= status.NextTickAt && now < status.EndsAt + status.TickSeconds / 2)
            {
                status.NextTickAt += status.TickSeconds;
                tick();
            }
            if (now >= status.EndsAt) End(key);
        }
    }
}
