/// <summary>An effect that is playing. It returns to the pool when its time is over or all its particles are gone.</summary>
public partial class SFXController : Component
{
    List<Particles3D> m_CacheParticleSystem = [];
    float[] m_ParticleProperties = [];
    List<AnimationStateMachine> m_CacheAnimator = [];
    TreeObject? template;
    float? m_Duration;
    /// <summary>startTime is the time that has passed since the effect started.</summary>
    float startTime, m_AnimatorSpeed = 1;

    /// <summary>Called once, after the effect has ended by itself and has returned to the pool.</summary>
    public Action<SFXController>? m_OnFinished;

    /// <summary>The effect's row in the table.</summary>
    public EffectConfig? config { get; private set; }

    /// <summary>
    /// Seconds until the effect ends. With 0 it plays until its owner releases it. If it isn't set, the effect ends with its particles.
    /// </summary>
    public float duration { get => m_Duration ?? 0; set => m_Duration = value; }

    /// <summary>Prepares an effect from the pool and clears what its last user has set.</summary>
    internal void Initialize(EffectConfig row, TreeObject from)
    {
        (config, template, m_OnFinished) = (row, from, null);
        (m_Duration, startTime) = (null, 0);
        if (m_ParticleProperties.Length > 0 || m_CacheAnimator.Count > 0) return;
        m_CacheParticleSystem = Owner.FindAllBelow<Particles3D>(true);
        m_ParticleProperties = [.. m_CacheParticleSystem.Select(static source => source.Speed)];
        m_CacheAnimator = Owner.FindAllBelow<AnimationStateMachine>(true);
    }

    internal void Begin()
    {
        SetAnimatorSpeed(1);
        SetPaticleSystemSpeed(1);
        Owner.Active = true;
        SetActive(true);
    }

    /// <summary>Starts the particles and animations from the beginning, or stops them.</summary>
    public void SetActive(bool active)
    {
        foreach (var source in m_CacheParticleSystem) if (active) source.Play(); else source.Stop();
        foreach (var machine in m_CacheAnimator)
        {
            machine.Enabled = active;
            if (!active) continue;
            machine.Play(machine.Current.Hash);
            machine.Evaluate(0);
        }
    }

    /// <summary>With speed 0 the effect is paused, and its time doesn't count.</summary>
    public void SetAnimatorSpeed(float speed)
    {
        m_AnimatorSpeed = speed;
        foreach (var machine in m_CacheAnimator) if (machine != null) machine.Speed = speed;
    }

    /// <param name="speed">Factor. 1 is the speed with which the effect was made.</param>
    public void SetPaticleSystemSpeed(float speed)
    {
        for (int i = 0; i < m_ParticleProperties.Length; i++) m_CacheParticleSystem[i].Speed = m_ParticleProperties[i] * speed;
    }

    /// <param name="value">New particles per second.</param>
    [PublicApi] public void SetParticleEmissionRateOverTime(float value) { foreach (var source in m_CacheParticleSystem) source.Rate = value; }

    protected override void OnStep()
    {
        if (template is null || m_AnimatorSpeed == 0) return;
        startTime += Clocks.Step;
        if (!IsOver) return;
        var finished = m_OnFinished;
        End();
        finished?.Invoke(this);
    }

    bool IsOver
    {
        get
        {
            if (m_Duration is { } time) return time > 0 && startTime >= time;
            foreach (var source in m_CacheParticleSystem) if (!source.IsOver) return false;
            return m_CacheParticleSystem.Count > 0;
        }
    }

    /// <summary>Returns the effect to the pool. A second call does nothing.</summary>
    internal void End()
    {
        if (template is not { } from) return;
        (template, m_OnFinished) = (null, null);
        Owner.Active = false;
        GameObjectPoolManager.Instance.ReleaseGameObject(from, Owner);
    }
}
