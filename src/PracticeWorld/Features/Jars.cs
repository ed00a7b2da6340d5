namespace PracticeWorld.Features;

/// <summary>The jar: who may lift its lid, for how many visits, and what lies below what was kept in it.</summary>
sealed class Jars : Feature
{
    const int Chest = 81, OneIn = 4;

    sealed class Wish { public bool Twice; }

    internal static DemonJarConfig? Of(int line) => Rules<DemonJarConfig>.All.FirstOrDefault(row => row.LineID == line);
    static bool IsOwn(int line) => Of(line) is { CanEnterTimes: not 0 };
    static bool MayTwice(Hero hero) => Honour.Privilege(hero, (int)VipPrivilegeType.DemonJarDouble) > 0;
    /// <summary>Two visits for twice the things, where others fight along.</summary>
    internal static bool IsTwice(Hero hero, int line) => hero.Keep<Wish>().Twice && MayTwice(hero) && !IsOwn(line);

    public override void AtLogin(Hero hero) => Tell(hero);
    static void Tell(Hero hero) => hero.Send(new HB201_tagMCFMTDoubleState { IsDouble = (byte)(hero.Keep<Wish>().Twice && MayTwice(hero) ? 1 : 0) });

    void Answer(Hero hero, CB103_tagCMSetFMTDouble wish)
    {
        hero.Keep<Wish>().Twice = wish.IsDouble == 1 && MayTwice(hero);
        Tell(hero);
    }

    /// <summary>He goes to it alone.</summary>
    internal bool Admits(Hero hero, int line) => IsOwn(line) && Rises(hero, line) && World.Get<Dungeons>().Enters(hero, MapIds.JarHall, line, 1);

    /// <summary>His realm is high enough for it.</summary>
    internal static bool Rises(Hero hero, int line) =>
        Rules<RealmConfig>.Get(Rules<NPCConfig>.Get(Of(line)?.NPCID ?? 0)?.Realm ?? 0) is not { } realm || Realms.Of(hero) >= realm.LvLarge;

    /// <summary>Everybody gets what is sure and now and then one of the rare things; the chest is for whoever struck most.</summary>
    internal IEnumerable<(int Item, int Count)> Brings(Hero hero, int line, bool first)
    {
        var rare = RecordReading.TryParse(Of(line)?.RareItemID ?? "")?[$"{hero.Job}"]?.Select(static one => (int)one!).ToLookup(static item => Rules<ItemConfig>.Get(item)?.Type == Chest);
        foreach (var sure in Dungeons.Promised(MapIds.JarHall, line, sometimes: false)) yield return sure;
        if (rare is null) yield break;
        if (first) foreach (int chest in rare[true]) yield return (chest, 1);
        var others = rare[false].ToArray();
        if (others.Length > 0 && Chance.Int(0, OneIn) == 0) yield return (others[Chance.Int(0, others.Length)], 1);
    }
}
