using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// Guilds. Two exist from the start: one accepts everybody, the other decides on applications. Their members are simulated players, who are
/// online at certain hours, contribute twice what the hero contributes, and write in the chat.
/// </summary>
sealed partial class Guilds : Feature
{
    internal const int Function = FuncIds.Guilds;
    const uint FirstGuildId = 501;

    sealed class AllGuilds
    {
        public uint Next = FirstGuildId;
        [JsonPropertyName("NextNeighbour")] public uint NextNpcId = FirstNpcId;
        public int Founded;
        [JsonPropertyName("Houses")] public List<GuildData> All = [];
    }

    static DateTime Now => Clocks.Now;
    PlayerDirectory Players => World.Get<PlayerDirectory>();
    void SendMail(uint to, string template, string word) { if (FindHero(to) is { } hero) World.Get<Mail>().Send(hero, template, null, word); }
    internal static void SendNotice(Hero hero, string key) => hero.Send(new H0212_tagNotifyCode { Msg = key });

    AllGuilds SavedGuilds
    {
        get
        {
            var guilds = World.Saved<AllGuilds>();
            if (guilds.All.Count == 0) CreateFirstGuilds(guilds);
            foreach (var guild in guilds.All) guild.UpdateWeek(Now);
            return guilds;
        }
    }

    internal IReadOnlyList<GuildData> All => SavedGuilds.All;
    internal GuildData? GetGuild(Hero hero) => GetGuild(hero.ID);
    internal GuildData? GetGuild(uint member) => SavedGuilds.All.Find(guild => guild.GetMember(member) is not null);
    /// <summary>Online players of the guild, without simulated members.</summary>
    internal IEnumerable<Hero> GetOnlineMembers(GuildData guild) => World.OnlineHeroes.Where(one => guild.GetMember(one.ID) is not null);
    Hero? FindHero(uint id) => World.Accounts.Heroes.FirstOrDefault(one => one.ID == id);

    /// <summary>The hero's guild if his duty gives him this right, else null.</summary>
    GuildData? GetGuildWithRight(Hero hero, PlayerFairyData.LimitFunc right)
    {
        int[]? lowest = ConfigParse.GetMultipleStr<int>(ServerTables.Text("FamilyPurview"));
        return GetGuild(hero) is { } guild && FamilyConfig.HasRight(lowest, right, guild.GetMember(hero.ID)!.Duty) ? guild : null;
    }

    /// <summary>
    /// The same for a request that needs the right. The hero may have lost it since he opened the window, so a notice says that he lacks it.
    /// </summary>
    GuildData? CheckRight(Hero hero, PlayerFairyData.LimitFunc right)
    {
        var guild = GetGuildWithRight(hero, right);
        if (guild is null && GetGuild(hero) is not null) SendNotice(hero, "Guild_NoRight");
        return guild;
    }

    /// <summary>Refuses a request that was meant for an earlier state of the guild, and sends the current one.</summary>
    void RefuseOutdated(Hero hero, GuildData guild)
    {
        SendNotice(hero, "Guild_Changed");
        hero.Send(ToRecord(guild));
    }

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record)
    {
        if (GetGuild(hero) is { } guild) (record.Family, record.FamilyName, record.FamilyLV) = (guild.Id, guild.Name, guild.GetMember(hero.ID)!.Duty);
    }

    public override void OnLogin(Hero hero)
    {
        hero.Send(new HA40D_tagGCServerCreatFamilyTimes { Times = (uint)SavedGuilds.Founded });
        UpdateUnclaimed(hero);
        SendApplications(hero);
        if (GetGuild(hero) is not { } guild)
        {
            // The client may still show a guild that the hero has lost while he was offline.
            SendDuty(hero, null);
            SendPreparedGuilds(hero);
            return;
        }
        ReplaceAbsentLeader(hero, guild);
        SendMemberData(hero, guild);
        // The others see that he is online again. His own client requests the guild's data after the login.
        foreach (var other in GetOnlineMembers(guild)) if (other != hero) other.Send(new H0F05_tagFamilyChange());
        // If nobody came to the last boss, the guild has got back the dishes that calling one costs.
        World.RunAfter(SecondsFromLoginToNpcCall, () => LetNpcCallBoss(guild));
    }

    public override void OnNewDay(Hero hero)
    {
        UpdateUnclaimed(hero);
        if (GetGuild(hero) is not { } guild) return;
        SendDailyReward(hero);
        SendActivities(hero);
        // On Mondays the weekly counts for the boss and for notices are reset.
        SendBossState(hero, guild);
        hero.Send(ToRecord(guild));
    }

    /// <summary>Sends what the client needs before it requests the guild's data.</summary>
    void SendMemberData(Hero hero, GuildData guild)
    {
        guild.GetMember(hero.ID)!.OfflineSince = null;
        SendDuty(hero, guild);
        SendSkills(hero);
        SendDailyReward(hero);
        SendActivities(hero);
        SendBossState(hero, guild);
        SendApplicants(hero, guild);
        ScheduleFirstNpcs(guild);
    }

    void SendDuty(Hero hero, GuildData? guild) => hero.Send(new H0430_tagPlayerInFamilyInfoRefresh
    {
        PlayerID = hero.ID, FamilyName = guild?.Name ?? "", FamilyMemberLV = guild?.GetMember(hero.ID)?.Duty ?? 0,
    });

    public override void OnDisconnected(Hero hero)
    {
        if (GetGuild(hero) is not { } guild) return;
        guild.GetMember(hero.ID)!.OfflineSince = Now;
        OnChanged(guild);
    }

    internal void OnRenamed(Hero hero) => UpdateLists(hero);
    internal void OnRealmChanged(Hero hero) => UpdateLists(hero);
    public override void OnLevelUp(Hero hero) => UpdateLists(hero);

    /// <summary>Updates the list of members or applicants in which other players see this hero.</summary>
    void UpdateLists(Hero hero)
    {
        if (GetGuild(hero) is { } guild) OnChanged(guild, hero);
        else foreach (var wanted in SavedGuilds.All.Where(one => HasApplied(one, hero))) SendApplicants(wanted);
    }

    void Answer(Hero hero, C0F07_tagCGetFamilyInfo request) { if (GetGuild(hero) is { } guild) hero.Send(ToRecord(guild)); }

    /// <summary>
    /// Sends the changed guild to the player who changed it. The other clients are only informed, and request it when they need it.
    /// </summary>
    void OnChanged(GuildData guild, Hero? changer = null)
    {
        foreach (var hero in GetOnlineMembers(guild))
            if (hero == changer) hero.Send(ToRecord(guild)); else hero.Send(new H0F05_tagFamilyChange());
    }

    /// <summary>Members see the rank of their guild in the league.</summary>
    internal void OnRanksChanged() { foreach (var guild in SavedGuilds.All) OnChanged(guild); }

    H0F03_tagRoleFamilyInfo ToRecord(GuildData guild) => new()
    {
        FamilyID = guild.Id, FamilyName = guild.Name, FamilyLV = guild.Level, FamilyMoney = guild.Funds, FamilyHornor = guild.Dishes,
        Broadcast = guild.Notice,
        FamilyActiveValue = (uint)guild.Members.Sum(static one => one.Contribution), LastWeekFamilyActiveValue = guild.LastWeekGiven,
        Point = (uint)World.Get<FairyLeague>().GetRank(guild.Id), Extra2 = guild.WeekFunds, Extra3 = guild.NoticesWritten,
        AcceptJoin = (byte)(guild.TakesAll ? 1 : 0),
        Member = [.. guild.Members.Select(one => ToRecord(guild, one))],
    };

    H0F03_tagRoleFamilyInfo.tagRoleFamilyMember ToRecord(GuildData guild, GuildData.Member member)
    {
        var (name, job, level) = GetMemberInfo(member);
        return new()
        {
            PlayerID = member.Id, Name = name, Job = job, LV = level, FamilyLV = member.Duty, FamilyName = guild.Name,
            FamilyActiveValue = member.Contribution,
            LastWeekFamilyActiveValue = member.LastWeek, OfficialRank = GetRealm(member), Exattr2 = GetOfflineTime(member),
        };
    }

    (string Name, byte Job, ushort Level) GetMemberInfo(GuildData.Member member) =>
        member.IsSimulated ? (member.Name, member.Job, Players.Describe(member).Level)
        : FindHero(member.Id) is { } hero ? (hero.Name, hero.Job, hero.Level) : ("?", (byte)1, (ushort)1);

    byte GetRealm(GuildData.Member member) => (byte)(!member.IsSimulated && FindHero(member.Id) is { } hero ? Realms.GetRealm(hero)
        : Players.Describe(member).Realm);

    /// <summary>0 if the member is online, else the timestamp at which he went offline.</summary>
    uint GetOfflineTime(GuildData.Member member) => member.IsSimulated ? GetOfflineSince(member) is { } since ? ServerTime.ToTimestamp(since) : 0
        : World.OnlineHeroes.Any(hero => hero.ID == member.Id) ? 0 : member.OfflineSince is { } left ? ServerTime.ToTimestamp(left) : 1;

    void Answer(Hero hero, CA401_tagCGViewFamilyPage request)
    {
        int size = Math.Clamp((int)request.ShowCount, 1, 50);
        SendList(hero, [.. SortedGuilds.Skip(request.PageIndex * size).Take(size)], request.PageIndex, searching: 0);
    }

    void Answer(Hero hero, C0F0D_tagCSearchFamily request)
    {
        var words = UIHelper.ServerStringTrim(request.Msg).Trim();
        SendList(hero, [.. SortedGuilds.Where(one => one.Name.Contains(words, StringComparison.OrdinalIgnoreCase)).Take(50)], 0, searching: 1);
    }

    IEnumerable<GuildData> SortedGuilds => SavedGuilds.All.OrderByDescending(GetPower);
    long GetPower(GuildData guild) => guild.Members.Sum(one =>
        (long)(!one.IsSimulated && FindHero(one.Id) is { } hero ? World.Get<HeroHealth>().GetAttributes(hero).Power
            : one.IsSimulated ? Players.Describe(one).Power : 0));

    void SendList(Hero hero, GuildData[] guilds, ushort page, byte searching) => hero.Send(new HA408_tagGCPyAllFamilyView
    {
        TotalCount = (uint)SavedGuilds.All.Count, CurPage = page, IsSearching = searching,
        Family = [.. guilds.Select((guild, i) => new HA408_tagGCPyAllFamilyView.tagGCPyFamilyView
        {
            FamilyIndex = (ushort)i, FamilyID = guild.Id, FamilyName = guild.Name, FamilyLV = guild.Level,
            FamilyMemberCount = (ushort)guild.Members.Count,
            LeaderID = guild.LeadingMember?.Id ?? 0, LeaderName = guild.LeadingMember is { } leader ? GetMemberInfo(leader).Name : "",
            LeaderOfficialRank = guild.LeadingMember is { } member ? GetRealm(member) : (byte)0,
            JoinAccept = (byte)(guild.TakesAll ? 1 : 0), TotalFightPower = (uint)(GetPower(guild) % 100_000_000),
            WarRank = (byte)World.Get<FairyLeague>().GetRank(guild.Id),
            TotalFightPowerEx = (uint)(GetPower(guild) / 100_000_000),
        })],
    });
}
