namespace PracticeWorld.Features;

/// <summary>
/// Great beasts whom everybody meets, most of them at an hour of the day; each line of the map is the place of another one. People of the world hunt
/// along, and who does how much decides what it brings. Till the beast lies down one may leave, fall over and come back.
/// </summary>
abstract partial class GroupBossFight : GroupDungeon
{
    const double Stays = 30;
    const int LinesAtMost = 10, Listed = 3;

    /// <summary>When each beast lay down last, by map and line.</summary>
    sealed class LastKills { public Dictionary<int, DateTime> Fell = []; }

    /// <summary>A beast and what everybody has done to it.</summary>
    protected sealed class BossFight(GroupBossFight hunts, Instance meeting) : IBossFight
    {
        readonly Dictionary<uint, DungeonInspire> courage = [];
        internal readonly Dictionary<uint, long> Hurts = [];
        /// <summary>How often each hero has taken heart.</summary>
        internal readonly Dictionary<uint, int> Hearts = [];
        /// <summary>For whom somebody strikes who was called.</summary>
        internal readonly Dictionary<uint, uint> Promises = [];
        internal Monsters.Monster? Beast;
        /// <summary>When it has made its entrance, and when all hear next how it stands.</summary>
        internal double Wakes, Tells;

        /// <summary>In percent, and never nothing while it stands.</summary>
        internal int Health => Beast is { } beast ? (int)Math.Ceiling(100.0 * beast.Health / beast.Kind.DHP) : 100;

        internal DungeonInspire Of(Hero hero)
        {
            uint side = hunts.SideOf(meeting, hero.ID);
            return courage.TryGetValue(side, out var known) ? known : courage[side] = new(hunts.Map);
        }

        public float CourageOf(Hero hero) => Of(hero).Worth;
        public void Hurt(uint who, uint damage) => Hurts[who] = Hurts.GetValueOrDefault(who) + damage;
        public void Fell(Hero hero) => hunts.Finish(meeting, won: true);
    }

    protected readonly Dictionary<uint, BossFight> hunts = [];

    protected override int FirstHall => Map * LinesAtMost;
    protected override uint KeyOf(Hero hero, int line) => (uint)line;

    /// <summary>By line.</summary>
    protected abstract int[] Kinds { get; }
    /// <summary>Where the beast waits.</summary>
    protected abstract Place Middle { get; }
    protected abstract bool IsFor(Hero hero);
    /// <summary>With whom somebody competes: for himself, or for a guild.</summary>
    protected virtual uint SideOf(Instance meeting, uint who) => who;
    protected virtual string NameOf(Instance meeting, uint side) => Array.Find(meeting.Guests, guest => guest.Who.ID == side)?.Who.Name
        ?? World.Accounts.Heroes.FirstOrDefault(hero => hero.ID == side)?.Name ?? "";
    /// <summary>What he gets when it lies down, and what should be sold for all of them.</summary>
    protected abstract (Gift[] Own, Gift[] Shared) Brings(Instance meeting, Hero hero, int rank);
    /// <summary>His client learns who still stands.</summary>
    protected abstract void TellState(Hero hero);

    protected override string? Closed(Hero hero, int line)
    {
        var row = ServerTables<DungeonConfig>.All.FirstOrDefault(row => row.DataMapID == Map && row.LineID == line);
        if (row is null || !IsOpen(line)) return "Join_Space_Lost";
        return hero.Level < row.LVLimitMin ? "DemonJar_Text2" : HasFallen(line) ? "AllianceBossDead" : null;
    }

    protected override void Prepare(Instance meeting)
    {
        hunts[meeting.Key] = new(this, meeting);
        meeting.Begins = Clocks.ExactReal + Times.Before;
        meeting.Ends = Clocks.ExactReal + Lasts((int)meeting.Key);
    }

    protected override void Begin(Instance meeting)
    {
        var (hunt, kind) = (hunts[meeting.Key], ServerTables<NPCConfig>.Get(Kinds[meeting.Key])!);
        hunt.Beast = World.Get<Monsters>().Keep(Grown(meeting, kind), Middle with { Hall = meeting.Hall }, hunt);
        hunt.Wakes = Clocks.ExactReal + EntranceOf(kind.NPCID);
        Tell(meeting);
    }

    /// <summary>Seconds in which all watch it come; then it may begin.</summary>
    double EntranceOf(int kind) => (ServerTables<ActorShowConfig>.All.FirstOrDefault(row => row.MapID == Map && row.NpcID == kind)?.length ?? 0) / 1000.0;

    /// <summary>As strong as those who meet it.</summary>
    protected virtual NPCConfig Grown(Instance meeting, NPCConfig kind) =>
        MonsterScaling.To(In(meeting).Select(static hero => (int)hero.Level).DefaultIfEmpty(kind.NPCLV).Max(), kind);

    protected override void RunsOut(Instance meeting) => Finish(meeting, won: false);

    /// <summary>All who have struck at it get their share, standing or not; who has gone gets it by letter.</summary>
    void Finish(Instance meeting, bool won)
    {
        int kind = Kinds[meeting.Key];
        if (won) LiesDown(meeting);
        World.Get<Monsters>().Clear(meeting.Hall);
        var sold = new List<(uint Hero, Gift[] Things)>();
        foreach (var hero in World.Accounts.Heroes.Where(one => meeting.Came.Contains(one.ID)).ToArray())
        {
            int rank = RankOf(meeting, hero);
            bool there = hero.InWorld && hero.Hall == meeting.Hall, fought = rank > 0 && hunts[meeting.Key].Hurts.ContainsKey(hero.ID);
            var (own, shared) = won && fought ? Brings(meeting, hero, rank) : ([], []);
            World.Get<Mail>().Share(hero, there, kind, own);
            if (shared.Length > 0) sold.Add((hero.ID, shared));
            Was(meeting, hero);
            if (won && fought) World.Did(hero, HeroActivity.FelledGreat, what: kind);
            var told = Ended(meeting, hero, rank, won, own, shared);
            if (there) hero.TellEnd(told);
        }
        foreach (var side in sold.GroupBy(one => SideOf(meeting, one.Hero))) Offer(meeting, side.Key, [.. side.Select(static one => one.Hero)], side.First().Things);
        End(meeting, Stays);
        foreach (var hero in World.Present) TellState(hero);
    }

    protected virtual void LiesDown(Instance meeting) => World.Keep<LastKills>().Fell[Place(meeting.Key)] = Clocks.Device.Date;
    /// <summary>It counts as a visit of his.</summary>
    protected virtual void Was(Instance meeting, Hero hero) => World.Get<Dungeons>().Count(hero, Map);

    /// <summary>The guild that a side is; 0 for whoever fights for himself.</summary>
    protected virtual uint GuildOf(uint side) => 0;

    /// <summary>What nobody can share is sold, and all of that side who were there get a part of the price.</summary>
    void Offer(Instance meeting, uint side, uint[] heroes, Gift[] things) => World.Get<Auctions>().OfferWon(GuildOf(side), heroes[0],
        [.. heroes, .. meeting.Guests.Select(static guest => guest.Who.ID).Where(who => SideOf(meeting, who) == side)], things);

    protected virtual Dictionary<string, object> Ended(Instance meeting, Hero hero, int rank, bool won, Gift[] own, Gift[] shared) => new()
    {
        ["dataMapID"] = Map, ["lineID"] = meeting.Key, ["isPass"] = won ? 1 : 0, ["rank"] = rank,
        ["itemInfo"] = Things(own), ["AuctionItem"] = Things(shared),
    };
}
