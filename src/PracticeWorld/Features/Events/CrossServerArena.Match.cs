namespace PracticeWorld.Features;

// A duel between two players on the cross-server. The first to win two rounds wins the duel; a player who leaves loses it.
sealed partial class CrossServerArena
{
    const int FirstInstanceId = 4_000_000;
    const double ArrivalSeconds = 40, SecondsBeforeRound = 3, SecondsAfterRound = 2, SecondsAfterDuel = 10, ExtraSecondsToLeave = 2;
    /// <summary>How many seconds a duel waits for a player who lost his connection.</summary>
    const double ReconnectSeconds = 15;
    /// <summary>At this disconnect a player loses the duel. Otherwise he could interrupt it without end.</summary>
    const int MaxDisconnects = 5;
    const byte LeftEarly = 1;
    static readonly Place middle = new(MapIds.Duel, 30, 22);

    sealed class Match(int hall, Hero left, Hero right)
    {
        internal readonly int InstanceId = hall;
        internal readonly Hero[] Sides = [left, right];
        internal readonly List<uint> Winners = [];
        internal int Round;
        internal bool IsFighting, Over;
        /// <summary>When the next step of the duel happens.</summary>
        internal double NextStepAt;
        /// <summary>The next step of the duel.</summary>
        internal Action NextStep = static () => { };
        /// <summary>
        /// The step that was due when a player lost his connection, its remaining seconds, and whether a round was running. Null while the duel
        /// runs.
        /// </summary>
        internal (double Seconds, Action Next, bool WasFighting)? Paused;
        internal bool HasWall;
        /// <summary>For each side: how often the player has lost his connection.</summary>
        internal readonly int[] Disconnects = new int[2];
        /// <summary>For each side: whether the player has come back since he last lost his connection.</summary>
        internal readonly bool[] HasArrived = new bool[2];
        /// <summary>
        /// The winner, known from the last blow of the duel on. If a player leaves or loses the connection after that, the result stays the same.
        /// </summary>
        internal Hero? Victor;

        internal bool IsInside(Hero hero) => hero.InstanceId == InstanceId && CrossServer.IsOnCrossServer(hero);
        internal bool IsPresent(Hero hero) => IsInside(hero) && hero.IsInWorld;
        internal Hero GetOpponent(Hero hero) => Sides[0] == hero ? Sides[1] : Sides[0];
    }

    readonly List<Match> matches = [];
    int lastInstanceId = FirstInstanceId;

    /// <summary>The hero's newest duel. An older one may still wait for its winner to leave.</summary>
    Match? FindMatch(Hero hero) => matches.FindLast(one => Array.IndexOf(one.Sides, hero) >= 0);

    /// <summary>True if the hero's duel isn't over. He keeps his place in it for a while if he loses his connection.</summary>
    internal bool CanReconnect(Hero hero) => FindMatch(hero) is { Over: false } match && match.IsInside(hero);

    /// <summary>True before and after a round, when the fighters can't hurt each other.</summary>
    internal bool IsBetweenRounds(Hero hero) => FindMatch(hero) is { IsFighting: false };

    static Place GetStartPosition(Match match, Hero hero)
    {
        var offset = DuelRules.StartOffset * (match.Sides[0] == hero ? -SimulatedFighters.CellsPerUnit : SimulatedFighters.CellsPerUnit);
        return middle with { X = middle.X + offset.X, Y = middle.Y + offset.Z, InstanceId = match.InstanceId };
    }

    void StartMatch(Hero left, Hero right)
    {
        var match = new Match(++lastInstanceId, left, right);
        matches.Add(match);
        SetNextStep(match, ArrivalSeconds, () => Forfeit(match));
        foreach (var hero in match.Sides)
        {
            var other = match.GetOpponent(hero);
            World.Get<CrossServer>().PrepareArrival(hero, GetStartPosition(match, hero));
            hero.Send(new HC001_tagGCCrossRealmPKMatchOK
            {
                RoomID = (ushort)(match.InstanceId % ushort.MaxValue), PlayerName = hero.Name, Number = (byte)(Array.IndexOf(match.Sides, hero) + 1),
                MatchPlayer =
                [
                    new() { PlayerID = other.ID, PlayerName = other.Name, Job = other.Job, LV = other.Level, MaxHP = HeroHealth.MaxHealth(other) },
                ],
            });
        }
    }

    static void SetNextStep(Match match, double seconds, Action next) => (match.NextStepAt, match.NextStep) = (Clocks.ExactReal + seconds, next);

    public override void OnMapEntered(Hero hero)
    {
        if (hero.InstanceId == 0 && hero.Saved<SeasonRecord>() is { LeftEarly: true } record)
        {
            record.LeftEarly = false;
            Notices.Send(hero, "Duel_LeftEarly");
        }
        if (FindMatch(hero) is not { Over: false } match || !match.IsInside(hero)) return;
        match.HasArrived[Array.IndexOf(match.Sides, hero)] = true;
        if (match.Paused is not null) Resume(match, hero);
        if (match.Round > 0) return;
        HeroHealth.Heal(hero, HeroHealth.MaxHealth(hero));
        if (!match.IsPresent(match.GetOpponent(hero)))
        {
            hero.SendCountdown(DungeonCoolDownType.WaitPlayer, match.NextStepAt - Clocks.ExactReal);
            return;
        }
        match.Round = 1;
        SetWall(match, isUp: true);
        SendCountdownToBoth(match, DungeonCoolDownType.WaitStart, SecondsBeforeRound);
        SetNextStep(match, SecondsBeforeRound, () => BeginRound(match));
    }

    /// <summary>Stops the duel when a player loses his connection. He loses the duel if he isn't back in time.</summary>
    void Pause(Match match)
    {
        match.Paused = (match.NextStepAt - Clocks.ExactReal, match.NextStep, match.IsFighting);
        match.IsFighting = false;
        foreach (var hero in match.Sides) if (match.IsPresent(hero)) hero.SendCountdown(DungeonCoolDownType.PlayerLeave, ReconnectSeconds);
        SetNextStep(match, ReconnectSeconds, () => ForfeitDisconnected(match));
    }

    /// <summary>Counts the players who have just lost their connection. Returns those for whom that was once too often.</summary>
    static Hero[] CountDisconnects(Match match) => [.. match.Sides.Where((hero, side) =>
    {
        if (!match.HasArrived[side] || match.IsPresent(hero)) return false;
        match.HasArrived[side] = false;
        return ++match.Disconnects[side] >= MaxDisconnects;
    })];

    /// <summary>Ends the duel without the players who have no connection.</summary>
    /// <param name="winner">Null for the one who is there.</param>
    void ForfeitDisconnected(Match match, Hero? winner = null)
    {
        foreach (var hero in match.Sides) if (!match.IsPresent(hero)) World.Get<CrossServer>().SendHome(hero);
        Forfeit(match, winner);
    }

    void Resume(Match match, Hero returned)
    {
        if (match.Paused is not var (seconds, next, wasFighting)) return;
        if (!match.IsPresent(match.GetOpponent(returned)))
        {
            returned.SendCountdown(DungeonCoolDownType.PlayerLeave, match.NextStepAt - Clocks.ExactReal);
            return;
        }
        (match.Paused, match.IsFighting) = (null, wasFighting);
        SendCountdownToBoth(match, DungeonCoolDownType.PlayerLeave, 0);
        seconds = match.HasWall ? SecondsBeforeRound : Math.Max(seconds, SecondsAfterRound);
        // The returned player's client needs the countdown and the wall that separates the fighters before a round.
        if (match.HasWall) SetWall(match, isUp: true);
        if (match.HasWall || wasFighting)
            SendCountdownToBoth(match, wasFighting ? DungeonCoolDownType.FightStart : DungeonCoolDownType.WaitStart, seconds);
        foreach (var hero in match.Sides) hero.SendMission(CreateMission(match, 0, hasBegun: wasFighting, returned));
        SetNextStep(match, seconds, next);
    }

    void BeginRound(Match match)
    {
        SetWall(match, isUp: false);
        match.IsFighting = true;
        SendCountdownToBoth(match, DungeonCoolDownType.FightStart, DuelRules.MaxRoundSeconds);
        SendMission(match, secondsToRound: 0, hasBegun: true);
        SetNextStep(match, DuelRules.MaxRoundSeconds, () => EndRound(match, match.Sides.MaxBy(GetHealthShare)!));
    }

    float GetHealthShare(Hero hero) => HeroHealth.GetHealth(hero) / (float)Math.Max(1, HeroHealth.GetAttributes(hero)[HeroAttributes.Health]);

    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        if (activity == HeroActivity.Died && FindMatch(hero) is { IsFighting: true } match) EndRound(match, match.GetOpponent(hero));
    }

    void EndRound(Match match, Hero winner)
    {
        match.IsFighting = false;
        bool isDecided = match.Winners.Count(id => id == winner.ID) + 1 >= DuelRules.RoundsToWin || match.Round >= DuelRules.MaxRounds;
        if (isDecided) match.Victor = winner;
        SetNextStep(match, SecondsAfterRound, () =>
        {
            match.Winners.Add(winner.ID);
            foreach (var hero in match.Sides) Restore(match, hero);
            SendMission(match, isDecided ? 0 : SecondsBeforeRound, hasBegun: false);
            if (isDecided) { EndMatch(match, winner, isEarly: false); return; }
            match.Round++;
            SetWall(match, isUp: true);
            SetNextStep(match, SecondsBeforeRound, () => BeginRound(match));
        });
    }

    void Restore(Match match, Hero hero)
    {
        var position = GetStartPosition(match, hero);
        if (HeroHealth.IsDead(hero)) HeroHealth.Revive(hero);
        HeroHealth.Heal(hero, HeroHealth.MaxHealth(hero));
        World.Get<Login>().Travel(hero, position);
    }

    void EndMatch(Match match, Hero winner, bool isEarly)
    {
        (match.Over, match.IsFighting) = (true, false);
        foreach (var hero in match.Sides)
        {
            var result = CreateResult(hero, CountMatch(hero, hero == winner));
            (result.OverType, result.WinnerID, result.TagName) = (isEarly ? LeftEarly : (byte)0, winner.ID, match.GetOpponent(hero).Name);
            (result.RoundCount, result.RoundWinnerID) = ((byte)match.Winners.Count, [.. match.Winners]);
            if (!match.IsInside(hero))
            {
                hero.Saved<SeasonRecord>().LeftEarly = isEarly && hero != winner;
                continue;
            }
            if (HeroHealth.IsDead(hero)) HeroHealth.Revive(hero);
            hero.SendCountdown(DungeonCoolDownType.LeaveMap, SecondsAfterDuel);
            hero.Send(result);
        }
        // The clients leave by themselves after the countdown; this is for those that don't.
        SetNextStep(match, SecondsAfterDuel + ExtraSecondsToLeave, () =>
        {
            matches.Remove(match);
            foreach (var hero in match.Sides) if (match.IsInside(hero)) World.Get<CrossServer>().SendHome(hero);
        });
    }

    /// <summary>Ends the duel because a player didn't come or has left.</summary>
    void Forfeit(Match match, Hero? winner = null)
    {
        if (match.Victor is { } victor)
        {
            match.Winners.Add(victor.ID);
            EndMatch(match, victor, isEarly: false);
            return;
        }
        if ((winner ?? Array.Find(match.Sides, match.IsPresent)) is { } remaining) { EndMatch(match, remaining, isEarly: true); return; }
        matches.Remove(match);
        foreach (var hero in match.Sides) if (match.IsInside(hero)) World.Get<CrossServer>().SendHome(hero);
    }

    void UpdateMatch(Match match, double now)
    {
        if (match is { Over: false, Round: > 0 } && CountDisconnects(match) is { Length: > 0 } losers)
            ForfeitDisconnected(match, losers is [var loser] ? match.GetOpponent(loser) : null);
        else if (!match.Over && Array.Exists(match.Sides, hero => !match.IsInside(hero))) Forfeit(match);
        else if (match is { Over: false, Round: > 0, Paused: null } && !Array.TrueForAll(match.Sides, match.IsPresent)) Pause(match);
        else if (now >= match.NextStepAt) match.NextStep();
    }

    static void SendCountdownToBoth(Match match, DungeonCoolDownType type, double seconds)
    {
        foreach (var hero in match.Sides) hero.SendCountdown(type, seconds);
    }

    static void SendMission(Match match, double secondsToRound, bool hasBegun)
    {
        foreach (var hero in match.Sides) hero.SendMission(CreateMission(match, secondsToRound, hasBegun));
    }

    /// <param name="returned">The player who has just reconnected, or null.</param>
    static Dictionary<string, object> CreateMission(Match match, double secondsToRound, bool hasBegun, Hero? returned = null) => new()
    {
        ["roundNum"] = match.Round, ["roundWinerIDList"] = match.Winners, ["prepareTime"] = (int)(secondsToRound * 1000),
            ["isStart"] = hasBegun ? 1 : 0,
        ["PlayerEnterMap"] = returned?.ID ?? 0,
    };

    static void SetWall(Match match, bool isUp)
    {
        match.HasWall = isUp;
        int[][] walls = RecordReading.TryParse(ServerTables<FuncConfigConfig>.Get("CrossRealmPKFB")?.Numerical2)?.ToObject<int[][]>() ?? [];
        foreach (var hero in match.Sides) hero.Send(new HA713_tagMCDynamicBarrierState
        {
            State = (byte)(isUp ? 1 : 0),
            BarrierList = [.. walls.Select(static one => new HA713_tagMCDynamicBarrierState.tagBarrier
            {
                APosX = (ushort)one[0], APosY = (ushort)one[1], BPosX = (ushort)one[2], BPosY = (ushort)one[3], Angle = (ushort)one[4],
            })],
        });
    }
}
