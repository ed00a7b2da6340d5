using SkiaSharp;

namespace Groundwork.Tests;

public class SampleRecord : DataAsset { int m_Count; List<SampleRow> rows; public (int, string) All => (m_Count, rows[1].name); }

public class PackTests
{
    /// <summary>Writes a small set of readable assets into a folder and returns its path.</summary>
    static string Assets(string root)
    {
        void Put(string file, string text) { Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(root, file))!); File.WriteAllText(Path.Combine(root, file), text); }
        Put("ui/look/colours.txt", "paper #fff\nsteel #123\njadeLo #123\nbronze #123\npurple #123\nskyLo #123\ngreen #123\n");
        Put("ui/SampleWindow.xml", "<node><text bind=\"m_Title\">Here</text></node>");
        Put("data/config/many.xml",
            "<assets><SampleRecord asset=\"One\" count=\"4\"><rows><item name=\"a\"/><item name=\"b\"/></rows></SampleRecord></assets>");
        Put("config/Icon.txt", "\n\n\nkey\tmarks\tFar\nother\tmarks\ta\n");
        Put("config/Icon/More.txt", "third\tmarks\tb\n");
        Put("packs.txt", "ui/window ui/**\nconfig/data data/config/**\nmixed mixed/*\nnamed sprite ui/sprite/{2} {3} config/Icon.txt\n");
        using var surface = SKSurface.Create(new SKImageInfo(8, 4));
        using var image = surface.Snapshot().Encode(SKEncodedImageFormat.Png, 100);
        Directory.CreateDirectory(Path.Combine(root, "mixed"));
        foreach (var file in (string[])["a.texture.png", "a.sprite.png"]) File.WriteAllBytes(Path.Combine(root, "mixed", file), image.ToArray());
        StoreRoots.Assets = root;
        return root;
    }

    [Fact]
    public void A_damaged_file_costs_what_is_in_it() => Fresh.Run(static () =>
    {
        ClassNames.Add(typeof(SampleRecord).Assembly);
        var root = Assets(Path.Combine(StoreRoots.Persistent, "assets"));
        foreach (var file in (string[])["data/config/a-bad-one.xml", "ui/look/styles.xml", "ui/look/skins.xml"])
            File.WriteAllText(Path.Combine(root, file), "<assets><SampleRe");
        Assert.Equal((4, "b"), PackStore.Open(Path.Combine(root, "config/data"))!.Load<SampleRecord>("One")!.All);
        Assert.Null(Theme.FindStyle("title"));
        Assert.Empty(Skins.Names);
    });

    /// <summary>
    /// The assets must be the same whether they are read from the readable files or from the packs that the packer has made of them.
    /// </summary>
    [Fact]
    public void Packs_give_the_same_from_readable_files_and_when_packed() => Fresh.Run(static () =>
    {
        ClassNames.Add(typeof(SampleRecord).Assembly);
        var source = Assets(Path.Combine(StoreRoots.Persistent, "assets"));
        var packed = Path.Combine(StoreRoots.Persistent, "packed");
        Packer.WriteAll(packed);
        var listed = SafeFiles.SplitLines(File.ReadAllText(Path.Combine(packed, "AssetsVersion.txt"))).Select(line => line.Split('\t')[0]).ToArray();
        Assert.Contains("ui/window", listed);
        Assert.Equal("config/Icon.txt", listed.Single(static file => file.StartsWith("config/Icon")));
        foreach (var root in (string[])[source, packed])
        {
            var manifest = PackStore.Open(Path.Combine(root, "ui_assetbundle"))!.Load<PackManifest>("AssetBundleManifest")!;
            Assert.Equal(["ui/sprite/marks", "ui/window"], manifest.Packs);
            Assert.Equal(["key", "other", "third"], TableText.ReadLines(Path.Combine(root, "config/Icon.txt")).Skip(3)
                .Select(static line => line.Split('\t')[0]));
            var record = PackStore.Open(Path.Combine(root, "config/data"))!.Load<SampleRecord>("One")!;
            Assert.Equal((4, "b"), record.All);
            var window = PackStore.Open(Path.Combine(root, "ui/window"))!.Load<TreeObject>("SampleWindow")!;
            Assert.Equal("Here", window.Get<SampleWindow>()!.Title.Text);
            var marks = PackStore.Open(Path.Combine(root, "ui/sprite/marks"))!;
            Assert.NotNull(marks.Load<Sprite>("Far"));
            Assert.Null(marks.Load<Sprite>("Nowhere"));
            var mixed = PackStore.Open(Path.Combine(root, "mixed"))!;
            Assert.IsType<Sprite>(mixed.Load("a", typeof(Sprite)));
            Assert.IsType<Texture>(mixed.Load("a", typeof(Texture)));

            mixed.Unload(withObjects: true);
            record = PackStore.Open(Path.Combine(root, "config/data"))!.Load<SampleRecord>("One")!;
            PackStore.Open(Path.Combine(root, "config/data"))!.Unload(withObjects: true);
            Assert.True(record == null);
        }
    });

    [Fact]
    public void A_pack_asked_for_at_once_while_it_opens_in_the_background_is_one_pack() => Fresh.Run(static () =>
    {
        Assets(Path.Combine(StoreRoots.Persistent, "assets"));
        var packed = Path.Combine(StoreRoots.Persistent, "packed");
        Packer.WriteAll(packed);
        var path = Path.Combine(packed, "mixed");
        var work = PackStore.OpenAsync(path);
        Assert.False(work.Done);
        var now = PackStore.Open(path)!;
        Assert.NotNull(now.Load<Sprite>("a"));
        for (int i = 0; i < 10_000 && !work.Done; i++) { Thread.Sleep(2); FrameLoop.Run(.016); }
        Assert.Same(now, work.Result);
        Assert.Single(PackStore.All);

        var lost = PackStore.OpenAsync(path + "/no");
        for (int i = 0; i < 10_000 && !lost.Done; i++) { Thread.Sleep(2); FrameLoop.Run(.016); }
        Assert.True(lost.Done && lost.Result is null);
    });

    [Fact]
    public void Scenes_replace_each_other_or_lie_on_top() => Fresh.Run(static () =>
    {
        var root = Assets(Path.Combine(StoreRoots.Persistent, "assets"));
        Directory.CreateDirectory(Path.Combine(root, "scenes"));
        File.WriteAllText(Path.Combine(root, "scenes/Yard.xml"),
            "<scene><thing name=\"Well\" position=\"1 2 3\"/><land size=\"20\"><place model=\"nowhere\"/><scatter model=\"nothing\"/></land></scene>");
        File.WriteAllText(Path.Combine(root, "scenes/Night.xml"), "<scene><thing name=\"Moon\"/></scene>");
        var hero = new TreeObject("Hero");
        hero.KeepBetweenScenes();
        var old = new TreeObject("Old");

        RunUntilDone(SceneStore.Open("Yard"));
        Assert.True(old == null && hero != null);
        Assert.Equal(new(1, 2, 3), TreeRoots.Find("Well")!.At.Position);
        RunUntilDone(SceneStore.Open("Night", isAdditional: true));
        Assert.Equal(["Hero", "Well", "Mood", "Land", "Moon"], TreeRoots.All.Select(one => one.Name));
        RunUntilDone(SceneStore.Remove("Night"));
        Assert.Equal("Yard", SceneStore.Current);
        Assert.True(RunUntilDone(SceneStore.Open("Nowhere")).Failed);
        SceneStore.OpenEmpty();
        Assert.Equal(["Hero"], TreeRoots.All.Select(one => one.Name));

        static SceneWork RunUntilDone(SceneWork work)
        {
            for (int i = 0; i < 20_000 && !work.Done; i++) { FrameLoop.Run(.016); Thread.Sleep(1); }
            Assert.True(work.Done);
            return work;
        }
    });
}
