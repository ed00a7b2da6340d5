using System.Text;
using MoonSharp.Interpreter;

namespace Groundwork;

enum CaptureKind { Text, Place, Values, Extra, Earlier, Group, Table, Fold, Function, Lookup, Format, Choice, Replaced }

/// <summary>Something taken along: what it becomes is reckoned when all has matched.</summary>
sealed class Capture(CaptureKind kind, int start, DynValue? data, DynValue[]? values)
{
    internal CaptureKind Kind => kind;
    internal int Start => start;
    internal int End;
    /// <summary>A name, a number, a table, a text or a function, as its kind wants.</summary>
    internal DynValue? Data => data;
    internal DynValue[] Values => values ?? [];
    internal readonly List<Capture> Inner = [];
}

/// <summary>A place in a list of captures, and the place of that list in the one around it.</summary>
sealed record CaptureScope(List<Capture> List, int Count, CaptureScope? Outer);

/// <summary>Turns what was taken along into the values that a script gets.</summary>
sealed class CaptureValues(PatternMatch match)
{
    internal DynValue[] All(List<Capture> list, CaptureScope? outer = null) =>
        [.. list.SelectMany((capture, place) => Of(capture, new(list, place, outer)))];

    /// <summary>What lies within; all the text where nothing does.</summary>
    internal DynValue[] Within(Capture capture, CaptureScope scope) => All(capture.Inner, scope) is { Length: > 0 } inner ? inner : [Whole(capture)];

    DynValue Whole(Capture capture) => DynValue.NewString(match.Subject[capture.Start..capture.End]);

    DynValue[] Of(Capture capture, CaptureScope scope) => capture.Kind switch
    {
        CaptureKind.Text => [Whole(capture), .. All(capture.Inner, scope)],
        CaptureKind.Place => [DynValue.NewNumber(capture.Start + 1)],
        CaptureKind.Values => capture.Values,
        CaptureKind.Extra => [match.Extra.ElementAtOrDefault((int)capture.Data!.Number - 1)
            ?? throw new ScriptRuntimeException($"absent extra argument #{capture.Data.Number}")],
        CaptureKind.Earlier => Earlier(capture.Data!, scope),
        CaptureKind.Group => capture.Data is null ? Within(capture, scope) : [],
        CaptureKind.Table => [TableOf(capture, scope)],
        CaptureKind.Fold => [Folded(capture, scope)],
        CaptureKind.Function => match.Call(capture.Data!, Within(capture, scope)),
        CaptureKind.Lookup => capture.Data!.Table.Get(Within(capture, scope)[0]) is { Type: not DataType.Nil } found ? [found] : [],
        CaptureKind.Format => [DynValue.NewString(Formatted(capture, scope))],
        CaptureKind.Choice => Chosen((int)capture.Data!.Number, Within(capture, scope)),
        _ => [DynValue.NewString(Replaced(capture, scope))],
    };

    static DynValue[] Chosen(int number, DynValue[] all) => number == 0 ? []
        : [all.ElementAtOrDefault(number - 1) ?? throw new ScriptRuntimeException($"no capture '{number}'")];

    /// <summary>The latest group of that name that was whole before.</summary>
    DynValue[] Earlier(DynValue name, CaptureScope scope)
    {
        for (var around = scope; around is not null; around = around.Outer)
            for (int place = around.Count - 1; place >= 0; place--)
                if (around.List[place] is { Kind: CaptureKind.Group, Data: { } known } group && known.Equals(name))
                    return Within(group, new(around.List, place, around.Outer));
        throw new ScriptRuntimeException($"back reference '{name.CastToString()}' not found");
    }

    DynValue TableOf(Capture capture, CaptureScope scope)
    {
        var table = new Table(match.Runtime.Script);
        int next = 0;
        foreach (var (place, one) in capture.Inner.Index())
        {
            var inner = new CaptureScope(capture.Inner, place, scope);
            if (one is { Kind: CaptureKind.Group, Data: { } name }) table.Set(name, Within(one, inner)[0]);
            else foreach (var value in Of(one, inner)) table.Set(++next, value);
        }
        return DynValue.NewTable(table);
    }

    DynValue Folded(Capture capture, CaptureScope scope)
    {
        DynValue[][] all = [.. capture.Inner.Select((one, place) => Of(one, new(capture.Inner, place, scope)))];
        if (all is not [[var sum, ..], ..]) throw new ScriptRuntimeException("no initial value for fold capture");
        foreach (var values in all[1..]) sum = match.Call(capture.Data!, [sum, .. values]).FirstOrDefault() ?? DynValue.Nil;
        return sum;
    }

    /// <summary>"%1" to "%9" are what was taken within, "%0" is all of it.</summary>
    string Formatted(Capture capture, CaptureScope scope)
    {
        var (format, text, inner) = (capture.Data!.String, new StringBuilder(), Within(capture, scope));
        for (int at = 0; at < format.Length; at++)
            if (format[at] != '%' || ++at == format.Length) text.Append(format[Math.Min(at, format.Length - 1)]);
            else if (format[at] == '0') text.Append(match.Subject, capture.Start, capture.End - capture.Start);
            else if (char.IsAsciiDigit(format[at])) text.Append(TextOf(Chosen(format[at] - '0', inner)[0]));
            else text.Append(format[at]);
        return text.ToString();
    }

    static string TextOf(DynValue value) =>
        value.CastToString() ?? throw new ScriptRuntimeException($"invalid replacement value (a {value.Type.ToString().ToLowerInvariant()})");

    /// <summary>The text, with what each part within became in its place.</summary>
    string Replaced(Capture capture, CaptureScope scope)
    {
        var text = new StringBuilder();
        int at = capture.Start;
        foreach (var (place, one) in capture.Inner.Index())
        {
            if (Of(one, new(capture.Inner, place, scope)) is not [var value, ..]) continue;
            text.Append(match.Subject, at, one.Start - at).Append(TextOf(value));
            at = one.End;
        }
        return text.Append(match.Subject, at, capture.End - at).ToString();
    }
}
