namespace Groundwork;

/// <summary>Base of all visible widgets. The mesh is only rebuilt after a change. Subclasses can override the mesh and the hit test.</summary>
public abstract class Drawable : Component
{
    [Kept] Tint colour = Tint.White;
    [Kept] Material? material;
    [Kept] bool takesHits = true;
    [Kept] int? pieceOrder;
    Tint shade = Tint.White;

    internal readonly DrawnMesh MeshCache;

    protected Drawable() => MeshCache = new(this);

    public UIRect Rect => At.Rect ?? Owner.Add<UIRect>();
    public virtual Tint Colour { get => colour; set { if (colour == value) return; colour = value; InvalidateMesh(); } }
    /// <summary>The current material. Setting it to null restores the default.</summary>
    public virtual Material? Material { get => material.IfAlive() ?? Material.Default; set { material = value; InvalidateMaterial(); } }
    public bool TakesHits { get => takesHits; set => takesHits = value; }
    /// <summary>Multiplied with the colour. Controls use it to show their state.</summary>
    public Tint StateTint { get => shade; set { if (shade == value) return; shade = value; InvalidateMesh(); } }
    /// <summary>
    /// Draw order that is independent of the surrounding canvas: the widget is drawn just above the canvas with the same order. Used by effects.
    /// If null, it is drawn with its canvas.
    /// </summary>
    public int? PieceOrder { get => pieceOrder; set => pieceOrder = value; }
    /// <summary>The texture for the first texture coordinates. If null, the mesh has plain colours.</summary>
    public virtual Texture? MainTexture => null;
    /// <summary>The texture for vertices whose normal points right. Only used with the material of names above characters.</summary>
    public virtual Texture? SecondTexture => Material?.Get<Texture>("_Tex2");

    public virtual void InvalidateMesh() => MeshCache.IsMeshOutdated = true;
    public virtual void InvalidateLayout() => LayoutPass.Invalidate();
    public virtual void InvalidateMaterial() => MeshCache.IsMeshOutdated = true;
    /// <summary>Adds the vertices, relative to the pivot of the rectangle. The default is a plain rectangle.</summary>
    public virtual void BuildMesh(MeshBuilder mesh) => mesh.AddQuad(Rect.Inner, new(0, 0, 1, 1), Colour);
    public virtual bool Hit(Vector2 screen, Camera? camera) => true;

    /// <summary>The texture of a vertex with this <see cref="UiVertex.Page"/>.</summary>
    internal virtual Texture? GetPageTexture(int page) => MainTexture;
    /// <summary>True for texts, whose letters are aligned to whole pixels. Other widgets are aligned by the edges of their rectangle.</summary>
    internal virtual bool SnapsToGlyphs => false;
    /// <summary>Called when the size of a pixel has changed, or when the glyph textures were cleared.</summary>
    internal virtual void OnScreenDensityChanged() { }

    protected internal override void OnDestroyed() => MeshCache.ReleasePieces();
}

/// <summary>Changes the mesh of the widget on the same object. Several are applied in the order of the components.</summary>
public abstract class MeshPass : Component
{
    public Drawable? Target => Owner.Get<Drawable>();
    public abstract void Modify(MeshBuilder mesh);
    protected internal override void OnEnabled() => Target?.InvalidateMesh();
    protected internal override void OnDisabled() => Target?.InvalidateMesh();
}
