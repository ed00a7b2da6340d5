/*
 * Turns the tree of captures left by a successful match into script values. GetAllValues walks a
 * list in order and GetValues handles each capture by its kind, usually by first evaluating the
 * captures inside it. A CaptureScope goes along on the way down, so that a back reference can
 * search what was captured before it. Script functions called here run after matching and can no
 * longer change whether the pattern matches.
 */
using System.Text;
using MoonSharp.Interpreter;

namespace Groundwork;

/// <summary>
/// Selects the branch in CaptureValues.GetValues. Values serves both constants and the answers of
/// match-time functions, since both are known before the conversion.
/// </summary>
enum CaptureKind { Text, Position, Values, Extra, BackReference, Group, Table, Fold, Function, Lookup, Format, Choice, Substitution }

/// <summary>A capture of a pattern. Its value is only calculated after the whole pattern has matched.</summary>
sealed class Capture(CaptureKind kind, int start, DynValue? data, DynValue[]? values)
{
    internal CaptureKind Kind => kind;
    internal int Start => start;
    /// <summary>
    /// Set once the body has matched; it equals Start if there is no body.
    /// </summary>
    internal int End;
    /// <summary>The argument of the capture: a name, number, table, text or function, depending on its kind.</summary>
    internal DynValue? Data => data;
    internal DynValue[] Values => values ?? [];
    /// <summary>
    /// Filled while the body is matched, because PatternMatch.MatchInside makes it the current list
    /// for that time.
    /// </summary>
    internal readonly List<Capture> Inner = [];
}

/// <summary>A position in a list of captures, and the position of that list in the surrounding one.</summary>
sealed record CaptureScope(List<Capture> List, int Count, CaptureScope? Outer);

/// <summary>Converts captures to the values that the script receives.</summary>
sealed class CaptureValues(PatternMatch match)
{
    /// <summary>
    /// One capture can give no value or several, so the results are flattened. Each scope holds the
    /// capture's own index, which limits back references to earlier captures.
    /// </summary>
    internal DynValue[] GetAllValues(List<Capture> list, CaptureScope? outer = null) =>
        [.. list.SelectMany((capture, index) => GetValues(capture, new(list, index, outer)))];

    /// <summary>The values of the captures inside; the whole text if there are none.</summary>
    internal DynValue[] GetInnerValues(Capture capture, CaptureScope scope) =>
        GetAllValues(capture.Inner, scope) is { Length: > 0 } inner ? inner : [GetText(capture)];

    DynValue GetText(Capture capture) => DynValue.NewString(match.Subject[capture.Start..capture.End]);

    /// <summary>
    /// A named group gives nothing here; only a back reference or a table reads it. GetInnerValues
    /// returns at least one value, so a lookup has a key even without inner captures.
    /// </summary>
    DynValue[] GetValues(Capture capture, CaptureScope scope) => capture.Kind switch
    {
        CaptureKind.Text => [GetText(capture), .. GetAllValues(capture.Inner, scope)],
        CaptureKind.Position => [DynValue.NewNumber(capture.Start + 1)],
        CaptureKind.Values => capture.Values,
        CaptureKind.Extra => [match.Extra.ElementAtOrDefault((int)capture.Data!.Number - 1)
            ?? throw new ScriptRuntimeException($"absent extra argument #{capture.Data.Number}")],
        CaptureKind.BackReference => FindNamedGroup(capture.Data!, scope),
        CaptureKind.Group => capture.Data is null ? GetInnerValues(capture, scope) : [],
        CaptureKind.Table => [CreateTable(capture, scope)],
        CaptureKind.Fold => [Fold(capture, scope)],
        CaptureKind.Function => match.Call(capture.Data!, GetInnerValues(capture, scope)),
        CaptureKind.Lookup => capture.Data!.Table.Get(GetInnerValues(capture, scope)[0]) is { Type: not DataType.Nil } found ? [found] : [],
        CaptureKind.Format => [DynValue.NewString(Format(capture, scope))],
        CaptureKind.Choice => SelectValue((int)capture.Data!.Number, GetInnerValues(capture, scope)),
        _ => [DynValue.NewString(Substitute(capture, scope))],
    };

    /// <summary>
    /// Numbers count from 1, and 0 drops all values: of "a" and "b", 2 selects "b" and 3 throws.
    /// </summary>
    static DynValue[] SelectValue(int number, DynValue[] all) => number == 0 ? []
        : [all.ElementAtOrDefault(number - 1) ?? throw new ScriptRuntimeException($"no capture '{number}'")];

    /// <summary>Finds the last complete group with this name.</summary>
    DynValue[] FindNamedGroup(DynValue name, CaptureScope scope)
    {
        // Searches backwards from the capture before this one, then continues in front of the
        // enclosing capture, and so on outwards. Groups nested inside earlier captures are not
        // searched.
        for (var outerScope = scope; outerScope is not null; outerScope = outerScope.Outer)
            for (int index = outerScope.Count - 1; index >= 0; index--)
                if (outerScope.List[index] is { Kind: CaptureKind.Group, Data: { } known } group && known.Equals(name))
                    return GetInnerValues(group, new(outerScope.List, index, outerScope.Outer));
        throw new ScriptRuntimeException($"back reference '{name.CastToString()}' not found");
    }

    DynValue CreateTable(Capture capture, CaptureScope scope)
    {
        var table = new Table(match.Runtime.Script);
        // Counts only the unnamed values. A named group becomes a field with its first value and
        // takes no index, so group x with "a" followed by a capture "b" gives { x = "a", "b" }.
        int next = 0;
        foreach (var (index, one) in capture.Inner.Index())
        {
            var inner = new CaptureScope(capture.Inner, index, scope);
            if (one is { Kind: CaptureKind.Group, Data: { } name }) table.Set(name, GetInnerValues(one, inner)[0]);
            else foreach (var value in GetValues(one, inner)) table.Set(++next, value);
        }
        return DynValue.NewTable(table);
    }

    DynValue Fold(Capture capture, CaptureScope scope)
    {
        // Evaluates all captures before the first call of the folding function.
        DynValue[][] all = [.. capture.Inner.Select((one, index) => GetValues(one, new(capture.Inner, index, scope)))];
        // The start is the first value of the first capture; its further values are ignored. It
        // also fails if that capture gives no value.
        if (all is not [[var sum, ..], ..]) throw new ScriptRuntimeException("no initial value for fold capture");
        // Captures 1, 2 and 3 with an adding function give f(f(1, 2), 3) = 6. A function that
        // returns nothing makes the sum nil.
        foreach (var values in all[1..]) sum = match.Call(capture.Data!, [sum, .. values]).FirstOrDefault() ?? DynValue.Nil;
        return sum;
    }

    /// <summary>Replaces "%1" to "%9" with the inner captures and "%0" with the whole text.</summary>
    string Format(Capture capture, CaptureScope scope)
    {
        var (format, text, inner) = (capture.Data!.String, new StringBuilder(), GetInnerValues(capture, scope));
        // With the captures "a" and "b", "%2-%1" gives "b-a". A % before any other character
        // yields that character, so "%%" is one percent sign, and a % at the very end stays as it
        // is.
        for (int at = 0; at < format.Length; at++)
            if (format[at] != '%' || ++at == format.Length) text.Append(format[Math.Min(at, format.Length - 1)]);
            else if (format[at] == '0') text.Append(match.Subject, capture.Start, capture.End - capture.Start);
            else if (char.IsAsciiDigit(format[at])) text.Append(ToText(SelectValue(format[at] - '0', inner)[0]));
            else text.Append(format[at]);
        return text.ToString();
    }

    /// <summary>
    /// Only strings and numbers can be inserted in a text; other types make CastToString return
    /// null.
    /// </summary>
    static string ToText(DynValue value) =>
        value.CastToString() ?? throw new ScriptRuntimeException($"invalid replacement value (a {value.Type.ToString().ToLowerInvariant()})");

    /// <summary>The text, in which each inner capture is replaced with its value.</summary>
    string Substitute(Capture capture, CaptureScope scope)
    {
        var text = new StringBuilder();
        // Marks how much of the subject has been copied or replaced so far.
        int at = capture.Start;
        foreach (var (index, one) in capture.Inner.Index())
        {
            // A capture without a value, such as a failed table lookup, leaves its text unchanged,
            // because the position isn't moved and the next copy includes it.
            if (GetValues(one, new(capture.Inner, index, scope)) is not [var value, ..]) continue;
            text.Append(match.Subject, at, one.Start - at).Append(ToText(value));
            // A capture of no width, such as a constant, inserts its value without removing text.
            at = one.End;
        }
        return text.Append(match.Subject, at, capture.End - at).ToString();
    }
}
