namespace Vexal.UI;

/// <summary>
/// Effect that highlights the next step towards an achievement. It disappears when the player clicks the control or when the window closes.
/// </summary>
public partial class AchievementGuideEffect : Component
{
    /// <summary>Real seconds. A shorter click doesn't count.</summary>
    const float MinPressSeconds = 0.03f;

    UIEffect? m_Effect;
    /// <summary>Real time from which a release counts as a click.</summary>
    float overTime = float.MaxValue;

    public UIEffect? effect => m_Effect.IfAlive();
    public int pattern { get; set; }
    public UIRect rectTransform => Owner.GetOrAdd<UIRect>();

    Window? ParentWindow
    {
        get
        {
            for (var parent = At.Parent; parent is not null; parent = parent.Parent) if (parent.Owner.Get<Window>() is { } window) return window;
            return null;
        }
    }

    protected override void OnCreated() => WindowCenter.Instance.windowBeforeCloseEvent += OnWindowClose;
    protected override void OnDestroyed() => WindowCenter.Instance.windowBeforeCloseEvent -= OnWindowClose;

    void OnWindowClose(Window window) { if (Enabled && Owner.Active && ParentWindow == window) End(); }

    protected override void OnLateStep()
    {
        if (!Input.ButtonDown() && !Input.ButtonUp() || !rectTransform.ContainsPoint(Input.Position)) return;
        if (Input.ButtonDown()) overTime = Clocks.Real + MinPressSeconds;
        else if (Clocks.Real > overTime) End();
    }

    void End()
    {
        overTime = float.MaxValue;
        AchievementGoto.guideAchievementId = AchievementGoto.achievementType = 0;
        AchievementGuideEffectPool.Recycle(this);
    }
}

/// <summary>Pool of these effects by pattern. The caller puts the effect on the control that it should highlight.</summary>
public static class AchievementGuideEffectPool
{
    static readonly Dictionary<int, TreeObject> prefabs = [];

    /// <summary>Null if there is no prefab for the pattern.</summary>
    public static AchievementGuideEffect? Require(int pattern)
    {
        if (!prefabs.TryGetValue(pattern, out var prefab) || prefab.IsDestroyed)
        {
            var name = $"AchievementGuideEffect_{pattern}";
            if (!UILoader.HasPrefab(name) || UILoader.LoadPrefab(name) is not { } loaded) return null;
            prefabs[pattern] = prefab = loaded;
        }
        if (GameObjectPoolManager.Instance.RequestGameObject(prefab)?.Get<AchievementGuideEffect>() is not { } instance) return null;
        (instance.pattern, instance.Enabled, instance.Owner.Active) = (pattern, true, true);
        instance.effect?.Play();
        return instance;
    }

    /// <summary>Takes an effect and centres it on a control.</summary>
    internal static AchievementGuideEffect? Require(int pattern, Component control)
    {
        var instance = Require(pattern);
        instance?.At.SetParentEx(control.At, new(control.Owner.Get<UIRect>()?.Inner.Center ?? default, 0), Quaternion.Identity, Vector3.One);
        return instance;
    }

    public static void Recycle(AchievementGuideEffect? guideEffect)
    {
        if (guideEffect.IfAlive() is not { } instance || !prefabs.TryGetValue(instance.pattern, out var prefab)) return;
        instance.effect?.StopImediatly();
        (instance.Enabled, instance.Owner.Active) = (false, false);
        GameObjectPoolManager.Instance.ReleaseGameObject(prefab, instance.Owner);
    }

    /// <summary>Removes the effect from a control, unless it has been returned to the pool already and highlights something else.</summary>
    internal static void RecycleFrom(Component? control, AchievementGuideEffect? guideEffect)
    {
        if (guideEffect.IfAlive() is { } effect && effect.At.Parent == control.IfAlive()?.At) Recycle(effect);
    }

    public static void Clear()
    {
        foreach (var prefab in prefabs.Values) GameObjectPoolManager.Instance.Release(prefab);
        prefabs.Clear();
    }
}
