namespace Vexal.UI;

/// <summary>On every effect of the interface: knows its parts, how long it lasts, and what cuts it off.</summary>
public class UIEffectBehaviour : Component
{
    readonly List<PlaneParticles> m_Particles = [];
    readonly List<PlaneAnimation> m_Animators = [];
    List<Drawable>? m_Renderers;
    Box? m_RectMask;
    Vector3 m_RectMaskPosition;
    Vector4 s_ClipRect;
    float? length;

    public bool IsAnimatorControl => GetAnimator() is not null;
    /// <summary>Of one play, in seconds.</summary>
    public float duration => length ??= Measure();

    protected override void OnCreated()
    {
        _ = Renderers;
        Owner.SetLayer(LayerUtility.UIEffectLayer, true);
    }

    protected override void OnDisabled() => m_RectMask = null;

    /// <summary>An effect may be asked for its parts before it is seen for the first time.</summary>
    List<Drawable> Renderers { get { if (m_Renderers is null) GetComponent(); return m_Renderers!; } }

    public void GetComponent()
    {
        m_Renderers = Owner.AllBelow<Drawable>(true);
        m_Particles.AddRange(Owner.AllBelow<PlaneParticles>(true));
        m_Animators.AddRange(Owner.AllBelow<PlaneAnimation>(true));
        // Each piece gets a material of its own, because it is cut where its effect stands.
        foreach (var piece in m_Renderers) piece.Material = piece.Material?.Copy();
    }

    /// <summary>Where there is an animation it decides: sparks behind it may be cut short.</summary>
    float Measure()
    {
        if (!IsAnimatorControl) return m_Particles.Count > 0 ? m_Particles.Max(one => one.Duration) : 0;
        foreach (var one in m_Animators) if (one.Current == "" && one.States.Count > 0) one.Play(one.States[0].Name);
        return m_Animators.Max(one => one.Length);
    }

    public PlaneAnimation? GetAnimator() { _ = Renderers; return m_Animators.FirstOrDefault(); }
    public void SetOrder(int order) { foreach (var piece in Renderers) piece.PieceOrder = order; }

    public void PerformMask(ClipBox[] masks) => PerformMask(masks.FirstOrDefault()?.Get<Box>());
    public void PerformMask(StencilBox[] masks) => PerformMask(masks.FirstOrDefault()?.Get<Box>());

    /// <summary>Shows only what lies in the rectangle; none shows all.</summary>
    public void PerformMask(Box? mask)
    {
        m_RectMask = mask.Live();
        if (m_RectMask is { } cut)
        {
            m_RectMaskPosition = cut.At.Position;
            Span<Vector3> corners = stackalloc Vector3[4];
            cut.Corners(corners);
            s_ClipRect = new(corners[0].X, corners[0].Y, corners[2].X, corners[2].Y);
        }
        foreach (var piece in Renderers) SetClipRect(piece.Material, s_ClipRect, m_RectMask is not null);
    }

    public void SetClipRect(Surface? material, Vector4 area, bool on)
    {
        if (material.Live() is not { } live) return;
        live.Set("_ClipRect", area);
        live.Set("_UseClipRect", on ? 1f : 0f);
    }

    /// <summary>A list moves, and its effects stay within its edges.</summary>
    protected override void OnLateStep() { if (m_RectMask.Live() is { } mask && mask.At.Position != m_RectMaskPosition) PerformMask(mask); }
}
