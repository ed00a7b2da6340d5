using Newtonsoft.Json.Linq;
using Vexal.UI;

namespace PracticeWorld.Features;

// Duels of the heaven battle. The winner stays for the next opponent. Two players of different sides who are both waiting fight each other.
sealed partial class HeavenBattle
{
    const int FirstInstanceId = 7_000_000;
    const double SecondsBeforeDuel = 3, SecondsAfterDuel = 4, SecondsAfterEnd = 20, MaxDuelSeconds = 90;
    /// <summary>Wins until opponents of the next class come.</summary>
    const int WinsPerClass = 2;
    /// <summary>The share of his health that a winner gets back.</summary>
    const float HealShare = 0.2f;
    /// <summary>Damage of bots to the hero, as a multiple of their usual damage. Most heroes of their level win 2 to 12 duels in a row.</summary>
    const float BotDamageFactor = 2.5f;
    /// <summary>In server cells: distance of an opponent's start from the middle, and the radius of the arena.</summary>
    const float StartDistance = 8, ArenaRadius = 18;

    /// <summary>A hero in the arena, and his current opponent.</summary>
    sealed class Match(HeavenBattle battle, Hero hero, int hall, byte side) : IBattlefield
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
        public Place LimitToField(Place goal) => (ArenaCentre with { InstanceId = InstanceId }).MoveTowards(goal, ArenaRadius);
        public bool IsOpen => Clocks.ExactReal >= BeginsAt;
        public bool IsBusy(SimulatedFighter fighter) => !IsOpen;
        public float GetDamageFactor(byte side) => side == Side ? 1 : BotDamageFactor;
        public void OnKilled(uint fighterId, uint killerId)
        {
            if (fighterId == Hero.ID)
                battle.LoseDuel(this, NpcOpponent?.Name ?? "", 0);
            else if (NpcOpponent?.ID == fighterId) battle.WinDuel(this, NpcOpponent.Name, 0);
        }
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
        if (request.MapID != MapIds.HeavenBattle || World.Get<HeroHealth>().IsDead(hero)) return;
        if (hero.InstanceId != 0) { Notices.Send(hero, Dungeons.InDungeon); return; }
        if (BattleEnd is null || !Functions.IsOpen(hero, FuncIds.HeavenBattle)) { Notices.Send(hero, "OutofActivityTime"); return; }
        if (!World.Get<Dungeons>().TryPayVisits(hero, MapIds.HeavenBattle, 0, 1)) { Notices.Send(hero, Dungeons.NoVisitsLeft); return; }
        hero.SavedToday<PaidVisit>().IsUndecided = true;
        byte side = GetOrAssignSide(hero);
        var sideCounts = hero.Saved<SideCounts>();
        if (side == Left) sideCounts.Left++; else sideCounts.Right++;
        World.ReportActivity(hero, HeroActivity.FoughtForBothSides, Math.Min(sideCounts.Left, sideCounts.Right));
        hero.JoinSide(side);
        matches.Add(new(this, hero, ++lastInstanceId, side));
        World.Get<Dungeons>().Enter(hero, Place.SpawnPoint(MapIds.HeavenBattle) with { InstanceId = lastInstanceId });
    }

    public override void OnMapEntered(Hero hero)
    {
        if (GetMatch(hero) is not { } match) return;
        if (hero.InstanceId != match.InstanceId) { RemoveMatch(match); return; }
        match.NextOpponentAt = Clocks.ExactReal + 1;
        SendState(match);
    }

    public override void OnDisconnected(Hero hero)
    {
        if (GetMatch(hero) is not { } match) return;
        if (!match.Over && match.OpponentMatch is { } other) WinDuel(other, hero.Name, match.Wins);
        if (match is { Over: false, Wins: 0 }) World.Get<Dungeons>().RefundLostVisit(hero, MapIds.HeavenBattle);
        RemoveMatch(match);
        Dungeons.ReturnOffline(hero);
        hero.JoinSide(0);
    }

    /// <summary>From now on a killed game doesn't give the hero his visit back.</summary>
    static void SettleVisit(Hero hero) => hero.SavedToday<PaidVisit>().IsUndecided = false;

    /// <summary>If the game was killed before the hero's first duel was decided, this is a lost connection for him.</summary>
    void RefundVisitOfKilledGame(Hero hero)
    {
        if (!hero.SavedToday<PaidVisit>().IsUndecided || GetMatch(hero) is not null) return;
        SettleVisit(hero);
        World.Get<Dungeons>().RefundLostVisit(hero, MapIds.HeavenBattle);
    }

    void Answer(Hero hero, C0310_tagCExitFB exit) { if (GetMatch(hero) is { } match) LeaveArena(match); }

    void LeaveArena(Match match)
    {
        if (!match.Over && match.OpponentMatch is { } other) WinDuel(other, match.Hero.Name, match.Wins);
        RemoveMatch(match);
        World.Get<Dungeons>().ReturnHero(match.Hero);
    }

    void RemoveMatch(Match match)
    {
        matches.Remove(match);
        SettleVisit(match.Hero);
        if (matches.Exists(other => other.InstanceId == match.InstanceId)) return;
        Fighters.Clear(match.InstanceId);
        World.Get<Monsters>().Clear(match.InstanceId);
    }

    void UpdateMatches()
    {
        double now = Clocks.ExactReal;
        foreach (var match in matches.ToArray())
        {
            if (!match.Hero.IsInWorld || match.Hero.InstanceId != match.InstanceId) continue;
            if (match.Over) { if (now >= match.LeavesAt) LeaveArena(match); }
            else if (World.Get<HeroHealth>().IsDead(match.Hero)) LoseDuel(match, match.NpcOpponent?.Name ?? match.OpponentMatch?.Hero.Name
                ?? "", match.OpponentMatch?.Wins ?? 0);
            else if (match.NpcOpponent is null && match.OpponentMatch is null)
            {
                if (match.NextOpponentAt > 0 && now >= match.NextOpponentAt) StartDuel(match, now);
            }
            else if (now >= match.EndsAt) DecideByHealth(match);
        }
    }

    /// <summary>
    /// Decides a duel whose time is over: the fighter with the smaller share of health left has lost. With equal shares the duel ends without
    /// points.
    /// </summary>
    void DecideByHealth(Match match)
    {
        float ownShare = GetHealthShare(match.Hero);
        if (match.OpponentMatch is { } other)
        {
            float otherShare = GetHealthShare(other.Hero);
            if (ownShare < otherShare) LoseDuel(match, other.Hero.Name, other.Wins);
            else if (ownShare > otherShare) LoseDuel(other, match.Hero.Name, match.Wins);
            else
            {
                EndMatch(match);
                EndMatch(other);
            }
        }
        else if (match.NpcOpponent is { } opponent)
        {
            if (ownShare < opponent.HealthShare) LoseDuel(match, opponent.Name, 0);
            else if (ownShare == opponent.HealthShare) EndMatch(match);
            else
            {
                WinDuel(match, opponent.Name, 0);
                Fighters.Remove(opponent);
            }
        }
    }

    float GetHealthShare(Hero hero)
    {
        var health = World.Get<HeroHealth>();
        uint maxHealth = health.MaxHealth(hero);
        return (float)Math.Min(health.GetHealth(hero), maxHealth) / maxHealth;
    }

    /// <summary>Chooses an opponent: another waiting player if there is one, else a simulated duellist.</summary>
    void StartDuel(Match match, double now)
    {
        if (matches.Find(other => other != match && other is { Over: false, NpcOpponent: null, OpponentMatch: null, NextOpponentAt: > 0 }
            && other.Side != match.Side && other.Hero.IsInWorld) is { } hero) StartPlayerDuel(match, hero);
        else AddNpcOpponent(match);
        foreach (var duel in (Match?[])[match, match.OpponentMatch])
        {
            if (duel is null) continue;
            (duel.BeginsAt, duel.EndsAt) = (now + SecondsBeforeDuel, now + SecondsBeforeDuel + MaxDuelSeconds);
            World.Get<HeroHealth>().AddShield(duel.Hero, 0, 1, SecondsBeforeDuel);
            duel.Hero.SendCountdown(DungeonCoolDownType.WaitStart, SecondsBeforeDuel);
            SendState(duel);
        }
        World.RunAfter(SecondsBeforeDuel,
            () => { foreach (var duel in matches.Where(one => one.InstanceId == match.InstanceId
            && !one.Over)) duel.Hero.SendCountdown(DungeonCoolDownType.FightStart, MaxDuelSeconds); });
    }

    /// <summary>Moves the second hero into the first one's instance, opposite him.</summary>
    void StartPlayerDuel(Match match, Match other)
    {
        (match.OpponentMatch, other.OpponentMatch) = (other, match);
        World.Get<NearbyPlayers>().OnDisconnected(other.Hero);
        (other.InstanceId, other.Hero.InstanceId) = (match.InstanceId, match.InstanceId);
        World.Get<Login>().Travel(other.Hero, GetOppositePlace(Place.Of(match.Hero)));
    }

    /// <summary>Opponents get better with each win. The same one never comes twice in a row.</summary>
    void AddNpcOpponent(Match match)
    {
        var hero = match.Hero;
        if (DuellistConfig.Choose(ServerTables<DuellistConfig>.All.Where(static one => one.Job > 0), match.Wins / WinsPerClass,
            one => one.Npc == match.LastOpponentNpc) is not { } style) return;
        int[] npcIds = RecordReading.TryParse(ServerTables<FuncConfigConfig>.Get("XMZZRobot")?.Numerical1)?.ToObject<int[]>() ?? [];
        match.LastOpponentNpc = style.Npc;
        // The arena shows the same duellists, with the same level.
        var (name, level) = ServerTables<NPCConfig>.Get(style.Npc) is { } row ? (row.charName, (ushort)row.NPCLV) : ("", hero.Level);
        match.NpcOpponent = new(Features.SimulatedFighters.NextId, name, (byte)style.Job, level, (byte)(match.Side == Left ? Right : Left), style,
            match) { NpcId = style.Npc };
        var appearance = new JObject { ["Job"] = style.Job, ["LV"] = level, ["Name"] = name, ["MaxHP"] = 1 };
        hero.Send(new HAC04_tagGCXMZZFightInfo { PlayerID = (uint)Array.IndexOf(npcIds, style.Npc),
            PropData = appearance.ToString(Newtonsoft.Json.Formatting.None), ItemData = "" });
        Fighters.AddFighter(match.NpcOpponent, GetOppositePlace(Place.Of(hero)), FighterStrength.Calculate(World.Get<HeroHealth>(), hero));
        Notices.Send(hero, $"Duel_Hello_{style.Npc}");
    }

    /// <summary>The place on the other side of the middle.</summary>
    static Place GetOppositePlace(Place hero) => ArenaCentre with { InstanceId = hero.InstanceId } is var middle && hero.DistanceTo(middle) > 1
        ? hero.MoveThrough(middle, hero.DistanceTo(middle) + StartDistance) : middle with { X = middle.X + StartDistance };

    /// <summary>The winner is healed a little, stays, and meets the next opponent.</summary>
    void WinDuel(Match match, string loser, int endedWinStreak)
    {
        if (match.Over) return;
        const int expPerWin = 900;
        if (match.NpcOpponent is { } opponent)
        {
            Notices.Send(match.Hero, $"Duel_Lost_{opponent.Style.Npc}");
            World.RunAfter(SecondsAfterDuel - 1, () => Fighters.Remove(opponent));
        }
        SettleVisit(match.Hero);
        match.Score += HeavenBattleRules.GetPoints(match.Wins);
        CountWin(match.Hero, loser, match.Wins++, endedWinStreak);
        uint exp = (uint)(expPerWin * (match.Hero.Level + 5) / 20);
        match.Exp += exp;
        World.Get<Experience>().AddExp(match.Hero, exp);
        (match.NpcOpponent, match.OpponentMatch, match.NextOpponentAt) = (null, null, Clocks.ExactReal + SecondsAfterDuel);
        World.Get<HeroHealth>().Heal(match.Hero, (uint)(World.Get<HeroHealth>().GetAttributes(match.Hero)[HeroAttributes.Health] * HealShare));
        SendState(match);
    }

    void LoseDuel(Match match, string winner, int winnersStreak)
    {
        if (match.Over) return;
        if (match.NpcOpponent is { } opponent) Notices.Send(match.Hero, $"Duel_Won_{opponent.Style.Npc}");
        World.ReportActivity(match.Hero, HeroActivity.LostBattleDuel);
        if (match.OpponentMatch is { } other) WinDuel(other, match.Hero.Name, match.Wins);
        else if (winner != "") CountDuel((byte)(match.Side == Left ? Right : Left), winner, match.Hero.Name, winnersStreak, match.Wins);
        EndMatch(match);
    }

    public override void OnPlayerKilled(Hero hero, Hero other)
    {
        if (GetMatch(other) is { Over: false, OpponentMatch: not null } match) LoseDuel(match, hero.Name, match.OpponentMatch!.Wins);
    }

    void EndMatch(Match match)
    {
        SettleVisit(match.Hero);
        LeaveOpponent(match);
        (match.LeavesAt, match.OpponentMatch, match.NpcOpponent) = (Clocks.ExactReal + SecondsAfterEnd, null, null);
        Fighters.Clear(match.InstanceId);
        match.Hero.SendCountdown(DungeonCoolDownType.LeaveMap, SecondsAfterEnd);
        match.Hero.SendResult(new()
        {
            ["dataMapID"] = MapIds.HeavenBattle, ["lineID"] = 0, ["isPass"] = match.Wins > 0
                ? 1 : 0, ["conWinCnt"] = match.Wins, ["score"] = match.Score,
            ["costTime"] = (int)((Clocks.ExactReal - match.StartedAt) * 1000), ["exp"] = (int)match.Exp,
        });
    }

    /// <summary>
    /// The hero stays in the arena for some seconds. If he has survived a duel with another player, he gets a copy of the arena for himself, so
    /// that the two don't go on fighting.
    /// </summary>
    void LeaveOpponent(Match match)
    {
        if (World.Get<HeroHealth>().IsDead(match.Hero) || !matches.Exists(other => other != match && other.InstanceId == match.InstanceId)) return;
        World.Get<NearbyPlayers>().Separate(match.Hero);
        match.InstanceId = match.Hero.InstanceId = ++lastInstanceId;
    }

    /// <summary>The battle is over: everybody who is still in the arena leaves as a winner.</summary>
    void EndAllMatches() { foreach (var match in matches.Where(static one => !one.Over).ToArray()) EndMatch(match); }

    void SendState(Match match)
    {
        SendState(match.Hero);
        match.Hero.SendMission(new() { ["lineID"] = 0, ["step"] = match.Wins > 0 ? 2 : 1, ["winCnt"] = match.Wins });
    }
}
