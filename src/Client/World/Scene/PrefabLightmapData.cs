/// <summary>Restores the baked lighting of a scene part.</summary>
[PublicApi] public class PrefabLightmapData : Component
{
    /// <summary>Lightmap of a renderer: its index, and the scale and offset within it.</summary>
    public record struct RendererInfo(ModelRenderer renderer, int lightmapIndex, Vector4 lightmapOffsetScale);
    public record struct LightmapInfo(Texture? lightmapFar, Texture? lightmapNear);

    public readonly List<RendererInfo> m_RendererInfo = [];
    public readonly List<LightmapInfo> lightmapInfo = [];

    protected override void OnCreated()
    {
        ResetTerrainShader();
        LoadLightmap();
    }

    /// <summary>Replaces the shader of terrain that mixes four textures with this client's own.</summary>
    public void ResetTerrainShader()
    {
        const string painted = "Blend 4 Textures", ground = "Terrain/" + painted;
        foreach (var part in Owner.FindAllBelow<ModelRenderer>())
            if (part.Material is { } material && material.Kind.Contains(painted)) material.Kind = ground;
    }

    /// <summary>The lightmaps of the last loaded part apply to the whole scene. Parts without lightmaps change nothing.</summary>
    public void LoadLightmap()
    {
        if (m_RendererInfo.Count == 0) return;
        foreach (var rendererInfo in m_RendererInfo)
            (rendererInfo.renderer.BakedLight, rendererInfo.renderer.BakedLightArea) = (rendererInfo.lightmapIndex, rendererInfo.lightmapOffsetScale);
        DrawSettings.BakedLights = [.. lightmapInfo.Select(static one => new BakedLight(one.lightmapFar, one.lightmapNear))];
    }

    /// <summary>Map editor: stores the scene's current lighting in this component.</summary>
    [PublicApi] public void SaveLightmap()
    {
        m_RendererInfo.Clear();
        lightmapInfo.Clear();
        foreach (var part in Owner.FindAllBelow<ModelRenderer>())
            if (part.BakedLight != -1) m_RendererInfo.Add(new(part, part.BakedLight, part.BakedLightArea));
        lightmapInfo.AddRange(DrawSettings.BakedLights.Select(static one => new LightmapInfo(one.Colour, one.Direction)));
    }
}

/// <summary>Materials by name, for objects that can change their look.</summary>
[PublicApi] public class MaterialsContainer : DataAsset
{
    public record struct MaterialKeyValue(string materialName, Material? material);

    public MaterialKeyValue[] materials = [];

    [PublicApi] public Material? GetMaterial(string name) => Array.Find(materials, one => one.materialName == name).material.IfAlive();
}
