namespace Groundwork;

/// <summary>The display of the text field. It breaks lines itself, so that the position of each character is known.</summary>
public partial class TextEntry
{
    static readonly Tint selectionTint = new(.55f, .72f, .85f, .4f);

    /// <summary>The text as shown: replaced by asterisks for passwords, or including the unfinished text of an input method.</summary>
    string displayedText = "";
    readonly List<(int Start, int End)> lines = [];
    /// <summary>The first visible line, and for a single line the first visible character.</summary>
    int firstLine, firstChar;
    readonly List<UIRect> highlightBars = [];
    int usedBars;
    UIRect? caretBox;

    /// <summary>Position of the text cursor in pixels, for the window of the input method.</summary>
    internal Extent CaretArea
    {
        get
        {
            if (caretBox.IfAlive() is not { } box) return default;
            Span<Vector3> four = stackalloc Vector3[4];
            box.GetCorners(four);
            return Extent.Between(ScreenSpace.FromPlane(new(four[0].X, four[0].Y)), ScreenSpace.FromPlane(new(four[2].X, four[2].Y)));
        }
    }

    int DisplayedCaret => caret + (unfinished == "" ? 0 : unfinishedCaret);

    void Show()
    {
        if (Hint.IfAlive() is { } hint) hint.Enabled = text == "" && unfinished == "";
        if (Shown.IfAlive() is not { } label || !IsCreated) return;
        var whole = unfinished == "" ? text : text[..SelectionStart] + unfinished + text[SelectionEnd..];
        displayedText = Secret ? new('*', whole.Length) : whole;
        BreakLines(label);
        ScrollToCaret(label);
        label.Text = string.Join('\n',
            Enumerable.Range(firstLine, GetVisibleLineCount(label)).Select(line => displayedText[GetVisibleStart(line)..GetVisibleEnd(label, line)]));
        usedBars = 0;
        if (Focused && unfinished == "") Highlight(label, SelectionStart, SelectionEnd, false);
        if (Focused && unfinished != "") Highlight(label, SelectionStart, SelectionStart + unfinished.Length, true);
        for (int i = usedBars; i < highlightBars.Count; i++) highlightBars[i].Owner.Active = false;
        ShowCaret(label);
    }

    float MeasureWidth(Label label, int from, int to)
    {
        float width = 0;
        for (int i = from; i < to; i++)
            if (char.IsHighSurrogate(displayedText[i]) && i + 1 < to) width += TextMeasure.Size(displayedText.Substring(i++, 2), label.Font,
                label.Size, label.Style).X;
            else width += TextMeasure.Advance(displayedText[i], label.Font, label.Size, label.Style);
        return width / ScreenSpace.ScaleFactor;
    }

    static float GetLineHeight(Label label) =>
        MathF.Max(1, TextMeasure.Size("字", label.Font, label.Size, label.Style).Y / ScreenSpace.ScaleFactor * label.LineSpacing);

    void BreakLines(Label label)
    {
        lines.Clear();
        if (!ManyLines) { lines.Add((0, displayedText.Length)); return; }
        float room = label.Rect.Width;
        int start = 0;
        for (int i = 0; i <= displayedText.Length; i++)
        {
            if (i == displayedText.Length || displayedText[i] == '\n') { lines.Add((start, i)); start = i + 1; continue; }
            // Spaces may extend beyond the edge.
            if (i == start || displayedText[i] == ' ' || MeasureWidth(label, start, i + 1) <= room) continue;
            int blank = displayedText.LastIndexOf(' ', i - 1, i - start);
            int next = blank > start && char.IsAsciiLetterOrDigit(displayedText[i]) ? blank + 1 : SnapToCharacter(displayedText, i);
            lines.Add((start, next));
            start = next;
        }
    }

    int GetLineIndex(int index)
    {
        for (int i = lines.Count - 1; i > 0; i--) if (lines[i].Start <= index) return i;
        return 0;
    }

    int GetVisibleLineCount(Label label) =>
        ManyLines ? Math.Clamp((int)(label.Rect.Height / GetLineHeight(label) + .05f), 1, lines.Count - firstLine) : 1;
    int GetVisibleStart(int line) => ManyLines ? lines[line].Start : firstChar;

    int GetVisibleEnd(Label label, int line)
    {
        int end = lines[line].End;
        if (ManyLines) return end;
        float room = label.Rect.Width, width = 0;
        for (int i = firstChar, next; i < end; i = next)
        {
            next = GetNextIndex(displayedText, i, 1, false);
            if ((width += MeasureWidth(label, i, next)) > room + .5f) return i;
        }
        return end;
    }

    void ScrollToCaret(Label label)
    {
        int line = GetLineIndex(DisplayedCaret), fit = Math.Max(1, (int)(label.Rect.Height / GetLineHeight(label) + .05f));
        firstLine = ManyLines && Focused ? Math.Clamp(firstLine, Math.Max(0, line - fit + 1), line) : 0;
        firstLine = Math.Min(firstLine, lines.Count - 1);
        if (ManyLines || !Focused) { firstChar = 0; return; }
        // Measured from the caret backwards, because a pasted text can be very long.
        int first = DisplayedCaret;
        float width = 0;
        while (first > firstChar && GetNextIndex(displayedText, first, -1, false) is var before
            && (width += MeasureWidth(label, before, first)) <= label.Rect.Width) first = before;
        firstChar = first;
        // If text was deleted, scroll back to fill the free space.
        while (firstChar > 0 && GetNextIndex(displayedText, firstChar, -1, false) is var previous
            && MeasureWidth(label, previous, displayedText.Length) <= label.Rect.Width) firstChar = previous;
    }

    /// <summary>The upper left corner of a line, in the coordinates of the label.</summary>
    Vector2 GetLinePosition(Label label, int line)
    {
        var inner = label.Rect.Inner;
        int alignment = (int)label.Alignment, shown = GetVisibleLineCount(label);
        float height = GetLineHeight(label), width = MeasureWidth(label, GetVisibleStart(line), GetVisibleEnd(label, line));
        return new(inner.X + (inner.Width - width) * (alignment % 3) / 2,
            inner.Top - (inner.Height - shown * height) * (alignment / 3) / 2 - (line - firstLine) * height);
    }

    int GetIndexAt(Vector2 local)
    {
        if (Shown.IfAlive() is not { } label || lines.Count == 0) return 0;
        int line = Math.Clamp(firstLine + (int)MathF.Floor((GetLinePosition(label, firstLine).Y - local.Y) / GetLineHeight(label)), firstLine,
            lines.Count - 1);
        return GetNearestIndex(label, line, local.X - GetLinePosition(label, line).X);
    }

    int GetNearestIndex(Label label, int line, float distance)
    {
        int at = GetVisibleStart(line), end = lines[line].End;
        while (at < end)
        {
            int next = GetNextIndex(displayedText, at, 1, false);
            float width = MeasureWidth(label, at, next);
            if (distance < width / 2) break;
            distance -= width;
            at = next;
        }
        return Math.Min(at, text.Length);
    }

    int LineStart() => lines.Count == 0 ? 0 : lines[GetLineIndex(caret)].Start;
    int LineEnd()
    {
        if (lines.Count == 0) return text.Length;
        int line = GetLineIndex(caret), end = lines[line].End;
        // Where a long line was wrapped, its end is also the start of the next one. Stay before the last character instead.
        return line + 1 < lines.Count && lines[line + 1].Start == end ? GetNextIndex(text, end, -1, false) : end;
    }

    int GetIndexInOtherLine(int direction)
    {
        int line = GetLineIndex(caret);
        if (!ManyLines || Shown.IfAlive() is not { } label || line + direction < 0 || line + direction >= lines.Count)
            return direction < 0 ? 0 : text.Length;
        return GetNearestIndex(label, line + direction, MeasureWidth(label, lines[line].Start, caret));
    }

    void Highlight(Label label, int from, int to, bool isUnderline)
    {
        for (int line = firstLine; line < firstLine + GetVisibleLineCount(label) && from < to; line++)
        {
            int start = Math.Max(from, GetVisibleStart(line)), end = Math.Min(to, GetVisibleEnd(label, line));
            if (start >= end) continue;
            var at = GetLinePosition(label, line) + new Vector2(MeasureWidth(label, GetVisibleStart(line), start), 0);
            float height = GetLineHeight(label), width = MeasureWidth(label, start, end);
            if (usedBars == highlightBars.Count) highlightBars.Add(CreateBar(label, "Selection"));
            PlaceBar(label, highlightBars[usedBars++], isUnderline ? at - new Vector2(0, height - 2) : at, new(width, isUnderline ? 2 : height),
                isUnderline
                ? label.Colour : selectionTint);
        }
    }

    void ShowCaret(Label label)
    {
        if (!Focused) { if (caretBox.IfAlive() is { } old) old.Owner.Active = false; return; }
        int line = GetLineIndex(DisplayedCaret);
        var at = GetLinePosition(label, line)
            + new Vector2(MeasureWidth(label, GetVisibleStart(line), Math.Max(GetVisibleStart(line), DisplayedCaret)), 0);
        PlaceBar(label, caretBox = caretBox.IfAlive() ?? CreateBar(label, "Caret"), at, new(2, GetLineHeight(label)), label.Colour);
        blinkStartTime = Clocks.ExactReal;
    }

    static UIRect CreateBar(Label label, string name)
    {
        var bar = new TreeObject(name, label.At) { Layer = label.Owner.Layer };
        var box = bar.Add<UIRect>();
        bar.Add<Picture>().TakesHits = false;
        return box;
    }

    static void PlaceBar(Label label, UIRect bar, Vector2 upperLeft, Vector2 size, Tint colour)
    {
        bar.AnchorMin = bar.AnchorMax = label.Rect.Pivot;
        (bar.Pivot, bar.SizeDelta, bar.Anchored) = (new(0, 1), size, upperLeft);
        bar.Owner.Get<Picture>()!.Colour = colour;
        bar.Owner.Active = true;
    }

    double blinkStartTime;

    protected internal override void OnStep()
    {
        if (Focused && caretBox.IfAlive() is { } box) box.Owner.Get<Picture>()!.Enabled = (Clocks.ExactReal - blinkStartTime) % 1 < .55;
    }
}
