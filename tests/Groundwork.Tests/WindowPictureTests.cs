using SkiaSharp;

namespace Groundwork.Tests;

public class WindowPictureTests
{
    /// <summary>Windows are tested by drawing them into a bitmap, so a bitmap must show the same as a real window.</summary>
    [Fact]
    public void A_window_shows_what_a_bitmap_shows() => Fresh.Run(static () =>
    {
        SDL.SDL3.SDL_SetHint("SDL_VIDEO_DRIVER", "offscreen");
        using var window = new WindowHost(width: 600, height: 340);
        var sheet = new TreeObject("Canvas").Add<Canvas>();
        T Put<T>(Transform on, float x, float y, float width, float height, Action<T> fill) where T : Drawable =>
            new TreeObject("Part", on).Add<T>(one =>
        {
            (one.Rect.SizeDelta, one.Rect.Anchored) = (new(width, height), new(x, y));
            fill(one);
        });
        Put<Picture>(sheet.At, 0, 0, 1400, 800, one => one.Colour = new(.2f, .4f, .3f));
        var panel = Put<Picture>(sheet.At, -200, 0, 500, 500, one => (one.Sprite, one.Kind) = (Sprites.Find("panel"), PictureKind.Sliced));
        panel.Owner.Add<ClipBox>();
        Put<Label>(panel.At, 0, 100, 400, 200,
            one => (one.Text, one.Size) = ("Knapsack <size=40>背包</size>\nSell <color=#d9b26a>surplus</color>", 28)).Owner.Add<OutlinePass>();
        Put<Picture>(panel.At, 200, -100, 200, 70,
            one => (one.Sprite, one.Kind, one.Material) = (Sprites.Find("gold-button"), PictureKind.Sliced, new Material("SpriteGray")));
        Put<Picture>(panel.At, -150, -100, 24, 24, one => one.Sprite = Sprites.Find("close"));
        var shape = Put<Picture>(sheet.At, 250, 100, 200, 200,
            one => (one.Kind, one.FillWay, one.Fill) = (PictureKind.Filled, FillDirection.Round, .6f));
        shape.Owner.Add<StencilBox>();
        Put<Picture>(shape.At, 0, 0, 100, 300, one => one.Colour = new(.9f, .3f, .2f, .5f));
        var soft = new Material("Default");
        soft.Set("_LeftBottom", new Vector4(150, -300, 0, 0));
        soft.Set("_RightTop", new Vector4(450, -50, 0, 0));
        soft.Set("_SmoothRect", new Vector4(60, 30, 0, 0));
        Put<Picture>(sheet.At, 300, -200, 300, 300, one => (one.Sprite, one.Material) = (Sprites.Find("cell-lit@purple"), soft));

        for (int i = 0; i < 3; i++) window.Frame(1 / 60.0);
        using var shown = SKBitmap.FromImage(window.Capture());
        using var drawn = new HeadlessHost(600, 340).DrawInterface();
        int other = 0;
        for (int y = 0; y < shown.Height; y++)
            for (int x = 0; x < shown.Width; x++)
            {
                var (a, b) = (shown.GetPixel(x, y), drawn.Bitmap.GetPixel(x, y));
                if (Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue) > 24) other++;
            }
        if (Environment.GetEnvironmentVariable("KEEP") is { } keep) { drawn.Save(keep + "/drawn.png"); window.SavePicture(keep + "/shown.png"); }
        Assert.InRange(other, 0, 200);
    });

    /// <summary>Models turn and dance in windows. A handle at the side or a jump must not end at the edge of the picture.</summary>
    [Fact]
    public void Models_in_windows_are_never_cut_off() => Fresh.Run(static () =>
    {
        const int width = 180, height = 240, gap = 20;
        SDL.SDL3.SDL_SetHint("SDL_VIDEO_DRIVER", "offscreen");
        using var window = new WindowHost();
        var sheet = new TreeObject("Canvas").Add<Canvas>();
        string[] names = ["treasure_201", "treasure_kettle", "pet_wick", "deep_carp", "inn_porter", "mage"];
        var views = Array.ConvertAll(names, name => new TreeObject(name, sheet.At).Add<ModelView>(one =>
        {
            (one.Rect.AnchorMin, one.Rect.AnchorMax, one.Rect.Pivot) = (default, default, default);
            (one.Rect.SizeDelta, one.Rect.Anchored) = (new(width, height), new(gap + Array.IndexOf(names, name) * (width + gap), gap));
            (one.Model, one.AlignsToFloor) = (name, true);
        }));
        foreach (var view in views) if (view.Figure!.FindBelow<AnimationStateMachine>(true) is { } machine) machine.Enabled = false;
        var cut = new HashSet<string>();
        for (int step = 0; step < 8; step++)
        {
            foreach (var figure in views.Select(static view => view.Figure!))
            {
                figure.At.LocalAngles += new Vector3(0, 45, 0);
                figure.FindBelow<ModelPose>(true)?.SetPose(step % 2 == 0 ? "Idle_0" : "Dance", step / 8.0);
            }
            window.Frame(1 / 60.0);
            using var shown = SKBitmap.FromImage(window.Capture());
            bool IsDrawn(int x, int y) => shown.GetPixel(x, shown.Height - 1 - y) is var pixel && pixel.Red + pixel.Green + pixel.Blue > 40;
            for (int i = 0; i < names.Length; i++)
            {
                int left = gap + i * (width + gap);
                if (Enumerable.Range(left, width).Any(x => IsDrawn(x, gap) || IsDrawn(x, gap + height - 1))
                    || Enumerable.Range(gap, height).Any(y => IsDrawn(left, y) || IsDrawn(left + width - 1, y))) cut.Add(names[i]);
            }
        }
        Assert.Empty(cut);
    });

    /// <summary>
    /// The garbage collector runs on a thread of its own. If it freed an image of the graphics card there, the card's data would be corrupted and
    /// the program would end without a message.
    /// </summary>
    [Fact]
    public void Pictures_of_the_graphics_card_are_never_left_to_the_collector() => Fresh.Run(static () =>
    {
        SDL.SDL3.SDL_SetHint("SDL_VIDEO_DRIVER", "offscreen");
        using var window = new WindowHost(width: 300, height: 200);
        var sheet = new TreeObject("Canvas").Add<Canvas>();
        var picture = new TreeObject("Part", sheet.At).Add<TexturePicture>(static one => one.Rect.SizeDelta = new(200, 200));
        var copy = new ScreenCopy();
        var viewer = new TreeObject("Viewer").Add<Camera>();
        List<SKImage> shown = [];
        for (int i = 0; i < 20; i++)
        {
            var view = new ViewTexture("view", 40, 40);
            (viewer.Target, picture.Texture) = (view, view);
            window.Frame(1 / 60.0);
            shown.Add(view.Image!);
            picture.Texture = copy;
            copy.Capture(blur: i % 2);
            window.Frame(1 / 60.0);
            shown.Add(copy.Image!);
            view.Release();
        }
        viewer.Target = null;
        copy.Clear();
        window.Frame(1 / 60.0);
        Assert.All(shown, static image => Assert.Equal(0, image.Handle));
    });

    /// <summary>A window that is closed in the frame in which it opens leaves the image behind it without a user.</summary>
    [Fact]
    public void Forgotten_pictures_of_the_graphics_card_are_given_back_in_a_frame() => Fresh.Run(static () =>
    {
        SDL.SDL3.SDL_SetHint("SDL_VIDEO_DRIVER", "offscreen");
        using var window = new WindowHost(width: 300, height: 200);
        var viewer = new TreeObject("Viewer").Add<Camera>();
        var images = CreateUnusedImages(window, viewer);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        Assert.All(images, static one => Assert.True(one.TryGetTarget(out var image) && image.Handle != 0));
        window.Frame(1 / 60.0);
        window.Frame(1 / 60.0);
        Assert.All(images, static one => Assert.True(!one.TryGetTarget(out var image) || image.Handle == 0));
    });

    [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
    static WeakReference<SKImage>[] CreateUnusedImages(WindowHost window, Camera viewer)
    {
        var (view, copy) = (new ViewTexture("view", 40, 40), new ScreenCopy());
        viewer.Target = view;
        window.Frame(1 / 60.0);
        copy.Capture(blur: 1);
        viewer.Target = null;
        return [new(view.Image!, trackResurrection: true), new(copy.Image!, trackResurrection: true)];
    }
}
