using SkiaSharp;

namespace Groundwork;

/// <summary>A bitmap, from a file or drawn by the program.</summary>
public class Texture : LiveObject
{
    public Texture(string name, SKImage? image)
    {
        Name = name;
        if (image is not null) Image = image;
    }
    /// <summary>As fine as it is now; a drawn one follows the screen.</summary>
    public virtual SKImage? Image { get; set; }
    public virtual int Width => Image?.Width ?? 0;
    public virtual int Height => Image?.Height ?? 0;
}

/// <summary>A part of a texture with the borders that keep their size when it is stretched.</summary>
public class Sprite : LiveObject
{
    public Sprite(string name, Texture texture, Extent? part = null, Vector4 borders = default)
    {
        Name = name;
        Texture = texture;
        Part = part ?? new(0, 0, texture.Width, texture.Height);
        Borders = borders;
    }

    public Texture Texture { get; }
    /// <summary>In pixels from the lower left of the texture.</summary>
    public Extent Part { get; }
    /// <summary>Left, bottom, right, top in pixels.</summary>
    public Vector4 Borders { get; }
    public Vector2 Size => Part.Size;
    /// <summary>The outer rectangle as shares of the texture.</summary>
    public Extent Uv => Texture.Width == 0 ? default : new(Part.X / Texture.Width, Part.Y / Texture.Height, Part.Width / Texture.Width, Part.Height / Texture.Height);
}

public enum PictureKind { Simple, Sliced, Tiled, Filled }
public enum FillWay { Across, Up, Round }

/// <summary>Draws a sprite, or a plain rectangle when it has none.</summary>
public class Picture : Drawable
{
    [Kept] Sprite? sprite, over;
    [Kept] PictureKind kind;
    [Kept] FillWay fillWay;
    [Kept] float fill = 1;
    [Kept] bool fillReversed, keepsShape;

    public virtual Sprite? Sprite { get => sprite.Live(); set { sprite = value; MarkMesh(); } }
    /// <summary>Drawn instead of the sprite while it is set.</summary>
    public virtual Sprite? Override { get => over.Live(); set { over = value; MarkMesh(); } }
    public Sprite? Shown => Override ?? Sprite;
    public PictureKind Kind { get => kind; set { kind = value; MarkMesh(); } }
    public FillWay FillWay { get => fillWay; set { fillWay = value; MarkMesh(); } }
    public bool FillReversed { get => fillReversed; set { fillReversed = value; MarkMesh(); } }
    public float Fill { get => fill; set { value = Math.Clamp(value, 0, 1); if (fill == value) return; fill = value; MarkMesh(); } }
    public bool KeepsShape { get => keepsShape; set { keepsShape = value; MarkMesh(); } }
    /// <summary>Takes the size of the sprite's pixels.</summary>
    public virtual void SetNativeSize() { if (Shown is { } shown) (Box.AnchorMax, Box.SizeDelta) = (Box.AnchorMin, shown.Size); }
}

/// <summary>Draws any texture, captures and 3D views among them.</summary>
public class TexturePicture : Drawable
{
    [Kept] Texture? texture;
    [Kept] Extent uv = new(0, 0, 1, 1);
    public Texture? Texture { get => texture.Live(); set { texture = value; MarkMesh(); } }
    public Extent Uv { get => uv; set { uv = value; MarkMesh(); } }
}

/// <summary>Fades and disables all below it; nested ones multiply.</summary>
public class GroupFade : Component
{
    [Kept] float alpha = 1;
    [Kept] bool interactable = true, takesHits = true;
    public float Alpha { get => alpha; set => alpha = Math.Clamp(value, 0, 1); }
    public bool Interactable { get => interactable; set => interactable = value; }
    public bool TakesHits { get => takesHits; set => takesHits = value; }
}

/// <summary>Cuts drawing and hits of everything below to its rectangle.</summary>
public class ClipBox : Component, IHitFilter
{
    public bool Lets(Vector2 screen, Viewer? by) => At.Box is not { } box || box.Holds(screen, by);
}

/// <summary>Cuts everything below to the shape that the drawable on the same object draws.</summary>
public class StencilBox : Component, IHitFilter
{
    public bool ShowsShape = true;
    public bool Lets(Vector2 screen, Viewer? by) => At.Box is not { } box || (box.Holds(screen, by) && (Owner.Get<Drawable>() is not { } shape || shape.Hit(screen, by)));
}

/// <summary>Draws the mesh once more behind itself, dark and shifted.</summary>
public class ShadowPass : MeshPass
{
    [Kept] Tint colour = new(0, 0, 0, .5f);
    [Kept] Vector2 shift = new(1, -1);
    public Tint Colour { get => colour; set { colour = value; Target?.MarkMesh(); } }
    public Vector2 Shift { get => shift; set { shift = value; Target?.MarkMesh(); } }
    public override void Rework(MeshSheet mesh) { }
}

/// <summary>The same all around: texts on a restless ground.</summary>
public class OutlinePass : ShadowPass;
