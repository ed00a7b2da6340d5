namespace PracticeWorld.Features;

/// <summary>
/// Guilds. Two exist from the start: one accepts everybody, the other decides on applications. Their members are simulated players, who are
/// online at certain hours, contribute twice what the hero contributes, and write in the chat.
/// </summary>
sealed partial class Guilds : Feature
{
    internal const int Function = FuncIds.Guilds;
    const uint FirstGuild = 501;

    sealed class AllGuilds
    {
        public uint Next = FirstGuild, NextNeighbour = FirstNeighbour;
        public int Founded;
        public List<GuildData> Houses = [];
    }

    static DateTime Now => Clocks.Device;
    void Write(uint to, string template, string word) { if (HeroOf(to) is { } hero) World.Get<Mail>().Send(hero, template, null, word); }
    internal static void Notice(Hero hero, string key) => hero.Send(new H0212_tagNotifyCode { Msg = key });

    AllGuilds Book
    {
        get
        {
            var book = World.Saved<AllGuilds>();
            if (book.Houses.Count == 0) Settle(book);
            foreach (var house in book.Houses) house.Turn(Now);
            return book;
        }
    }

    internal IReadOnlyList<GuildData> Houses => Book.Houses;
    internal GuildData? Of(Hero hero) => Of(hero.ID);
    internal GuildData? Of(uint member) => Book.Houses.Find(house => house.Of(member) is not null);
    /// <summary>Online players of the guild, without simulated members.</summary>
    internal IEnumerable<Hero> Here(GuildData house) => World.OnlineHeroes.Where(one => house.Of(one.ID) is not null);
    Hero? HeroOf(uint id) => World.Accounts.Heroes.FirstOrDefault(one => one.ID == id);

    /// <summary>The hero's guild if his duty gives him this right, else null.</summary>
    GuildData? With(Hero hero, PlayerFairyData.LimitFunc right)
    {
        int[]? lowest = ConfigParse.GetMultipleStr<int>(ServerTables.Text("FamilyPurview"));
        return Of(hero) is { } house && FamilyConfig.HasRight(lowest, right, house.Of(hero.ID)!.Duty) ? house : null;
    }

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record)
    {
        if (Of(hero) is { } house) (record.Family, record.FamilyName, record.FamilyLV) = (house.Id, house.Name, house.Of(hero.ID)!.Duty);
    }

    public override void OnLogin(Hero hero)
    {
        hero.Send(new HA40D_tagGCServerCreatFamilyTimes { Times = (uint)Book.Founded });
        TellWishes(hero);
        if (Of(hero) is not { } house)
        {
            // The client may still show a guild that the hero has lost while he was offline.
            TellPlace(hero, null);
            TellPrepared(hero);
            return;
        }
        InheritKey(hero, house);
        Welcome(hero, house);
    }

    public override void OnNewDay(Hero hero)
    {
        if (Of(hero) is not { } house) return;
        TellSalary(hero);
        TellDeeds(hero);
        // On Mondays the weekly counts for the boss and for notices are reset.
        TellBeast(hero, house);
        hero.Send(Told(house));
    }

    /// <summary>Sends what the client needs before it requests the guild's data.</summary>
    void Welcome(Hero hero, GuildData house)
    {
        house.Of(hero.ID)!.Left = null;
        TellPlace(hero, house);
        TellArts(hero);
        TellSalary(hero);
        TellDeeds(hero);
        TellBeast(hero, house);
        TellApplications(hero, house);
    }

    void TellPlace(Hero hero, GuildData? house) => hero.Send(new H0430_tagPlayerInFamilyInfoRefresh
    {
        PlayerID = hero.ID, FamilyName = house?.Name ?? "", FamilyMemberLV = house?.Of(hero.ID)?.Duty ?? 0,
    });

    public override void OnDisconnected(Hero hero)
    {
        if (Of(hero) is not { } house) return;
        house.Of(hero.ID)!.Left = Now;
        Changed(house);
    }

    void Answer(Hero hero, C0F07_tagCGetFamilyInfo ask) { if (Of(hero) is { } house) hero.Send(Told(house)); }

    /// <summary>
    /// Sends the changed guild to the player who changed it. The other clients are only informed, and request it when they need it.
    /// </summary>
    void Changed(GuildData house, Hero? by = null)
    {
        foreach (var one in Here(house))
            if (one == by) one.Send(Told(house)); else one.Send(new H0F05_tagFamilyChange());
    }

    H0F03_tagRoleFamilyInfo Told(GuildData house) => new()
    {
        FamilyID = house.Id, FamilyName = house.Name, FamilyLV = house.Level, FamilyMoney = house.Funds, FamilyHornor = house.Food,
        Broadcast = house.Notice,
        FamilyActiveValue = (uint)house.Members.Sum(static one => one.Given), LastWeekFamilyActiveValue = house.LastWeekGiven,
        Point = (uint)World.Get<FairyLeague>().RankOf(house.Id), Extra2 = house.WeekFunds, Extra3 = house.NoticesWritten, AcceptJoin = (byte)(house.TakesAll ? 1 : 0),
        Member = [.. house.Members.Select(one => Told(house, one))],
    };

    H0F03_tagRoleFamilyInfo.tagRoleFamilyMember Told(GuildData house, GuildData.Member one)
    {
        var (name, job, level) = About(one);
        return new()
        {
            PlayerID = one.Id, Name = name, Job = job, LV = level, FamilyLV = one.Duty, FamilyName = house.Name, FamilyActiveValue = one.Given,
            LastWeekFamilyActiveValue = one.LastWeek, OfficialRank = RealmAt(level), Exattr2 = Away(one),
        };
    }

    (string Name, byte Job, ushort Level) About(GuildData.Member one) => one.IsNeighbour ? (one.Name, one.Job, one.Level)
        : HeroOf(one.Id) is { } hero ? (hero.Name, hero.Job, hero.Level) : ("?", (byte)1, (ushort)1);

    /// <summary>The usual realm of a hero at this level.</summary>
    static byte RealmAt(int level) => (byte)ServerTables<RealmConfig>.All.Count(row => row.NeedLV > 0 && row.NeedLV <= level);

    /// <summary>0 if the member is online, else the timestamp at which he went offline.</summary>
    uint Away(GuildData.Member one) => one.IsNeighbour ? AwaySince(one) is { } since ? ServerTime.Stamp(since) : 0
        : World.OnlineHeroes.Any(hero => hero.ID == one.Id) ? 0 : one.Left is { } left ? ServerTime.Stamp(left) : 1;

    void Answer(Hero hero, CA401_tagCGViewFamilyPage ask)
    {
        int size = Math.Clamp((int)ask.ShowCount, 1, 50);
        SendList(hero, [.. Listed.Skip(ask.PageIndex * size).Take(size)], ask.PageIndex, searching: 0);
    }

    void Answer(Hero hero, C0F0D_tagCSearchFamily ask)
    {
        var words = UIHelper.ServerStringTrim(ask.Msg).Trim();
        SendList(hero, [.. Listed.Where(one => one.Name.Contains(words, StringComparison.OrdinalIgnoreCase)).Take(50)], 0, searching: 1);
    }

    IEnumerable<GuildData> Listed => Book.Houses.OrderByDescending(PowerOf);
    long PowerOf(GuildData house) => house.Members.Sum(one =>
        (long)(!one.IsNeighbour && HeroOf(one.Id) is { } hero ? World.Get<HeroHealth>().AttributesOf(hero).Power : HeroHealth.PowerAtLevel(About(one).Level)));

    void SendList(Hero hero, GuildData[] houses, ushort page, byte searching) => hero.Send(new HA408_tagGCPyAllFamilyView
    {
        TotalCount = (uint)Book.Houses.Count, CurPage = page, IsSearching = searching,
        Family = [.. houses.Select((house, i) => new HA408_tagGCPyAllFamilyView.tagGCPyFamilyView
        {
            FamilyIndex = (ushort)i, FamilyID = house.Id, FamilyName = house.Name, FamilyLV = house.Level,
            FamilyMemberCount = (ushort)house.Members.Count,
            LeaderID = house.Head?.Id ?? 0, LeaderName = house.Head is { } head ? About(head).Name : "",
            LeaderOfficialRank = house.Head is { } one ? RealmAt(About(one).Level) : (byte)0,
            JoinAccept = (byte)(house.TakesAll ? 1 : 0), TotalFightPower = (uint)(PowerOf(house) % 100_000_000), WarRank = (byte)World.Get<FairyLeague>().RankOf(house.Id),
            TotalFightPowerEx = (uint)(PowerOf(house) / 100_000_000),
        })],
    });
}
