namespace Groundwork;

/// <summary>
/// A canvas: what is below it is drawn together, sheets in the order of their numbers. A nested sheet with
/// <see cref="OwnOrder"/> leaves its parent's place in the order. The outermost one is as large as the screen.
/// </summary>
public class Sheet : Component
{
    static readonly List<Sheet> running = [];

    static Sheet() => ScreenSpace.Resized += static () =>
    {
        DrawnMesh.BeginEra();
        foreach (var sheet in running) if (sheet.IsTop) sheet.At.Touch();
    };

    [Kept] int order;
    public int Order { get => order; set => order = value; }
    [Kept] bool ownOrder;
    public bool OwnOrder { get => ownOrder; set => ownOrder = value; }

    /// <summary>The number that decides its place: its own, or that of the sheet it stands in.</summary>
    public int OrderInEffect => ownOrder || At.Parent?.Owner.Above<Sheet>(true) is not { } above ? order : above.OrderInEffect;

    internal static IReadOnlyList<Sheet> Shown => running;
    internal bool IsTop => At.Parent?.Owner.Above<Sheet>(true) is null;

    protected internal override void OnCreated()
    {
        if (At.Box is null) Add<Box>().Stretch();
    }

    protected internal override void OnEnabled()
    {
        running.Add(this);
        At.Touch();
    }

    protected internal override void OnDisabled() => running.Remove(this);

    /// <summary>An outermost sheet covers the screen whatever a layout says.</summary>
    internal void Cover()
    {
        if (At.Box is not { } box) return;
        if (box.AnchorMin != Vector2.Zero || box.AnchorMax != Vector2.One || box.SizeDelta != Vector2.Zero || box.Anchored != Vector2.Zero) box.Stretch();
        if (At.Scale != Vector3.One) At.Scale = Vector3.One;
    }
}

/// <summary>How a sheet's units follow the screen. There is one rule for all, that of <see cref="ScreenSpace"/>; this only tells it.</summary>
public class SheetFit : Component
{
    public Vector2 Reference = new(ScreenSpace.DesignWidth, ScreenSpace.DesignHeight);
    /// <summary>0 follows the width, 1 the height.</summary>
    public float Match;
}
