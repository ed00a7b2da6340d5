namespace Client.Tests.Assets;

public class BundleTests
{
    static AssetBundleUtility Bundles => AssetBundleUtility.Instance;

    [Fact]
    public void APackOpensWithAllThatItNeeds() => Fresh.Run(static () =>
    {
        Store.Manifest("maps", "maps/town maps/trees maps/town maps/lost", "maps/trees maps/town");
        Store.Pack("maps/town", ("Sign.text", "Willow Ford"));
        Store.Pack("maps/trees", ("Pine.text", "green"));
        Assert.Equal("Willow Ford", Packs.Load<PlainText>("Maps/Town", "Sign")!.Text);
        Assert.True(Bundles.JudgeExistAssetBundle("maps/trees"));
        Assert.False(Bundles.JudgeExistAssetBundle("maps/lost"));
        Assert.Null(Packs.Load<PlainText>("maps/town", "sign"));
        Assert.Null(Packs.Load<PlainText>("maps/unlisted", "Sign"));
        Bundles.UnloadAssetBundle("maps/town", true, includeDependenice: true);
        Assert.False(Bundles.JudgeExistAssetBundle("maps/town") || Bundles.JudgeExistAssetBundle("maps/trees"));
    });

    [Fact]
    public void AllWhoWaitForAnAssetGetTheSame() => Fresh.Run(static () =>
    {
        Store.Manifest("maps", "maps/town", "maps/lost");
        Store.Pack("maps/town", ("Sign.text", "Willow Ford"));
        var play = new Stepper();
        var got = new List<LiveObject?>();
        var failed = new List<bool>();
        for (int i = 0; i < 2; i++)
        {
            Bundles.Co_LoadAsset("maps/town", "Sign", (_, asset) => got.Add(asset));
            Bundles.Co_LoadAsset("maps/lost", "Sign", (ok, _) => failed.Add(!ok));
            Bundles.Co_LoadAsset("maps/town", "Nothing", (ok, _) => failed.Add(!ok));
        }
        Assert.Empty(got);
        var now = Packs.Load<PlainText>("maps/town", "Sign");
        Assert.True(play.WaitUntil(() => got.Count + failed.Count == 6));
        Assert.Equal([now, now], got);
        Assert.Equal([true, true, true, true], failed);
        Bundles.Co_LoadAsset("maps/town", "Sign", (_, asset) => got.Add(asset));
        Assert.Equal(3, got.Count);
    });

    [Fact]
    public void WhatWasUnloadedIsReadAnew() => Fresh.Run(static () =>
    {
        Store.Manifest("ui", "ui/prefab");
        Store.Pack("ui/prefab", ("Cell.object", "<node/>"), ("Word.text", "one"));
        var (cell, word) = (UILoader.LoadPrefab("Cell")!, Packs.Load<PlainText>("ui/prefab", "Word")!);
        var copy = cell.Copy();
        Assert.Same(cell, UILoader.LoadPrefab("Cell"));
        UILoader.UnLoadPrefab("Cell");
        Assert.NotSame(cell, UILoader.LoadPrefab("Cell"));
        Bundles.UnloadAssetBundle("ui/prefab", true, false);
        Assert.True(word == null && copy != null);
    });

    [Fact]
    public void ReplacedBuiltInPacksAreReadAnew() => Fresh.Run(static () =>
    {
        Store.Manifest("builtin", "builtin/scriptableobjects");
        void Put(string window) => Store.Pack("builtin/scriptableobjects", ("PriorityWindowConfig.data", $"<PriorityWindowConfig priorityWindows=\"{window}\"/>"));
        Put("OldWin");
        Assert.Equal(["OldWin"], PriorityWindowConfig.Get().priorityWindows);
        Put("NewWin");
        Bundles.ReInitBuiltInAsset();
        Assert.Equal(["NewWin"], PriorityWindowConfig.Get().priorityWindows);
    });
}
