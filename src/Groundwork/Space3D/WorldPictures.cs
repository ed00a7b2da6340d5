namespace Groundwork;

/// <summary>Creates images of all scenes and models, to check how they look.</summary>
public static class WorldPictures
{
    const int ModelsPerImage = 7;

    /// <summary>Returns the number of images, or 0 if there is no OpenGL.</summary>
    /// <param name="only">Names of the scenes and models to draw; empty for all.</param>
    public static int DrawAll(string folder, params string[] only)
    {
        Directory.CreateDirectory(folder);
        DrawSettings.HighQuality = true;
        try
        {
            using var host = new WindowHost();
            int drawn = 0;
            foreach (var file in AssetFolder.FindFiles("scenes", ".xml"))
            {
                var name = Path.GetFileNameWithoutExtension(file);
                if (only.Length > 0 && !only.Contains(name)) continue;
                var scene = SceneAsset.Parse(name, AssetFolder.ReadXml(file).ToString());
                // Scenes for fights contain a disabled camera, because the game uses its own there.
                if (scene.Build().Select(one => one.FindBelow<Camera>(true)).FirstOrDefault(one => one is not null) is { } camera)
                {
                    camera.Owner.Active = true;
                    SaveImage(host, Path.Combine(folder, $"scene-{name}.png"));
                    drawn++;
                }
                TreeRoots.Clear();
                host.Frame(.1);
            }
            foreach (var models in ModelAsset.Names.Where(name => (only.Length == 0 || only.Contains(name))
                && ModelAsset.Find(name) is { Mesh.Indexes.Length: > 0 }).Chunk(ModelsPerImage))
            {
                DrawRow(models);
                SaveImage(host, Path.Combine(folder, $"models-{++drawn:00}.png"));
                TreeRoots.Clear();
            }
            return drawn;
        }
        catch (InvalidOperationException failure) { LogBook.Error("No pictures of the world: {0}", failure.Message); return 0; }
    }

    static void SaveImage(WindowHost host, string path)
    {
        for (int i = 0; i < 3; i++) host.Frame(.05);
        host.SavePicture(path);
    }

    /// <summary>Draws several models side by side at the same size, with their names.</summary>
    static void DrawRow(string[] names)
    {
        var camera = new TreeObject("Camera").Add<Camera>();
        (camera.FieldOfView, camera.At.Position) = (20, new(0, 1.3f, -12.5f));
        camera.At.LookAt(new(0, .78f, 0));
        new TreeObject("Air").Add<SceneLighting>();
        for (int i = 0; i < names.Length; i++)
        {
            var asset = ModelAsset.Find(names[i])!;
            var one = asset.CreateCopy();
            float size = .78f / asset.Mesh.Radius, x = (i - (names.Length - 1) / 2f) * 1.1f;
            (one.At.Scale, one.At.Angles) = (new(size), new(0, 205, 0));
            one.At.Position = new Vector3(x, .9f, 0) - one.At.ToWorld(asset.Mesh.Centre);
            one.Get<ModelPose>()?.SetPose("Idle_0", 0);
            var label = new TreeObject("Name").Add<WorldLabel>();
            (label.Text, label.Height, label.At.Position) = (names[i], .12f, new(x, -.25f, 0));
        }
    }
}
