/// <summary>The game's standard text. Its content can be a key of the language table, and its colour can be a named one.</summary>
public class TextEx : Label
{
    bool m_IsKey;
    [Kept] TextColType m_ColorType;

    public bool isKey { get => m_IsKey; set => m_IsKey = value; }

    public TextColType colorType
    {
        get => m_ColorType;
        set
        {
            if (m_ColorType == value) return;
            m_ColorType = value;
            Colour = UIHelper.GetUIColor(value);
        }
    }

    /// <summary>Start-up windows use numeric keys, because the language table isn't loaded yet.</summary>
    static string GetText(string key) => int.TryParse(key, out int number) ? Language.GetFromLocal(number) : Language.Get(key);

    protected override void OnCreated()
    {
        base.OnCreated();
        // Done only once: copies of this text already contain the translation, and a text that a window set earlier isn't a key either.
        if (isKey && GetText(Text) is { Length: > 0 } translation) Text = UIHelper.ReplaceNewLine(translation);
        isKey = false;
        if (colorType != TextColType.None) Colour = UIHelper.GetUIColor(colorType);
    }
}

/// <summary>A text or an image above a character's head. All of them share one material, so that they can be drawn together.</summary>
public class TextImage : TextEx
{
    [Kept] Sprite? m_Sprite;

    public Sprite? sprite { get => m_Sprite.IfAlive(); set { m_Sprite = value; InvalidateMesh(); } }
    /// <summary>The sprite's texture is set separately, because the material is shared.</summary>
    public override Texture? SecondTexture => sprite?.Texture;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (FontUtility.preferred is { } font) Font = font;
        Material = MaterialUtility.hudMaterial;
        if (sprite is { } shown) Material?.Set("_Tex2", shown.Texture);
    }

    public override void BuildMesh(MeshBuilder mesh)
    {
        base.BuildMesh(mesh);
        if (sprite is not { } shown) return;
        int first = mesh.Count;
        mesh.AddQuad(Rect.Inner, shown.Uv, Colour);
        // The shared material uses the second texture for vertices whose normal points to the right.
        for (int i = first; i < mesh.Count; i++)
            mesh.Vertices[i] = mesh.Vertices[i] with { Uv1 = mesh.Vertices[i].Uv0, Normal = new(1, 0, -1), Tangent = new(1, 0, 0, -1) };
    }
}
