using Vexal.UI;

namespace PracticeWorld.Features;

// Founding, joining and leaving guilds.
sealed partial class Guilds
{
    const int MinNameLength = 2, MaxNameLength = 20, MinLevelToApply = 40;
    const double NpcAnswerSeconds = 8, SecondsToFirstNpcs = 3600, SecondsToHint = 25;

    /// <summary>How many guilds a hero has ever founded.</summary>
    sealed class FoundedGuilds { public int Count; }

    readonly HashSet<uint> hintedHeroes = [];
    /// <summary>Invitations that haven't been answered yet. Only these can be accepted.</summary>
    readonly HashSet<(uint House, uint Hero)> invitations = [];

    void SendPreparedGuilds(Hero hero)
    {
        var taken = SavedGuilds.Houses.Select(static one => one.Name).ToHashSet();
        hero.Send(new HA40A_tagGCFakeFamilyInfo {
            FakeIDList = [.. Enumerable.Range(1, PreparedNames.Count).Where(id => !taken.Contains(PreparedNames[id - 1]))
                .Select(static id => (uint)id)] });
    }

    /// <summary>Heroes without a guild get a hint that there are guilds with free places.</summary>
    public override void OnMapEntered(Hero hero)
    {
        if (hero.InstanceId != 0 || !IsFree(hero) || !hintedHeroes.Add(hero.ID)) return;
        World.RunAfter(SecondsToHint, () => { if (hero.IsInWorld && IsFree(hero)) SendNotice(hero, "Guild_HasRoom"); });
    }

    static List<string> PreparedNames => RecordReading.TryParse(ServerTables.Text("FakeFamilyName"))?.ToObject<List<string>>() ?? [];

    void SendApplications(Hero hero) => hero.Send(new HA501_tagMCNotifyRequestJoinFamilyInfo
    {
        RequestAddFamilyInfo = [.. SavedGuilds.Houses.Where(house => house.Applications.Exists(one => one.Id == hero.ID))
            .Select(static house => new HA501_tagMCNotifyRequestJoinFamilyInfo.tagRequestAddFamilyInfo { RequestFamilyID = house.Id })],
    });

    bool IsFree(Hero hero) => Functions.IsOpen(hero, Function) && GetGuild(hero) is null;

    static bool IsValidName(string name) =>
        name.Length is >= MinNameLength and <= MaxNameLength && !name.Any(char.IsControl) && !UIHelper.HasSpecialCharac(name);
    bool IsTaken(string name) => SavedGuilds.Houses.Exists(one => string.Equals(one.Name, name, StringComparison.OrdinalIgnoreCase));

    void Answer(Hero hero, CA404_tagCGPyCreatFamily request)
    {
        if (!IsFree(hero)) return;
        bool prepared = request.FakeID > 0;
        if (prepared && request.FakeID > PreparedNames.Count) return;
        var name = prepared ? PreparedNames[request.FakeID - 1] : UIHelper.ServerStringTrim(request.Name).Trim();
        if (!prepared && !IsValidName(name)) SendNotice(hero, "FamilyNameChangeUnlegal");
        else if (IsTaken(name)) SendNotice(hero, "FamilyNameChangeUsed");
        else if (hero.Level < ServerTables.Number("CreateFamilyMinLV")) SendNotice(hero, "Guild_FoundedTooEarly");
        else if (!prepared && !TryPayFounding(hero)) SendNotice(hero, "GoldPaperErr");
        else FoundGuild(hero, name, prepared);
    }

    bool TryPayFounding(Hero hero) =>
        SavedGuilds.Founded < ServerTables.Number("CreateFamilyNeedMoney", 3)
            || World.Get<Wallet>().Pay(hero, Money.BoundDiamonds, (uint)ServerTables.Number("CreateFamilyNeedMoney"));

    /// <summary>Founds a guild. Prepared guilds already have simulated members; others get some later.</summary>
    void FoundGuild(Hero hero, string name, bool prepared)
    {
        var house = FoundGuild(SavedGuilds, name, "", []);
        SavedGuilds.Founded++;
        if (prepared) Invite(house, Chance.Int(3, 9));
        else house.NpcsComeAt = Now.AddSeconds(SecondsToFirstNpcs);
        AddHero(hero, house, GuildData.Leader);
        // Founding can be free, so only a hero's first guild gives a red packet. Otherwise players could get unlimited money.
        if (hero.Saved<FoundedGuilds>().Count++ == 0) World.Get<RedPackets>().CreateForGuild(house, RedPackets.GuildFounded);
        foreach (var one in World.OnlineHeroes)
        {
            one.Send(new HA40D_tagGCServerCreatFamilyTimes { Times = (uint)SavedGuilds.Founded });
            if (prepared) SendPreparedGuilds(one);
        }
    }

    internal void AddHero(Hero hero, GuildData house, byte duty = GuildData.MemberDuty)
    {
        house.Members.Add(new() { Id = hero.ID, Duty = duty, OfflineSince = hero.IsOnline ? null : Now });
        foreach (var guildData in SavedGuilds.Houses) guildData.Applications.RemoveAll(request => request.Id == hero.ID);
        invitations.RemoveWhere(one => one.Hero == hero.ID);
        if (hero.IsOnline)
        {
            // The guild's id must come first, because the client uses it when it receives the hero's place in the guild.
            SendGuildOf(hero, house);
            SendMemberData(hero, house);
            SendApplications(hero);
            World.Get<GuildTasks>().OnLogin(hero);
            World.ReportActivity(hero, HeroActivity.JoinedGuild);
        }
        OnChanged(house, hero);
        foreach (var officer in GetOnlineMembers(house)) SendApplicants(officer, house);
        if (duty != GuildData.Leader) SendMail(hero.ID, "Family_Joined", house.Name);
        GreetNewMember(house, hero);
    }

    /// <summary>Shows the hero's guild to all players around him. The hero himself gets it too, because he may be loading another map.</summary>
    void SendGuildOf(Hero hero, GuildData? house)
    {
        var worth = new H0418_tagObjInfoRefresh { ObjID = hero.ID, ObjType = (byte)GameObjType.gotPlayer, RefreshType = (byte)PlayerDataType.Family,
            Value = house?.Id ?? 0 };
        foreach (var one in World.HeroesOn(Place.Of(hero)).Union([hero]))
        {
            one.Send(worth);
            one.Send(new H0436_tagPlayerFamilyNameRefresh { PlayerID = hero.ID, FamilyName = house?.Name ?? "" });
        }
    }

    /// <summary>Joins a guild that accepts everybody, or else applies to some others. Guilds with friends of the hero come first.</summary>
    void Answer(Hero hero, CA411_tagCGOneKeyJoinFamily request)
    {
        if (!IsFree(hero)) return;
        GuildData[] withRoom = [.. SortedGuilds.Where(static guild => guild.HasRoom).OrderByDescending(guild => HasFriend(guild, hero))];
        if (Array.Find(withRoom, static guild => guild.TakesAll) is { } open) AddHero(hero, open);
        else foreach (var guild in withRoom.Take(5)) Apply(hero, guild);
    }

    static bool HasFriend(GuildData guild, Hero hero) => guild.Members.Exists(member => Friends.Is(hero, GroupType.Friend, member.Id));

    void Answer(Hero hero, CA602_tagCGRequesJoinFamily request)
    {
        if (!IsFree(hero) || SavedGuilds.Houses.Find(one => one.Id == request.AddFamilyID) is not { } house) return;
        if (!house.HasRoom) SendNotice(hero, "Guild_Full");
        else if (house.TakesAll) AddHero(hero, house); else Apply(hero, house);
    }

    void Apply(Hero hero, GuildData house)
    {
        if (house.Applications.Exists(one => one.Id == hero.ID)) return;
        house.Applications.Add(new() { Id = hero.ID, At = Now });
        SendApplications(hero);
        SendNotice(hero, "Guild_Knocked");
        foreach (var officer in GetOnlineMembers(house)) SendApplicants(officer, house);
        if (house.LeadingMember is { IsSimulated: true }) World.RunAfter(NpcAnswerSeconds, () => DecideApplication(hero, house));
        else if (house.LeadingMember is { } head && FindHero(head.Id) is { IsOnline: false }) SendMail(head.Id, "Family_Apply", hero.Name);
    }

    /// <summary>A simulated leader accepts heroes from a certain level on.</summary>
    void DecideApplication(Hero hero, GuildData house)
    {
        if (!house.Applications.Exists(one => one.Id == hero.ID) || GetGuild(hero) is not null) return;
        if (hero.Level >= MinLevelToApply && house.HasRoom) { AddHero(hero, house); return; }
        house.Applications.RemoveAll(one => one.Id == hero.ID);
        SendApplications(hero);
        SendNotice(hero, "Guild_NotYet");
    }

    void SendApplicants(Hero officer, GuildData house)
    {
        if (GetGuildWithRight(officer, PlayerFairyData.LimitFunc.CanCall) != house) return;
        officer.Send(new HA401_tagGCViewFamilyRequestInfo
        {
            MemberInfo = [.. house.Applications.Select(request => (request, hero: FindHero(request.Id))).Where(static one => one.hero is not null).Take(100)
                .Select(one => new HA401_tagGCViewFamilyRequestInfo.tagMemberInfo
            {
                PlayerID = one.request.Id, Name = one.hero!.Name, PlayerLV = one.hero.Level, PlayeJob = one.hero.Job,
                PlayeFightPower = World.Get<HeroHealth>().GetAttributes(one.hero).Power,
                RequestTime = ServerTime.ToTimestamp(one.request.At), IsOnLine = (byte)(one.hero.IsOnline ? 1 : 0),
            })],
        });
    }

    void Answer(Hero hero, CA402_tagCGViewFamilyRequestInfo request) { if (GetGuild(hero) is { } house) SendApplicants(hero, house); }

    /// <summary>Accepts or refuses one applicant, or all if the id is 0.</summary>
    void Answer(Hero hero, CA403_tagCGJoinFamilyReply reply)
    {
        if (GetGuildWithRight(hero, PlayerFairyData.LimitFunc.CanCall) is not { } house) return;
        foreach (uint id in house.Applications.Select(static one => one.Id).Where(id => reply.TagPlayerID is 0 || id == reply.TagPlayerID).ToArray())
        {
            var who = FindHero(id);
            if (reply.IsOK == 1 && (who is not { IsOnline: true } || !house.HasRoom)) continue;
            house.Applications.RemoveAll(one => one.Id == id);
            if (who is null) continue;
            if (reply.IsOK == 1 && IsFree(who)) { AddHero(who, house); continue; }
            if (reply.IsOK != 1) SendMail(id, "Family_Refused", house.Name);
            if (who.IsOnline) SendApplications(who);
        }
        SendApplicants(hero, house);
        hero.Send(ToRecord(house));
    }

    void Answer(Hero hero, CA406_tagCGChangeFamilyAcceptJoinType request)
    {
        if (GetGuildWithRight(hero, PlayerFairyData.LimitFunc.CanCall) is not { } house) return;
        house.TakesAll = request.Type == 1;
        OnChanged(house, hero);
    }

    void Answer(Hero hero, C0F05_tagCAddFamilyPlayer call)
    {
        if (GetGuildWithRight(hero, PlayerFairyData.LimitFunc.CanCall) is not { } house) return;
        if (World.OnlineHeroes.FirstOrDefault(one => one.ID == call.TagID) is not { } other || !IsFree(other)) { SendNotice(hero, "Guild_CantCome"); return; }
        invitations.Add((house.Id, other.ID));
        // A player who has blocked the hero gets no invitation, and the hero doesn't find out.
        if (!Friends.Is(other, GroupType.Balcklist, hero.ID))
            other.Send(new H0F04_tagFamilyAskIfJoin { LeaderID = hero.ID, LeaderName = hero.Name, FamilyID = house.Id, FamilyName = house.Name });
        SendNotice(hero, "Guild_Invited");
    }

    void Answer(Hero hero, C0F08_tagAskJoinFamilyReply reply)
    {
        if (reply.IsOK != 1 || !IsFree(hero) || FindHero(reply.TagPlayerID) is not { } host || GetGuild(host) is not { } house
            || !invitations.Contains((house.Id, hero.ID))) return;
        if (house.HasRoom) AddHero(hero, house); else SendNotice(hero, "Guild_Full");
    }

    void Answer(Hero hero, C0F0A_tagCLeaveFamily leave)
    {
        if (GetGuild(hero) is not { } house || house.GetMember(hero.ID)!.Duty == GuildData.Leader && house.Members.Count > 1) return;
        if (World.Get<Auctions>().LeadsGuildAuction(hero.ID)) { SendNotice(hero, "Paimai8"); return; }
        RemoveMember(hero.ID, house);
        if (house.LeadingMember is { } head) SendMail(head.Id, "Family_Left", hero.Name);
    }

    void Answer(Hero hero, C0F09_tagCDeleteFamilyMember request)
    {
        if (GetGuildWithRight(hero, PlayerFairyData.LimitFunc.CanKick) is not { } house || house.GetMember(request.MemberID) is not { } member
            || member.Duty >= house.GetMember(hero.ID)!.Duty || World.Get<Auctions>().LeadsGuildAuction(member.Id)) return;
        RemoveMember(member.Id, house);
        SendMail(member.Id, "Family_Out", house.Name);
    }

    /// <summary>Removes a member. A guild without members is dissolved.</summary>
    void RemoveMember(uint id, GuildData house)
    {
        house.Members.RemoveAll(one => one.Id == id);
        if (house.Members.Count == 0) SavedGuilds.Houses.Remove(house);
        if (World.OnlineHeroes.FirstOrDefault(one => one.ID == id) is { } gone)
        {
            SendDuty(gone, null);
            SendPreparedGuilds(gone);
            SendGuildOf(gone, null);
            World.Get<BossAssist>().SendBoard(gone);
            World.Get<GuildTasks>().RemoveTasks(gone);
            foreach (var hall in World.GetAll<GuildDungeon>()) hall.OnGuildLeft(gone);
            World.Get<FairyLeagueField>().OnGuildLeft(gone);
        }
        OnChanged(house);
    }
}
