using System.Xml.Linq;
using static Groundwork.XmlWords;

namespace Groundwork;

/// <summary>One state of a machine: which clip plays, how it is left, what the game does in it.</summary>
public sealed class MachineState
{
    static readonly HashSet<string> missed = [];

    internal MachineState(XElement text)
    {
        Text = text;
        Name = Word("name") ?? throw new FormatException("a state has no name");
        Hash = MachineAsset.Hash(Name);
        Clip = Word("clip") ?? Name;
        Length = ValueText.Number(Word("length") ?? "0");
        Loops = Word("loop") == "true";
        ToEnd = Word("leaves") == "end";
        Then = Word("then") is { } next ? MachineAsset.Hash(next) : 0;
        Blend = ValueText.Number(Word("blend") ?? "0.1");
        Actions = Whole("action");
        Turns = Whole("turns");
        Events = ClipEvent.Read(text);
    }

    internal XElement Text { get; }
    public string Name { get; }
    public int Hash { get; }
    public string Clip { get; }
    /// <summary>In seconds; 0 = as long as the clip.</summary>
    public float Length { get; }
    public bool Loops { get; }
    /// <summary>Plays out before it goes to the state of the present action; others go as soon as the action changes.</summary>
    public bool ToEnd { get; }
    /// <summary>The state that always follows when it has played out.</summary>
    internal int Then { get; }
    /// <summary>Seconds in which the figure finds into it from its last pose.</summary>
    internal float Blend { get; }
    internal int[] Actions { get; }
    /// <summary>Actions that ask for another state than the present one: all that name the number take turns.</summary>
    internal int[] Turns { get; }
    internal ClipEvent[] Events { get; }

    string? Word(string name) => (string?)Text.Attribute(name);
    int[] Whole(string name) => [.. ValueText.Words(Word(name) ?? "").Select(ValueText.Read<int>)];

    /// <summary>New hooks for one machine: hooks="Idle_0", or a child element of the class's name that fills its fields.</summary>
    internal StateHook[] MakeHooks(string machine)
    {
        var made = new List<StateHook>();
        foreach (var name in ValueText.Words(Word("hooks") ?? "")) if (Make(name, machine) is { } hook) made.Add(hook);
        foreach (var child in Text.Elements())
            if (child.Name.LocalName != "event" && Make(child.Name.LocalName, machine) is { } hook)
            {
                var place = new FillPlace($"Machine {machine}, {Name}");
                FieldFiller.FillAll(hook, child, place);
                place.Finish();
                made.Add(hook);
            }
        return [.. made];
    }

    internal IEnumerable<string> HookNames => ValueText.Words(Word("hooks") ?? "").Concat(Text.Elements().Select(child => child.Name.LocalName).Where(name => name != "event"));

    StateHook? Make(string name, string machine)
    {
        if (ClassNames.Find(name) is { IsAbstract: false } type && type.IsSubclassOf(typeof(StateHook))) return (StateHook)Activator.CreateInstance(type, nonPublic: true)!;
        if (missed.Add(name)) LogBook.Warning("Machine {0}: the state {1} names {2}, which is no class for states", machine, Name, name);
        return null;
    }
}

/// <summary>
/// How a figure goes from one movement to the next, written as text in assets/machines: its states, and which of them belongs to
/// which value of the parameter "Action". A machine may be like another one and change some of its states.
/// </summary>
[ReadsAsset("machine", typeof(MachineAsset), Folder = "machines")]
public sealed class MachineAsset : LiveObject
{
    static readonly Dictionary<string, MachineAsset?> known = [];
    static string[]? written;

    readonly Dictionary<int, MachineState> states = [];
    readonly Dictionary<int, MachineState> byAction = [];

    MachineAsset(string name, XElement text)
    {
        Name = name;
        text = Whole(text, 0);
        foreach (var one in text.Elements("state"))
        {
            var state = new MachineState(one);
            if (!states.TryAdd(state.Hash, state)) throw new FormatException($"two states share the name or the hash of {state.Name}");
            Start ??= state;
            foreach (int action in state.Actions)
                if (!byAction.TryAdd(action, state)) throw new FormatException($"{state.Name} and {byAction[action].Name} share the action {action}");
        }
        if (Start is null) throw new FormatException("it has no states");
        Parameters = [.. ValueText.Words(Word(text, "parameters") ?? (byAction.Count > 0 ? "Action" : "")).Select(Hash)];
    }

    public static readonly int Action = Hash("Action");

    /// <summary>The same number for a name in every run and on every machine; 0 for no name.</summary>
    public static int Hash(string? name)
    {
        if (string.IsNullOrEmpty(name)) return 0;
        uint hash = 2166136261;
        foreach (char letter in name) hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }

    /// <summary>The first one written.</summary>
    public MachineState Start { get; }
    public IReadOnlyCollection<MachineState> States => states.Values;
    /// <summary>Hashes of the names of its whole numbers.</summary>
    public IReadOnlyList<int> Parameters { get; }

    public MachineState? Find(int state) => states.GetValueOrDefault(state);

    /// <summary>The state of an action, seen from the present one.</summary>
    internal MachineState? Of(int action, MachineState? present)
    {
        if (byAction.TryGetValue(action, out var one)) return one;
        MachineState? first = null;
        bool passed = false;
        foreach (var state in states.Values)
        {
            if (!state.Turns.Contains(action)) continue;
            if (passed) return state;
            first ??= state;
            passed = state == present;
        }
        return first;
    }

    internal bool HasActions => byAction.Count > 0;

    static XElement Whole(XElement text, int depth)
    {
        if (Word(text, "like") is not { } other) return text;
        if (depth > 8 || !AssetFolder.Has($"machines/{other}.xml")) throw new FormatException($"it is like {other}, which is no machine or is like itself");
        var whole = new XElement(Whole(AssetFolder.Xml($"machines/{other}.xml"), depth + 1));
        foreach (var given in text.Attributes()) whole.SetAttributeValue(given.Name, given.Value);
        foreach (var state in text.Elements("state"))
            if (whole.Elements("state").FirstOrDefault(one => Word(one, "name") == Word(state, "name")) is { } same) same.ReplaceWith(state); else whole.Add(state);
        return whole;
    }

    public static MachineAsset Parse(string name, string xml) => new(name, XElement.Parse(xml));
    static MachineAsset Read(AssetFile file) => new(file.Name, file.Xml);

    static string[] Written => written ??= [.. AssetFolder.Files("machines", ".xml").Select(file => Path.GetFileNameWithoutExtension(file))];

    /// <summary>
    /// By the name of its file. A file whose name ends with "_" serves all longer names that begin so. A machine that was unloaded
    /// with the models of a map is read again.
    /// </summary>
    public static MachineAsset? Find(string name)
    {
        if (known.TryGetValue(name, out var found) && found is not { Gone: true }) return found;
        found = null;
        var file = Written.Contains(name) ? name : Written.Where(one => one.EndsWith('_') && name.StartsWith(one, StringComparison.Ordinal)).MaxBy(one => one.Length);
        if (file is null) LogBook.Error("There is no machine {0}", name);
        else
            try { found = new(name, AssetFolder.Xml($"machines/{file}.xml")); }
            catch (Exception failure) { LogBook.Exception(failure, $"Machine {name}"); }
        return known[name] = found;
    }

    /// <summary>Models without a machine of their own move like their kind.</summary>
    static MachineAsset? StandIn(string name) => Find(name);
}
