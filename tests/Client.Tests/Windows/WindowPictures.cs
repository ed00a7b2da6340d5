using System.Diagnostics;
using SkiaSharp;
using Vexal.UI;

namespace Client.Tests;

/// <summary>Draws windows as a player sees them: with a hero in the practice world, with their data and figures.</summary>
static class WindowPictures
{
    /// <summary>Draws each named window, or every window and all layout parts, and reports what a player could not read.</summary>
    public static void DrawAll(string folder, string[] names, (int Width, int Height)? size, bool longest)
    {
        Directory.CreateDirectory(folder);
        var effects = Directory.CreateDirectory(Path.Combine(folder, "effects")).FullName;
        var watch = Stopwatch.StartNew();
        using var window = new WindowHost { SkipsDrawing = true };
        using var stage = new WindowStage(longest);
        if (size is { } told) window.Size = told;
        Clear();
        using (var sheets = new ContactSheets(folder))
            foreach (var name in names.Length > 0 ? names : [.. WindowStage.All, "Sampler"])
            {
                // On a slow machine a map may not load in time. The window is then drawn where the hero is.
                try { stage.TravelFor(name); }
                catch (Xunit.Sdk.XunitException failure) { Console.WriteLine($"{name}: {failure.Message}"); }
                using var complaints = new Complaints();
                var bare = WindowStage.All.Contains(name) ? null : ShowPart(name);
                if (bare is null && stage.Show(name) is { } why)
                {
                    Console.WriteLine($"{name}: {why}; drawn from its layout");
                    bare = ShowPart(name);
                }
                WindowStage.HideMessages(name);
                // Drawing is slow, so two frames are drawn, which is enough for figures and their pictures.
                window.SkipsDrawing = false;
                stage.Player.Play.Run(2);
                using var picture = SKBitmap.FromImage(window.Capture());
                var file = Path.Combine(folder, name + ".png");
                window.SavePicture(file);
                if (WindowShow.Of(name, stage.Player).HasNothingToRead) File.Move(file, Path.Combine(effects, name + ".png"), true);
                sheets.Add(name, picture);
                var place = bare?.At ?? WindowCenter.Instance.Get(name).IfAlive()?.At;
                foreach (var fault in (place is null ? [] : Sight.FindFaults(place)).Concat(complaints.ToArray()))
                    Console.WriteLine($"{name}: {fault}");
                window.SkipsDrawing = true;
                if (bare is null) stage.Close(name); else bare.DestroyNow();
                Clear();
            }
        Console.WriteLine($"Pictures in {Path.GetFullPath(folder)}, {watch.Elapsed.TotalSeconds:0} s");

        // Windows use the last drawn screen as their background, so it is cleared first.
        void Clear()
        {
            window.SkipsDrawing = false;
            stage.Player.Play.Run();
            window.SkipsDrawing = true;
        }
    }

    /// <summary>Places a layout part or a cell on a plain background, because the window center can't open these.</summary>
    static TreeObject ShowPart(string name)
    {
        var screen = new TreeObject("Screen");
        screen.Add<UIRect>().SizeDelta = ScreenSpace.Units;
        screen.Add<Canvas>().Order = 1000;
        screen.Add<Picture>().Colour = Theme.Colour("steel");
        Layouts.Copy(name, screen.At);
        return screen;
    }
}
