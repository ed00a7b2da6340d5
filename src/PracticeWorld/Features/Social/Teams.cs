using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// Teams of up to four. They are kept as long as somebody of them comes by now and then. Neighbours join, too, and do what they can.
/// </summary>
sealed partial class Teams : Feature
{
    internal const int Most = 4;
    const byte Captain = 2, Member = 1, Here = 1, Away = 0;
    const ushort HighestLevel = 999;
    static readonly TimeSpan lasts = TimeSpan.FromMinutes(30);

    internal sealed class Team
    {
        public uint ID;
        /// <summary>The captain first.</summary>
        public List<uint> Members = [];
        public uint Aim;
        public ushort Line, From = 1, To = HighestLevel;
        /// <summary>When somebody of it was here last.</summary>
        public DateTime Seen = Clocks.Device;

        internal uint Leader => Members[0];
        internal bool IsFull => Members.Count >= Most;
    }

    sealed class AllTeams
    {
        public uint Last = 100;
        public List<Team> All = [];
    }

    PlayerDirectory People => World.Get<PlayerDirectory>();
    List<Team> All => World.Saved<AllTeams>().All;

    /// <summary>None for who goes alone.</summary>
    internal Team? Of(uint player) => All.Find(team => team.Members.Contains(player));
    internal Team? Of(Hero hero) => Of(hero.ID);
    internal uint IdOf(Hero hero) => Of(hero)?.ID ?? 0;
    internal IEnumerable<Hero> HeroesOf(Team team) => World.OnlineHeroes.Where(hero => team.Members.Contains(hero.ID));
    /// <summary>Those of the team whom nobody plays.</summary>
    internal IEnumerable<uint> NeighboursOf(Hero hero) => Of(hero)?.Members.Where(id => World.Accounts.Heroes.All(one => one.ID != id)) ?? [];

    /// <summary>Companions on his map; those whom nobody plays are always with him.</summary>
    internal int Company(Hero hero) =>
        Of(hero) is { } team ? NeighboursOf(hero).Count() + HeroesOf(team).Count(one => one != hero && one.MapID == hero.MapID) : 0;

    void Tell(Team team, GameNetPackBasic record, Hero? but = null) { foreach (var hero in HeroesOf(team)) if (hero != but) hero.Send(record); }

    void Show(Team team) { foreach (var hero in HeroesOf(team)) Show(team, hero); }

    void Show(Team team, Hero to) => to.Send(new HB902_tagGCTeamMemberInfo
    {
        TeamID = team.ID, TagMapID = team.Aim, TagMapEx = team.Line, ReqMinLV = team.From, ReqMaxLV = team.To,
        MemberList = [.. team.Members.Select(id => People.Find(id, to)).OfType<PersonInfo>().Select((one, place) =>
            new HB902_tagGCTeamMemberInfo.tagMember
        {
            Index = (byte)place, PlayerID = one.ID, Name = one.Name, JobLevel = 1,
            MemberLV = one.ID == team.Leader ? Captain : Member, LV = one.Level, Job = one.Job,
            RealmLV = (ushort)one.Realm, PlayerState = one.IsHere ? Here : Away, MapID = one.IsNeighbour ? to.MapID : one.Map,
        })],
    });

    public override void OnLogin(Hero hero)
    {
        All.RemoveAll(team => Clocks.Device - team.Seen > lasts && !HeroesOf(team).Any());
        // His client may still know the team that he has lost while his line was gone.
        if (Of(hero) is { } team) Show(team, hero); else hero.Send(new H0905_tagTeamClear());
    }

    public override void OnMapEntered(Hero hero)
    {
        bool isBack = away.Remove(hero.ID);
        if (Of(hero) is not { } team) return;
        team.Seen = Clocks.Device;
        FindCaptain(team);
        if (isBack) Tell(team, new H0912_tagTeamMemberLoginInfo { PlayerID = hero.ID, Type = Here }, hero);
        Tell(team, new H0913_tagTeamMemberChangeMap { PlayerID = hero.ID, MapID = hero.MapID }, hero);
    }

    /// <summary>Seconds for which a captain keeps his place, and a question its answer, while his line is gone.</summary>
    const double KeepsLead = 180;
    /// <summary>Whose line is gone, and until when his place is kept.</summary>
    readonly Dictionary<uint, double> away = [];

    /// <summary>By a hero who is here, or who may still come back.</summary>
    bool IsLed(Team team) => People.FindOnlineHero(team.Leader) is not null || away.TryGetValue(team.Leader, out double until) && Clocks.ExactReal < until;

    /// <summary>A team whose captain stays away gets another.</summary>
    void FindCaptain(Team team)
    {
        if (All.Contains(team) && !IsLed(team) && HeroesOf(team).FirstOrDefault() is { } next) Lead(team, next.ID);
    }

    public override void OnDisconnected(Hero hero)
    {
        // What he was asked he may still answer when his line is back.
        World.RunAfter(KeepsLead, () => { if (People.FindOnlineHero(hero.ID) is null) asked.RemoveWhere(one => one.To == hero.ID); });
        seekers.Remove(hero.ID);
        if (Of(hero) is not { } team) return;
        away[hero.ID] = Clocks.ExactReal + KeepsLead;
        team.Seen = Clocks.Device;
        Tell(team, new H0912_tagTeamMemberLoginInfo { PlayerID = hero.ID, Type = Away }, hero);
        Says(team, hero.ID, Refuses);
        if (team.Leader == hero.ID) World.RunAfter(KeepsLead, () => FindCaptain(team));
    }

    public override void OnLevelUp(Hero hero)
    {
        if (Of(hero) is { } team)
            Tell(team, new HB905_tagGCTeamMemberRefreshProperty { PlayerID = hero.ID, RefreshType = (byte)PlayerDataType.LV, Value = hero.Level });
    }

    Team Found(uint leader, uint aim, ushort line, ushort from, ushort to)
    {
        var team = new Team { ID = ++World.Saved<AllTeams>().Last, Members = [leader], Aim = aim, Line = line, From = Math.Min(from, to),
            To = to == 0 ? HighestLevel : to };
        All.Add(team);
        return team;
    }

    void Answer(Hero hero, CB901_tagCGCreateTeam wish)
    {
        if (Of(hero) is null) Show(Found(hero.ID, wish.TagMapID, wish.TagMapEx, wish.ReqMinLV, wish.ReqMaxLV));
    }

    void Answer(Hero hero, CB903_tagCGChangeTeamInfo wish)
    {
        if (Of(hero) is not { } team || team.Leader != hero.ID) return;
        (team.Aim, team.Line, team.From, team.To) = (wish.TagMapID, wish.TagMapEx, wish.ReqMinLV, wish.ReqMaxLV);
        Tell(team, new HB903_tagGCTeamInfoChange { TagMapID = team.Aim, TagMapEx = team.Line, ReqMinLV = team.From, ReqMaxLV = team.To });
    }

    /// <summary>False when there is no room, or he belongs somewhere else.</summary>
    bool Join(Team team, uint player)
    {
        if (team.IsFull || Of(player) is not null) return false;
        team.Members.Add(player);
        asked.RemoveWhere(one => one.To == player || one.By == player);
        StopSeeking(player);
        // Somebody whom nobody plays leads only until a hero comes along.
        if (!IsLed(team) && People.FindOnlineHero(player) is not null) Put(team, player, first: true);
        Show(team);
        if (team.IsFull) StopSeeking(team.Leader);
        return true;
    }

    static void Put(Team team, uint player, bool first)
    {
        team.Members.Remove(player);
        team.Members.Insert(first ? 0 : team.Members.Count, player);
    }

    void Lead(Team team, uint player)
    {
        StopSeeking(team.Leader);
        Put(team, player, first: true);
        Show(team);
    }

    void Part(Team team, uint player, byte reason)
    {
        StopSeeking(player);
        bool isLed = team.Leader != player && IsLed(team);
        if (checks.TryGetValue(team.ID, out var check)) End(team, check, failed: true);
        Tell(team, new H0906_tagPlayerLeaveTeamMsg { PlayerID = player, Reason = reason });
        team.Members.Remove(player);
        if (team.Members.Any(id => World.Accounts.Heroes.Any(hero => hero.ID == id)))
        {
            if (!isLed && People.FindOnlineHero(team.Leader) is null && HeroesOf(team).FirstOrDefault() is { } next) Put(team, next.ID, first: true);
            Show(team);
        }
        else All.Remove(team);
    }

    void Answer(Hero hero, C0907_tagCLeaveTeam wish) { if (Of(hero) is { } team) Part(team, hero.ID, 0); }

    void Answer(Hero hero, C0902_tagCLeaderKickPlayer wish)
    {
        if (Of(hero) is { } team && team.Leader == hero.ID && wish.PlayerID != hero.ID && team.Members.Contains(wish.PlayerID))
            Part(team, wish.PlayerID, 1);
    }

    /// <summary>Neighbours don't lead: they would only walk in circles.</summary>
    void Answer(Hero hero, C0906_tagCTeamChangeMemberState wish)
    {
        if (wish.MemberLV != Captain || Of(hero) is not { } team || team.Leader != hero.ID || !team.Members.Contains(wish.PlayerID)) return;
        if (People.FindOnlineHero(wish.PlayerID) is not null) Lead(team, wish.PlayerID); else Notices.Send(hero, "Team_WontLead");
    }
}
