namespace Vexal.UI;

/// <summary>Countdown until the recommended demon jar boss respawns. It is red if the hero has no entries left.</summary>
public class DemonJarBossRebornCoolDown : Component
{
    TimerBehaviour? m_Timer;

    public void UpdateBossRebornCoolDown(int bossId)
    {
        if (bossId != DemonJarModel.Instance.GetRecommendBoss()) return;
        bool isRespawning = FindPreciousModel.Instance.TryGetBossInfo(bossId, out var info) && !info.IsBossAlive();
        Owner.Active = isRespawning;
        if (!isRespawning) return;
        m_Timer.IfAlive()?.Begin((int)(info!.refreshTime - TimeUtility.ServerNow).TotalSeconds, null);
        OnDungeonRecodChange(DemonJarModel.DATA_MAPID);
    }

    public void OnDungeonRecodChange(int dataMapId)
    {
        var colour = DemonJarModel.Instance.GetSurplusTimes() < 1 ? TextColType.Red : TextColType.Green;
        if (m_Timer.IfAlive()?.timeShow is { } text) text.Colour = UIHelper.GetUIColor(colour, true);
    }
}
