namespace PracticeWorld.Features;

// Crystals and pickups on the league field: how players take them, and what they give.
sealed partial class FairyLeagueField
{
    const int AttackPickup = 15011, FasterPointsPickup = 15012, PointsPickup = 15013;
    const int CrystalScore = 30, KillScore = 10, PickupScore = 20, GuardScore = 1, PointsOfPickup = 300;
    const double TakeSeconds = 3, SecondsToFirstPickup = 30, SecondsBetweenPickups = 45, FasterPointsSeconds = 60, SecondsPerGuardScore = 10;
    const float FasterPointsBonus = 0.25f, TakeDistance = 8, NpcTakeDistance = 4, MaxMoveWhileTaking = 2.5f, GuardDistance = 14;
    const byte Collecting = 8, Finished = 0, Interrupted = 8;

    static uint lastObjectId = ObjectIds.LeagueObjects.First;

    abstract class FieldObject(int npc, Place at)
    {
        internal readonly uint ID = ++lastObjectId;
        internal readonly int Npc = npc;
        internal readonly Place Position = at;
    }

    sealed class Crystal(int npc, Place at, float rate) : FieldObject(npc, at)
    {
        internal readonly float Rate = rate;
        internal byte Side;
    }

    sealed class Pickup(int npc, Place at, int positionIndex) : FieldObject(npc, at) { internal readonly int SpotIndex = positionIndex; }

    /// <summary>A player who is taking a crystal or pickup. He is interrupted if he is hurt or moves away.</summary>
    sealed record TakeAttempt(uint PlayerId, byte Side, FieldObject Target, double EndsAt, Place From, uint Health);

    void CreateCrystals(Instance instance, Battle battle)
    {
        var places = ServerTables<mapnpcConfig>.All.Where(static row => row.MapID == MapIds.GuildWar).ToDictionary(static row => row.NPCID);
        foreach (int npc in Rules.fairyLeagueCrystals)
        {
            var at = GAStaticDefine.GetClientPostionFromHex(places[npc].HexPosNPCRefreshAreaChaseArea) * Features.SimulatedFighters.CellsPerUnit;
            battle.Crystals.Add(new(npc, new((ushort)Map, at.X, at.Y) { InstanceId = instance.InstanceId },
                Rules.crystalRateDict.GetValueOrDefault(npc, 1)));
        }
    }

    static void ShowObjects(Hero hero, Battle battle)
    {
        foreach (var target in battle.Crystals.Concat<FieldObject>(battle.Pickups)) Show(hero, target);
    }

    static void Show(Hero hero, FieldObject target) => hero.Send(new H0406_tagNPCAppear
    {
        ObjID = target.ID, NPCID = (uint)target.Npc, NPCHP = 1, MaxHP = 1, CurLV = 1, PosX = target.Position.CellX, PosY = target.Position.CellY,
            Speed = 500,
    });

    void Answer(Hero hero, C0801_tagCNPCTalk talk)
    {
        if (hero.Side == 0 || GetInstance(hero) is not { HasBegun: true, Over: false } instance || World.Get<HeroHealth>().IsDead(hero)) return;
        var battle = battles[instance.Key];
        if (battle.Crystals.Concat<FieldObject>(battle.Pickups).FirstOrDefault(one => one.ID == talk.NPCID) is { } target
            && Place.Of(hero).DistanceTo(target.Position) <= TakeDistance)
            StartTaking(instance, battle, hero.ID, hero.Side, target, Place.Of(hero));
    }

    void StartTaking(Instance instance, Battle battle, uint playerId, byte side, FieldObject target, Place from)
    {
        if (target is Crystal crystal && crystal.Side == side || battle.TakeAttempts.Exists(one => one.PlayerId == playerId)) return;
        battle.TakeAttempts.Add(new(playerId, side, target, Clocks.ExactReal + TakeSeconds, from, GetHealth(playerId)));
        SendToAll(instance, new H0812_tagBeginPrepare { PlayerID = playerId, PrepareState = Collecting, MaxTime = (uint)(TakeSeconds * 1000),
            PrepareID = (uint)target.Npc });
    }

    uint GetHealth(uint playerId) =>
        Fighters.Find(playerId)?.Health
        ?? (World.Heroes.FirstOrDefault(one => one.ID == playerId) is { } hero ? World.Get<HeroHealth>().GetHealth(hero) : 0);
    Place? GetPosition(uint playerId) =>
        Fighters.Find(playerId)?.Position ?? (World.Heroes.FirstOrDefault(one => one.ID == playerId) is { } hero ? Place.Of(hero) : null);

    void UpdateTakeAttempts(Instance instance, Battle battle, double now)
    {
        foreach (var one in battle.TakeAttempts.ToArray())
        {
            bool isInterrupted = GetHealth(one.PlayerId) < one.Health || GetPosition(one.PlayerId) is not { } at
                || at.DistanceTo(one.From) > MaxMoveWhileTaking || one.Target is Pickup pickup && !battle.Pickups.Contains(pickup);
            if (!isInterrupted && now < one.EndsAt) continue;
            battle.TakeAttempts.Remove(one);
            SendToAll(instance, new H0813_tagPrepareEnd { PlayerID = one.PlayerId, Type = isInterrupted ? Interrupted : Finished });
            if (isInterrupted) continue;
            if (one.Target is Crystal crystal) TakeCrystal(instance, battle, crystal, one);
            else TakePickup(instance, battle, (Pickup)one.Target, one);
            SendMission(instance);
        }
    }

    void TakeCrystal(Instance instance, Battle battle, Crystal crystal, TakeAttempt attempt)
    {
        crystal.Side = attempt.Side;
        if (battle.Scores.TryGetValue(attempt.PlayerId, out var score)) { score.Crystals++; AddScore(battle, score, CrystalScore); }
        string guild = attempt.Side == 1 ? battle.Match.FirstName : battle.Match.SecondName,
            name = ServerTables<NPCConfig>.Get(crystal.Npc)?.charName ?? "";
        if (battle.TakenCrystals.Count == 0) battle.NextNoticeAt = Clocks.ExactReal + NoticeDelay;
        battle.TakenCrystals.Add((guild, name));
    }

    const double NoticeDelay = 2.5;

    /// <summary>Crystals that a guild takes at about the same time are announced in one notice.</summary>
    void AnnounceCrystals(Instance instance, Battle battle, double now)
    {
        if (battle.TakenCrystals.Count == 0 || now < battle.NextNoticeAt) return;
        foreach (var taken in battle.TakenCrystals.GroupBy(static one => one.Guild))
            foreach (var hero in GetHeroes(instance))
                if (taken.Count() == 1) Notices.Send(hero, "League_Kettle", taken.Key, taken.First().Crystal);
                else Notices.Send(hero, "League_Kettles", taken.Key, $"{taken.Count()}");
        battle.TakenCrystals.Clear();
    }

    void TakePickup(Instance instance, Battle battle, Pickup pickup, TakeAttempt attempt)
    {
        battle.Pickups.Remove(pickup);
        SendToAll(instance, new H0407_tagNPCDisappear { NPCID = [pickup.ID] });
        if (battle.Scores.TryGetValue(attempt.PlayerId, out var score)) { score.Pickups++; AddScore(battle, score, PickupScore); }
        var guildScore = battle[attempt.Side];
        if (pickup.Npc == AttackPickup) guildScore.AttackBuffLevel++;
        else if (pickup.Npc == FasterPointsPickup) guildScore.FasterPointsUntil = Clocks.ExactReal + FasterPointsSeconds;
        else (guildScore.Points, guildScore.PickupPoints) = (guildScore.Points + PointsOfPickup, guildScore.PickupPoints + PointsOfPickup);
    }

    static void AddScore(Battle battle, Score score, int points) => score.Points += points;

    /// <summary>Adds the points of held crystals to both sides, and score to players who stay near a crystal of their side.</summary>
    void AddCrystalPoints(Battle battle, double now)
    {
        if (battle.LastPointsAt == 0) battle.LastPointsAt = now;
        double passed = now - battle.LastPointsAt;
        if (passed < 0.2) return;
        bool isGuardScoreDue = (int)(now / SecondsPerGuardScore) != (int)(battle.LastPointsAt / SecondsPerGuardScore);
        battle.LastPointsAt = now;
        foreach (var crystal in battle.Crystals.Where(static one => one.Side > 0))
        {
            var guildScore = battle[crystal.Side];
            guildScore.Points += passed * PointsPerCrystal * crystal.Rate * (now < guildScore.FasterPointsUntil ? 1 + FasterPointsBonus : 1);
        }
        if (!isGuardScoreDue) return;
        foreach (var score in battle.Scores.Values)
            if (GetPosition(score.ID) is { } at
                && battle.Crystals.Exists(one => one.Side == score.Side && one.Position.DistanceTo(at) <= GuardDistance))
                AddScore(battle, score, GuardScore);
    }

    /// <summary>Adds a pickup at a random free place from time to time.</summary>
    void AddPickup(Instance instance, Battle battle, double now)
    {
        if (now < battle.NextPickupAt) return;
        battle.NextPickupAt = now + SecondsBetweenPickups;
        int[] freePositions = [.. Enumerable.Range(0, Rules.crystalPosList.Count)
            .Where(spot => !battle.Pickups.Exists(one => one.SpotIndex == spot))];
        if (freePositions.Length == 0) return;
        int spot = freePositions[Chance.Int(0, freePositions.Length)],
            kind = ((int[])[AttackPickup, FasterPointsPickup, PointsPickup])[Chance.Int(0, 3)];
        var at = Rules.crystalPosList[spot] * Features.SimulatedFighters.CellsPerUnit;
        battle.Pickups.Add(new(kind, new((ushort)Map, at.X, at.Y) { InstanceId = instance.InstanceId }, spot));
        foreach (var hero in GetHeroes(instance)) Show(hero, battle.Pickups[^1]);
        SendMission(instance);
    }

    /// <summary>
    /// Where a simulated fighter goes: to a crystal or pickup that his side wants and that few others are going to. If there is none, he stays
    /// near a crystal of his side.
    /// </summary>
    Place? GetNpcGoal(Instance instance, Battle battle, SimulatedFighter fighter)
    {
        double now = Clocks.ExactReal;
        if (instance.Over || !instance.HasBegun) return null;
        var wanted = battle.NpcTargets.GetValueOrDefault(fighter.ID) is var (lastTarget, until) && now < until
            && IsStillWanted(battle, fighter, lastTarget)
            ? (FieldObject)lastTarget : ChooseTarget(battle, fighter);
        if (wanted is null) return null;
        if (!battle.NpcTargets.TryGetValue(fighter.ID, out var currentTarget) || currentTarget.Target != wanted)
            battle.NpcTargets[fighter.ID] = (wanted, now + Chance.Float(10, 20));
        if (fighter.Position.DistanceTo(wanted.Position) > NpcTakeDistance + 1)
            return fighter.Position.MoveTowards(wanted.Position, fighter.Position.DistanceTo(wanted.Position) - NpcTakeDistance);
        StartTaking(instance, battle, fighter.ID, fighter.Side, wanted, fighter.Position);
        return null;
    }

    static bool IsStillWanted(Battle battle, SimulatedFighter fighter, object target) =>
        target is Pickup pickup ? battle.Pickups.Contains(pickup) : target is Crystal crystal && crystal.Side != fighter.Side;

    static FieldObject? ChooseTarget(Battle battle, SimulatedFighter fighter)
    {
        const int distancePerFighter = 30;
        var targets = battle.Crystals.Where(crystal => crystal.Side != fighter.Side).Concat<FieldObject>(battle.Pickups).ToArray();
        if (targets.Length == 0) targets = [.. battle.Crystals];
        return targets.MinBy(target => target.Position.DistanceTo(fighter.Position) + Chance.Float(0, 20)
            + distancePerFighter * battle.NpcTargets.Count(other => other.Key != fighter.ID && other.Value.Target == target
                && battle.Scores[other.Key].Side == fighter.Side));
    }

    void RespawnFighter(Instance instance, SimulatedFighter fighter)
    {
        if (instance.Over || fighter.Alive || Fighters.Find(fighter.ID) is null) return;
        Fighters.Respawn(fighter, GetCampPosition(fighter.Side).RandomNear(4) with { InstanceId = instance.InstanceId });
    }

    /// <summary>Counts a kill. The dead fighter respawns after some seconds at his side's camp.</summary>
    void OnFighterKilled(Instance instance, Battle battle, uint playerId, uint killerId)
    {
        if (battle.Scores.TryGetValue(killerId, out var score) && score.ID != playerId) { score.Kills++; AddScore(battle, score, KillScore); }
        if (Fighters.Find(playerId) is { } fighter) World.RunAfter(RespawnSeconds, () => RespawnFighter(instance, fighter));
        else if (World.Heroes.FirstOrDefault(hero => hero.ID == playerId) is { } deadHero)
            World.RunAfter(RespawnSeconds, () => { if (deadHero.InstanceId == instance.InstanceId) RespawnInCamp(deadHero); });
    }

    void RespawnInCamp(Hero hero)
    {
        if (!World.Get<HeroHealth>().IsDead(hero)) return;
        (hero.X, hero.Y) = (GetCampPosition(hero.Side).CellX, GetCampPosition(hero.Side).CellY);
        World.Get<HeroHealth>().Revive(hero);
    }

    public override void OnPlayerKilled(Hero hero,
        Hero other) { if (GetInstance(hero) is { Over: false } instance) OnFighterKilled(instance, battles[instance.Key], other.ID, hero.ID); }
}
