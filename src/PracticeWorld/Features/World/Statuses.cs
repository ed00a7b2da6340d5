using Hurt = H0614_tagUseSkillPos.tagSkillPosHurtObj;

namespace PracticeWorld.Features;

/// <summary>Status effects (buffs and debuffs) on heroes and monsters. The server counts their time, and clients show them.</summary>
sealed class Statuses : Feature
{
    internal const int StunnedBuff = SkillStatus.Stunned, SlowedBuff = SkillStatus.Slowed, RootedBuff = SkillStatus.Rooted,
        BleedingBuff = SkillStatus.Bleeding, StrengthenedBuff = 10905, AlarmedBuff = 10906, InvulnerableBuff = 9701,
        BossOwnerBuff = 10908, KillerBuff = 10909;

    sealed class Status
    {
        internal ushort Map;
        internal byte ObjType, Kind;
        internal required StatusTimer Timer;
        internal Action? Damage, End;
    }

    readonly Dictionary<(uint TargetId, int Skill), Status> statuses = [];

    internal bool Has(uint targetId, int skill) => statuses.ContainsKey((targetId, skill));

    /// <summary>Remaining seconds; 0 if the effect isn't active.</summary>
    internal double GetSecondsLeft(uint targetId, int skill) =>
        statuses.TryGetValue((targetId, skill), out var status) ? Math.Max(0, status.Timer.EndTime - Clocks.ExactReal) : 0;

    /// <summary>Factor for damage to this target. A shield reduces it.</summary>
    internal float GetDamageFactor(uint targetId)
    {
        const float whole = 10000;
        int reduction = statuses.Keys.Where(key => key.TargetId == targetId).Select(static key => ServerTables<SkillConfig>.Get(key.Skill))
            .Where(static skill => skill?.Effect1 == Skills.ShieldEffect)
            .Select(static skill => skill!.EffectValue11).DefaultIfEmpty().Max();
        return 1 - Math.Min(reduction, whole) / whole;
    }

    /// <summary>Sends the active effects of a target to a hero who arrives later.</summary>
    internal void Show(Hero hero, uint targetId)
    {
        foreach (var (key, status) in statuses)
            if (key.TargetId == targetId) hero.Send(CreateRecord(key, status, status.Timer.EndTime - Clocks.ExactReal));
    }

    /// <summary>Adds an effect. If it is already active, its time starts again.</summary>
    internal void Add(uint targetId, GameObjType type, ushort map, int skill, double seconds, uint ownerId = 0, double secondsPerDamage = 0,
        Action? damage = null, Action? end = null)
    {
        var status = statuses[(targetId, skill)] = new()
        {
            Map = map, ObjType = (byte)type, Kind = (byte)SkillStatus.GetKind(skill), Timer = new(Clocks.ExactReal, seconds, secondsPerDamage),
            Damage = damage, End = end,
        };
        SendToMap(map, CreateRecord((targetId, skill), status, seconds, ownerId));
    }

    /// <summary>
    /// Adds the statuses that a skill and its expert form leave on a player whom it has hit. Burns and stings hurt him again and again, each time
    /// by a share of the attack.
    /// </summary>
    /// <param name="takeHealth">Takes health from the player on behalf of the attacker. Returns what he has left.</param>
    internal void AddBySkill(Hurt hit, Place position, uint attackerId, SkillConfig skill, SkillConfig? form, Func<uint, uint> takeHealth)
    {
        if (hit.HurtHP == 0) return;
        const float fullShare = 10000;
        float fullDamage = hit.HurtHP * fullShare / Monsters.GetEffect(skill, Monsters.DamageEffect)!.Value.Value1;
        foreach (var source in new[] { skill, form })
        {
            if (SkillStatus.Get(source) is not { } status) continue;
            uint damage = (uint)MathF.Ceiling(fullDamage * status.DamageShare);
            Add(hit.ObjID, (GameObjType)hit.ObjType, position.Map, status.Id, status.Seconds, attackerId, status.SecondsPerDamage,
                damage > 0 ? () => HurtAgain(hit, position, attackerId, damage, takeHealth) : null);
        }
    }

    /// <summary>A hero who has left the fight isn't hurt any more.</summary>
    void HurtAgain(Hurt hit, Place position, uint attackerId, uint damage, Func<uint, uint> takeHealth)
    {
        if (World.Heroes.FirstOrDefault(hero => hero.ID == hit.ObjID) is { } target)
        {
            var now = Place.Of(target);
            if ((now.Map, now.InstanceId) != (position.Map, position.InstanceId) || now.InstanceId == 0 && now.IsPeaceful) return;
            if (World.Get<HeroHealth>().IsDead(target)) return;
        }
        uint health = takeHealth(damage);
        SendToMap(position.Map, new HB401_tagMCSkillHurtList
        {
            ObjID = attackerId, SkillID = BleedingBuff, PosX = position.CellX, PosY = position.CellY,
            HurtList = [new() { ObjType = hit.ObjType, ObjID = hit.ObjID, AttackType = (byte)HurtAttackType.Bleed, HurtHP = damage, CurHP = health }],
        });
    }

    static H0605_tagObjAddBuff CreateRecord((uint TargetId, int Skill) key, Status status, double seconds, uint ownerId = 0) => new()
    {
        ObjID = key.TargetId, ObjType = status.ObjType, BuffType = status.Kind, SkillID = (ushort)key.Skill, LastTime = (uint)(seconds * 1000),
        OwnerID = ownerId,
    };

    void SendToMap(ushort map, GameNetPackBasic record) { foreach (var hero in World.HeroesOn(map)) hero.Send(record); }

    /// <summary>Ends an effect before its time is over.</summary>
    internal void Remove(uint targetId, int skill) => End((targetId, skill));

    static readonly int[] harmfulStatuses = [StunnedBuff, SlowedBuff, RootedBuff, BleedingBuff];

    /// <summary>Ends all that hurts or stops a hero. Called when he revives.</summary>
    internal void EndHarmful(Hero hero) { foreach (int status in harmfulStatuses) End((hero.ID, status)); }

    void End((uint TargetId, int Skill) key)
    {
        if (!statuses.Remove(key, out var status)) return;
        var record = new H0606_tagObjDelBuff { ObjID = key.TargetId, ObjType = status.ObjType, BuffType = status.Kind, SkillID = (ushort)key.Skill };
        var owner = status.ObjType == (byte)GameObjType.gotPlayer ? World.Accounts.Heroes.FirstOrDefault(hero => hero.ID == key.TargetId) : null;
        // A hero may have changed the map since.
        SendToMap(owner?.MapID ?? status.Map, record);
        // While he loads a map, he must be informed separately.
        if (owner is { IsInWorld: false }) owner.Send(record);
        status.End?.Invoke();
    }

    /// <summary>Removes all effects of a target that is dead or gone. The clients remove them by themselves.</summary>
    internal void RemoveAllOf(uint targetId, int except = 0)
    {
        foreach (var key in statuses.Keys.Where(key => key.TargetId == targetId && key.Skill != except).ToArray()) statuses.Remove(key);
    }

    /// <summary>A client that requests the hero's data again, as it does after a simulated dungeon, forgets his effects.</summary>
    public override void OnLogin(Hero hero) => Show(hero, hero.ID);

    /// <summary>A killer can't get rid of his red name by logging out.</summary>
    public override void OnDisconnected(Hero hero) => RemoveAllOf(hero.ID, except: KillerBuff);

    public override void OnUpdate(double seconds)
    {
        if (statuses.Count == 0) return;
        double now = Clocks.ExactReal;
        foreach (var (key, status) in statuses.ToArray())
        {
            if (status.Timer.TakeDamageTime(now)) status.Damage?.Invoke();
            if (status.Timer.IsOver(now)) End(key);
        }
    }
}
