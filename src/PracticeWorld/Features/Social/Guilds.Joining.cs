using Vexal.UI;

namespace PracticeWorld.Features;

// Founding, joining and leaving guilds.
sealed partial class Guilds
{
    const int FewestLetters = 2, MostLetters = 20, NotBelow = 40;
    const double ThinksFor = 8, FirstNeighbours = 3600, LooksAround = 25;

    /// <summary>How many guilds a hero has ever founded.</summary>
    sealed class FoundedGuilds { public int Count; }

    readonly HashSet<uint> told = [];
    /// <summary>Open invitations. Nobody can join without one.</summary>
    readonly HashSet<(uint House, uint Hero)> invited = [];

    void TellPrepared(Hero hero)
    {
        var taken = Book.Houses.Select(static one => one.Name).ToHashSet();
        hero.Send(new HA40A_tagGCFakeFamilyInfo {
            FakeIDList = [.. Enumerable.Range(1, Names.Count).Where(id => !taken.Contains(Names[id - 1])).Select(static id => (uint)id)] });
    }

    /// <summary>Heroes without a guild get a hint that there are guilds with free places.</summary>
    public override void OnMapEntered(Hero hero)
    {
        if (hero.InstanceId != 0 || !IsFree(hero) || !told.Add(hero.ID)) return;
        World.RunAfter(LooksAround, () => { if (hero.IsInWorld && IsFree(hero)) Notice(hero, "Guild_HasRoom"); });
    }

    static List<string> Names => RecordReading.TryParse(ServerTables.Text("FakeFamilyName"))?.ToObject<List<string>>() ?? [];

    void TellWishes(Hero hero) => hero.Send(new HA501_tagMCNotifyRequestJoinFamilyInfo
    {
        RequestAddFamilyInfo = [.. Book.Houses.Where(house => house.Wishes.Exists(one => one.Id == hero.ID))
            .Select(static house => new HA501_tagMCNotifyRequestJoinFamilyInfo.tagRequestAddFamilyInfo { RequestFamilyID = house.Id })],
    });

    bool IsFree(Hero hero) => Functions.IsOpen(hero, Function) && Of(hero) is null;

    static bool IsName(string name) =>
        name.Length is >= FewestLetters and <= MostLetters && !name.Any(char.IsControl) && !UIHelper.HasSpecialCharac(name);
    bool IsTaken(string name) => Book.Houses.Exists(one => string.Equals(one.Name, name, StringComparison.OrdinalIgnoreCase));

    void Answer(Hero hero, CA404_tagCGPyCreatFamily wish)
    {
        if (!IsFree(hero)) return;
        bool prepared = wish.FakeID > 0;
        if (prepared && wish.FakeID > Names.Count) return;
        var name = prepared ? Names[wish.FakeID - 1] : UIHelper.ServerStringTrim(wish.Name).Trim();
        if (!prepared && !IsName(name)) Notice(hero, "FamilyNameChangeUnlegal");
        else if (IsTaken(name)) Notice(hero, "FamilyNameChangeUsed");
        else if (hero.Level < ServerTables.Number("CreateFamilyMinLV")) Notice(hero, "Guild_FoundedTooEarly");
        else if (!prepared && !PayFounding(hero)) Notice(hero, "GoldPaperErr");
        else Found(hero, name, prepared);
    }

    bool PayFounding(Hero hero) =>
        Book.Founded < ServerTables.Number("CreateFamilyNeedMoney", 3) || World.Get<Wallet>().Pay(hero, Money.BoundDiamonds, (uint)ServerTables.Number("CreateFamilyNeedMoney"));

    /// <summary>Founds a guild. Prepared guilds already have simulated members; others get some later.</summary>
    void Found(Hero hero, string name, bool prepared)
    {
        var house = Found(Book, name, "", []);
        Book.Founded++;
        if (prepared) Invite(house, Chance.Int(3, 9));
        else World.RunAfter(FirstNeighbours, () => { Invite(house, 2); Changed(house); });
        Join(hero, house, GuildData.Leader);
        // Founding can be free, so only a hero's first guild gives a red packet. Otherwise players could get unlimited money.
        if (hero.Saved<FoundedGuilds>().Count++ == 0) World.Get<RedPackets>().ForGuild(house, RedPackets.NewHouse);
        foreach (var one in World.OnlineHeroes)
        {
            one.Send(new HA40D_tagGCServerCreatFamilyTimes { Times = (uint)Book.Founded });
            if (prepared) TellPrepared(one);
        }
    }

    internal void Join(Hero hero, GuildData house, byte duty = GuildData.Plain)
    {
        house.Members.Add(new() { Id = hero.ID, Duty = duty, Left = hero.IsOnline ? null : Now });
        foreach (var one in Book.Houses) one.Wishes.RemoveAll(wish => wish.Id == hero.ID);
        invited.RemoveWhere(one => one.Hero == hero.ID);
        if (hero.IsOnline)
        {
            // The guild's id must come first, because the client uses it when it receives the hero's place in the guild.
            Wears(hero, house);
            Welcome(hero, house);
            TellWishes(hero);
            World.Get<GuildTasks>().OnLogin(hero);
            World.ReportActivity(hero, HeroActivity.JoinedGuild);
        }
        Changed(house, hero);
        foreach (var officer in Here(house)) TellApplications(officer, house);
        if (duty != GuildData.Leader) Write(hero.ID, "Family_Joined", house.Name);
        Greet(house, hero);
    }

    /// <summary>Shows the hero's guild to all players around him. The hero himself gets it too, because he may be loading another map.</summary>
    void Wears(Hero hero, GuildData? house)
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
    void Answer(Hero hero, CA411_tagCGOneKeyJoinFamily wish)
    {
        if (!IsFree(hero)) return;
        GuildData[] withRoom = [.. Listed.Where(static guild => guild.HasRoom).OrderByDescending(guild => HasFriend(guild, hero))];
        if (Array.Find(withRoom, static guild => guild.TakesAll) is { } open) Join(hero, open);
        else foreach (var guild in withRoom.Take(5)) Knock(hero, guild);
    }

    static bool HasFriend(GuildData guild, Hero hero) => guild.Members.Exists(member => Friends.Is(hero, GroupType.Friend, member.Id));

    void Answer(Hero hero, CA602_tagCGRequesJoinFamily wish)
    {
        if (!IsFree(hero) || Book.Houses.Find(one => one.Id == wish.AddFamilyID) is not { } house) return;
        if (!house.HasRoom) Notice(hero, "Guild_Full");
        else if (house.TakesAll) Join(hero, house); else Knock(hero, house);
    }

    void Knock(Hero hero, GuildData house)
    {
        if (house.Wishes.Exists(one => one.Id == hero.ID)) return;
        house.Wishes.Add(new() { Id = hero.ID, At = Now });
        TellWishes(hero);
        Notice(hero, "Guild_Knocked");
        foreach (var officer in Here(house)) TellApplications(officer, house);
        if (house.Head is { IsNeighbour: true }) World.RunAfter(ThinksFor, () => Judge(hero, house));
        else if (house.Head is { } head && HeroOf(head.Id) is { IsOnline: false }) Write(head.Id, "Family_Apply", hero.Name);
    }

    /// <summary>A simulated leader accepts heroes from a certain level on.</summary>
    void Judge(Hero hero, GuildData house)
    {
        if (!house.Wishes.Exists(one => one.Id == hero.ID) || Of(hero) is not null) return;
        if (hero.Level >= NotBelow && house.HasRoom) { Join(hero, house); return; }
        house.Wishes.RemoveAll(one => one.Id == hero.ID);
        TellWishes(hero);
        Notice(hero, "Guild_NotYet");
    }

    void TellApplications(Hero officer, GuildData house)
    {
        if (With(officer, PlayerFairyData.LimitFunc.CanCall) != house) return;
        officer.Send(new HA401_tagGCViewFamilyRequestInfo
        {
            MemberInfo = [.. house.Wishes.Select(wish => (wish, hero: HeroOf(wish.Id))).Where(static one => one.hero is not null).Take(100)
                .Select(one => new HA401_tagGCViewFamilyRequestInfo.tagMemberInfo
            {
                PlayerID = one.wish.Id, Name = one.hero!.Name, PlayerLV = one.hero.Level, PlayeJob = one.hero.Job,
                PlayeFightPower = World.Get<HeroHealth>().AttributesOf(one.hero).Power,
                RequestTime = ServerTime.Stamp(one.wish.At), IsOnLine = (byte)(one.hero.IsOnline ? 1 : 0),
            })],
        });
    }

    void Answer(Hero hero, CA402_tagCGViewFamilyRequestInfo ask) { if (Of(hero) is { } house) TellApplications(hero, house); }

    /// <summary>Accepts or refuses one applicant, or all if the id is 0.</summary>
    void Answer(Hero hero, CA403_tagCGJoinFamilyReply reply)
    {
        if (With(hero, PlayerFairyData.LimitFunc.CanCall) is not { } house) return;
        foreach (uint id in house.Wishes.Select(static one => one.Id).Where(id => reply.TagPlayerID is 0 || id == reply.TagPlayerID).ToArray())
        {
            var who = HeroOf(id);
            if (reply.IsOK == 1 && (who is not { IsOnline: true } || !house.HasRoom)) continue;
            house.Wishes.RemoveAll(one => one.Id == id);
            if (who is null) continue;
            if (reply.IsOK == 1 && IsFree(who)) { Join(who, house); continue; }
            if (reply.IsOK != 1) Write(id, "Family_Refused", house.Name);
            if (who.IsOnline) TellWishes(who);
        }
        TellApplications(hero, house);
        hero.Send(Told(house));
    }

    void Answer(Hero hero, CA406_tagCGChangeFamilyAcceptJoinType wish)
    {
        if (With(hero, PlayerFairyData.LimitFunc.CanCall) is not { } house) return;
        house.TakesAll = wish.Type == 1;
        Changed(house, hero);
    }

    void Answer(Hero hero, C0F05_tagCAddFamilyPlayer call)
    {
        if (With(hero, PlayerFairyData.LimitFunc.CanCall) is not { } house) return;
        if (World.OnlineHeroes.FirstOrDefault(one => one.ID == call.TagID) is not { } other || !IsFree(other)) { Notice(hero, "Guild_CantCome"); return; }
        invited.Add((house.Id, other.ID));
        // A player who has blocked the hero gets no invitation, and the hero doesn't find out.
        if (!Friends.Is(other, GroupType.Balcklist, hero.ID))
            other.Send(new H0F04_tagFamilyAskIfJoin { LeaderID = hero.ID, LeaderName = hero.Name, FamilyID = house.Id, FamilyName = house.Name });
        Notice(hero, "Guild_Invited");
    }

    void Answer(Hero hero, C0F08_tagAskJoinFamilyReply reply)
    {
        if (reply.IsOK != 1 || !IsFree(hero) || HeroOf(reply.TagPlayerID) is not { } host || Of(host) is not { } house
            || !invited.Contains((house.Id, hero.ID))) return;
        if (house.HasRoom) Join(hero, house); else Notice(hero, "Guild_Full");
    }

    void Answer(Hero hero, C0F0A_tagCLeaveFamily leave)
    {
        if (Of(hero) is not { } house || house.Of(hero.ID)!.Duty == GuildData.Leader && house.Members.Count > 1) return;
        if (World.Get<Auctions>().HoldsInGuild(hero.ID)) { Notice(hero, "Paimai8"); return; }
        Part(hero.ID, house);
        if (house.Head is { } head) Write(head.Id, "Family_Left", hero.Name);
    }

    void Answer(Hero hero, C0F09_tagCDeleteFamilyMember wish)
    {
        if (With(hero, PlayerFairyData.LimitFunc.CanKick) is not { } house || house.Of(wish.MemberID) is not { } member
            || member.Duty >= house.Of(hero.ID)!.Duty || World.Get<Auctions>().HoldsInGuild(member.Id)) return;
        Part(member.Id, house);
        Write(member.Id, "Family_Out", house.Name);
    }

    /// <summary>Removes a member. A guild without members is dissolved.</summary>
    void Part(uint id, GuildData house)
    {
        house.Members.RemoveAll(one => one.Id == id);
        if (house.Members.Count == 0) Book.Houses.Remove(house);
        if (World.OnlineHeroes.FirstOrDefault(one => one.ID == id) is { } gone)
        {
            TellPlace(gone, null);
            TellPrepared(gone);
            Wears(gone, null);
            World.Get<BossAssist>().ShowBoard(gone);
            World.Get<GuildTasks>().Drop(gone);
            foreach (var hall in World.GetAll<GuildDungeon>()) hall.Parted(gone);
            World.Get<FairyLeagueField>().Parted(gone);
        }
        Changed(house);
    }
}
