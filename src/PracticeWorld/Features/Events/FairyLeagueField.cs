using System.Text.Json;
using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// The battle of two guilds in the fairy league. Held kettles, which the client calls crystals, give points each second, and the first guild to
/// reach the limit wins. Simulated fighters fill each side up to 8. Pickups appear, and the dead respawn after 10 seconds.
/// </summary>
sealed partial class FairyLeagueField : GroupDungeon
{
    const int FightersPerSide = 8;
    const double SecondsBeforeStart = 10, SecondsAfterEnd = 30, RespawnSeconds = 10, MissionUpdateSeconds = 1, RankingUpdateSeconds = 3;
    /// <summary>
    /// Points per kettle and second; strength of simulated fighters relative to the strongest player, and what each better league group adds.
    /// </summary>
    const float PointsPerKettle = 2, NpcStrength = 0.2f, NpcStrengthPerGroup = 0.06f;

    /// <summary>The score of a real or simulated player in a league battle. It is kept when a player leaves.</summary>
    sealed class Score(uint id, string name, byte side, double came)
    {
        internal readonly uint ID = id;
        internal readonly string Name = name;
        internal readonly byte Side = side;
        internal readonly double JoinedAt = came;
        internal int Kettles, Kills, Pickups, Points;
    }

    sealed class GuildScore
    {
        internal double Points;
        /// <summary>Points from pickups, and the level of the attack buff.</summary>
        internal int PickupPoints, AttackBuffLevel;
        internal double FasterPointsUntil;
    }

    sealed class Battle(FairyLeagueField fields, Instance instance, FairyLeague.GuildMatch pair) : IBattlefield
    {
        internal readonly FairyLeague.GuildMatch Match = pair;
        internal readonly GuildScore[] GuildScores = [new(), new()];
        internal readonly Dictionary<uint, Score> Scores = [];
        internal readonly List<Kettle> Kettles = [];
        internal readonly List<FieldItem> Pickups = [];
        internal readonly List<PickUp> PickUps = [];
        /// <summary>The target of each simulated fighter, so that not all run to the same kettle.</summary>
        internal readonly Dictionary<uint, (object To, double Until)> NpcTargets = [];
        /// <summary>The parts of the mission record that each hero was last sent. Unchanged parts are not sent again.</summary>
        internal readonly Dictionary<(uint, string), string> SentParts = [];
        internal double NextMissionAt, NextRankingAt, NextPickupAt, LastPointsAt;
        /// <summary>Kettles that were taken since the last notice, and when the next notice is sent.</summary>
        internal readonly List<(string Guild, string Kettle)> TakenKettles = [];
        internal double NextNoticeAt;
        internal uint Winner;

        internal GuildScore this[byte side] => GuildScores[side - 1];

        public Place? GetGoal(SimulatedFighter fighter) => fields.GetNpcGoal(instance, this, fighter);
        public Place LimitToField(Place goal) => (FieldCentre with { InstanceId = instance.InstanceId }).MoveTowards(goal, FieldRadius);
        public bool IsBusy(SimulatedFighter fighter) => PickUps.Exists(taking => taking.PlayerId == fighter.ID);
        public float GetDamageFactor(byte side) => fields.GetDamageFactor(this, side);
        public void OnKilled(uint who, uint by) => fields.OnFighterKilled(instance, this, who, by);
    }

    /// <summary>Simulated fighters stay within this distance of the centre, also those who keep away from their opponents.</summary>
    const float FieldRadius = 60;
    static readonly Place FieldCentre = new(MapIds.GuildWar, 120, 124);

    readonly Dictionary<uint, Battle> battles = [];

    FairyLeague League => World.Get<FairyLeague>();
    FairyLeagueRules Rules => League.Rules;
    SimulatedFighters Fighters => World.Get<SimulatedFighters>();

    protected override int Map => MapIds.GuildWar;
    protected override int FirstInstanceId => 6_000_000;
    protected override IEnumerable<PersonInfo> GetNpcGuests(Hero first) => [];
    protected override Place GetGuestPosition(int guest) => Camp(1);

    static Place Camp(byte side) => Place.SpawnPoint(MapIds.GuildWar, side);
    internal bool IsFought(FairyLeague.GuildMatch pair) => battles.Values.Any(war => war.Match == pair && war.Winner == 0);

    uint GetGuildId(Hero hero) => World.Get<Guilds>().GetGuild(hero)?.Id ?? 0;
    static byte GetSide(FairyLeague.GuildMatch pair, uint guild) => pair.One == guild ? (byte)1 : (byte)2;

    /// <summary>Adds the hero to his guild's side, or returns the notice key of the reason why he can't join.</summary>
    protected override string? GetClosedReason(Hero hero, int line)
    {
        var book = League.UpdateEvening();
        var (stage, turn, _) = League.CurrentStage;
        uint guild = GetGuildId(hero);
        if (guild == 0) return "LeagueCannotGo5";
        if (!Functions.IsOpen(hero, FuncIds.GuildWar) || stage != FairyLeagueStage.Fight) return "LeagueCannotGo3";
        if (League.FindMatch(guild, turn) is not { } pair) return "LeagueCannotGo3";
        if (League.IsDissolved(pair.One) || League.IsDissolved(pair.Other)) return "LeagueCannotGo4";
        if (pair.Winner != 0) return "DungeonNoGO";
        if (book.Joined.GetValueOrDefault(hero.ID, guild) != guild) return "PlayerWarFamilyIDIsChange";
        book.Joined[hero.ID] = guild;
        League.SendState(hero);
        hero.JoinSide(GetSide(pair, guild));
        return null;
    }

    protected override uint GetInstanceKey(Hero hero, int line) =>
        (uint)League.League.Pairs.IndexOf(League.FindMatch(GetGuildId(hero), League.CurrentStage.Turn)!);

    /// <summary>If the first player arrives late, both sides already have kettles and points.</summary>
    protected override void OnInstanceCreated(Instance instance)
    {
        var war = battles[instance.Key] = new(this, instance, League.League.Pairs[(int)instance.Key]);
        double left = (League.CurrentStage.Ends - Clocks.Device).TotalSeconds;
        instance.BeginsAt = Clocks.ExactReal + SecondsBeforeStart;
        instance.EndsAt = Clocks.ExactReal + left;
        CreateKettles(instance, war);
        double late = Math.Max(0, BattleSeconds - left - SecondsBeforeStart);
        if (late <= SecondsBeforeStart) return;
        foreach (var kettle in war.Kettles) kettle.Side = (byte)Chance.Int(1, 3);
        foreach (var score in war.GuildScores) score.Points = late * PointsPerKettle * Chance.Float(1.8f, 2.6f);
    }

    const double BattleSeconds = 360;

    protected override void OnStarted(Instance instance)
    {
        var war = battles[instance.Key];
        foreach (byte side in (byte[])[1, 2])
        {
            uint guild = side == 1 ? war.Match.One : war.Match.Other;
            int heroes = GetHeroes(instance).Count(hero => hero.Side == side);
            foreach (var (name, job) in League.GetNpcFighters(guild, side, FightersPerSide - heroes)) AddNpcFighter(instance, war, side,
                guild, name, job);
        }
        war.NextPickupAt = Clocks.ExactReal + SecondsToFirstPickup;
        SendMission(instance);
    }

    /// <summary>Adds a simulated fighter. His strength follows the strongest player on the field and the league group.</summary>
    void AddNpcFighter(Instance instance, Battle war, byte side, uint guild, string name, byte job)
    {
        var like = GetHeroes(instance).MaxBy(hero => World.Get<HeroHealth>().GetAttributes(hero).Power);
        if (like is null) return;
        var fighter = new SimulatedFighter(Features.SimulatedFighters.NextId, name, job, like.Level, side, GetStyle(name, job),
            war) { GuildId = guild, GuildName = League.GetName(guild) };
        war.Scores[fighter.ID] = new(fighter.ID, name, side, Clocks.ExactReal);
        Fighters.AddFighter(fighter, Camp(side).RandomNear(5) with { InstanceId = instance.InstanceId },
            FighterStrength.Calculate(World.Get<HeroHealth>(), like, NpcStrength + war.Match.Group * NpcStrengthPerGroup));
    }

    /// <summary>The fighting style of a simulated fighter. It depends on his name, so it is always the same.</summary>
    static DuellistConfig GetStyle(string name, byte job)
    {
        string[] habits = ["-", "Charges", "Bows", "Eats", "Rises", "Counts", "Tides"];
        DuellistConfig[] rows = [.. ServerTables<DuellistConfig>.All.Where(one => one.Job == job && habits.Contains(one.Habit))];
        return rows[name.Sum(static letter => letter) % rows.Length];
    }

    /// <summary>Damage factor of a side: the attack buff, and a handicap against the reigning champion.</summary>
    float GetDamageFactor(Battle war, byte side)
    {
        var (honey, fair, theirs) =
            (Buff(FairyLeagueRules.PickupSkill, war[side].AttackBuffLevel), GetHandicap(war, side), GetHandicap(war, (byte)(3 - side)));
        return (1 + Percent(honey?.EffectValue12) + Percent(fair?.EffectValue12)) / (1 + Percent(theirs?.EffectValue22));
    }

    SkillConfig? GetHandicap(Battle war, byte side) =>
        (side == 1 ? war.Match.Other : war.Match.One) == League.League.Champion && war.Match.Turn == 1
            ? Buff(FairyLeagueRules.StreakHandicapSkill, League.League.Run) : null;

    static SkillConfig? Buff(int first, int level) =>
        level > 0 && ServerTables<SkillConfig>.Get(first) is { } row
            ? ServerTables<SkillConfig>.Get(first + Math.Min(level, row.SkillMaxLV) - 1) : null;

    static float Percent(float? value) => (value ?? 0) / 10000;

    public override void OnMapEntered(Hero hero)
    {
        if (GetInstance(hero) is { } before)
        {
            // After a reconnect the client has no state: send everything again.
            var knows = battles[before.Key].SentParts;
            foreach (var part in knows.Keys.Where(part => part.Item1 == hero.ID).ToArray()) knows.Remove(part);
        }
        base.OnMapEntered(hero);
        if (GetInstance(hero) is not { } instance) return;
        var war = battles[instance.Key];
        if (!war.Scores.ContainsKey(hero.ID))
            Count(war, war.Scores[hero.ID] = new(hero.ID, hero.Name, hero.Side, Clocks.ExactReal), Rules.integralAddition);
        ShowObjects(hero, war);
        if (instance.HasBegun) RemoveExtraNpc(instance, hero.Side);
        SendRanking(instance, war);
    }

    /// <summary>Removes a simulated fighter if the hero's side would have too many.</summary>
    void RemoveExtraNpc(Instance instance, byte side)
    {
        if (GetHeroes(instance).Count(hero => hero.Side == side) + Fighters.In(instance.InstanceId).Count(one => one.Side == side) <= FightersPerSide)
            return;
        if (Fighters.In(instance.InstanceId).LastOrDefault(one => one.Side == side) is { } polite) Fighters.Remove(polite);
    }

    public override void OnDisconnected(Hero hero)
    {
        base.OnDisconnected(hero);
        hero.JoinSide(0);
    }

    protected override string ReturnNotice => "LeagueStillBoils";

    /// <summary>Called when the hero has left his guild: he can't fight for it any more.</summary>
    internal void OnGuildLeft(Hero hero) { if (hero.IsInWorld && GetInstance(hero) is { Over: false }) World.Get<Dungeons>().ReturnHero(hero); }

    protected override void OnInstanceUpdate(Instance instance, double now)
    {
        var war = battles[instance.Key];
        UpdateTakings(instance, war, now);
        AnnounceKettles(instance, war, now);
        AddKettlePoints(war, now);
        Drop(instance, war, now);
        foreach (byte side in (byte[])[1, 2]) if (war[side].Points >= Rules.fairyWarResUpperLimit) { Finish(instance, side); return; }
        if (now >= war.NextMissionAt) { war.NextMissionAt = now + MissionUpdateSeconds; SendMission(instance); }
        if (now >= war.NextRankingAt) { war.NextRankingAt = now + RankingUpdateSeconds; SendRanking(instance, war); }
    }

    /// <summary>The side with more points wins. On a tie side 1 wins if a real player is on it, else side 2.</summary>
    protected override void OnTimeOver(Instance instance)
    {
        var war = battles[instance.Key];
        Finish(instance, war[1].Points > war[2].Points || war[1].Points == war[2].Points && GetHeroes(instance).Any(static hero => hero.Side == 1)
            ? (byte)1 : (byte)2);
    }

    void Finish(Instance instance, byte side)
    {
        var war = battles[instance.Key];
        war.Winner = side == 1 ? war.Match.One : war.Match.Other;
        League.SetWinner(war.Match, war.Winner);
        var ranking = GetFighterRanking(war);
        foreach (var hero in World.Accounts.Heroes.Where(one => instance.Visitors.Contains(one.ID)).ToArray()) Pay(hero, war, ranking, side);
        // The last update of the cups may be some points old.
        SendMission(instance);
        SendRanking(instance, war, side, (int)Math.Max(1, Clocks.ExactReal - instance.BeginsAt));
        Fighters.Clear(instance.InstanceId);
        EndInstance(instance, SecondsAfterEnd);
        if (war[side].Points >= Rules.fairyWarResUpperLimit) World.Get<Notices>().SendToAll("League_Full", League.GetName(war.Winner));
    }

    /// <summary>Gives the reward for the hero's place. In the best group the first player of each side gets more.</summary>
    void Pay(Hero hero, Battle war, Score[] ranking, byte won)
    {
        int place = Array.FindIndex(ranking, one => one.ID == hero.ID) + 1;
        if (place == 0 || Rules.GetPlayerAward(place, war.Match.Group) is not { } gift) return;
        World.Get<Mail>().GiveOrMail(hero, gift.id, gift.count);
        var score = ranking[place - 1];
        bool first = war.Match.Group == FairyLeague.BestGroup && Array.Find(ranking, one => one.Side == score.Side) == score;
        if (first && Rules.GetBestPlayerAward(score.Side == won, IsLast(war), World.Get<WorldLevel>().Level) is { } more)
            World.Get<Mail>().GiveOrMail(hero, more.id);
    }

    /// <summary>True for the final match, which decides the champion.</summary>
    static bool IsLast(Battle war) => war.Match is { Turn: 1, Group: FairyLeague.BestGroup };

    static Score[] GetFighterRanking(Battle war) =>
        [.. war.Scores.Values.OrderByDescending(static one => one.Points).ThenBy(static one => one.JoinedAt)];

    void SendRanking(Instance instance, Battle war, byte won = 0, int took = 0)
    {
        double now = Clocks.ExactReal;
        SendToAll(instance, new HB210_tagMCFamilyWarBillboard
        {
            GroupID = (byte)war.Match.Group, WinFaction = won, TotalFightTime = (ushort)took,
            FBBillboardPlayer = [.. GetFighterRanking(war).Select(one => new HB210_tagMCFamilyWarBillboard.tagMCFamilyWarPlayer
            {
                PlayerID = one.ID, PlayerName = one.Name, Faction = one.Side, CrystalCount = (byte)one.Kettles, RandBuffCount = (byte)one.Pickups,
                KillPlayerCount = (byte)one.Kills,
                FightTime = (ushort)(now - Math.Max(one.JoinedAt, instance.BeginsAt) is > 0 and var there ? there : 0), Point = (uint)one.Points,
            })],
        });
    }

    /// <summary>Contains only parts that have changed, because the client redraws every part that it receives.</summary>
    protected override Dictionary<string, object> GetMissionData(Instance instance, Hero hero)
    {
        var war = battles[instance.Key];
        var dictionary = new Dictionary<string, object> { ["lineID"] = 0, ["step"] = 1 };
        void AddIfChanged(string part, object what)
        {
            string text = JsonSerializer.Serialize(what);
            if (war.SentParts.GetValueOrDefault((hero.ID, part)) == text) return;
            war.SentParts[(hero.ID, part)] = text;
            dictionary[part] = what;
        }
        int Run(uint guild) => guild == League.League.Champion ? League.League.Run : 0;
        AddIfChanged("familyWar_Enter", new { WinCount = (int[])[Run(war.Match.One), Run(war.Match.Other)], IsFinalMatch = IsLast(war) ? 1 : 0 });
        AddIfChanged("familyWar_Crystal",
            ((byte[])[1, 2]).ToDictionary(static side => $"{side}", side => war.Kettles.Where(one => one.Side == side).Select(static one => one.Npc)
                .ToArray()));
        AddIfChanged("familyWar_CrystalAtk", war.PickUps.Select(static one => one.Target).OfType<Kettle>().Select(static one => one.Npc).Distinct()
            .ToArray());
        AddIfChanged("familyWar_Buff",
            war.Pickups.Select(find => new { PosIndex = find.Spot, NPCID = find.Npc, Atk = war.PickUps.Exists(one => one.Target == find) ? 1 : 0 })
                .ToArray());
        AddIfChanged("familyWar_HelpInfo", ((byte[])[1, 2]).Select(side => new
        {
            ResPoint = Math.Min(Math.Floor(war[side].Points), Rules.fairyWarResUpperLimit),
            MemCount = GetHeroes(instance).Count(one => one.Side == side)
            + Fighters.In(instance.InstanceId).Count(one => one.Side == side),
            BuffResPoint = war[side].PickupPoints, BuffResPointPer = Clocks.ExactReal < war[side].FasterPointsUntil
            ? (int)(FasterPointsBonus * 10000) : 0, BuffAttrLV = war[side].AttackBuffLevel,
        }).ToArray());
        return dictionary;
    }
}
