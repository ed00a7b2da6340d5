using System.Diagnostics;
using SkiaSharp;

namespace Groundwork.Tests;

public class WorldTests
{
    static Camera PlaceCamera(Vector3 at, Vector3 towards)
    {
        var viewer = new TreeObject("Camera").Add<Camera>();
        viewer.At.Position = at;
        viewer.At.LookAt(towards);
        return viewer;
    }

    [Fact]
    public void Cameras_convert_world_points_to_the_screen_and_back() => Fresh.Run(static () =>
    {
        ScreenSpace.Resize(1000, 500);
        var viewer = PlaceCamera(new(3, 2, -10), new(3, 2, 0));
        viewer.FieldOfView = 90;
        Assert.Equal(new Vector3(500, 250, 10), viewer.ToScreen(new(3, 2, 0)));
        // x points right and y up. At distance 10 the upper half of the picture is 10 high.
        Assert.Equal(new Vector3(750, 375, 10), viewer.ToScreen(new(13, 7, 0)));
        Assert.True(viewer.ToView(new(3, 2, -20)).Z < 0);
        viewer.At.Angles = new(20, 130, 5);
        foreach (var point in (Vector3[])[new(4, 1, -12), new(20, 9, -18)])
        {
            var screen = viewer.ToScreen(point);
            Assert.True(Vector3.Distance(point, viewer.ToWorld(screen)) < .001f);
            var (from, along) = viewer.Ray(new(screen.X, screen.Y));
            Assert.True(Vector3.Cross(Vector3.Normalize(point - from), along).Length() < .001f);
        }
        var flat = new TreeObject("Interface").Add<Camera>(one => one.SeesInterface = true);
        Assert.Equal(new Vector3(750, 500, 0), flat.ToScreen(new(ScreenSpace.Units.X / 4, ScreenSpace.Units.Y / 2, 0)));
        Assert.Equal(viewer, Camera.Main);
        flat.Enabled = false;
        Assert.Equal(0, Camera.InterfaceMask);
    });

    [Fact]
    public void Every_model_loads_and_figures_have_their_animations() => Fresh.Run(static () =>
    {
        var failures = ModelAsset.Names.Where(name => ModelAsset.Find(name) is null).ToList();
        Assert.Empty(failures);
        foreach (var name in (string[])["Zs", "Fs", "keeper", "elder", "wolf", "boar"])
        {
            var figure = ModelAsset.Find(name)!.CreateCopy();
            foreach (var clip in (string[])["Idle_0", "Run_1", "Hurt_3", "Dead_4", "Attack_10", "Attack_11", "Prepare_200"])
                Assert.True(figure.Get<ModelPose>()!.HasClip(clip), $"{name} lacks {clip}");
            foreach (var node in (string[])["A_Name", "A_Name2", "A_Hit", "A_Stun", "A_Down", "Bip001 Prop1", "Bip001 Spine1"])
                Assert.True(figure.FindDeep(node) is not null, $"{name} lacks {node}");
        }
    });

    [Fact]
    public void Poses_move_bones_and_what_is_attached_to_them() => Fresh.Run(static () =>
    {
        var model = ModelAsset.Parse("arm", """
            <model><bone name="Arm" at="0 1 0"><ball/><bone name="Hand" at="0 0 1"><ball/></bone></bone>
              <clip name="Wave" length="2" loop="true"><turn bone="Arm" keys="0 0 0 0, .5 0 90 0"/></clip>
              <clip name="Fall" length="1"><move bone="Arm" keys="0 0 0 0, 1 0 -1 0"/></clip></model>
            """);
        var one = model.CreateCopy();
        one.At.Position = new(5, 0, 0);
        var pose = one.Get<ModelPose>()!;
        var hand = one.FindDeep("Hand")!.At;
        void At(float x, float y, float z) => Assert.True(Vector3.Distance(new(x, y, z), hand.Position) < .001f, hand.Position.ToString());
        pose.SetPose("Wave", 2.5f);
        At(6, 1, 0);
        pose.SetPose("Fall", 7);
        At(5, 0, 1);
        pose.SetPose("Wave", .5f, "Fall", 1, .5f);
        At(5 + MathF.Sqrt(.5f), .5f, MathF.Sqrt(.5f));
        pose.SetPose("Unknown", 0);
        At(5 + MathF.Sqrt(.5f), .5f, MathF.Sqrt(.5f));
    });

    [Fact]
    public void The_camera_moves_between_the_heroes_at_creation() => Fresh.Run(static () =>
    {
        var rig = Layouts.Read("RoleCamera", AssetFolder.ReadXml("scenes/createrole/RoleCamera.object.xml").ToString()).Copy();
        var viewer = rig.FindBelow<Camera>()!;
        rig.Get<AnimationStateMachine>()!.Play(MachineAsset.Hash("ToMagic"), 1);
        FrameLoop.Run(.02);
        Assert.Equal(6, viewer.At.Position.X, .01f);
        rig.Get<AnimationStateMachine>()!.Play(MachineAsset.Hash("ToWarrior"), 0);
        for (int i = 0; i < 20; i++) FrameLoop.Run(.1);
        Assert.Equal(-6, viewer.At.Position.X, .01f);

        var hero = ModelAsset.Find("Zs")!.CreateCopy();
        hero.Get<AnimationStateMachine>()!.Play(MachineAsset.Hash("Prepare_200"), 0);
        FrameLoop.Run(.02);
        Assert.Equal("Prepare_200", hero.Get<ModelPose>()!.CurrentClip);
        for (int i = 0; i < 30; i++) FrameLoop.Run(.1);
        Assert.Equal("Idle_0", hero.Get<ModelPose>()!.CurrentClip);
    });

    [Fact]
    public void Many_figures_are_drawn_with_a_few_calls() => Fresh.Run(static () =>
    {
        var viewer = PlaceCamera(new(0, 12, -30), new(0, 0, 4));
        string[] kinds = ["Zs", "Fs", "wolf", "boar", "keeper"];
        for (int i = 0; i < 150; i++)
        {
            var figure = ModelAsset.Find(kinds[i % kinds.Length])!.CreateCopy();
            figure.At.Position = new(i % 15 - 7, 0, i / 15);
            if (i % 10 == 0) figure.Get<ModelRenderer>()!.Material!.Set("_Alpha", .5f);
            if (i == 149) figure.At.Position = new(10000, -10000, 10000);
        }
        var lists = new InstanceLists();
        lists.Fill(viewer);
        Assert.Equal(149, lists.Lists.Sum(list => list.Count));
        Assert.Equal(kinds.Length, lists.Lists.Count(list => list.Pass == Pass.Solid));
        Assert.True(lists.Lists.Count <= 30, $"{lists.Lists.Count} calls");
        Assert.All(lists.Lists.SkipWhile(list => list.Pass == Pass.Solid), list => Assert.Equal(Pass.SeeThrough, list.Pass));
    });

    [Fact]
    public void Changing_a_material_affects_only_its_own_object() => Fresh.Run(static () =>
    {
        var asset = ModelAsset.Parse("thing", "<model><ball/></model>");
        ModelRenderer renderer = asset.CreateCopy().Get<ModelRenderer>()!, other = asset.CreateCopy().Get<ModelRenderer>()!;
        Assert.Same(renderer.SharedMaterial, other.SharedMaterial);
        renderer.Material!.Set("_Hit", 1f);
        Assert.Equal("thing (Instance)", renderer.SharedMaterial!.Name);
        Assert.Same(renderer.Material, renderer.SharedMaterial);
        Assert.False(other.SharedMaterial!.Has("_Hit"));
        other.Materials = [];
        var lists = new InstanceLists();
        lists.Fill(PlaceCamera(new(0, 0, -5), default));
        Assert.Equal(1, lists.Lists.Sum(list => list.Count));
        Assert.Null(renderer.CopyPose(new("XRay")));
    });

    [Fact]
    public void The_walkable_ground_matches_the_drawn_terrain() => Fresh.Run(static () =>
    {
        var scene = SceneAsset.Parse("little", """
            <scene><land middle="30 30" size="40" seed="3"><hills height="4" wave="12"/><water level="-.5"/>
              <place model="bridge" at="30 30"/><place model="house" at="20 20" level="5"/></land></scene>
            """);
        scene.Build();
        var ground = scene.Ground!;
        int mask = RenderLayers.Mask("WalkbleLayer");
        var chance = new Random(2);
        for (int i = 0; i < 300; i++)
        {
            float x = 10 + chance.NextSingle() * 40, z = 10 + chance.NextSingle() * 40;
            if (Vector2.Distance(new(x, z), new(30)) < 5) continue;
            Assert.True(RayQuery.Cast(new(x, 150, z), -Vector3.UnitY, 200, mask, out var hit));
            Assert.Equal(hit.Point.Y, ground.GetHeight(x, z), .01f);
        }
        Assert.True(float.IsNaN(ground.GetHeight(5, 30)));
        Assert.True(RayQuery.Cast(new(30, 150, 30), -Vector3.UnitY, 200, mask, out var deck));
        Assert.True(deck.Point.Y > ground.GetHeight(30, 30) + .5f);
        Assert.True(WalkMap.IsFree(new(30, 0, 30)));
        Assert.False(WalkMap.IsFree(new(20, 0, 20)));
    });

    [Fact]
    public void Without_a_window_views_list_what_they_would_show() => Fresh.Run(static () =>
    {
        var viewer = PlaceCamera(new(0, 1, -6), new(0, 1, 0));
        viewer.Target = new ViewTexture("stage", 200, 300);
        viewer.Mask = RenderLayers.Mask("UIEffect");
        foreach (var layer in (string[])["UIEffect", "Default"])
        {
            var one = ModelAsset.Find("wolf")!.CreateCopy();
            (one.Name, one.Layer) = (layer, RenderLayers.GetIndex(layer));
        }
        FrameLoop.Run(.02);
        Assert.Equal(["UIEffect"], viewer.Target!.VisibleObjects);
        Assert.NotNull(viewer.Target.Image);
    });

    [Fact]
    public void Each_figure_in_a_window_has_its_own_stage() => Fresh.Run(static () =>
    {
        var (play, sheet) = (new UITestDriver(), PointerTests.CreateCanvas());
        var views = new List<ModelView>();
        foreach (var (name, x) in ((string, float)[])[("wolf", -400), ("boar", -100), ("Zs", 200), ("keeper", 500)])
        {
            var view = Layouts.Read(name, $"<view model='{name}' size='200 300' at='{x} 0'/>").Copy(sheet.At).Get<ModelView>()!;
            views.Add(view);
        }
        play.Run(2);
        string Seen(ModelView view) => string.Join(' ', ((ViewTexture)view.Texture!).VisibleObjects);
        Assert.Equal(["wolf", "boar", "Zs", "keeper"], views.Select(Seen));
        // Also in the first frame the old figure isn't in the picture any more.
        views[1].Show("keeper");
        play.Run(1);
        Assert.Equal("keeper", Seen(views[1]));
        float before = views[0].Figure!.At.LocalAngles.Y;
        play.Drag(new Vector2(267, 375), new(60, 0));
        // The first ten pixels only begin the drag.
        Assert.Equal(27, MathF.Abs(Smoothing.AngleBetween(before, views[0].Figure!.At.LocalAngles.Y)), .01f);

        views[0].Owner.Active = false;
        Assert.Null(views[0].Texture);
        views[0].Show("boar");
        views[0].Owner.Active = true;
        Assert.DoesNotContain(Camera.All, static one => !one.SeesInterface && one.Target is null);
        ScreenSpace.Resize(667, 375);
        play.Run(2);
        Assert.Equal(("boar", 100, 150), (Seen(views[0]), views[0].Texture!.Width, views[0].Texture!.Height));
        var stages = TreeRoots.All.Count;
        foreach (var view in views) view.Owner.Destroy();
        play.Run(2);
        Assert.Equal(stages - 4, TreeRoots.All.Count);
    });

    // Two windows ask for the same map while it is being drawn. The other map can't be drawn, because its area has no size.
    [Fact]
    public void A_map_is_drawn_once_and_every_caller_gets_an_answer() => Fresh.Run(static () =>
    {
        SDL.SDL3.SDL_SetHint("SDL_VIDEO_DRIVER", "offscreen");
        using var host = new WindowHost("test", 40, 20);
        var answers = new List<Texture?>();
        void Request(string scene, float size) => Assert.True(LandMap.Request(scene, new(0, 0, size, size), answers.Add));
        void WaitFor(int count)
        {
            var patience = Stopwatch.StartNew();
            while (answers.Count < count && patience.Elapsed.TotalSeconds < 60)
            {
                Thread.Sleep(1);
                host.Frame(.016);
            }
        }
        Request("side_room", 20);
        Request("side_room", 20);
        WaitFor(2);
        Assert.True(answers is [{ } first, { } second] && first == second);
        for (int count = 3; count <= 4; count++)
        {
            Request("yard", 0);
            WaitFor(count);
            Assert.True(answers.Count == count && answers[^1] is null);
        }
    });

    static SKColor Pixel(SKImage image, int x, int y) { using var map = SKBitmap.FromImage(image); return map.GetPixel(x, y); }

    /// <summary>All tests that need a real picture share one window, because opening it takes a while.</summary>
    [Fact]
    public void The_window_draws_world_and_interface_in_one_picture() => Fresh.Run(static () =>
    {
        SDL.SDL3.SDL_SetHint("SDL_VIDEO_DRIVER", "offscreen");
        using var host = new WindowHost("test", 400, 200);
        PlaceCamera(new(0, 0, -10), default);
        new TreeObject("Air").Add<SceneLighting>(mood => (mood.SunLight, mood.SkyLight, mood.GroundLight, mood.FogNear, mood.FogFar) =
            (Tint.Black, Tint.White, Tint.White, 500, 900));
        TreeObject Cube(string colour, float z)
        {
            var one = ModelAsset.Parse("cube", $"<model><box size='2.4 2.4 1' colour='{colour}'/></model>").CreateCopy();
            one.At.Position = new(0, 0, z);
            return one;
        }
        TreeObject red = Cube("#FF0000", 2), blue = Cube("#0000FF", -2);
        var sheet = new TreeObject("Sheet");
        sheet.Add<UIRect>().Stretch();
        sheet.Add<Canvas>();
        var patch = new TreeObject("Patch", sheet.At);
        patch.Add<UIRect>();
        patch.Add<Picture>().Colour = Tint.Parse("#00FF00");
        patch.At.Rect!.SizeDelta = new(200, 200);
        patch.At.Rect.Anchored = new(-500, 0);
        // The two cubes pass each other. The nearer one must always cover the other, whatever state the interface has left on the graphics card.
        for (int frame = 0; frame <= 20; frame++)
        {
            red.At.Position = new(0, 0, 2 - frame * .2f);
            blue.At.Position = new(0, 0, -2 + frame * .2f);
            host.Frame(.016);
            if (frame == 10) continue;
            using var picture = host.Capture();
            var seen = Pixel(picture, 200, 100);
            Assert.True(frame < 10 ? seen.Blue > 200 && seen.Red < 60 : seen.Red > 200 && seen.Blue < 60, $"frame {frame}: {seen}");
            Assert.True(Pixel(picture, 50, 100) is { Green: > 240, Red: < 20 }, "the interface is missing");
        }

        // The blue cube is partly behind the other now. With an x-ray colour it shows through a wall and a giant, not through a cube of its size.
        blue.FindBelow<ModelRenderer>(true)!.Material!.Set("_XRayColor", Tint.Parse("#00FF00"));
        blue.At.Position += new Vector3(2, 0, 0);
        static int GetGreen(SKImage picture, float x) => Pixel(picture, (int)Camera.All[0].ToScreen(new(x, 0, 1.5f)).X, 100).Green;
        host.Frame(.016);
        using (var picture = host.Capture()) Assert.True(GetGreen(picture, 1.2f) < 30 && GetGreen(picture, 3) < 30, "it isn't behind a wall");
        var wall = new TreeObject("Wall");
        wall.Add<Scenery>().SetMesh(ModelAsset.Parse("wall", "<model><box size='6 3 1' colour='#FF0000'/></model>").Mesh, null, SceneryKind.Solid);
        wall.At.Position = new(0, 0, -5);
        host.Frame(.016);
        using (var picture = host.Capture())
            Assert.True(GetGreen(picture, 1.2f) < 30 && GetGreen(picture, 3) > 60, $"{GetGreen(picture, 1.2f)} {GetGreen(picture, 3)}");
        wall.DestroyNow();
        red.At.Scale = new(3);
        host.Frame(.016);
        using (var picture = host.Capture()) Assert.True(GetGreen(picture, 3) > 60, "it can't be seen behind a giant");
        red.At.Scale = Vector3.One;
        blue.FindBelow<ModelRenderer>(true)!.Material!.Set("_XRayColor", Tint.Clear);

        // A second camera draws into a picture of the interface.
        var stage = PlaceCamera(new(100, 0, -4), new(100, 0, 0));
        stage.Target = new ViewTexture("stage", 64, 64);
        (stage.Background, stage.Near) = (Tint.Clear, .1f);
        ModelAsset.Parse("ball", "<model><ball colour='#FF00FF' glow='1'/></model>").CreateCopy().At.Position = new(100, 0, 0);
        host.Frame(.016);
        patch.DestroyNow();
        var view = new TreeObject("View", sheet.At);
        view.Add<UIRect>();
        view.Add<TexturePicture>().Texture = stage.Target;
        view.At.Rect!.SizeDelta = new(400, 400);
        view.At.Rect.Anchored = new(-400, 0);
        host.Frame(.016);
        using (var picture = host.Capture())
        {
            Assert.True(Pixel(picture, 80, 100) is { Red: > 200, Green: < 60, Blue: > 200 }, $"the view is missing: {Pixel(picture, 80, 100)}");
            Assert.True(Pixel(picture, 30, 50) is { Red: < 255 }, "the view's ground covers the world");
        }
        // A texture that repeats eight times still does so after the interface has used the graphics card.
        foreach (var one in (TreeObject[])[red, blue]) one.DestroyNow();
        using var halves = SKSurface.Create(new SKImageInfo(16, 16));
        halves.Canvas.Clear(SKColors.Black);
        halves.Canvas.DrawRect(0, 0, 8, 16, new() { Color = SKColors.White });
        var floor = ModelAsset.Parse("floor", "<model><box size='8 8 1' tile='1' glow='1'/></model>").CreateCopy();
        floor.Get<ModelRenderer>()!.Material!.Set("_MainTex", new Texture("halves", halves.Snapshot()));
        for (int i = 0; i < 2; i++) host.Frame(.016);
        using (var picture = host.Capture())
        {
            int edges = 0, left = (int)Camera.All[0].ToScreen(new(-4, 0, -.5f)).X, right = (int)Camera.All[0].ToScreen(new(4, 0, -.5f)).X;
            for (int x = left + 3; x < right - 3; x++) if (Pixel(picture, x, 60).Red > 127 != Pixel(picture, x - 1, 60).Red > 127) edges++;
            Assert.Equal(15, edges);
        }
        // A shadow also falls on a model on which the figure stands.
        floor.DestroyNow();
        Camera.All[0].At.Position = new(0, 8, -8);
        Camera.All[0].At.LookAt(default);
        ModelAsset.Parse("platform", "<model><box size='12 1 6' at='0 -.5 0' colour='#FFFFFF'/></model>").CreateCopy();
        ModelAsset.Parse("post", "<model><box size='1 2 1' at='0 1 0'/></model>").CreateCopy().FindBelow<ModelRenderer>(true)!.CastsShadow = true;
        host.Frame(.016);
        using (var picture = host.Capture())
        {
            int GetBrightness(float x) => Pixel(picture, (int)Camera.All[0].ToScreen(new(x, 0, 0)).X, 100).Red;
            Assert.True(GetBrightness(-.8f) < GetBrightness(.8f) - 30, $"{GetBrightness(-.8f)} {GetBrightness(.8f)}");
        }
        host.Size = (640, 360);
        host.Frame(.016);
        Assert.Equal((640, 360), (ScreenSpace.Width, ScreenSpace.Height));
    });
}
