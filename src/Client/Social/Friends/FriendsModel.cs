namespace Vexal.UI;

public enum GroupType { RecentContact = 1, Friend, Enemy, Balcklist, AddFriend, None }

/// <summary>Another player as the hero's lists know him.</summary>
public partial class FriendPlayer
{
    public uint PlayerID;
    public string PlayerName = "";
    public byte Job = 1;
    public ushort LV, RealmLV;
    /// <summary>1 while he is on line.</summary>
    public byte OnlineType;
    /// <summary>The server's order within one group.</summary>
    public uint SortValue;
    /// <summary>The hero has asked him for his friendship.</summary>
    public bool IsApplay;

    internal FriendPlayer In(FriendPlayer member) => new()
    {
        PlayerID = PlayerID, PlayerName = PlayerName, Job = Job, LV = LV, RealmLV = RealmLV, OnlineType = OnlineType, SortValue = member.SortValue,
    };
}

/// <summary>The hero's friends and enemies, whom he talked to, and whom he does not want to hear.</summary>
public partial class FriendsModel : Model, IBeforePlayerDataInitialize, IAfterPlayerDataInitialize, ISwitchAccount
{
    const int Function = FuncIds.Friends;

    /// <summary>The groups hold numbers and their order; who somebody is stands once for all groups.</summary>
    readonly OrderedDictionary<GroupType, OrderedDictionary<uint, FriendPlayer>> _groupDict = [];
    readonly Dictionary<uint, FriendPlayer> _socialPlayerDict = [];
    readonly OrderedDictionary<uint, FriendPlayer> _friendQuestDict = [], _friendRecommendDict = [];

    /// <summary>With whom the hero talks though he stands in none of his lists.</summary>
    public FriendPlayer? tempFriendData { get; private set; }
    /// <summary>From here on levels are counted anew.</summary>
    public int OpenGreatLV { get; private set; } = int.MaxValue;
    /// <summary>How many each group holds, as the windows write it.</summary>
    public readonly Dictionary<GroupType, string> contactTypeNumDict = [];

    /// <summary>Who somebody is, or how he is, has changed.</summary>
    public event Action? RefreshFriendModel;
    /// <summary>Somebody joined a group (true) or left it.</summary>
    public event Action<GroupType, bool>? RefreshFriendCntEvent;
    public event Action? RefreshRecommendFriendEvent, RefreshQuestEvent;
    /// <summary>Somebody asks for the hero's friendship, or has his answer.</summary>
    public Action? askAddFriendEvent;
    public event Action<bool>? friendlistUIEvent;

    static TeamModel Teams => TeamModel.Instance;
    static RoleParticularModel Others => RoleParticularModel.Instance;
    static bool IsOpen => FuncOpen.Instance.IsFuncOpen(Function);

    static string Tunable(string key) => FuncConfigConfig.Get(key)?.Numerical1 ?? "";

    public override void Init()
    {
        OpenGreatLV = Numbers.ReadOr(Tunable("GreatMasterStartLV"), int.MaxValue);
        (contactTypeNumDict[GroupType.RecentContact], contactTypeNumDict[GroupType.Friend]) = (Tunable("ContactsMaxCnt"), Tunable("FriendMaxCnt"));
        (contactTypeNumDict[GroupType.Enemy], contactTypeNumDict[GroupType.Balcklist]) = (Tunable("EnemiesMaxCnt"), Tunable("BlacklistMaxCnt"));
        GA_Hero.OnKillPlayer += RefreshKillOtherPlayer;
        SetGroupRedPointKey();
    }

    public override void UnInit()
    {
        GA_Hero.OnKillPlayer -= RefreshKillOtherPlayer;
        StopListening();
    }

    public void OnBeforePlayerDataInitialize()
    {
        StopListening();
        ForgetMarks();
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

    [Spare] public OrderedDictionary<GroupType, OrderedDictionary<uint, FriendPlayer>> GetGroupAllInfo() => _groupDict;
    /// <summary>Numbers and order alone.</summary>
    public OrderedDictionary<uint, FriendPlayer>? GetFriendDictByType(GroupType group) => _groupDict.GetValueOrDefault(group);
    public OrderedDictionary<uint, FriendPlayer> GetFriendQuestDict() => _friendQuestDict;
    public OrderedDictionary<uint, FriendPlayer> GetRecommendDict() => _friendRecommendDict;
    public FriendPlayer? GetAddFriendInfo(uint id) => _friendRecommendDict.GetValueOrDefault(id);
    public FriendPlayer? GetFirendInfo(int playerId) => _socialPlayerDict.GetValueOrDefault((uint)playerId);

    /// <summary>Also while nobody has told who he is.</summary>
    public bool IsIn(uint playerId, GroupType group) => GetFriendDictByType(group)?.ContainsKey(playerId) == true;
    /// <summary>None when he is not in that list.</summary>
    public FriendPlayer? GetFirendInfo(uint playerId, GroupType group) => IsIn(playerId, group) ? GetFirendInfo((int)playerId) : null;

    /// <summary>As it is shown: whoever is there comes first, then friends by level, others by how lately they were heard of.</summary>
    public OrderedDictionary<uint, FriendPlayer>? GetFriendInfoDict(GroupType group)
    {
        if (GetFriendDictByType(group) is not { } members) return null;
        var known = members.Values.Where(one => _socialPlayerDict.ContainsKey(one.PlayerID)).Select(one => _socialPlayerDict[one.PlayerID].In(one));
        if (group is >= GroupType.RecentContact and <= GroupType.Balcklist)
            known = known.OrderByDescending(IsOnline).ThenByDescending(one => group == GroupType.Friend ? one.LV : one.SortValue);
        return new(known.Select(static one => KeyValuePair.Create(one.PlayerID, one)));
    }

    public string GetOnlineType(int onlineType) => onlineType switch { 1 => Language.Get("Friend109"), 0 => Language.Get("Friend108"), _ => "" };
    public bool IsOnline(FriendPlayer player) => player.OnlineType == 1;
    public bool IsDungeon() => MapConfig.Get(PlayerDatas.Instance.baseData.MapID) is { MapFBType: not 0 };

    /// <summary>Above the great level they are counted from 1 again, behind a sign of their own.</summary>
    public int ShownLevel(int level, out bool great) => (great = level > OpenGreatLV) ? level - OpenGreatLV : level;

    [Spare] public void RefreshFriendlistUI(bool isOpen) => Signals.RaiseEach(friendlistUIEvent, isOpen);
}
