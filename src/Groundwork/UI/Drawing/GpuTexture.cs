using SkiaSharp;

namespace Groundwork;

/// <summary>
/// A texture in graphics memory. It should be released by its owner. If that was forgotten, it is released in the next frame and not by the
/// finalizer's thread, because graphics memory may only be used on the main thread.
/// </summary>
public abstract class GpuTexture(string name) : Texture(name, null)
{
    SKImage? image;

    public sealed override SKImage? Image
    {
        get => image;
        set
        {
            image = value;
            if (value is not null) GC.SuppressFinalize(value);
        }
    }

    internal sealed override bool IsOnGpu => true;

    ~GpuTexture() => MainThread.Post(ReleaseMemory);
    private protected virtual void ReleaseMemory() => ReleaseImage();
}
