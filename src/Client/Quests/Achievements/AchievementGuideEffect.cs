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

    public UIEffect? effect => m_Effect.OrNullIfDestroyed();
    public int pattern { get; set; }
    public UIRect rectTransform => Owner.GetOrAdd<UIRect>();

    Window? ParentWindow
    {
        get
        {
            for (var place = At.Parent; place is not null; place = place.Parent) if (place.Owner.Get<Window>() is { } window) return window;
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
        if (!prefabs.TryGetValue(pattern, out var look) || look.IsDestroyed)
        {
            var name = $"AchievementGuideEffect_{pattern}";
            if (!UILoader.HasPrefab(name) || UILoader.LoadPrefab(name) is not { } made) return null;
            prefabs[pattern] = look = made;
        }
        if (GameObjectPoolManager.Instance.RequestGameObject(look)?.Get<AchievementGuideEffect>() is not { } sign) return null;
        (sign.pattern, sign.Enabled, sign.Owner.Active) = (pattern, true, true);
        sign.effect?.Play();
        return sign;
    }

    /// <summary>Takes an effect and centres it on a control.</summary>
    internal static AchievementGuideEffect? Require(int pattern, Component on)
    {
        var sign = Require(pattern);
        sign?.At.SetParentEx(on.At, new(on.Owner.Get<UIRect>()?.Inner.Center ?? default, 0), Quaternion.Identity, Vector3.One);
        return sign;
    }

    public static void Recycle(AchievementGuideEffect? guideEffect)
    {
        if (guideEffect.OrNullIfDestroyed() is not { } sign || !prefabs.TryGetValue(sign.pattern, out var look)) return;
        sign.effect?.StopImediatly();
        (sign.Enabled, sign.Owner.Active) = (false, false);
        GameObjectPoolManager.Instance.ReleaseGameObject(look, sign.Owner);
    }

    public static void Clear()
    {
        foreach (var look in prefabs.Values) GameObjectPoolManager.Instance.Release(look);
        prefabs.Clear();
    }
}
