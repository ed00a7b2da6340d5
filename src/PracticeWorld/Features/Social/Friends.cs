using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>Contact lists of each hero: recent contacts, friends, enemies and blocked players.</summary>
sealed class Friends : Feature
{
    const byte Online = 1, Offline = 0, Yes = 1;
    const int MaxSuggestions = 8;
    const double NpcAnswerSeconds = 4;

    internal sealed class Contacts
    {
        /// <summary>Player ids by list, with the timestamp at which each was added.</summary>
        public Dictionary<GroupType, Dictionary<uint, uint>> Groups = [];
        /// <summary>Players whose friend request the hero has not answered yet.</summary>
        public List<uint> Asked = [];
    }

    static readonly GroupType[] groups = [GroupType.RecentContact, GroupType.Friend, GroupType.Enemy, GroupType.Balcklist];

    PlayerDirectory Players => World.Get<PlayerDirectory>();

    static Dictionary<uint, uint> GetList(Hero hero, GroupType group) => hero.Saved<Contacts>().Groups.GetOrAdd(group);
    internal static bool IsInList(Hero hero, GroupType group, uint player) => GetList(hero, group).ContainsKey(player);
    internal static int Count(Hero hero) => GetList(hero, GroupType.Friend).Count;
    static int GetMaxSize(GroupType group) => Numbers.ReadOr(ServerTables<FuncConfigConfig>.Get(group switch
    {
        GroupType.Friend => "FriendMaxCnt", GroupType.Enemy => "EnemiesMaxCnt", GroupType.Balcklist => "BlacklistMaxCnt", _ => "ContactsMaxCnt",
    })?.Numerical1, 50);

    /// <summary>Friend requests that simulated players have not answered yet.</summary>
    readonly HashSet<(uint By, uint To)> requestsToNpcs = [];

    static uint Now => ServerTime.Now;

    public override void OnLogin(Hero hero)
    {
        foreach (var group in groups)
        {
            var players = GetList(hero, group)
                .Select(static one => new HB308_tagGCGroupPlayers.tagGCGroupPlayer { PlayerID = one.Key, SortValue = one.Value });
            hero.Send(new HB308_tagGCGroupPlayers { GroupType = (byte)group, Players = [.. players] });
        }
        SendContactData(hero);
        SendToContacts(hero, new HB306_tagGCSocialOnline { PlayerID = hero.ID, OnlineType = Online });
        foreach (uint id in hero.Saved<Contacts>().Asked) if (Players.Find(id, hero) is { } person) SendFriendRequest(hero, person);
    }

    void SendContactData(Hero hero) => SendPlayerData(hero, groups.SelectMany(group => GetList(hero, group).Keys).Distinct());

    /// <summary>Simulated players come online without an event that would report it.</summary>
    public override void OnMapEntered(Hero hero) => SendContactData(hero);

    /// <summary>Simulated players gain levels overnight.</summary>
    public override void OnNewDay(Hero hero) => SendContactData(hero);

    public override void OnDisconnected(Hero hero) => SendToContacts(hero, new HB306_tagGCSocialOnline { PlayerID = hero.ID, OnlineType = Offline });

    public override void OnLevelUp(Hero hero) => SendValueToContacts(hero, PlayerDataType.LV, hero.Level);

    internal void OnRealmChanged(Hero hero) => SendValueToContacts(hero, PlayerDataType.RealmLevel, (uint)Realms.GetRealm(hero));

    void SendValueToContacts(Hero hero, PlayerDataType type, uint value) =>
        SendChange(hero, new HB307_tagGCSocialRefreshType { PlayerID = hero.ID, RefreshType = (byte)type, Value = value });

    internal void OnRenamed(Hero hero) => SendChange(hero, new HB305_tagGCSocialName { PlayerID = hero.ID, Name = hero.Name });

    /// <summary>Players whom the hero has asked for friendship get the request again, because it contains his name, level and realm.</summary>
    void SendChange(Hero changedHero, GameNetPackBasic record)
    {
        SendToContacts(changedHero, record);
        foreach (var hero in World.OnlineHeroes)
            if (hero.Saved<Contacts>().Asked.Contains(changedHero.ID)) SendFriendRequest(hero, PlayerDirectory.ToPersonInfo(changedHero));
    }

    /// <summary>Sends a record to everybody who has this hero in one of his lists.</summary>
    void SendToContacts(Hero changedHero, GameNetPackBasic record)
    {
        foreach (var hero in World.OnlineHeroes)
            if (hero != changedHero && groups.Any(group => IsInList(hero, group, changedHero.ID))) hero.Send(record);
    }

    void SendPlayerData(Hero hero, IEnumerable<uint> players)
    {
        var records = players.Select(id => Players.Find(id, hero)).OfType<PersonInfo>()
            .Select(static person => new HB304_tagGCSocialPlayers.tagGCSocialPlayer
        {
            PlayerID = person.ID, PlayerName = person.Name, Job = person.Job, LV = person.Level, RealmLV = (ushort)person.Realm,
            OnlineType = person.IsOnline ? Online : Offline,
        }).ToArray();
        if (records.Length > 0) hero.Send(new HB304_tagGCSocialPlayers { Player = records });
    }

    void AddToList(Hero hero, GroupType group, uint player)
    {
        var list = GetList(hero, group);
        // If a list is full, its oldest entry is removed. The caller checks the limits of friends and blocked players before.
        if (!list.ContainsKey(player) && list.Count >= GetMaxSize(group)) RemoveFromList(hero, group, list.MinBy(static one => one.Value).Key);
        list[player] = Now;
        SendPlayerData(hero, [player]);
        hero.Send(new HB301_tagGCAddSocialPlayer { GroupType = (byte)group, PlayerID = player, SortValue = list[player] });
    }

    static void RemoveFromList(Hero hero, GroupType group, uint player)
    {
        if (GetList(hero, group).Remove(player)) hero.Send(new HB302_tagGCDelSocialPlayer { GroupType = (byte)group, PlayerID = player });
    }

    /// <summary>Replaces the id of a player in all lists of a hero.</summary>
    internal static void ReplaceId(Hero hero, uint oldId, uint newId)
    {
        foreach (var group in groups) if (GetList(hero, group).Remove(oldId, out uint added)) GetList(hero, group).TryAdd(newId, added);
    }

    /// <summary>Adds a recent contact after a private message.</summary>
    internal void AddRecentContact(Hero hero, uint player) => AddToList(hero, GroupType.RecentContact, player);
    /// <summary>Adds a player who has killed the hero to his enemies.</summary>
    internal void AddEnemy(Hero hero, uint killer) { if (!IsInList(hero, GroupType.Friend, killer)) AddToList(hero, GroupType.Enemy, killer); }

    static bool IsFull(Hero hero) => GetList(hero, GroupType.Friend).Count >= GetMaxSize(GroupType.Friend);

    void MakeFriends(Hero one, PersonInfo other)
    {
        one.Saved<Contacts>().Asked.Remove(other.ID);
        if (IsFull(one) || other.Hero is { } hero && IsFull(hero)) { Notices.Send(one, "Friend_Full"); return; }
        AddFriend(one, other.ID);
        if (other.Hero is { } friend) AddFriend(friend, one.ID);
    }

    /// <summary>A new friend is no longer blocked. Otherwise his messages would be dropped.</summary>
    void AddFriend(Hero hero, uint friend)
    {
        hero.Saved<Contacts>().Asked.Remove(friend);
        RemoveFromList(hero, GroupType.Balcklist, friend);
        AddToList(hero, GroupType.Friend, friend);
        World.ReportActivity(hero, HeroActivity.Befriended);
    }

    static void SendFriendRequest(Hero hero, PersonInfo person) =>
        hero.Send(new HB303_tagGCFriendAskIfJoin { AskID = person.ID, Name = person.Name, LV = person.Level, RealmLV = (ushort)person.Realm });

    /// <summary>
    /// Sends a friend request. If the other player has already sent one, they become friends at once. Simulated players accept after some
    /// seconds.
    /// </summary>
    void Answer(Hero hero, CB301_tagCGAddFriend request)
    {
        var name = UIHelper.ServerStringTrim(request.TagName).Trim();
        var found = request.TagID != 0 ? Players.Find(request.TagID, hero)
            : Players.GetAll(hero).Where(one => one.Name == name).Select(static one => (PersonInfo?)one).FirstOrDefault();
        if (found is not { } person) { Notices.Send(hero, "NoPlayerName"); return; }
        if (person.ID == hero.ID) return;
        if (IsInList(hero, GroupType.Friend, person.ID)) { Notices.Send(hero, "Friend_Already", person.Name); return; }
        // This notice is also sent if the other player has blocked the hero, so that he can't find out.
        if (!hero.Saved<Contacts>().Asked.Contains(person.ID)) Notices.Send(hero, "Friend_Asked", person.Name);
        if (person.Hero is not { } other)
        {
            requestsToNpcs.Add((hero.ID, person.ID));
            World.RunAfter(NpcAnswerSeconds, () => { if (requestsToNpcs.Remove((hero.ID, person.ID))) MakeFriends(hero, person); });
            return;
        }
        if (hero.Saved<Contacts>().Asked.Contains(person.ID)) { MakeFriends(hero, person); return; }
        // A player who has blocked the hero gets no request.
        if (IsInList(other, GroupType.Balcklist, hero.ID) || other.Saved<Contacts>().Asked.Contains(hero.ID)) return;
        other.Saved<Contacts>().Asked.Add(hero.ID);
        SendFriendRequest(other, PlayerDirectory.ToPersonInfo(hero));
    }

    void Answer(Hero hero, CB303_tagCGJoinFriendAnswer answer)
    {
        bool isOpen = hero.Saved<Contacts>().Asked.Remove(answer.TagID);
        if (answer.Answer != Yes || IsInList(hero, GroupType.Friend, answer.TagID)) return;
        if (isOpen && Players.Find(answer.TagID, hero) is { } person) MakeFriends(hero, person); else Notices.Send(hero, "Friend_RequestOver");
    }

    void Answer(Hero hero, CB302_tagCGDeleteFriend request) => EndFriendship(hero, request.FriendID);

    void EndFriendship(Hero hero, uint friend)
    {
        RemoveFromList(hero, GroupType.Friend, friend);
        if (Players.Find(friend, hero)?.Hero is { } other) RemoveFromList(other, GroupType.Friend, hero.ID);
    }

    void Answer(Hero hero, CB304_tagCGAddBlackList request)
    {
        if (request.TagID == hero.ID || Players.Find(request.TagID, hero) is null || IsInList(hero, GroupType.Balcklist, request.TagID)) return;
        if (GetList(hero, GroupType.Balcklist).Count >= GetMaxSize(GroupType.Balcklist)) { Notices.Send(hero, "Friend_BlackFull"); return; }
        EndFriendship(hero, request.TagID);
        hero.Saved<Contacts>().Asked.Remove(request.TagID);
        // Also withdraws the hero's own request to the player whom he blocks.
        Players.Find(request.TagID, hero)?.Hero?.Saved<Contacts>().Asked.Remove(hero.ID);
        requestsToNpcs.Remove((hero.ID, request.TagID));
        AddToList(hero, GroupType.Balcklist, request.TagID);
    }

    void Answer(Hero hero, CB305_tagCGDelBlackList request) => RemoveFromList(hero, GroupType.Balcklist, request.tagID);

    void Answer(Hero hero, CA9A3_tagCGQueryRecommendFriends request) =>
        Show(hero, Players.GetAll(hero).Where(one => !groups.Any(group => group != GroupType.RecentContact && IsInList(hero, group, one.ID)))
        .OrderBy(static one => one.IsSimulated).ThenByDescending(static one => one.IsOnline).ThenBy(static _ => Chance.Int(0, 1000)));

    void Answer(Hero hero, CA9A4_tagCGFuzzySearchPlayer request)
    {
        var name = UIHelper.ServerStringTrim(request.Name).Trim();
        if (name != "") Show(hero, Players.GetAll(hero).Where(one => one.Name.Contains(name, StringComparison.CurrentCultureIgnoreCase)));
    }

    static void Show(Hero hero, IEnumerable<PersonInfo> people) => hero.Send(new HA9A8_tagGCRecommendFriendsInfo
    {
        FriendsList = [.. people.Where(one => one.ID != hero.ID).Take(MaxSuggestions).Select(static one =>
            new HA9A8_tagGCRecommendFriendsInfo.tagRecommendFriendsData
        {
            ID = one.ID, Name = one.Name, LV = one.Level, Job = one.Job, RealmLV = (ushort)one.Realm,
        })],
    });
}
