/// <summary>A picture that can be shown in grey.</summary>
public class ImageEx : Picture
{
    [Kept] bool m_Gray;
    Surface? materialRecorder;

    public bool gray
    {
        get => m_Gray;
        set
        {
            if (m_Gray == value) return;
            m_Gray = value;
            if (value) (materialRecorder, Material) = (Material, MaterialUtility.GetDefaultSpriteGrayMaterial());
            else Material = materialRecorder;
        }
    }
}

/// <summary>A text of the interface.</summary>
public class TextEx : Label;

/// <summary>A text with a picture behind it.</summary>
public class TextImage : TextEx
{
    [Kept] Sprite? m_Sprite;
    public Sprite? sprite { get => m_Sprite.Live(); set { m_Sprite = value; MarkMesh(); } }
    // All of them share one material, and every sprite has a texture of its own.
    public override Texture? SecondTexture => sprite?.Texture;
}
