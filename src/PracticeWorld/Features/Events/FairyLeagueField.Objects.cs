namespace PracticeWorld.Features;

// Kettles and pickups on the league field: how players take them, and what they give.
sealed partial class FairyLeagueField
{
    const uint FirstThing = 3_995_000;
    const int HoneyJar = 15011, Spoon = 15012, Ginger = 15013;
    const int ForKettle = 30, ForFelled = 10, ForFind = 20, ForKeeping = 1, GingerTea = 300;
    const double Takes = 3, FirstFind = 30, FindEvery = 45, StirsFor = 60, KeepsFor = 10;
    const float Stirred = 0.25f, Reach = 8, Beside = 4, Stirs = 2.5f, Near = 14;
    const byte Collecting = 8, Finished = 0, Broken = 8;

    static uint lastThing = FirstThing;

    abstract class FieldObject(int npc, Place at)
    {
        internal readonly uint ID = ++lastThing;
        internal readonly int Npc = npc;
        internal readonly Place At = at;
    }

    sealed class Kettle(int npc, Place at, float rate) : FieldObject(npc, at)
    {
        internal readonly float Rate = rate;
        internal byte Side;
    }

    sealed class FieldItem(int npc, Place at, int spot) : FieldObject(npc, at) { internal readonly int Spot = spot; }

    /// <summary>A player who is taking a kettle or pickup. He is interrupted if he is hurt or moves away.</summary>
    sealed record PickUp(uint Who, byte Side, FieldObject What, double Ends, Place From, uint Health);

    void SetKettles(Instance meeting, Battle war)
    {
        var places = ServerTables<mapnpcConfig>.All.Where(static row => row.MapID == MapIds.GuildWar).ToDictionary(static row => row.NPCID);
        foreach (int npc in Rules.fairyLeagueCrystals)
        {
            var at = GAStaticDefine.GetClientPostionFromHex(places[npc].HexPosNPCRefreshAreaChaseArea) * Features.SimulatedFighters.Stride;
            war.Kettles.Add(new(npc, new((ushort)Map, at.X, at.Y) { InstanceId = meeting.InstanceId }, Rules.crystalRateDict.GetValueOrDefault(npc, 1)));
        }
    }

    static void ShowThings(Hero hero, Battle war) { foreach (var thing in war.Kettles.Concat<FieldObject>(war.Finds)) Show(hero, thing); }

    static void Show(Hero hero, FieldObject thing) => hero.Send(new H0406_tagNPCAppear
    {
        ObjID = thing.ID, NPCID = (uint)thing.Npc, NPCHP = 1, MaxHP = 1, CurLV = 1, PosX = thing.At.CellX, PosY = thing.At.CellY, Speed = 500,
    });

    void Answer(Hero hero, C0801_tagCNPCTalk talk)
    {
        if (hero.Side == 0 || InstanceOf(hero) is not { Begun: true, Over: false } meeting || World.Get<HeroHealth>().IsDead(hero)) return;
        var war = wars[meeting.Key];
        if (war.Kettles.Concat<FieldObject>(war.Finds).FirstOrDefault(one => one.ID == talk.NPCID) is { } thing && Place.Of(hero).DistanceTo(thing.At) <= Reach)
            Start(meeting, war, hero.ID, hero.Side, thing, Place.Of(hero));
    }

    void Start(Instance meeting, Battle war, uint who, byte side, FieldObject thing, Place from)
    {
        if (thing is Kettle kettle && kettle.Side == side || war.Takings.Exists(one => one.Who == who)) return;
        war.Takings.Add(new(who, side, thing, Clocks.ExactReal + Takes, from, HealthOf(who)));
        SendToAll(meeting, new H0812_tagBeginPrepare { PlayerID = who, PrepareState = Collecting, MaxTime = (uint)(Takes * 1000), PrepareID = (uint)thing.Npc });
    }

    uint HealthOf(uint who) => Fighters.Find(who)?.Health ?? (World.Heroes.FirstOrDefault(one => one.ID == who) is { } hero ? World.Get<HeroHealth>().HealthOf(hero) : 0);
    Place? WhereIs(uint who) => Fighters.Find(who)?.At ?? (World.Heroes.FirstOrDefault(one => one.ID == who) is { } hero ? Place.Of(hero) : null);

    void Take(Instance meeting, Battle war, double now)
    {
        foreach (var one in war.Takings.ToArray())
        {
            bool disturbed = HealthOf(one.Who) < one.Health || WhereIs(one.Who) is not { } at || at.DistanceTo(one.From) > Stirs || one.What is FieldItem find && !war.Finds.Contains(find);
            if (!disturbed && now < one.Ends) continue;
            war.Takings.Remove(one);
            SendToAll(meeting, new H0813_tagPrepareEnd { PlayerID = one.Who, Type = disturbed ? Broken : Finished });
            if (disturbed) continue;
            if (one.What is Kettle kettle) TakeOver(meeting, war, kettle, one); else Pick(meeting, war, (FieldItem)one.What, one);
            SendMission(meeting);
        }
    }

    void TakeOver(Instance meeting, Battle war, Kettle kettle, PickUp by)
    {
        kettle.Side = by.Side;
        if (war.Scores.TryGetValue(by.Who, out var score)) { score.Kettles++; Count(war, score, ForKettle); }
        string guild = by.Side == 1 ? war.Pair.OneName : war.Pair.OtherName, name = ServerTables<NPCConfig>.Get(kettle.Npc)?.charName ?? "";
        if (war.TakenKettles.Count == 0) war.AnnouncesKettles = Clocks.ExactReal + GathersNewsFor;
        war.TakenKettles.Add((guild, name));
    }

    const double GathersNewsFor = 2.5;

    /// <summary>Kettles that a guild takes at about the same time are announced in one notice.</summary>
    void AnnounceKettles(Instance meeting, Battle war, double now)
    {
        if (war.TakenKettles.Count == 0 || now < war.AnnouncesKettles) return;
        foreach (var taken in war.TakenKettles.GroupBy(static one => one.Guild))
            foreach (var hero in HeroesIn(meeting))
                if (taken.Count() == 1) Notices.Send(hero, "League_Kettle", taken.Key, taken.First().Kettle);
                else Notices.Send(hero, "League_Kettles", taken.Key, $"{taken.Count()}");
        war.TakenKettles.Clear();
    }

    void Pick(Instance meeting, Battle war, FieldItem find, PickUp by)
    {
        war.Finds.Remove(find);
        SendToAll(meeting, new H0407_tagNPCDisappear { NPCID = [find.ID] });
        if (war.Scores.TryGetValue(by.Who, out var score)) { score.Finds++; Count(war, score, ForFind); }
        var cup = war[by.Side];
        if (find.Npc == HoneyJar) cup.Honey++;
        else if (find.Npc == Spoon) cup.Stirs = Clocks.ExactReal + StirsFor;
        else (cup.Tea, cup.Found) = (cup.Tea + GingerTea, cup.Found + GingerTea);
    }

    static void Count(Battle war, Score score, int points) => score.Points += points;

    /// <summary>Adds the points of held kettles to both sides, and score to players who stay near a kettle of their side.</summary>
    void Boil(Battle war, double now)
    {
        if (war.Counts == 0) war.Counts = now;
        double passed = now - war.Counts;
        if (passed < 0.2) return;
        bool keeps = (int)(now / KeepsFor) != (int)(war.Counts / KeepsFor);
        war.Counts = now;
        foreach (var kettle in war.Kettles.Where(static one => one.Side > 0))
        {
            var cup = war[kettle.Side];
            cup.Tea += passed * Boils * kettle.Rate * (now < cup.Stirs ? 1 + Stirred : 1);
        }
        if (!keeps) return;
        foreach (var score in war.Scores.Values)
            if (WhereIs(score.ID) is { } at && war.Kettles.Exists(one => one.Side == score.Side && one.At.DistanceTo(at) <= Near)) Count(war, score, ForKeeping);
    }

    /// <summary>Adds a pickup at a random free place from time to time.</summary>
    void Drop(Instance meeting, Battle war, double now)
    {
        if (now < war.NextFind) return;
        war.NextFind = now + FindEvery;
        int[] free = [.. Enumerable.Range(0, Rules.crystalPosList.Count).Where(spot => !war.Finds.Exists(one => one.Spot == spot))];
        if (free.Length == 0) return;
        int spot = free[Chance.Int(0, free.Length)], kind = ((int[])[HoneyJar, Spoon, Ginger])[Chance.Int(0, 3)];
        var at = Rules.crystalPosList[spot] * Features.SimulatedFighters.Stride;
        war.Finds.Add(new(kind, new((ushort)Map, at.X, at.Y) { InstanceId = meeting.InstanceId }, spot));
        foreach (var hero in HeroesIn(meeting)) Show(hero, war.Finds[^1]);
        SendMission(meeting);
    }

    /// <summary>
    /// Where a simulated fighter goes: to a kettle or pickup that his side wants and that few others are going to. If there is none, he stays
    /// near a kettle of his side.
    /// </summary>
    Place? ErrandOf(Instance meeting, Battle war, SimulatedFighter one)
    {
        double now = Clocks.ExactReal;
        if (meeting.Over || !meeting.Begun) return null;
        var wanted = war.Errands.GetValueOrDefault(one.ID) is var (kept, until) && now < until && IsWanted(war, one, kept) ? (FieldObject)kept : Choose(war, one);
        if (wanted is null) return null;
        if (!war.Errands.TryGetValue(one.ID, out var errand) || errand.To != wanted) war.Errands[one.ID] = (wanted, now + Chance.Float(10, 20));
        if (one.At.DistanceTo(wanted.At) > Beside + 1) return one.At.MoveTowards(wanted.At, one.At.DistanceTo(wanted.At) - Beside);
        Start(meeting, war, one.ID, one.Side, wanted, one.At);
        return null;
    }

    static bool IsWanted(Battle war, SimulatedFighter one, object thing) => thing is FieldItem find ? war.Finds.Contains(find) : thing is Kettle kettle && kettle.Side != one.Side;

    static FieldObject? Choose(Battle war, SimulatedFighter one)
    {
        const int crowd = 30;
        var things = war.Kettles.Where(kettle => kettle.Side != one.Side).Concat<FieldObject>(war.Finds).ToArray();
        if (things.Length == 0) things = [.. war.Kettles];
        return things.MinBy(thing => thing.At.DistanceTo(one.At) + Chance.Float(0, 20) + crowd * war.Errands.Count(other => other.Key != one.ID && other.Value.To == thing && war.Scores[other.Key].Side == one.Side));
    }

    /// <summary>Counts a kill. The dead fighter respawns after some seconds at his side's camp.</summary>
    void Fell(Instance meeting, Battle war, uint who, uint by)
    {
        if (war.Scores.TryGetValue(by, out var score) && score.ID != who) { score.Felled++; Count(war, score, ForFelled); }
        if (Fighters.Find(who) is { } one) World.RunAfter(BackAfter, () => { if (!meeting.Over && !one.Alive && Fighters.Find(who) is not null) Fighters.Rise(one, Camp(one.Side).RandomNear(4) with { InstanceId = meeting.InstanceId }); });
        else if (World.Heroes.FirstOrDefault(hero => hero.ID == who) is { } fallen) World.RunAfter(BackAfter, () => { if (fallen.InstanceId == meeting.InstanceId) WakeInCamp(fallen); });
    }

    void WakeInCamp(Hero hero)
    {
        if (!World.Get<HeroHealth>().IsDead(hero)) return;
        (hero.X, hero.Y) = (Camp(hero.Side).CellX, Camp(hero.Side).CellY);
        World.Get<HeroHealth>().Revive(hero);
    }

    public override void OnPlayerKilled(Hero hero, Hero other) { if (InstanceOf(hero) is { Over: false } meeting) Fell(meeting, wars[meeting.Key], other.ID, hero.ID); }
}
