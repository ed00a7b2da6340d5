namespace PracticeWorld.Features;

// Where gifts for beasts come from: the first ones by letter, later ones from dungeons and from beasts as great as they are.
sealed partial class DivineBeasts
{
    const int Function = FuncIds.DivineBeasts, Brush = 9261, Scratch = 9262, Afternoon = 9263, FirstGift = 9210, Kinds = 5;
    const int Blue = 2, Purple = 3, Orange = 4, Red = 5, OrangeFrom = 100, RedFrom = 130;
    /// <summary>So many dungeons and great beasts of a day have something for them.</summary>
    const int Dungeons = 3, GreatOnes = 1;

    sealed class DailyCounts { public int Dungeons, GreatOnes; }

    /// <summary>The gift of that quality for that place.</summary>
    static int GiftFor(int index, int quality) => FirstGift + index * 10 + quality;
    static int AnyGift(int quality) => GiftFor(Chance.Int(0, Kinds), quality);

    /// <summary>She has been standing outside since this morning. The third who could come along brings the cushion with her.</summary>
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

    /// <summary>Every other day an orange one, a red one once a week.</summary>
    static IEnumerable<Gift> Rare(Hero hero)
    {
        if (hero.Level >= OrangeFrom && Chance.Int(0, 2) == 0) yield return new(AnyGift(Orange));
        if (hero.Level >= RedFrom && Chance.Int(0, 7) == 0) yield return new(AnyGift(Red));
    }

    /// <summary>Whoever begins late has found as much as others by then, has dressed the best beasts that take it, and cared for them.</summary>
    public override void OnHeroCreated(Hero hero)
    {
        if (hero.Began <= 1 || !Functions.IsOpen(hero, Function)) return;
        int Since(int level) => (int)Math.Max(0, StartingProgress.Days(hero.Level) - StartingProgress.Days(level));
        int days = Since(ServerTables<FuncOpenLVConfig>.Get(Function)!.LimitLV);
        // She has only just come: he shall meet her himself.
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

    /// <summary>Brushes, scratches and quiet afternoons, in one number.</summary>
    const int CareADay = 1500;

    /// <summary>For each place the plainest gift that the beast takes; none when there are not enough.</summary>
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
