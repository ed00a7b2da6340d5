namespace Vexal.UI;

/// <summary>The leader of the champion guild chooses the member who gets a reward for the winning streak.</summary>
public class KingFairyAllotWin : Window
{
    const int ByContribution = 3;

    PressButton m_LevelBtn, m_DutyBtn, m_ContributeBtn;
    ScrollerController scrollerController;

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
        RefreshFairyMember();
    }

    protected override void OnAfterClose() => Model.IsOnAllot = false;

    void RefreshFairyMember() => FairyMemberWin.ShowMembers(scrollerController, Guild.fairy, null);
}
