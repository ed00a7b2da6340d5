using Vexal.UI;

public class HA9A8_tagGCRecommendFriendsInfo : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [Many(nameof(Cnt))] public tagRecommendFriendsData[] FriendsList;

    public class tagRecommendFriendsData
    {
        [DWORD] public uint ID;
        [Chars(33)] public string Name;
        [DWORD] public uint LV;
        [BYTE] public byte Job;
        [WORD] public ushort RealmLV;
    }
}

public class DTCA9A8_tagGCRecommendFriendsInfo : DtcBasic<HA9A8_tagGCRecommendFriendsInfo>
{
    public override void Done(HA9A8_tagGCRecommendFriendsInfo record) => FriendsModel.Instance.GetRecommendFriendInfo(record);
}

[Wrapped(0x1801)]
public class CA9A4_tagCGFuzzySearchPlayer : GameNetPackBasic
{
    [Chars(33)] public string Name;
}

/// <summary>A player joins a group.</summary>
public class HB301_tagGCAddSocialPlayer : GameNetPackBasic
{
    [BYTE] public byte GroupType;
    [DWORD] public uint PlayerID, SortValue;
}

public class DTCB301_tagGCAddSocialPlayer : DtcBasic<HB301_tagGCAddSocialPlayer>
{
    public override void Done(HB301_tagGCAddSocialPlayer record) => FriendsModel.Instance.AddFriend(record);
}

/// <summary>A player leaves a group.</summary>
public class HB302_tagGCDelSocialPlayer : GameNetPackBasic
{
    [BYTE] public byte GroupType;
    [DWORD] public uint PlayerID;
}

public class DTCB302_tagGCDelSocialPlayer : DtcBasic<HB302_tagGCDelSocialPlayer>
{
    public override void Done(HB302_tagGCDelSocialPlayer record) => FriendsModel.Instance.DeleteFriend(record);
}

public class HB303_tagGCFriendAskIfJoin : GameNetPackBasic
{
    [DWORD] public uint AskID;
    [Chars(33)] public string Name;
    [WORD] public ushort LV, RealmLV;
}

public class DTCB303_tagGCFriendAskIfJoin : DtcBasic<HB303_tagGCFriendAskIfJoin>
{
    public override void Done(HB303_tagGCFriendAskIfJoin record) => FriendsModel.Instance.AskIfAddFriend(record);
}

/// <summary>The player data of social players (any group).</summary>
public class HB304_tagGCSocialPlayers : GameNetPackBasic
{
    [WORD] public ushort Count;
    [Many(nameof(Count))] public tagGCSocialPlayer[] Player;

    public class tagGCSocialPlayer
    {
        [DWORD] public uint PlayerID;
        [Chars(33)] public string PlayerName;
        [BYTE] public byte Job;
        [WORD] public ushort LV, RealmLV;
        [BYTE] public byte OnlineType;
    }
}

public class DTCB304_tagGCSocialPlayers : DtcBasic<HB304_tagGCSocialPlayers>
{
    public override void Done(HB304_tagGCSocialPlayers record) => FriendsModel.Instance.ReFreshFriendlist(record);
}

/// <summary>A social player's new name.</summary>
public class HB305_tagGCSocialName : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [Chars(33)] public string Name;
}

public class DTCB305_tagGCSocialName : DtcBasic<HB305_tagGCSocialName>
{
    public override void Done(HB305_tagGCSocialName record) => FriendsModel.Instance.GetPlayerName(record);
}

/// <summary>A social player's online state.</summary>
public class HB306_tagGCSocialOnline : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte OnlineType;
}

public class DTCB306_tagGCSocialOnline : DtcBasic<HB306_tagGCSocialOnline>
{
    public override void Done(HB306_tagGCSocialOnline record) => FriendsModel.Instance.RefreshOnlineType(record);
}

/// <summary>One attribute of a social player changed.</summary>
public class HB307_tagGCSocialRefreshType : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte RefreshType;
    [DWORD] public uint Value;
}

public class DTCB307_tagGCSocialRefreshType : DtcBasic<HB307_tagGCSocialRefreshType>
{
    public override void Done(HB307_tagGCSocialRefreshType record) => FriendsModel.Instance.RefreshPlayerAttr(record);
}

/// <summary>The members of one group.</summary>
public class HB308_tagGCGroupPlayers : GameNetPackBasic
{
    [BYTE] public byte GroupType;
    [WORD] public ushort Count;
    [Many(nameof(Count))] public tagGCGroupPlayer[] Players;

    public class tagGCGroupPlayer
    {
        [DWORD] public uint PlayerID, SortValue;
    }
}

public class DTCB308_tagGCGroupPlayers : DtcBasic<HB308_tagGCGroupPlayers>
{
    public override void Done(HB308_tagGCGroupPlayers record) => FriendsModel.Instance.ReFreshGroupInfo(record);
}

/// <summary>Ask a player to become a friend.</summary>
[Wrapped(0x1801)]
public class CB301_tagCGAddFriend : GameNetPackBasic
{
    [Chars(33)] public string TagName;
    [DWORD] public uint TagID;
}

[Wrapped(0x1801)]
public class CB302_tagCGDeleteFriend : GameNetPackBasic
{
    [DWORD] public uint FriendID;
}

/// <summary>Answer to a friend request.</summary>
[Wrapped(0x1801)]
public class CB303_tagCGJoinFriendAnswer : GameNetPackBasic
{
    [DWORD] public uint TagID;
    [BYTE] public byte Answer;
}

[Wrapped(0x1801)]
public class CB304_tagCGAddBlackList : GameNetPackBasic
{
    [DWORD] public uint TagID;
}

[Wrapped(0x1801)]
public class CB305_tagCGDelBlackList : GameNetPackBasic
{
    [DWORD] public uint tagID;
}

public class HB309_tagGCAnswerPlayerShortInfo : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [Chars(33)] public string PlayerName;
    [BYTE] public byte Job;
    [WORD] public ushort LV, RealmLV;
    [BYTE] public byte OnlineType, IsInTeam;
    [DWORD] public uint ServerGroupID;
}

public class DTCB309_tagGCAnswerPlayerShortInfo : DtcBasic<HB309_tagGCAnswerPlayerShortInfo>
{
    public static event Action<HB309_tagGCAnswerPlayerShortInfo>? OnPlayerShortInfoEvent;

    public override void Done(HB309_tagGCAnswerPlayerShortInfo record) => Signals.RaiseEach(OnPlayerShortInfoEvent, record);
}
