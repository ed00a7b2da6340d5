using System.Text.Json;
using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// The battle of two guilds in the fairy league. Held crystals, which the texts call kettles, give points each second, and the first guild to
/// reach the limit wins. Simulated fighters fill each side up to 8. Pickups appear, and the dead respawn after 10 seconds.
/// </summary>
sealed partial class FairyLeagueField : GroupDungeon
{
    const int FightersPerSide = 8;
    const double SecondsBeforeStart = 10, SecondsAfterEnd = 30, RespawnSeconds = 10, MissionUpdateSeconds = 1, RankingUpdateSeconds = 3;
    /// <summary>Points that a held crystal gives per second.</summary>
    const float PointsPerCrystal = 2;
    /// <summary>Strength of simulated fighters relative to the strongest player.</summary>
    const float NpcStrength = 0.2f;
    /// <summary>Added to <see cref="NpcStrength"/> for each better league group.</summary>
    const float NpcStrengthPerGroup = 0.06f;

    /// <summary>The score of a real or simulated player in a league battle. It is kept when a player leaves.</summary>
    sealed class Score(uint id, string name, byte side, double joinedAt)
    {
        internal readonly uint ID = id;
        internal readonly string Name = name;
        internal readonly byte Side = side;
        internal readonly double JoinedAt = joinedAt;
        internal int Crystals, Kills, Pickups, Points;
    }

    sealed class GuildScore
    {
        internal double Points;
        /// <summary>Points from pickups, and the level of the attack buff.</summary>
        internal int PickupPoints, AttackBuffLevel;
        internal double FasterPointsUntil;
    }

    sealed class Battle(FairyLeagueField feature, Instance instance, FairyLeague.GuildMatch match) : IBattlefield
    {
        internal readonly FairyLeague.GuildMatch Match = match;
        internal readonly GuildScore[] GuildScores = [new(), new()];
        internal readonly Dictionary<uint, Score> Scores = [];
        internal readonly List<Crystal> Crystals = [];
        internal readonly List<Pickup> Pickups = [];
        internal readonly List<TakeAttempt> TakeAttempts = [];
        /// <summary>The target of each simulated fighter, so that not all run to the same crystal.</summary>
        internal readonly Dictionary<uint, (object Target, double Until)> NpcTargets = [];
        /// <summary>The parts of the mission record that each hero was last sent. Unchanged parts are not sent again.</summary>
        internal readonly Dictionary<(uint, string), string> SentParts = [];
        internal double NextMissionAt, NextRankingAt, NextPickupAt, LastPointsAt;
        /// <summary>Crystals that were taken since the last notice.</summary>
        internal readonly List<(string Guild, string Crystal)> TakenCrystals = [];
        /// <summary>When the next notice about taken crystals is sent.</summary>
        internal double NextNoticeAt;
        internal bool HasNpcFighters;
        internal uint Winner;

        internal GuildScore this[byte side] => GuildScores[side - 1];

        public Place? GetGoal(SimulatedFighter fighter) => feature.GetNpcGoal(instance, this, fighter);
        public Place LimitToField(Place goal) => (FieldCentre with { InstanceId = instance.InstanceId }).MoveTowards(goal, FieldRadius);
        public bool IsBusy(SimulatedFighter fighter) => TakeAttempts.Exists(attempt => attempt.PlayerId == fighter.ID);
        public float GetDamageFactor(byte side) => feature.GetDamageFactor(this, side);
        public void OnKilled(uint fighterId, uint killerId) => feature.OnFighterKilled(instance, this, fighterId, killerId);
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
    protected override Place GetGuestPosition(int guest) => GetCampPosition(1);

    static Place GetCampPosition(byte side) => Place.SpawnPoint(MapIds.GuildWar, side);
    internal bool IsRunning(FairyLeague.GuildMatch match) => battles.Values.Any(battle => battle.Match == match && battle.Winner == 0);

    uint GetGuildId(Hero hero) => World.Get<Guilds>().GetGuild(hero)?.Id ?? 0;
    static byte GetSide(FairyLeague.GuildMatch match, uint guild) => match.FirstGuild == guild ? (byte)1 : (byte)2;

    /// <summary>Adds the hero to his guild's side, or returns the notice key of the reason why he can't join.</summary>
    protected override string? AdmitHero(Hero hero, int line)
    {
        var league = League.UpdateEvening();
        var (stage, round, _) = League.CurrentStage;
        uint guild = GetGuildId(hero);
        if (guild == 0) return "LeagueCannotGo5";
        if (!Functions.IsOpen(hero, FuncIds.GuildWar) || stage != FairyLeagueStage.Fight) return "LeagueCannotGo3";
        if (League.FindMatch(guild, round) is not { } match) return "LeagueCannotGo3";
        if (League.IsDissolved(match.FirstGuild) || League.IsDissolved(match.SecondGuild)) return "LeagueCannotGo4";
        if (match.Winner != 0) return "OutofActivityTime";
        if (league.GuildByHero.GetValueOrDefault(hero.ID, guild) != guild) return "PlayerWarFamilyIDIsChange";
        league.GuildByHero[hero.ID] = guild;
        League.SendState(hero);
        hero.JoinSide(GetSide(match, guild));
        return null;
    }

    protected override uint GetInstanceKey(Hero hero, int line) =>
        (uint)League.Data.Matches.IndexOf(League.FindMatch(GetGuildId(hero), League.CurrentStage.Round)!);

    /// <summary>If the first player arrives late, both sides already have crystals and points.</summary>
    protected override void OnInstanceCreated(Instance instance)
    {
        var battle = battles[instance.Key] = new(this, instance, League.Data.Matches[(int)instance.Key]);
        double secondsLeft = (League.CurrentStage.Ends - Clocks.Now).TotalSeconds;
        instance.BeginsAt = Clocks.ExactReal + SecondsBeforeStart;
        instance.EndsAt = Clocks.ExactReal + secondsLeft;
        CreateCrystals(instance, battle);
        double secondsLate = Math.Max(0, BattleSeconds - secondsLeft - SecondsBeforeStart);
        if (secondsLate <= SecondsBeforeStart) return;
        foreach (var crystal in battle.Crystals) crystal.Side = (byte)Chance.Int(1, 3);
        foreach (var score in battle.GuildScores) score.Points = secondsLate * PointsPerCrystal * Chance.Float(1.8f, 2.6f);
    }

    const double BattleSeconds = 360;

    protected override void OnStarted(Instance instance)
    {
        var battle = battles[instance.Key];
        AddNpcFighters(instance, battle);
        battle.NextPickupAt = Clocks.ExactReal + SecondsToFirstPickup;
        SendMission(instance);
    }

    /// <summary>
    /// Fills both sides with simulated fighters. They are as strong as the players, so this waits until the first player has loaded the map.
    /// </summary>
    void AddNpcFighters(Instance instance, Battle battle)
    {
        if (battle.HasNpcFighters || !GetHeroes(instance).Any()) return;
        battle.HasNpcFighters = true;
        foreach (byte side in (byte[])[1, 2])
        {
            uint guild = side == 1 ? battle.Match.FirstGuild : battle.Match.SecondGuild;
            int heroes = GetHeroes(instance).Count(hero => hero.Side == side);
            foreach (var (name, job) in League.GetNpcFighters(guild, side, FightersPerSide - heroes)) AddNpcFighter(instance, battle, side,
                guild, name, job);
        }
    }

    /// <summary>Adds a simulated fighter. His strength follows the strongest player on the field and the league group.</summary>
    void AddNpcFighter(Instance instance, Battle battle, byte side, uint guild, string name, byte job)
    {
        var strongest = GetHeroes(instance).MaxBy(hero => World.Get<HeroHealth>().GetAttributes(hero).Power);
        if (strongest is null) return;
        ushort level = World.Get<PlayerDirectory>().FindSimulated(name)?.Level ?? strongest.Level;
        var fighter = new SimulatedFighter(Features.SimulatedFighters.NextId, name, job, level, side, GetStyle(name, job),
            battle) { GuildId = guild, GuildName = League.GetName(guild) };
        battle.Scores[fighter.ID] = new(fighter.ID, name, side, Clocks.ExactReal);
        Fighters.AddFighter(fighter, GetCampPosition(side).RandomNear(5) with { InstanceId = instance.InstanceId },
            FighterStrength.Calculate(World.Get<HeroHealth>(), strongest, NpcStrength + battle.Match.Group * NpcStrengthPerGroup));
    }

    /// <summary>The fighting style of a simulated fighter. It depends on his name, so it is always the same.</summary>
    static DuellistConfig GetStyle(string name, byte job)
    {
        // Only duellists with these habits take part. The table of duellists says what each one does.
        string[] habits = ["-", "Charges", "Bows", "Eats", "Rises", "Counts", "Tides"];
        DuellistConfig[] rows = [.. ServerTables<DuellistConfig>.All.Where(one => one.Job == job && habits.Contains(one.Habit))];
        return rows[name.Sum(static character => character) % rows.Length];
    }

    /// <summary>
    /// Damage factor of a side: the attack buff, and the bonus against the reigning champion, which also reduces the damage of his attacks. The
    /// effect values are in ten-thousandths.
    /// </summary>
    float GetDamageFactor(Battle battle, byte side)
    {
        var (attackBuff, bonus, opponentBonus) =
            (GetBuffRow(FairyLeagueRules.PickupSkill, battle[side].AttackBuffLevel), GetBonusAgainstChampion(battle, side),
            GetBonusAgainstChampion(battle, (byte)(3 - side)));
        return (1 + ToShare(attackBuff?.EffectValue12) + ToShare(bonus?.EffectValue12)) / (1 + ToShare(opponentBonus?.EffectValue22));
    }

    /// <summary>The buff of a side whose opponent is the reigning champion, in the second round only; otherwise null.</summary>
    SkillConfig? GetBonusAgainstChampion(Battle battle, byte side) =>
        (side == 1 ? battle.Match.SecondGuild : battle.Match.FirstGuild) == League.Data.Champion && battle.Match.Round == 1
            ? GetBuffRow(FairyLeagueRules.StreakHandicapSkill, League.Data.WinStreak) : null;

    static SkillConfig? GetBuffRow(int first, int level) =>
        level > 0 && ServerTables<SkillConfig>.Get(first) is { } row
            ? ServerTables<SkillConfig>.Get(first + Math.Min(level, row.SkillMaxLV) - 1) : null;

    static float ToShare(float? value) => (value ?? 0) / 10000;

    public override void OnMapEntered(Hero hero)
    {
        if (GetInstance(hero) is { } current)
        {
            // After a reconnect the client has no state: send everything again.
            var sentParts = battles[current.Key].SentParts;
            foreach (var part in sentParts.Keys.Where(part => part.Item1 == hero.ID).ToArray()) sentParts.Remove(part);
        }
        base.OnMapEntered(hero);
        if (GetInstance(hero) is not { } instance) return;
        var battle = battles[instance.Key];
        if (!battle.Scores.ContainsKey(hero.ID))
            AddScore(battle, battle.Scores[hero.ID] = new(hero.ID, hero.Name, hero.Side, Clocks.ExactReal), Rules.integralAddition);
        ShowObjects(hero, battle);
        if (instance.HasBegun) RemoveExtraNpc(instance, hero.Side);
        SendRanking(instance, battle);
    }

    /// <summary>Removes a simulated fighter if the hero's side would have too many.</summary>
    void RemoveExtraNpc(Instance instance, byte side)
    {
        if (GetHeroes(instance).Count(hero => hero.Side == side) + Fighters.GetFightersIn(instance.InstanceId)
            .Count(one => one.Side == side) <= FightersPerSide)
            return;
        if (Fighters.GetFightersIn(instance.InstanceId).LastOrDefault(one => one.Side == side) is { } extra) Fighters.Remove(extra);
    }

    public override void OnDisconnected(Hero hero)
    {
        base.OnDisconnected(hero);
        hero.JoinSide(0);
    }

    protected override string ReturnNotice => "LeagueStillRunning";

    /// <summary>Called when the hero has left his guild: he can't fight for it any more.</summary>
    internal void OnGuildLeft(Hero hero) { if (hero.IsInWorld && GetInstance(hero) is { Over: false }) World.Get<Dungeons>().ReturnHero(hero); }

    protected override void OnInstanceUpdate(Instance instance, double now)
    {
        var battle = battles[instance.Key];
        AddNpcFighters(instance, battle);
        UpdateTakeAttempts(instance, battle, now);
        AnnounceCrystals(instance, battle, now);
        AddCrystalPoints(battle, now);
        AddPickup(instance, battle, now);
        foreach (byte side in (byte[])[1, 2]) if (battle[side].Points >= Rules.fairyWarResUpperLimit) { FinishBattle(instance, side); return; }
        if (now >= battle.NextMissionAt) { battle.NextMissionAt = now + MissionUpdateSeconds; SendMission(instance); }
        if (now >= battle.NextRankingAt) { battle.NextRankingAt = now + RankingUpdateSeconds; SendRanking(instance, battle); }
    }

    /// <summary>The side with more points wins. On a tie side 1 wins if a real player is on it, else side 2.</summary>
    protected override void OnTimeOver(Instance instance)
    {
        var battle = battles[instance.Key];
        FinishBattle(instance, battle[1].Points > battle[2].Points || battle[1].Points == battle[2].Points
            && GetHeroes(instance).Any(static hero => hero.Side == 1)
            ? (byte)1 : (byte)2);
    }

    void FinishBattle(Instance instance, byte side)
    {
        var battle = battles[instance.Key];
        battle.Winner = side == 1 ? battle.Match.FirstGuild : battle.Match.SecondGuild;
        League.SetWinner(battle.Match, battle.Winner);
        var ranking = GetFighterRanking(battle);
        foreach (var hero in World.Accounts.Heroes.Where(one => instance.Visitors.Contains(one.ID)).ToArray())
            GiveReward(hero, battle, ranking, side);
        // The last mission record may be some points old.
        SendMission(instance);
        SendRanking(instance, battle, side, (int)Math.Max(1, Clocks.ExactReal - instance.BeginsAt));
        Fighters.Clear(instance.InstanceId);
        EndInstance(instance, SecondsAfterEnd);
        if (battle[side].Points >= Rules.fairyWarResUpperLimit) World.Get<Notices>().SendToAll("League_Full", League.GetName(battle.Winner));
    }

    /// <summary>Gives the reward for the hero's place. In the best group the first player of each side gets more.</summary>
    void GiveReward(Hero hero, Battle battle, Score[] ranking, byte winningSide)
    {
        int rank = Array.FindIndex(ranking, one => one.ID == hero.ID) + 1;
        if (rank == 0 || Rules.GetPlayerAward(rank, battle.Match.Group) is not { } gift) return;
        World.Get<Mail>().GiveOrMail(hero, gift.id, gift.count);
        var score = ranking[rank - 1];
        bool first = battle.Match.Group == FairyLeague.BestGroup && Array.Find(ranking, one => one.Side == score.Side) == score;
        if (first && Rules.GetBestPlayerAward(score.Side == winningSide, IsFinalMatch(battle), World.Get<WorldLevel>().Level) is { } bonus)
            World.Get<Mail>().GiveOrMail(hero, bonus.id);
    }

    /// <summary>True for the final match, which decides the champion.</summary>
    static bool IsFinalMatch(Battle battle) => battle.Match is { Round: 1, Group: FairyLeague.BestGroup };

    static Score[] GetFighterRanking(Battle battle) =>
        [.. battle.Scores.Values.OrderByDescending(static one => one.Points).ThenBy(static one => one.JoinedAt)];

    void SendRanking(Instance instance, Battle battle, byte winningSide = 0, int seconds = 0)
    {
        double now = Clocks.ExactReal;
        SendToAll(instance, new HB210_tagMCFamilyWarBillboard
        {
            GroupID = (byte)battle.Match.Group, WinFaction = winningSide, TotalFightTime = (ushort)seconds,
            FBBillboardPlayer = [.. GetFighterRanking(battle).Select(one => new HB210_tagMCFamilyWarBillboard.tagMCFamilyWarPlayer
            {
                PlayerID = one.ID, PlayerName = one.Name, Faction = one.Side, CrystalCount = (byte)one.Crystals, RandBuffCount = (byte)one.Pickups,
                KillPlayerCount = (byte)one.Kills,
                FightTime = (ushort)(now - Math.Max(one.JoinedAt, instance.BeginsAt) is > 0 and var fightSeconds ? fightSeconds : 0),
                Point = (uint)one.Points,
            })],
        });
    }

    /// <summary>Contains only parts that have changed, because the client redraws every part that it receives.</summary>
    protected override Dictionary<string, object> GetMissionData(Instance instance, Hero hero)
    {
        var battle = battles[instance.Key];
        var dictionary = new Dictionary<string, object> { ["lineID"] = 0, ["step"] = 1 };
        void AddIfChanged(string part, object value)
        {
            string text = JsonSerializer.Serialize(value);
            if (battle.SentParts.GetValueOrDefault((hero.ID, part)) == text) return;
            battle.SentParts[(hero.ID, part)] = text;
            dictionary[part] = value;
        }
        int GetWinStreak(uint guild) => guild == League.Data.Champion ? League.Data.WinStreak : 0;
        AddIfChanged("familyWar_Enter",
            new { WinCount = (int[])[GetWinStreak(battle.Match.FirstGuild), GetWinStreak(battle.Match.SecondGuild)],
            IsFinalMatch = IsFinalMatch(battle) ? 1 : 0 });
        AddIfChanged("familyWar_Crystal",
            ((byte[])[1, 2]).ToDictionary(static side => $"{side}", side => battle.Crystals.Where(one => one.Side == side)
            .Select(static one => one.Npc)
                .ToArray()));
        AddIfChanged("familyWar_CrystalAtk", battle.TakeAttempts.Select(static one => one.Target).OfType<Crystal>().Select(static one => one.Npc)
            .Distinct().ToArray());
        AddIfChanged("familyWar_Buff",
            battle.Pickups.Select(pickup =>
            new { PosIndex = pickup.SpotIndex, NPCID = pickup.Npc, Atk = battle.TakeAttempts.Exists(one => one.Target == pickup) ? 1 : 0 })
                .ToArray());
        AddIfChanged("familyWar_HelpInfo", ((byte[])[1, 2]).Select(side => new
        {
            ResPoint = Math.Min(Math.Floor(battle[side].Points), Rules.fairyWarResUpperLimit),
            MemCount = GetHeroes(instance).Count(one => one.Side == side)
            + Fighters.GetFightersIn(instance.InstanceId).Count(one => one.Side == side),
            BuffResPoint = battle[side].PickupPoints, BuffResPointPer = Clocks.ExactReal < battle[side].FasterPointsUntil
            ? (int)(FasterPointsBonus * 10000) : 0, BuffAttrLV = battle[side].AttackBuffLevel,
        }).ToArray());
        return dictionary;
    }
}
