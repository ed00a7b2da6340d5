namespace Groundwork;

/// <summary>
/// A canvas: its descendants are drawn together. Canvases are drawn by their order. A nested one with <see cref="OwnOrder"/> is drawn separately
/// from its parent. The outermost canvas is always as large as the screen.
/// </summary>
public class Canvas : Component
{
    static readonly List<Canvas> running = [];

    static Canvas() => ScreenSpace.Resized += static () =>
    {
        DrawnMesh.InvalidateAll();
        foreach (var canvas in running) if (canvas.IsOutermost) canvas.At.Invalidate();
    };

    [Kept] int order;
    public int Order { get => order; set => order = value; }
    [Kept] bool ownOrder;
    public bool OwnOrder { get => ownOrder; set => ownOrder = value; }

    /// <summary>Its own order, or that of the surrounding canvas.</summary>
    public int EffectiveOrder => ownOrder || At.Parent?.Owner.FindAbove<Canvas>(true) is not { } above ? order : above.EffectiveOrder;

    internal static IReadOnlyList<Canvas> All => running;
    internal bool IsOutermost => At.Parent?.Owner.FindAbove<Canvas>(true) is null;

    protected internal override void OnCreated()
    {
        if (At.Rect is null) Add<UIRect>().Stretch();
    }

    protected internal override void OnEnabled()
    {
        running.Add(this);
        At.Invalidate();
    }

    protected internal override void OnDisabled() => running.Remove(this);

    /// <summary>Sets the size of an outermost canvas to that of the screen.</summary>
    internal void FillScreen()
    {
        if (At.Rect is not { } box) return;
        if (box.AnchorMin != Vector2.Zero || box.AnchorMax != Vector2.One || box.SizeDelta != Vector2.Zero || box.Anchored != Vector2.Zero)
            box.Stretch();
        if (At.Scale != Vector3.One) At.Scale = Vector3.One;
    }
}

/// <summary>
/// Describes how a canvas is scaled. All canvases use the rule in <see cref="ScreenSpace"/>; these values only make it available to code that
/// reads them.
/// </summary>
public class CanvasScaling : Component
{
    public Vector2 Reference = new(ScreenSpace.DesignWidth, ScreenSpace.DesignHeight);
    /// <summary>0 scales by the width, 1 by the height.</summary>
    public float Match;
}
