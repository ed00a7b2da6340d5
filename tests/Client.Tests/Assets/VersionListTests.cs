namespace Client.Tests.Assets;

public class VersionListTests
{
    static string Line(string key, string ending, string text, string? digest = null) =>
        $"{key}\t{ending}\t{text.Length}\t{digest ?? SafeFiles.Md5OfText(text).ToUpperInvariant()}";

    [Theory]
    [InlineData("code/a.dll", ".dll", AssetVersion.AssetCategory.Dll, "a")]
    [InlineData("maps/map000_xsdt", "", AssetVersion.AssetCategory.Scene, "map000_xsdt")]
    [InlineData("config/PriorBundle.txt", ".txt", AssetVersion.AssetCategory.Config, "PriorBundle")]
    [InlineData("ui_assetbundle", "", AssetVersion.AssetCategory.Other, "ui_assetbundle")]
    public void The_asset_category_follows_from_the_path(string key, string ending, AssetVersion.AssetCategory category, string name) =>
        Assert.Equal((category, name),
            (new AssetVersion($"{key}\t{ending}\t1\tx") is var version ? version.GetAssetCategory() : default, version.fileName));

    [Theory]
    [InlineData(".\t\t1\tx")]
    [InlineData("ui/./..\t\t1\tx")]
    [InlineData("ui/a\t\t1\t")]
    public void A_line_without_a_valid_file_is_refused(string line) => Assert.Throws<FormatException>(() => new AssetVersion(line));

    [Fact]
    public void The_check_finds_missing_and_changed_files() => Fresh.Run(static () =>
    {
        PriorBundleConfig.Init(true);
        VersionConfig.Get().partAssetPackage = true;
        Store.WriteFile("config/Good.txt", "good");
        Store.WriteFile("config/Changed.txt", "here");
        Store.WriteFile("maps/town", "pack");
        Store.WriteFile("maps/town.manifest", "town");
        var list = AssetVersionUtility.UpdateAssetVersions(string.Join("\r\n",
        [
            Line("config/Good.txt", ".txt", "good"), Line("config/Changed.txt", ".txt", "gone"),
            Line("maps/town", "", "pack", "a pack counts as its manifest does"), Line("maps/town.manifest", ".manifest", "town"),
            Line("maps/wood", "", "pack"), Line("../settings.json", ".json", "x"), Line("/etc/passwd", "", "x"), "half a line", "",
        ]));
        Assert.Equal(["config/Good.txt", "config/Changed.txt", "maps/town", "maps/town.manifest", "maps/wood"], list.Keys);
        AssetVersionUtility.BeginCheckAssets();
        Assert.True(SpinWait.SpinUntil(() => AssetVersionUtility.checkAssetCompleted, 5000));
        Assert.Equal(["config/Good.txt", "maps/town", "maps/town.manifest"],
            list.Values.Where(one => one.localValid).Select(one => one.relativePath));
        Assert.True(list["config/Changed.txt"].IsPriorAsset());
        Assert.False(list["maps/wood"].IsPriorAsset());
        Assert.False(list["maps/town"].CheckLocalFileValid(completeFile: true));
        Assert.StartsWith(StoreRoots.Persistent, AssetVersionUtility.GetAssetFilePath("maps/wood"));
        Assert.StartsWith(StoreRoots.Streaming, AssetVersionUtility.GetAssetFilePath("maps/unlisted"));
    });
}
