namespace PracticeWorld.Features;

/// <summary>
/// Realms. The first ones come with the hero's level. Later the player raises the realm himself when its conditions are met: a level, equipment
/// and sometimes a boss fight. Meanwhile experience collects in a pool.
/// </summary>
sealed class Realms : Feature
{
    internal const int Function = FuncIds.Realms, Room = MapIds.RealmFight;
    const int LastByItself = 5;

    sealed class HeroData
    {
        public int Realm;
        /// <summary>True if the hero has defeated the boss of this realm.</summary>
        public bool Won;
        public DateTime Since;
        public long Pool;
    }

    static HeroData Kept(Hero hero)
    {
        var owned = hero.Saved<HeroData>();
        // Heroes of older saves have no realm yet, so it is calculated from their level.
        if (owned.Realm == 0) (owned.Realm, owned.Since) = (ByLevel(hero, int.MaxValue), Clocks.Device);
        if (ClockChanges.IsFromWrongClock(owned.Since.Date, Clocks.Device.Date)) owned.Since = Clocks.Device;
        return owned;
    }

    static int ByLevel(Hero hero, int most)
    {
        int realm = 1;
        while (realm < most && ServerTables<RealmConfig>.Get(realm) is { NeedLV: > 0 and var needs } && hero.Level >= needs
            && ServerTables<RealmConfig>.Get(realm + 1) is not null) realm++;
        return realm;
    }

    internal static int Of(Hero hero) => Kept(hero).Realm;

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record) => record.OfficialRank = (byte)Of(hero);

    public override void OnLogin(Hero hero)
    {
        TellGuard(hero);
        TellPool(hero);
    }

    public override void OnLevelUp(Hero hero)
    {
        int realm = ByLevel(hero, LastByItself);
        if (realm > Of(hero)) Become(hero, realm);
    }

    internal void Become(Hero hero, int realm)
    {
        var owned = Kept(hero);
        (owned.Pool, owned.Since) = (PoolOf(hero), Clocks.Device);
        (owned.Realm, owned.Won) = (realm, false);
        hero.SendValue(PlayerDataType.RealmLevel, (uint)realm);
        World.Get<HeroHealth>().SendAttributes(hero);
        TellGuard(hero);
        TellPool(hero);
    }

    static void TellGuard(Hero hero) => hero.Send(new HA311_tagMCSyncRealmInfo { IsPass = Kept(hero).Won ? (byte)1 : (byte)0 });

    void Answer(Hero hero, CA523_tagCMRealmLVUp wish)
    {
        var owned = Kept(hero);
        if (!Functions.IsOpen(hero, Function) || ServerTables<RealmConfig>.Get(owned.Realm) is not { } realm) return;
        bool isLast = ServerTables<RealmConfig>.Get(owned.Realm + 1) is null;
        if (realm.CheckLevelUp(isLast, hero.Level, owned.Won, () => IsDressed(hero, realm)) == 0) Become(hero, owned.Realm + 1);
    }

    static bool IsDressed(Hero hero, RealmConfig realm)
    {
        if (!Vexal.UI.RealmLevelUpEquipCondition.TryRead(realm, out var asked)) return true;
        var worn = Packs.Of(hero, PackType.Equip);
        return Enumerable.Range(1, Vexal.UI.RealmLevelUpEquipCondition.Places).All(place => worn.Any(one =>
            one.Value.Row.LV == asked.level && one.Value.Row.EquipPlace == place
            && asked.IsMetBy(one.Value.Row, EquipStars.Of(hero, one.Key, one.Value))));
    }

    /// <summary>NPC id of the boss that the hero must defeat for the next realm; 0 if there is none.</summary>
    internal static int GuardOf(Hero hero) => Kept(hero) is { Won: false } owned && ServerTables<RealmConfig>.Get(owned.Realm) is { } realm
        && Functions.IsOpen(hero, Function) ? realm.BossID : 0;

    internal void Beat(Hero hero)
    {
        Kept(hero).Won = true;
        TellGuard(hero);
    }

    static long PoolOf(Hero hero)
    {
        var owned = Kept(hero);
        return Vexal.UI.RealmModel.CalculatePool(ServerTables<RealmConfig>.Get(owned.Realm), owned.Pool, owned.Since, Clocks.Device, 0, 0);
    }

    static void TellPool(Hero hero)
    {
        var owned = Kept(hero);
        hero.Send(new HA327_tagMCRealmExpInfo { BeginTime = ServerTime.Stamp(owned.Since), CurExp = (uint)owned.Pool });
    }

    void Answer(Hero hero, CA521_tagCMTakeOutRealmExp wish)
    {
        long pool = PoolOf(hero);
        if (pool <= 0 || !Functions.IsOpen(hero, Function)) return;
        var owned = Kept(hero);
        (owned.Pool, owned.Since) = (0, Clocks.Device);
        World.Get<Experience>().AddExp(hero, (uint)pool);
        TellPool(hero);
    }

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        if (ServerTables<RealmConfig>.Get(Of(hero)) is not { } realm) return;
        foreach (var (property, value) in realm.AddAttrType.Zip(realm.AddAttrNum)) sum.Add(property, value);
    }
}
