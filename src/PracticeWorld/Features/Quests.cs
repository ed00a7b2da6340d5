using System.Text.RegularExpressions;

namespace PracticeWorld.Features;

/// <summary>
/// The story of the village, quest after quest. What is said and what a quest gives stands in the client's quest texts:
/// "t1001_0" is the talk of a step, "r1001" the reward.
/// </summary>
sealed partial class Quests : Feature
{
    const byte Runs = 1, CanBeHandedIn = 2, Done = 3;
    const int Experience = 2199, Copper = 2103;
    const float Earshot = 14;

    /// <summary>A word with somebody, or so many of a kind to be driven off.</summary>
    readonly record struct Aim(int Npc, int Kills = 0);

    const int Keeper = 10001, Weaver = 10003, GreyWolf = 10101, PackMother = 10102;

    static readonly (uint Quest, Aim[] Steps)[] story =
    [
        (1001, [new(Keeper), new(GreyWolf, 3), new(Keeper)]),
        (1002, [new(Weaver), new(Keeper)]),
        (1003, [new(PackMother, 1), new(Keeper)]),
    ];

    sealed class Told { public int Quest, Step, Kills; }

    /// <summary>What each hero has been asked and not answered yet.</summary>
    readonly Dictionary<uint, Place> asked = [];

    [GeneratedRegex("id=([0-9]+) num=([0-9]+)")] private static partial Regex Reward { get; }

    static (uint Quest, Aim Aim, bool Last)? Now(Hero hero) => hero.Keep<Told>() is { } told && told.Quest < story.Length
        ? (story[told.Quest].Quest, story[told.Quest].Steps[told.Step], told.Step == story[told.Quest].Steps.Length - 1) : null;

    public override void AtLogin(Hero hero) => Tell(hero);
    public override void Leaves(Hero hero) => asked.Remove(hero.ID);

    static void Tell(Hero hero)
    {
        if (Now(hero) is not var (quest, _, last)) return;
        Count(hero, quest);
        // When all is done, the hero turns back without being told.
        hero.Send(new H0820_tagMissionDict { MissionID = quest, DictKey = "continue", DictValue = last ? 1u : 0 });
        hero.Send(new H0827_tagMissionDesc { MissionID = quest, MissionState = last ? CanBeHandedIn : Runs, DiscriptionIndex = (ushort)hero.Keep<Told>().Step });
    }

    static void Count(Hero hero, uint quest) => hero.Send(new H0820_tagMissionDict { MissionID = quest, DictKey = $"on_kill_{quest}", DictValue = (uint)hero.Keep<Told>().Kills });

    /// <summary>The hero speaks to somebody. False when that one has nothing to do with his quest.</summary>
    internal bool Speak(Hero hero, int npc)
    {
        asked.Remove(hero.ID);
        if (Now(hero) is not var (quest, step, _) || step.Npc != npc || step.Kills > 0) return false;
        asked[hero.ID] = Place.Of(hero);
        hero.Send(new H0801_tagEventTalk { NPCID = (uint)npc, Msg = new() { Msg = Words(hero, quest) }, Answer = [new() { Msg = $"quest_{quest}" }] });
        return true;
    }

    static string Words(Hero hero, uint quest) => $"t{quest}_{hero.Keep<Told>().Step}";

    /// <summary>First the client says of which quest it wants to hear, then whether the hero agrees.</summary>
    void Answer(Hero hero, C0802_tagCNPCAnswer answer)
    {
        if (Now(hero) is not var (quest, step, _) || !asked.TryGetValue(hero.ID, out var place) || Place.Of(hero).To(place) > Earshot) return;
        if (answer.Answer == $"{quest}") hero.Send(new H0801_tagEventTalk { MissionID = quest, NPCID = (uint)step.Npc, Msg = new() { Msg = Words(hero, quest) } });
        else if (answer.Answer == "OK" && asked.Remove(hero.ID)) Advance(hero);
    }

    void Answer(Hero hero, C080A_tagCCancelEvent end) => asked.Remove(hero.ID);

    public override void Felled(Hero hero, int npc)
    {
        if (Now(hero) is not var (quest, step, _) || step.Npc != npc || step.Kills == 0) return;
        var told = hero.Keep<Told>();
        told.Kills++;
        Count(hero, quest);
        if (told.Kills >= step.Kills) Advance(hero);
    }

    void Advance(Hero hero)
    {
        var told = hero.Keep<Told>();
        var (quest, steps) = story[told.Quest];
        (told.Step, told.Kills) = (told.Step + 1, 0);
        if (told.Step == steps.Length)
        {
            (told.Quest, told.Step) = (told.Quest + 1, 0);
            hero.Send(new H0827_tagMissionDesc { MissionID = quest, MissionState = Done, DiscriptionIndex = (ushort)(steps.Length - 1) });
            // Some rewards differ by the hero's job.
            var reward = Rules<TASKINFOConfig>.Get($"r{quest}_{hero.Job}") ?? Rules<TASKINFOConfig>.Get($"r{quest}");
            foreach (Match gift in Reward.Matches(reward?.show_writing ?? "")) Give(hero, int.Parse(gift.Groups[1].Value), int.Parse(gift.Groups[2].Value));
            if (told.Quest == story.Length) World.Get<News>().TellAll("BellRings", hero.Name);
        }
        Tell(hero);
    }

    void Give(Hero hero, int item, int count)
    {
        if (item == Experience) World.Get<Learning>().Learn(hero, (uint)count);
        else if (item == Copper) World.Get<Purse>().Add(hero, Money.Copper, (uint)count);
        else World.Get<Packs>().Give(hero, item, count);
    }
}
