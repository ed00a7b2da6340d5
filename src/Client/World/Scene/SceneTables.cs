// Tables for the look of single maps.

/// <summary>Replaces the picture of an object in the scene.</summary>
public partial class SceneReplaceConfig : TableRow<SceneReplaceConfig>
{
    public int id;
    public string objectPath, folder, resourceName;
}

/// <summary>Direction of the light in a scene, and how dark its shadows are.</summary>
public partial class SceneShadowConfig : TableRow<SceneShadowConfig>
{
    public string SceneName;
    public Vector3 Rotation;
    public float Intensity;
}

/// <summary>Parts of the interface that appear on a map from a certain level on. Only scripts read this table.</summary>
public partial class MapUiControlConfig : TableRow<MapUiControlConfig>
{
    public int ID, Level;
    public string UiTag;
}

/// <summary>Weather of a map: one effect for each five minutes of an hour, and its duration in milliseconds.</summary>
public partial class WeatherConfig : TableRow<WeatherConfig>
{
    public int MapId;
    public int[] EffectIds, EffectDurings;
}
