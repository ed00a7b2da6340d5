namespace Groundwork;

/// <summary>
/// A canvas: what is below it is drawn together, sheets in the order of their numbers. A nested sheet with
/// <see cref="OwnOrder"/> leaves its parent's place in the order.
/// </summary>
public class Sheet : Component
{
    [Kept] int order;
    public int Order { get => order; set => order = value; }
    [Kept] bool ownOrder;
    public bool OwnOrder { get => ownOrder; set => ownOrder = value; }
}

/// <summary>How a sheet's units follow the screen: at most one of width and height decides.</summary>
public class SheetFit : Component
{
    public Vector2 Reference = new(ScreenSpace.DesignWidth, ScreenSpace.DesignHeight);
    /// <summary>0 follows the width, 1 the height.</summary>
    public float Match;
}
