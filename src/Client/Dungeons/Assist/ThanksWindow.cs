namespace Vexal.UI;

/// <summary>Base of the two windows for thanks gifts: the boss or dungeon, the gift, and buttons to add friends.</summary>
public abstract class ThanksWindow : Window
{
    protected Label AssistBossText;

    protected static DungeonAssistModel Model => DungeonAssistModel.Instance;
    protected static void Send(GameNetPackBasic request) => GameNetSystem.Instance.SendInfo(request);

    internal static bool IsFriend(uint playerId) =>
        FriendsModel.Instance.GetFirendInfo(playerId, GroupType.Friend) is not null;
    internal static void SendFriendRequest(uint playerId) => Send(new CB301_tagCGAddFriend { TagID = playerId });

    /// <c>against</c> is the text key if there is a boss, <c>within</c> the one if there is only a map.
    protected void ShowPlace(uint map, uint npc, string against, string within)
    {
        var beast = NPCConfig.Get((int)npc);
        var place = UIHelper.GetNameInSentence(MapConfig.Get((int)map)?.Name);
        AssistBossText.Text = beast is null ? Language.Get(within, place)
            : Language.Get(against, place, UIHelper.GetNameInSentence(beast.charName), beast.NPCLV);
    }

    /// <param name="gift">Item id and count, joined by "|".</param>
    protected static void ShowGift(CommonItemBaisc cell, Item? gift)
    {
        cell.SetActive(gift is not null);
        if (gift is not { } item) return;
        cell.Init(new ItemCellModel(item.id, true, (ulong)item.count));
        cell.button.SetListener(() => ItemTipUtility.Show(item.id));
    }
}
