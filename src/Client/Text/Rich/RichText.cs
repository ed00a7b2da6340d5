using System.Collections;
using System.Text.RegularExpressions;

/// <summary>A text label with links, images and emoticons. <see cref="Text"/> takes markup and returns the text as drawn.</summary>
public partial class RichText : Label, ITakesClick
{
    /// <summary>Brightness of the background behind the text.</summary>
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

    /// <summary>Called for a click that hits no link.</summary>
    public Action? OnClick;

    /// <summary>Runs the links that the player clicks. A text about a quest replaces it, so that the hero follows the quest.</summary>
    internal Action<Action> LinkRunner = static link => link();

    [GeneratedRegex("%s([0-9]+)")] private static partial Regex FORMAT_PATTERN { get; }
    [GeneratedRegex("{([a-zA-Z0-9_]+)}")] private static partial Regex Info_Pattern { get; }

    /// <summary>How far images are moved down, and underlines below their line.</summary>
    public float ImgDeltay { get => m_ImgDeltay; set { m_ImgDeltay = value; InvalidateMesh(); } }
    public float UnlineDeltay { get => m_unlineDeltay; set { m_unlineDeltay = value; InvalidateMesh(); } }
    public float UnlineHeight { get => m_unlineHeight; set { m_unlineHeight = value; InvalidateMesh(); } }
    public float FaceSize { get => m_faceSize; set => m_faceSize = value; }
    /// <summary>True if links are underlined and clickable.</summary>
    public bool Unline { get => m_unline; set { m_unline = value; InvalidateMesh(); } }
    public bool HrefClick { get => m_HrefClick; set => m_HrefClick = value; }
    /// <summary>Language key of the initial text, used if <see cref="language"/> is on.</summary>
    public string enableDisplay { get => m_EnableDisplay; set => m_EnableDisplay = value; }
    public bool language { get => m_language; set => m_language = value; }
    /// <summary>True to ignore line breaks in the text and wrap it by the width of the box only.</summary>
    public bool AutoNewLine { get => m_AutoNewLine; set { m_AutoNewLine = value; SetRichTextDirty(); } }
    /// <summary>True if images are as high as the letters.</summary>
    public bool LockImgSize { get => m_LockImgSize; set => m_LockImgSize = value; }
    /// <summary>True if images have the size set by the next two properties.</summary>
    public bool ModifyImgSiez { get => m_ModifyImgSize; set => m_ModifyImgSize = value; }
    public float ModifyImgWidth { get => m_ModifyImgWidth; set => m_ModifyImgWidth = value; }
    public float ModifyImgHeight { get => m_ModifyImgHeight; set => m_ModifyImgHeight = value; }
    public ColorType colorType { get => m_ColorType; set => m_ColorType = value; }

    /// <summary>Set it to markup; it returns the text as drawn.</summary>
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
        // Layouts set the base class's field directly, so the markup still has to be parsed.
        if (m_RichText is null) Text = base.Text;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (m_language && m_EnableDisplay != "") Text = Language.Get(m_EnableDisplay);
    }

    /// <summary>Values for "%s0", "%s1" and so on. Call this before setting the text.</summary>
    public void SetExtenalData(IEnumerable? values) => extenalData = [.. (values ?? Array.Empty<object>()).Cast<object?>()];

    /// <summary>Values for "{name}".</summary>
    public void SetReplaceInfo(IReadOnlyDictionary<string, string>? map)
    {
        extenalDataDic = map;
        SetRichTextDirty();
    }

    /// <summary>Parses the markup again, to show changed values.</summary>
    public void SetRichTextDirty()
    {
        m_RichText = UIHelper.ReplaceNewLine(m_RichText ?? "");
        var shown = RichTextMgr.Analysis(GetTaskInfo(GetExtenalData(m_RichText)), out m_ImgList, out m_HrefList, this);
        base.Text = m_AutoNewLine ? TextMeasure.Wrap(shown.Replace("\n", ""), Font, Size, Style, Rect.Width) : shown;
        GenerateImg();
        // Redraws in any case: the letters may be the same while links or images have changed.
        InvalidateMesh();
    }

    string GetExtenalData(string text) => FORMAT_PATTERN.Replace(text, mark =>
        int.TryParse(mark.Groups[1].ValueSpan, out int at) && at < extenalData.Count ? $"{extenalData[at]}" : "0");

    string GetTaskInfo(string text) => Info_Pattern.Replace(text, mark => extenalDataDic?.GetValueOrDefault(mark.Groups[1].Value) ?? "0");

    internal (float Width, float Height) GetImageSize(Sprite sprite) =>
        m_LockImgSize ? (Size, Size) : m_ModifyImgSize ? (m_ModifyImgWidth, m_ModifyImgHeight) : (sprite.Size.X, sprite.Size.Y);

    /// <summary>The value of this key in the first link that has it.</summary>
    public string GetHrefMessage(string key) => m_HrefList.Find(link => link.mSplits.ContainsKey(key))?.mSplits[key] ?? "";

    /// <summary>Runs an event of a link, for buttons next to the text.</summary>
    public void ExcuteHref(int eventIndex, int hrefIndex)
    {
        if (hrefIndex >= 0 && hrefIndex < m_HrefList.Count) m_HrefList[hrefIndex].Execute(eventIndex);
    }

    /// <summary>The index of the link at this point on the screen, or -1. Also finds links that don't take clicks themselves.</summary>
    internal int FindLink(Vector2 screen) => Rect.ToLocal(screen, null, out var local)
        ? m_HrefList.FindIndex(link => link.boxs.Exists(box => box.Contains(local))) : -1;

    void ITakesClick.OnClick(PointerEvent at)
    {
        if (GetLinkAt(at.Position, at.Camera) is { } link) LinkRunner(() => link.Execute(0)); else OnClick?.Invoke();
    }

    /// <summary>Clicks beside the links go to the objects behind the text, unless <see cref="OnClick"/> is set.</summary>
    public override bool Hit(Vector2 screen, Camera? by) => OnClick is not null || GetLinkAt(screen, by) is not null;

    HrefInfo? GetLinkAt(Vector2 screen, Camera? by) =>
        m_HrefClick && m_HrefList.Count > 0 && Rect.ToLocal(screen, by, out var local)
            ? m_HrefList.Find(link => link.boxs.Exists(box => box.Contains(local))) : null;
}
