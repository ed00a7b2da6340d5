namespace PracticeWorld.Features;

/// <summary>How strong a hero is at his level, how much health he has left, how he dies and how he comes back.</summary>
public sealed class HeroHealth : Feature
{
    /// <summary>Ways back, as the client names them.</summary>
    const byte AtSafePlace = PlayerDeadModel.ReviveAtSafePlace, ForDiamonds = PlayerDeadModel.ReviveForDiamonds, ForCharm = PlayerDeadModel.ReviveForCharm;
    const int Weary = 60;
    /// <summary>Everybody strikes as fast, and so do his pets.</summary>
    internal const uint AttackSpeed = 1000;

    /// <summary>How often he has got up today because the gate keepers know him.</summary>
    sealed class FreeRevivals { public int Times; }

    /// <summary>Seconds after a blow until wounds begin to close; then a part of the whole health comes back each second.</summary>
    const double Pause = 6;
    const uint PartsOfHealth = 25;

    /// <summary>Whoever recovers in a fight does it every so many seconds.</summary>
    const double Breath = 5;

    readonly Dictionary<uint, double> heals = [], hurts = [], breaths = [];
    /// <summary>When he was last hurt.</summary>
    internal double LastDamagedAt(Hero hero) => hurts.GetValueOrDefault(hero.ID);
    /// <summary>The share of damage that a skill keeps off, and how long.</summary>
    readonly Dictionary<uint, (float Share, double Until)> guards = [];

    internal void Guard(Hero hero, float share, double seconds) => guards[hero.ID] = (share, Clocks.ExactReal + seconds);
    internal float Taken(Hero hero) => (guards.TryGetValue(hero.ID, out var guard) && Clocks.ExactReal < guard.Until ? 1 - guard.Share : 1)
        * (1 - Skills.Passive(hero, Skills.Keeps) / 10000f) * World.Get<FightingStyles>().Stands(hero);

    sealed class HealthData
    {
        public uint Health = uint.MaxValue;
        public bool Dead, KilledByPlayer;
        public DateTime Died;
    }

    /// <summary>What a hero of the level is worth; his health, attack and defence share in it.</summary>
    internal static uint PowerAtLevel(int level) => (uint)(250 + 60 * level + 6.5 * level * level);

    /// <summary>His own body and all that the features add to it.</summary>
    internal HeroAttributes AttributesOf(Hero hero)
    {
        int power = (int)PowerAtLevel(hero.Level);
        var sum = new HeroAttributes { [HeroAttributes.Health] = power * 2, [HeroAttributes.Attack] = power / 10, [HeroAttributes.Defence] = power / 20, [HeroAttributes.HitRate] = 100, [HeroAttributes.Dodge] = 20 };
        World.ForEachFeature(feature => feature.AddAttributes(hero, sum));
        sum.ApplyShares();
        return sum;
    }

    internal uint MaxHealth(Hero hero) => (uint)AttributesOf(hero)[HeroAttributes.Health];

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record)
    {
        var body = hero.Saved<HealthData>();
        body.Health = Math.Min(body.Health, MaxHealth(hero));
        record.HP = body.Health;
    }

    public override void OnLogin(Hero hero) => SendAttributes(hero);

    /// <summary>All his values, whenever one of them has changed.</summary>
    internal void SendAttributes(Hero hero)
    {
        var (sum, body) = (AttributesOf(hero), hero.Saved<HealthData>());
        int attack = sum[HeroAttributes.Attack];
        body.Health = Math.Min(body.Health, (uint)sum[HeroAttributes.Health]);
        // The greatest health first: the client warns of a low share of it.
        SendAttributes(hero, (PlayerDataType.MaxHP, (uint)sum[HeroAttributes.Health]), (PlayerDataType.HP, body.Health),
            (PlayerDataType.MINATK, (uint)(attack * 9 / 10)), (PlayerDataType.MAXATK, (uint)(attack * 11 / 10)), (PlayerDataType.DEF, (uint)sum[HeroAttributes.Defence]),
            (PlayerDataType.HIT, (uint)sum[HeroAttributes.HitRate]), (PlayerDataType.Miss, (uint)sum[HeroAttributes.Dodge]), (PlayerDataType.BattleValEx1, AttackSpeed), (PlayerDataType.SpeedValue, World.Get<PassiveEffects>().Pace(hero)),
            (PlayerDataType.SkillAtkRate, (uint)sum[HeroAttributes.SkillDamage]), (PlayerDataType.FightPower, sum.Power));
        SendAttributes(hero, [.. felt.Select(one => (one.Type, (uint)sum[one.Property]))]);
        World.Get<PlayerProfiles>().Tell(hero, sum.Power);
    }

    static readonly (PlayerDataType Type, int Property)[] felt =
    [
        (PlayerDataType.SuperHitRate, HeroAttributes.CriticalChance), (PlayerDataType.LuckyHitRate, HeroAttributes.PiercingChance),
        (PlayerDataType.DamChanceDef, HeroAttributes.Block), (PlayerDataType.FaintRate, HeroAttributes.Stun),
        (PlayerDataType.ComboDamRate, HeroAttributes.DoubleHitChance), (PlayerDataType.HPRestorePer, HeroAttributes.Recovery), (PlayerDataType.DamageBackRate, HeroAttributes.Thorns),
        (PlayerDataType.PetDamPer, HeroAttributes.PetDamage), (PlayerDataType.BattleValEx2, HeroAttributes.Leech),
    ];

    /// <summary>Whoever was dead when he left is dead when he comes back.</summary>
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
        foreach (var hero in World.Heroes)
        {
            var body = hero.Saved<HealthData>();
            uint most = MaxHealth(hero);
            if (body.Dead || body.Health >= most) continue;
            Breathe(hero, most);
            if (Clocks.ExactReal < heals.GetValueOrDefault(hero.ID)) continue;
            body.Health = Math.Min(most, body.Health + most / PartsOfHealth);
            heals[hero.ID] = Clocks.ExactReal + 1;
            hero.SendValue(PlayerDataType.HP, body.Health);
        }
    }

    void Breathe(Hero hero, uint most)
    {
        if (Clocks.ExactReal < breaths.GetValueOrDefault(hero.ID)) return;
        breaths[hero.ID] = Clocks.ExactReal + Breath;
        if (AttributesOf(hero).ShareOf(HeroAttributes.Recovery) is > 0 and var share) Heal(hero, (uint)(most * share));
    }

    /// <summary>A draught, a meal, a kind hand.</summary>
    public void Heal(Hero hero, uint health)
    {
        var body = hero.Saved<HealthData>();
        if (body.Dead) return;
        body.Health = Math.Min(MaxHealth(hero), body.Health + health);
        hero.SendValue(PlayerDataType.HP, body.Health);
    }

    const int Weak = 3;

    /// <summary>Each of his blows helps him while he has little health left.</summary>
    internal void HealWhenWeak(Hero hero, int share)
    {
        uint most = MaxHealth(hero);
        if (hero.Saved<HealthData>().Health < most / Weak) Heal(hero, (uint)(most * (long)share / 10000));
    }

    public bool IsDead(Hero hero) => hero.Saved<HealthData>().Dead;
    internal uint HealthOf(Hero hero) => hero.Saved<HealthData>().Health;
    internal bool HasFullHealth(Hero hero) => HealthOf(hero) >= MaxHealth(hero);

    /// <summary>What one blow of the hero takes from somebody with that defence; one in eight hits hard.</summary>
    internal uint RollDamage(Hero hero, int defence, out bool hard, bool atBeast = false)
    {
        var strength = AttributesOf(hero);
        hard = Chance.Int(0, 8) == 0 || strength.Roll(HeroAttributes.CriticalChance);
        if (strength.Roll(HeroAttributes.PiercingChance)) defence /= 2;
        int whole = strength[HeroAttributes.Attack] + (atBeast ? strength[HeroAttributes.AgainstMonsters] : 0), attack = Math.Max(whole / 20, whole * Chance.Int(90, 111) / 100 - defence);
        return (uint)Math.Max(1, hard ? attack * (2 + strength.ShareOf(HeroAttributes.CriticalDamage)) : attack);
    }

    /// <summary>What is left of a blow against the hero: his defence takes some off, his guards a share, and a twentieth always comes through.</summary>
    internal uint ReduceDamage(Hero hero, int blow, int greatest) =>
        (uint)Math.Max(1, Math.Max(greatest / 20, blow - AttributesOf(hero)[HeroAttributes.Defence]) * Taken(hero) * (RollBlock(hero) ? 0.5f : 1));

    /// <summary>Now and then a blow does only half.</summary>
    internal bool RollBlock(Hero hero) => AttributesOf(hero).Roll(HeroAttributes.Block);

    /// <summary>Full health, and all that his new level gives him.</summary>
    public override void OnLevelUp(Hero hero)
    {
        hero.Saved<HealthData>().Health = MaxHealth(hero);
        OnLogin(hero);
    }

    /// <summary>Takes health; the last of it kills. Gives back whether the hero died.</summary>
    /// <param name="byWhom">Somebody whom nobody plays, by his name.</param>
    public bool Damage(Hero hero, uint damage, Hero? byPlayer = null, int byNpc = 0, string? byWhom = null)
    {
        var body = hero.Saved<HealthData>();
        if (body.Dead) return false;
        (heals[hero.ID], hurts[hero.ID]) = (Clocks.ExactReal + Pause, Clocks.ExactReal);
        body.Health -= Math.Min(damage, body.Health);
        if (body.Health == 0) Kill(hero, body, byPlayer, byNpc, byPlayer?.Name ?? byWhom);
        SendAttributes(hero, (PlayerDataType.HP, body.Health));
        return body.Dead;
    }

    /// <summary>The client learns from a notice who did it, and only then that it happened.</summary>
    void Kill(Hero hero, HealthData body, Hero? byPlayer, int byNpc, string? name)
    {
        (body.Dead, body.KilledByPlayer, body.Died) = (true, byPlayer is not null, Clocks.Device);
        if (name is null && byNpc == 0) Notices.Send(hero, "Life_Fell");
        else hero.Send(new H0212_tagNotifyCode
        {
            Msg = name is null ? "GeRen_qorth_279029" : "PK_pemdu_318691",
            Pars = [name is null ? new() { MsgInt = (uint)byNpc } : new() { Msg = Notices.Whole(name) }],
        });
        SendDeath(hero, byPlayer?.ID ?? 0);
        if (byPlayer is not null && hero.InstanceId == 0) World.Get<Friends>().Wronged(hero, byPlayer.ID);
        BossFamiliarity.Fell(hero, byNpc);
        World.ReportActivity(hero, HeroActivity.FellOver);
    }

    /// <summary>All who stand there see it.</summary>
    void SendDeath(Hero hero, uint killer)
    {
        var body = hero.Saved<HealthData>();
        TellAround(hero, new H0609_tagPlayerDie { PlayerID = hero.ID, KillerID = killer });
        if (body.KilledByPlayer) hero.Send(new HB103_tagMCPlayerDeadTime { DeadTime = ServerTime.Stamp(body.Died) });
    }

    void TellAround(Hero hero, GameNetPackBasic record) { foreach (var one in World.HeroesOn(Place.Of(hero))) one.Send(record); }

    void Answer(Hero hero, C0305_tagCCliectReborn wish)
    {
        var body = hero.Saved<HealthData>();
        if (!body.Dead) return;
        if (wish.Type != AtSafePlace)
        {
            if (!PaysToRise(hero, wish.Type)) return;
        }
        else if (!body.KilledByPlayer || (Clocks.Device - body.Died).TotalSeconds >= Weary)
        {
            var safe = World.Get<ArrivalPlaces>().FindFree(hero, Place.SpawnPoint(hero.MapID, hero.Side) with { InstanceId = hero.InstanceId });
            (hero.X, hero.Y) = (safe.CellX, safe.CellY);
        }
        Rise(hero, wish.Type);
        BossFamiliarity.Remember(hero);
    }

    /// <summary>Guests of honour get up for nothing, so often a day.</summary>
    bool PaysToRise(Hero hero, byte how)
    {
        const int price = 2;
        int left = Vip.Privilege(hero, (int)VipPrivilegeType.Undead) - hero.SavedToday<FreeRevivals>().Times;
        if (left > 0)
        {
            hero.SavedToday<FreeRevivals>().Times++;
            Notices.Send(hero, "Reborn_Free", $"{left - 1}");
            return true;
        }
        int[] rules = ConfigParse.GetMultipleStr<int>(ServerTables<FuncConfigConfig>.Get("RebornArguments")?.Numerical1) ?? [];
        bool paid = how switch
        {
            ForCharm => World.Get<Packs>().Take(hero, PlayerDeadModel.RevivalCharmItemId),
            ForDiamonds => World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)rules.ElementAtOrDefault(price)),
            _ => false,
        };
        if (!paid) Notices.Send(hero, "GoldErr");
        return paid;
    }

    internal void Revive(Hero hero) => Rise(hero, AtSafePlace);

    /// <summary>Nobody sees it, for his line is gone.</summary>
    internal static void ReviveOffline(Hero hero)
    {
        var body = hero.Saved<HealthData>();
        if (body.Dead) (body.Dead, body.Health) = (false, uint.MaxValue);
    }

    void Rise(Hero hero, byte how)
    {
        var body = hero.Saved<HealthData>();
        (body.Dead, body.Health) = (false, MaxHealth(hero));
        TellAround(hero, new H0419_tagPlayerReborn { PlayerID = hero.ID, Type = how, PosX = hero.X, PosY = hero.Y });
        SendAttributes(hero, (PlayerDataType.HP, body.Health));
    }
}
