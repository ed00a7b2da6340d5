namespace Vexal.UI;

/// <summary>List of the friend requests to the hero ("Quest" in the names of this feature means request).</summary>
public class FriendQuestWin : Window
{
    ScrollerController _friendQuestCtrl;
    PressButton _allDisagreeBtn, _allAgreeBtn;

    static FriendsModel Model => FriendsModel.Instance;
    static FriendPlayer[] Requests => [.. Model.GetFriendQuestDict().Values];

    protected override void AddListeners()
    {
        _friendQuestCtrl.OnRefreshCell += static (_, cell) =>
        {
            if (Requests.ElementAtOrDefault(cell.index) is { } player)
                ((TeamPersonCell)cell).Show(player, () => Answer(player, true), () => Answer(player, false));
        };
        _allAgreeBtn.AddListener(static () => AnswerAll(true));
        _allDisagreeBtn.AddListener(static () => AnswerAll(false));
        ListenWhileOpen(Model, nameof(FriendsModel.RefreshQuestEvent), RefreshFriendQuest);
        RefreshAfterReconnect(RefreshFriendQuest);
    }

    protected override void OnPreOpen() => RefreshFriendQuest();

    void RefreshFriendQuest()
    {
        _friendQuestCtrl.Fill(Requests.Length);
        if (Requests.Length == 0) CloseClick();
    }

    static void Answer(FriendPlayer player, bool yes)
    {
        GameNetSystem.Instance.SendInfo(new CB303_tagCGJoinFriendAnswer { TagID = player.PlayerID, Answer = (byte)(yes ? 1 : 0) });
        Model.DeleteFriendQuest(player.PlayerID);
    }

    static void AnswerAll(bool yes) { foreach (var player in Requests) Answer(player, yes); }
}
