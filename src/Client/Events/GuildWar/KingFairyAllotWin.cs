namespace Vexal.UI;

/// <summary>The leader of the champion guild chooses the member who gets a reward for the winning streak.</summary>
public class KingFairyAllotWin : Window
{
    const int ByContribution = 3;

    PressButton m_LevelBtn, m_DutyBtn, m_ContributeBtn;
    ScrollerController scrollerController;
    Label m_Reason;
    CommonItemBaisc[] m_Items = [];

    static FairyModel Model => FairyModel.Instance;
    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;

    protected override void AddListeners()
    {
        foreach (var (button, column) in ((PressButton, int)[])[(m_LevelBtn, 1), (m_DutyBtn, 2), (m_ContributeBtn, ByContribution)])
            button.AddListener(() =>
            {
                Model.OnSort(column);
                scrollerController.m_Scorller.RefreshVisible();
            });
        scrollerController.OnRefreshCell += static (_, cell) => ((FairyMemberCell)cell).Display();
        ListenWhileOpen(Guild, nameof(PlayerFairyData.OnRefreshFairyInfo), RefreshFairyMember);
    }

    protected override void OnPreOpen()
    {
        (Model.IsOnAllot, Model.sortType, Model.up) = (true, ByContribution, false);
        ShowReward();
        RefreshFairyMember();
    }

    /// <summary>The streak whose reward the leader gives away now. The oldest one comes first.</summary>
    internal static int Streak => KingFairyRewardWin.GetRewardedStreaks(KingFairyModel.Rules, 0, KingFairyModel.Instance.kingFairyData.multipleWinCnt)
        .TakeLast(KingFairyModel.Instance.kingFairyData.allotCnt).FirstOrDefault();

    void ShowReward()
    {
        var (king, rules) = (KingFairyModel.Instance.kingFairyData, KingFairyModel.Rules);
        int streak = Streak;
        m_Items.ShowItems(rules.GetStreakAward(streak) ?? []);
        m_Reason.Text = Language.Get("League_GiveWords", streak, king.allotCnt);
    }

    protected override void OnAfterClose() => Model.IsOnAllot = false;

    void RefreshFairyMember() => FairyMemberWin.ShowMembers(scrollerController, Guild.fairy, null);
}
