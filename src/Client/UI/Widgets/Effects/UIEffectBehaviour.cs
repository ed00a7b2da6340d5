namespace Vexal.UI;

/// <summary>Component of every effect in windows: its parts, its duration and its clipping.</summary>
public class UIEffectBehaviour : Component
{
    readonly List<UIParticles> m_Particles = [];
    readonly List<UIAnimation> m_Animators = [];
    List<Drawable>? m_Renderers;
    UIRect? m_RectMask;
    Vector3 m_RectMaskPosition;
    Vector4 s_ClipRect;
    float? length;

    public bool IsAnimatorControl => GetAnimator() is not null;
    /// <summary>Seconds for one run.</summary>
    public float duration => length ??= GetDuration();

    protected override void OnCreated()
    {
        _ = Renderers;
        Owner.SetLayer(LayerUtility.UIEffectLayer, true);
    }

    protected override void OnDisabled() => m_RectMask = null;

    /// <summary>Found on first use, because other code may need them before the effect is first visible.</summary>
    List<Drawable> Renderers { get { if (m_Renderers is null) GetComponent(); return m_Renderers!; } }

    public void GetComponent()
    {
        m_Renderers = Owner.FindAllBelow<Drawable>(true);
        m_Particles.AddRange(Owner.FindAllBelow<UIParticles>(true));
        m_Animators.AddRange(Owner.FindAllBelow<UIAnimation>(true));
        // Each part gets a copy of its material, because the clipping area is stored there.
        foreach (var part in m_Renderers) part.Material = part.Material?.Copy();
    }

    /// <summary>The duration of the animation, if there is one; particles that last longer are cut off.</summary>
    float GetDuration()
    {
        if (!IsAnimatorControl) return m_Particles.Count > 0 ? m_Particles.Max(one => one.Duration) : 0;
        foreach (var animation in m_Animators) if (animation.Current == "" && animation.States.Count > 0) animation.Play(animation.States[0].Name);
        return m_Animators.Max(one => one.Length);
    }

    public UIAnimation? GetAnimator() { _ = Renderers; return m_Animators.FirstOrDefault(); }
    public void SetOrder(int order) { foreach (var part in Renderers) part.PieceOrder = order; }

    public void PerformMask(ClipBox[] masks) => PerformMask(masks.FirstOrDefault()?.Get<UIRect>());
    public void PerformMask(StencilBox[] masks) => PerformMask(masks.FirstOrDefault()?.Get<UIRect>());

    /// <summary>Clips the effect to this rectangle; null shows all of it.</summary>
    public void PerformMask(UIRect? mask)
    {
        m_RectMask = mask.IfAlive();
        if (m_RectMask is { } maskRect)
        {
            m_RectMaskPosition = maskRect.At.Position;
            Span<Vector3> corners = stackalloc Vector3[4];
            maskRect.GetCorners(corners);
            s_ClipRect = new(corners[0].X, corners[0].Y, corners[2].X, corners[2].Y);
        }
        foreach (var part in Renderers) SetClipRect(part.Material, s_ClipRect, m_RectMask is not null);
    }

    public void SetClipRect(Material? material, Vector4 area, bool on)
    {
        if (material.IfAlive() is not { } live) return;
        live.Set("_ClipRect", area);
        live.Set("_UseClipRect", on ? 1f : 0f);
    }

    /// <summary>Updates the clipping when the mask moves, for example in a scrolling list.</summary>
    protected override void OnLateStep() { if (m_RectMask.IfAlive() is { } mask && mask.At.Position != m_RectMaskPosition) PerformMask(mask); }
}
