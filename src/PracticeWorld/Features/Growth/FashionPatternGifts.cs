using System.Text.Json.Serialization;
using PracticeWorld.Story;

namespace PracticeWorld.Features;

/// <summary>Sends the first patterns of a suit by mail when the hero has completed a task for it. Bosses drop further ones.</summary>
sealed class FashionPatternGifts : Feature
{
    const int HatHuntSuit = 2, GroveSuit = 3, LetterSuit = 4, FullPointsSuit = 5, GuardSkySuit = 6, SaltRoadSuit = 7,
        WhiteEarSuit = 8, SideQuestSuit = 1;

    sealed record GiftMail(string Name, int RequiredCount, string Text);

    static readonly Dictionary<int, GiftMail> giftMails = new()
    {
        [SideQuestSuit] = new("Old Fisher Lao", 10, "You have done ten side quests, and not one with a bill. I would have sewn it for you, but my hands smell of fish."),
        [HatHuntSuit] = new("Hatter Bo", 5, "You have won The Hat Hunt five times. This one goes with every hat."),
        [GroveSuit] = new("Brim", 10, "You have found the way through The Turning Grove ten times. This one has pockets, for the way."),
        [LetterSuit] = new("Ding", 30, "You have completed thirty bounties. Nobody says thank you, and sends this."),
        [FullPointsSuit] = new("The Tea House", 10, "You have collected all activity points on ten days. Whoever does that should sit down in something decent."),
        [GuardSkySuit] = new("The General", 5, "You have won A Night at the Wall five times. The wall still stands, and so do you."),
        [SaltRoadSuit] = new("The Pedlar", 1, "You have reached the Salt Road, where there is no shade. This is some."),
        [WhiteEarSuit] = new("Brother Nod", 7, "You have visited White Ear on seven days. This keeps the ears warm."),
    };

    sealed class HeroData
    {
        public Dictionary<int, int> Counts = [];
        /// <summary>Suits whose first patterns were sent to the hero.</summary>
        public HashSet<int> Sent = [];
        /// <summary>The last day on which the hero's visit to the map White Ear was counted.</summary>
        [JsonPropertyName("Listened")] public DateTime LastWhiteEarVisit;
    }

    /// <summary>The suit that a piece belongs to: the last two digits of its id as a coat.</summary>
    internal static int GetSuit(FashionDressConfig piece) => piece.CoatID % 100;
    internal static bool HasSuit(Hero hero, FashionDressConfig piece) => hero.Saved<HeroData>().Sent.Contains(GetSuit(piece));

    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        int suit = activity switch { HeroActivity.FoundTheWayOut => GroveSuit, HeroActivity.AnsweredLetter => LetterSuit,
            HeroActivity.ReachedFullPoints =>
            FullPointsSuit, _ => 0 };
        if (suit > 0) Count(hero, suit, times);
        if (!hero.Saved<HeroData>().Sent.Contains(SideQuestSuit)
            && Quests.GetQuests(hero).Done.Count(QuestCatalog.SideQuests.ContainsKey) >= giftMails[SideQuestSuit].RequiredCount)
            Send(hero, SideQuestSuit);
    }

    /// <summary>Called when the hero has won a dungeon.</summary>
    internal void OnDungeonWon(Hero hero, int map)
    {
        if (map is MapIds.HatHunt or MapIds.GuardSky) Count(hero, map == MapIds.HatHunt ? HatHuntSuit : GuardSkySuit);
    }

    public override void OnMapEntered(Hero hero)
    {
        if (hero.MapID == MapIds.SaltRoad) Count(hero, SaltRoadSuit);
        if (hero.MapID != MapIds.WhiteEar || !ClockChanges.IsNewDay(hero.Saved<HeroData>().LastWhiteEarVisit, Clocks.Now.Date)) return;
        hero.Saved<HeroData>().LastWhiteEarVisit = Clocks.Now.Date;
        Count(hero, WhiteEarSuit);
    }

    void Count(Hero hero, int suit, int times = 1)
    {
        var data = hero.Saved<HeroData>();
        if (data.Sent.Contains(suit)) return;
        data.Counts[suit] = data.Counts.GetValueOrDefault(suit) + times;
        if (data.Counts[suit] >= giftMails[suit].RequiredCount) Send(hero, suit);
    }

    void Send(Hero hero, int suit)
    {
        hero.Saved<HeroData>().Sent.Add(suit);
        World.Get<Mail>().Write(hero, giftMails[suit].Name, "Patterns for a new outfit", $"{giftMails[suit].Text} The attached patterns unlock a new outfit in your wardrobe.",
            ServerTables<FashionDressConfig>.All.Where(piece => GetSuit(piece) == suit).Select(static piece => new Gift(piece.UnlockItemID)));
    }
}
