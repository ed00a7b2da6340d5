/// <summary>Applies a colour gradient to an image or text. Its own colours are replaced.</summary>
public abstract class ColorGradual : MeshPass
{
    float m_Center;
    /// <summary>The first colour stays unchanged up to this fraction of the size.</summary>
    public float center { get => m_Center; set => Set(ref m_Center, value); }

    protected abstract int Axis { get; }
    protected abstract (Tint From, Tint To) Colours { get; }

    protected void Set<T>(ref T field, T value)
    {
        field = value;
        Target?.InvalidateMesh();
    }

    public override void Modify(MeshBuilder mesh)
    {
        if (mesh.Count == 0) return;
        var edge = UIUtility.GetEdge(mesh.Vertices, Axis);
        var (span, (from, to)) = (edge.Y - edge.X, Colours);
        for (int i = 0; i < mesh.Count; i++)
        {
            float share = span > 0 ? (mesh.Vertices[i].Position[Axis] - edge.X) / span - center : 0;
            mesh.Vertices[i] = mesh.Vertices[i] with { Colour = Tint.Mix(from, to, Math.Clamp(share, 0, 1)) };
        }
    }
}

public class HorizontalColorGradual : ColorGradual
{
    Tint m_LeftColor = Tint.White, m_RightColor = Tint.Black;
    public Tint leftColor { get => m_LeftColor; set => Set(ref m_LeftColor, value); }
    public Tint rightColor { get => m_RightColor; set => Set(ref m_RightColor, value); }
    protected override int Axis => 0;
    protected override (Tint, Tint) Colours => (leftColor, rightColor);
}

public class VerticalColorGradual : ColorGradual
{
    Tint m_TopColor = Tint.White, m_BottomColor = Tint.Black;
    public Tint topColor { get => m_TopColor; set => Set(ref m_TopColor, value); }
    public Tint bottomColor { get => m_BottomColor; set => Set(ref m_BottomColor, value); }
    protected override int Axis => 1;
    protected override (Tint, Tint) Colours => (bottomColor, topColor);
}
