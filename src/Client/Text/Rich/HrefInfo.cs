/// <summary>A link in a text: where its signs are, and what it knows.</summary>
public class HrefInfo
{
    /// <summary>First vertex of its first sign and last vertex of its last.</summary>
    public int start, end;
    /// <summary>Where it can be pressed: one box a line, as seen from the text's pivot.</summary>
    public readonly List<Extent> boxs = [];
    /// <summary>Its values by their names in small letters.</summary>
    public readonly Dictionary<string, string> mSplits = [];
    public readonly List<RichTextEventEnum> mEvents = [];
    public bool unline = true;
    public Tint unlineColor = new(0, 1, 0, 1);
    /// <summary>The hero follows a quest by himself, nobody pressed.</summary>
    public bool fromAutoTask;

    public void Add(string key, string value) => mSplits[key] = value;
    public bool Execute(int index) => mEvents.Count > 0 && RichTextMgr.ExecuteEvent(mEvents[index], this);

    public string? Text(string key) => mSplits.GetValueOrDefault(key);
    /// <summary>None when it is missing or no whole number.</summary>
    public int? Number(string key) => Numbers.TryRead(Text(key), out int number) ? number : null;
    public uint? Id(string key) => Numbers.TryRead(Text(key), out uint id) ? id : null;
}

/// <summary>A picture or a moving face in a text; the text keeps a sign's place free for it.</summary>
public class ImgInfo
{
    public float width = 30, height = 30;
    /// <summary>Last vertex of its place: the lower left corner.</summary>
    public int end;
    public int index;
    public Sprite? sprite;
    public string spriteName = "";
    public bool IsFace;
}
