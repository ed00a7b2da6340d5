// What makes one map look unlike another.

/// <summary>A picture that takes the place of another on a thing of the scene.</summary>
public partial class SceneReplaceConfig : TableRow<SceneReplaceConfig>
{
    public int id;
    public string objectPath, folder, resourceName;
}

/// <summary>How the light falls in a scene, as angles of a lamp, and how dark it leaves shadows.</summary>
public partial class SceneShadowConfig : TableRow<SceneShadowConfig>
{
    public string SceneName;
    public Vector3 Rotation;
    public float Intensity;
}

/// <summary>Parts of the interface that belong to a map from a level on; scripts read it.</summary>
public partial class MapUiControlConfig : TableRow<MapUiControlConfig>
{
    public int ID, Level;
    public string UiTag;
}

/// <summary>The weather of a map: an effect for each five minutes of the hour, and for how many milliseconds it lasts.</summary>
public partial class WeatherConfig : TableRow<WeatherConfig>
{
    public int MapId;
    public int[] EffectIds, EffectDurings;
}
