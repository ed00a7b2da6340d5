using Vexal.UI;

namespace PracticeWorld.Features;

// Founding, joining and leaving guilds.
sealed partial class Guilds
{
    const int MinNameLength = 2, MaxNameLength = 20, MinLevelToApply = 40;
    const double NpcAnswerSeconds = 8, SecondsToFirstNpcs = 3600, SecondsToHint = 25;
    /// <summary>This notice also makes the client request its list of guilds again.</summary>
    const string GuildGoneNotice = "jiazu_dravi_671654";

    /// <summary>How many guilds a hero has ever founded.</summary>
    sealed class FoundedGuilds { public int Count; }

    readonly HashSet<uint> hintedHeroes = [];
    /// <summary>Invitations that haven't been answered yet, and who has sent them. Only these can be accepted.</summary>
    readonly HashSet<(uint Guild, uint Hero, uint Sender)> invitations = [];

    void SendPreparedGuilds(Hero hero) => hero.Send(new HA40A_tagGCFakeFamilyInfo
    {
        FakeIDList = [.. Enumerable.Range(1, PreparedNames.Count).Where(id => !IsTaken(PreparedNames[id - 1])).Select(static id => (uint)id)],
    });

    /// <summary>Heroes without a guild get a hint which guild has free places.</summary>
    public override void OnMapEntered(Hero hero)
    {
        if (hero.InstanceId != 0 || !CanJoinGuild(hero) || !hintedHeroes.Add(hero.ID)) return;
        World.RunAfter(SecondsToHint, () =>
        {
            if (hero.IsInWorld && CanJoinGuild(hero) && SavedGuilds.All.Find(static guild => guild.HasRoom) is { } open)
                Notices.Send(hero, "Guild_HasRoom", open.Name, $"{open.Id}");
        });
    }

    static List<string> PreparedNames => RecordReading.TryParse(ServerTables.Text("FakeFamilyName"))?.ToObject<List<string>>() ?? [];

    void SendApplications(Hero hero) => hero.Send(new HA501_tagMCNotifyRequestJoinFamilyInfo
    {
        RequestAddFamilyInfo = [.. SavedGuilds.All.Where(guild => guild.Applications.Exists(one => one.Id == hero.ID))
            .Select(static guild => new HA501_tagMCNotifyRequestJoinFamilyInfo.tagRequestAddFamilyInfo { RequestFamilyID = guild.Id })],
    });

    bool CanJoinGuild(Hero hero) => Functions.IsOpen(hero, Function) && GetGuild(hero) is null;

    static bool IsValidName(string name) =>
        name.Length is >= MinNameLength and <= MaxNameLength && !name.Any(char.IsControl) && !UIHelper.HasSpecialCharac(name);
    bool IsTaken(string name) => SavedGuilds.All.Exists(one => string.Equals(one.Name, name, StringComparison.OrdinalIgnoreCase));

    void Answer(Hero hero, CA404_tagCGPyCreatFamily request)
    {
        if (!CanJoinGuild(hero)) return;
        bool isPrepared = request.FakeID > 0;
        if (isPrepared && request.FakeID > PreparedNames.Count) return;
        var name = isPrepared ? PreparedNames[request.FakeID - 1] : UIHelper.ServerStringTrim(request.Name).Trim();
        if (!isPrepared && !IsValidName(name)) SendNotice(hero, "FamilyNameChangeUnlegal");
        else if (IsTaken(name)) SendNotice(hero, "FamilyNameChangeUsed");
        else if (ServerTables.Number("CreateFamilyMinLV") is var minLevel && hero.Level < minLevel)
            Notices.Send(hero, "Guild_FoundedTooEarly", $"{minLevel}");
        else if (isPrepared || TryPayFounding(hero)) FoundGuild(hero, name, isPrepared);
    }

    bool TryPayFounding(Hero hero) =>
        SavedGuilds.Founded < ServerTables.Number("CreateFamilyNeedMoney", 3)
            || World.Get<Wallet>().Pay(hero, Money.BoundDiamonds, (uint)ServerTables.Number("CreateFamilyNeedMoney"));

    /// <summary>Founds a guild. Prepared guilds already have simulated members; others get some later.</summary>
    void FoundGuild(Hero hero, string name, bool isPrepared)
    {
        var guild = FoundGuild(SavedGuilds, name, "", []);
        SavedGuilds.Founded++;
        if (isPrepared) AddNpcMembers(guild, Chance.Int(3, 9));
        else guild.NpcsComeAt = Now.AddSeconds(SecondsToFirstNpcs);
        AddHero(hero, guild, GuildData.Leader);
        // Founding can be free, so only a hero's first guild gives a red packet. Otherwise players could get unlimited money.
        if (hero.Saved<FoundedGuilds>().Count++ == 0) World.Get<RedPackets>().CreateForGuild(guild, RedPackets.GuildFounded);
        foreach (var one in World.OnlineHeroes)
        {
            one.Send(new HA40D_tagGCServerCreatFamilyTimes { Times = (uint)SavedGuilds.Founded });
            SendPreparedGuilds(one);
        }
    }

    internal void AddHero(Hero hero, GuildData guild, byte duty = GuildData.MemberDuty)
    {
        guild.Members.Add(new() { Id = hero.ID, Duty = duty, OfflineSince = hero.IsOnline ? null : Now });
        var otherGuilds = SavedGuilds.All.Where(other => other != guild && HasApplied(other, hero)).ToArray();
        foreach (var guildData in SavedGuilds.All) guildData.Applications.RemoveAll(request => request.Id == hero.ID);
        invitations.RemoveWhere(one => one.Hero == hero.ID);
        if (hero.IsOnline)
        {
            // The guild's id must come first, because the client uses it when it receives the hero's place in the guild.
            SendGuildOf(hero, guild);
            SendMemberData(hero, guild);
            SendApplications(hero);
            World.Get<GuildTasks>().OnLogin(hero);
            World.ReportActivity(hero, HeroActivity.JoinedGuild);
        }
        OnChanged(guild, hero);
        foreach (var one in otherGuilds.Prepend(guild)) SendApplicants(one);
        if (duty != GuildData.Leader) SendMail(hero.ID, "Family_Joined", guild.Name);
        GreetNewMember(guild, hero);
    }

    /// <summary>Shows the hero's guild to all players around him. The hero himself gets it too, because he may be loading another map.</summary>
    void SendGuildOf(Hero hero, GuildData? guild)
    {
        var record = new H0418_tagObjInfoRefresh { ObjID = hero.ID, ObjType = (byte)GameObjType.gotPlayer, RefreshType = (byte)PlayerDataType.Family,
            Value = guild?.Id ?? 0 };
        foreach (var one in World.HeroesOn(Place.Of(hero)).Union([hero]))
        {
            one.Send(record);
            one.Send(new H0436_tagPlayerFamilyNameRefresh { PlayerID = hero.ID, FamilyName = guild?.Name ?? "" });
        }
    }

    /// <summary>Joins a guild that accepts everybody, or else applies to some others. Guilds with friends of the hero come first.</summary>
    void Answer(Hero hero, CA411_tagCGOneKeyJoinFamily request)
    {
        if (!CanJoinGuild(hero)) return;
        GuildData[] withRoom = [.. SortedGuilds.Where(static guild => guild.HasRoom).OrderByDescending(guild => HasFriend(guild, hero))];
        if (Array.Find(withRoom, static guild => guild.TakesAll) is { } open) { AddHero(hero, open); return; }
        GuildData[] chosen = [.. withRoom.Take(5).Where(guild => !HasApplied(guild, hero))];
        foreach (var guild in chosen) Apply(hero, guild);
        SendNotice(hero, chosen.Length > 0 ? "Guild_Knocked" : withRoom.Length > 0 ? "FairyRequested" : "Guild_AllFull");
    }

    static bool HasApplied(GuildData guild, Hero hero) => guild.Applications.Exists(one => one.Id == hero.ID);

    static bool HasFriend(GuildData guild, Hero hero) => guild.Members.Exists(member => Friends.IsInList(hero, GroupType.Friend, member.Id));

    void Answer(Hero hero, CA602_tagCGRequesJoinFamily request)
    {
        if (!CanJoinGuild(hero)) return;
        if (SavedGuilds.All.Find(one => one.Id == request.AddFamilyID) is not { } guild) SendNotice(hero, GuildGoneNotice);
        else if (!guild.HasRoom) SendNotice(hero, "Guild_Full");
        else if (guild.TakesAll) AddHero(hero, guild);
        else if (HasApplied(guild, hero)) SendNotice(hero, "FairyRequested");
        else
        {
            Apply(hero, guild);
            SendNotice(hero, "Guild_Knocked");
        }
    }

    void Apply(Hero hero, GuildData guild)
    {
        guild.Applications.Add(new() { Id = hero.ID, At = Now });
        SendApplications(hero);
        SendApplicants(guild);
        if (guild.LeadingMember is { IsSimulated: true }) World.RunAfter(NpcAnswerSeconds, () => DecideApplication(hero, guild));
        else if (guild.LeadingMember is { } leader && FindHero(leader.Id) is { IsOnline: false }) SendMail(leader.Id, "Family_Apply", hero.Name);
    }

    /// <summary>A simulated leader accepts heroes from a certain level on.</summary>
    void DecideApplication(Hero hero, GuildData guild)
    {
        if (!HasApplied(guild, hero) || GetGuild(hero) is not null) return;
        if (hero.Level >= MinLevelToApply && guild.HasRoom) { AddHero(hero, guild); return; }
        guild.Applications.RemoveAll(one => one.Id == hero.ID);
        SendApplicants(guild);
        SendApplications(hero);
        if (guild.HasRoom) Notices.Send(hero, "Guild_NotYet", $"{MinLevelToApply}"); else SendNotice(hero, "Guild_Full");
    }

    /// <summary>Sends the applicants to all members who may accept them.</summary>
    void SendApplicants(GuildData guild) { foreach (var member in GetOnlineMembers(guild)) SendApplicants(member, guild); }

    void SendApplicants(Hero officer, GuildData guild)
    {
        if (GetGuildWithRight(officer, PlayerFairyData.LimitFunc.CanCall) != guild) return;
        officer.Send(new HA401_tagGCViewFamilyRequestInfo
        {
            MemberInfo = [.. guild.Applications.Select(request => (request, hero: FindHero(request.Id))).Where(static one => one.hero is not null)
                .Take(100)
                .Select(one => new HA401_tagGCViewFamilyRequestInfo.tagMemberInfo
            {
                PlayerID = one.request.Id, Name = one.hero!.Name, PlayerLV = one.hero.Level, PlayeJob = one.hero.Job,
                PlayeFightPower = World.Get<HeroHealth>().GetAttributes(one.hero).Power,
                RequestTime = ServerTime.ToTimestamp(one.request.At), IsOnLine = (byte)(one.hero.IsOnline ? 1 : 0),
            })],
        });
    }

    void Answer(Hero hero, CA402_tagCGViewFamilyRequestInfo request) { if (GetGuild(hero) is { } guild) SendApplicants(hero, guild); }

    /// <summary>Accepts or refuses one applicant, or all if the id is 0.</summary>
    void Answer(Hero hero, CA403_tagCGJoinFamilyReply reply)
    {
        if (CheckRight(hero, PlayerFairyData.LimitFunc.CanCall) is not { } guild) return;
        if (reply.IsOK == 1 && reply.TagPlayerID != 0 && FindHero(reply.TagPlayerID) is { } applicant
            && GetApplicantError(guild, applicant) is { } error) Notices.Send(hero, error, applicant.Name);
        foreach (uint id in guild.Applications.Select(static one => one.Id).Where(id => reply.TagPlayerID is 0 || id == reply.TagPlayerID).ToArray())
        {
            var person = FindHero(id);
            if (reply.IsOK == 1 && (person is not { IsOnline: true } || !guild.HasRoom)) continue;
            guild.Applications.RemoveAll(one => one.Id == id);
            if (person is null) continue;
            if (reply.IsOK == 1 && CanJoinGuild(person)) { AddHero(person, guild); continue; }
            if (reply.IsOK != 1) SendMail(id, "Family_Refused", guild.Name);
            if (person.IsOnline) SendApplications(person);
        }
        SendApplicants(guild);
        hero.Send(ToRecord(guild));
    }

    /// <summary>Why the hero can't be accepted now, or null. His application may have been withdrawn since the officer's list was sent.</summary>
    string? GetApplicantError(GuildData guild, Hero applicant) => guild.GetMember(applicant.ID) is not null ? null
        : !HasApplied(guild, applicant) || !CanJoinGuild(applicant) ? "Guild_ApplicantGone"
        : !guild.HasRoom ? "Guild_Full" : !applicant.IsOnline ? "Friend_OffLine" : null;

    void Answer(Hero hero, CA406_tagCGChangeFamilyAcceptJoinType request)
    {
        if (CheckRight(hero, PlayerFairyData.LimitFunc.CanCall) is not { } guild) return;
        guild.TakesAll = request.Type == 1;
        OnChanged(guild, hero);
    }

    void Answer(Hero hero, C0F05_tagCAddFamilyPlayer call)
    {
        if (CheckRight(hero, PlayerFairyData.LimitFunc.CanCall) is not { } guild) return;
        if (World.OnlineHeroes.FirstOrDefault(one => one.ID == call.TagID) is not { } other || !CanJoinGuild(other))
        {
            SendNotice(hero, "Guild_CantCome");
            return;
        }
        if (!guild.HasRoom) { SendNotice(hero, "Guild_Full"); return; }
        invitations.Add((guild.Id, other.ID, hero.ID));
        // A player who has blocked the hero gets no invitation, and the hero doesn't find out.
        if (!Friends.IsInList(other, GroupType.Balcklist, hero.ID))
            other.Send(new H0F04_tagFamilyAskIfJoin { LeaderID = hero.ID, LeaderName = hero.Name, FamilyID = guild.Id, FamilyName = guild.Name });
        SendNotice(hero, "Guild_Invited");
    }

    void Answer(Hero hero, C0F08_tagAskJoinFamilyReply reply)
    {
        if (reply.IsOK != 1 || !CanJoinGuild(hero)) return;
        // An invitation still holds if the member who sent it has left the guild.
        if (SavedGuilds.All.Find(one => invitations.Contains((one.Id, hero.ID, reply.TagPlayerID))) is not { } guild)
            SendNotice(hero, "Guild_InvitationOver");
        else if (guild.HasRoom) AddHero(hero, guild); else SendNotice(hero, "Guild_Full");
    }

    void Answer(Hero hero, C0F0A_tagCLeaveFamily leave)
    {
        if (GetGuild(hero) is not { } guild) return;
        // The old leader may have appointed him while his request was on its way.
        if (guild.GetMember(hero.ID)!.Duty == GuildData.Leader && guild.Members.Count > 1) { RefuseOutdated(hero, guild); return; }
        if (World.Get<Auctions>().LeadsGuildAuction(hero.ID)) { SendNotice(hero, "Paimai8"); return; }
        RemoveMember(hero.ID, guild);
        if (guild.LeadingMember is { } leader) SendMail(leader.Id, "Family_Left", hero.Name);
    }

    void Answer(Hero hero, C0F09_tagCDeleteFamilyMember request)
    {
        if (CheckRight(hero, PlayerFairyData.LimitFunc.CanKick) is not { } guild) return;
        if (guild.GetMember(request.MemberID) is not { } member || member.Duty >= guild.GetMember(hero.ID)!.Duty)
        {
            RefuseOutdated(hero, guild);
            return;
        }
        if (World.Get<Auctions>().LeadsGuildAuction(member.Id)) { SendNotice(hero, "Paimai7"); return; }
        RemoveMember(member.Id, guild);
        SendMail(member.Id, "Family_Out", guild.Name);
    }

    /// <summary>Removes a member. A guild without members is dissolved.</summary>
    void RemoveMember(uint id, GuildData guild)
    {
        guild.Members.RemoveAll(one => one.Id == id);
        if (guild.Members.Count == 0)
        {
            SavedGuilds.All.Remove(guild);
            // This also makes open lists of guilds request the current ones.
            foreach (var one in World.OnlineHeroes) SendPreparedGuilds(one);
        }
        if (World.OnlineHeroes.FirstOrDefault(one => one.ID == id) is { } leaver)
        {
            SendDuty(leaver, null);
            SendPreparedGuilds(leaver);
            SendGuildOf(leaver, null);
            World.Get<BossAssist>().SendBoard(leaver);
            World.Get<GuildTasks>().RemoveTasks(leaver);
            foreach (var guildDungeon in World.GetAll<GuildDungeon>()) guildDungeon.OnGuildLeft(leaver);
            World.Get<FairyLeagueField>().OnGuildLeft(leaver);
        }
        OnChanged(guild);
    }
}
