namespace PracticeWorld.Features;

// Where equipment for divine beasts comes from: the first pieces by mail, later ones from dungeons and bosses.
sealed partial class DivineBeasts
{
    const int Function = FuncIds.DivineBeasts, Brush = 9261, Scratch = 9262, Afternoon = 9263, FirstGift = 9210, Kinds = 5;
    const int Blue = 2, Purple = 3, Orange = 4, Red = 5, OrangeFrom = 100, RedFrom = 130;
    /// <summary>How many dungeons and bosses a day drop items for divine beasts.</summary>
    const int Dungeons = 3, GreatOnes = 1;

    sealed class DailyCounts { public int Dungeons, GreatOnes; }

    /// <summary>Item id of the equipment for a slot, from 0, in the given quality.</summary>
    static int GiftFor(int index, int quality) => FirstGift + index * 10 + quality;
    static int AnyGift(int quality) => GiftFor(Chance.Int(0, Kinds), quality);

    /// <summary>
    /// Sends the first equipment when divine beasts are unlocked, and an item for one more active beast when three have a full set.
    /// </summary>
    void Meet(Hero hero)
    {
        if (!Functions.IsOpen(hero, Function)) return;
        var owned = hero.Saved<HeroData>();
        if (!owned.Met) World.Get<Mail>().Send(hero, "Relics_Beast", Enumerable.Range(0, Kinds).Select(static index => new Gift(GiftFor(index, Blue))));
        owned.Met = true;
        if (owned.GotCushion || ServerTables<DogzConfig>.All.Count(row => IsWhole(hero, row.ID)) < 3) return;
        owned.GotCushion = true;
        World.Get<Mail>().Send(hero, "Relics_Cushion", [new(Cushion)]);
    }

    public override void OnActivity(Hero hero, HeroActivity deed, int times, int what)
    {
        if (deed is not (HeroActivity.WonDungeon or HeroActivity.FelledGreat or HeroActivity.FilledDay) || !Functions.IsOpen(hero, Function)) return;
        var day = hero.SavedToday<DailyCounts>();
        Gift[] found = deed switch
        {
            HeroActivity.WonDungeon when day.Dungeons++ < Dungeons => [new(AnyGift(Blue)), new(Brush, 3)],
            HeroActivity.FelledGreat when day.GreatOnes++ < GreatOnes => [new(AnyGift(Purple)), new(Scratch, 2), .. Rare(hero)],
            HeroActivity.FilledDay => [new(Brush), .. Chance.Int(0, 3) == 0 ? (Gift[])[new(Afternoon)] : []],
            _ => [],
        };
        if (found.Length > 0) World.Get<Mail>().GiveOrMail(hero, found);
    }

    /// <summary>About every other day an orange piece, and a red one once a week.</summary>
    static IEnumerable<Gift> Rare(Hero hero)
    {
        if (hero.Level >= OrangeFrom && Chance.Int(0, 2) == 0) yield return new(AnyGift(Orange));
        if (hero.Level >= RedFrom && Chance.Int(0, 7) == 0) yield return new(AnyGift(Red));
    }

    /// <summary>
    /// A hero who starts at a higher level has the equipment that others have found by then. His best beasts are active and upgraded.
    /// </summary>
    public override void OnHeroCreated(Hero hero)
    {
        if (hero.Began <= 1 || !Functions.IsOpen(hero, Function)) return;
        int Since(int level) => (int)Math.Max(0, StartingProgress.Days(hero.Level) - StartingProgress.Days(level));
        int days = Since(ServerTables<FuncOpenLVConfig>.Get(Function)!.LimitLV);
        // The feature unlocks at exactly this level, so he starts it like other players.
        if (days == 0) return;
        var found = new Dictionary<int, int> { [Red] = Since(RedFrom) / 7, [Orange] = Since(OrangeFrom) / 2, [Purple] = days, [Blue] = Kinds + Dungeons * days };
        var owned = hero.Saved<HeroData>();
        owned.Met = true;
        foreach (var beast in ServerTables<DogzConfig>.All.Reverse())
        {
            if (owned.Helping.Count == Most(hero)) break;
            if (Choose(beast, found) is not { } gifts) continue;
            for (int i = 0; i < Kinds; i++) Tend(Worn(hero)[(beast.ID - 1) * Kinds + i] = new() { Item = GiftFor(i, gifts[i]) }, days * CareADay / (Kinds * Most(hero)));
            owned.Helping.Add(beast.ID);
        }
    }

    /// <summary>Upgrade experience that a player usually collects in a day.</summary>
    const int CareADay = 1500;

    /// <summary>
    /// Chooses for each slot the lowest quality that the beast accepts, and removes it from <c>found</c>. Returns null if there isn't enough.
    /// </summary>
    static int[]? Choose(DogzConfig beast, Dictionary<int, int> found)
    {
        var rest = new Dictionary<int, int>(found);
        var gifts = new int[Kinds];
        for (int i = 0; i < Kinds; i++)
        {
            gifts[i] = Enumerable.Range(Blue, Red - Blue + 1).FirstOrDefault(quality => quality >= beast.GetMinQuality(i) && rest[quality] > 0);
            if (gifts[i] == 0) return null;
            rest[gifts[i]]--;
        }
        foreach (var (quality, left) in rest) found[quality] = left;
        return gifts;
    }
}
