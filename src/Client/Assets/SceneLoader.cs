/// <summary>Things and pictures that belong to scenes.</summary>
public static class SceneLoader
{
    /// <summary>From the scene in which heroes are made.</summary>
    public static TreeObject? LoadCreateRole(string name) => Packs.Load<TreeObject>("maps/createrole", name, "SceneLoader.LoadCreateRole()");
    public static Texture? LoadTexture(string folder, string name) => Packs.Load<Texture>("maps/" + folder, name, "SceneLoader.LoadTexture()");
}

/// <summary>Films. What comes out is whatever the machine can play.</summary>
public static class VideoLoader
{
    public static LiveObject? Load(string clipName) => Packs.Load<LiveObject>("video/" + clipName, clipName, "VideoLoader.Load()");
    public static void LoadAsync(string clipName, Action<bool, LiveObject?>? callBack) =>
        AssetBundleUtility.Instance.Co_LoadAsset("video/mp4", clipName, callBack);
}
