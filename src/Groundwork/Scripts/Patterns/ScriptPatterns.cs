/*
 * Builds the table of functions with which scripts create, combine and run patterns. The
 * constructor fills the module and one metatable; every function or operator that makes a pattern
 * converts its operands with ToPattern and wraps the new tree in a PatternTable. Nothing is
 * matched until the script calls match, which runs the tree through a PatternMatch and then lets
 * CaptureValues turn the captures into results.
 */
using MoonSharp.Interpreter;

namespace Groundwork;

/// <summary>
/// The module "lpeg" for scripts: patterns that parse texts. They are combined with operators: * (sequence), + (alternative), - (except), ^
/// (repetition), / (conversion of the result).
/// </summary>
sealed class ScriptPatterns
{
    /// <summary>
    /// To scripts a pattern is a table; the subclass carries the tree and lets ToPattern tell a
    /// pattern from a table of rules.
    /// </summary>
    sealed class PatternTable(Script script, Pattern pattern) : Table(script) { internal Pattern Pattern => pattern; }

    readonly ScriptRuntime runtime;
    /// <summary>
    /// The metatable is shared by all patterns of this module and gives them their operators.
    /// </summary>
    readonly Table module, metatable;

    ScriptPatterns(ScriptRuntime runtime)
    {
        // The fields must be set before the calls below, because these write into both tables.
        this.runtime = runtime;
        (module, metatable) = (new(runtime.Script), new(runtime.Script));
        AddBasicPatterns();
        AddCaptures();
        AddOperators();
        Define("match", args => Match(args));
        Define("type", args => args[0] is { Type: DataType.Table, Table: PatternTable } ? DynValue.NewString("pattern") : DynValue.Nil);
        Define("version", _ => DynValue.NewString("1.0"));
        // Accepted without effect: PatternMatch.Try limits the depth by the stack that is really
        // left.
        Define("setmaxstack", _ => DynValue.Nil);
        Define("locale", AddCharacterClasses);
    }

    internal static ScriptTable CreateModule(ScriptRuntime runtime) => new(runtime, new ScriptPatterns(runtime).module);

    void Define(string name, Func<CallbackArguments, DynValue> function) => module[name] = DynValue.NewCallback((_, args) => function(args));
    /// <summary>
    /// Chosen when the lambda returns a Pattern, which is then wrapped for the script.
    /// </summary>
    void Define(string name, Func<CallbackArguments, Pattern> make) => Define(name, args => ToValue(make(args)));

    DynValue ToValue(Pattern pattern) => DynValue.NewTable(new PatternTable(runtime.Script, pattern) { MetaTable = metatable });

    void AddBasicPatterns()
    {
        Define("P", args => ToPattern(args[0]));
        Define("B", args => new Lookbehind(ToPattern(args[0])));
        // Stores only the name. The rule is looked up during matching, so rules can refer to
        // themselves and to later ones.
        Define("V", args => new RuleCall(args[0]));
        Define("S", args => CreateSet(args.AsType(0, "S", DataType.String).String));
        // An argument that is neither a string nor a number becomes "", which CreateRanges
        // rejects.
        Define("R", args => CreateRanges([.. args.GetArray().Select(static range => range.CastToString() ?? "")]));
    }

    static OneCharacter CreateSet(string characters) => new(characters.Contains);

    /// <summary>
    /// Both ends are included, and characters are compared by their code: "az" fits a to z, while
    /// "za" fits nothing.
    /// </summary>
    static OneCharacter CreateRanges(string[] ranges) => Array.TrueForAll(ranges, static range => range.Length == 2)
        ? new(sign => Array.Exists(ranges, range => sign >= range[0] && sign <= range[1]))
        : throw new ScriptRuntimeException("a range needs two characters");

    void AddCaptures()
    {
        Define("C", args => new CapturePattern(CaptureKind.Text, ToPattern(args[0])));
        Define("Cp", _ => new CapturePattern(CaptureKind.Position, null));
        // Has no body, so it matches anywhere without consuming text.
        Define("Cc", args => new CapturePattern(CaptureKind.Values, null, values: args.GetArray()));
        // Counts from 1 after the first three arguments of match, so Carg(1) reads the fourth.
        Define("Carg", args => new CapturePattern(CaptureKind.Extra, null, args.AsType(0, "Carg", DataType.Number)));
        Define("Cb", args => new CapturePattern(CaptureKind.BackReference, null, args[0]));
        // Without a name, or with nil, the group passes its values on; with a name it keeps them
        // for Cb and Ct.
        Define("Cg", args => new CapturePattern(CaptureKind.Group, ToPattern(args[0]), args.Count > 1 && !args[1].IsNil() ? args[1] : null));
        Define("Ct", args => new CapturePattern(CaptureKind.Table, ToPattern(args[0])));
        Define("Cs", args => new CapturePattern(CaptureKind.Substitution, ToPattern(args[0])));
        Define("Cf", args => new CapturePattern(CaptureKind.Fold, ToPattern(args[0]), args[1]));
        // Unlike the function of "/", this one runs during matching, even in an alternative that
        // is later given up.
        Define("Cmt", args => new FunctionPattern(ToPattern(args[0]), args[1]));
    }

    void AddOperators()
    {
        // Both sides are converted, so one operand can be a plain string or number, as in "a" *
        // P("b").
        DefineOperator("__mul", (one, other) => new Sequence(ToPattern(one), ToPattern(other)));
        DefineOperator("__add", (one, other) => new Alternative(ToPattern(one), ToPattern(other)));
        // The exception is tested first, at the same position and without consuming text; only
        // then is the left side matched.
        DefineOperator("__sub", (one, other) => new Sequence(new Lookahead(ToPattern(other), false), ToPattern(one)));
        DefineOperator("__unm", (one, _) => new Lookahead(ToPattern(one), false));
        DefineOperator("__len", (one, _) => new Lookahead(ToPattern(one), true));
        // p^0 takes any number of repetitions, p^2 at least two and p^-1 at most one. Fractions
        // are cut off.
        DefineOperator("__pow", (one, times) => new Repetition(ToPattern(one),
            (int)(times.CastToNumber() ?? throw new ScriptRuntimeException("a pattern is repeated by a number"))));
        // The type of the right operand decides how the result is converted.
        DefineOperator("__div", (one, into) => new CapturePattern(into.Type switch
        {
            DataType.String => CaptureKind.Format,
            DataType.Number => CaptureKind.Choice,
            DataType.Table => CaptureKind.Lookup,
            DataType.Function or DataType.ClrFunction => CaptureKind.Function,
            _ => throw new ScriptRuntimeException("invalid replacement value"),
        }, ToPattern(one), into));
        // Lets scripts call module functions as methods, as in p:match(text). It refers to the
        // module itself, so functions defined later are found too.
        metatable["__index"] = module;
    }

    void DefineOperator(string name, Func<DynValue, DynValue, Pattern> combine) =>
        metatable[name] = DynValue.NewCallback((_, args) => ToValue(combine(args[0], args.Count > 1 ? args[1] : DynValue.Nil)));

    /// <summary>Converts a value to a pattern. Strings, numbers, functions and tables of rules can be used as patterns.</summary>
    static Pattern ToPattern(DynValue value) => value.Type switch
    {
        DataType.Table when value.Table is PatternTable { Pattern: var pattern } => pattern,
        DataType.Table => CreateGrammar(value.Table),
        DataType.String => new ExactText(value.String),
        DataType.Number when value.Number < 0 => new Lookahead(new AnyCharacters(-(int)value.Number), false),
        DataType.Number => new AnyCharacters((int)value.Number),
        DataType.Boolean => value.Boolean ? new ExactText("") : new NoText(),
        DataType.Function or DataType.ClrFunction => new FunctionPattern(null, value),
        _ => throw new ScriptRuntimeException($"a pattern is wanted, not a {value.Type.ToString().ToLowerInvariant()}"),
    };

    /// <summary>The first entry is the initial rule or its name.</summary>
    static Grammar CreateGrammar(Table table)
    {
        var first = table.Get(1);
        // Entry 1 is a name only if the table has a rule under that string. { "S", S = p } starts
        // with S, but { "abc" } has a single rule that matches the text abc.
        bool named = first.Type == DataType.String && table.Get(first) is { Type: not DataType.Nil };
        // A name in entry 1 is left out, since ToPattern would otherwise turn it into a rule
        // matching that name as text.
        var rules = table.Pairs.Where(pair => !named || !pair.Key.Equals(DynValue.NewNumber(1)))
            .ToDictionary(static pair => pair.Key, static pair => ToPattern(pair.Value));
        return rules.Count == 0 || first.IsNil() ? throw new ScriptRuntimeException("grammar has no initial rule")
            : new(rules, named ? first : DynValue.NewNumber(1));
    }

    DynValue Match(CallbackArguments args)
    {
        var (pattern, subject) = (ToPattern(args[0]), args.AsType(1, "match", DataType.String).String);
        int begin = args.Count > 2 && !args[2].IsNil() ? (int)args.AsType(2, "match", DataType.Number).Number : 1;
        // Converts a position counted from 1 to an index from 0; negative ones count from the end.
        // For "hello", 2 gives 1, -1 gives 4, and 20 is limited to 5.
        int start = Math.Clamp(begin > 0 ? begin - 1 : begin < 0 ? subject.Length + begin : 0, 0, subject.Length);
        // A new state for each call, so captures, rules and the time limit start afresh.
        var match = new PatternMatch(runtime, subject, args.Count > 3 ? args.GetArray(3) : []);
        // Tried only at this position; a pattern that should search further on must skip text
        // itself.
        int end = match.Try(pattern, start);
        if (end < 0) return DynValue.Nil;
        // If no values result, the script gets the position after the match: "ab" matched from the
        // beginning gives 3. This also happens if the only capture is a named group.
        return new CaptureValues(match).GetAllValues(match.Found) is { Length: > 0 } taken ? DynValue.NewTuple(taken) : DynValue.NewNumber(end + 1);
    }

    /// <summary>
    /// Only ASCII characters belong to these classes, whatever the culture of the system.
    /// </summary>
    static readonly (string Name, Func<char, bool> Fits)[] classes =
    [
        ("alnum", char.IsAsciiLetterOrDigit), ("alpha", char.IsAsciiLetter), ("cntrl", static sign => sign is < ' ' or '\x7F'),
        ("digit", char.IsAsciiDigit), ("graph", static sign => sign is > ' ' and < '\x7F'), ("lower", char.IsAsciiLetterLower),
        ("print", static sign => sign is >= ' ' and < '\x7F'), ("space", static sign => sign is ' ' or >= '\t' and <= '\r'),
        ("punct", static sign => sign is > ' ' and < '\x7F' && !char.IsAsciiLetterOrDigit(sign)), ("upper", char.IsAsciiLetterUpper),
        ("xdigit", char.IsAsciiHexDigit),
    ];

    /// <summary>
    /// Fills the table given by the script, replacing entries of the same names, or a new one if
    /// there is none.
    /// </summary>
    DynValue AddCharacterClasses(CallbackArguments args)
    {
        var into = args.Count > 0 && args[0].Type == DataType.Table ? args[0].Table : new Table(runtime.Script);
        foreach (var (name, fits) in classes) into[name] = ToValue(new OneCharacter(fits));
        return DynValue.NewTable(into);
    }
}
