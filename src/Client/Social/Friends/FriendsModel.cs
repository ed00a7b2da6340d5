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
    public FriendPlayer? GetFirendInfo(uint playerId, GroupType group) => null;

    public override void Init() { }
    public override void UnInit() { }
}
