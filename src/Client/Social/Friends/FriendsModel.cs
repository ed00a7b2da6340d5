namespace Vexal.UI;

public enum GroupType { RecentContact = 1, Friend, Enemy, Balcklist, AddFriend, None }

/// <summary>Another player as the hero's lists know him.</summary>
public partial class FriendPlayer
{
    public uint PlayerID;
    public string PlayerName = "";
}

/// <summary>The hero's friends and enemies, whom he talked to, and whom he does not want to hear.</summary>
public partial class FriendsModel : Model
{
    /// <summary>None when he is not in that list.</summary>
    [StandIn("Social/Friends")] public FriendPlayer? GetFirendInfo(uint playerId, GroupType group) => null;

    /// <summary>Asks the server whom the hero might like to know.</summary>
    public void OnSendCA9A3_tagCGQueryRecommendFriends() => GameNetSystem.Instance.SendInfo(new CA9A3_tagCGQueryRecommendFriends());
}

/// <summary>Whom might the hero like to know?</summary>
[Wrapped(0x1801)] public class CA9A3_tagCGQueryRecommendFriends : GameNetPackBasic { }
