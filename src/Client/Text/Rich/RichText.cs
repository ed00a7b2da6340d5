using System.Collections;
using System.Text.RegularExpressions;

/// <summary>A text with links, pictures and moving faces in it. Windows give it markup and get back what is drawn.</summary>
public partial class RichText : Label, ITakesClick
{
    /// <summary>How light the ground behind the text is.</summary>
    public enum ColorType { Dark, Bright }

    [Kept] float m_ImgDeltay, m_unlineDeltay, m_unlineHeight = 1, m_faceSize = 32, m_ModifyImgWidth, m_ModifyImgHeight;
    [Kept] bool m_unline = true, m_HrefClick = true, m_language, m_AutoNewLine, m_LockImgSize, m_ModifyImgSize;
    [Kept] string m_EnableDisplay = "";
    [Kept] ColorType m_ColorType;

    string? m_RichText;
    List<object?> extenalData = [];
    IReadOnlyDictionary<string, string>? extenalDataDic;
    List<ImgInfo> m_ImgList = [];
    List<HrefInfo> m_HrefList = [];
    readonly List<Picture> m_ImgPool = [];
    TextUnline? unline;

    internal IReadOnlyList<HrefInfo> Links => m_HrefList;

    /// <summary>A press that no link takes.</summary>
    public Action? OnClick;

    [GeneratedRegex("%s([0-9]+)")] private static partial Regex FORMAT_PATTERN { get; }
    [GeneratedRegex("{([a-zA-Z0-9_]+)}")] private static partial Regex Info_Pattern { get; }

    /// <summary>How far pictures stand below their places, and underlines below their lines.</summary>
    public float ImgDeltay { get => m_ImgDeltay; set { m_ImgDeltay = value; MarkMesh(); } }
    public float UnlineDeltay { get => m_unlineDeltay; set { m_unlineDeltay = value; MarkMesh(); } }
    public float UnlineHeight { get => m_unlineHeight; set { m_unlineHeight = value; MarkMesh(); } }
    public float FaceSize { get => m_faceSize; set => m_faceSize = value; }
    /// <summary>Links are underlined and can be pressed.</summary>
    public bool Unline { get => m_unline; set { m_unline = value; MarkMesh(); } }
    public bool HrefClick { get => m_HrefClick; set => m_HrefClick = value; }
    /// <summary>Language id of the text that stands there from the beginning, while <see cref="language"/> is on.</summary>
    public string enableDisplay { get => m_EnableDisplay; set => m_EnableDisplay = value; }
    public bool language { get => m_language; set => m_language = value; }
    /// <summary>The lines of the table do not count: the text flows anew in its box.</summary>
    public bool AutoNewLine { get => m_AutoNewLine; set { m_AutoNewLine = value; SetRichTextDirty(); } }
    /// <summary>Pictures are as high as the letters.</summary>
    public bool LockImgSize { get => m_LockImgSize; set => m_LockImgSize = value; }
    /// <summary>Pictures have the size that the next two say.</summary>
    public bool ModifyImgSiez { get => m_ModifyImgSize; set => m_ModifyImgSize = value; }
    public float ModifyImgWidth { get => m_ModifyImgWidth; set => m_ModifyImgWidth = value; }
    public float ModifyImgHeight { get => m_ModifyImgHeight; set => m_ModifyImgHeight = value; }
    public ColorType colorType { get => m_ColorType; set => m_ColorType = value; }

    /// <summary>Takes markup, gives what is drawn.</summary>
    public override string Text
    {
        get => base.Text;
        set
        {
            m_RichText = value ?? "";
            SetRichTextDirty();
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        TakesHits = true;
        // A layout writes its text straight into the field.
        if (m_RichText is null) Text = base.Text;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (m_language && m_EnableDisplay != "") Text = Language.Get(m_EnableDisplay);
    }

    /// <summary>Values for "%s0", "%s1" and so on. Call it before the text is set.</summary>
    public void SetExtenalData(IEnumerable? values) => extenalData = [.. (values ?? Array.Empty<object>()).Cast<object?>()];

    /// <summary>Values for "{name}".</summary>
    public void SetReplaceInfo(IReadOnlyDictionary<string, string>? map)
    {
        extenalDataDic = map;
        SetRichTextDirty();
    }

    /// <summary>Reads the markup again; values that others changed meanwhile show now.</summary>
    public void SetRichTextDirty()
    {
        m_RichText = UIHelper.ReplaceNewLine(m_RichText ?? "");
        var shown = RichTextMgr.Analysis(GetTaskInfo(GetExtenalData(m_RichText)), out m_ImgList, out m_HrefList, this);
        base.Text = m_AutoNewLine ? TextMeasure.Wrap(shown.Replace("\n", ""), Font, Size, Style, Box.Width) : shown;
        GenerateImg();
        // The same letters may have other links and pictures now.
        MarkMesh();
    }

    string GetExtenalData(string text) => FORMAT_PATTERN.Replace(text, mark =>
        int.TryParse(mark.Groups[1].ValueSpan, out int at) && at < extenalData.Count ? $"{extenalData[at]}" : "0");

    string GetTaskInfo(string text) => Info_Pattern.Replace(text, mark => extenalDataDic?.GetValueOrDefault(mark.Groups[1].Value) ?? "0");

    internal (float Width, float Height) SizeOf(Sprite sprite) =>
        m_LockImgSize ? (Size, Size) : m_ModifyImgSize ? (m_ModifyImgWidth, m_ModifyImgHeight) : (sprite.Size.X, sprite.Size.Y);

    /// <summary>The value of the first link that has the key.</summary>
    public string GetHrefMessage(string key) => m_HrefList.Find(link => link.mSplits.ContainsKey(key))?.mSplits[key] ?? "";

    /// <summary>Does what a link does, for buttons beside the text.</summary>
    public void ExcuteHref(int eventIndex, int hrefIndex)
    {
        if (hrefIndex >= 0 && hrefIndex < m_HrefList.Count) m_HrefList[hrefIndex].Execute(eventIndex);
    }

    void ITakesClick.OnClick(PointerEvent at)
    {
        if (LinkAt(at.Position, at.By) is { } link) link.Execute(0); else OnClick?.Invoke();
    }

    /// <summary>Beside its links a text lets the pointer through to what lies below, unless somebody waits for presses.</summary>
    public override bool Hit(Vector2 screen, Viewer? by) => OnClick is not null || LinkAt(screen, by) is not null;

    HrefInfo? LinkAt(Vector2 screen, Viewer? by) =>
        m_HrefClick && m_HrefList.Count > 0 && Box.ToLocal(screen, by, out var local) ? m_HrefList.Find(link => link.boxs.Exists(box => box.Contains(local))) : null;
}
