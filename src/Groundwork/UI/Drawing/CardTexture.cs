using SkiaSharp;

namespace Groundwork;

/// <summary>
/// A picture that lies with the graphics card. Whoever makes one gives it back; one that was forgotten all the same is given back in
/// the next frame, for the collector's own thread would tear the card's books while a frame is drawn from them.
/// </summary>
public abstract class CardTexture(string name) : Texture(name, null)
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

    ~CardTexture() => MainThread.Post(GiveBack);
    private protected virtual void GiveBack() => ReleaseImage();
}
