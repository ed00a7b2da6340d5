using PracticeWorld.Story;

namespace PracticeWorld.Features;

/// <summary>Sends the first patterns of a suit by mail when the hero has completed a task for it. Bosses drop further ones.</summary>
sealed class FashionPatternGifts : Feature
{
    const int Hats = 2, Grove = 3, Letters = 4, Days = 5, Wall = 6, Salt = 7, Ear = 8, Favours = 1;

    sealed record Maker(string Name, int Asks, string Words);

    static readonly Dictionary<int, Maker> makers = new()
    {
        [Favours] = new("Old Fisher Lao", 10, "Ten favours, and not one with a bill. I have a spare one of these. Sew it yourself, my hands smell of fish."),
        [Hats] = new("Hatter Bo", 5, "Five hats back where they belong. Wear this on a Sunday. Any Sunday."),
        [Grove] = new("Brim", 10, "You go through the grove at night as if it had been asked. Borrow this. Bring it back when you are tired of it."),
        [Letters] = new("Ding", 30, "Thirty letters to nobody. Nobody says thank you, and sends this."),
        [Days] = new("The Tea House", 10, "Ten full days. Whoever does that should sit down in something decent."),
        [Wall] = new("The General", 5, "Five nights. The wall still stands, and so do you. Parade is at noon."),
        [Salt] = new("The Pedlar", 1, "Somebody who has seen the Salt Road needs shade. This is shade."),
        [Ear] = new("Brother Nod", 7, "Seven days of listening. Now keep them warm."),
    };

    sealed class HeroData
    {
        public Dictionary<int, int> Counts = [];
        /// <summary>Suits whose first patterns were sent to the hero.</summary>
        public HashSet<int> Sent = [];
        public DateTime Listened;
    }

    internal static int SuitOf(FashionDressConfig piece) => piece.CoatID % 100;
    internal static bool Knows(Hero hero, FashionDressConfig piece) => hero.Saved<HeroData>().Sent.Contains(SuitOf(piece));

    public override void OnActivity(Hero hero, HeroActivity deed, int times, int what)
    {
        int suit = deed switch { HeroActivity.FoundTheWayOut => Grove, HeroActivity.AnsweredLetter => Letters, HeroActivity.FilledDay => Days, _ => 0 };
        if (suit > 0) Count(hero, suit, times);
        if (!hero.Saved<HeroData>().Sent.Contains(Favours) && Quests.Of(hero).Done.Count(QuestCatalog.Favours.ContainsKey) >= makers[Favours].Asks) Send(hero, Favours);
    }

    /// <summary>Called when the hero has won a dungeon.</summary>
    internal void Won(Hero hero, int map) { if (map is MapIds.HatHunt or MapIds.GuardSky) Count(hero, map == MapIds.HatHunt ? Hats : Wall); }

    public override void OnMapEntered(Hero hero)
    {
        if (hero.MapID == MapIds.SaltRoad) Count(hero, Salt);
        if (hero.MapID != MapIds.WhiteEar || !ClockChanges.IsNewDay(hero.Saved<HeroData>().Listened, Clocks.Device.Date)) return;
        hero.Saved<HeroData>().Listened = Clocks.Device.Date;
        Count(hero, Ear);
    }

    void Count(Hero hero, int suit, int times = 1)
    {
        var earned = hero.Saved<HeroData>();
        if (earned.Sent.Contains(suit)) return;
        earned.Counts[suit] = earned.Counts.GetValueOrDefault(suit) + times;
        if (earned.Counts[suit] >= makers[suit].Asks) Send(hero, suit);
    }

    void Send(Hero hero, int suit)
    {
        hero.Saved<HeroData>().Sent.Add(suit);
        World.Get<Mail>().Write(hero, makers[suit].Name, "A pattern", makers[suit].Words, ServerTables<FashionDressConfig>.All.Where(piece => SuitOf(piece) == suit).Select(static piece => new Gift(piece.UnlockItemID)));
    }
}
