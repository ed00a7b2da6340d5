namespace Vexal.UI;

/// <summary>Sends an idle hero to a demon jar boss automatically. Every few seconds it looks for a living boss that the hero follows.</summary>
public class DemonJarAutoChallenge : SingletonMonobehaviour<DemonJarAutoChallenge>
{
    const float CheckSeconds = 3;

    float timer, lastTouchTime;

    static FindPreciousModel Bosses => FindPreciousModel.Instance;

    public void Begin() => timer = 0;
    protected override void OnCreated() => DTC0403_tagPlayerLoginLoadOK.mapInitOkEvent += OnMapInitOk;
    protected override void OnDestroyed() => DTC0403_tagPlayerLoginLoadOK.mapInitOkEvent -= OnMapInitOk;
    void OnMapInitOk() => lastTouchTime = Clocks.Game;

    protected override void OnLateStep()
    {
        if (Input.IsActive) lastTouchTime = Clocks.Game;
        if (Clocks.Game - lastTouchTime < GeneralDefine.demonJarAutoTime || !DemonJarModel.Instance.autoChallenge) return;
        if (GameNetSystem.Instance.netState != GameNetSystem.NetState.Connected || (timer += Clocks.Step) < CheckSeconds) return;
        timer = 0;
        if (!IsInCrossServer && FindStrongestFollowedBoss() is > 0 and var boss) Bosses.AutoGotoSkillDemonJarBoss(new(boss, true));
    }

    static bool IsInCrossServer => CrossServerOneVsOneModel.Instance.IsMatching
        || CrossServerLogin.Instance.IsEnterCrossServerPreparing() || CrossServerUtility.IsCrossServer();

    /// <summary>The living boss with the highest level among those that the hero follows; 0 if there is none.</summary>
    static int FindStrongestFollowedBoss() => Bosses.GetBossSubscribes()
        .Where(static boss => DemonJarConfig.Has(boss) && Bosses.IsBossSubscribed(boss) && Bosses.IsBossAlive(boss)).DefaultIfEmpty()
        .MaxBy(static boss => NPCConfig.Get(boss)?.NPCLV ?? 0);
}
