using MoonSharp.Interpreter;

namespace Groundwork;

/// <summary>
/// The module "lpeg" for scripts: patterns that parse texts. They are combined with operators: * (sequence), + (alternative), - (except), ^
/// (repetition), / (conversion of the result).
/// </summary>
sealed class ScriptPatterns
{
    sealed class PatternTable(Script script, Pattern pattern) : Table(script) { internal Pattern Pattern => pattern; }

    readonly ScriptRuntime runtime;
    readonly Table module, behaviour;

    ScriptPatterns(ScriptRuntime runtime)
    {
        this.runtime = runtime;
        (module, behaviour) = (new(runtime.Script), new(runtime.Script));
        AddBasicPatterns();
        AddCaptures();
        AddOperators();
        Define("match", given => Match(given));
        Define("type", given => given[0] is { Type: DataType.Table, Table: PatternTable } ? DynValue.NewString("pattern") : DynValue.Nil);
        Define("version", _ => DynValue.NewString("1.0"));
        Define("setmaxstack", _ => DynValue.Nil);
        Define("locale", AddCharacterClasses);
    }

    internal static ScriptTable CreateModule(ScriptRuntime runtime) => new(runtime, new ScriptPatterns(runtime).module);

    void Define(string name, Func<CallbackArguments, DynValue> act) => module[name] = DynValue.NewCallback((_, given) => act(given));
    void Define(string name, Func<CallbackArguments, Pattern> make) => Define(name, given => ToValue(make(given)));

    DynValue ToValue(Pattern pattern) => DynValue.NewTable(new PatternTable(runtime.Script, pattern) { MetaTable = behaviour });

    void AddBasicPatterns()
    {
        Define("P", given => ToPattern(given[0]));
        Define("B", given => new Behind(ToPattern(given[0])));
        Define("V", given => new RuleCall(given[0]));
        Define("S", given => CreateSet(given.AsType(0, "S", DataType.String).String));
        Define("R", given => CreateRanges([.. given.GetArray().Select(static range => range.CastToString() ?? "")]));
    }

    static OneCharacter CreateSet(string signs) => new(signs.Contains);

    static OneCharacter CreateRanges(string[] ranges) => Array.TrueForAll(ranges, static range => range.Length == 2)
        ? new(sign => Array.Exists(ranges, range => sign >= range[0] && sign <= range[1]))
        : throw new ScriptRuntimeException("a range needs two characters");

    void AddCaptures()
    {
        Define("C", given => new CapturePattern(CaptureKind.Text, ToPattern(given[0])));
        Define("Cp", _ => new CapturePattern(CaptureKind.Place, null));
        Define("Cc", given => new CapturePattern(CaptureKind.Values, null, values: given.GetArray()));
        Define("Carg", given => new CapturePattern(CaptureKind.Extra, null, given.AsType(0, "Carg", DataType.Number)));
        Define("Cb", given => new CapturePattern(CaptureKind.Earlier, null, given[0]));
        Define("Cg", given => new CapturePattern(CaptureKind.Group, ToPattern(given[0]), given.Count > 1 && !given[1].IsNil() ? given[1] : null));
        Define("Ct", given => new CapturePattern(CaptureKind.Table, ToPattern(given[0])));
        Define("Cs", given => new CapturePattern(CaptureKind.Replaced, ToPattern(given[0])));
        Define("Cf", given => new CapturePattern(CaptureKind.Fold, ToPattern(given[0]), given[1]));
        Define("Cmt", given => new FunctionPattern(ToPattern(given[0]), given[1]));
    }

    void AddOperators()
    {
        Operator("__mul", (one, other) => new Sequence(ToPattern(one), ToPattern(other)));
        Operator("__add", (one, other) => new Alternative(ToPattern(one), ToPattern(other)));
        Operator("__sub", (one, other) => new Sequence(new Ahead(ToPattern(other), false), ToPattern(one)));
        Operator("__unm", (one, _) => new Ahead(ToPattern(one), false));
        Operator("__len", (one, _) => new Ahead(ToPattern(one), true));
        Operator("__pow", (one, times) => new Repetition(ToPattern(one),
            (int)(times.CastToNumber() ?? throw new ScriptRuntimeException("a pattern is repeated by a number"))));
        Operator("__div", (one, into) => new CapturePattern(into.Type switch
        {
            DataType.String => CaptureKind.Format,
            DataType.Number => CaptureKind.Choice,
            DataType.Table => CaptureKind.Lookup,
            DataType.Function or DataType.ClrFunction => CaptureKind.Function,
            _ => throw new ScriptRuntimeException("invalid replacement value"),
        }, ToPattern(one), into));
        behaviour["__index"] = module;
    }

    void Operator(string name, Func<DynValue, DynValue, Pattern> join) =>
        behaviour[name] = DynValue.NewCallback((_, given) => ToValue(join(given[0], given.Count > 1 ? given[1] : DynValue.Nil)));

    /// <summary>Converts a value to a pattern. Strings, numbers, functions and tables of rules can be used as patterns.</summary>
    static Pattern ToPattern(DynValue value) => value.Type switch
    {
        DataType.Table when value.Table is PatternTable { Pattern: var pattern } => pattern,
        DataType.Table => CreateGrammar(value.Table),
        DataType.String => new ExactText(value.String),
        DataType.Number when value.Number < 0 => new Ahead(new AnyCharacters(-(int)value.Number), false),
        DataType.Number => new AnyCharacters((int)value.Number),
        DataType.Boolean => value.Boolean ? new ExactText("") : new Nothing(),
        DataType.Function or DataType.ClrFunction => new FunctionPattern(null, value),
        _ => throw new ScriptRuntimeException($"a pattern is wanted, not a {value.Type.ToString().ToLowerInvariant()}"),
    };

    /// <summary>The first entry is the initial rule or its name.</summary>
    static Grammar CreateGrammar(Table table)
    {
        var first = table.Get(1);
        bool named = first.Type == DataType.String && table.Get(first) is { Type: not DataType.Nil };
        var rules = table.Pairs.Where(pair => !named || !pair.Key.Equals(DynValue.NewNumber(1)))
            .ToDictionary(static pair => pair.Key, static pair => ToPattern(pair.Value));
        return rules.Count == 0 || first.IsNil() ? throw new ScriptRuntimeException("grammar has no initial rule")
            : new(rules, named ? first : DynValue.NewNumber(1));
    }

    DynValue Match(CallbackArguments given)
    {
        var (pattern, subject) = (ToPattern(given[0]), given.AsType(1, "match", DataType.String).String);
        int begin = given.Count > 2 && !given[2].IsNil() ? (int)given.AsType(2, "match", DataType.Number).Number : 1;
        int start = Math.Clamp(begin > 0 ? begin - 1 : begin < 0 ? subject.Length + begin : 0, 0, subject.Length);
        var match = new PatternMatch(runtime, subject, given.Count > 3 ? given.GetArray(3) : []);
        int end = match.Try(pattern, start);
        if (end < 0) return DynValue.Nil;
        return new CaptureValues(match).All(match.Found) is { Length: > 0 } taken ? DynValue.NewTuple(taken) : DynValue.NewNumber(end + 1);
    }

    static readonly (string Name, Func<char, bool> Fits)[] classes =
    [
        ("alnum", char.IsAsciiLetterOrDigit), ("alpha", char.IsAsciiLetter), ("cntrl", static sign => sign is < ' ' or '\x7F'),
        ("digit", char.IsAsciiDigit), ("graph", static sign => sign is > ' ' and < '\x7F'), ("lower", char.IsAsciiLetterLower),
        ("print", static sign => sign is >= ' ' and < '\x7F'), ("space", static sign => sign is ' ' or >= '\t' and <= '\r'),
        ("punct", static sign => sign is > ' ' and < '\x7F' && !char.IsAsciiLetterOrDigit(sign)), ("upper", char.IsAsciiLetterUpper),
        ("xdigit", char.IsAsciiHexDigit),
    ];

    DynValue AddCharacterClasses(CallbackArguments given)
    {
        var into = given.Count > 0 && given[0].Type == DataType.Table ? given[0].Table : new Table(runtime.Script);
        foreach (var (name, fits) in classes) into[name] = ToValue(new OneCharacter(fits));
        return DynValue.NewTable(into);
    }
}
