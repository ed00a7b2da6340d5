namespace Vexal.UI;

/// <summary>Lets the player drag and zoom an image inside a frame, such as a map. The bounds grow with the zoom.</summary>
public class BoundedDrag : Component, ITakesDrag, ITakesWheel
{
    const float SmoothTime = 0.15f, MinScaleDifference = 0.01f, MinDistance = 0.1f, ZoomStep = 1.1f;

    [Serializable]
    public struct MoveArea(float left, float right, float top, float bottom)
    {
        public float Left = left, Right = right, Top = top, Bottom = bottom;
    }

    [Serializable]
    public struct ScaleRange(float min, float max)
    {
        public float min = min, max = max;
    }

    UIRect? m_Target;
    ScaleRange m_ScaleRange = new(1, 1);
    float m_DefaultScale = 1, m_DestScale = 1, refScale;
    MoveArea m_MoveArea;
    Vector2 m_DestPosition, refPosition, startTouch, startImagePosition;
    /// <summary>Last distance between two fingers; null while there aren't exactly two.</summary>
    float? fingerDistance;
    UIEvent m_OnBeginDrag = new();
    bool m_Actionable = true;

    public UIRect? target { get => m_Target.IfAlive(); set => m_Target = value; }
    /// <summary>The frame in which the image is visible.</summary>
    public UIRect rectTransform => Owner.GetOrAdd<UIRect>();
    public ScaleRange scaleRange { get => m_ScaleRange; set => m_ScaleRange = value; }
    public float defaultScale => m_DefaultScale;
    /// <summary>The bounds at zoom 1.</summary>
    public MoveArea moveArea { get => m_MoveArea; set => m_MoveArea = value; }
    public UIEvent onBeginDrag => m_OnBeginDrag;
    /// <summary>If false, the image stays still and moves to its target position later.</summary>
    public bool actionable { get => m_Actionable; set => m_Actionable = value; }

    /// <summary>The target zoom and position, to which the image moves smoothly.</summary>
    public float destScale
    {
        get => m_DestScale;
        set
        {
            float before = m_DestScale;
            m_DestScale = ClampBetween(value, scaleRange.min, scaleRange.max);
            // Zooms around the middle of the frame.
            if (before > 0) destPosition *= m_DestScale / before;
        }
    }

    public Vector2 destPosition
    {
        get => m_DestPosition;
        set
        {
            // The zoomed image has its bounds where its edges reach the frame.
            var hidden = rectTransform.Size * (destScale - 1) / 2;
            m_DestPosition = new(ClampOrCentre(value.X, moveArea.Left * destScale - hidden.X, moveArea.Right * destScale + hidden.X),
                ClampOrCentre(value.Y, moveArea.Bottom * destScale - hidden.Y, moveArea.Top * destScale + hidden.Y));
        }
    }

    public float currentScale { get => target?.At.Scale.X ?? 1; set { if (target is { } shown) shown.At.Scale = new(ClampBetween(value, scaleRange.min, scaleRange.max)); } }
    public Vector2 currentPosition { get => target?.Anchored ?? default; set { if (target is { } shown) shown.Anchored = value; } }

    static float ClampBetween(float value, float low, float high) => value < low ? low : value > high ? high : value;
    /// <summary>An image that is smaller than the frame stays in its middle.</summary>
    static float ClampOrCentre(float value, float low, float high) => low > high ? (low + high) / 2 : ClampBetween(value, low, high);

    protected override void OnEnabled() => currentPosition = destPosition = default;

    public void OnDragBegin(PointerEvent at)
    {
        // Both fingers can already be there, as with Ctrl and the wheel.
        fingerDistance = Input.Touches.Count == 2 ? MeasureFingerDistance() : null;
        if (Input.Touches.Count == 1) OneFingerHandleBegin(at);
        m_OnBeginDrag.Raise();
    }

    public void OneFingerHandleBegin(PointerEvent at)
    {
        rectTransform.ToLocal(at.Position, at.Camera, out startTouch);
        startImagePosition = currentPosition;
    }

    public void OnDrag(PointerEvent at)
    {
        if (Input.Touches.Count == 2) { TwoFingerHandle(); return; }
        // One of two fingers was lifted: dragging continues with the other one.
        if (fingerDistance is not null) { fingerDistance = null; OneFingerHandleBegin(at); }
        if (Input.Touches.Count == 1) OneFingerHandle(at);
    }

    public void OneFingerHandle(PointerEvent at) { if (rectTransform.ToLocal(at.Position, at.Camera, out var touch)) destPosition = startImagePosition + touch - startTouch; }

    /// <summary>The first call with two fingers only measures their distance, because there is no earlier one to compare with.</summary>
    public void TwoFingerHandle()
    {
        float now = MeasureFingerDistance();
        if (fingerDistance is { } before) destScale *= now / MathF.Max(before, 1);
        fingerDistance = now;
    }

    static float MeasureFingerDistance() => Vector2.Distance(Input.Touches[0].Position, Input.Touches[1].Position);

    public void OnWheel(PointerEvent at) => destScale *= MathF.Pow(ZoomStep, at.Wheel.Y);

    protected override void OnLateStep()
    {
        if (!actionable || target is null) return;
        if (MathF.Abs(currentScale - destScale) > MinScaleDifference)
            currentScale = Smoothing.Damp(currentScale, destScale, ref refScale, SmoothTime, Clocks.Step);
        if (Vector2.Distance(currentPosition, destPosition) > MinDistance)
            currentPosition = Smoothing.Damp(currentPosition, destPosition, ref refPosition, SmoothTime, Clocks.Step);
    }
}
