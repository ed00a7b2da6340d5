/// <summary>On parts of scenes that were lit when they were made: brings their light along.</summary>
public class PrefabLightmapData : Component
{
    /// <summary>Which picture of light lies on a part, and where on it: scale and offset.</summary>
    public record struct RendererInfo(ModelRenderer renderer, int lightmapIndex, Vector4 lightmapOffsetScale);
    public record struct LightmapInfo(Texture? lightmapFar, Texture? lightmapNear);

    public readonly List<RendererInfo> m_RendererInfo = [];
    public readonly List<LightmapInfo> lightmapInfo = [];

    protected override void OnCreated()
    {
        ResetTerrainShader();
        LoadLightmap();
    }

    /// <summary>Ground that was painted with four pictures is drawn by whatever the program has for that.</summary>
    public void ResetTerrainShader()
    {
        const string painted = "Blend 4 Textures", ground = "Terrain/" + painted;
        foreach (var part in Owner.AllBelow<ModelRenderer>())
            if (part.Material is { } look && look.Kind.Contains(painted)) look.Kind = ground;
    }

    /// <summary>The last part that comes decides for the whole scene; one without lit pieces changes nothing.</summary>
    public void LoadLightmap()
    {
        if (m_RendererInfo.Count == 0) return;
        foreach (var one in m_RendererInfo) (one.renderer.BakedLight, one.renderer.BakedPlace) = (one.lightmapIndex, one.lightmapOffsetScale);
        DrawSettings.BakedLights = [.. lightmapInfo.Select(static one => new BakedLight(one.lightmapFar, one.lightmapNear))];
    }

    /// <summary>For whoever makes a scene: remembers its light as it is now.</summary>
    [Spare] public void SaveLightmap()
    {
        m_RendererInfo.Clear();
        lightmapInfo.Clear();
        foreach (var part in Owner.AllBelow<ModelRenderer>())
            if (part.BakedLight != -1) m_RendererInfo.Add(new(part, part.BakedLight, part.BakedPlace));
        lightmapInfo.AddRange(DrawSettings.BakedLights.Select(static one => new LightmapInfo(one.Colour, one.Direction)));
    }
}

/// <summary>Surfaces by name, for whatever has several looks.</summary>
public class MaterialsContainer : DataAsset
{
    public record struct MaterialKeyValue(string materialName, Surface? material);

    public MaterialKeyValue[] materials = [];

    public Surface? GetMaterial(string name) => Array.Find(materials, one => one.materialName == name).material.Live();
}
