/// <summary>A disc, a ring, or a segment of one.</summary>
public class CircleImage : ImageShape
{
    public enum Align { Top = 1, Left, Bottom, Right }

    float m_FillPercent = 1;
    /// <summary>True for counterclockwise.</summary>
    bool m_Reversed;
    Align m_Align = Align.Top;
    bool m_FullFill = true;
    float m_Thickness;
    int m_Segements = 30;

    public float fillPercent => m_FillPercent;
    public bool reversed => m_Reversed;
    public Align align => m_Align;
    /// <summary>True for a disc, false for a ring.</summary>
    public bool fullFill => m_FullFill;
    /// <summary>Thickness of the ring, as a fraction of the radius.</summary>
    public float thickness { get => m_Thickness; set => Set(ref m_Thickness, value); }
    public int segements => m_Segements;

    protected override void Build()
    {
        int points = (int)(fillPercent * segements);
        float angle = (int)align * MathF.PI / 2, step = MathF.Tau / Math.Max(1, segements) * (reversed ? 1 : -1);
        Vector2 outer = Size / 2, inner = outer - thickness * outer;
        if (fullFill) Add(default);
        for (int k = 0; k < points; k++, angle += step)
        {
            if (!fullFill) Add(GetDirection(angle) * inner, innerVertices);
            Add(GetDirection(angle) * outer, outterVertices);
        }
        if (fullFill) AddFan(points, fillPercent == 1); else AddBand(points, fillPercent == 1);
    }
}

/// <summary>A segment of a disc that starts at one of several equal divisions.</summary>
public class DivideImage : ImageShape
{
    const float StartOffset = MathF.PI / 10;

    int m_Divide = 5, m_CurrentDivide = 1, m_Segements = 30;
    float m_FillPercent = 1;

    public int Divide => m_Divide;
    public int CurrenDivide => m_CurrentDivide;
    public float fillPercent => m_FillPercent;
    public int segements => m_Segements;

    protected override void Build()
    {
        int points = (int)(fillPercent * segements);
        float angle = MathF.Tau / Math.Max(1, Divide) * CurrenDivide - StartOffset, step = MathF.Tau / Math.Max(1, segements);
        Add(default);
        for (int k = 0; k < points; k++, angle -= step) Add(GetDirection(angle) * Size / 2, outterVertices);
        AddFan(points, fillPercent == 1);
    }
}

/// <summary>A rectangle with an elliptical hole.</summary>
public class CircleHollowImage : ImageShape
{
    Vector2 m_Center, m_HollowArea = new(50, 50);
    int m_Segements = 32;

    public Vector2 center { get => m_Center; set => Set(ref m_Center, value); }
    /// <summary>Half the width and height of the hole.</summary>
    public Vector2 hollowArea { get => m_HollowArea; set => Set(ref m_HollowArea, value); }
    public int segements => m_Segements;

    protected override void Build()
    {
        var maxOffset = Vector2.Max(default, Size / 2 - hollowArea);
        var middle = Vector2.Clamp(center, -maxOffset, maxOffset);
        float angle = MathF.PI / 2, step = MathF.Tau / Math.Max(1, segements);
        for (int k = 0; k < segements; k++, angle -= step)
        {
            var direction = GetDirection(angle);
            Add(middle + direction * hollowArea, innerVertices);
            Add(new Vector2(direction.X >= 0 ? 1 : -1, direction.Y >= 0 ? 1 : -1) * Size / 2, outterVertices);
        }
        AddBand(segements, true);
    }
}

/// <summary>A rectangle with a rectangular hole, for the dark cover that beginners' guides put around a button.</summary>
public class SquareHollowImage : ImageShape
{
    Vector2 m_Center, m_Cell;

    public Vector2 center { get => m_Center; set => Set(ref m_Center, value); }
    public Vector2 cell { get => m_Cell; set => Set(ref m_Cell, value); }
    public UIRect rectTransform => Owner.GetOrAdd<UIRect>();

    protected override void Build()
    {
        var hole = Vector2.Clamp(cell, default, Size);
        var middle = Vector2.Clamp(center, (hole - Size) / 2, (Size - hole) / 2);
        foreach (var corner in (ReadOnlySpan<Vector2>)[new(-.5f, -.5f), new(.5f, -.5f), new(.5f, .5f), new(-.5f, .5f)])
        {
            Add(middle + corner * hole, innerVertices);
            Add(corner * Size, outterVertices);
        }
        AddBand(4, true);
    }
}

/// <summary>A rectangle with rounded corners. Its size can differ from that of the object.</summary>
public class RoundedRectangleImage : ImageShape
{
    float m_Radius = 10;
    int m_Segements = 16;
    Vector2 m_RealArea = new(100, 100);

    public float radius => m_Radius;
    public int segements => m_Segements;
    public Vector2 realArea => m_RealArea;

    protected override void Build()
    {
        var corner = realArea / 2 - new Vector2(radius, radius);
        for (int arc = 0; arc < 4; arc++)
            for (int i = 0; i < segements; i++)
            {
                // Clockwise from the top of the upper right corner. The points of an arc are evenly spaced horizontally.
                float along = radius * i / Math.Max(1, segements - 1), across = arc % 2 == 0 ? along
                    : radius - along, up = MathF.Sqrt(MathF.Max(0, radius * radius - across * across));
                var side = new Vector2(arc < 2 ? 1 : -1, arc is 0 or 3 ? 1 : -1);
                Add(side * (corner + new Vector2(across, up)), outterVertices);
            }
        for (int k = 1; k < 4 * segements - 1; k++) AddTriangle(k, 0, k + 1);
    }
}
