namespace Vexal.UI;

/// <summary>During the fight with one of the neighbours guilds compete; this one says how many of the hero's have come.</summary>
public class AllianceBossHintWin : GreatHuntHintWin
{
    Label m_AllianceParticipate;

    protected override void Display()
    {
        base.Display();
        m_AllianceParticipate.Text = Model.mission.myMenberCnt.ToString();
    }
}
