using System.Collections;

/// <summary>A cloud that carries the hero when he steps on it. It can also just report that the hero has reached a position.</summary>
public partial class SimpleMapTrasfer : Component
{
    const int NoCloud = -1;

    /// <summary>Selects the cloud's path, 1 or 2.</summary>
    public int curveType = 1;
    Vector3 target;
    SFXController? cloud;
    AnimationStateMachine? moveAnimator;
    Action? m_OnStarted, m_OnFinished;
    bool m_IsMoveHero, m_HasHandle;
    Routine? m_Watch;

    public void Init(int effectID, Vector3 position, bool isMoveHero, Action? onStart, Action? onFinished)
    {
        (target, m_IsMoveHero, m_HasHandle) = (position, isMoveHero, false);
        (m_OnStarted, m_OnFinished) = (onStart, onFinished);
        if (effectID != NoCloud && SFXPlayUtility.Instance.PlayBattleEffect(effectID, At.Position, Vector3.UnitZ, 1) is { } effect)
        {
            cloud = effect;
            moveAnimator = effect.Owner.FindBelow<AnimationStateMachine>(true);
            StopCloud();
        }
        if (isMoveHero) return;
        StopRoutine(m_Watch);
        m_Watch = StartRoutine(CheckHeroPosition());
    }

    void StopCloud()
    {
        if (moveAnimator.IfAlive() is not { } machine) return;
        machine.Play(MachineAsset.Hash("Empty"), 0);
        machine.Enabled = false;
    }

    static void InvokeOnce(ref Action? callback)
    {
        var call = callback;
        callback = null;
        call?.Invoke();
    }

    IEnumerator CheckHeroPosition()
    {
        float radius = At.Scale.X * 0.5f;
        do
        {
            yield return null;
            if (PlayerDatas.Instance.hero is null) yield break;
        }
        while (MathUtility.DistanceSqrtXZ(PlayerDatas.Instance.hero.Pos, target) > radius * radius);
        // On a slow computer, the hero touches the area only after his arrival. That must not close the next hint.
        Begin();
        InvokeOnce(ref m_OnFinished);
    }

    protected override void OnTouchEnter(TreeObject other) => Begin();
    protected override void OnTouchStay(TreeObject other) => Begin();

    void Begin()
    {
        if (m_HasHandle || PlayerDatas.Instance.hero is not { } hero) return;
        m_HasHandle = true;
        InvokeOnce(ref m_OnStarted);
        if (m_IsMoveHero) StartRoutine(CarryHero(hero));
        Vexal.UI.WindowCenter.Instance.Close("NewGuideWin");
        Vexal.UI.WindowCenter.Instance.Close("GuideMessageWin");
    }

    IEnumerator CarryHero(GA_Hero hero)
    {
        // Otherwise the hero would walk on after the ride to where the player had sent him before.
        MapTransferUtility.Instance.Clear();
        hero.StopPathFind();
        hero.IdleImmediate();
        hero.needSyncGroundHeight = false;
        GA_Hero.s_MapSwitching = true;
        if (moveAnimator.IfAlive() is { } machine)
        {
            machine.Enabled = true;
            machine.Play(MachineAsset.Hash($"Yun_Move_{(curveType == 1 ? 1 : 2)}"), 0);
            do
            {
                yield return null;
                if (cloud.IfAlive() is { } seat) hero.Pos = hero.PrevPos = seat.At.Position;
            }
            while (moveAnimator.IfAlive() is { Current.Time: < 1 });
        }
        hero.needSyncGroundHeight = true;
        GA_Hero.s_MapSwitching = false;
        InvokeOnce(ref m_OnFinished);
        yield return Waits.Seconds(1);
        StopCloud();
        SFXPlayUtility.Instance.Release(cloud);
        (cloud, moveAnimator) = (null, null);
    }

    /// <summary>The ride can end early, because the player skips the prologue or the connection breaks.</summary>
    protected override void OnDestroyed()
    {
        if (cloud is null) return;
        if (PlayerDatas.Instance.hero is { } hero) hero.needSyncGroundHeight = true;
        if (cloud.IfAlive() is { } effect && SFXPlayUtility.IsValid()) SFXPlayUtility.Instance.Release(effect);
    }
}
