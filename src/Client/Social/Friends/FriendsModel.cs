namespace Vexal.UI;

public enum GroupType { RecentContact = 1, Friend, Enemy, Balcklist, AddFriend, None }

/// <summary>Another player in the hero's contacts.</summary>
public partial class FriendPlayer
{
    public uint PlayerID;
    public string PlayerName = "";
    public byte Job = 1;
    public ushort LV, RealmLV;
    /// <summary>1 if the player is online.</summary>
    public byte OnlineType;
    /// <summary>Order within the group, as the server sends it.</summary>
    public uint SortValue;
    /// <summary>True if the hero has sent the player a friend request.</summary>
    public bool IsApplay;

    internal FriendPlayer WithSortValueOf(FriendPlayer member) => new()
    {
        PlayerID = PlayerID, PlayerName = PlayerName, Job = Job, LV = LV, RealmLV = RealmLV, OnlineType = OnlineType, SortValue = member.SortValue,
    };
}

/// <summary>The hero's friends, enemies, recent contacts and blacklist.</summary>
public partial class FriendsModel : Model, IBeforePlayerDataInitialize, IAfterPlayerDataInitialize, ISwitchAccount
{
    const int Function = FuncIds.Friends;

    /// <summary>The groups only hold ids and their order. The data of a player is stored once for all groups.</summary>
    readonly OrderedDictionary<GroupType, OrderedDictionary<uint, FriendPlayer>> _groupDict = [];
    readonly Dictionary<uint, FriendPlayer> _socialPlayerDict = [];
    readonly OrderedDictionary<uint, FriendPlayer> _friendQuestDict = [], _friendRecommendDict = [];

    /// <summary>Partner of the private chat who is in none of the groups.</summary>
    public FriendPlayer? tempFriendData { get; private set; }
    /// <summary>Above this level, levels are counted from 1 again.</summary>
    public int OpenGreatLV { get; private set; } = int.MaxValue;
    /// <summary>Maximum number of members of each group, as text for the windows.</summary>
    public readonly Dictionary<GroupType, string> contactTypeNumDict = [];

    /// <summary>Data of a contact has changed.</summary>
    public event Action? RefreshFriendModel;
    /// <summary>A player has joined a group (true) or left it (false).</summary>
    public event Action<GroupType, bool>? RefreshFriendCntEvent;
    public event Action? RefreshRecommendFriendEvent, RefreshQuestEvent;
    /// <summary>A friend request has arrived or was answered.</summary>
    public Action? askAddFriendEvent;
    public event Action<bool>? friendlistUIEvent;

    static TeamModel Teams => TeamModel.Instance;
    static RoleParticularModel ParticularModel => RoleParticularModel.Instance;
    static bool IsOpen => FuncOpen.Instance.IsFuncOpen(Function);

    static string GetSetting(string key) => FuncConfigConfig.Get(key)?.Numerical1 ?? "";

    public override void Init()
    {
        OpenGreatLV = Numbers.ReadOr(GetSetting("GreatMasterStartLV"), int.MaxValue);
        (contactTypeNumDict[GroupType.RecentContact], contactTypeNumDict[GroupType.Friend]) =
            (GetSetting("ContactsMaxCnt"), GetSetting("FriendMaxCnt"));
        (contactTypeNumDict[GroupType.Enemy], contactTypeNumDict[GroupType.Balcklist]) = (GetSetting("EnemiesMaxCnt"), GetSetting("BlacklistMaxCnt"));
        GA_Hero.OnKillPlayer += RefreshKillOtherPlayer;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChange;
        SetGroupRedPointKey();
    }

    public override void UnInit()
    {
        GA_Hero.OnKillPlayer -= RefreshKillOtherPlayer;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFuncStateChange;
        StopListening();
    }

    public void OnBeforePlayerDataInitialize()
    {
        StopListening();
        ClearRedpoints();
        _groupDict.Clear();
        _friendQuestDict.Clear();
        _friendRecommendDict.Clear();
        _socialPlayerDict.Clear();
    }

    public void OnSwitchAccount()
    {
        (tempFriendData, newChatInfo) = (null, null);
        needLookInfoDict.Clear();
    }

    public void OnAfterPlayerDataInitialize()
    {
        ChatCtrl.OnRefreshPteChat += FriendChatRedPointCtrl;
        ChatCtrl.Inst.SelectRecentlyEvent += PrivateSomeone;
    }

    void StopListening()
    {
        ChatCtrl.OnRefreshPteChat -= FriendChatRedPointCtrl;
        ChatCtrl.Inst.SelectRecentlyEvent -= PrivateSomeone;
    }

    [PublicApi] public OrderedDictionary<GroupType, OrderedDictionary<uint, FriendPlayer>> GetGroupAllInfo() => _groupDict;
    /// <summary>Only holds ids and order, no other player data.</summary>
    public OrderedDictionary<uint, FriendPlayer>? GetFriendDictByType(GroupType group) => _groupDict.GetValueOrDefault(group);
    public OrderedDictionary<uint, FriendPlayer> GetFriendQuestDict() => _friendQuestDict;
    public OrderedDictionary<uint, FriendPlayer> GetRecommendDict() => _friendRecommendDict;
    public FriendPlayer? GetAddFriendInfo(uint id) => _friendRecommendDict.GetValueOrDefault(id);
    public FriendPlayer? GetFirendInfo(int playerId) => _socialPlayerDict.GetValueOrDefault((uint)playerId);

    /// <summary>Also true if the player's data has not arrived yet.</summary>
    public bool IsInGroup(uint playerId, GroupType group) => GetFriendDictByType(group)?.ContainsKey(playerId) == true;
    /// <summary>Null if the player is not in that group.</summary>
    public FriendPlayer? GetFirendInfo(uint playerId, GroupType group) => IsInGroup(playerId, group) ? GetFirendInfo((int)playerId) : null;

    /// <summary>The members in display order: online players first, then friends by level, others by the time of the last contact.</summary>
    public OrderedDictionary<uint, FriendPlayer>? GetFriendInfoDict(GroupType group)
    {
        if (GetFriendDictByType(group) is not { } members) return null;
        var known = members.Values.Where(one => _socialPlayerDict.ContainsKey(one.PlayerID))
            .Select(one => _socialPlayerDict[one.PlayerID].WithSortValueOf(one));
        if (group is >= GroupType.RecentContact and <= GroupType.Balcklist)
            known = known.OrderByDescending(IsOnline).ThenByDescending(one => group == GroupType.Friend ? one.LV : one.SortValue);
        return new(known.Select(static one => KeyValuePair.Create(one.PlayerID, one)));
    }

    public string GetOnlineType(int onlineType) => onlineType switch { 1 => Language.Get("Friend109"), 0 => Language.Get("Friend108"), _ => "" };
    public bool IsOnline(FriendPlayer player) => player.OnlineType == 1;
    [PublicApi] public bool IsDungeon() => MapConfig.Get(PlayerDatas.Instance.baseData.MapID) is { MapFBType: not 0 };

    /// <summary>Above OpenGreatLV the level is counted from 1 again and marked with an icon of its own.</summary>
    public int GetShownLevel(int level, out bool great) => (great = level > OpenGreatLV) ? level - OpenGreatLV : level;

    [PublicApi] public void RefreshFriendlistUI(bool isOpen) => Signals.RaiseEach(friendlistUIEvent, isOpen);
}
