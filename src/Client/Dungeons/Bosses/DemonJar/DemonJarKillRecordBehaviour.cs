namespace Vexal.UI;

/// <summary>One row of the kill list.</summary>
public class DemonJarKillRecordBehaviour : Component
{
    Label m_Time, m_PlayerName, m_Hurt;

    public void Display(FindPreciousModel.BossKillRecord record)
    {
        m_Time.Write(record.killTime.ToString("HH:mm"));
        m_PlayerName.Write(UIHelper.FormatPlayerText(record.playerName));
        m_Hurt.Write(Language.Get("Jar_Damage", UIHelper.ReplaceLargeNum(record.hurt)));
    }
}
