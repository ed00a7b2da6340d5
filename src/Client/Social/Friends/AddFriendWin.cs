namespace Vexal.UI;

/// <summary>Whom the hero might like to know, or whom he finds by name.</summary>
public class AddFriendWin : Window
{
    const int Rest = 5;

    ScrollerController addCtrl;
    TextEntry inputField;
    PressButton searchBtn, refreshBtn, m_Close;
    Label refreshText, m_Title;
    TreeObject noRecommedPlayer;

    uint[] recommendIdlist = [];
    bool searched;

    static FriendsModel Model => ModelCenter.Instance.GetModel<FriendsModel>();

    protected override void AddListeners()
    {
        addCtrl.OnRefreshCell += (_, cell) =>
        {
            if (Model.GetAddFriendInfo(recommendIdlist[cell.index]) is { } player) ((TeamPersonCell)cell).Show(player, () => Ask(player.PlayerID));
        };
        searchBtn.AddListener(Search);
        inputField.Entered.Add(Search);
        refreshBtn.AddListener(Recommend);
        m_Close.AddListener(CloseClick);
        WhileOpen(Model, nameof(FriendsModel.RefreshRecommendFriendEvent), ShowFound);
    }

    protected override void OnPreOpen()
    {
        searched = false;
        inputField.Text = "";
        ShowFound();
        float left = 0;
        if (TimeDownMgr.Instance.Get(TimeDownMgr.CoolTimeType.BagSort, out var rest)) (left, rest!.func) = (rest.duration - rest.time, RefreshTime);
        RefreshTime(left);
    }

    void ShowFound()
    {
        recommendIdlist = [.. Model.GetRecommendDict().Keys];
        Fill();
    }

    void Fill()
    {
        m_Title.Text = Language.Get(searched ? "Friend102" : "Friend101");
        noRecommedPlayer.Active = recommendIdlist.Length == 0;
        addCtrl.Fill(recommendIdlist.Length);
    }

    void Ask(uint player)
    {
        Model.OnClickAddFriend(player);
        if (recommendIdlist.Length < 2) { searched = false; Model.OnSendCA9A3_tagCGQueryRecommendFriends(); return; }
        recommendIdlist = [.. recommendIdlist.Where(one => one != player)];
        Fill();
    }

    void Search()
    {
        if (inputField.Text.Trim() is not "" and var name)
        {
            searched = true;
            Model.SendSearchPlayerQuest(name);
        }
        else ServerTipDetails.DisplayNormalTip(Language.Get("Friend106"));
    }

    void Recommend()
    {
        searched = false;
        Model.OnSendCA9A3_tagCGQueryRecommendFriends();
        TimeDownMgr.Instance.Begin(TimeDownMgr.CoolTimeType.BagSort, Rest, RefreshTime);
        RefreshTime(Rest);
    }

    void RefreshTime(float left)
    {
        if (refreshBtn == null) return;
        refreshBtn.Interactable = left <= 0;
        refreshText.Text = left > 0 ? Language.Get("FriendsPlayer101", (int)MathF.Ceiling(left)) : Language.Get("FriendsPlayer102");
    }
}
