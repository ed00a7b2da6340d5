namespace Groundwork;

/// <summary>The display of the text field. It breaks lines itself, so that the position of each character is known.</summary>
public partial class TextEntry
{
    static readonly Tint selectionTint = new(.55f, .72f, .85f, .4f);

    /// <summary>The text as shown: replaced by asterisks for passwords, or including the unfinished text of an input method.</summary>
    string drawn = "";
    readonly List<(int Start, int End)> lines = [];
    /// <summary>The first visible line, and for a single line the first visible character.</summary>
    int firstLine, firstChar;
    readonly List<Box> marks = [];
    int marksUsed;
    Box? caretBox;

    /// <summary>Position of the text cursor in pixels, for the window of the input method.</summary>
    internal Extent CaretOnScreen
    {
        get
        {
            if (caretBox.Live() is not { } box) return default;
            Span<Vector3> four = stackalloc Vector3[4];
            box.Corners(four);
            return Extent.Between(ScreenSpace.FromPlane(new(four[0].X, four[0].Y)), ScreenSpace.FromPlane(new(four[2].X, four[2].Y)));
        }
    }

    int CaretDrawn => caret + (unfinished == "" ? 0 : unfinishedCaret);

    void Show()
    {
        if (Hint.Live() is { } hint) hint.Enabled = text == "" && unfinished == "";
        if (Shown.Live() is not { } label || !Created) return;
        var whole = unfinished == "" ? text : text[..Low] + unfinished + text[High..];
        drawn = Secret ? new('*', whole.Length) : whole;
        Break(label);
        KeepCaretInSight(label);
        label.Text = string.Join('\n', Enumerable.Range(firstLine, LinesInSight(label)).Select(line => drawn[VisibleStart(line)..VisibleEnd(label, line)]));
        marksUsed = 0;
        if (Focused && unfinished == "") Mark(label, Low, High, false);
        if (Focused && unfinished != "") Mark(label, Low, Low + unfinished.Length, true);
        for (int i = marksUsed; i < marks.Count; i++) marks[i].Owner.Active = false;
        ShowCaret(label);
    }

    float Width(Label label, int from, int to)
    {
        float width = 0;
        for (int i = from; i < to; i++)
            if (char.IsHighSurrogate(drawn[i]) && i + 1 < to) width += TextMeasure.Size(drawn.Substring(i++, 2), label.Font, label.Size, label.Style).X;
            else width += TextMeasure.Advance(drawn[i], label.Font, label.Size, label.Style);
        return width / ScreenSpace.ScaleFactor;
    }

    static float LineHeight(Label label) => MathF.Max(1, TextMeasure.Size("字", label.Font, label.Size, label.Style).Y / ScreenSpace.ScaleFactor * label.LineSpacing);

    void Break(Label label)
    {
        lines.Clear();
        if (!ManyLines) { lines.Add((0, drawn.Length)); return; }
        float room = label.Box.Width;
        int start = 0;
        for (int i = 0; i <= drawn.Length; i++)
        {
            if (i == drawn.Length || drawn[i] == '\n') { lines.Add((start, i)); start = i + 1; continue; }
            // Spaces may extend beyond the edge.
            if (i == start || drawn[i] == ' ' || Width(label, start, i + 1) <= room) continue;
            int blank = drawn.LastIndexOf(' ', i - 1, i - start);
            int next = blank > start && char.IsAsciiLetterOrDigit(drawn[i]) ? blank + 1 : Whole(drawn, i);
            lines.Add((start, next));
            start = next;
        }
    }

    int LineOf(int index)
    {
        for (int i = lines.Count - 1; i > 0; i--) if (lines[i].Start <= index) return i;
        return 0;
    }

    int LinesInSight(Label label) => ManyLines ? Math.Clamp((int)(label.Box.Height / LineHeight(label) + .05f), 1, lines.Count - firstLine) : 1;
    int VisibleStart(int line) => ManyLines ? lines[line].Start : firstChar;

    int VisibleEnd(Label label, int line)
    {
        int end = lines[line].End;
        if (ManyLines) return end;
        float room = label.Box.Width, width = 0;
        for (int i = firstChar; i < end; i++)
            if ((width += Width(label, i, i + 1)) > room + .5f) return Whole(drawn, i);
        return end;
    }

    void KeepCaretInSight(Label label)
    {
        int line = LineOf(CaretDrawn), fit = Math.Max(1, (int)(label.Box.Height / LineHeight(label) + .05f));
        firstLine = ManyLines && Focused ? Math.Clamp(firstLine, Math.Max(0, line - fit + 1), line) : 0;
        firstLine = Math.Min(firstLine, lines.Count - 1);
        if (ManyLines || !Focused) { firstChar = 0; return; }
        firstChar = Math.Min(firstChar, CaretDrawn);
        while (firstChar < CaretDrawn && Width(label, firstChar, CaretDrawn) > label.Box.Width) firstChar = Step(drawn, firstChar, 1, false);
        // If text was deleted, scroll back to fill the free space.
        while (firstChar > 0 && Width(label, firstChar - 1, drawn.Length) <= label.Box.Width) firstChar--;
    }

    /// <summary>The upper left corner of a line, in the coordinates of the label.</summary>
    Vector2 LineAt(Label label, int line)
    {
        var inner = label.Box.Inner;
        int place = (int)label.Place, shown = LinesInSight(label);
        float height = LineHeight(label), width = Width(label, VisibleStart(line), VisibleEnd(label, line));
        return new(inner.X + (inner.Width - width) * (place % 3) / 2, inner.Top - (inner.Height - shown * height) * (place / 3) / 2 - (line - firstLine) * height);
    }

    int IndexAt(Vector2 local)
    {
        if (Shown.Live() is not { } label || lines.Count == 0) return 0;
        int line = Math.Clamp(firstLine + (int)MathF.Floor((LineAt(label, firstLine).Y - local.Y) / LineHeight(label)), firstLine, lines.Count - 1);
        return Near(label, line, local.X - LineAt(label, line).X);
    }

    int Near(Label label, int line, float way)
    {
        int at = VisibleStart(line), end = lines[line].End;
        while (at < end)
        {
            int next = Step(drawn, at, 1, false);
            float width = Width(label, at, next);
            if (way < width / 2) break;
            way -= width;
            at = next;
        }
        return Math.Min(at, text.Length);
    }

    int LineStart() => lines.Count == 0 ? 0 : lines[LineOf(caret)].Start;
    int LineEnd()
    {
        if (lines.Count == 0) return text.Length;
        int line = LineOf(caret), end = lines[line].End;
        // Where a long line was wrapped, its end is also the start of the next one. Stay before the last character instead.
        return line + 1 < lines.Count && lines[line + 1].Start == end ? Step(text, end, -1, false) : end;
    }

    int AboveOrBelow(int way)
    {
        int line = LineOf(caret);
        if (!ManyLines || Shown.Live() is not { } label || line + way < 0 || line + way >= lines.Count) return way < 0 ? 0 : text.Length;
        return Near(label, line + way, Width(label, lines[line].Start, caret));
    }

    void Mark(Label label, int from, int to, bool under)
    {
        for (int line = firstLine; line < firstLine + LinesInSight(label) && from < to; line++)
        {
            int start = Math.Max(from, VisibleStart(line)), end = Math.Min(to, VisibleEnd(label, line));
            if (start >= end) continue;
            var at = LineAt(label, line) + new Vector2(Width(label, VisibleStart(line), start), 0);
            float height = LineHeight(label), width = Width(label, start, end);
            if (marksUsed == marks.Count) marks.Add(Bar(label, "Selection"));
            Put(label, marks[marksUsed++], under ? at - new Vector2(0, height - 2) : at, new(width, under ? 2 : height), under ? label.Colour : selectionTint);
        }
    }

    void ShowCaret(Label label)
    {
        if (!Focused) { if (caretBox.Live() is { } old) old.Owner.Active = false; return; }
        int line = LineOf(CaretDrawn);
        var at = LineAt(label, line) + new Vector2(Width(label, VisibleStart(line), Math.Max(VisibleStart(line), CaretDrawn)), 0);
        Put(label, caretBox = caretBox.Live() ?? Bar(label, "Caret"), at, new(2, LineHeight(label)), label.Colour);
        blinkFrom = Clocks.ExactReal;
    }

    static Box Bar(Label label, string name)
    {
        var bar = new TreeObject(name, label.At) { Layer = label.Owner.Layer };
        var box = bar.Add<Box>();
        bar.Add<Picture>().TakesHits = false;
        return box;
    }

    static void Put(Label label, Box bar, Vector2 upperLeft, Vector2 size, Tint colour)
    {
        bar.AnchorMin = bar.AnchorMax = label.Box.Pivot;
        (bar.Pivot, bar.SizeDelta, bar.Anchored) = (new(0, 1), size, upperLeft);
        bar.Owner.Get<Picture>()!.Colour = colour;
        bar.Owner.Active = true;
    }

    double blinkFrom;

    protected internal override void OnStep()
    {
        if (Focused && caretBox.Live() is { } box) box.Owner.Get<Picture>()!.Enabled = (Clocks.ExactReal - blinkFrom) % 1 < .55;
    }
}
