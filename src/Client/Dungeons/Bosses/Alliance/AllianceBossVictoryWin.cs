namespace Vexal.UI;

/// <summary>An alliance boss has been defeated. Shows the rewards of the guild and of the hero.</summary>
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
