/// <summary>
/// Clips its descendants to its rectangle with soft edges. Their materials do the clipping; this component updates the rectangle in the materials
/// every frame.
/// </summary>
public class SmoothMask : Component, IHitFilter
{
    float m_Horizontal, m_Vertical;
    Material?[]? m_ImageMaterials, m_TextMaterials;
    CanvasScaling? m_CanvasScaler;
    Vector2 leftBottom, rightTop;

    /// <summary>Width of the soft edges at the left and right.</summary>
    public float horizontal => m_Horizontal;
    /// <summary>Height of the soft edges at the top and bottom.</summary>
    public float vertical => m_Vertical;
    /// <summary>The first material is the normal one, the second the grey one.</summary>
    public Material?[]? imageMaterials => m_ImageMaterials;
    public Material?[]? textMaterials => m_TextMaterials;
    public CanvasScaling? canvasScaler => m_CanvasScaler.IfAlive() ?? (m_CanvasScaler = Owner.FindAbove<CanvasScaling>(true));
    public UIRect rectTransform => Owner.GetOrAdd<UIRect>();

    protected override void OnCreated()
    {
        // Copied, because other masks with other rectangles may use the same materials.
        m_ImageMaterials = CopyMaterials(m_ImageMaterials);
        m_TextMaterials = CopyMaterials(m_TextMaterials);
        UpdateChildrenMaterial();
    }

    static Material?[]? CopyMaterials(Material?[]? shared) => shared is null ? null : Array.ConvertAll(shared, one => one?.Copy());

    protected override void OnLateStep() => UpdateChildMaterialSmoothMask();

    public void UpdateChildMaterialSmoothMask()
    {
        var scale = canvasScaler?.At.Scale ?? Vector3.One;
        leftBottom = scale.X == 0 ? default : UIUtility.GetMinWorldPosition(rectTransform) / scale.X;
        rightTop = scale.Y == 0 ? default : UIUtility.GetMaxWorldPosition(rectTransform) / scale.Y;
        UpdateMaterials(m_ImageMaterials);
        UpdateMaterials(m_TextMaterials);
    }

    void UpdateMaterials(Material?[]? materials)
    {
        foreach (var material in materials ?? []) SetSmoothMask(material, leftBottom, rightTop, new(m_Horizontal, m_Vertical));
    }

    public static void SetSmoothMask(Material? material, Vector2 leftBottom, Vector2 rightTop, Vector2 smooth)
    {
        if (material.IfAlive() is not { } live) return;
        live.Set("_LeftBottom", new Vector4(leftBottom, 0, 0));
        live.Set("_RightTop", new Vector4(rightTop, 0, 0));
        live.Set("_SmoothRect", new Vector4(smooth, 0, 0));
    }

    public void UpdateChildrenMaterial()
    {
        SetChildrenImageMaterial(At);
        SetChildrenTextMaterial(At);
    }

    public void SetChildrenImageMaterial(Transform transform) => SetMaterials<Picture>(transform, m_ImageMaterials);
    public void SetChildrenTextMaterial(Transform transform) => SetMaterials<Label>(transform, m_TextMaterials);

    static void SetMaterials<T>(Transform below, Material?[]? materials) where T : Drawable
    {
        foreach (var child in below.Children)
        {
            if (child.Owner.Get<T>() is { } drawn) drawn.Material = materials?.FirstOrDefault();
            SetMaterials<T>(child, materials);
        }
    }

    public bool AllowsHit(Vector2 screen, Camera? by) => rectTransform.ContainsPoint(screen, by);
}
