namespace PracticeWorld.Features;

/// <summary>
/// Realms. The first ones come with the hero's level. Later the player raises the realm himself when its conditions are met: a level, equipment
/// and sometimes a boss fight. Meanwhile experience collects in a pool.
/// </summary>
sealed class Realms : Feature
{
    internal const int Function = FuncIds.Realms, FightMap = MapIds.RealmFight;
    const int LastAutomaticRealm = 5;

    sealed class HeroData
    {
        public int Realm;
        /// <summary>True if the hero has defeated the boss of this realm.</summary>
        public bool Won;
        public DateTime Since;
        public long Pool;
    }

    static HeroData GetData(Hero hero)
    {
        var data = hero.Saved<HeroData>();
        // Heroes of older saves have no realm yet, so it is calculated from their level.
        if (data.Realm == 0) (data.Realm, data.Since) = (GetRealmAtLevel(hero.Level), Clocks.Now);
        if (ClockChanges.IsFromWrongClock(data.Since.Date, Clocks.Now.Date)) data.Since = Clocks.Now;
        return data;
    }

    /// <summary>The usual realm of a hero at this level. Simulated players have it.</summary>
    internal static int GetRealmAtLevel(int level, int maxRealm = int.MaxValue)
    {
        int realm = 1;
        while (realm < maxRealm && ServerTables<RealmConfig>.Get(realm) is { NeedLV: > 0 and var neededLevel } && level >= neededLevel
            && ServerTables<RealmConfig>.Get(realm + 1) is not null) realm++;
        return realm;
    }

    internal static int GetRealm(Hero hero) => GetData(hero).Realm;

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record) => record.OfficialRank = (byte)GetRealm(hero);

    public override void OnLogin(Hero hero)
    {
        SendBossState(hero);
        SendPool(hero);
    }

    public override void OnLevelUp(Hero hero)
    {
        int realm = GetRealmAtLevel(hero.Level, LastAutomaticRealm);
        if (realm > GetRealm(hero)) SetRealm(hero, realm);
    }

    internal void SetRealm(Hero hero, int realm)
    {
        var data = GetData(hero);
        (data.Pool, data.Since) = (GetPool(hero), Clocks.Now);
        (data.Realm, data.Won) = (realm, false);
        hero.SendValue(PlayerDataType.RealmLevel, (uint)realm);
        World.Get<Friends>().OnRealmChanged(hero);
        World.Get<Teams>().OnRealmChanged(hero);
        World.Get<Guilds>().OnRealmChanged(hero);
        World.Get<HeroHealth>().SendAttributes(hero);
        SendBossState(hero);
        SendPool(hero);
    }

    static void SendBossState(Hero hero) => hero.Send(new HA311_tagMCSyncRealmInfo { IsPass = GetData(hero).Won ? (byte)1 : (byte)0 });

    void Answer(Hero hero, CA523_tagCMRealmLVUp request)
    {
        var data = GetData(hero);
        if (!Functions.IsOpen(hero, Function) || ServerTables<RealmConfig>.Get(data.Realm) is not { } realm) return;
        bool isLast = ServerTables<RealmConfig>.Get(data.Realm + 1) is null;
        if (realm.CheckLevelUp(isLast, hero.Level, data.Won, () => HasRequiredEquipment(hero, realm)) == 0) SetRealm(hero, data.Realm + 1);
    }

    static bool HasRequiredEquipment(Hero hero, RealmConfig realm) =>
        !Vexal.UI.RealmLevelUpEquipCondition.TryRead(realm, out var condition) || !GetMissingSlots(hero, condition).Any();

    static IEnumerable<int> GetMissingSlots(Hero hero, Vexal.UI.RealmLevelUpEquipCondition condition)
    {
        var equipped = Packs.GetPack(hero, PackType.Equip);
        return Enumerable.Range(1, Vexal.UI.RealmLevelUpEquipCondition.SlotCount).Where(slotType => !equipped.Any(one =>
            one.Value.Row.LV == condition.level && one.Value.Row.EquipPlace == slotType
            && condition.IsMetBy(one.Value.Row, EquipStars.GetStars(hero, one.Key, one.Value))));
    }

    /// <summary>The set whose suit pieces the next realm requires, and the slots where the hero lacks one. Other pieces don't count.</summary>
    internal static (int Set, int[] Slots) GetMissingSuitPieces(Hero hero) =>
        Vexal.UI.RealmLevelUpEquipCondition.TryRead(ServerTables<RealmConfig>.Get(GetRealm(hero)), out var condition) && condition.isSuit
            ? (condition.level, [.. GetMissingSlots(hero, condition)]) : (0, []);

    /// <summary>NPC id of the boss that the hero must defeat for the next realm; 0 if there is none.</summary>
    internal static int GetBoss(Hero hero) => GetData(hero) is { Won: false } data && ServerTables<RealmConfig>.Get(data.Realm) is { } realm
        && Functions.IsOpen(hero, Function) ? realm.BossID : 0;

    internal void OnBossDefeated(Hero hero)
    {
        GetData(hero).Won = true;
        SendBossState(hero);
    }

    static long GetPool(Hero hero)
    {
        var data = GetData(hero);
        return Vexal.UI.RealmModel.CalculatePool(ServerTables<RealmConfig>.Get(data.Realm), data.Pool, data.Since, Clocks.Now, 0, 0);
    }

    static void SendPool(Hero hero)
    {
        var data = GetData(hero);
        hero.Send(new HA327_tagMCRealmExpInfo { BeginTime = ServerTime.ToTimestamp(data.Since), CurExp = (uint)data.Pool });
    }

    void Answer(Hero hero, CA521_tagCMTakeOutRealmExp request)
    {
        long pool = GetPool(hero);
        if (pool <= 0 || !Functions.IsOpen(hero, Function)) return;
        var data = GetData(hero);
        (data.Pool, data.Since) = (0, Clocks.Now);
        World.Get<Experience>().AddExp(hero, (uint)pool);
        SendPool(hero);
    }

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        if (ServerTables<RealmConfig>.Get(GetRealm(hero)) is not { } realm) return;
        foreach (var (property, value) in realm.AddAttrType.Zip(realm.AddAttrNum)) sum.Add(property, value);
    }
}
