/// <summary>The game's text: its content can be a key of the language table, its colour one that has a name.</summary>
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

    /// <summary>Windows of the start name their texts by number: the great table is not there yet.</summary>
    static string Words(string key) => int.TryParse(key, out int number) ? Language.GetFromLocal(number) : Language.Get(key);

    protected override void OnCreated()
    {
        base.OnCreated();
        // Once: a copy of this text must not take the words for a key. What a window has written before it showed itself is none either.
        if (isKey && Words(Text) is { Length: > 0 } words) Text = UIHelper.ReplaceNewLine(words);
        isKey = false;
        if (colorType != TextColType.None) Colour = UIHelper.GetUIColor(colorType);
    }
}

/// <summary>A text or a picture over somebody's head. All of them draw with one material, which knows letters and pictures.</summary>
public class TextImage : TextEx
{
    [Kept] Sprite? m_Sprite;

    public Sprite? sprite { get => m_Sprite.Live(); set { m_Sprite = value; MarkMesh(); } }
    /// <summary>The material is shared, but every sprite has a texture of its own.</summary>
    public override Texture? SecondTexture => sprite?.Texture;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (FontUtility.preferred is { } font) Font = font;
        Material = MaterialUtility.hudMaterial;
        if (sprite is { } shown) Material?.Set("_Tex2", shown.Texture);
    }

    public override void BuildMesh(MeshSheet mesh)
    {
        base.BuildMesh(mesh);
        if (sprite is not { } shown) return;
        int first = mesh.Count;
        mesh.Quad(Box.Inner, shown.Uv, Colour);
        // The material takes what points to the right from the second texture.
        for (int i = first; i < mesh.Count; i++)
            mesh.Vertices[i] = mesh.Vertices[i] with { Uv1 = mesh.Vertices[i].Uv0, Normal = new(1, 0, -1), Tangent = new(1, 0, 0, -1) };
    }
}
