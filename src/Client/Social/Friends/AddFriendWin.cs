namespace Vexal.UI;

/// <summary>Lists recommended players and finds others by name.</summary>
public class AddFriendWin : Window
{
}

/// <summary>The list of players with a search field. It starts with the latest recommendations.</summary>
public class AddFriendTips : Component
{
    /// <summary>The countdown is the one of bag sorting, so a press on either button blocks both.</summary>
    const int RefreshPauseSeconds = 5;

    ScrollerController addCtrl;
    TextEntry inputField;
    PressButton searchBtn, refreshBtn, backBtn1;
    Label refreshText, m_Title;
    TreeObject noRecommedPlayer;

    uint[] recommendIdlist = [];

    static FriendsModel Model => FriendsModel.Instance;

    /// <summary>False while the list shows search results.</summary>
    public bool isAddFriend { get; private set; } = true;

    protected override void OnCreated()
    {
        addCtrl.OnRefreshCell += (_, cell) =>
        {
            if (Model.GetAddFriendInfo(recommendIdlist[cell.index]) is { } player)
                ((TeamPersonCell)cell).Show(player, () => OnClickAddBtn(player.PlayerID));
        };
        searchBtn.AddListener(ClickSearchBtn);
        inputField.Entered.Add(ClickSearchBtn);
        refreshBtn.AddListener(ClickRefreshBtn);
        backBtn1.AddListener(ClickBackBtn);
    }

    protected override void OnEnabled()
    {
        Model.RefreshRecommendFriendEvent += RefreshRecommendModel;
        // A reconnect clears the list.
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent += RequestRecommendations;
        isAddFriend = true;
        inputField.Text = "";
        RefreshRecommendModel();
        float secondsLeft = 0;
        if (TimeDownMgr.Instance.Get(TimeDownMgr.CoolTimeType.BagSort, out var countdown))
            (secondsLeft, countdown!.func) = (countdown.duration - countdown.time, RefreshTime);
        RefreshTime(secondsLeft);
    }

    protected override void OnDisabled()
    {
        Model.RefreshRecommendFriendEvent -= RefreshRecommendModel;
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent -= RequestRecommendations;
        // Otherwise the search results would be the next recommendations.
        if (!isAddFriend) RequestRecommendations();
    }

    void RequestRecommendations()
    {
        isAddFriend = true;
        Model.OnSendCA9A3_tagCGQueryRecommendFriends();
    }

    void RefreshRecommendModel()
    {
        recommendIdlist = [.. Model.GetRecommendDict().Keys];
        Fill();
        addCtrl.JumpIndex(0);
    }

    void Fill()
    {
        m_Title.Text = Language.Get(isAddFriend ? "Friend101" : "Friend102");
        refreshBtn.SetActive(isAddFriend);
        backBtn1.SetActive(!isAddFriend);
        noRecommedPlayer.Active = recommendIdlist.Length == 0;
        addCtrl.Fill(recommendIdlist.Length, cell => PlayerDetails.ShowPlayerDetails((int)recommendIdlist[cell.index]));
    }

    void OnClickAddBtn(uint player)
    {
        Model.OnClickAddFriend(player);
        if (recommendIdlist.Length < 2) { ClickBackBtn(); return; }
        recommendIdlist = [.. recommendIdlist.Where(one => one != player)];
        Fill();
    }

    void ClickSearchBtn()
    {
        if (inputField.Text.Trim() is not "" and var name)
        {
            isAddFriend = false;
            Model.SendSearchPlayerQuest(name);
        }
        else ServerTipDetails.DisplayNormalTip(Language.Get("Friend106"));
    }

    /// <summary>Returns from the search results to the recommended players. They appear when the server replies.</summary>
    void ClickBackBtn()
    {
        inputField.Text = "";
        RequestRecommendations();
    }

    void ClickRefreshBtn()
    {
        RequestRecommendations();
        TimeDownMgr.Instance.Begin(TimeDownMgr.CoolTimeType.BagSort, RefreshPauseSeconds, RefreshTime);
        RefreshTime(RefreshPauseSeconds);
    }

    void RefreshTime(float secondsLeft)
    {
        if (refreshBtn == null) return;
        refreshBtn.Interactable = secondsLeft <= 0;
        refreshText.Text = secondsLeft > 0 ? Language.Get("FriendsPlayer101", (int)MathF.Ceiling(secondsLeft)) : Language.Get("FriendsPlayer102");
    }
}
