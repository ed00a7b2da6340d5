/// <summary>Loads prefabs and textures that belong to scenes.</summary>
public static class SceneLoader
{
    /// <summary>Loads a prefab of the character creation scene.</summary>
    public static TreeObject? LoadCreateRole(string name) => AssetPacks.Load<TreeObject>("maps/createrole", name, "SceneLoader.LoadCreateRole()");
    [PublicApi]
    public static Texture? LoadTexture(string folder, string name) => AssetPacks.Load<Texture>("maps/" + folder, name, "SceneLoader.LoadTexture()");
}

/// <summary>Loads video clips. The type of the result depends on the platform's video player.</summary>
public static class VideoLoader
{
    [PublicApi] public static LiveObject? Load(string clipName) => AssetPacks.Load<LiveObject>("video/" + clipName, clipName, "VideoLoader.Load()");
    [PublicApi] public static void LoadAsync(string clipName, Action<bool, LiveObject?>? callBack) =>
        AssetBundleUtility.Instance.Co_LoadAsset("video/mp4", clipName, callBack);
}
