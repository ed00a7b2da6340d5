namespace Vexal.UI;

/// <summary>Sends an idle hero to a demon jar boss automatically. Every few seconds it looks for a living boss that the hero follows.</summary>
public class DemonJarAutoChallenge : SingletonMonobehaviour<DemonJarAutoChallenge>
{
    const float Every = 3;

    float timer, lastTouchTime;

    static FindPreciousModel Beasts => FindPreciousModel.Instance;

    public void Begin() => timer = 0;
    protected override void OnCreated() => DTC0403_tagPlayerLoginLoadOK.mapInitOkEvent += OnMapInitOk;
    protected override void OnDestroyed() => DTC0403_tagPlayerLoginLoadOK.mapInitOkEvent -= OnMapInitOk;
    void OnMapInitOk() => lastTouchTime = Clocks.Game;

    protected override void OnLateStep()
    {
        if (Input.IsActive) lastTouchTime = Clocks.Game;
        if (Clocks.Game - lastTouchTime < GeneralDefine.demonJarAutoTime || !DemonJarModel.Instance.autoChallenge) return;
        if (GameNetSystem.Instance.netState != GameNetSystem.NetState.Connected || (timer += Clocks.Step) < Every) return;
        timer = 0;
        if (!IsAway && Fullest() is > 0 and var boss) Beasts.AutoGotoSkillDemonJarBoss(new(boss, true));
    }

    static bool IsAway => CrossServerOneVsOneModel.Instance.IsMatching
        || CrossServerLogin.Instance.IsEnterCrossServerPreparing() || CrossServerUtility.IsCrossServer();

    /// <summary>The living boss with the highest level among those that the hero follows; 0 if there is none.</summary>
    static int Fullest() => Beasts.GetBossSubscribes()
        .Where(static boss => DemonJarConfig.Has(boss) && Beasts.IsBossSubscribed(boss) && Beasts.IsBossAlive(boss)).DefaultIfEmpty()
        .MaxBy(static boss => NPCConfig.Get(boss)?.NPCLV ?? 0);
}
