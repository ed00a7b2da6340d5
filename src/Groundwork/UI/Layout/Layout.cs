namespace Groundwork;

/// <summary>Sizes that a widget asks of the layout group around it; below 0 = no wish.</summary>
public class LayoutElement : Component
{
    public bool Ignored;
    public virtual float MinWidth { get; set; } = -1;
    public virtual float MinHeight { get; set; } = -1;
    public virtual float PreferredWidth { get; set; } = -1;
    public virtual float PreferredHeight { get; set; } = -1;
    public float FlexibleWidth = -1, FlexibleHeight = -1;
}

public abstract class LayoutGroup : Component
{
    /// <summary>Left, bottom, right, top.</summary>
    public Vector4 Padding;
    public TextPlace Align;
}

/// <summary>A row or a column.</summary>
public class StackGroup : LayoutGroup
{
    public bool Upright = true;
    public float Spacing;
    /// <summary>The group sets the children's sizes; else it only places them.</summary>
    public bool SizesWidth, SizesHeight, StretchesWidth, StretchesHeight;
}

public class GridGroup : LayoutGroup
{
    public Vector2 CellSize = new(100, 100), Spacing;
    /// <summary>0 = as many as fit.</summary>
    public int Columns;
}

/// <summary>Makes its box as large as its content wants.</summary>
public class ContentFit : Component
{
    public bool Width, Height;
}

public static class LayoutPass
{
    /// <summary>Lays out the box and all below it at once, not at the end of the frame.</summary>
    public static void Now(Box box) { }
}
