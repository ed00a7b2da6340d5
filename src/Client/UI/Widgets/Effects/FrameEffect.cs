namespace Vexal.UI;

/// <summary>Shows a series of sprites on an image as an animation.</summary>
public class FrameEffect : Component
{
    Picture? m_Behaviour;
    Sprite[]? m_Sprites;
    /// <summary>Seconds for one cycle, and for the whole animation.</summary>
    float onceTime = 1, sumTime = 1;
    public int aniIndex;
    public bool loop = true;
    /// <summary>Raised with <see cref="aniIndex"/> when the animation has ended.</summary>
    public event Action<int>? CompleteAct;

    float interval, timer, tempSumTime;
    int index;
    bool hasEnded;

    Picture? Image => m_Behaviour.IfAlive() ?? (m_Behaviour = Get<Picture>());
    bool Empty => m_Sprites is not { Length: > 0 };

    protected override void OnEnabled() => Begin();

    public void SetSprites(Sprite[] sprites, float time)
    {
        (m_Sprites, onceTime, sumTime) = (sprites, time, time);
        Begin();
        if (!Empty && Image is { } image) image.Sprite = sprites[0];
    }

    void Begin()
    {
        if (Empty) return;
        index = 0;
        timer = 0;
        interval = onceTime / m_Sprites!.Length;
        tempSumTime = sumTime;
        hasEnded = false;
        Show();
    }

    void Show() { if (Image is { } image) image.Override = m_Sprites![index]; }

    protected override void OnLateStep()
    {
        if (Empty || hasEnded) return;
        timer += Clocks.Step;
        tempSumTime -= Clocks.Step;
        if (tempSumTime <= 0)
        {
            (tempSumTime, hasEnded) = (sumTime, !loop);
            CompleteAct?.Invoke(aniIndex);
            return;
        }
        if (timer <= interval) return;
        timer -= interval;
        index = (index + 1) % m_Sprites!.Length;
        Show();
    }
}

/// <summary>Shows the image on the same object in grey, twinkling, or normal.</summary>
[PublicApi] public class SpriteEffect : Component
{
    public enum Effect { None, Gray, Twinkle }

    Effect m_Effect;

    protected override void OnEnabled()
    {
        var image = Owner.GetOrAdd<ImageEx>();
        image.Material = m_Effect == Effect.None ? null : image.canvasAddition?.spriteGrayMaterial ?? MaterialUtility.GetDefaultSpriteGrayMaterial();
    }
}
