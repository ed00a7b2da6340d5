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

    /// <summary>Names the boss, or only the dungeon if there is no boss. Each has a text key of its own.</summary>
    protected void ShowBossOrDungeon(uint map, uint npc, string bossTextKey, string dungeonTextKey)
    {
        var boss = NPCConfig.Get((int)npc);
        var place = UIHelper.GetNameInSentence(MapConfig.Get((int)map)?.Name);
        AssistBossText.Text = boss is null ? Language.Get(dungeonTextKey, place)
            : Language.Get(bossTextKey, place, UIHelper.GetNameInSentence(boss.charName), boss.NPCLV);
    }

    /// <summary>Shows the gift in the cell, or hides the cell if there is none.</summary>
    protected static void ShowGift(CommonItemBaisc cell, Item? gift)
    {
        cell.SetActive(gift is not null);
        if (gift is not { } item) return;
        cell.Init(new ItemCellModel(item.id, true, (ulong)item.count));
        cell.button.SetListener(() => ItemTipUtility.Show(item.id));
    }
}
