using MoonSharp.Interpreter;

namespace Groundwork;

/// <summary>
/// Looks how deeply a script nests before the interpreter reads it: that reading calls itself for every level, and at the end
/// of the thread's stack the program would be gone without a word.
/// </summary>
static class ScriptDepth
{
    const int Deepest = 190, LongestChain = 2000;

    internal static void Check(string text, string name)
    {
        int depth = 0, chain = 0;
        for (int at = 0; at < text.Length; at++)
        {
            switch (text[at])
            {
                case '"' or '\'': at = EndOfText(text, at); break;
                case '-' when Next(text, at) == '-': at = EndOfComment(text, at); break;
                case '[' when LongBracket(text, at) is > 0 and var end: at = end; break;
                case '{' or '(' or '[': depth++; break;
                case '}' or ')' or ']': depth--; break;
                // Each of these leans on what follows, so a row of them nests too.
                case '^' or '-' or '#' or '.' when text[at] != '.' || Next(text, at) == '.': chain++; break;
                case ',' or ';' or '=': chain = 0; break;
                case var letter when char.IsAsciiLetter(letter) || letter == '_':
                    int start = at;
                    while (at + 1 < text.Length && (char.IsAsciiLetterOrDigit(text[at + 1]) || text[at + 1] == '_')) at++;
                    switch (text.AsSpan(start, at + 1 - start))
                    {
                        case "function" or "do" or "then" or "repeat": depth++; break;
                        case "end" or "until": depth--; break;
                        case "elseif": depth--; break;
                        case "not": chain++; break;
                        case "local" or "return": chain = 0; break;
                    }
                    break;
            }
            if (depth > Deepest || chain > LongestChain) throw new ScriptRuntimeException($"{name} nests too deeply");
        }
    }

    static char Next(string text, int at) => at + 1 < text.Length ? text[at + 1] : '\0';

    static int EndOfText(string text, int at)
    {
        for (char quote = text[at++]; at < text.Length && text[at] != quote && text[at] != '\n'; at++) if (text[at] == '\\') at++;
        return at;
    }

    static int EndOfComment(string text, int at) =>
        Next(text, at + 1) == '[' && LongBracket(text, at + 2) is > 0 and var end ? end : text.IndexOf('\n', at) is >= 0 and var line ? line : text.Length;

    /// <summary>The last sign of a "[==[ ... ]==]" that begins there, or 0.</summary>
    static int LongBracket(string text, int at)
    {
        int next = at + 1;
        while (next < text.Length && text[next] == '=') next++;
        if (next >= text.Length || text[next] != '[') return 0;
        var close = "]" + new string('=', next - at - 1) + "]";
        return text.IndexOf(close, next, StringComparison.Ordinal) is >= 0 and var end ? end + close.Length - 1 : text.Length;
    }
}
