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
            if (caretBox.OrNullIfDestroyed() is not { } box) return default;
            Span<Vector3> four = stackalloc Vector3[4];
            box.GetCorners(four);
            return Extent.Between(ScreenSpace.FromPlane(new(four[0].X, four[0].Y)), ScreenSpace.FromPlane(new(four[2].X, four[2].Y)));
        }
    }

    int DisplayedCaret => caret + (unfinished == "" ? 0 : unfinishedCaret);

    void Show()
    {
        if (Hint.OrNullIfDestroyed() is { } hint) hint.Enabled = text == "" && unfinished == "";
        if (Shown.OrNullIfDestroyed() is not { } label || !IsCreated) return;
        var whole = unfinished == "" ? text : text[..Low] + unfinished + text[High..];
        displayedText = Secret ? new('*', whole.Length) : whole;
        BreakLines(label);
        ScrollToCaret(label);
        label.Text = string.Join('\n',
            Enumerable.Range(firstLine, GetVisibleLineCount(label)).Select(line => displayedText[VisibleStart(line)..VisibleEnd(label, line)]));
        usedBars = 0;
        if (Focused && unfinished == "") Mark(label, Low, High, false);
        if (Focused && unfinished != "") Mark(label, Low, Low + unfinished.Length, true);
        for (int i = usedBars; i < highlightBars.Count; i++) highlightBars[i].Owner.Active = false;
        ShowCaret(label);
    }

    float Width(Label label, int from, int to)
    {
        float width = 0;
        for (int i = from; i < to; i++)
            if (char.IsHighSurrogate(displayedText[i]) && i + 1 < to) width += TextMeasure.Size(displayedText.Substring(i++, 2), label.Font,
                label.Size, label.Style).X;
            else width += TextMeasure.Advance(displayedText[i], label.Font, label.Size, label.Style);
        return width / ScreenSpace.ScaleFactor;
    }

    static float LineHeight(Label label) =>
        MathF.Max(1, TextMeasure.Size("字", label.Font, label.Size, label.Style).Y / ScreenSpace.ScaleFactor * label.LineSpacing);

    void BreakLines(Label label)
    {
        lines.Clear();
        if (!ManyLines) { lines.Add((0, displayedText.Length)); return; }
        float room = label.Box.Width;
        int start = 0;
        for (int i = 0; i <= displayedText.Length; i++)
        {
            if (i == displayedText.Length || displayedText[i] == '\n') { lines.Add((start, i)); start = i + 1; continue; }
            // Spaces may extend beyond the edge.
            if (i == start || displayedText[i] == ' ' || Width(label, start, i + 1) <= room) continue;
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
        ManyLines ? Math.Clamp((int)(label.Box.Height / LineHeight(label) + .05f), 1, lines.Count - firstLine) : 1;
    int VisibleStart(int line) => ManyLines ? lines[line].Start : firstChar;

    int VisibleEnd(Label label, int line)
    {
        int end = lines[line].End;
        if (ManyLines) return end;
        float room = label.Box.Width, width = 0;
        for (int i = firstChar, next; i < end; i = next)
        {
            next = Step(displayedText, i, 1, false);
            if ((width += Width(label, i, next)) > room + .5f) return i;
        }
        return end;
    }

    void ScrollToCaret(Label label)
    {
        int line = GetLineIndex(DisplayedCaret), fit = Math.Max(1, (int)(label.Box.Height / LineHeight(label) + .05f));
        firstLine = ManyLines && Focused ? Math.Clamp(firstLine, Math.Max(0, line - fit + 1), line) : 0;
        firstLine = Math.Min(firstLine, lines.Count - 1);
        if (ManyLines || !Focused) { firstChar = 0; return; }
        firstChar = Math.Min(firstChar, DisplayedCaret);
        while (firstChar < DisplayedCaret && Width(label, firstChar, DisplayedCaret) > label.Box.Width)
            firstChar = Step(displayedText, firstChar, 1, false);
        // If text was deleted, scroll back to fill the free space.
        while (firstChar > 0 && Step(displayedText, firstChar, -1, false) is var previous
            && Width(label, previous, displayedText.Length) <= label.Box.Width) firstChar = previous;
    }

    /// <summary>The upper left corner of a line, in the coordinates of the label.</summary>
    Vector2 GetLinePosition(Label label, int line)
    {
        var inner = label.Box.Inner;
        int place = (int)label.Place, shown = GetVisibleLineCount(label);
        float height = LineHeight(label), width = Width(label, VisibleStart(line), VisibleEnd(label, line));
        return new(inner.X + (inner.Width - width) * (place % 3) / 2,
            inner.Top - (inner.Height - shown * height) * (place / 3) / 2 - (line - firstLine) * height);
    }

    int GetIndexAt(Vector2 local)
    {
        if (Shown.OrNullIfDestroyed() is not { } label || lines.Count == 0) return 0;
        int line = Math.Clamp(firstLine + (int)MathF.Floor((GetLinePosition(label, firstLine).Y - local.Y) / LineHeight(label)), firstLine,
            lines.Count - 1);
        return GetNearestIndex(label, line, local.X - GetLinePosition(label, line).X);
    }

    int GetNearestIndex(Label label, int line, float way)
    {
        int at = VisibleStart(line), end = lines[line].End;
        while (at < end)
        {
            int next = Step(displayedText, at, 1, false);
            float width = Width(label, at, next);
            if (way < width / 2) break;
            way -= width;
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
        return line + 1 < lines.Count && lines[line + 1].Start == end ? Step(text, end, -1, false) : end;
    }

    int GetIndexInOtherLine(int way)
    {
        int line = GetLineIndex(caret);
        if (!ManyLines || Shown.OrNullIfDestroyed() is not { } label || line + way < 0 || line + way >= lines.Count) return way < 0 ? 0 : text.Length;
        return GetNearestIndex(label, line + way, Width(label, lines[line].Start, caret));
    }

    void Mark(Label label, int from, int to, bool under)
    {
        for (int line = firstLine; line < firstLine + GetVisibleLineCount(label) && from < to; line++)
        {
            int start = Math.Max(from, VisibleStart(line)), end = Math.Min(to, VisibleEnd(label, line));
            if (start >= end) continue;
            var at = GetLinePosition(label, line) + new Vector2(Width(label, VisibleStart(line), start), 0);
            float height = LineHeight(label), width = Width(label, start, end);
            if (usedBars == highlightBars.Count) highlightBars.Add(CreateBar(label, "Selection"));
            PlaceBar(label, highlightBars[usedBars++], under ? at - new Vector2(0, height - 2) : at, new(width, under ? 2 : height), under
                ? label.Colour : selectionTint);
        }
    }

    void ShowCaret(Label label)
    {
        if (!Focused) { if (caretBox.OrNullIfDestroyed() is { } old) old.Owner.Active = false; return; }
        int line = GetLineIndex(DisplayedCaret);
        var at = GetLinePosition(label, line) + new Vector2(Width(label, VisibleStart(line), Math.Max(VisibleStart(line), DisplayedCaret)), 0);
        PlaceBar(label, caretBox = caretBox.OrNullIfDestroyed() ?? CreateBar(label, "Caret"), at, new(2, LineHeight(label)), label.Colour);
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
        bar.AnchorMin = bar.AnchorMax = label.Box.Pivot;
        (bar.Pivot, bar.SizeDelta, bar.Anchored) = (new(0, 1), size, upperLeft);
        bar.Owner.Get<Picture>()!.Colour = colour;
        bar.Owner.Active = true;
    }

    double blinkStartTime;

    protected internal override void OnStep()
    {
        if (Focused && caretBox.OrNullIfDestroyed() is { } box) box.Owner.Get<Picture>()!.Enabled = (Clocks.ExactReal - blinkStartTime) % 1 < .55;
    }
}
