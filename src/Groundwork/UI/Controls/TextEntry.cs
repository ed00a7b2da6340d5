using System.Text;

namespace Groundwork;

/// <summary>
/// A text field with one or several lines. It supports selection, the clipboard, and input methods, whose unfinished text is underlined.
/// </summary>
public partial class TextEntry : Control, ITakesClick, ITakesDrag
{
    static TextEntry? current;
    /// <summary>The text field with the keyboard focus.</summary>
    internal static TextEntry? Current => current is { IsDestroyed: false, Focused: true } ? current : null;

    [Kept] string text = "";
    public EventSlots<string> Changed { get; } = new();
    /// <summary>Raised when the player has finished typing, with Enter or by clicking elsewhere.</summary>
    public EventSlots<string> Ended { get; } = new();
    /// <summary>Raised when the player presses Enter.</summary>
    public EventSlots Entered { get; } = new();
    /// <summary>Raised when the player presses Escape. The text stays.</summary>
    public EventSlots Cancelled { get; } = new();
    public Label? Shown, Hint;
    /// <summary>Maximum length in UTF-16 code units; 0 for no limit.</summary>
    public int Limit;
    public bool Secret, ManyLines;
    /// <summary>
    /// Called for each typed or pasted character with the text, the position and the character. Returns the character to insert, or NUL to reject
    /// it.
    /// </summary>
    public Func<string, int, char, char>? Filter;

    /// <summary>Start and end of the selection. The caret is the end that moves.</summary>
    int caret, anchor;
    string unfinished = "";
    int unfinishedCaret;
    double lastPress = double.NegativeInfinity;

    public virtual string Text
    {
        get => text;
        set
        {
            value = (value ?? "").Replace("\0", "");
            if (Limit > 0 && value.Length > Limit) value = value[..SnapToCharacter(value, Limit)];
            SetTextAndCaret(value, value.Length);
        }
    }

    string suggestion = "";

    /// <summary>Fills in a text that the player may want to replace. As long as it is unchanged, a click selects all of it.</summary>
    public void Suggest(string value)
    {
        Text = value;
        suggestion = text;
    }

    public bool Focused { get; private set; }
    bool isInterrupted;
    /// <summary>Position of the caret. Setting it clears the selection.</summary>
    public int CaretIndex { get => caret; set => MoveCaret(SnapToCharacter(text, Math.Clamp(value, 0, text.Length)), false); }
    public string Selected => Secret ? "" : text[SelectionStart..SelectionEnd];
    int SelectionStart => Math.Min(caret, anchor);
    int SelectionEnd => Math.Max(caret, anchor);

    public void Focus()
    {
        if (Focused || !CanAct) return;
        Current?.LoseFocus();
        current = this;
        Focused = true;
        (caret, anchor) = (text.Length, 0);
        Show();
    }

    /// <summary>Gives up the keyboard focus and raises <see cref="Ended"/>.</summary>
    public void LoseFocus()
    {
        if (!Focused) return;
        Focused = false;
        unfinished = "";
        Show();
        Ended.Raise(text);
    }

    /// <summary>
    /// While another window is above the text field, the player can't type here, so that Enter goes to that window. Afterwards he continues where he
    /// was.
    /// </summary>
    public void AllowTyping(bool isAllowed)
    {
        if (!isAllowed && Focused)
        {
            LoseFocus();
            isInterrupted = true;
        }
        if (!isAllowed || !isInterrupted) return;
        isInterrupted = false;
        var selection = (caret, anchor);
        Focus();
        (caret, anchor) = selection;
        Show();
    }

    /// <summary>Called when the pointer is pressed anywhere. Ends typing if that is outside this text field.</summary>
    internal void OnPointerPressed(TreeObject? target)
    {
        for (var at = target.IfAlive()?.At; at is not null; at = at.Parent) if (at == At) return;
        LoseFocus();
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        if (Shown.IfAlive() is { } shown) (shown.Rich, shown.Wraps) = (false, false);
        Show();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        LoseFocus();
        isInterrupted = false;
    }

    public override void OnDown(PointerEvent e)
    {
        base.OnDown(e);
        if (!CanAct) return;
        bool replacesSuggestion = !Focused && text != "" && text == suggestion;
        Focus();
        bool isDoubleClick = Input.PressTime - lastPress < .4;
        lastPress = Input.PressTime;
        MoveCaretToPointer(e, Input.Held(Key.Shift));
        if (replacesSuggestion) (anchor, caret) = (0, text.Length);
        else if (isDoubleClick) (anchor, caret) = (GetNextIndex(text, caret, -1, true), GetNextIndex(text, caret, 1, true));
        Show();
    }

    public virtual void OnClick(PointerEvent e) { }
    public virtual void OnDrag(PointerEvent e) { if (Focused) { MoveCaretToPointer(e, true); Show(); } }

    void MoveCaretToPointer(PointerEvent e, bool select)
    {
        if (Shown.IfAlive()?.Rect is not { } box || !box.ToLocal(e.Position, e.Camera, out var local)) return;
        caret = GetIndexAt(local);
        if (!select) anchor = caret;
    }

    internal void InsertTyped(string typed)
    {
        unfinished = "";
        Insert(typed);
    }

    internal void SetUnfinishedText(string newText, int at)
    {
        if (newText == unfinished && at == unfinishedCaret) return;
        (unfinished, unfinishedCaret) = (newText, Math.Clamp(at, 0, newText.Length));
        Show();
    }

    internal void OnKey(Key key)
    {
        if (unfinished != "") return;
        // On some keyboards Ctrl+Alt types further letters, as AltGr does.
        bool command = Input.Held(Key.Control) && !Input.Held(Key.Alt), select = Input.Held(Key.Shift);
        switch (key)
        {
            case Key.Left:
                MoveCaret(!select && SelectionStart < SelectionEnd ? SelectionStart : GetNextIndex(text, caret, -1, command), select);
                break;
            case Key.Right: MoveCaret(!select && SelectionStart < SelectionEnd ? SelectionEnd : GetNextIndex(text, caret, 1, command), select); break;
            case Key.Up: MoveCaret(GetIndexInOtherLine(-1), select); break;
            case Key.Down: MoveCaret(GetIndexInOtherLine(1), select); break;
            case Key.Home: MoveCaret(command ? 0 : LineStart(), select); break;
            case Key.End: MoveCaret(command ? text.Length : LineEnd(), select); break;
            case Key.Backspace: DeleteUpTo(GetNextIndex(text, caret, -1, command)); break;
            case Key.Delete: DeleteUpTo(GetNextIndex(text, caret, 1, command)); break;
            case Key.Enter when ManyLines && !command: Insert("\n"); break;
            case Key.Enter: LoseFocus(); Entered.Raise(); break;
            case Key.Escape: LoseFocus(); Cancelled.Raise(); break;
            case Key.Tab: FocusNext(select ? -1 : 1); break;
            case Key.A when command: (anchor, caret) = (0, text.Length); Show(); break;
            case Key.C when command: Copy(); break;
            case Key.X when command: if (Copy()) DeleteUpTo(caret); break;
            case Key.V when command: Insert(Clipboard.Text); break;
        }
    }

    bool Copy()
    {
        if (Selected == "") return false;
        Clipboard.Text = Selected;
        return true;
    }

    void MoveCaret(int to, bool select)
    {
        caret = to;
        if (!select) anchor = to;
        Show();
    }

    /// <summary>Deletes the selection, or if there is none, the text between the caret and the given position.</summary>
    void DeleteUpTo(int to)
    {
        var (low, high) = SelectionStart < SelectionEnd ? (SelectionStart, SelectionEnd) : (Math.Min(caret, to), Math.Max(caret, to));
        SetTextAndCaret(text.Remove(low, high - low), low);
    }

    void Insert(string added)
    {
        var (before, after) = (new StringBuilder(text[..SelectionStart]), text[SelectionEnd..]);
        for (int i = 0; i < added.Length; i++)
        {
            bool pair = char.IsHighSurrogate(added[i]) && i + 1 < added.Length;
            if (Limit > 0 && before.Length + after.Length + (pair ? 2 : 1) > Limit) break;
            int start = before.Length;
            bool isAccepted = TryAppend(before, after, added[i]);
            // If one half of a surrogate pair is rejected, the whole character is.
            if (pair && !(TryAppend(before, after, added[++i]) && isAccepted)) before.Length = start;
        }
        SetTextAndCaret(before + after, before.Length);
    }

    bool TryAppend(StringBuilder before, string after, char typed)
    {
        if (typed == '\r' || (char.IsControl(typed) && !(ManyLines && typed == '\n'))) return false;
        char accepted = Filter is null ? typed : Filter(before + after, before.Length, typed);
        if (accepted != '\0') before.Append(accepted);
        return accepted != '\0';
    }

    void SetTextAndCaret(string next, int at)
    {
        bool hasChanged = next != text;
        text = next;
        caret = anchor = Math.Min(at, next.Length);
        Show();
        if (hasChanged) Changed.Raise(text);
    }

    /// <summary>Tab moves the focus to the next text field in the same window.</summary>
    void FocusNext(int direction)
    {
        var top = At;
        while (top.Parent is { } above && top.Owner.Get<Canvas>() is null) top = above;
        var all = top.Owner.FindAllBelow<TextEntry>().FindAll(static one => one.CanAct);
        int at = all.IndexOf(this);
        if (all.Count > 1 && at >= 0) all[(at + direction + all.Count) % all.Count].Focus();
    }

    /// <summary>Moves a position that is between the two halves of a character to its start.</summary>
    static int SnapToCharacter(string text, int at) => at > 0 && at < text.Length && char.IsLowSurrogate(text[at]) ? at - 1 : at;

    /// <summary>Moves by one character, or with <paramref name="word"/> to the start or end of a word.</summary>
    static int GetNextIndex(string text, int from, int direction, bool word)
    {
        int at = from;
        if (!word)
        {
            at = Math.Clamp(at + direction, 0, text.Length);
            return at > 0 && at < text.Length && char.IsLowSurrogate(text[at]) ? at + direction : at;
        }
        bool Letter(int index) => char.IsLetterOrDigit(text[index]);
        if (direction > 0)
        {
            while (at < text.Length && Letter(at)) at++;
            while (at < text.Length && !Letter(at)) at++;
        }
        else
        {
            while (at > 0 && !Letter(at - 1)) at--;
            while (at > 0 && Letter(at - 1)) at--;
        }
        return at;
    }
}
