using System.Text.Json;
using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// The battle of two guilds in the fairy league. Held kettles give points each second, and the first guild to reach the limit wins. Simulated
/// fighters fill each side up to 8. Pickups appear, and the dead respawn after 10 seconds.
/// </summary>
sealed partial class FairyLeagueField : GroupDungeon
{
    const int Heroes = 8;
    const double Before = 10, Stays = 30, BackAfter = 10, TellsEvery = 1, RanksEvery = 3;
    /// <summary>
    /// Points per kettle and second; strength of simulated fighters relative to the strongest player, and what each better league group adds.
    /// </summary>
    const float Boils = 2, Arm = 0.2f, ArmOfGroup = 0.06f;

    /// <summary>What a fighter has done. A player's score is kept when he leaves.</summary>
    sealed class Score(uint id, string name, byte side, double came)
    {
        internal readonly uint ID = id;
        internal readonly string Name = name;
        internal readonly byte Side = side;
        internal readonly double Came = came;
        internal int Kettles, Felled, Finds, Points;
    }

    sealed class GuildScore
    {
        internal double Tea;
        /// <summary>Points from pickups, and the level of the attack buff.</summary>
        internal int Found, Honey;
        internal double Stirs;
    }

    sealed class Battle(FairyLeagueField fields, Instance meeting, FairyLeague.GuildMatch pair) : IBattlefield
    {
        internal readonly FairyLeague.GuildMatch Pair = pair;
        internal readonly GuildScore[] Cups = [new(), new()];
        internal readonly Dictionary<uint, Score> Scores = [];
        internal readonly List<Kettle> Kettles = [];
        internal readonly List<FieldItem> Finds = [];
        internal readonly List<PickUp> Takings = [];
        /// <summary>The target of each simulated fighter, so that not all run to the same kettle.</summary>
        internal readonly Dictionary<uint, (object To, double Until)> Errands = [];
        /// <summary>The parts of the mission record that each hero was last sent. Unchanged parts are not sent again.</summary>
        internal readonly Dictionary<(uint, string), string> Knows = [];
        internal double Tells, Ranks, NextFind, Counts;
        /// <summary>Kettles that were taken since the last notice, and when the next notice is sent.</summary>
        internal readonly List<(string Guild, string Kettle)> TakenKettles = [];
        internal double AnnouncesKettles;
        internal uint Winner;

        internal GuildScore this[byte side] => Cups[side - 1];

        public Place? Errand(SimulatedFighter one) => fields.ErrandOf(meeting, this, one);
        public Place Within(Place goal) => (Middle with { InstanceId = meeting.InstanceId }).MoveTowards(goal, Wide);
        public bool IsBusy(SimulatedFighter one) => Takings.Exists(taking => taking.Who == one.ID);
        public float WorthOf(byte side) => fields.WorthOf(this, side);
        public void Fell(uint who, uint by) => fields.Fell(meeting, this, who, by);
    }

    /// <summary>Simulated fighters stay within this distance of the centre, also those who keep away from their opponents.</summary>
    const float Wide = 60;
    static readonly Place Middle = new(MapIds.GuildWar, 120, 124);

    readonly Dictionary<uint, Battle> wars = [];

    FairyLeague League => World.Get<FairyLeague>();
    FairyLeagueRules Rules => League.Gives;
    SimulatedFighters Fighters => World.Get<SimulatedFighters>();

    protected override int Map => MapIds.GuildWar;
    protected override int FirstInstanceId => 6_000_000;
    protected override IEnumerable<PersonInfo> GetNpcGuests(Hero first) => [];
    protected override Place GetGuestPosition(int guest) => Camp(1);

    static Place Camp(byte side) => Place.SpawnPoint(MapIds.GuildWar, side);
    internal bool IsFought(FairyLeague.GuildMatch pair) => wars.Values.Any(war => war.Pair == pair && war.Winner == 0);

    uint GuildOf(Hero hero) => World.Get<Guilds>().Of(hero)?.Id ?? 0;
    static byte SideOf(FairyLeague.GuildMatch pair, uint guild) => pair.One == guild ? (byte)1 : (byte)2;

    /// <summary>Adds the hero to his guild's side, or returns the notice key of the reason why he can't join.</summary>
    protected override string? GetClosedReason(Hero hero, int line)
    {
        var book = League.Evening();
        var (stage, turn, _) = League.Present;
        uint guild = GuildOf(hero);
        if (guild == 0) return "LeagueCannotGo5";
        if (!Functions.IsOpen(hero, FuncIds.GuildWar) || stage != FairyLeagueStage.Fight) return "LeagueCannotGo3";
        if (League.PairOf(guild, turn) is not { } pair) return "LeagueCannotGo3";
        if (League.IsGone(pair.One) || League.IsGone(pair.Other)) return "LeagueCannotGo4";
        if (pair.Winner != 0) return "DungeonNoGO";
        if (book.Joined.GetValueOrDefault(hero.ID, guild) != guild) return "PlayerWarFamilyIDIsChange";
        book.Joined[hero.ID] = guild;
        League.Tell(hero);
        hero.JoinSide(SideOf(pair, guild));
        return null;
    }

    protected override uint GetInstanceKey(Hero hero, int line) => (uint)League.Kept.Pairs.IndexOf(League.PairOf(GuildOf(hero), League.Present.Turn)!);

    /// <summary>If the first player arrives late, both sides already have kettles and points.</summary>
    protected override void OnInstanceCreated(Instance meeting)
    {
        var war = wars[meeting.Key] = new(this, meeting, League.Kept.Pairs[(int)meeting.Key]);
        double left = (League.Present.Ends - Clocks.Device).TotalSeconds;
        meeting.Begins = Clocks.ExactReal + Before;
        meeting.Ends = Clocks.ExactReal + left;
        SetKettles(meeting, war);
        double late = Math.Max(0, Lasts - left - Before);
        if (late <= Before) return;
        foreach (var kettle in war.Kettles) kettle.Side = (byte)Chance.Int(1, 3);
        foreach (var cup in war.Cups) cup.Tea = late * Boils * Chance.Float(1.8f, 2.6f);
    }

    const double Lasts = 360;

    protected override void OnStarted(Instance meeting)
    {
        var war = wars[meeting.Key];
        foreach (byte side in (byte[])[1, 2])
        {
            uint guild = side == 1 ? war.Pair.One : war.Pair.Other;
            int heroes = HeroesIn(meeting).Count(hero => hero.Side == side);
            foreach (var (name, job) in League.Fighters(guild, side, Heroes - heroes)) Bring(meeting, war, side, guild, name, job);
        }
        war.NextFind = Clocks.ExactReal + FirstFind;
        SendMission(meeting);
    }

    /// <summary>Adds a simulated fighter. His strength follows the strongest player on the field and the league group.</summary>
    void Bring(Instance meeting, Battle war, byte side, uint guild, string name, byte job)
    {
        var like = HeroesIn(meeting).MaxBy(hero => World.Get<HeroHealth>().AttributesOf(hero).Power);
        if (like is null) return;
        var one = new SimulatedFighter(Features.SimulatedFighters.NextId, name, job, like.Level, side, Manner(name, job), war) { House = guild, HouseName = League.NameOf(guild) };
        war.Scores[one.ID] = new(one.ID, name, side, Clocks.ExactReal);
        Fighters.Put(one, Camp(side).RandomNear(5) with { InstanceId = meeting.InstanceId }, FighterStrength.Of(World.Get<HeroHealth>(), like, Arm + war.Pair.Group * ArmOfGroup));
    }

    /// <summary>The fighting style of a simulated fighter. It depends on his name, so it is always the same.</summary>
    static DuellistConfig Manner(string name, byte job)
    {
        string[] habits = ["-", "Charges", "Bows", "Eats", "Rises", "Counts", "Tides"];
        DuellistConfig[] some = [.. ServerTables<DuellistConfig>.All.Where(one => one.Job == job && habits.Contains(one.Habit))];
        return some[name.Sum(static letter => letter) % some.Length];
    }

    /// <summary>Damage factor of a side: the attack buff, and a handicap against the reigning champion.</summary>
    float WorthOf(Battle war, byte side)
    {
        var (honey, fair, theirs) = (Buff(FairyLeagueRules.PickupSkill, war[side].Honey), Fairness(war, side), Fairness(war, (byte)(3 - side)));
        return (1 + Percent(honey?.EffectValue12) + Percent(fair?.EffectValue12)) / (1 + Percent(theirs?.EffectValue22));
    }

    SkillConfig? Fairness(Battle war, byte side) =>
        (side == 1 ? war.Pair.Other : war.Pair.One) == League.Kept.Champion && war.Pair.Turn == 1 ? Buff(FairyLeagueRules.StreakHandicapSkill, League.Kept.Run) : null;

    static SkillConfig? Buff(int first, int level) =>
        level > 0 && ServerTables<SkillConfig>.Get(first) is { } row ? ServerTables<SkillConfig>.Get(first + Math.Min(level, row.SkillMaxLV) - 1) : null;

    static float Percent(float? value) => (value ?? 0) / 10000;

    public override void OnMapEntered(Hero hero)
    {
        if (InstanceOf(hero) is { } before)
        {
            // After a reconnect the client has no state: send everything again.
            var knows = wars[before.Key].Knows;
            foreach (var part in knows.Keys.Where(part => part.Item1 == hero.ID).ToArray()) knows.Remove(part);
        }
        base.OnMapEntered(hero);
        if (disconnected.Contains(hero.ID)) World.RunAfter(ReturnsAfter, () => ReturnToBattle(hero));
        if (InstanceOf(hero) is not { } meeting) return;
        var war = wars[meeting.Key];
        if (!war.Scores.ContainsKey(hero.ID)) Count(war, war.Scores[hero.ID] = new(hero.ID, hero.Name, hero.Side, Clocks.ExactReal), Rules.integralAddition);
        ShowThings(hero, war);
        if (meeting.Begun) MakeRoom(meeting, hero.Side);
        TellRanks(meeting, war);
    }

    /// <summary>Removes a simulated fighter if the hero's side would have too many.</summary>
    void MakeRoom(Instance meeting, byte side)
    {
        if (HeroesIn(meeting).Count(hero => hero.Side == side) + Fighters.In(meeting.InstanceId).Count(one => one.Side == side) <= Heroes) return;
        if (Fighters.In(meeting.InstanceId).LastOrDefault(one => one.Side == side) is { } polite) Fighters.Remove(polite);
    }

    public override void OnDisconnected(Hero hero)
    {
        if (InstanceOf(hero) is { Over: false }) disconnected.Add(hero.ID);
        base.OnDisconnected(hero);
        hero.JoinSide(0);
    }

    const double ReturnsAfter = 1;

    /// <summary>Heroes who lost their connection during a battle. They return to it when they are in the world again.</summary>
    readonly HashSet<uint> disconnected = [];

    void ReturnToBattle(Hero hero)
    {
        if (!hero.IsInWorld || hero.InstanceId != 0 || !disconnected.Remove(hero.ID)) return;
        if (!instances.Values.Any(meeting => !meeting.Over && meeting.Visitors.Contains(hero.ID))) return;
        Notices.Send(hero, "LeagueStillBoils");
        Answer(hero, new C0321_tagCEnterFbGameEvent { MapID = MapIds.GuildWar });
    }

    /// <summary>Called when the hero has left his guild: he can't fight for it any more.</summary>
    internal void Parted(Hero hero) { if (hero.IsInWorld && InstanceOf(hero) is { Over: false }) World.Get<Dungeons>().GoBack(hero); }

    protected override void OnInstanceUpdate(Instance meeting, double now)
    {
        var war = wars[meeting.Key];
        Take(meeting, war, now);
        AnnounceKettles(meeting, war, now);
        Boil(war, now);
        Drop(meeting, war, now);
        foreach (byte side in (byte[])[1, 2]) if (war[side].Tea >= Rules.fairyWarResUpperLimit) { Finish(meeting, side); return; }
        if (now >= war.Tells) { war.Tells = now + TellsEvery; SendMission(meeting); }
        if (now >= war.Ranks) { war.Ranks = now + RanksEvery; TellRanks(meeting, war); }
    }

    /// <summary>The side with more points wins. On a tie side 1 wins if a real player is on it, else side 2.</summary>
    protected override void OnTimeOver(Instance meeting)
    {
        var war = wars[meeting.Key];
        Finish(meeting, war[1].Tea > war[2].Tea || war[1].Tea == war[2].Tea && HeroesIn(meeting).Any(static hero => hero.Side == 1) ? (byte)1 : (byte)2);
    }

    void Finish(Instance meeting, byte side)
    {
        var war = wars[meeting.Key];
        war.Winner = side == 1 ? war.Pair.One : war.Pair.Other;
        League.Won(war.Pair, war.Winner);
        var ranking = Ranking(war);
        foreach (var hero in World.Accounts.Heroes.Where(one => meeting.Visitors.Contains(one.ID)).ToArray()) Pay(hero, war, ranking, side);
        TellRanks(meeting, war, side, (int)Math.Max(1, Clocks.ExactReal - meeting.Begins));
        Fighters.Clear(meeting.InstanceId);
        EndInstance(meeting, Stays);
        if (war[side].Tea >= Rules.fairyWarResUpperLimit) World.Get<Notices>().SendToAll("League_Full", League.NameOf(war.Winner));
    }

    /// <summary>Gives the reward for the hero's place. In the best group the first player of each side gets more.</summary>
    void Pay(Hero hero, Battle war, Score[] ranking, byte won)
    {
        int place = Array.FindIndex(ranking, one => one.ID == hero.ID) + 1;
        if (place == 0 || Rules.GetPlayerAward(place, war.Pair.Group) is not { } gift) return;
        World.Get<Mail>().GiveOrMail(hero, gift.id, gift.count);
        var own = ranking[place - 1];
        bool first = war.Pair.Group == FairyLeague.BestGroup && Array.Find(ranking, one => one.Side == own.Side) == own;
        if (first && Rules.GetBestPlayerAward(own.Side == won, IsLast(war), World.Get<WorldLevel>().Level) is { } more) World.Get<Mail>().GiveOrMail(hero, more.id);
    }

    /// <summary>True for the final match, which decides the champion.</summary>
    static bool IsLast(Battle war) => war.Pair is { Turn: 1, Group: FairyLeague.BestGroup };

    static Score[] Ranking(Battle war) => [.. war.Scores.Values.OrderByDescending(static one => one.Points).ThenBy(static one => one.Came)];

    void TellRanks(Instance meeting, Battle war, byte won = 0, int took = 0)
    {
        double now = Clocks.ExactReal;
        SendToAll(meeting, new HB210_tagMCFamilyWarBillboard
        {
            GroupID = (byte)war.Pair.Group, WinFaction = won, TotalFightTime = (ushort)took,
            FBBillboardPlayer = [.. Ranking(war).Select(one => new HB210_tagMCFamilyWarBillboard.tagMCFamilyWarPlayer
            {
                PlayerID = one.ID, PlayerName = one.Name, Faction = one.Side, CrystalCount = (byte)one.Kettles, RandBuffCount = (byte)one.Finds,
                KillPlayerCount = (byte)one.Felled, FightTime = (ushort)(now - Math.Max(one.Came, meeting.Begins) is > 0 and var there ? there : 0), Point = (uint)one.Points,
            })],
        });
    }

    /// <summary>Contains only parts that have changed, because the client redraws every part that it receives.</summary>
    protected override Dictionary<string, object> GetMissionData(Instance meeting, Hero hero)
    {
        var war = wars[meeting.Key];
        var told = new Dictionary<string, object> { ["lineID"] = 0, ["step"] = 1 };
        void Say(string part, object what)
        {
            string text = JsonSerializer.Serialize(what);
            if (war.Knows.GetValueOrDefault((hero.ID, part)) == text) return;
            war.Knows[(hero.ID, part)] = text;
            told[part] = what;
        }
        int Run(uint guild) => guild == League.Kept.Champion ? League.Kept.Run : 0;
        Say("familyWar_Enter", new { WinCount = (int[])[Run(war.Pair.One), Run(war.Pair.Other)], IsFinalMatch = IsLast(war) ? 1 : 0 });
        Say("familyWar_Crystal", ((byte[])[1, 2]).ToDictionary(static side => $"{side}", side => war.Kettles.Where(one => one.Side == side).Select(static one => one.Npc).ToArray()));
        Say("familyWar_CrystalAtk", war.Takings.Select(static one => one.What).OfType<Kettle>().Select(static one => one.Npc).Distinct().ToArray());
        Say("familyWar_Buff", war.Finds.Select(find => new { PosIndex = find.Spot, NPCID = find.Npc, Atk = war.Takings.Exists(one => one.What == find) ? 1 : 0 }).ToArray());
        Say("familyWar_HelpInfo", ((byte[])[1, 2]).Select(side => new
        {
            ResPoint = Math.Floor(war[side].Tea), MemCount = HeroesIn(meeting).Count(one => one.Side == side) + Fighters.In(meeting.InstanceId).Count(one => one.Side == side),
            BuffResPoint = war[side].Found, BuffResPointPer = Clocks.ExactReal < war[side].Stirs ? (int)(Stirred * 10000) : 0, BuffAttrLV = war[side].Honey,
        }).ToArray());
        return told;
    }
}
