using Newtonsoft.Json.Linq;
using Vexal.UI;

namespace PracticeWorld.Features;

// Duels of the heaven battle. The winner stays for the next opponent. Two players of different sides who are both waiting fight each other.
sealed partial class HeavenBattle
{
    const int FirstInstanceId = 7_000_000;
    const double SecondsBeforeDuel = 3, SecondsAfterDuel = 4, SecondsAfterEnd = 20, MaxDuelSeconds = 90;
    /// <summary>Wins until opponents of the next class come, and the share of his health that a winner gets back.</summary>
    const int WinsPerClass = 2;
    const float HealShare = 0.2f;
    /// <summary>In server cells: distance of an opponent's start from the middle, and the radius of the arena.</summary>
    const float StartDistance = 8, Wide = 18;

    /// <summary>A hero in the arena, and his current opponent.</summary>
    sealed class Match(HeavenBattle banks, Hero hero, int hall, byte side) : IBattlefield
    {
        internal readonly Hero Hero = hero;
        internal int InstanceId = hall;
        internal readonly byte Side = side;
        internal readonly double StartedAt = Clocks.ExactReal;
        internal int Wins;
        internal uint Exp;
        internal int Score;
        internal SimulatedFighter? NpcOpponent;
        /// <summary>The match of the opponent if he is a player, else null.</summary>
        internal Match? OpponentMatch;
        /// <summary>When the next opponent comes, when the duel begins, when it ends without a winner, and when the hero is sent home.</summary>
        internal double NextOpponentAt, BeginsAt, EndsAt, LeavesAt;
        internal int LastOpponentNpc;
        internal bool Over => LeavesAt > 0;

        public Place? GetGoal(SimulatedFighter fighter) => ArenaCentre with { InstanceId = InstanceId };
        public Place LimitToField(Place goal) => (ArenaCentre with { InstanceId = InstanceId }).MoveTowards(goal, Wide);
        public bool IsOpen => Clocks.ExactReal >= BeginsAt;
        public bool IsBusy(SimulatedFighter fighter) => !IsOpen;
        public float GetDamageFactor(byte side) => 1;
        public void OnKilled(uint who, uint by) { if (who == Hero.ID) banks.Lose(this, NpcOpponent?.Name ?? "", 0); else if (NpcOpponent?.ID == who) banks.Win(this, NpcOpponent.Name, 0); }
    }

    static readonly Place ArenaCentre = new(MapIds.HeavenBattle, 30, 22);
    readonly List<Match> matches = [];
    int lastInstanceId = FirstInstanceId;

    // Must run before positions are saved: a disconnected player is moved out of the arena first.
    protected override int Order => -200;

    SimulatedFighters Fighters => World.Get<SimulatedFighters>();
    internal int GetInstanceId(Hero hero) => GetMatch(hero)?.InstanceId ?? 0;
    Match? GetMatch(Hero hero) => matches.Find(one => one.Hero == hero);

    void Answer(Hero hero, C0321_tagCEnterFbGameEvent request)
    {
        if (request.MapID != MapIds.HeavenBattle || hero.InstanceId != 0 || World.Get<HeroHealth>().IsDead(hero)) return;
        if (BattleEnd is null || !Functions.IsOpen(hero, FuncIds.HeavenBattle)) { Notices.Send(hero, "DungeonNoGO"); return; }
        if (!World.Get<Dungeons>().TryPayVisits(hero, MapIds.HeavenBattle, 0, 1)) { Notices.Send(hero, Dungeons.NoVisitsLeft); return; }
        byte side = GetOrAssignSide(hero);
        var loyalty = hero.Saved<SideCounts>();
        if (side == Left) loyalty.Left++; else loyalty.Right++;
        World.ReportActivity(hero, HeroActivity.FoughtForBoth, Math.Min(loyalty.Left, loyalty.Right));
        hero.JoinSide(side);
        matches.Add(new(this, hero, ++lastInstanceId, side));
        World.Get<Dungeons>().Enter(hero, Place.SpawnPoint(MapIds.HeavenBattle) with { InstanceId = lastInstanceId });
    }

    public override void OnMapEntered(Hero hero)
    {
        if (GetMatch(hero) is not { } court) return;
        if (hero.InstanceId != court.InstanceId) { Close(court); return; }
        court.NextOpponentAt = Clocks.ExactReal + 1;
        SendState(court);
    }

    public override void OnDisconnected(Hero hero)
    {
        if (GetMatch(hero) is not { } court) return;
        if (!court.Over && court.OpponentMatch is { } other) Win(other, hero.Name, court.Wins);
        if (court is { Over: false, Wins: 0 }) World.Get<Dungeons>().RefundLostVisit(hero, MapIds.HeavenBattle);
        Close(court);
        Dungeons.ReturnOffline(hero);
        hero.JoinSide(0);
    }

    void Answer(Hero hero, C0310_tagCExitFB exit) { if (GetMatch(hero) is { } court) LeaveArena(court); }

    void LeaveArena(Match court)
    {
        if (!court.Over && court.OpponentMatch is { } other) Win(other, court.Hero.Name, court.Wins);
        Close(court);
        World.Get<Dungeons>().ReturnHero(court.Hero);
    }

    void Close(Match court)
    {
        matches.Remove(court);
        if (matches.Exists(other => other.InstanceId == court.InstanceId)) return;
        Fighters.Clear(court.InstanceId);
        World.Get<Monsters>().Clear(court.InstanceId);
    }

    void UpdateMatches()
    {
        double now = Clocks.ExactReal;
        foreach (var court in matches.ToArray())
        {
            if (!court.Hero.IsInWorld || court.Hero.InstanceId != court.InstanceId) continue;
            if (court.Over) { if (now >= court.LeavesAt) LeaveArena(court); }
            else if (World.Get<HeroHealth>().IsDead(court.Hero)) Lose(court, court.NpcOpponent?.Name ?? court.OpponentMatch?.Hero.Name
                ?? "", court.OpponentMatch?.Wins ?? 0);
            else if (court.NpcOpponent is null && court.OpponentMatch is null) { if (court.NextOpponentAt > 0 && now >= court.NextOpponentAt) StartDuel(court, now); }
            else if (now >= court.EndsAt) DecideByHealth(court);
        }
    }

    /// <summary>
    /// Decides a duel whose time is over: the fighter with the smaller share of health left has lost. With equal shares the duel ends without
    /// points.
    /// </summary>
    void DecideByHealth(Match court)
    {
        float own = GetHealthShare(court.Hero);
        if (court.OpponentMatch is { } other)
        {
            float theirs = GetHealthShare(other.Hero);
            if (own < theirs) Lose(court, other.Hero.Name, other.Wins);
            else if (own > theirs) Lose(other, court.Hero.Name, court.Wins);
            else
            {
                End(court);
                End(other);
            }
        }
        else if (court.NpcOpponent is { } duellist)
        {
            if (own < duellist.HealthShare) Lose(court, duellist.Name, 0);
            else if (own == duellist.HealthShare) End(court);
            else
            {
                Win(court, duellist.Name, 0);
                Fighters.Remove(duellist);
            }
        }
    }

    float GetHealthShare(Hero hero)
    {
        var health = World.Get<HeroHealth>();
        uint most = health.MaxHealth(hero);
        return (float)Math.Min(health.GetHealth(hero), most) / most;
    }

    /// <summary>Chooses an opponent: another waiting player if there is one, else a simulated duellist.</summary>
    void StartDuel(Match court, double now)
    {
        if (matches.Find(other => other != court && other is { Over: false, NpcOpponent: null, OpponentMatch: null, NextOpponentAt: > 0 }
            && other.Side != court.Side && other.Hero.IsInWorld) is { } hero) StartPlayerDuel(court, hero);
        else AddNpcOpponent(court);
        foreach (var match in (Match?[])[court, court.OpponentMatch])
        {
            if (match is null) continue;
            (match.BeginsAt, match.EndsAt) = (now + SecondsBeforeDuel, now + SecondsBeforeDuel + MaxDuelSeconds);
            World.Get<HeroHealth>().Guard(match.Hero, 1, SecondsBeforeDuel);
            match.Hero.SendCountdown(DungeonCoolDownType.WaitStart, SecondsBeforeDuel);
            SendState(match);
        }
        World.RunAfter(SecondsBeforeDuel, () => { foreach (var match in matches.Where(one => one.InstanceId == court.InstanceId && !one.Over)) match.Hero.SendCountdown(DungeonCoolDownType.FightStart, MaxDuelSeconds); });
    }

    /// <summary>Moves the second hero into the first one's instance, opposite him.</summary>
    void StartPlayerDuel(Match court, Match other)
    {
        (court.OpponentMatch, other.OpponentMatch) = (other, court);
        World.Get<NearbyPlayers>().OnDisconnected(other.Hero);
        (other.InstanceId, other.Hero.InstanceId) = (court.InstanceId, court.InstanceId);
        World.Get<Login>().Travel(other.Hero, GetOppositePlace(Place.Of(court.Hero)));
    }

    /// <summary>Opponents get better with each win. The same one never comes twice in a row.</summary>
    void AddNpcOpponent(Match court)
    {
        var hero = court.Hero;
        if (DuellistConfig.Choose(ServerTables<DuellistConfig>.All.Where(static one => one.Job > 0), court.Wins / WinsPerClass,
            one => one.Npc == court.LastOpponentNpc) is not { } manner) return;
        int[] known = RecordReading.TryParse(ServerTables<FuncConfigConfig>.Get("XMZZRobot")?.Numerical1)?.ToObject<int[]>() ?? [];
        court.LastOpponentNpc = manner.Npc;
        court.NpcOpponent = new(Features.SimulatedFighters.NextId, ServerTables<NPCConfig>.Get(manner.Npc)?.charName
            ?? "", (byte)manner.Job, hero.Level, (byte)(court.Side == Left ? Right : Left), manner, court) { NpcId = manner.Npc };
        var looks = new JObject { ["Job"] = manner.Job, ["LV"] = hero.Level, ["Name"] = court.NpcOpponent.Name, ["MaxHP"] = 1 };
        hero.Send(new HAC04_tagGCXMZZFightInfo { PlayerID = (uint)Array.IndexOf(known, manner.Npc),
            PropData = looks.ToString(Newtonsoft.Json.Formatting.None), ItemData = "" });
        Fighters.AddFighter(court.NpcOpponent, GetOppositePlace(Place.Of(hero)), FighterStrength.Calculate(World.Get<HeroHealth>(), hero));
        Notices.Send(hero, $"Duel_Hello_{manner.Npc}");
    }

    /// <summary>The place on the other side of the middle.</summary>
    static Place GetOppositePlace(Place hero) => ArenaCentre with { InstanceId = hero.InstanceId } is var middle && hero.DistanceTo(middle) > 1
        ? hero.MoveThrough(middle, hero.DistanceTo(middle) + StartDistance) : middle with { X = middle.X + StartDistance };

    /// <summary>The winner is healed a little, stays, and meets the next opponent.</summary>
    void Win(Match court, string loser, int endedWinStreak)
    {
        if (court.Over) return;
        const int expOfOne = 900;
        if (court.NpcOpponent is { } foe)
        {
            Notices.Send(court.Hero, $"Duel_Lost_{foe.Style.Npc}");
            World.RunAfter(SecondsAfterDuel - 1, () => Fighters.Remove(foe));
        }
        court.Score += HeavenBattleRules.GetPoints(court.Wins);
        CountWin(court.Hero, loser, court.Wins++, endedWinStreak);
        uint exp = (uint)(expOfOne * (court.Hero.Level + 5) / 20);
        court.Exp += exp;
        World.Get<Experience>().AddExp(court.Hero, exp);
        (court.NpcOpponent, court.OpponentMatch, court.NextOpponentAt) = (null, null, Clocks.ExactReal + SecondsAfterDuel);
        World.Get<HeroHealth>().Heal(court.Hero, (uint)(World.Get<HeroHealth>().GetAttributes(court.Hero)[HeroAttributes.Health] * HealShare));
        SendState(court);
    }

    void Lose(Match court, string winner, int winnersRun)
    {
        if (court.Over) return;
        if (court.NpcOpponent is { } foe) Notices.Send(court.Hero, $"Duel_Won_{foe.Style.Npc}");
        World.ReportActivity(court.Hero, HeroActivity.LostForBank);
        if (court.OpponentMatch is { } other) Win(other, court.Hero.Name, court.Wins);
        else if (winner != "") Score((byte)(court.Side == Left ? Right : Left), winner, court.Hero.Name, winnersRun, court.Wins);
        End(court);
    }

    public override void OnPlayerKilled(Hero hero, Hero other) { if (GetMatch(other) is { Over: false, OpponentMatch: not null } court) Lose(court, hero.Name, court.OpponentMatch!.Wins); }

    void End(Match court)
    {
        LeaveOpponent(court);
        (court.LeavesAt, court.OpponentMatch, court.NpcOpponent) = (Clocks.ExactReal + SecondsAfterEnd, null, null);
        Fighters.Clear(court.InstanceId);
        court.Hero.SendCountdown(DungeonCoolDownType.LeaveMap, SecondsAfterEnd);
        court.Hero.SendResult(new()
        {
            ["dataMapID"] = MapIds.HeavenBattle, ["lineID"] = 0, ["isPass"] = court.Wins > 0 ? 1 : 0, ["conWinCnt"] = court.Wins, ["score"] = court.Score,
            ["costTime"] = (int)((Clocks.ExactReal - court.StartedAt) * 1000), ["exp"] = (int)court.Exp,
        });
    }

    /// <summary>
    /// The hero stays in the arena for some seconds. If he has survived a duel with another player, he gets a copy of the arena for himself, so
    /// that the two don't go on fighting.
    /// </summary>
    void LeaveOpponent(Match court)
    {
        if (World.Get<HeroHealth>().IsDead(court.Hero) || !matches.Exists(other => other != court && other.InstanceId == court.InstanceId)) return;
        World.Get<NearbyPlayers>().Separate(court.Hero);
        court.InstanceId = court.Hero.InstanceId = ++lastInstanceId;
    }

    /// <summary>The battle is over: everybody who is still in the arena leaves as a winner.</summary>
    void EndAllMatches() { foreach (var court in matches.Where(static one => !one.Over).ToArray()) End(court); }

    void SendState(Match court)
    {
        SendState(court.Hero);
        court.Hero.SendMission(new() { ["lineID"] = 0, ["step"] = court.Wins > 0 ? 2 : 1, ["winCnt"] = court.Wins });
    }
}
