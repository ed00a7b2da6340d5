/// <summary>The game's standard image. It can be shown in grey, and can load an icon by its key.</summary>
public class ImageEx : Picture
{
    [Kept] bool m_Gray;
    string m_IconKey = "";
    CanvasAddition? m_CanvasAddition;
    Material? materialRecorder;
    bool inited;

    public CanvasAddition? canvasAddition => m_CanvasAddition.IfAlive() ?? (m_CanvasAddition = Owner.FindAbove<CanvasAddition>(true));

    public bool gray
    {
        get => m_Gray;
        set
        {
            if (m_Gray == value) return;
            m_Gray = value;
            if (inited) Material = value ? GreyMaterial : materialRecorder;
        }
    }

    /// <summary>Each canvas has its own copy of the grey material.</summary>
    Material? GreyMaterial => canvasAddition is { } canvas ? canvas.spriteGrayMaterial : MaterialUtility.GetDefaultSpriteGrayMaterial();

    protected override void OnCreated()
    {
        base.OnCreated();
        (materialRecorder, inited) = (Material, true);
        if (m_Gray) Material = GreyMaterial;
        if (m_IconKey != "") this.SetSprite(m_IconKey);
    }
}

namespace Vexal.UI
{
    /// <summary>Shows several images in grey together: those in its list, or all descendants.</summary>
    public class GrayGroup : Component
    {
        Picture[]? m_Images;
        bool m_Gray;

        public Picture[] images => m_Images ??= [.. Owner.FindAllBelow<Picture>(true)];

        public bool gray
        {
            get => m_Gray;
            set
            {
                m_Gray = value;
                foreach (var image in images)
                    if (image.IfAlive() is { } live) live.Material = value ? MaterialUtility.GetDefaultSpriteGrayMaterial()
                        : MaterialUtility.GetUIDefaultGraphicMaterial();
            }
        }
    }
}

/// <summary>Shows one of several images at random, scaled to fill wide screens.</summary>
[PublicApi] public class RandomImage : Component
{
    string[]? m_ImageKeys;
    Picture? m_Image;

    protected override void OnEnabled()
    {
        float wider = (float)ScreenSpace.Width / ScreenSpace.Height / (Constants.DESIGN_RESOLUTION.X / Constants.DESIGN_RESOLUTION.Y);
        At.Scale = new(Math.Clamp(wider, 1, 2));
        if (m_ImageKeys is { Length: > 0 } keys) (m_Image.IfAlive() ?? Get<Picture>()).SetSprite(keys[Chance.Int(0, keys.Length)]);
    }
}
