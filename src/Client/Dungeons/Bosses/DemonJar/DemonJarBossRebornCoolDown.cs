namespace Vexal.UI;

/// <summary>When the jar is full again that suits the hero best; red while he has no entry left for it.</summary>
public class DemonJarBossRebornCoolDown : Component
{
    TimerBehaviour? m_Timer;

    static FindPreciousModel Beasts => ModelCenter.Instance.GetModel<FindPreciousModel>();
    static DemonJarModel Jars => ModelCenter.Instance.GetModel<DemonJarModel>();

    public void UpdateBossRebornCoolDown(int bossId)
    {
        if (bossId != Jars.GetRecommendBoss()) return;
        bool sleeps = Beasts.TryGetBossInfo(bossId, out var info) && !info.IsBossAlive();
        Owner.Active = sleeps;
        if (!sleeps) return;
        m_Timer.Live()?.Begin((int)(info!.refreshTime - TimeUtility.ServerNow).TotalSeconds, null);
        OnDungeonRecodChange(DemonJarModel.DATA_MAPID);
    }

    public void OnDungeonRecodChange(int dataMapId)
    {
        var colour = Jars.GetSurplusTimes() < 1 ? TextColType.Red : TextColType.Green;
        if (m_Timer.Live()?.timeShow is { } text) text.Colour = UIHelper.GetUIColor(colour, true);
    }
}
