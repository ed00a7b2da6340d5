namespace PracticeWorld.Features;

/// <summary>Attributes, health, death and revival of heroes.</summary>
public sealed class HeroHealth : Feature
{
    /// <summary>Ways of revival, in the client's numbers.</summary>
    const byte AtSafePlace = PlayerDeadModel.ReviveAtSafePlace, ForDiamonds = PlayerDeadModel.ReviveForDiamonds,
        ForCharm = PlayerDeadModel.ReviveForCharm;
    /// <summary>Attack speed of all heroes and pets.</summary>
    internal const uint AttackSpeed = 1000;

    /// <summary>Free revivals that the hero's VIP rank has paid for today.</summary>
    sealed class FreeRevivals { public int Times; }

    /// <summary>Seconds without damage until the hero heals by himself. He doesn't while a boss fights him.</summary>
    const double SecondsBeforeHealing = 6;
    /// <summary>A hero who heals by himself regains his maximum health divided by this each second.</summary>
    const uint HealDivisor = 25;

    /// <summary>Interval in seconds for the recovery attribute, which also heals during a fight.</summary>
    const double RecoveryInterval = 5;

    /// <summary>Interval in seconds at which heroes are checked, because it takes long to add up their attributes.</summary>
    const double HealingInterval = 0.2;

    double secondsToHealing;
    readonly Dictionary<uint, double> healsAt = [], damagedAt = [], recoversAt = [];
    /// <summary>When the hero was last hurt.</summary>
    internal double LastDamagedAt(Hero hero) => damagedAt.GetValueOrDefault(hero.ID);
    /// <summary>Damage reduction by each shield as a share, and when it ends. Only the hero's strongest shield counts.</summary>
    readonly Dictionary<(uint Hero, int Skill), (float Share, double Until)> shields = [];

    internal void AddShield(Hero hero, int skill, float share, double seconds) => shields[(hero.ID, skill)] = (share, Clocks.ExactReal + seconds);
    internal float GetDamageFactor(Hero hero) =>
        (1 - shields.Where(shield => shield.Key.Hero == hero.ID && Clocks.ExactReal < shield.Value.Until)
            .Select(static shield => shield.Value.Share).DefaultIfEmpty().Max())
        * (1 - Skills.GetPassiveEffect(hero, Skills.ShieldEffect) / 10000f) * World.Get<FightingStyles>().GetDefenceFactor(hero);

    sealed class HealthData
    {
        public uint Health = uint.MaxValue;
        public bool Dead, KilledByPlayer;
        public DateTime Died;
    }

    /// <summary>
    /// The measure for what grows with the level: monsters, prices, simulated players. A usual hero has a third to two thirds more power.
    /// </summary>
    internal static uint PowerAtLevel(int level) => (uint)(250 + 60 * level + 6.5 * level * level);

    const int LevelOfEvenGrowth = 32, PowerPerLevel = 480;

    /// <summary>
    /// The power that a hero owes to his level alone. From level 32 on, each level adds the same, because his equipment and its strengthening add
    /// more and more.
    /// </summary>
    static int GetBasePower(int level) =>
        (int)PowerAtLevel(Math.Min(level, LevelOfEvenGrowth)) + Math.Max(0, level - LevelOfEvenGrowth) * PowerPerLevel;

    /// <summary>The hero's total attributes: the base values of his level and those of all features.</summary>
    internal HeroAttributes GetAttributes(Hero hero)
    {
        int power = GetBasePower(hero.Level);
        var sum = new HeroAttributes { Level = hero.Level };
        sum.Add(HeroAttributes.Health, power * 2);
        sum.Add(HeroAttributes.Attack, power / 10);
        sum.Add(HeroAttributes.Defence, power / 20);
        // Health, attack and defence already add up to this power.
        sum.AddUncounted(HeroAttributes.HitRate, 100);
        sum.AddUncounted(HeroAttributes.Dodge, 20);
        World.ForEachFeature(feature => feature.AddAttributes(hero, sum));
        sum.ApplyShares();
        return sum;
    }

    internal uint MaxHealth(Hero hero) => (uint)GetAttributes(hero)[HeroAttributes.Health];

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record)
    {
        var healthData = hero.Saved<HealthData>();
        healthData.Health = Math.Min(healthData.Health, MaxHealth(hero));
        record.HP = healthData.Health;
    }

    public override void OnLogin(Hero hero) => SendAttributes(hero);

    /// <summary>Sends all attributes. Call this whenever one of them has changed.</summary>
    internal void SendAttributes(Hero hero)
    {
        var (sum, healthData) = (GetAttributes(hero), hero.Saved<HealthData>());
        int attack = sum[HeroAttributes.Attack];
        healthData.Health = Math.Min(healthData.Health, (uint)sum[HeroAttributes.Health]);
        // Maximum health first, because the client warns when the health falls below a share of it.
        SendAttributes(hero, (PlayerDataType.MaxHP, (uint)sum[HeroAttributes.Health]), (PlayerDataType.HP, healthData.Health),
            (PlayerDataType.MINATK, (uint)(attack * 9 / 10)), (PlayerDataType.MAXATK, (uint)(attack * 11 / 10)),
            (PlayerDataType.DEF, (uint)sum[HeroAttributes.Defence]),
            (PlayerDataType.HIT, (uint)sum[HeroAttributes.HitRate]), (PlayerDataType.Miss, (uint)sum[HeroAttributes.Dodge]),
            (PlayerDataType.BattleValEx1, AttackSpeed), (PlayerDataType.SpeedValue, World.Get<PassiveEffects>().GetSpeed(hero)),
            (PlayerDataType.FinalHurt, (uint)sum[HeroAttributes.FinalDamage]),
            (PlayerDataType.FinalHurtReduce, (uint)sum[HeroAttributes.FinalDefence]),
            // The damage that a critical hit adds.
            (PlayerDataType.SuperHit, (uint)(attack * (1 + sum.GetShare(HeroAttributes.CriticalDamage)))),
            (PlayerDataType.SkillAtkRate, (uint)sum[HeroAttributes.SkillDamage]), (PlayerDataType.FightPower, sum.Power));
        SendAttributes(hero, [.. percentAttributes.Select(one => (one.Type, (uint)sum[one.Property])),
            (PlayerDataType.SuperHitRate, (uint)GetCriticalChance(sum))]);
        World.Get<PlayerProfiles>().SendPowerSources(hero, sum.Power);
    }

    static readonly (PlayerDataType Type, int Property)[] percentAttributes =
    [
        (PlayerDataType.LuckyHitRate, HeroAttributes.PiercingChance), (PlayerDataType.DamChanceDef, HeroAttributes.Block),
        (PlayerDataType.FaintRate, HeroAttributes.Stun),
        (PlayerDataType.ComboDamRate, HeroAttributes.DoubleHitChance), (PlayerDataType.HPRestorePer, HeroAttributes.Recovery),
        (PlayerDataType.DamageBackRate, HeroAttributes.Thorns), (PlayerDataType.DamagePerPVP, HeroAttributes.PvpDamage),
        (PlayerDataType.DamagePerPVPReduce, HeroAttributes.PvpDefence),
        (PlayerDataType.PetDamPer, HeroAttributes.PetDamage), (PlayerDataType.BattleValEx2, HeroAttributes.Leech),
        (PlayerDataType.CDBPlayerRefresh_NPCHurtAddPer, HeroAttributes.MonsterDamageShare),
        (PlayerDataType.CDBPlayerRefresh_FinalHurtReducePer, HeroAttributes.DefenceShare),
    ];

    /// <summary>A hero who was dead when he logged out is still dead.</summary>
    public override void OnMapEntered(Hero hero)
    {
        if (hero.Saved<HealthData>().Dead) SendDeath(hero, 0);
    }

    static void SendAttributes(Hero hero, params (PlayerDataType Type, uint Value)[] values) => hero.Send(new HA709_tagObjInfoListRefresh
    {
        ObjID = hero.ID,
        RefreshType = [.. values.Select(one => new HA709_tagObjInfoListRefresh.tagRefreshType { RefreshType = (byte)one.Type, Value = one.Value })],
    });

    public override void OnUpdate(double seconds)
    {
        if ((secondsToHealing -= seconds) > 0) return;
        secondsToHealing = HealingInterval;
        foreach (var hero in World.Heroes)
        {
            var healthData = hero.Saved<HealthData>();
            uint maxHealth = MaxHealth(hero);
            if (healthData.Dead || healthData.Health >= maxHealth) continue;
            ApplyRecovery(hero, maxHealth);
            // Bosses attack so seldom that the hero would heal between their attacks.
            if (World.Get<Monsters>().GetBossPosition(hero) is not null || !IsDue(healsAt, hero, 1)) continue;
            healthData.Health = Math.Min(maxHealth, healthData.Health + maxHealth / HealDivisor);
            hero.SendValue(PlayerDataType.HP, healthData.Health);
        }
    }

    /// <summary>True once in each interval, in seconds. A check that comes a little late doesn't delay the next one.</summary>
    static bool IsDue(Dictionary<uint, double> times, Hero hero, double interval)
    {
        double now = Clocks.ExactReal, due = times.GetValueOrDefault(hero.ID);
        if (now < due) return false;
        times[hero.ID] = Math.Max(due, now - HealingInterval) + interval;
        return true;
    }

    void ApplyRecovery(Hero hero, uint maxHealth)
    {
        if (!IsDue(recoversAt, hero, RecoveryInterval)) return;
        if (GetAttributes(hero).GetShare(HeroAttributes.Recovery) is > 0 and var share) Heal(hero, (uint)(maxHealth * share));
    }

    /// <summary>Restores health, for example by a potion or a skill.</summary>
    /// <param name="showsNumber">False for healing that happens all the time.</param>
    public void Heal(Hero hero, uint health, bool showsNumber = false)
    {
        var healthData = hero.Saved<HealthData>();
        if (healthData.Dead) return;
        uint before = healthData.Health;
        healthData.Health = Math.Min(MaxHealth(hero), before + health);
        hero.SendValue(PlayerDataType.HP, healthData.Health);
        if (showsNumber && healthData.Health > before)
            SendToNearby(hero, CreateHealingRecord(hero.ID, GameObjType.gotPlayer, healthData.Health - before, healthData.Health));
    }

    /// <summary>
    /// Shows over the head of a hero or monster how much health it has got back. Other players only see a hero's number if they have selected him.
    /// </summary>
    internal static H0423_tagObjPropertyRefreshView CreateHealingRecord(uint id, GameObjType type, uint healed, uint health) =>
        new() { ObjID = id, ObjType = (byte)type, AttackType = (byte)HurtAttackType.Recovery, DiffValue = healed, HP = health };

    const int LowHealthDivisor = 3;

    /// <summary>A passive skill heals a hero with low health by each of his attacks, however many opponents it hits.</summary>
    internal void HealWhenWeak(Hero hero)
    {
        if (Skills.GetPassiveEffect(hero, Skills.LowHealthHealEffect) is not (> 0 and var share)) return;
        uint maxHealth = MaxHealth(hero);
        if (hero.Saved<HealthData>().Health < maxHealth / LowHealthDivisor) Heal(hero, (uint)(maxHealth * (long)share / 10000), showsNumber: true);
    }

    /// <summary>Heals a hero who has hit another player, by life steal, and by a passive skill if he has killed him.</summary>
    internal void HealByHit(Hero hero, bool isKill)
    {
        var attributes = GetAttributes(hero);
        if (attributes[HeroAttributes.Leech] is > 0 and var stolenHealth) Heal(hero, (uint)stolenHealth);
        if (isKill && Skills.GetPassiveEffect(hero, Skills.KillHealEffect) is > 0 and var share)
            Heal(hero, (uint)(attributes[HeroAttributes.Health] * (long)share / 10000));
    }

    public bool IsDead(Hero hero) => hero.Saved<HealthData>().Dead;
    internal uint GetHealth(Hero hero) => hero.Saved<HealthData>().Health;
    internal bool HasFullHealth(Hero hero) => GetHealth(hero) >= MaxHealth(hero);

    /// <summary>In hundredths of a percent. One hit in eight is critical, more with the attribute for it.</summary>
    internal static int GetCriticalChance(HeroAttributes attributes) => HeroAttributes.RatioUnit / 8 + attributes[HeroAttributes.CriticalChance];

    /// <summary>Damage of one hit by the hero against this defence.</summary>
    internal uint RollDamage(Hero hero, int defence, out HurtAttackType kind, bool isMonster = false)
    {
        var attributes = GetAttributes(hero);
        bool isCritical = Chance.Int(0, HeroAttributes.RatioUnit) < GetCriticalChance(attributes),
            isPiercing = attributes.Roll(HeroAttributes.PiercingChance);
        kind = isCritical ? HurtAttackType.SuperHit : isPiercing ? HurtAttackType.LuckyHit : HurtAttackType.Normal;
        if (isPiercing) defence /= 2;
        int fullAttack = attributes[HeroAttributes.Attack] + (isMonster ? attributes[HeroAttributes.MonsterDamage] : 0),
            attack = Math.Max(fullAttack / 20, fullAttack * Chance.Int(90, 111) / 100 - defence);
        float damage = isCritical ? attack * (2 + attributes.GetShare(HeroAttributes.CriticalDamage)) : attack;
        if (isMonster) damage *= 1 + attributes.GetShare(HeroAttributes.MonsterDamageShare);
        return (uint)Math.Max(1, damage) + (uint)attributes[HeroAttributes.FinalDamage];
    }

    /// <summary>Factor for the hero's damage to simulated players. They have no PvP defence.</summary>
    internal float GetPvpFactor(Hero hero) => 1 + GetAttributes(hero).GetShare(HeroAttributes.PvpDamage);

    /// <summary>
    /// Damage that the hero takes from a hit. His defence reduces it by a number and his shields by a share, but at least a twentieth always
    /// remains.
    /// </summary>
    internal uint ReduceDamage(Hero hero, int damage, int maxDamage, out bool isBlocked)
    {
        var attributes = GetAttributes(hero);
        isBlocked = attributes.Roll(HeroAttributes.Block);
        int reduced = Math.Max(maxDamage / 20, damage - attributes[HeroAttributes.Defence] - attributes[HeroAttributes.FinalDefence]);
        return (uint)Math.Max(1, reduced * GetDamageFactor(hero) * (1 - attributes.GetShare(HeroAttributes.DefenceShare))
            * (isBlocked ? 0.5f : 1));
    }

    /// <summary>Restores full health, unless the hero is dead, and sends the attributes of the new level.</summary>
    public override void OnLevelUp(Hero hero)
    {
        if (!IsDead(hero)) hero.Saved<HealthData>().Health = MaxHealth(hero);
        OnLogin(hero);
        // The list of attributes doesn't change the life bar over the hero's head.
        hero.SendValue(PlayerDataType.HP, hero.Saved<HealthData>().Health);
    }

    /// <summary>Takes health, and kills the hero if none is left. Returns whether he is dead.</summary>
    /// <param name="killerName">Name of the simulated player who did the damage.</param>
    public bool Damage(Hero hero, uint damage, Hero? byPlayer = null, int byNpc = 0, string? killerName = null)
    {
        var healthData = hero.Saved<HealthData>();
        if (healthData.Dead) return false;
        (healsAt[hero.ID], damagedAt[hero.ID]) = (Clocks.ExactReal + SecondsBeforeHealing, Clocks.ExactReal);
        healthData.Health -= Math.Min(damage, healthData.Health);
        if (healthData.Health == 0) Kill(hero, healthData, byPlayer, byNpc, byPlayer?.Name ?? killerName);
        SendAttributes(hero, (PlayerDataType.HP, healthData.Health));
        return healthData.Dead;
    }

    /// <summary>The notice with the killer's name must come before the record of the death.</summary>
    void Kill(Hero hero, HealthData healthData, Hero? byPlayer, int byNpc, string? name)
    {
        (healthData.Dead, healthData.KilledByPlayer, healthData.Died) = (true, byPlayer is not null, Clocks.Now);
        if (name is null && byNpc == 0) Notices.Send(hero, "Life_Fell");
        else hero.Send(new H0212_tagNotifyCode
        {
            Msg = name is null ? "GeRen_qorth_279029" : "PK_pemdu_318691",
            Pars = [name is null ? new() { MsgInt = (uint)byNpc } : new() { Msg = Notices.KeepSpaces(name) }],
        });
        SendDeath(hero, byPlayer?.ID ?? 0);
        if (byPlayer is not null && hero.InstanceId == 0) World.Get<Friends>().AddEnemy(hero, byPlayer.ID);
        BossFamiliarity.CountDefeat(hero, byNpc);
        World.ReportActivity(hero, HeroActivity.Died);
    }

    /// <summary>Shows the death to all players nearby.</summary>
    void SendDeath(Hero hero, uint killer)
    {
        var healthData = hero.Saved<HealthData>();
        SendToNearby(hero, new H0609_tagPlayerDie { PlayerID = hero.ID, KillerID = killer });
        if (healthData.KilledByPlayer) hero.Send(new HB103_tagMCPlayerDeadTime { DeadTime = ServerTime.ToTimestamp(healthData.Died) });
    }

    void SendToNearby(Hero hero, GameNetPackBasic record) { foreach (var one in World.HeroesOn(Place.Of(hero))) one.Send(record); }

    void Answer(Hero hero, C0305_tagCCliectReborn request)
    {
        var healthData = hero.Saved<HealthData>();
        if (!healthData.Dead) return;
        if (request.Type != AtSafePlace)
        {
            if (!TryPayRevival(hero, request.Type)) return;
        }
        else
        {
            var entrance = World.Get<Dungeons>().FindEntrance(hero) ?? Place.SpawnPoint(hero.MapID, hero.Side);
            var safe = World.Get<ArrivalPlaces>().FindFree(hero, entrance with { InstanceId = hero.InstanceId });
            (hero.X, hero.Y) = (safe.CellX, safe.CellY);
        }
        ReviveWith(hero, request.Type);
        BossFamiliarity.SendNotice(hero);
    }

    /// <summary>Pays for a revival on the spot. VIP ranks have some free revivals a day.</summary>
    bool TryPayRevival(Hero hero, byte type)
    {
        const int price = 2;
        int left = Vip.GetPrivilege(hero, (int)VipPrivilegeType.Undead) - hero.SavedToday<FreeRevivals>().Times;
        if (left > 0)
        {
            hero.SavedToday<FreeRevivals>().Times++;
            Notices.Send(hero, "Reborn_Free", $"{left - 1}");
            return true;
        }
        int[] rules = ConfigParse.GetMultipleStr<int>(ServerTables<FuncConfigConfig>.Get("RebornArguments")?.Numerical1) ?? [];
        return type switch
        {
            ForCharm => World.Get<Packs>().TryTake(hero, PlayerDeadModel.RevivalCharmItemId),
            ForDiamonds => World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)rules.ElementAtOrDefault(price)),
            _ => false,
        };
    }

    internal void Revive(Hero hero) => ReviveWith(hero, AtSafePlace);

    /// <summary>Revives a disconnected hero, without informing anybody.</summary>
    internal static void ReviveOffline(Hero hero)
    {
        var healthData = hero.Saved<HealthData>();
        if (healthData.Dead) (healthData.Dead, healthData.Health) = (false, uint.MaxValue);
    }

    void ReviveWith(Hero hero, byte type)
    {
        var healthData = hero.Saved<HealthData>();
        (healthData.Dead, healthData.Health) = (false, MaxHealth(hero));
        SendToNearby(hero, new H0419_tagPlayerReborn { PlayerID = hero.ID, Type = type, PosX = hero.X, PosY = hero.Y });
        World.Get<Statuses>().EndHarmful(hero);
        SendAttributes(hero, (PlayerDataType.HP, healthData.Health));
    }
}
