using MoonSharp.Interpreter;

namespace Groundwork;

/// <summary>
/// Checks how deeply a script is nested before the interpreter parses it. The parser is recursive, so a deeply nested script would cause a stack
/// overflow and end the program.
/// </summary>
ref struct ScriptDepth
{
    const int MaxDepth = 190, MaxExpressionLength = 2000;

    readonly string text;
    int depth, totalLinks, at;
    /// <summary>Number of operators, calls and field accesses in the current expression, for each level.</summary>
    readonly int[] links = new int[MaxDepth + 2];
    /// <summary>True if the last token was the end of a value. The next one then either continues the expression or starts a new statement.</summary>
    bool valueBefore;

    ScriptDepth(string text) => this.text = text;

    internal static void Check(string text, string name)
    {
        if (new ScriptDepth(text).IsTooDeep()) throw new ScriptRuntimeException($"{name} nests too deeply");
    }

    bool IsTooDeep()
    {
        for (; at < text.Length; at++)
        {
            ReadToken();
            if (depth > MaxDepth || totalLinks > MaxExpressionLength) return true;
        }
        return false;
    }

    void ReadToken()
    {
        char sign = text[at];
        switch (sign)
        {
            case '"' or '\'': SkipString(); OnValue(canBeArgument: true); break;
            case '-' when GetCharAfter(at) == '-': at = FindEndOfComment(at); break;
            case '[' when FindEndOfLongString(text, at) is > 0 and var end: at = end; OnValue(canBeArgument: true); break;
            case '{' or '(' or '[': if (valueBefore) AddLink(); OpenLevel(); break;
            case '}' or ')' or ']': CloseLevel(); valueBefore = true; break;
            case ',' or ';': NewStatement(); break;
            case '=' when GetCharAfter(at) != '=' && (at == 0 || text[at - 1] is not ('=' or '<' or '>' or '~')): NewStatement(); break;
            case '.' when char.IsAsciiDigit(GetCharAfter(at)) && !valueBefore: ReadNumber(); break;
            case var digit when char.IsAsciiDigit(digit): ReadNumber(); break;
            case var letter when char.IsAsciiLetter(letter) || letter == '_': ReadWord(); break;
            case ' ' or '\t' or '\r' or '\n': break;
            default: AddLink(); valueBefore = false; break;
        }
    }

    void AddLink() { links[Math.Max(depth, 0)]++; totalLinks++; }

    void NewStatement()
    {
        totalLinks -= links[Math.Max(depth, 0)];
        links[Math.Max(depth, 0)] = 0;
        valueBefore = false;
    }

    void OpenLevel() { if (++depth is > 0 and <= MaxDepth) links[depth] = 0; valueBefore = false; }
    void CloseLevel() { NewStatement(); depth--; }

    /// <summary>Two values in a row belong to two statements, unless the second is a string or table, which is the argument of a call.</summary>
    void OnValue(bool canBeArgument = false)
    {
        if (valueBefore && canBeArgument) AddLink();
        else if (valueBefore) NewStatement();
        valueBefore = true;
    }

    void ReadNumber()
    {
        while (char.IsAsciiLetterOrDigit(GetCharAfter(at)) || GetCharAfter(at) == '.' && GetCharAfter(at + 1) != '.') at++;
        OnValue();
    }

    void ReadWord()
    {
        int start = at;
        while (char.IsAsciiLetterOrDigit(GetCharAfter(at)) || GetCharAfter(at) == '_') at++;
        switch (text.AsSpan(start, at + 1 - start))
        {
            case "function": if (valueBefore) NewStatement(); OpenLevel(); break;
            case "do" or "then" or "repeat": NewStatement(); OpenLevel(); break;
            case "end": CloseLevel(); valueBefore = true; break;
            case "until" or "elseif": CloseLevel(); break;
            case "and" or "or" or "not": AddLink(); valueBefore = false; break;
            case "local" or "return" or "else" or "if" or "while" or "for" or "in" or "break" or "goto": NewStatement(); break;
            default: OnValue(); break;
        }
    }

    readonly char GetCharAfter(int from) => from + 1 < text.Length ? text[from + 1] : '\0';

    void SkipString()
    {
        for (char quote = text[at++]; at < text.Length && text[at] != quote && text[at] != '\n'; at++) if (text[at] == '\\') at++;
    }

    readonly int FindEndOfComment(int from) =>
        GetCharAfter(from + 1) == '[' && FindEndOfLongString(text, from + 2) is > 0 and var end ? end : text.IndexOf('\n', from) is >= 0 and var line
            ? line : text.Length;

    /// <summary>Position of the last character of a long string "[==[ ... ]==]" that starts here; 0 if there is none.</summary>
    static int FindEndOfLongString(string text, int at)
    {
        int next = at + 1;
        while (next < text.Length && text[next] == '=') next++;
        if (next >= text.Length || text[next] != '[') return 0;
        var close = "]" + new string('=', next - at - 1) + "]";
        return text.IndexOf(close, next, StringComparison.Ordinal) is >= 0 and var end ? end + close.Length - 1 : text.Length;
    }
}
