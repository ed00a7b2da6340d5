namespace PracticeWorld.Features;

// Kettles and pickups on the league field: how players take them, and what they give.
sealed partial class FairyLeagueField
{
    const int AttackPickup = 15011, FasterPointsPickup = 15012, PointsPickup = 15013;
    const int KettleScore = 30, KillScore = 10, PickupScore = 20, GuardScore = 1, PointsOfPickup = 300;
    const double TakeSeconds = 3, SecondsToFirstPickup = 30, SecondsBetweenPickups = 45, FasterPointsSeconds = 60, SecondsPerGuardScore = 10;
    const float FasterPointsBonus = 0.25f, Reach = 8, NpcTakeDistance = 4, MaxMoveWhileTaking = 2.5f, GuardDistance = 14;
    const byte Collecting = 8, Finished = 0, Interrupted = 8;

    static uint lastObjectId = ObjectIds.LeagueObjects.First;

    abstract class FieldObject(int npc, Place at)
    {
        internal readonly uint ID = ++lastObjectId;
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
    sealed record PickUp(uint PlayerId, byte Side, FieldObject Target, double EndsAt, Place From, uint Health);

    void CreateKettles(Instance instance, Battle war)
    {
        var places = ServerTables<mapnpcConfig>.All.Where(static row => row.MapID == MapIds.GuildWar).ToDictionary(static row => row.NPCID);
        foreach (int npc in Rules.fairyLeagueCrystals)
        {
            var at = GAStaticDefine.GetClientPostionFromHex(places[npc].HexPosNPCRefreshAreaChaseArea) * Features.SimulatedFighters.CellsPerUnit;
            war.Kettles.Add(new(npc, new((ushort)Map, at.X, at.Y) { InstanceId = instance.InstanceId },
                Rules.crystalRateDict.GetValueOrDefault(npc, 1)));
        }
    }

    static void ShowObjects(Hero hero, Battle war) { foreach (var thing in war.Kettles.Concat<FieldObject>(war.Pickups)) Show(hero, thing); }

    static void Show(Hero hero, FieldObject thing) => hero.Send(new H0406_tagNPCAppear
    {
        ObjID = thing.ID, NPCID = (uint)thing.Npc, NPCHP = 1, MaxHP = 1, CurLV = 1, PosX = thing.At.CellX, PosY = thing.At.CellY, Speed = 500,
    });

    void Answer(Hero hero, C0801_tagCNPCTalk talk)
    {
        if (hero.Side == 0 || GetInstance(hero) is not { HasBegun: true, Over: false } instance || World.Get<HeroHealth>().IsDead(hero)) return;
        var war = battles[instance.Key];
        if (war.Kettles.Concat<FieldObject>(war.Pickups).FirstOrDefault(one => one.ID == talk.NPCID) is { } thing
            && Place.Of(hero).DistanceTo(thing.At) <= Reach)
            Start(instance, war, hero.ID, hero.Side, thing, Place.Of(hero));
    }

    void Start(Instance instance, Battle war, uint who, byte side, FieldObject thing, Place from)
    {
        if (thing is Kettle kettle && kettle.Side == side || war.PickUps.Exists(one => one.PlayerId == who)) return;
        war.PickUps.Add(new(who, side, thing, Clocks.ExactReal + TakeSeconds, from, GetHealth(who)));
        SendToAll(instance, new H0812_tagBeginPrepare { PlayerID = who, PrepareState = Collecting, MaxTime = (uint)(TakeSeconds * 1000),
            PrepareID = (uint)thing.Npc });
    }

    uint GetHealth(uint who) =>
        Fighters.Find(who)?.Health ?? (World.Heroes.FirstOrDefault(one => one.ID == who) is { } hero ? World.Get<HeroHealth>().GetHealth(hero) : 0);
    Place? GetPosition(uint who) =>
        Fighters.Find(who)?.Position ?? (World.Heroes.FirstOrDefault(one => one.ID == who) is { } hero ? Place.Of(hero) : null);

    void UpdateTakings(Instance instance, Battle war, double now)
    {
        foreach (var one in war.PickUps.ToArray())
        {
            bool disturbed = GetHealth(one.PlayerId) < one.Health || GetPosition(one.PlayerId) is not { } at
                || at.DistanceTo(one.From) > MaxMoveWhileTaking || one.Target is FieldItem find && !war.Pickups.Contains(find);
            if (!disturbed && now < one.EndsAt) continue;
            war.PickUps.Remove(one);
            SendToAll(instance, new H0813_tagPrepareEnd { PlayerID = one.PlayerId, Type = disturbed ? Interrupted : Finished });
            if (disturbed) continue;
            if (one.Target is Kettle kettle) TakeKettle(instance, war, kettle, one); else TakePickup(instance, war, (FieldItem)one.Target, one);
            SendMission(instance);
        }
    }

    void TakeKettle(Instance instance, Battle war, Kettle kettle, PickUp by)
    {
        kettle.Side = by.Side;
        if (war.Scores.TryGetValue(by.PlayerId, out var score)) { score.Kettles++; Count(war, score, KettleScore); }
        string guild = by.Side == 1 ? war.Match.OneName : war.Match.OtherName, name = ServerTables<NPCConfig>.Get(kettle.Npc)?.charName ?? "";
        if (war.TakenKettles.Count == 0) war.NextNoticeAt = Clocks.ExactReal + NoticeDelay;
        war.TakenKettles.Add((guild, name));
    }

    const double NoticeDelay = 2.5;

    /// <summary>Kettles that a guild takes at about the same time are announced in one notice.</summary>
    void AnnounceKettles(Instance instance, Battle war, double now)
    {
        if (war.TakenKettles.Count == 0 || now < war.NextNoticeAt) return;
        foreach (var taken in war.TakenKettles.GroupBy(static one => one.Guild))
            foreach (var hero in GetHeroes(instance))
                if (taken.Count() == 1) Notices.Send(hero, "League_Kettle", taken.Key, taken.First().Kettle);
                else Notices.Send(hero, "League_Kettles", taken.Key, $"{taken.Count()}");
        war.TakenKettles.Clear();
    }

    void TakePickup(Instance instance, Battle war, FieldItem find, PickUp by)
    {
        war.Pickups.Remove(find);
        SendToAll(instance, new H0407_tagNPCDisappear { NPCID = [find.ID] });
        if (war.Scores.TryGetValue(by.PlayerId, out var score)) { score.Pickups++; Count(war, score, PickupScore); }
        var cup = war[by.Side];
        if (find.Npc == AttackPickup) cup.AttackBuffLevel++;
        else if (find.Npc == FasterPointsPickup) cup.FasterPointsUntil = Clocks.ExactReal + FasterPointsSeconds;
        else (cup.Points, cup.PickupPoints) = (cup.Points + PointsOfPickup, cup.PickupPoints + PointsOfPickup);
    }

    static void Count(Battle war, Score score, int points) => score.Points += points;

    /// <summary>Adds the points of held kettles to both sides, and score to players who stay near a kettle of their side.</summary>
    void AddKettlePoints(Battle war, double now)
    {
        if (war.LastPointsAt == 0) war.LastPointsAt = now;
        double passed = now - war.LastPointsAt;
        if (passed < 0.2) return;
        bool keeps = (int)(now / SecondsPerGuardScore) != (int)(war.LastPointsAt / SecondsPerGuardScore);
        war.LastPointsAt = now;
        foreach (var kettle in war.Kettles.Where(static one => one.Side > 0))
        {
            var cup = war[kettle.Side];
            cup.Points += passed * PointsPerKettle * kettle.Rate * (now < cup.FasterPointsUntil ? 1 + FasterPointsBonus : 1);
        }
        if (!keeps) return;
        foreach (var score in war.Scores.Values)
            if (GetPosition(score.ID) is { } at && war.Kettles.Exists(one => one.Side == score.Side && one.At.DistanceTo(at) <= GuardDistance))
                Count(war, score, GuardScore);
    }

    /// <summary>Adds a pickup at a random free place from time to time.</summary>
    void Drop(Instance instance, Battle war, double now)
    {
        if (now < war.NextPickupAt) return;
        war.NextPickupAt = now + SecondsBetweenPickups;
        int[] free = [.. Enumerable.Range(0, Rules.crystalPosList.Count).Where(spot => !war.Pickups.Exists(one => one.Spot == spot))];
        if (free.Length == 0) return;
        int spot = free[Chance.Int(0, free.Length)], kind = ((int[])[AttackPickup, FasterPointsPickup, PointsPickup])[Chance.Int(0, 3)];
        var at = Rules.crystalPosList[spot] * Features.SimulatedFighters.CellsPerUnit;
        war.Pickups.Add(new(kind, new((ushort)Map, at.X, at.Y) { InstanceId = instance.InstanceId }, spot));
        foreach (var hero in GetHeroes(instance)) Show(hero, war.Pickups[^1]);
        SendMission(instance);
    }

    /// <summary>
    /// Where a simulated fighter goes: to a kettle or pickup that his side wants and that few others are going to. If there is none, he stays
    /// near a kettle of his side.
    /// </summary>
    Place? GetNpcGoal(Instance instance, Battle war, SimulatedFighter fighter)
    {
        double now = Clocks.ExactReal;
        if (instance.Over || !instance.HasBegun) return null;
        var wanted = war.NpcTargets.GetValueOrDefault(fighter.ID) is var (kept, until) && now < until && IsStillWanted(war, fighter, kept)
            ? (FieldObject)kept : ChooseTarget(war, fighter);
        if (wanted is null) return null;
        if (!war.NpcTargets.TryGetValue(fighter.ID, out var errand) || errand.To != wanted)
            war.NpcTargets[fighter.ID] = (wanted, now + Chance.Float(10, 20));
        if (fighter.Position.DistanceTo(wanted.At) > NpcTakeDistance + 1)
            return fighter.Position.MoveTowards(wanted.At, fighter.Position.DistanceTo(wanted.At) - NpcTakeDistance);
        Start(instance, war, fighter.ID, fighter.Side, wanted, fighter.Position);
        return null;
    }

    static bool IsStillWanted(Battle war, SimulatedFighter fighter, object thing) =>
        thing is FieldItem find ? war.Pickups.Contains(find) : thing is Kettle kettle && kettle.Side != fighter.Side;

    static FieldObject? ChooseTarget(Battle war, SimulatedFighter fighter)
    {
        const int crowd = 30;
        var things = war.Kettles.Where(kettle => kettle.Side != fighter.Side).Concat<FieldObject>(war.Pickups).ToArray();
        if (things.Length == 0) things = [.. war.Kettles];
        return things.MinBy(thing => thing.At.DistanceTo(fighter.Position) + Chance.Float(0, 20)
            + crowd * war.NpcTargets.Count(other => other.Key != fighter.ID && other.Value.To == thing
                && war.Scores[other.Key].Side == fighter.Side));
    }

    void RespawnFighter(Instance instance, SimulatedFighter fighter)
    {
        if (instance.Over || fighter.Alive || Fighters.Find(fighter.ID) is null) return;
        Fighters.Respawn(fighter, Camp(fighter.Side).RandomNear(4) with { InstanceId = instance.InstanceId });
    }

    /// <summary>Counts a kill. The dead fighter respawns after some seconds at his side's camp.</summary>
    void OnFighterKilled(Instance instance, Battle war, uint who, uint by)
    {
        if (war.Scores.TryGetValue(by, out var score) && score.ID != who) { score.Kills++; Count(war, score, KillScore); }
        if (Fighters.Find(who) is { } fighter) World.RunAfter(RespawnSeconds, () => RespawnFighter(instance, fighter));
        else if (World.Heroes.FirstOrDefault(hero => hero.ID == who) is { } fallen)
            World.RunAfter(RespawnSeconds, () => { if (fallen.InstanceId == instance.InstanceId) RespawnInCamp(fallen); });
    }

    void RespawnInCamp(Hero hero)
    {
        if (!World.Get<HeroHealth>().IsDead(hero)) return;
        (hero.X, hero.Y) = (Camp(hero.Side).CellX, Camp(hero.Side).CellY);
        World.Get<HeroHealth>().Revive(hero);
    }

    public override void OnPlayerKilled(Hero hero,
        Hero other) { if (GetInstance(hero) is { Over: false } instance) OnFighterKilled(instance, battles[instance.Key], other.ID, hero.ID); }
}
