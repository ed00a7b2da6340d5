namespace Groundwork;

/// <summary>
/// Something visible in the interface. It builds its mesh only when something marked it changed; a subclass may
/// replace the marks, the mesh and the test for hits.
/// </summary>
public abstract class Drawable : Component
{
    [Kept] Tint colour = Tint.White;
    [Kept] Surface? material;
    [Kept] bool takesHits = true;
    [Kept] int? pieceOrder;
    Tint shade = Tint.White;

    internal readonly DrawnMesh Drawn;

    protected Drawable() => Drawn = new(this);

    public Box Box => At.Box ?? Owner.Add<Box>();
    public virtual Tint Colour { get => colour; set { if (colour == value) return; colour = value; MarkMesh(); } }
    /// <summary>The material in effect; writing null gives back the default.</summary>
    public virtual Surface? Material { get => material.Live() ?? Surface.Default; set { material = value; MarkMaterial(); } }
    public bool TakesHits { get => takesHits; set => takesHits = value; }
    /// <summary>Laid over the colour by a control that shows its state.</summary>
    public Tint StateTint { get => shade; set { if (shade == value) return; shade = value; MarkMesh(); } }
    /// <summary>A place of its own among the sheets, just above a sheet of the same number; none = with the sheet it stands in. Effects have one.</summary>
    public int? PieceOrder { get => pieceOrder; set => pieceOrder = value; }
    /// <summary>What the mesh's first texture coordinates lie on; none draws plain colours.</summary>
    public virtual Texture? MainTexture => null;
    /// <summary>With the material of texts over heads: what the vertices lie on whose normal points right.</summary>
    public virtual Texture? SecondTexture => Material?.Get<Texture>("_Tex2");

    public virtual void MarkMesh() => Drawn.MeshStale = true;
    public virtual void MarkLayout() => LayoutPass.Mark();
    public virtual void MarkMaterial() => Drawn.MeshStale = true;
    /// <summary>Fills the mesh, in units around the pivot of the box; without a replacement a plain rectangle.</summary>
    public virtual void BuildMesh(MeshSheet mesh) => mesh.Quad(Box.Inner, new(0, 0, 1, 1), Colour);
    public virtual bool Hit(Vector2 screen, Viewer? by) => true;

    /// <summary>The texture of a vertex by its <see cref="UiVertex.Page"/>.</summary>
    internal virtual Texture? PageTexture(int page) => MainTexture;
    /// <summary>Texts stand on whole pixels by their letters, everything else by the edges of its box.</summary>
    internal virtual bool SnapsToGlyphs => false;
    /// <summary>The screen has another density, or the glyph sheets began anew.</summary>
    internal virtual void OnScreenDensityChanged() { }

    protected internal override void OnDestroyed() => Drawn.Drop();
}

/// <summary>Reworks the mesh of the drawable on the same object; several do so in component order.</summary>
public abstract class MeshPass : Component
{
    public Drawable? Target => Owner.Get<Drawable>();
    public abstract void Rework(MeshSheet mesh);
    protected internal override void OnEnabled() => Target?.MarkMesh();
    protected internal override void OnDisabled() => Target?.MarkMesh();
}
