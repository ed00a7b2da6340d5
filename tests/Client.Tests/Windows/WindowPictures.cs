using System.Diagnostics;
using SkiaSharp;
using Vexal.UI;

namespace Client.Tests;

/// <summary>Draws windows as a player sees them: a hero stands in the practice world, and each opens before him with its data and figures.</summary>
static class WindowPictures
{
    /// <summary>Writes a picture for each name, or for every window and the sampler of parts; says what a player could not read.</summary>
    public static void DrawAll(string folder, string[] names, (int Width, int Height)? size)
    {
        Directory.CreateDirectory(folder);
        var watch = Stopwatch.StartNew();
        using var window = new WindowHost { SkipsDrawing = true };
        using var stage = new WindowStage();
        if (size is { } told) window.Size = told;
        Clear();
        using (var sheets = new ContactSheets(folder))
            foreach (var name in names.Length > 0 ? names : [.. WindowStage.All, "Sampler"])
            {
                using var complaints = new Complaints();
                var bare = WindowStage.All.Contains(name) ? null : Bare(name);
                if (bare is null && stage.Show(name) is { } why)
                {
                    Console.WriteLine($"{name}: {why}; drawn from its layout");
                    bare = Bare(name);
                }
                // Drawing is what takes time: two frames for figures and their picture are enough.
                window.SkipsDrawing = false;
                stage.Player.Play.Run(2);
                using var picture = SKBitmap.FromImage(window.Capture());
                window.SavePicture(Path.Combine(folder, name + ".png"));
                sheets.Add(name, picture);
                var place = bare?.At ?? WindowCenter.Instance.Get(name).Live()?.At;
                foreach (var fault in (place is null ? [] : Sight.Faults(place)).Concat(complaints.ToArray())) Console.WriteLine($"{name}: {fault}");
                window.SkipsDrawing = true;
                if (bare is null) stage.Close(name); else bare.DestroyNow();
                Clear();
            }
        Console.WriteLine($"Pictures in {Path.GetFullPath(folder)}, {watch.Elapsed.TotalSeconds:0} s");

        // Windows take what the screen showed last as the ground behind them.
        void Clear()
        {
            window.SkipsDrawing = false;
            stage.Player.Play.Run();
            window.SkipsDrawing = true;
        }
    }

    /// <summary>A part or a cell, which no window center opens, on a plain ground.</summary>
    static TreeObject Bare(string name)
    {
        var screen = new TreeObject("Screen");
        screen.Add<Box>().SizeDelta = ScreenSpace.Units;
        screen.Add<Sheet>().Order = 1000;
        screen.Add<Picture>().Colour = Look.Colour("steel");
        Layouts.Copy(name, screen.At);
        return screen;
    }
}
