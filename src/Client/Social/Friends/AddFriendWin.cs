namespace Vexal.UI;

/// <summary>Whom the hero might like to know, or whom he finds by name.</summary>
public class AddFriendWin : Window
{
    PressButton m_Close;

    protected override void AddListeners() => m_Close.AddListener(CloseClick);
}

/// <summary>The list of such people, with a line to look for a name. It begins with whoever was recommended last.</summary>
public class AddFriendTips : Component
{
    const int Rest = 5;

    ScrollerController addCtrl;
    TextEntry inputField;
    PressButton searchBtn, refreshBtn;
    Label refreshText, m_Title;
    TreeObject noRecommedPlayer;

    uint[] recommendIdlist = [];

    static FriendsModel Model => ModelCenter.Instance.GetModel<FriendsModel>();

    /// <summary>False while it shows what a search has found.</summary>
    public bool IsRecommend { get; private set; } = true;

    protected override void OnCreated()
    {
        addCtrl.OnRefreshCell += (_, cell) =>
        {
            if (Model.GetAddFriendInfo(recommendIdlist[cell.index]) is { } player) ((TeamPersonCell)cell).Show(player, () => Ask(player.PlayerID));
        };
        searchBtn.AddListener(Search);
        inputField.Entered.Add(Search);
        refreshBtn.AddListener(Recommend);
    }

    protected override void OnEnabled()
    {
        Model.RefreshRecommendFriendEvent += ShowFound;
        IsRecommend = true;
        inputField.Text = "";
        ShowFound();
        float left = 0;
        if (TimeDownMgr.Instance.Get(TimeDownMgr.CoolTimeType.BagSort, out var rest)) (left, rest!.func) = (rest.duration - rest.time, RefreshTime);
        RefreshTime(left);
    }

    protected override void OnDisabled() => Model.RefreshRecommendFriendEvent -= ShowFound;

    void ShowFound()
    {
        recommendIdlist = [.. Model.GetRecommendDict().Keys];
        Fill();
    }

    void Fill()
    {
        m_Title.Text = Language.Get(IsRecommend ? "Friend101" : "Friend102");
        noRecommedPlayer.Active = recommendIdlist.Length == 0;
        addCtrl.Fill(recommendIdlist.Length, cell => PlayerDetails.ShowPlayerDetails((int)recommendIdlist[cell.index]));
    }

    void Ask(uint player)
    {
        Model.OnClickAddFriend(player);
        if (recommendIdlist.Length < 2) { IsRecommend = true; Model.OnSendCA9A3_tagCGQueryRecommendFriends(); return; }
        recommendIdlist = [.. recommendIdlist.Where(one => one != player)];
        Fill();
    }

    void Search()
    {
        if (inputField.Text.Trim() is not "" and var name)
        {
            IsRecommend = false;
            Model.SendSearchPlayerQuest(name);
        }
        else ServerTipDetails.DisplayNormalTip(Language.Get("Friend106"));
    }

    void Recommend()
    {
        IsRecommend = true;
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
