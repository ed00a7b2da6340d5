namespace Vexal.UI;

/// <summary>Damage ranking of the guilds during an alliance boss fight. It also shows how many members of the hero's guild take part.</summary>
public class AllianceBossHintWin : GreatHuntHintWin
{
    Label m_AllianceParticipate;

    protected override void Display()
    {
        base.Display();
        m_AllianceParticipate.Text = Model.mission.myMenberCnt.ToString();
    }
}
