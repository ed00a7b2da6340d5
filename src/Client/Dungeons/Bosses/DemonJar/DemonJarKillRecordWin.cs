namespace Vexal.UI;

/// <summary>The latest kills of a boss: time, player and damage.</summary>
public class DemonJarKillRecordWin : Window
{
    DemonJarKillRecordBehaviour?[] m_KillRecords = [];
    UIRect m_NoRecords;

    protected override void OnPreOpen()
    {
        int boss = FindPreciousModel.Instance.ViewKillRecordsBoss;
        var kills = !DemonJarModel.Instance.IsPersonalBoss(boss) ? FindPreciousModel.Instance.GetBossKillRecords(boss) ?? []
            : DemonJarModel.Instance.GetFakeBossKillRecords(boss).ConvertAll(static one =>
                new FindPreciousModel.BossKillRecord(one.playerName, one.killTime, one.hurt));
        for (int i = 0; i < m_KillRecords.Length; i++)
        {
            m_KillRecords[i].SetActive(i < kills.Count);
            if (i < kills.Count) m_KillRecords[i].IfAlive()?.Display(kills[i]);
        }
        m_NoRecords.SetActive(kills.Count == 0);
    }
}
