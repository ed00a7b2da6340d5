/// <summary>A chain of light from the caster to the first target, and from each target to the next.</summary>
public partial class FoTransmit : FlyObject
{
    readonly List<SFXController> m_CacheAllEffect = [];
    SoFoTransmit? m_FoTransMit;
    int m_Index;
    float m_ShowTime, m_LastTime;

    public override bool Initialize(InitInfo initInfo)
    {
        bool isInitialized = base.Initialize(initInfo);
        ReleaseLinks();
        (m_FoTransMit, m_ShowTime, m_Index) = (m_Config as SoFoTransmit, 0, 0);
        m_LastTime = Clocks.Game;
        return isInitialized && m_FoTransMit is not null;
    }

    void ReleaseLinks()
    {
        for (int i = m_CacheAllEffect.Count - 1; i >= 0; i--)
        {
            if (m_CacheAllEffect[i].IfAlive() is not { } link) continue;
            if (link.Owner.Get<FoTransmitController>() is { } controller) controller.Enabled = false;
            link.m_OnFinished -= OnSFXDisable;
            SFXPlayUtility.Instance.Release(link);
        }
        m_CacheAllEffect.Clear();
    }

    protected override void PlayEffect() { }
    protected override void MovingHitted() { }

    protected override void OnUpdate(float seconds)
    {
        if (IsOver() || m_FoTransMit is not { } chain || Clocks.Game - m_ShowTime <= chain.nextStartInterval) return;
        m_ShowTime = Clocks.Game;
        if (m_Owner is not { } caster || m_HurtClientList is not { } hurts || m_Index >= hurts.Count) return;
        var hurt = hurts[m_Index];
        var target = GAMgr.Instance.GetByCID(hurt.clientInstID);
        var start = m_Index == 0 ? caster.Body?.FindDeep(chain.shootNode)?.At ?? caster.MP_Hit
            : GAMgr.Instance.GetByCID(hurts[m_Index - 1].clientInstID)?.MP_Hit;
        if (chain.ammoEffectId > 0 && BattleEffectPlayRule.Instance.CanPlay(m_InitInfo.casterServerObjID))
            ShowLink(caster, chain, start, target?.MP_Hit);
        if (target is not null && STM_BaseAttack.CalculateShare(hurt.HurtHP, chain.floodPercent) is not 0 and int shown)
            GAStaticDefine.PopHp(PlayerDatas.Instance.hero, target, hurt.AttackType, shown);
        m_Index++;
    }

    void ShowLink(GActorFight caster, SoFoTransmit chain, Transform? start, Transform? end)
    {
        if (SFXPlayUtility.Instance.PlayBattleEffect(chain.ammoEffectId, caster, 1) is not { } link) return;
        link.duration = chain.eachLastTime;
        FoTransmitController.Connect(link, start, end);
        link.m_OnFinished += OnSFXDisable;
        m_CacheAllEffect.Add(link);
    }

    void OnSFXDisable(SFXController _controller)
    {
        _controller.m_OnFinished -= OnSFXDisable;
        if (_controller.Owner.Get<FoTransmitController>() is { } controller) controller.Enabled = false;
        m_CacheAllEffect.Remove(_controller);
    }

    public override bool IsOver() => m_HurtClientList is not { } hurts || m_Index >= hurts.Count || GA_Hero.s_MapSwitching;
}

/// <summary>Keeps an effect stretched between two moving points.</summary>
public partial class FoTransmitController : Component
{
    public Transform? start, end, transmit;

    /// <summary>Connects two points with an effect. The effect is one unit long and is scaled to the distance.</summary>
    public static void Connect(SFXController effect, Transform? start, Transform? end)
    {
        var link = effect.Owner.GetOrAdd<FoTransmitController>();
        (link.start, link.end, link.transmit) = (start, end, effect.At);
        link.Enabled = true;
        link.Stretch();
    }

    protected override void OnStep() => Stretch();

    void Stretch()
    {
        if (start is not { Owner.IsDestroyed: false } from || end is not { Owner.IsDestroyed: false } to
            || transmit is not { Owner.IsDestroyed: false } link) return;
        var span = to.Position - from.Position;
        link.Position = from.Position;
        if (span != default) link.Rotation = Angle.RotationTowards(span);
        link.Scale = new(1, 1, span.Length());
    }

    protected override void OnDisabled() => start = end = transmit = null;
}
