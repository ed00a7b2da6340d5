namespace Groundwork;

public enum PictureKind { Simple, Sliced, Tiled, Filled }
/// <summary>From left to right, from bottom to top, or clockwise from the top.</summary>
public enum FillDirection { Across, Up, Round }

/// <summary>Draws a sprite, or a plain rectangle if there is none.</summary>
public class Picture : Drawable
{
    [Kept] Sprite? sprite, over;
    [Kept] PictureKind kind;
    [Kept] FillDirection fillWay;
    [Kept] float fill = 1;
    [Kept] bool fillReversed, keepsShape, covers;

    public virtual Sprite? Sprite { get =>
        sprite.IfAlive(); set { if (ReferenceEquals(sprite, value)) return; sprite = value; InvalidateMesh(); InvalidateLayout(); } }
    /// <summary>Drawn instead of the sprite while it isn't null.</summary>
    public virtual Sprite? Override { get =>
        over.IfAlive(); set { if (ReferenceEquals(over, value)) return; over = value; InvalidateMesh(); InvalidateLayout(); } }
    public Sprite? Shown => Override ?? Sprite;
    public PictureKind Kind { get => kind; set { kind = value; InvalidateMesh(); } }
    public FillDirection FillWay { get => fillWay; set { fillWay = value; InvalidateMesh(); } }
    public bool FillReversed { get => fillReversed; set { fillReversed = value; InvalidateMesh(); } }
    public float Fill { get => fill; set { value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1); if (fill == value) return; fill = value; InvalidateMesh(); } }
    public bool KeepsShape { get => keepsShape; set { keepsShape = value; InvalidateMesh(); } }
    /// <summary>True to fill the whole rectangle without distorting the sprite. The excess is cut off, mostly far from the pivot.</summary>
    public bool Covers { get => covers; set { covers = value; InvalidateMesh(); } }
    /// <summary>Sets the size to that of the sprite in pixels.</summary>
    public virtual void SetNativeSize() { if (Shown is { } shown) (Rect.AnchorMax, Rect.SizeDelta) = (Rect.AnchorMin, shown.Size); }

    public override Texture? MainTexture => Shown?.Texture;

    public override void BuildMesh(MeshBuilder mesh)
    {
        var area = Rect.Inner;
        var shown = Shown;
        if (keepsShape && shown is not null) area = Fit(area, shown.Size);
        switch (kind)
        {
            case PictureKind.Sliced: PictureMesh.Slice(mesh, area, shown, Colour); break;
            case PictureKind.Tiled when shown is not null: PictureMesh.Tile(mesh, area, shown, Colour); break;
            case PictureKind.Filled: PictureMesh.Fill(mesh, area, shown, Colour, fillWay, fill, fillReversed); break;
            default: mesh.AddQuad(area, covers && shown is not null ? Crop(PictureMesh.GetUv(shown), shown.Size, area, Rect.Pivot)
                : PictureMesh.GetUv(shown), Colour); break;
        }
    }

    /// <summary>The part of the sprite that has the same proportions as the rectangle, positioned by the pivot.</summary>
    static Extent Crop(Extent uv, Vector2 size, Extent area, Vector2 pivot)
    {
        if (size.X <= 0 || size.Y <= 0 || area.Width <= 0 || area.Height <= 0) return uv;
        float shape = area.Width / area.Height / (size.X / size.Y), wide = MathF.Min(1, shape), high = MathF.Min(1, 1 / shape);
        return new(uv.X + uv.Width * (1 - wide) * pivot.X, uv.Y + uv.Height * (1 - high) * pivot.Y, uv.Width * wide, uv.Height * high);
    }

    /// <summary>The largest centred rectangle with the sprite's proportions.</summary>
    static Extent Fit(Extent area, Vector2 size)
    {
        if (size.X <= 0 || size.Y <= 0) return area;
        var fitted = size * MathF.Min(area.Width / size.X, area.Height / size.Y);
        return new(area.Center.X - fitted.X / 2, area.Center.Y - fitted.Y / 2, fitted.X, fitted.Y);
    }
}

/// <summary>Draws any texture, including screenshots and 3D views.</summary>
public class TexturePicture : Drawable
{
    [Kept] Texture? texture;
    [Kept] Extent uv = new(0, 0, 1, 1);
    public Texture? Texture { get => texture.IfAlive(); set { if (ReferenceEquals(texture, value)) return; texture = value; InvalidateMesh(); } }
    public Extent Uv { get => uv; set { uv = value; InvalidateMesh(); } }
    public override Texture? MainTexture => Texture;
    public override void BuildMesh(MeshBuilder mesh) => mesh.AddQuad(Rect.Inner, uv, Colour);
}
