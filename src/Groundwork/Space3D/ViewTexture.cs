using SkiaSharp;

namespace Groundwork;

/// <summary>
/// A texture that a camera draws into and that windows show. Without a graphics window it has a single colour, but <see cref="VisibleObjects"/> still
/// lists what would be visible.
/// </summary>
public sealed class ViewTexture : GpuTexture
{
    internal static readonly List<ViewTexture> ToDelete = [];
    internal object? Uploaded;

    public ViewTexture(string name, int width, int height) : base(name) => (Width, Height) = (Math.Max(1, width), Math.Max(1, height));

    public override int Width { get; }
    public override int Height { get; }
    /// <summary>Names of the objects that are visible in the image.</summary>
    public IReadOnlyList<string> VisibleObjects { get; internal set; } = [];

    static InstanceLists? lists;

    /// <summary>Updates <see cref="VisibleObjects"/> without a window, where nothing is drawn.</summary>
    internal static void UpdateVisibleObjects()
    {
        if (WindowHost.Current is not null) return;
        foreach (var camera in Camera.InOrder())
        {
            if (camera.Target is not { } texture) continue;
            (lists ??= new()).Fill(camera);
            if (!texture.VisibleObjects.SequenceEqual(lists.Names)) texture.VisibleObjects = [.. lists.Names];
            if (texture.Image is null) texture.FillWith(camera.Background);
        }
    }

    void FillWith(Tint colour)
    {
        using var surface = SKSurface.Create(new SKImageInfo(4, 4));
        surface.Canvas.Clear(new SKColorF(colour.R, colour.G, colour.B, colour.A));
        Image = surface.Snapshot();
    }

    /// <summary>Frees the memory. The texture then counts as destroyed.</summary>
    public void Release()
    {
        if (IsDestroyed) return;
        IsDestroyed = true;
        if (Uploaded is not null) ToDelete.Add(this); else ReleaseImage();
    }

    private protected override void ReleaseMemory() => Release();
}
