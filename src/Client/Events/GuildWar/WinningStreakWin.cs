namespace Vexal.UI;

/// <summary>Explains the winning streak of the champion guild: its opponents get a buff, and the next win may bring a reward.</summary>
public class WinningStreakWin : Window
{
    PressButton m_CloseBtn;
    TreeObject m_ContainerRewards;
    CommonItemBaisc[] m_RewardItems = [];
    Label m_DescTxt, m_NoneAwardTxt;

    static KingFairyModel Model => KingFairyModel.Instance;

    protected override void AddListeners() => m_CloseBtn.AddListener(CloseClick);

    protected override void OnPreOpen()
    {
        int streak = Model.kingFairyData.multipleWinCnt;
        if (FairyLeagueModel.GetBuffAtLevel(Model.multipleWinBuffTypeId, streak) is { } buff)
            m_DescTxt.Text = Language.Get("FamilyMatch_WinWinBUFF", buff.BuffDescription);
        bool hasReward = Model.NextMultipleWinAward();
        m_ContainerRewards.Active = hasReward;
        m_NoneAwardTxt.SetActive(!hasReward);
        if (hasReward) m_RewardItems.ShowItems(KingFairyModel.Rules.GetStreakAward(streak + 1) ?? []);
    }
}
