/// <summary>Loads the materials that widgets and characters share.</summary>
public static class MaterialUtility
{
    // Older assets use the second spelling.
    static readonly string[] heroShaders = ["Character/Character,Emission,Flow_Hero", "Character/Character, Emission,Flow_Hero"];
    static readonly string[] playerShaders = ["Character/Character,Emission,Flow", "Character/Character, Emission,Flow"];
    static readonly Tint heroXRayColour = Tint.FromBytes(0, 107, 255);
    static Material? m_HudMaterial;

    public static Material? GetDefaultSpriteGrayMaterial() => BuiltInLoader.LoadMaterial("SpriteGray");
    public static Material? GetInstantiatedSpriteGrayMaterial() => GetDefaultSpriteGrayMaterial()?.Copy();
    [PublicApi] public static Material? GetSmoothMaskGrayMaterial() => BuiltInLoader.LoadMaterial("SmoothMaskGray");
    [PublicApi] public static Material? GetInstantiatedSpriteTwinkleMaterial() => BuiltInLoader.LoadMaterial("Flash")?.Copy();
    public static Material GetUIDefaultGraphicMaterial() => Material.Default;
    [PublicApi] public static Material? GetUIBlurMaterial() => BuiltInLoader.LoadMaterial("GUIBlurMaterial");
    [PublicApi] public static Material? GetGUIRenderTextureMaterial() => BuiltInLoader.LoadMaterial("UI_RenderTexture");

    /// <summary>Material of the names above characters' heads. It combines the font's letters with an image.</summary>
    public static Material? hudMaterial
    {
        get
        {
            if (m_HudMaterial.IfAlive() is { } made) return made;
            m_HudMaterial = BuiltInLoader.LoadMaterial("HUD_HeadupName");
            m_HudMaterial?.Set("_Tex1", FontUtility.preferred?.Material.Get<Texture>("_MainTex"));
            return m_HudMaterial;
        }
    }

    public static string heroShader => heroShaders[0];
    public static string playerShader => playerShaders[0];

    /// <summary>Makes a character visible through walls. The hero has a colour of its own.</summary>
    public static void SwitchXrayShader(Material? material, bool isHero)
    {
        if (material.IfAlive() is not { } live || (isHero ? heroShaders : playerShaders).Contains(live.Kind)) return;
        live.Kind = isHero ? heroShader : playerShader;
        live.Set("_XRayColor", isHero ? heroXRayColour : Tint.Clear);
    }

    /// <summary>Sets the draw order of the object, or also of all active objects below it.</summary>
    [PublicApi] public static void SetRenderSortingOrder(TreeObject root, int sortingOrder, bool includeChildren)
    {
        foreach (var renderer in GetComponents<ModelRenderer>(root, includeChildren)) renderer.SortingOrder = sortingOrder;
        foreach (var canvas in GetComponents<Canvas>(root, includeChildren)) (canvas.OwnOrder, canvas.Order) = (true, sortingOrder);
    }

    static IEnumerable<T> GetComponents<T>(TreeObject root, bool includeChildren) where T : Component =>
        includeChildren ? root.FindAllBelow<T>() : root.GetAll<T>();
}

/// <summary>Gives scripts access to some models.</summary>
public static class ModelUtility
{
    public static DungeonModel dungeonModel => DungeonModel.Instance;
    public static VipModel vipModel => VipModel.Instance;
}
