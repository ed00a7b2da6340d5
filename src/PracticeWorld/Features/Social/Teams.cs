using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// Teams of up to four players. A team is kept until all its members have been offline for half an hour. Simulated players can join too.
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
        /// <summary>Player ids; the first one is the captain.</summary>
        public List<uint> Members = [];
        public uint Aim;
        public ushort Line, From = 1, To = HighestLevel;
        /// <summary>When one of its members was last online.</summary>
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

    /// <summary>Null if the player is in no team.</summary>
    internal Team? Of(uint player) => All.Find(team => team.Members.Contains(player));
    internal Team? Of(Hero hero) => Of(hero.ID);
    internal uint IdOf(Hero hero) => Of(hero)?.ID ?? 0;
    internal IEnumerable<Hero> HeroesOf(Team team) => World.OnlineHeroes.Where(hero => team.Members.Contains(hero.ID));
    /// <summary>Ids of the simulated players in the hero's team.</summary>
    internal IEnumerable<uint> NeighboursOf(Hero hero) => Of(hero)?.Members.Where(id => World.Accounts.Heroes.All(one => one.ID != id)) ?? [];

    /// <summary>Number of teammates on the hero's map. Simulated ones are always counted.</summary>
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
        // The client may still show a team that the hero has lost while he was offline.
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

    /// <summary>Seconds after a disconnect during which a captain keeps his place and invitations stay open.</summary>
    const double KeepsLead = 180;
    /// <summary>Disconnected players, and until when their place is kept.</summary>
    readonly Dictionary<uint, double> away = [];

    /// <summary>True if the captain is online or may still reconnect.</summary>
    bool IsLed(Team team) => People.FindOnlineHero(team.Leader) is not null || away.TryGetValue(team.Leader, out double until) && Clocks.ExactReal < until;

    /// <summary>Chooses a new captain if the old one has not reconnected in time.</summary>
    void FindCaptain(Team team)
    {
        if (All.Contains(team) && !IsLed(team) && HeroesOf(team).FirstOrDefault() is { } next) Lead(team, next.ID);
    }

    public override void OnDisconnected(Hero hero)
    {
        // After a reconnect the player can still answer open invitations.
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

    /// <summary>Returns false if the team is full or the player is already in one.</summary>
    bool Join(Team team, uint player)
    {
        if (team.IsFull || Of(player) is not null) return false;
        team.Members.Add(player);
        asked.RemoveWhere(one => one.To == player || one.By == player);
        StopSeeking(player);
        // A real player replaces a simulated captain.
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

    /// <summary>Only real players can become captain.</summary>
    void Answer(Hero hero, C0906_tagCTeamChangeMemberState wish)
    {
        if (wish.MemberLV != Captain || Of(hero) is not { } team || team.Leader != hero.ID || !team.Members.Contains(wish.PlayerID)) return;
        if (People.FindOnlineHero(wish.PlayerID) is not null) Lead(team, wish.PlayerID); else Notices.Send(hero, "Team_WontLead");
    }
}
