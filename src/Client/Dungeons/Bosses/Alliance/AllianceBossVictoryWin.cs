namespace Vexal.UI;

/// <summary>One of the neighbours has had enough. What the guild got, and what the hero got.</summary>
public class AllianceBossVictoryWin : GreatHuntVictoryWin
{
    Label m_AllianceParticipate, m_NoneRewardRemind;
    TreeObject m_ContainerNoneReward;

    protected override void Display()
    {
        base.Display();
        m_AllianceParticipate.Text = Language.Get("AllianceParticipate", Result.memberCnt);
        m_NoneRewardRemind.Text = Language.Get("AllianceParticipateLimitMin", AllianceBossModel.Instance.participateLimit);
        m_ContainerNoneReward.Active = !m_ContainerAuctionReward.Active;
    }
}
