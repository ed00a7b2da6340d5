namespace Vexal.UI;

/// <summary>How likely each thing of a draw is, the likeliest first, and when the wish is certain: the lines of one text, a row each.</summary>
public class OddsList : Component
{
    ScrollerController m_Lines;
    (string Name, string Share)[] lines = [];

    protected override void OnCreated() => m_Lines.OnRefreshCell += (_, cell) => (cell as OddsRow)?.Display(lines[cell.index]);

    /// <param name="key">Of a text with lines like "Apple ×10: 12%"; those without a number are sentences.</param>
    public void Show(string key) => Show(Read(Language.Get(key)));

    internal void Show((string Name, string Share)[] lines)
    {
        this.lines = lines;
        m_Lines.Refresh();
        for (int i = 0; i < lines.Length; i++) m_Lines.AddCell(lines[i].Share == "" ? ScrollerDataType.Normal : ScrollerDataType.Header, i);
        m_Lines.Restart();
    }

    internal static (string Name, string Share)[] Read(string text) =>
    [
        .. text.Split("</r>", StringSplitOptions.RemoveEmptyEntries).Select(static line =>
            line.EndsWith('%') && line.LastIndexOf(": ", StringComparison.Ordinal) is > 0 and var at ? (line[..at], line[(at + 2)..]) : (line, "")),
    ];
}

/// <summary>One of them.</summary>
public class OddsRow : CellView
{
    Label m_Name;
    Label m_Share;
    SlideBar m_Way;

    public void Display((string Name, string Share) line)
    {
        m_Name.Text = line.Name;
        m_Share.Write(line.Share);
        if (m_Way.Live() is { } way) way.Value = Numbers.ReadOr<float>(line.Share.TrimEnd('%')) / 100;
    }
}

/// <summary>A sentence among them.</summary>
public class OddsNote : OddsRow;
