namespace Client.Tests.Assets;

public class BundleTests
{
    static AssetBundleUtility Bundles => AssetBundleUtility.Instance;

    [Fact]
    public void A_pack_loads_together_with_its_dependencies() => Fresh.Run(static () =>
    {
        Store.WriteManifest("maps", "maps/town maps/trees maps/town maps/lost", "maps/trees maps/town");
        Store.WritePack("maps/town", ("Sign.text", "Willow Ford"));
        Store.WritePack("maps/trees", ("Pine.text", "green"));
        Assert.Equal("Willow Ford", AssetPacks.Load<PlainText>("Maps/Town", "Sign")!.Text);
        Assert.True(Bundles.JudgeExistAssetBundle("maps/trees"));
        Assert.False(Bundles.JudgeExistAssetBundle("maps/lost"));
        Assert.Null(AssetPacks.Load<PlainText>("maps/town", "sign"));
        Assert.Null(AssetPacks.Load<PlainText>("maps/unlisted", "Sign"));
        Bundles.UnloadAssetBundle("maps/town", true, includeDependenice: true);
        Assert.False(Bundles.JudgeExistAssetBundle("maps/town") || Bundles.JudgeExistAssetBundle("maps/trees"));
    });

    [Fact]
    public void Requests_for_the_same_asset_share_one_load() => Fresh.Run(static () =>
    {
        Store.WriteManifest("maps", "maps/town", "maps/lost");
        Store.WritePack("maps/town", ("Sign.text", "Willow Ford"));
        var play = new UITestDriver();
        var got = new List<LiveObject?>();
        var failed = new List<bool>();
        for (int i = 0; i < 2; i++)
        {
            Bundles.Co_LoadAsset("maps/town", "Sign", (_, asset) => got.Add(asset));
            Bundles.Co_LoadAsset("maps/lost", "Sign", (ok, _) => failed.Add(!ok));
            Bundles.Co_LoadAsset("maps/town", "Nothing", (ok, _) => failed.Add(!ok));
        }
        Assert.Empty(got);
        var now = AssetPacks.Load<PlainText>("maps/town", "Sign");
        Assert.True(play.WaitUntil(() => got.Count + failed.Count == 6));
        Assert.Equal([now, now], got);
        Assert.Equal([true, true, true, true], failed);
        Bundles.Co_LoadAsset("maps/town", "Sign", (_, asset) => got.Add(asset));
        Assert.Equal(3, got.Count);
    });

    [Fact]
    public void Unloaded_assets_are_read_again() => Fresh.Run(static () =>
    {
        Store.WriteManifest("ui", "ui/prefab");
        Store.WritePack("ui/prefab", ("Cell.object", "<node/>"), ("Word.text", "one"));
        var (cell, word) = (UILoader.LoadPrefab("Cell")!, AssetPacks.Load<PlainText>("ui/prefab", "Word")!);
        var copy = cell.Copy();
        Assert.Same(cell, UILoader.LoadPrefab("Cell"));
        UILoader.UnLoadPrefab("Cell");
        Assert.NotSame(cell, UILoader.LoadPrefab("Cell"));
        Bundles.UnloadAssetBundle("ui/prefab", true, false);
        Assert.True(word == null && copy != null);
    });

    [Fact]
    public void Replaced_built_in_packs_are_read_again() => Fresh.Run(static () =>
    {
        Store.WriteManifest("builtin", "builtin/scriptableobjects");
        void Put(string window) =>
            Store.WritePack("builtin/scriptableobjects", ("PriorityWindowConfig.data", $"<PriorityWindowConfig priorityWindows=\"{window}\"/>"));
        Put("OldWin");
        Assert.Equal(["OldWin"], PriorityWindowConfig.Get().priorityWindows);
        Put("NewWin");
        Bundles.ReInitBuiltInAsset();
        Assert.Equal(["NewWin"], PriorityWindowConfig.Get().priorityWindows);
    });
}
