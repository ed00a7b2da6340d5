using SkiaSharp;

namespace Groundwork;

/// <summary>
/// A picture that a camera draws into and the interface shows. Without OpenGL it is one flat colour; what would be seen is
/// told by <see cref="Shown"/> either way.
/// </summary>
public sealed class ViewTexture : CardTexture
{
    internal static readonly List<ViewTexture> Dropped = [];
    internal object? Drawn;

    public ViewTexture(string name, int width, int height) : base(name) => (Width, Height) = (Math.Max(1, width), Math.Max(1, height));

    public override int Width { get; }
    public override int Height { get; }
    /// <summary>Names of the objects in the last picture, the nearest camera order first.</summary>
    public IReadOnlyList<string> Shown { get; internal set; } = [];

    static InstanceLists? lists;

    /// <summary>Without a window nothing is drawn, but what would be seen is told all the same.</summary>
    internal static void TellAll()
    {
        if (WindowHost.Current is not null) return;
        foreach (var viewer in Viewer.InOrder())
        {
            if (viewer.Target is not { } texture) continue;
            (lists ??= new()).Fill(viewer);
            if (!texture.Shown.SequenceEqual(lists.Names)) texture.Shown = [.. lists.Names];
            if (texture.Image is null) texture.ShowFlat(viewer.Background);
        }
    }

    void ShowFlat(Tint colour)
    {
        using var surface = SKSurface.Create(new SKImageInfo(4, 4));
        surface.Canvas.Clear(new SKColorF(colour.R, colour.G, colour.B, colour.A));
        Image = surface.Snapshot();
    }

    /// <summary>Gives the memory back; the texture reads as absent from then on.</summary>
    public void Drop()
    {
        if (Gone) return;
        Gone = true;
        if (Drawn is not null) Dropped.Add(this); else ReleaseImage();
    }

    private protected override void GiveBack() => Drop();
}
