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
        /// <summary>The next step of the duel, and when it happens.</summary>
        internal double NextStepAt;
        internal Action Next = static () => { };
        /// <summary>
        /// The step that was due when a player lost his connection, its remaining seconds, and whether a round was running. Null while the duel
        /// runs.
        /// </summary>
        internal (double Seconds, Action Next, bool Fights)? Paused;
        internal bool HasWall;
        /// <summary>For each side: how often the player has lost his connection, and whether he has come back since the last time.</summary>
        internal readonly int[] Disconnects = new int[2];
        internal readonly bool[] HasArrived = new bool[2];
        /// <summary>
        /// The winner, known from the last blow of the duel on. If a player leaves or loses the connection after that, the result stays the same.
        /// </summary>
        internal Hero? Victor;

        internal bool Has(Hero hero) => hero.InstanceId == InstanceId && CrossServer.IsOnCrossServer(hero);
        internal bool IsThere(Hero hero) => Has(hero) && hero.IsInWorld;
        internal Hero Other(Hero hero) => Sides[0] == hero ? Sides[1] : Sides[0];
    }

    readonly List<Match> matches = [];
    int lastInstanceId = FirstInstanceId;

    /// <summary>The hero's newest duel. An older one may still wait for its winner to leave.</summary>
    Match? FindMatch(Hero hero) => matches.FindLast(one => Array.IndexOf(one.Sides, hero) >= 0);

    /// <summary>True if the hero's duel isn't over. He keeps his place in it for a while if he loses his connection.</summary>
    internal bool CanReconnect(Hero hero) => FindMatch(hero) is { Over: false } court && court.Has(hero);

    /// <summary>True before and after a round, when the fighters can't hurt each other.</summary>
    internal bool IsBetweenRounds(Hero hero) => FindMatch(hero) is { IsFighting: false };

    static Place GetStartPosition(Match court, Hero hero)
    {
        var offset = DuelRules.StartOffset * (court.Sides[0] == hero ? -SimulatedFighters.CellsPerUnit : SimulatedFighters.CellsPerUnit);
        return middle with { X = middle.X + offset.X, Y = middle.Y + offset.Z, InstanceId = court.InstanceId };
    }

    void StartMatch(Hero left, Hero right)
    {
        var court = new Match(++lastInstanceId, left, right);
        matches.Add(court);
        SetNextStep(court, ArrivalSeconds, () => Forfeit(court));
        foreach (var hero in court.Sides)
        {
            var other = court.Other(hero);
            World.Get<CrossServer>().PrepareArrival(hero, GetStartPosition(court, hero));
            hero.Send(new HC001_tagGCCrossRealmPKMatchOK
            {
                RoomID = (ushort)(court.InstanceId % ushort.MaxValue), PlayerName = hero.Name, Number = (byte)(Array.IndexOf(court.Sides, hero) + 1),
                MatchPlayer =
                [
                    new() { PlayerID = other.ID, PlayerName = other.Name, Job = other.Job, LV = other.Level, MaxHP = HeroHealth.MaxHealth(other) },
                ],
            });
        }
    }

    static void SetNextStep(Match court, double seconds, Action next) => (court.NextStepAt, court.Next) = (Clocks.ExactReal + seconds, next);

    public override void OnMapEntered(Hero hero)
    {
        if (hero.InstanceId == 0 && hero.Saved<SeasonRecord>() is { LeftEarly: true } own)
        {
            own.LeftEarly = false;
            Notices.Send(hero, "Duel_LeftEarly");
        }
        if (FindMatch(hero) is not { } court || !court.Has(hero)) return;
        court.HasArrived[Array.IndexOf(court.Sides, hero)] = true;
        if (court.Paused is not null) Resume(court, hero);
        if (court.Round > 0) return;
        HeroHealth.Heal(hero, HeroHealth.MaxHealth(hero));
        if (!court.IsThere(court.Other(hero))) { hero.SendCountdown(DungeonCoolDownType.WaitPlayer, court.NextStepAt - Clocks.ExactReal); return; }
        court.Round = 1;
        Wall(court, stands: true);
        Tick(court, DungeonCoolDownType.WaitStart, SecondsBeforeRound);
        SetNextStep(court, SecondsBeforeRound, () => Begin(court));
    }

    /// <summary>Stops the duel when a player loses his connection. He loses the duel if he isn't back in time.</summary>
    void Pause(Match court)
    {
        court.Paused = (court.NextStepAt - Clocks.ExactReal, court.Next, court.IsFighting);
        court.IsFighting = false;
        foreach (var hero in court.Sides) if (court.IsThere(hero)) hero.SendCountdown(DungeonCoolDownType.PlayerLeave, ReconnectSeconds);
        SetNextStep(court, ReconnectSeconds, () => ForfeitDisconnected(court));
    }

    /// <summary>Counts the players who have just lost their connection. Returns those for whom that was once too often.</summary>
    static Hero[] CountDisconnects(Match court) => [.. court.Sides.Where((hero, side) =>
    {
        if (!court.HasArrived[side] || court.IsThere(hero)) return false;
        court.HasArrived[side] = false;
        return ++court.Disconnects[side] >= MaxDisconnects;
    })];

    /// <summary>Ends the duel without the players who have no connection.</summary>
    /// <param name="winner">Null for the one who is there.</param>
    void ForfeitDisconnected(Match court, Hero? winner = null)
    {
        foreach (var hero in court.Sides) if (!court.IsThere(hero)) World.Get<CrossServer>().SendHome(hero);
        Forfeit(court, winner);
    }

    void Resume(Match court, Hero returned)
    {
        if (court.Paused is not var (seconds, next, fights)) return;
        if (!court.IsThere(court.Other(returned))) { returned.SendCountdown(DungeonCoolDownType.PlayerLeave, court.NextStepAt - Clocks.ExactReal); return; }
        (court.Paused, court.IsFighting) = (null, fights);
        Tick(court, DungeonCoolDownType.PlayerLeave, 0);
        seconds = court.HasWall ? SecondsBeforeRound : Math.Max(seconds, SecondsAfterRound);
        // The returned player's client needs the countdown and the wall that separates the fighters before a round.
        if (court.HasWall) Wall(court, stands: true);
        if (court.HasWall || fights) Tick(court, fights ? DungeonCoolDownType.FightStart : DungeonCoolDownType.WaitStart, seconds);
        foreach (var hero in court.Sides) hero.SendMission(CreateMission(court, 0, begins: fights, returned));
        SetNextStep(court, seconds, next);
    }

    void Begin(Match court)
    {
        Wall(court, stands: false);
        court.IsFighting = true;
        Tick(court, DungeonCoolDownType.FightStart, DuelRules.MaxRoundSeconds);
        SendMission(court, prepares: 0, begins: true);
        SetNextStep(court, DuelRules.MaxRoundSeconds, () => EndRound(court, court.Sides.MaxBy(GetHealthShare)!));
    }

    float GetHealthShare(Hero hero) => HeroHealth.GetHealth(hero) / (float)Math.Max(1, HeroHealth.GetAttributes(hero)[HeroAttributes.Health]);

    public override void OnActivity(Hero hero, HeroActivity deed, int times, int what)
    {
        if (deed == HeroActivity.FellOver && FindMatch(hero) is { IsFighting: true } court) EndRound(court, court.Other(hero));
    }

    void EndRound(Match court, Hero winner)
    {
        court.IsFighting = false;
        bool over = court.Winners.Count(id => id == winner.ID) + 1 >= DuelRules.RoundsToWin || court.Round >= DuelRules.MaxRounds;
        if (over) court.Victor = winner;
        SetNextStep(court, SecondsAfterRound, () =>
        {
            court.Winners.Add(winner.ID);
            foreach (var hero in court.Sides) Restore(court, hero);
            SendMission(court, over ? 0 : SecondsBeforeRound, begins: false);
            if (over) { End(court, winner, early: false); return; }
            court.Round++;
            Wall(court, stands: true);
            SetNextStep(court, SecondsBeforeRound, () => Begin(court));
        });
    }

    void Restore(Match court, Hero hero)
    {
        var place = GetStartPosition(court, hero);
        if (HeroHealth.IsDead(hero)) HeroHealth.Revive(hero);
        HeroHealth.Heal(hero, HeroHealth.MaxHealth(hero));
        World.Get<Login>().Travel(hero, place);
    }

    void End(Match court, Hero winner, bool early)
    {
        (court.Over, court.IsFighting) = (true, false);
        foreach (var hero in court.Sides)
        {
            var result = Result(hero, Count(hero, hero == winner));
            (result.OverType, result.WinnerID, result.TagName) = (early ? LeftEarly : (byte)0, winner.ID, court.Other(hero).Name);
            (result.RoundCount, result.RoundWinnerID) = ((byte)court.Winners.Count, [.. court.Winners]);
            if (!court.Has(hero))
            {
                hero.Saved<SeasonRecord>().LeftEarly = early && hero != winner;
                continue;
            }
            if (HeroHealth.IsDead(hero)) HeroHealth.Revive(hero);
            hero.SendCountdown(DungeonCoolDownType.LeaveMap, SecondsAfterDuel);
            hero.Send(result);
        }
        // The clients leave by themselves after the countdown; this is for those that don't.
        SetNextStep(court, SecondsAfterDuel + ExtraSecondsToLeave, () =>
        {
            matches.Remove(court);
            foreach (var hero in court.Sides) if (court.Has(hero)) World.Get<CrossServer>().SendHome(hero);
        });
    }

    /// <summary>Ends the duel because a player didn't come or has left.</summary>
    void Forfeit(Match court, Hero? winner = null)
    {
        if (court.Victor is { } victor)
        {
            court.Winners.Add(victor.ID);
            End(court, victor, early: false);
            return;
        }
        if ((winner ?? Array.Find(court.Sides, court.IsThere)) is { } there) { End(court, there, early: true); return; }
        matches.Remove(court);
        foreach (var hero in court.Sides) if (court.Has(hero)) World.Get<CrossServer>().SendHome(hero);
    }

    void UpdateMatch(Match court, double now)
    {
        if (court is { Over: false, Round: > 0 } && CountDisconnects(court) is { Length: > 0 } losers)
            ForfeitDisconnected(court, losers is [var loser] ? court.Other(loser) : null);
        else if (!court.Over && Array.Exists(court.Sides, hero => !court.Has(hero))) Forfeit(court);
        else if (court is { Over: false, Round: > 0, Paused: null } && !Array.TrueForAll(court.Sides, court.IsThere)) Pause(court);
        else if (now >= court.NextStepAt) court.Next();
    }

    static void Tick(Match court, DungeonCoolDownType what, double seconds) { foreach (var hero in court.Sides) hero.SendCountdown(what, seconds); }

    static void SendMission(Match court, double prepares, bool begins)
    {
        foreach (var hero in court.Sides) hero.SendMission(CreateMission(court, prepares, begins));
    }

    /// <param name="returned">The player who has just reconnected, or null.</param>
    static Dictionary<string, object> CreateMission(Match court, double prepares, bool begins, Hero? returned = null) => new()
    {
        ["roundNum"] = court.Round, ["roundWinerIDList"] = court.Winners, ["prepareTime"] = (int)(prepares * 1000), ["isStart"] = begins ? 1 : 0,
        ["PlayerEnterMap"] = returned?.ID ?? 0,
    };

    static void Wall(Match court, bool stands)
    {
        court.HasWall = stands;
        int[][] walls = RecordReading.TryParse(ServerTables<FuncConfigConfig>.Get("CrossRealmPKFB")?.Numerical2)?.ToObject<int[][]>() ?? [];
        foreach (var hero in court.Sides) hero.Send(new HA713_tagMCDynamicBarrierState
        {
            State = (byte)(stands ? 1 : 0),
            BarrierList = [.. walls.Select(static one => new HA713_tagMCDynamicBarrierState.tagBarrier
            {
                APosX = (ushort)one[0], APosY = (ushort)one[1], BPosX = (ushort)one[2], BPosY = (ushort)one[3], Angle = (ushort)one[4],
            })],
        });
    }
}
