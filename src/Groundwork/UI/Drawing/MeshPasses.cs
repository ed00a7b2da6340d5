namespace Groundwork;

/// <summary>Draws a dark, moved copy of the mesh behind it.</summary>
public class ShadowPass : MeshPass
{
    [Kept] Tint colour = new(0, 0, 0, .5f);
    [Kept] Vector2 shift = new(1, -1);
    public Tint Colour { get => colour; set { colour = value; Target?.InvalidateMesh(); } }
    public Vector2 Shift { get => shift; set { shift = value; Target?.InvalidateMesh(); } }
    public override void Modify(MeshBuilder mesh) => mesh.AddBehind([shift], colour);
}

/// <summary>Draws dark copies on all sides, so that texts are readable on any background.</summary>
public class OutlinePass : ShadowPass
{
    public override void Modify(MeshBuilder mesh)
    {
        var (x, y) = (Shift.X, Shift.Y);
        // About three copies overlap next to each line, so each gets a lower opacity to reach the requested one together.
        float alpha = 1 - MathF.Cbrt(1 - Math.Clamp(Colour.A, 0, 1));
        mesh.AddBehind([new(x, y), new(x, -y), new(-x, y), new(-x, -y), new(x * 1.2f, 0), new(-x * 1.2f, 0), new(0, y * 1.2f), new(0, -y * 1.2f)],
            Colour.WithAlpha(alpha));
    }
}
