namespace PracticeWorld.Features;

/// <summary>
/// Small repeatable tasks: killing monsters, visiting NPCs and gathering objects. Ten are a round, which has a reward of its own. Two rounds a
/// day are possible.
/// </summary>
abstract class RepeatableTasks : Feature
{
    protected const int Ring = 10, Day = 20;
    const int Hunted = 8, Found = 5, FirstPoint = 12260;
    const byte Offered = 0, Runs = 1, Done = 3;
    const uint Rings = 1;
    const float Earshot = 14;
    /// <summary>NPCs that offer such tasks. They are never the goal of a visit.</summary>
    static readonly int[] boxes = [12015, 9201];

    internal class Round
    {
        public DateTime Day;
        public int Today, InRing, Letter, Who, Count;
        /// <summary>Experience that is paid when the round is complete.</summary>
        public uint Saved;
    }

    /// <summary>
    /// The NPC that offers the tasks, and the id of the quest that offers them. The ids of kill, visit and gather quests follow it.
    /// </summary>
    protected abstract int Box { get; }
    protected abstract int Offer { get; }
    int FirstHunt => Offer + 1;
    int FirstVisit => Offer + 5;
    int FirstFind => Offer + 7;
    int Last => Offer + 8;
    /// <summary>The round's type in records, and the suffix of its quest values.</summary>
    protected abstract byte Kind { get; }
    protected abstract string Counter { get; }
    protected abstract bool Reads(Hero hero);
    protected abstract Round Kept(Hero hero);
    /// <summary>Gives the rewards of one task except its experience.</summary>
    protected abstract void Pay(Hero hero, Round post, uint exp);
    protected abstract void PayRing(Hero hero, uint saved);
    /// <summary>Called the next day if the reward of a complete round was not claimed.</summary>
    protected virtual void Forgotten(Hero hero) { }

    /// <summary>The NPC with whom each hero is talking about a task, and where the hero stood.</summary>
    readonly Dictionary<uint, (int Npc, Place At)> asked = [];

    // Quests handle a conversation first, and the ferry last.
    protected override int Order => 10;

    Round Of(Hero hero)
    {
        var post = Kept(hero);
        if (!ClockChanges.IsNewDay(post.Day, Clocks.Device.Date)) return post;
        if (post.InRing == Ring) Forgotten(hero);
        (post.Day, post.Today, post.InRing, post.Letter, post.Saved) = (Clocks.Device.Date, 0, 0, 0, 0);
        return post;
    }

    bool IsVisit(int letter) => letter >= FirstVisit && letter < FirstFind;
    int Needed(int letter) => letter < FirstVisit ? Hunted : letter < FirstFind ? 1 : Found;
    /// <summary>Experience for one task.</summary>
    internal static uint Exp(Hero hero) => 5 * (uint)(ServerTables<PlayerLVConfig>.Get(hero.Level)?.ReExp ?? 0);
    protected static uint Copper(Hero hero) => 5 * HeroHealth.PowerAtLevel(hero.Level) / 100;

    public override void OnLogin(Hero hero)
    {
        if (!Reads(hero)) return;
        TellRing(hero);
        if (Of(hero).Letter != 0) Tell(hero, goesOn: false);
        else if (Of(hero).Today < Day) hero.Send(new H0827_tagMissionDesc { MissionID = (uint)Offer, MissionState = Offered });
    }

    /// <summary>An unfinished task is removed at the end of the day.</summary>
    public override void OnNewDay(Hero hero)
    {
        if (!Reads(hero)) return;
        if (Kept(hero).Letter is > 0 and var left) hero.Send(new H0823_tagDelMission { MissionID = (uint)left });
        OnLogin(hero);
    }

    public override void OnDisconnected(Hero hero) => asked.Remove(hero.ID);

    /// <summary>Removes the tasks, for example when the hero has left his guild.</summary>
    internal void Drop(Hero hero)
    {
        var post = Of(hero);
        foreach (int quest in (int[])[Offer, post.Letter]) if (quest != 0) hero.Send(new H0823_tagDelMission { MissionID = (uint)quest });
        post.Letter = 0;
        World.Get<Gatherings>().UpdateFor(hero);
    }

    static void Value(Hero hero, uint quest, string key, int value) =>
        hero.Send(new H0820_tagMissionDict { MissionID = quest, DictKey = key, DictValue = (uint)value });

    void TellRing(Hero hero)
    {
        var post = Of(hero);
        Value(hero, Rings, "around_count" + Counter, post.InRing);
        Value(hero, Rings, "around_allcount" + Counter, post.Today);
        hero.Send(new HA708_tagMCRunTaskAwardInfo {
            InfoList = [new() { Type = Kind, Num = post.Saved, AwardState = (byte)(post.InRing == Ring ? 1 : 0) }] });
    }

    void Tell(Hero hero, bool goesOn)
    {
        var post = Of(hero);
        uint letter = (uint)post.Letter;
        Value(hero, letter, IsVisit(post.Letter) ? "visit_npc_id" : "kill_npc_id", post.Who);
        Value(hero, letter, "kill_count", Needed(post.Letter));
        Value(hero, letter, "exp", (int)Exp(hero));
        Value(hero, letter, "copper", (int)Copper(hero));
        Count(hero);
        GoOn(hero, goesOn);
        World.Get<Gatherings>().UpdateFor(hero);
    }

    void Count(Hero hero)
    {
        var post = Of(hero);
        Value(hero, (uint)post.Letter, post.Letter < FirstVisit ? $"on_kill_{post.Letter}" : $"get_byid_{post.Letter}", post.Count);
    }

    void GoOn(Hero hero, bool byItself)
    {
        uint letter = (uint)Of(hero).Letter;
        Value(hero, letter, "continue", byItself ? 1 : 0);
        hero.Send(new H0827_tagMissionDesc { MissionID = letter, MissionState = Runs });
    }

    /// <summary>Starts a random task that suits the hero's level and map.</summary>
    void Next(Hero hero, bool goesOn)
    {
        var post = Of(hero);
        int[] beasts = Monsters.KindsFor(hero), people = [.. NpcTalk.Elsewhere(hero).Where(static npc => !boxes.Contains(npc))];
        var letters = Enumerable.Range(FirstHunt, Last - FirstHunt + 1).Where(letter => letter != post.Letter
            && (letter < FirstVisit ? beasts.Length > 0 : letter < FirstFind ? people.Length > 0
                : NpcTalk.PointOf(PointOf(letter), hero.MapID) is not null)).ToArray();
        if (letters.Length == 0) return;
        (post.Letter, post.Count) = (letters[Chance.Int(0, letters.Length)], 0);
        post.Who = post.Letter < FirstVisit ? beasts[Chance.Int(0, beasts.Length)] : post.Letter < FirstFind ? people[Chance.Int(0, people.Length)]
            : PointOf(post.Letter);
        Tell(hero, goesOn);
    }

    int PointOf(int letter) => FirstPoint + letter - FirstFind;

    /// <summary>The objects to gather, placed in a small circle.</summary>
    public override IEnumerable<(int Kind, Place At)> GetGatherables(Hero hero)
    {
        const float apart = 5;
        if (!Reads(hero) || Of(hero) is var post && post.Letter < FirstFind || NpcTalk.PointOf(post.Who, hero.MapID) is not { } middle) return [];
        return new (float X, float Y)[] { (0, 0), (apart, 0), (-apart, 0), (0, apart), (0, -apart) }.Select(way =>
            (post.Who, middle with { X = middle.X + way.X, Y = middle.Y + way.Y }));
    }

    bool IsAskedFor(Hero hero, int npc) =>
        npc == Box ? Of(hero) is { Letter: 0, Today: < Day } : Of(hero) is { InRing: < Ring } post && IsVisit(post.Letter) && post.Who == npc;

    public override bool TryTalk(Hero hero, int npc)
    {
        asked.Remove(hero.ID);
        if (!Reads(hero) || !IsAskedFor(hero, npc)) return false;
        asked[hero.ID] = (npc, Place.Of(hero));
        hero.Send(new H0801_tagEventTalk { NPCID = (uint)npc, Msg = Words(hero, npc), Answer = [new() { Msg = $"letter_{About(hero, npc)}" }] });
        return true;
    }

    int About(Hero hero, int npc) => npc == Box ? Offer : Of(hero).Letter;
    H0801_tagEventTalk.tagMsgStr Words(Hero hero, int npc) => new() { Msg = $"t{About(hero, npc)}_0" };

    protected void Answer(Hero hero, C0802_tagCNPCAnswer answer)
    {
        if (!asked.TryGetValue(hero.ID, out var talk) || Place.Of(hero).DistanceTo(talk.At) > Earshot || !IsAskedFor(hero, talk.Npc)) return;
        int quest = About(hero, talk.Npc);
        if (answer.Answer == $"{quest}")
            hero.Send(new H0801_tagEventTalk { MissionID = (uint)quest, NPCID = (uint)talk.Npc, Msg = Words(hero, talk.Npc) });
        else if (answer.Answer == "OK" && asked.Remove(hero.ID))
        {
            if (quest != Offer) { Finish(hero); return; }
            hero.Send(new H0827_tagMissionDesc { MissionID = (uint)Offer, MissionState = Done });
            Next(hero, goesOn: true);
        }
    }

    public override void OnNpcKilled(Hero hero, int npc)
    {
        if (Reads(hero) && Of(hero).Letter is > 0 and var letter && letter < FirstVisit) Counted(hero, npc);
    }

    public override void OnActivity(Hero hero, HeroActivity deed, int times, int what) { if (deed == HeroActivity.Gathered && Reads(hero)) Counted(hero, what); }

    void Counted(Hero hero, int npc)
    {
        var post = Of(hero);
        // The next task starts after the reward of the round was claimed.
        if (post.Letter == 0 || post.Who != npc || post.InRing == Ring) return;
        post.Count++;
        Count(hero);
        if (post.Count >= Needed(post.Letter)) Finish(hero);
        else if (post.Letter >= FirstFind) GoOn(hero, byItself: true);
    }

    void Finish(Hero hero)
    {
        var post = Of(hero);
        uint exp = Exp(hero);
        hero.Send(new H0827_tagMissionDesc { MissionID = (uint)post.Letter, MissionState = Done });
        hero.Send(new H0823_tagDelMission { MissionID = (uint)post.Letter });
        (post.Today, post.InRing) = (post.Today + 1, post.InRing + 1);
        Pay(hero, post, exp);
        TellRing(hero);
        World.Get<Experience>().AddExp(hero, exp);
        Next(hero, goesOn: post.InRing < Ring);
    }

    /// <summary>Finishes a task for diamonds. Returns false if the quest isn't the current task.</summary>
    internal bool PayOff(Hero hero, int quest)
    {
        if (!Reads(hero) || Of(hero) is not { Letter: > 0, InRing: < Ring } post || quest != post.Letter) return false;
        if (World.Get<Wallet>().Pay(hero, Money.Diamonds, Numbers.ReadOr<uint>(ServerTables.Text("TaskExpend"), 10)))
            Finish(hero);
        return true;
    }

    protected void Answer(Hero hero, CA221_tagCMGetRunTaskEndAward ask)
    {
        if (ask.Type != Kind || !Reads(hero) || Of(hero) is not { InRing: Ring } post) return;
        uint saved = post.Saved;
        (post.InRing, post.Saved) = (0, 0);
        if (post.Today >= Day)
        {
            hero.Send(new H0823_tagDelMission { MissionID = (uint)post.Letter });
            post.Letter = 0;
        }
        TellRing(hero);
        if (post.Letter != 0) GoOn(hero, byItself: false);
        World.Get<Gatherings>().UpdateFor(hero);
        PayRing(hero, saved);
    }
}
