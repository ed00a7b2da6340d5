using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// Answers of the simulated players in the world chat, in the guild chat and to private messages. No sentence is repeated to a player as long as
/// there are others.
/// </summary>
sealed class SmallTalk : Feature
{
    const int RememberedLines = 24;
    const float MinSeconds = 2, MaxSeconds = 4;

    /// <summary>Words that get an answer, and the answers. The first topic counts of which the message has a word.</summary>
    static readonly (string[] Words, string[] Lines)[] topics =
    [
        (["bell"],
            ["Three nights it has been silent. Since then the wolves come down to the meadow.", "Ask the keeper. He hears it even now."]),
        (["wolf", "wolves"],
            ["Strike, step aside, strike. When one crouches it is about to leap.", "One wolf is a fight. Three wolves are a good reason to run."]),
        (["boss", "bosses"], ["Watch the ground. Where it turns red, don't stand.", "Call your guild and your friends. Bosses hate company."]),
        (["team", "group", "party", "dungeon", "dungeons", "join"],
            ["Invite Mei, Tanuki, Lan or Aunt Ru. They nearly always have time.", "The travellers like company. Some of them even cook."]),
        (["guild", "guilds"],
            ["The Gatecrashers take everybody. Cooks they take twice.", "A guild is people who know where you've left your ladle."]),
        (["quest", "quests"],
            ["Press the quest at the left of your screen, and your feet find the way.", "Which one? I'm still at the one with the carp."]),
        (["gear", "weapon", "armour", "armor", "power", "stronger", "level", "levels"],
            ["Do what has a red dot first. It's rarely wrong.", "Slowly. I was stronger than yesterday only twice this week."]),
        (["where"],
            ["Open the map and press the name. That's how I find my own house.", "Behind the thing that's in front of it. Sorry. Try the map."]),
        (["thanks", "thank", "thx"], ["You're welcome!", "Any time. Well, not before breakfast."]),
        (["bye", "goodbye", "night"], ["Good night! The roads will still be there tomorrow.", "See you! Mind the step."]),
        (["hello", "hi", "hey", "morning", "evening"],
            ["Hello, {0}! Good to see you.", "Hello yourself!", "Hi, {0}! Mind the carp.", "Hey! I was just thinking how quiet it is."]),
        (["help"], ["Shout where you are, and I'll come running. Well, walking.", "With what? If it's soup, I'm there already."]),
    ];

    static readonly string[] answersToQuestions =
    [
        "I don't know. But I'd like to hear the answer, too.", "Good question. Tanuki knows it, or he makes it up.",
        "Maybe. Ask me again when I've eaten.", "Hm. My left foot says yes, my right foot says no.",
        "No idea, {0}. I only know the way to the soup.", "That depends on the weather, like most things.",
        "I had that on a note. Then the goat had it.",
    ];
    static readonly string[] answersToStatements =
    [
        "Is that so? Tell me more.", "I have to think about that.", "True. I've seen stranger things, but not today.",
        "I was just going to say the same.", "I'll remember that, {0}.", "Ha! I have to tell my sister.",
    ];

    /// <summary>The last sentences that each hero has heard, the latest at the end.</summary>
    readonly Dictionary<uint, List<string>> heard = [];

    static bool IsQuestion(string text) => text.Contains('?');

    static string[]? FindTopic(string text)
    {
        var words = text.ToLowerInvariant().Split(' ', ',', '.', '!', '?', '\'');
        return Array.Find(topics, topic => topic.Words.Any(words.Contains)).Lines;
    }

    /// <summary>Chooses a sentence that the hero hasn't heard, or else the one that he heard the longest time ago.</summary>
    string Choose(Hero hero, string[] lines)
    {
        var last = heard.GetOrAdd(hero.ID);
        var line = lines.OrderBy(last.LastIndexOf).ThenBy(static _ => Chance.Int(0, 1000)).First();
        last.Add(line);
        if (last.Count > RememberedLines) last.RemoveAt(0);
        return string.Format(line, hero.Name);
    }

    /// <param name="ownLines">What only this person says, if he has such sentences.</param>
    internal string GetPrivateReply(Hero hero, string text, string[]? ownLines = null) =>
        Choose(hero, ownLines ?? FindTopic(text) ?? (IsQuestion(text) ? answersToQuestions : answersToStatements));

    /// <summary>The answer to a message in a chat with several players, or null if nobody needs to answer.</summary>
    internal string? GetPublicReply(Hero hero, string text) =>
        (FindTopic(text) ?? (IsQuestion(text) ? answersToQuestions : null)) is { } lines ? Choose(hero, lines) : null;

    /// <summary>Lets a simulated player answer a message in the world chat.</summary>
    internal void OnWorldMessage(Hero hero, string text)
    {
        PersonInfo[] people = [.. World.Get<PlayerDirectory>().GetAll(hero).Where(one =>
            one is { IsSimulated: true, IsOnline: true } && !Friends.IsInList(hero, GroupType.Balcklist, one.ID))];
        if (people.Length == 0 || GetPublicReply(hero, text) is not { } answer) return;
        var person = people[Chance.Int(0, people.Length)];
        World.RunAfter(Chance.Float(MinSeconds, MaxSeconds),
            () => World.Get<Chat>().SendToWorld(person.ID, person.Name, Chat.CreateExtras(person.Job, person.Level), answer));
    }
}
