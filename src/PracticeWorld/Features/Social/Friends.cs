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

    PlayerDirectory People => World.Get<PlayerDirectory>();

    static Dictionary<uint, uint> In(Hero hero, GroupType group) => hero.Saved<Contacts>().Groups.GetOrAdd(group);
    internal static bool Is(Hero hero, GroupType group, uint player) => In(hero, group).ContainsKey(player);
    internal static int Count(Hero hero) => In(hero, GroupType.Friend).Count;
    static int GetMaxSize(GroupType group) => Numbers.ReadOr(ServerTables<FuncConfigConfig>.Get(group switch
    {
        GroupType.Friend => "FriendMaxCnt", GroupType.Enemy => "EnemiesMaxCnt", GroupType.Balcklist => "BlacklistMaxCnt", _ => "ContactsMaxCnt",
    })?.Numerical1, 50);

    static uint Now => ServerTime.Now;

    public override void OnLogin(Hero hero)
    {
        foreach (var group in groups)
        {
            var players = In(hero, group)
                .Select(static one => new HB308_tagGCGroupPlayers.tagGCGroupPlayer { PlayerID = one.Key, SortValue = one.Value });
            hero.Send(new HB308_tagGCGroupPlayers { GroupType = (byte)group, Players = [.. players] });
        }
        Introduce(hero, groups.SelectMany(group => In(hero, group).Keys).Distinct());
        foreach (uint id in hero.Saved<Contacts>().Asked) if (People.Find(id, hero) is { } who) SendFriendRequest(hero, who);
    }

    public override void OnMapEntered(Hero hero) => SendToContacts(hero, new HB306_tagGCSocialOnline { PlayerID = hero.ID, OnlineType = Online });
    public override void OnDisconnected(Hero hero) => SendToContacts(hero, new HB306_tagGCSocialOnline { PlayerID = hero.ID, OnlineType = Offline });
    public override void OnLevelUp(Hero hero) =>
        SendToContacts(hero, new HB307_tagGCSocialRefreshType { PlayerID = hero.ID, RefreshType = (byte)PlayerDataType.LV, Value = hero.Level });

    /// <summary>Sends a record to everybody who has this hero in one of his lists.</summary>
    void SendToContacts(Hero about, GameNetPackBasic record)
    {
        foreach (var hero in World.OnlineHeroes) if (hero != about && groups.Any(group => Is(hero, group, about.ID))) hero.Send(record);
    }

    void Introduce(Hero hero, IEnumerable<uint> players)
    {
        var told = players.Select(id => People.Find(id, hero)).OfType<PersonInfo>()
            .Select(static who => new HB304_tagGCSocialPlayers.tagGCSocialPlayer
        {
            PlayerID = who.ID, PlayerName = who.Name, Job = who.Job, LV = who.Level, RealmLV = (ushort)who.Realm,
            OnlineType = who.IsOnline ? Online : Offline,
        }).ToArray();
        if (told.Length > 0) hero.Send(new HB304_tagGCSocialPlayers { Player = told });
    }

    void AddToList(Hero hero, GroupType group, uint player)
    {
        var list = In(hero, group);
        // If a list is full, its oldest entry is removed. The caller checks the limits of friends and blocked players before.
        if (!list.ContainsKey(player) && list.Count >= GetMaxSize(group)) Drop(hero, group, list.MinBy(static one => one.Value).Key);
        list[player] = Now;
        Introduce(hero, [player]);
        hero.Send(new HB301_tagGCAddSocialPlayer { GroupType = (byte)group, PlayerID = player, SortValue = list[player] });
    }

    static void Drop(Hero hero, GroupType group, uint player)
    {
        if (In(hero, group).Remove(player)) hero.Send(new HB302_tagGCDelSocialPlayer { GroupType = (byte)group, PlayerID = player });
    }

    /// <summary>Adds a recent contact after a private message.</summary>
    internal void AddRecentContact(Hero hero, uint with) => AddToList(hero, GroupType.RecentContact, with);
    /// <summary>Adds a player who has killed the hero to his enemies.</summary>
    internal void AddEnemy(Hero hero, uint by) { if (!Is(hero, GroupType.Friend, by)) AddToList(hero, GroupType.Enemy, by); }

    static bool IsFull(Hero hero) => In(hero, GroupType.Friend).Count >= GetMaxSize(GroupType.Friend);

    void MakeFriends(Hero one, PersonInfo other)
    {
        one.Saved<Contacts>().Asked.Remove(other.ID);
        if (IsFull(one) || other.Hero is { } hero && IsFull(hero)) { Notices.Send(one, "Friend_Full"); return; }
        Drop(one, GroupType.Balcklist, other.ID);
        AddToList(one, GroupType.Friend, other.ID);
        World.ReportActivity(one, HeroActivity.Befriended);
        if (other.Hero is not { } friend) return;
        friend.Saved<Contacts>().Asked.Remove(one.ID);
        AddToList(friend, GroupType.Friend, one.ID);
        World.ReportActivity(friend, HeroActivity.Befriended);
    }

    static void SendFriendRequest(Hero hero, PersonInfo who) =>
        hero.Send(new HB303_tagGCFriendAskIfJoin { AskID = who.ID, Name = who.Name, LV = who.Level, RealmLV = (ushort)who.Realm });

    /// <summary>
    /// Sends a friend request. If the other player has already sent one, they become friends at once. Simulated players accept after some
    /// seconds.
    /// </summary>
    void Answer(Hero hero, CB301_tagCGAddFriend request)
    {
        var name = UIHelper.ServerStringTrim(request.TagName).Trim();
        var found = request.TagID != 0 ? People.Find(request.TagID, hero)
            : People.GetAll(hero).Where(one => one.Name == name).Select(static one => (PersonInfo?)one).FirstOrDefault();
        if (found is not { } who || who.ID == hero.ID || Is(hero, GroupType.Friend, who.ID)) return;
        // This notice is also sent if the other player has blocked the hero, so that he can't find out.
        if (!hero.Saved<Contacts>().Asked.Contains(who.ID)) Notices.Send(hero, "Friend_Asked", who.Name);
        if (who.Hero is not { } other)
        {
            World.RunAfter(NpcAnswerSeconds, () => { if (!Is(hero, GroupType.Friend, who.ID)) MakeFriends(hero, who); });
            return;
        }
        if (hero.Saved<Contacts>().Asked.Contains(who.ID)) { MakeFriends(hero, who); return; }
        // A player who has blocked the hero gets no request.
        if (Is(other, GroupType.Balcklist, hero.ID) || other.Saved<Contacts>().Asked.Contains(hero.ID)) return;
        other.Saved<Contacts>().Asked.Add(hero.ID);
        SendFriendRequest(other, PlayerDirectory.ToPersonInfo(hero));
    }

    void Answer(Hero hero, CB303_tagCGJoinFriendAnswer answer)
    {
        if (!hero.Saved<Contacts>().Asked.Remove(answer.TagID) || answer.Answer != Yes) return;
        if (People.Find(answer.TagID, hero) is { } who) MakeFriends(hero, who);
    }

    void Answer(Hero hero, CB302_tagCGDeleteFriend request) => EndFriendship(hero, request.FriendID);

    void EndFriendship(Hero hero, uint friend)
    {
        Drop(hero, GroupType.Friend, friend);
        if (People.Find(friend, hero)?.Hero is { } other) Drop(other, GroupType.Friend, hero.ID);
    }

    void Answer(Hero hero, CB304_tagCGAddBlackList request)
    {
        if (request.TagID == hero.ID || People.Find(request.TagID, hero) is null || Is(hero, GroupType.Balcklist, request.TagID)) return;
        if (In(hero, GroupType.Balcklist).Count >= GetMaxSize(GroupType.Balcklist)) { Notices.Send(hero, "Friend_BlackFull"); return; }
        EndFriendship(hero, request.TagID);
        hero.Saved<Contacts>().Asked.Remove(request.TagID);
        // Also withdraws the hero's own request to the player whom he blocks.
        People.Find(request.TagID, hero)?.Hero?.Saved<Contacts>().Asked.Remove(hero.ID);
        AddToList(hero, GroupType.Balcklist, request.TagID);
    }

    void Answer(Hero hero, CB305_tagCGDelBlackList request) => Drop(hero, GroupType.Balcklist, request.tagID);

    void Answer(Hero hero, CA9A3_tagCGQueryRecommendFriends request) =>
        Show(hero, People.GetAll(hero).Where(one => !groups.Any(group => group != GroupType.RecentContact && Is(hero, group, one.ID)))
        .OrderBy(static one => one.IsSimulated).ThenByDescending(static one => one.IsOnline).ThenBy(static _ => Chance.Int(0, 1000)));

    void Answer(Hero hero, CA9A4_tagCGFuzzySearchPlayer request)
    {
        var name = UIHelper.ServerStringTrim(request.Name).Trim();
        if (name != "") Show(hero, People.GetAll(hero).Where(one => one.Name.Contains(name, StringComparison.CurrentCultureIgnoreCase)));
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
