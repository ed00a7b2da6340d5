/// <summary>The materials that widgets and figures share.</summary>
public static class MaterialUtility
{
    // Each has a second name in older assets.
    static readonly string[] heroShaders = ["Character/Character,Emission,Flow_Hero", "Character/Character, Emission,Flow_Hero"];
    static readonly string[] playerShaders = ["Character/Character,Emission,Flow", "Character/Character, Emission,Flow"];
    static readonly Tint heroXRay = Tint.FromBytes(0, 107, 255);
    static Surface? m_HudMaterial;

    public static Surface? GetDefaultSpriteGrayMaterial() => BuiltInLoader.LoadMaterial("SpriteGray");
    public static Surface? GetInstantiatedSpriteGrayMaterial() => GetDefaultSpriteGrayMaterial()?.Copy();
    [Spare] public static Surface? GetSmoothMaskGrayMaterial() => BuiltInLoader.LoadMaterial("SmoothMaskGray");
    [Spare] public static Surface? GetInstantiatedSpriteTwinkleMaterial() => BuiltInLoader.LoadMaterial("Flash")?.Copy();
    public static Surface GetUIDefaultGraphicMaterial() => Surface.Default;
    [Spare] public static Surface? GetUIBlurMaterial() => BuiltInLoader.LoadMaterial("GUIBlurMaterial");
    [Spare] public static Surface? GetGUIRenderTextureMaterial() => BuiltInLoader.LoadMaterial("UI_RenderTexture");

    /// <summary>Names above heads: letters from the font, and a picture.</summary>
    public static Surface? hudMaterial
    {
        get
        {
            if (m_HudMaterial.Live() is { } made) return made;
            m_HudMaterial = BuiltInLoader.LoadMaterial("HUD_HeadupName");
            m_HudMaterial?.Set("_Tex1", FontUtility.preferred?.Material.Get<Texture>("_MainTex"));
            return m_HudMaterial;
        }
    }

    public static string heroShader => heroShaders[0];
    public static string playerShader => playerShaders[0];

    /// <summary>Lets a figure shine through walls; the hero in his own colour.</summary>
    public static void SwitchXrayShader(Surface? material, bool isHero)
    {
        if (material.Live() is not { } live || (isHero ? heroShaders : playerShaders).Contains(live.Kind)) return;
        live.Kind = isHero ? heroShader : playerShader;
        live.Set("_XRayColor", isHero ? heroXRay : Tint.Clear);
    }

    /// <summary>The order of what is drawn, for the object itself or for all active ones below it too.</summary>
    [Spare] public static void SetRenderSortingOrder(TreeObject root, int sortingOrder, bool includeChildren)
    {
        foreach (var renderer in Parts<ModelRenderer>(root, includeChildren)) renderer.SortingOrder = sortingOrder;
        foreach (var sheet in Parts<Sheet>(root, includeChildren)) (sheet.OwnOrder, sheet.Order) = (true, sortingOrder);
    }

    static IEnumerable<T> Parts<T>(TreeObject root, bool includeChildren) where T : Component => includeChildren ? root.AllBelow<T>() : root.GetAll<T>();
}

/// <summary>Short ways for scripts.</summary>
public static class ModelUtility
{
    public static DungeonModel dungeonModel => DungeonModel.Instance;
    public static VipModel vipModel => VipModel.Instance;
}
