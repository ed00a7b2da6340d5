/// <summary>
/// Sets the light colours that all character shaders use, and loads shaders early, so that the first character appears without a delay.
/// </summary>
public static class ShaderUtility
{
    static readonly (string Name, Tint Colour)[] lights =
    [
        ("_Gbl_Lgt", new(0.8f, 0.8f, 0.8f)), ("_Gbl_Pnt", Tint.White), ("_Gbl_Amb", Tint.White),
        ("_Gbl_Spc", new(0.8f, 0.8f, 0.8f)), ("_Gbl_Rim", Tint.White), ("_Gbl_Wat", Tint.White),
    ];

    public static void InitGlobalParams() { foreach (var (name, colour) in lights) DrawSettings.Set(name, colour); }
    public static void WarmUpAll() => AssetBundleUtility.Instance.Sync_LoadAllAssets("graphic/shader");
}
