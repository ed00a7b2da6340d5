/// <summary>Fits its rectangle around a text, as the background of a speech bubble or tooltip.</summary>
public class ImageFitterText : Component
{
    Label? m_Target;
    /// <summary>Distance from the text's position.</summary>
    Vector3 delta;
    /// <summary>How much larger the rectangle is than the text.</summary>
    Vector2 sizeDelta;
    bool LockWidth, LockHeight, fiterRealTxtWidth, minSizeDeltaHeight;
    float minHeightValue;

    UIRect m_Rt => Owner.GetOrAdd<UIRect>();
    /// <summary>True to use the width of the text itself, not of its box.</summary>
    public bool FiterRealTxtWidth { set => fiterRealTxtWidth = value; }

    protected override void OnEnabled() { if (m_Target == null) Enabled = false; }
    protected override void OnLateStep() => Refresh();

    public void Refresh()
    {
        if (m_Target.IfAlive() is not { } text) return;
        var size = text.Rect.Size + sizeDelta;
        if (fiterRealTxtWidth) size.X = MathF.Min(text.Rect.Width, text.PreferredWidth) + sizeDelta.X;
        else size = new(LockWidth ? m_Rt.Width : size.X, LockHeight ? m_Rt.Height : size.Y);
        if (minSizeDeltaHeight) size.Y = MathF.Max(size.Y, minHeightValue);
        var position = text.At.LocalPosition + delta;
        if (size == m_Rt.Size && position == At.LocalPosition) return;
        (m_Rt.Width, m_Rt.Height) = (size.X, size.Y);
        At.LocalPosition = position;
    }
}
