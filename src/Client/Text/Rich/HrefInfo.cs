/// <summary>A link in a text: its position, its values and its events.</summary>
public class HrefInfo
{
    /// <summary>Index of the first vertex of its first character, and of the last vertex of its last.</summary>
    public int start, end;
    /// <summary>The clickable areas, one for each line, relative to the text's pivot.</summary>
    public readonly List<Extent> boxs = [];
    /// <summary>The values, by key in lower case.</summary>
    public readonly Dictionary<string, string> mSplits = [];
    public readonly List<RichTextEventEnum> mEvents = [];
    public bool unline = true;
    public Tint unlineColor = new(0, 1, 0, 1);
    /// <summary>True if the auto-quest mode runs the link, not a click.</summary>
    public bool fromAutoTask;

    public void Add(string key, string value) => mSplits[key] = value;
    public bool Execute(int index) => mEvents.Count > 0 && RichTextMgr.ExecuteEvent(mEvents[index], this);

    public string? Text(string key) => mSplits.GetValueOrDefault(key);
    /// <summary>Returns null if the value is missing or no integer.</summary>
    public int? Number(string key) => Numbers.TryRead(Text(key), out int number) ? number : null;
    public uint? Id(string key) => Numbers.TryRead(Text(key), out uint id) ? id : null;
}

/// <summary>An image or animated emoticon in a text. A transparent character keeps space for it.</summary>
public class ImgInfo
{
    public float width = 30, height = 30;
    /// <summary>Index of the last vertex (lower left corner) of the character that keeps space for the image.</summary>
    public int end;
    public int index;
    public Sprite? sprite;
    public string spriteName = "";
    public bool IsFace;
}
