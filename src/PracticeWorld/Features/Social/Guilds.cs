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
        public uint Next = FirstGuildId, NextNeighbour = FirstNpcId;
        public int Founded;
        public List<GuildData> Houses = [];
    }

    static DateTime Now => Clocks.Device;
    void SendMail(uint to, string template, string word) { if (FindHero(to) is { } hero) World.Get<Mail>().Send(hero, template, null, word); }
    internal static void SendNotice(Hero hero, string key) => hero.Send(new H0212_tagNotifyCode { Msg = key });

    AllGuilds SavedGuilds
    {
        get
        {
            var book = World.Saved<AllGuilds>();
            if (book.Houses.Count == 0) CreateFirstGuilds(book);
            foreach (var house in book.Houses) house.UpdateWeek(Now);
            return book;
        }
    }

    internal IReadOnlyList<GuildData> All => SavedGuilds.Houses;
    internal GuildData? GetGuild(Hero hero) => GetGuild(hero.ID);
    internal GuildData? GetGuild(uint member) => SavedGuilds.Houses.Find(house => house.GetMember(member) is not null);
    /// <summary>Online players of the guild, without simulated members.</summary>
    internal IEnumerable<Hero> GetOnlineMembers(GuildData house) => World.OnlineHeroes.Where(one => house.GetMember(one.ID) is not null);
    Hero? FindHero(uint id) => World.Accounts.Heroes.FirstOrDefault(one => one.ID == id);

    /// <summary>The hero's guild if his duty gives him this right, else null.</summary>
    GuildData? GetGuildWithRight(Hero hero, PlayerFairyData.LimitFunc right)
    {
        int[]? lowest = ConfigParse.GetMultipleStr<int>(ServerTables.Text("FamilyPurview"));
        return GetGuild(hero) is { } house && FamilyConfig.HasRight(lowest, right, house.GetMember(hero.ID)!.Duty) ? house : null;
    }

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record)
    {
        if (GetGuild(hero) is { } house) (record.Family, record.FamilyName, record.FamilyLV) = (house.Id, house.Name, house.GetMember(hero.ID)!.Duty);
    }

    public override void OnLogin(Hero hero)
    {
        hero.Send(new HA40D_tagGCServerCreatFamilyTimes { Times = (uint)SavedGuilds.Founded });
        SendApplications(hero);
        if (GetGuild(hero) is not { } house)
        {
            // The client may still show a guild that the hero has lost while he was offline.
            SendDuty(hero, null);
            SendPreparedGuilds(hero);
            return;
        }
        ReplaceAbsentLeader(hero, house);
        SendMemberData(hero, house);
        // The guild may have enough dishes since a boss to whom nobody came.
        World.RunAfter(SecondsFromLoginToNpcCall, () => LetNpcCallBoss(house));
    }

    public override void OnNewDay(Hero hero)
    {
        if (GetGuild(hero) is not { } house) return;
        SendDailyReward(hero);
        SendActivities(hero);
        // On Mondays the weekly counts for the boss and for notices are reset.
        SendBossState(hero, house);
        hero.Send(ToRecord(house));
    }

    /// <summary>Sends what the client needs before it requests the guild's data.</summary>
    void SendMemberData(Hero hero, GuildData house)
    {
        house.GetMember(hero.ID)!.OfflineSince = null;
        SendDuty(hero, house);
        SendSkills(hero);
        SendDailyReward(hero);
        SendActivities(hero);
        SendBossState(hero, house);
        SendApplicants(hero, house);
        ScheduleFirstNpcs(house);
    }

    void SendDuty(Hero hero, GuildData? house) => hero.Send(new H0430_tagPlayerInFamilyInfoRefresh
    {
        PlayerID = hero.ID, FamilyName = house?.Name ?? "", FamilyMemberLV = house?.GetMember(hero.ID)?.Duty ?? 0,
    });

    public override void OnDisconnected(Hero hero)
    {
        if (GetGuild(hero) is not { } house) return;
        house.GetMember(hero.ID)!.OfflineSince = Now;
        OnChanged(house);
    }

    void Answer(Hero hero, C0F07_tagCGetFamilyInfo request) { if (GetGuild(hero) is { } house) hero.Send(ToRecord(house)); }

    /// <summary>
    /// Sends the changed guild to the player who changed it. The other clients are only informed, and request it when they need it.
    /// </summary>
    void OnChanged(GuildData house, Hero? by = null)
    {
        foreach (var hero in GetOnlineMembers(house))
            if (hero == by) hero.Send(ToRecord(house)); else hero.Send(new H0F05_tagFamilyChange());
    }

    H0F03_tagRoleFamilyInfo ToRecord(GuildData house) => new()
    {
        FamilyID = house.Id, FamilyName = house.Name, FamilyLV = house.Level, FamilyMoney = house.Funds, FamilyHornor = house.Food,
        Broadcast = house.Notice,
        FamilyActiveValue = (uint)house.Members.Sum(static one => one.Contribution), LastWeekFamilyActiveValue = house.LastWeekGiven,
        Point = (uint)World.Get<FairyLeague>().GetRank(house.Id), Extra2 = house.WeekFunds, Extra3 = house.NoticesWritten,
        AcceptJoin = (byte)(house.TakesAll ? 1 : 0),
        Member = [.. house.Members.Select(one => ToRecord(house, one))],
    };

    H0F03_tagRoleFamilyInfo.tagRoleFamilyMember ToRecord(GuildData house, GuildData.Member member)
    {
        var (name, job, level) = GetMemberInfo(member);
        return new()
        {
            PlayerID = member.Id, Name = name, Job = job, LV = level, FamilyLV = member.Duty, FamilyName = house.Name,
            FamilyActiveValue = member.Contribution,
            LastWeekFamilyActiveValue = member.LastWeek, OfficialRank = GetRealmAtLevel(level), Exattr2 = GetOfflineTime(member),
        };
    }

    (string Name, byte Job, ushort Level) GetMemberInfo(GuildData.Member member) => member.IsSimulated ? (member.Name, member.Job, member.Level)
        : FindHero(member.Id) is { } hero ? (hero.Name, hero.Job, hero.Level) : ("?", (byte)1, (ushort)1);

    /// <summary>The usual realm of a hero at this level.</summary>
    static byte GetRealmAtLevel(int level) => (byte)ServerTables<RealmConfig>.All.Count(row => row.NeedLV > 0 && row.NeedLV <= level);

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

    IEnumerable<GuildData> SortedGuilds => SavedGuilds.Houses.OrderByDescending(GetPower);
    long GetPower(GuildData house) => house.Members.Sum(one =>
        (long)(!one.IsSimulated && FindHero(one.Id) is { } hero ? World.Get<HeroHealth>().GetAttributes(hero).Power
            : HeroHealth.PowerAtLevel(GetMemberInfo(one).Level)));

    void SendList(Hero hero, GuildData[] houses, ushort page, byte searching) => hero.Send(new HA408_tagGCPyAllFamilyView
    {
        TotalCount = (uint)SavedGuilds.Houses.Count, CurPage = page, IsSearching = searching,
        Family = [.. houses.Select((house, i) => new HA408_tagGCPyAllFamilyView.tagGCPyFamilyView
        {
            FamilyIndex = (ushort)i, FamilyID = house.Id, FamilyName = house.Name, FamilyLV = house.Level,
            FamilyMemberCount = (ushort)house.Members.Count,
            LeaderID = house.LeadingMember?.Id ?? 0, LeaderName = house.LeadingMember is { } head ? GetMemberInfo(head).Name : "",
            LeaderOfficialRank = house.LeadingMember is { } member ? GetRealmAtLevel(GetMemberInfo(member).Level) : (byte)0,
            JoinAccept = (byte)(house.TakesAll ? 1 : 0), TotalFightPower = (uint)(GetPower(house) % 100_000_000),
            WarRank = (byte)World.Get<FairyLeague>().GetRank(house.Id),
            TotalFightPowerEx = (uint)(GetPower(house) / 100_000_000),
        })],
    });
}
