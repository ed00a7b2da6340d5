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

    void ShowReward()
    {
        var king = KingFairyModel.Instance.kingFairyData;
        m_Items.ShowItems(KingFairyModel.Rules.GetStreakAward(king.finalCnt) ?? []);
        m_Reason.Text = Language.Get("League_GiveWords", king.finalCnt, king.allotCnt);
    }

    protected override void OnAfterClose() => Model.IsOnAllot = false;

    void RefreshFairyMember() => FairyMemberWin.ShowMembers(scrollerController, Guild.fairy, null);
}
