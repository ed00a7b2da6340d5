using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// Offline hunting: the hero keeps fighting while the player is away, for as long as his saved time lasts. Afterwards he gets experience and
/// items. Sometimes he dies; the experience that he lost then can be reclaimed with <see cref="ResourcesBack"/>.
/// </summary>
sealed class OfflineRewards : Feature
{
    /// <summary>Shorter absences in seconds don't count.</summary>
    const int MinSeconds = 600;
    /// <summary>
    /// Seconds for the loot of one monster. Seconds after which the hero may die if he doesn't revive automatically, and the odds for it (1 in
    /// 3).
    /// </summary>
    const int SecondsPerLoot = 360, SafeSeconds = 4 * 3600, DeathOdds = 3;
    const int Purple = 3, Orange = 4, HighPartUnit = 100_000_000;

    sealed class OfflineTime
    {
        /// <summary>Remaining offline time in seconds. A new hero starts with 8 hours.</summary>
        public int Left = 28800;
        /// <summary>When the hero logged out; null after he has entered his map.</summary>
        [JsonPropertyName("Gone")] public DateTime? OfflineSince;
        /// <summary>When the hero was last in the world; null after he has logged out. Only used if the game is killed.</summary>
        public DateTime? Noted;
        /// <summary>The player's settings for the time when he is offline.</summary>
        [JsonPropertyName("Eats")] public bool DecomposesEquipment;
        [JsonPropertyName("Rises")] public bool RevivesAutomatically;
    }

    /// <summary>How often the heroes in the world are noted.</summary>
    const double NoteSeconds = 60;
    double secondsSinceNote;

    protected override int Order => 20;

    /// <summary>The greatest offline time that can be saved.</summary>
    static int MaxSavedTime => ServerTables.Number("TJG", 3);

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record) => record.HappyPoint = (uint)hero.Saved<OfflineTime>().Left;
    static void SendTimeLeft(Hero hero) => hero.SendValue(PlayerDataType.HappyPoint, (uint)hero.Saved<OfflineTime>().Left);

    internal bool Add(Hero hero, int seconds)
    {
        if (hero.Saved<OfflineTime>().Left >= MaxSavedTime) return false;
        hero.Saved<OfflineTime>().Left = Math.Min(MaxSavedTime, hero.Saved<OfflineTime>().Left + seconds);
        SendTimeLeft(hero);
        return true;
    }

    void Answer(Hero hero, CB204_tagCMSystem request) =>
        (hero.Saved<OfflineTime>().DecomposesEquipment, hero.Saved<OfflineTime>().RevivesAutomatically) =
        (request.AutoEat == 1, request.AutoReborn == 1);

    /// <summary>After the game was killed, its last note replaces the logout that is missing.</summary>
    public override void OnStarted()
    {
        foreach (var time in World.Accounts.Heroes.Select(static hero => hero.Saved<OfflineTime>()))
        {
            time.OfflineSince ??= time.Noted;
            time.Noted = null;
        }
    }

    public override void OnUpdate(double seconds)
    {
        if ((secondsSinceNote += seconds) < NoteSeconds) return;
        secondsSinceNote = 0;
        foreach (var hero in World.Heroes) Note(hero);
    }

    void Note(Hero hero)
    {
        hero.Saved<OfflineTime>().Noted = Clocks.Now;
        World.Get<ItemBuffs>().Note(hero);
    }

    /// <summary>If the hero is disconnected again before he has entered his map, the time of the first absence continues.</summary>
    public override void OnDisconnected(Hero hero)
    {
        hero.Saved<OfflineTime>().OfflineSince ??= Clocks.Now;
        hero.Saved<OfflineTime>().Noted = null;
    }

    public override void OnMapEntered(Hero hero)
    {
        Note(hero);
        var time = hero.Saved<OfflineTime>();
        if (time.OfflineSince is not { } offlineSince) return;
        time.OfflineSince = null;
        int seconds = (int)Math.Min((Clocks.Now - offlineSince).TotalSeconds, time.Left);
        if (seconds < MinSeconds) return;
        time.Left -= seconds;
        SendTimeLeft(hero);
        int huntedSeconds = !time.RevivesAutomatically && seconds > SafeSeconds && Chance.Int(0, DeathOdds) == 0 ? Chance.Int(SafeSeconds, seconds)
            : seconds;
        ushort before = hero.Level;
        var level = ServerTables<PlayerLVConfig>.Get(before)!;
        long exp = level.GetOfflineExp(huntedSeconds);
        var report = new HB409_tagMCTJGInfo
        {
            Times = (uint)huntedSeconds, BeforeLV = before, Exp1 = (uint)(exp % HighPartUnit), Exp2 = (uint)(exp / HighPartUnit),
        };
        GiveItems(hero, huntedSeconds / SecondsPerLoot, time.DecomposesEquipment, report);
        World.Get<Experience>().AddExp(hero, (uint)exp);
        hero.Send(report);
        if (huntedSeconds < seconds) World.Get<ResourcesBack>()
            .OnDiedOffline(hero, level.GetOfflineExp(seconds) - exp, seconds - huntedSeconds, offlineSince.AddSeconds(huntedSeconds));
    }

    /// <summary>Rolls and gives the items. The report counts better equipment by its colour and lists everything else.</summary>
    void GiveItems(Hero hero, int monsterCount, bool decomposes, HB409_tagMCTJGInfo report)
    {
        var loot = Enumerable.Range(0, monsterCount).SelectMany(_ => Loot.Roll(hero, 0, 0, hero.MapID))
            .ToLookup(static one => ServerTables<ItemConfig>.Get(one.Item) is { EquipPlace: > 0 });
        List<ItemStack> found = [.. loot[true].Select(static one => new ItemStack { Item = one.Item })];
        var keptEquipment = decomposes ? World.Get<EquipDecompose>().DecomposeUseless(hero, found) : found;
        report.EatPurpleEquip = (ushort)(found.Count - keptEquipment.Count);
        report.PurpleEquip = (ushort)keptEquipment.Count(static piece => piece.Row.ItemColor == Purple);
        report.OrangeEquip = (ushort)keptEquipment.Count(static piece => piece.Row.ItemColor >= Orange);
        Gift[] items = [.. loot[false].Concat(keptEquipment.Select(static piece => (piece.Item, 1))).GroupBy(static one => one.Item1)
            .Select(static same => new Gift(same.Key, same.Sum(static one => one.Item2)))];
        World.Get<Mail>().GiveOrMail(hero, items);
        report.Items = [.. items.Where(static one => ServerTables<ItemConfig>.Get(one.Item) is not { EquipPlace: > 0, ItemColor: >= Purple })
            .Take(byte.MaxValue)
            .Select(static one => new HB409_tagMCTJGInfo.tagItem { ItemID = (uint)one.Item, Count = (ushort)one.Count })];
    }
}
