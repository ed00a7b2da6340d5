using Newtonsoft.Json.Linq;
using Vexal.UI;

namespace PracticeWorld.Features;

// Duels of the heaven battle. The winner stays for the next opponent. Two players of different sides who are both waiting fight each other.
sealed partial class HeavenBattle
{
    const int FirstHall = 7_000_000;
    const double Prepares = 3, Rests = 4, Stays = 20, Longest = 90;
    /// <summary>Wins until opponents of the next class come, and the share of his health that a winner gets back.</summary>
    const int PerClass = 2;
    const float Mends = 0.2f;
    /// <summary>In server cells: distance of an opponent's start from the middle, and the radius of the arena.</summary>
    const float Off = 8, Wide = 18;

    /// <summary>A hero in the arena, and his current opponent.</summary>
    sealed class Match(HeavenBattle banks, Hero hero, int hall, byte side) : IBattlefield
    {
        internal readonly Hero Hero = hero;
        internal int Hall = hall;
        internal readonly byte Side = side;
        internal readonly double Came = Clocks.ExactReal;
        internal int Won;
        internal uint Exp;
        internal int Score;
        internal SimulatedFighter? Foe;
        /// <summary>The match of the opponent if he is a player, else null.</summary>
        internal Match? Against;
        /// <summary>When the next opponent comes, when the duel begins, when it ends without a winner, and when the hero is sent home.</summary>
        internal double Next, Begins, Ends, Leaves;
        internal int LastFoe;
        internal bool Over => Leaves > 0;

        public Place? Errand(SimulatedFighter one) => Middle with { InstanceId = Hall };
        public Place Within(Place goal) => (Middle with { InstanceId = Hall }).MoveTowards(goal, Wide);
        public bool IsOpen => Clocks.ExactReal >= Begins;
        public bool IsBusy(SimulatedFighter one) => !IsOpen;
        public float WorthOf(byte side) => 1;
        public void Fell(uint who, uint by) { if (who == Hero.ID) banks.Lose(this, Foe?.Name ?? "", 0); else if (Foe?.ID == who) banks.Win(this, Foe.Name, 0); }
    }

    static readonly Place Middle = new(MapIds.HeavenBattle, 30, 22);
    readonly List<Match> courts = [];
    int lastHall = FirstHall;

    // Must run before positions are saved: a disconnected player is moved out of the arena first.
    protected override int Order => -200;

    SimulatedFighters Fighters => World.Get<SimulatedFighters>();
    internal int HallOf(Hero hero) => Of(hero)?.Hall ?? 0;
    Match? Of(Hero hero) => courts.Find(one => one.Hero == hero);

    void Answer(Hero hero, C0321_tagCEnterFbGameEvent wish)
    {
        if (wish.MapID != MapIds.HeavenBattle || hero.InstanceId != 0 || World.Get<HeroHealth>().IsDead(hero)) return;
        if (Ends is null || !Functions.IsOpen(hero, FuncIds.HeavenBattle)) { Notices.Send(hero, "DungeonNoGO"); return; }
        if (!World.Get<Dungeons>().Enters(hero, MapIds.HeavenBattle, 0, 1)) { Notices.Send(hero, Dungeons.EnoughToday); return; }
        byte side = Join(hero);
        var loyalty = hero.Saved<SideCounts>();
        if (side == Left) loyalty.Left++; else loyalty.Right++;
        World.ReportActivity(hero, HeroActivity.FoughtForBoth, Math.Min(loyalty.Left, loyalty.Right));
        hero.JoinSide(side);
        courts.Add(new(this, hero, ++lastHall, side));
        World.Get<Dungeons>().Enter(hero, Place.SpawnPoint(MapIds.HeavenBattle) with { InstanceId = lastHall });
    }

    public override void OnMapEntered(Hero hero)
    {
        if (Of(hero) is not { } court) return;
        if (hero.InstanceId != court.Hall) { Close(court); return; }
        court.Next = Clocks.ExactReal + 1;
        Tell(court);
    }

    public override void OnDisconnected(Hero hero)
    {
        if (Of(hero) is not { } court) return;
        if (!court.Over && court.Against is { } other) Win(other, hero.Name, court.Won);
        Close(court);
        Dungeons.ReturnOffline(hero);
        hero.JoinSide(0);
    }

    void Answer(Hero hero, C0310_tagCExitFB exit) { if (Of(hero) is { } court) GoHome(court); }

    void GoHome(Match court)
    {
        if (!court.Over && court.Against is { } other) Win(other, court.Hero.Name, court.Won);
        Close(court);
        World.Get<Dungeons>().GoBack(court.Hero);
    }

    void Close(Match court)
    {
        courts.Remove(court);
        if (courts.Exists(other => other.Hall == court.Hall)) return;
        Fighters.Clear(court.Hall);
        World.Get<Monsters>().Clear(court.Hall);
    }

    void StepCourts()
    {
        double now = Clocks.ExactReal;
        foreach (var court in courts.ToArray())
        {
            if (!court.Hero.IsInWorld || court.Hero.InstanceId != court.Hall) continue;
            if (court.Over) { if (now >= court.Leaves) GoHome(court); }
            else if (World.Get<HeroHealth>().IsDead(court.Hero)) Lose(court, court.Foe?.Name ?? court.Against?.Hero.Name ?? "", court.Against?.Won ?? 0);
            else if (court.Foe is null && court.Against is null) { if (court.Next > 0 && now >= court.Next) Bring(court, now); }
            else if (now >= court.Ends) DecideByHealth(court);
        }
    }

    /// <summary>
    /// Decides a duel whose time is over: the fighter with the smaller share of health left has lost. With equal shares the duel ends without
    /// points.
    /// </summary>
    void DecideByHealth(Match court)
    {
        float own = HealthShareOf(court.Hero);
        if (court.Against is { } other)
        {
            float theirs = HealthShareOf(other.Hero);
            if (own < theirs) Lose(court, other.Hero.Name, other.Won);
            else if (own > theirs) Lose(other, court.Hero.Name, court.Won);
            else
            {
                End(court);
                End(other);
            }
        }
        else if (court.Foe is { } duellist)
        {
            if (own < duellist.Share) Lose(court, duellist.Name, 0);
            else if (own == duellist.Share) End(court);
            else
            {
                Win(court, duellist.Name, 0);
                Fighters.Remove(duellist);
            }
        }
    }

    float HealthShareOf(Hero hero)
    {
        var health = World.Get<HeroHealth>();
        uint most = health.MaxHealth(hero);
        return (float)Math.Min(health.HealthOf(hero), most) / most;
    }

    /// <summary>Chooses an opponent: another waiting player if there is one, else a simulated duellist.</summary>
    void Bring(Match court, double now)
    {
        if (courts.Find(other => other != court && other is { Over: false, Foe: null, Against: null, Next: > 0 } && other.Side != court.Side && other.Hero.IsInWorld) is { } hero) Pair(court, hero);
        else BringDuellist(court);
        foreach (var one in (Match?[])[court, court.Against])
        {
            if (one is null) continue;
            (one.Begins, one.Ends) = (now + Prepares, now + Prepares + Longest);
            World.Get<HeroHealth>().Guard(one.Hero, 1, Prepares);
            one.Hero.SendCountdown(DungeonCoolDownType.WaitStart, Prepares);
            Tell(one);
        }
        World.RunAfter(Prepares, () => { foreach (var one in courts.Where(one => one.Hall == court.Hall && !one.Over)) one.Hero.SendCountdown(DungeonCoolDownType.FightStart, Longest); });
    }

    /// <summary>Moves the second hero into the first one's instance, opposite him.</summary>
    void Pair(Match court, Match other)
    {
        (court.Against, other.Against) = (other, court);
        World.Get<NearbyPlayers>().OnDisconnected(other.Hero);
        (other.Hall, other.Hero.InstanceId) = (court.Hall, court.Hall);
        World.Get<Login>().Travel(other.Hero, Across(Place.Of(court.Hero)));
    }

    /// <summary>Opponents get better with each win. The same one never comes twice in a row.</summary>
    void BringDuellist(Match court)
    {
        var hero = court.Hero;
        if (DuellistConfig.Choose(ServerTables<DuellistConfig>.All.Where(static one => one.Job > 0), court.Won / PerClass, one => one.Npc == court.LastFoe) is not { } manner) return;
        int[] known = RecordReading.TryParse(ServerTables<FuncConfigConfig>.Get("XMZZRobot")?.Numerical1)?.ToObject<int[]>() ?? [];
        court.LastFoe = manner.Npc;
        court.Foe = new(Features.SimulatedFighters.NextId, ServerTables<NPCConfig>.Get(manner.Npc)?.charName ?? "", (byte)manner.Job, hero.Level, (byte)(court.Side == Left ? Right : Left), manner, court) { Kind = manner.Npc };
        var looks = new JObject { ["Job"] = manner.Job, ["LV"] = hero.Level, ["Name"] = court.Foe.Name, ["MaxHP"] = 1 };
        hero.Send(new HAC04_tagGCXMZZFightInfo { PlayerID = (uint)Array.IndexOf(known, manner.Npc), PropData = looks.ToString(Newtonsoft.Json.Formatting.None), ItemData = "" });
        Fighters.Put(court.Foe, Across(Place.Of(hero)), FighterStrength.Of(World.Get<HeroHealth>(), hero));
        Notices.Send(hero, $"Duel_Hello_{manner.Npc}");
    }

    /// <summary>The place on the other side of the middle.</summary>
    static Place Across(Place hero) => Middle with { InstanceId = hero.InstanceId } is var middle && hero.DistanceTo(middle) > 1 ? hero.MoveThrough(middle, hero.DistanceTo(middle) + Off) : middle with { X = middle.X + Off };

    /// <summary>The winner is healed a little, stays, and meets the next opponent.</summary>
    void Win(Match court, string loser, int lostRun)
    {
        if (court.Over) return;
        const int expOfOne = 900;
        if (court.Foe is { } foe)
        {
            Notices.Send(court.Hero, $"Duel_Lost_{foe.Manner.Npc}");
            World.RunAfter(Rests - 1, () => Fighters.Remove(foe));
        }
        court.Score += HeavenBattleRules.GetPoints(court.Won);
        Won(court.Hero, loser, court.Won++, lostRun);
        uint exp = (uint)(expOfOne * (court.Hero.Level + 5) / 20);
        court.Exp += exp;
        World.Get<Experience>().AddExp(court.Hero, exp);
        (court.Foe, court.Against, court.Next) = (null, null, Clocks.ExactReal + Rests);
        World.Get<HeroHealth>().Heal(court.Hero, (uint)(World.Get<HeroHealth>().AttributesOf(court.Hero)[HeroAttributes.Health] * Mends));
        Tell(court);
    }

    void Lose(Match court, string winner, int winnersRun)
    {
        if (court.Over) return;
        if (court.Foe is { } foe) Notices.Send(court.Hero, $"Duel_Won_{foe.Manner.Npc}");
        World.ReportActivity(court.Hero, HeroActivity.LostForBank);
        if (court.Against is { } other) Win(other, court.Hero.Name, court.Won);
        else if (winner != "") Score((byte)(court.Side == Left ? Right : Left), winner, court.Hero.Name, winnersRun, court.Won);
        End(court);
    }

    public override void OnPlayerKilled(Hero hero, Hero other) { if (Of(other) is { Over: false, Against: not null } court) Lose(court, hero.Name, court.Against!.Won); }

    void End(Match court)
    {
        (court.Leaves, court.Against, court.Foe) = (Clocks.ExactReal + Stays, null, null);
        Fighters.Clear(court.Hall);
        court.Hero.SendCountdown(DungeonCoolDownType.LeaveMap, Stays);
        court.Hero.SendResult(new()
        {
            ["dataMapID"] = MapIds.HeavenBattle, ["lineID"] = 0, ["isPass"] = court.Won > 0 ? 1 : 0, ["conWinCnt"] = court.Won, ["score"] = court.Score,
            ["costTime"] = (int)((Clocks.ExactReal - court.Came) * 1000), ["exp"] = (int)court.Exp,
        });
    }

    /// <summary>The battle is over: everybody who is still in the arena leaves as a winner.</summary>
    void CloseCourts() { foreach (var court in courts.Where(static one => !one.Over).ToArray()) End(court); }

    void Tell(Match court)
    {
        Tell(court.Hero);
        court.Hero.SendMission(new() { ["lineID"] = 0, ["step"] = court.Won > 0 ? 2 : 1, ["winCnt"] = court.Won });
    }
}
