namespace Vexal.UI;

/// <summary>List of the friend requests to the hero ("Quest" in the names of this feature means request).</summary>
public class FriendQuestWin : Window
{
    ScrollerController _friendQuestCtrl;
    PressButton _allDisagreeBtn, _allAgreeBtn;

    readonly AnsweredRows<FriendPlayer> rows = new(static one => one.PlayerID);

    static FriendsModel Model => FriendsModel.Instance;
    static FriendPlayer[] Requests => [.. Model.GetFriendQuestDict().Values];

    protected override void AddListeners()
    {
        _friendQuestCtrl.OnRefreshCell += (_, cell) =>
        {
            if (rows.Find(cell.index) is not { } row) return;
            ((TeamPersonCell)cell).Show(row.Entry, () => Answer(row.Entry, true), () => Answer(row.Entry, false));
            if (row.IsAnswered) ((TeamPersonCell)cell).HideButtons();
        };
        _allAgreeBtn.AddListener(static () => AnswerAll(true));
        _allDisagreeBtn.AddListener(static () => AnswerAll(false));
        ListenWhileOpen(Model, nameof(FriendsModel.RefreshQuestEvent), RefreshFriendQuest);
        RefreshAfterReconnect(RefreshFriendQuest);
    }

    protected override void OnPreOpen()
    {
        rows.Clear();
        RefreshFriendQuest();
    }

    void RefreshFriendQuest()
    {
        rows.Update(Requests);
        _friendQuestCtrl.Fill(rows.Count);
        if (Requests.Length == 0) CloseClick();
    }

    static void Answer(FriendPlayer player, bool yes)
    {
        GameNetSystem.Instance.SendInfo(new CB303_tagCGJoinFriendAnswer { TagID = player.PlayerID, Answer = (byte)(yes ? 1 : 0) });
        Model.DeleteFriendQuest(player.PlayerID);
    }

    static void AnswerAll(bool yes) { foreach (var player in Requests) Answer(player, yes); }
}
