namespace Vexal.UI;

/// <summary>Health bar above a fighter. A loss moves the front bar at once and the back bar later; a gain does it the other way round.</summary>
public partial class LifeBar : HUDBehaviour
{
    public enum Pattern { Friendly = 1, Pet, Enemy }

    const float MaxHideInterval = 100;

    MultipleSmoothSlider m_MultipleSlider;
    float m_Delay = 0.5f, m_HideInterval = 6, m_Value, hideTime;
    float[] reduceHpDelay = [], addHpDelay = [];

    public MultipleSmoothSlider multipleSlider => m_MultipleSlider;
    /// <summary>Seconds by which the slower bar follows.</summary>
    public float delay => m_Delay;
    /// <summary>True if the bar stays until its owner releases it. Otherwise it disappears some seconds after the last change.</summary>
    public bool neverHide { get; set; }
    public float hideInterval { get => m_HideInterval; set => m_HideInterval = Math.Clamp(value, 0, MaxHideInterval); }
    public float value { get => m_Value; set => m_MultipleSlider.value = m_Value = Math.Clamp(value, 0, 1); }
    public Pattern pattern { get; set; } = Pattern.Enemy;

    private protected override OverheadRank Rank => OverheadRank.LifeBar;

    public static LifeBar? RequireLifeBar(Transform target, float offsetY, Camera? camera)
    {
        var bar = CreateAbove<LifeBar>(LifeBarPool.ParsePrefabName(Pattern.Enemy), target, offsetY, camera, static root => root.lifeBarCanvas);
        if (bar is null) return null;
        (bar.pattern, bar.neverHide, bar.hideTime) = (Pattern.Enemy, false, 0);
        bar.m_Value = 1;
        bar.m_MultipleSlider.ResetValue(1);
        return bar;
    }

    public static void Recycle(LifeBar? bar)
    {
        if (bar.IfAlive() is { } usedBar) ReturnToPool(usedBar, LifeBarPool.ParsePrefabName(usedBar.pattern));
    }

    static float GetShare(ulong hp, ulong maxHp) => maxHp == 0 ? 0 : (float)((double)hp / maxHp);

    /// <summary>Sets the value without animation, for a new bar.</summary>
    public void Set(ulong hp, ulong maxHp)
    {
        value = GetShare(hp, maxHp);
        m_MultipleSlider.ResetValue(value);
        Appear();
    }

    public void Show(ulong hp, ulong maxHp)
    {
        float now = GetShare(hp, maxHp);
        m_MultipleSlider.UpdateDelayTimes(value > now ? reduceHpDelay : addHpDelay);
        value = now;
        Appear();
    }

    void Appear()
    {
        if (At.Scale.X == 0) At.Scale = Vector3.One;
        hideTime = Clocks.Game + hideInterval;
        SyncPosition(true);
    }

    public void Hide() => At.Scale = default;

    protected override void OnCreated() => (reduceHpDelay, addHpDelay) = ([0, m_Delay], [m_Delay, 0]);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        m_MultipleSlider.ResetValue(value);
    }

    protected override void OnLateStep()
    {
        base.OnLateStep();
        if (!neverHide && Clocks.Game > hideTime && At.Scale.X != 0) Hide();
    }
}

/// <summary>Layout names of the health bars.</summary>
public static class LifeBarPool
{
    public static string ParsePrefabName(LifeBar.Pattern pattern) => "LifeBar_" + pattern;
}
