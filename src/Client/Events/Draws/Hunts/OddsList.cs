namespace Vexal.UI;

/// <summary>List of the chances of a draw, most likely prize first. It can also contain sentences, such as when the grand prize is certain.</summary>
public class OddsList : Component
{
    ScrollerController m_Lines;
    (string Name, string Share)[] lines = [];

    protected override void OnCreated() => m_Lines.OnRefreshCell += (_, cell) => (cell as OddsRow)?.Display(lines[cell.index]);

    /// <param name="key">Key of a text with lines like "Apple ×10: 12%". Lines without a percentage are shown as sentences.</param>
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

/// <summary>One prize with its chance.</summary>
public class OddsRow : CellView
{
    Label m_Name;
    Label m_Share;
    SlideBar m_ChanceBar;

    public void Display((string Name, string Share) line)
    {
        m_Name.Text = line.Name;
        m_Share.Write(line.Share);
        if (m_ChanceBar.IfAlive() is { } bar) bar.Value = Numbers.ReadOr<float>(line.Share.TrimEnd('%')) / 100;
    }
}

/// <summary>A sentence in the list.</summary>
public class OddsNote : OddsRow;
