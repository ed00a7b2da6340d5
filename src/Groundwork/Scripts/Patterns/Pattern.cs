using MoonSharp.Interpreter;

namespace Groundwork;

/// <summary>Part of a pattern. It matches at a position or fails. The first alternative that matches is used, without backtracking.</summary>
abstract class Pattern
{
    internal const int NoMatch = -1;

    /// <returns>End of the match, or a negative number if there is none.</returns>
    internal abstract int Match(PatternMatch match, int at);
}

sealed class ExactText(string text) : Pattern
{
    internal override int Match(PatternMatch match, int at) =>
        match.Subject.AsSpan(at).StartsWith(text, StringComparison.Ordinal) ? at + text.Length : NoMatch;
}

/// <summary>Matches this number of characters.</summary>
sealed class AnyCharacters(int count) : Pattern
{
    internal override int Match(PatternMatch match, int at) => match.Subject.Length - at >= count ? at + count : NoMatch;
}

sealed class OneCharacter(Func<char, bool> isMatch) : Pattern
{
    internal override int Match(PatternMatch match, int at) => at < match.Subject.Length && isMatch(match.Subject[at]) ? at + 1 : NoMatch;
}

sealed class NoText : Pattern
{
    internal override int Match(PatternMatch match, int at) => NoMatch;
}

sealed class Sequence(Pattern first, Pattern second) : Pattern
{
    internal override int Match(PatternMatch match, int at) => match.Try(first, at) is >= 0 and var next ? match.Try(second, next) : NoMatch;
}

sealed class Alternative(Pattern first, Pattern second) : Pattern
{
    internal override int Match(PatternMatch match, int at) => match.Try(first, at) is >= 0 and var end ? end : match.Try(second, at);
}

/// <summary>Matches at least <c>count</c> repetitions, or at most -count if it is negative.</summary>
sealed class Repetition(Pattern body, int count) : Pattern
{
    internal override int Match(PatternMatch match, int at)
    {
        for (int times = 0; count >= 0 || times < -count; times++)
        {
            int next = match.Try(body, at);
            if (next < 0) return times < count ? NoMatch : at;
            // An empty match would repeat forever.
            if (next == at) return at;
            at = next;
        }
        return at;
    }
}

/// <summary>Lookahead: succeeds if the following text matches (or doesn't match), without consuming it.</summary>
sealed class Lookahead(Pattern body, bool shouldMatch) : Pattern
{
    internal override int Match(PatternMatch match, int at)
    {
        int before = match.Found.Count;
        bool isMatch = match.Try(body, at) >= 0;
        if (!shouldMatch) match.RemoveCaptures(before);
        return isMatch == shouldMatch ? at : NoMatch;
    }
}

/// <summary>Lookbehind: succeeds if the text before this position matches.</summary>
sealed class Lookbehind(Pattern body) : Pattern
{
    internal override int Match(PatternMatch match, int at)
    {
        for (int start = at; start >= 0; start--) if (match.Try(body, start) == at) return at;
        return NoMatch;
    }
}

/// <summary>A set of rules that can refer to each other. An inner grammar only sees its own rules.</summary>
sealed class Grammar(Dictionary<DynValue, Pattern> rules, DynValue first) : Pattern
{
    internal override int Match(PatternMatch match, int at)
    {
        var outer = match.Rules;
        match.Rules = rules;
        try { return match.Try(rules[first], at); }
        finally { match.Rules = outer; }
    }
}

sealed class RuleCall(DynValue name) : Pattern
{
    internal override int Match(PatternMatch match, int at) => match.Rules?.GetValueOrDefault(name) is { } rule ? match.Try(rule, at)
        : throw new ScriptRuntimeException($"rule '{name.CastToString()}' is not defined in its grammar");
}

/// <summary>Adds a capture if its body matches.</summary>
sealed class CapturePattern(CaptureKind kind, Pattern? body, DynValue? data = null, DynValue[]? values = null) : Pattern
{
    internal override int Match(PatternMatch match, int at)
    {
        var capture = new Capture(kind, at, data, values);
        int end = body is null ? at : match.MatchInside(capture, body, at);
        if (end < 0) return NoMatch;
        capture.End = end;
        match.Found.Add(capture);
        return end;
    }
}

/// <summary>Calls a function of the script, which decides whether the pattern matches and where the match ends.</summary>
sealed class FunctionPattern(Pattern? body, DynValue function) : Pattern
{
    internal override int Match(PatternMatch match, int at)
    {
        var capture = new Capture(CaptureKind.Values, at, null, null);
        int end = body is null ? at : match.MatchInside(capture, body, at);
        if (end < 0) return NoMatch;
        capture.End = end;
        var captured = body is null ? [] : new CaptureValues(match).GetInnerValues(capture, match.Scope);
        var answer = match.Call(function, [DynValue.NewString(match.Subject), DynValue.NewNumber(end + 1), .. captured]);
        if (answer.Length == 0 || !answer[0].CastToBool()) return NoMatch;
        if (answer[0].Type == DataType.Number)
        {
            int next = (int)answer[0].Number - 1;
            if (next < end || next > match.Subject.Length) throw new ScriptRuntimeException("invalid position returned by match-time capture");
            end = next;
        }
        match.Found.Add(new(CaptureKind.Values, at, null, answer[1..]) { End = end });
        return end;
    }
}
