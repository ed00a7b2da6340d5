using Vexal.UI;

/// <summary>Added to a row whose boss should respawn at any moment. It requests the boss's state every few seconds.</summary>
public class RebornRightNowBossInfoQuery : Component
{
    const float FirstDelay = 2, QuerySeconds = 5;

    public int bossId { get; set; }
    float rebornRightNowBossQueryTime;

    protected override void OnEnabled() => rebornRightNowBossQueryTime = Clocks.Real + FirstDelay;

    protected override void OnLateStep()
    {
        if (Clocks.Real <= rebornRightNowBossQueryTime) return;
        rebornRightNowBossQueryTime = Clocks.Real + QuerySeconds;
        FindPreciousModel.Instance.RequestQueryBossInfo(bossId);
    }
}
