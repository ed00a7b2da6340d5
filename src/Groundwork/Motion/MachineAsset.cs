using System.Xml.Linq;
using static Groundwork.XmlAttributes;

namespace Groundwork;

/// <summary>A state of a <see cref="MachineAsset"/>: its clip, how it ends, and the game code that runs in it.</summary>
public sealed class MachineState
{
    static readonly HashSet<string> missingHooks = [];

    internal MachineState(XElement text)
    {
        Text = text;
        Name = ReadText("name") ?? throw new FormatException("a state has no name");
        Hash = MachineAsset.Hash(Name);
        Clip = ReadText("clip") ?? Name;
        Length = ValueText.Number(ReadText("length") ?? "0");
        Loops = ReadText("loop") == "true";
        PlaysToEnd = ReadText("leaves") == "end";
        NextState = ReadText("then") is { } next ? MachineAsset.Hash(next) : 0;
        BlendSeconds = ValueText.Number(ReadText("blend") ?? "0.1");
        Actions = ReadInts("action");
        AlternatingActions = ReadInts("turns");
        Events = ClipEvent.Read(text);
    }

    internal XElement Text { get; }
    public string Name { get; }
    public int Hash { get; }
    public string Clip { get; }
    /// <summary>In seconds; 0 for the length of the clip.</summary>
    public float Length { get; }
    public bool Loops { get; }
    /// <summary>True if the clip plays to its end before the state changes. Otherwise the state changes as soon as the action does.</summary>
    public bool PlaysToEnd { get; }
    /// <summary>Hash of the state that always follows at the end; 0 if the action decides.</summary>
    internal int NextState { get; }
    /// <summary>Seconds for the transition from the previous pose.</summary>
    internal float BlendSeconds { get; }
    internal int[] Actions { get; }
    /// <summary>Actions for which several states alternate. Each time the action is repeated, the next of them is played.</summary>
    internal int[] AlternatingActions { get; }
    internal ClipEvent[] Events { get; }

    string? ReadText(string name) => (string?)Text.Attribute(name);
    int[] ReadInts(string name) => [.. ValueText.SplitWords(ReadText(name) ?? "").Select(ValueText.Read<int>)];

    /// <summary>
    /// Creates the hooks of this state for one machine. They are listed in hooks="Idle_0", or are child elements with the name of the class and
    /// values for its fields.
    /// </summary>
    internal StateHook[] MakeHooks(string machine)
    {
        var made = new List<StateHook>();
        foreach (var name in ValueText.SplitWords(ReadText("hooks") ?? "")) if (CreateHook(name, machine) is { } hook) made.Add(hook);
        foreach (var child in Text.Elements())
            if (child.Name.LocalName != "event" && CreateHook(child.Name.LocalName, machine) is { } hook)
            {
                var context = new FillContext($"Machine {machine}, {Name}");
                FieldFiller.FillAll(hook, child, context);
                context.Finish();
                made.Add(hook);
            }
        return [.. made];
    }

    internal IEnumerable<string> HookNames =>
        ValueText.SplitWords(ReadText("hooks") ?? "").Concat(Text.Elements().Select(child => child.Name.LocalName).Where(name => name != "event"));

    StateHook? CreateHook(string name, string machine)
    {
        if (ClassNames.Find(name) is { IsAbstract: false } type && type.IsSubclassOf(typeof(StateHook)))
            return (StateHook)Activator.CreateInstance(type, nonPublic: true)!;
        if (missingHooks.Add(name)) LogBook.Warning("Machine {0}: the state {1} names {2}, which is no class for states", machine, Name, name);
        return null;
    }
}

/// <summary>
/// An animation state machine, from an XML file in assets/machines: its states, and the state for each value of the parameter "Action". With
/// like="..." it inherits from another machine and changes some of its states.
/// </summary>
[ReadsAsset("machine", typeof(MachineAsset), Folder = "machines")]
public sealed class MachineAsset : LiveObject
{
    static readonly Dictionary<string, MachineAsset?> cache = [];
    static string[]? files;

    readonly Dictionary<int, MachineState> states = [];
    readonly Dictionary<int, MachineState> byAction = [];

    MachineAsset(string name, XElement text)
    {
        Name = name;
        text = MergeWithBase(text, 0);
        foreach (var element in text.Elements("state"))
        {
            var state = new MachineState(element);
            if (!states.TryAdd(state.Hash, state)) throw new FormatException($"two states share the name or the hash of {state.Name}");
            Start ??= state;
            foreach (int action in state.Actions)
                if (!byAction.TryAdd(action, state)) throw new FormatException($"{state.Name} and {byAction[action].Name} share the action {action}");
        }
        if (Start is null) throw new FormatException("it has no states");
        Parameters = [.. ValueText.SplitWords(ReadAttribute(text, "parameters") ?? (byAction.Count > 0 ? "Action" : "")).Select(Hash)];
    }

    public static readonly int Action = Hash("Action");

    /// <summary>A hash of the name that is the same in every run; 0 for no name.</summary>
    public static int Hash(string? name)
    {
        if (string.IsNullOrEmpty(name)) return 0;
        uint hash = 2166136261;
        foreach (char letter in name) hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }

    /// <summary>The first state in the file.</summary>
    public MachineState Start { get; }
    public IReadOnlyCollection<MachineState> States => states.Values;
    /// <summary>Hashes of the names of the integer parameters.</summary>
    public IReadOnlyList<int> Parameters { get; }

    public MachineState? Find(int state) => states.GetValueOrDefault(state);

    /// <summary>The state for an action. If several states alternate, the one after <c>current</c>.</summary>
    internal MachineState? FindForAction(int action, MachineState? current)
    {
        if (byAction.TryGetValue(action, out var machineState)) return machineState;
        MachineState? first = null;
        bool isNext = false;
        foreach (var state in states.Values)
        {
            if (!state.AlternatingActions.Contains(action)) continue;
            if (isNext) return state;
            first ??= state;
            isNext = state == current;
        }
        return first;
    }

    internal bool HasActions => byAction.Count > 0;

    static XElement MergeWithBase(XElement text, int depth)
    {
        if (ReadAttribute(text, "like") is not { } other) return text;
        if (depth > 8 || !AssetFolder.Has($"machines/{other}.xml"))
            throw new FormatException($"it is like {other}, which is no machine or is like itself");
        var whole = new XElement(MergeWithBase(AssetFolder.ReadXml($"machines/{other}.xml"), depth + 1));
        foreach (var attribute in text.Attributes()) whole.SetAttributeValue(attribute.Name, attribute.Value);
        foreach (var state in text.Elements("state"))
            if (whole.Elements("state").FirstOrDefault(one => ReadAttribute(one, "name") == ReadAttribute(state, "name")) is { } same)
                same.ReplaceWith(state);
            else whole.Add(state);
        return whole;
    }

    public static MachineAsset Parse(string name, string xml) => new(name, XElement.Parse(xml));
    static MachineAsset Read(AssetFile file) => new(file.Name, file.Xml);

    static string[] Files => files ??= [.. AssetFolder.FindFiles("machines", ".xml").Select(file => Path.GetFileNameWithoutExtension(file))];

    /// <summary>
    /// Finds a machine by its file name. If a file's name ends with "_", it is used for all names that start with it. A machine that was unloaded
    /// with a map's models is loaded again.
    /// </summary>
    public static MachineAsset? Find(string name)
    {
        if (cache.TryGetValue(name, out var found) && found is not { IsDestroyed: true }) return found;
        found = null;
        var file = Files.Contains(name) ? name
            : Files.Where(one => one.EndsWith('_') && name.StartsWith(one, StringComparison.Ordinal)).MaxBy(one => one.Length);
        if (file is null) LogBook.Error("There is no machine {0}", name);
        else
            try { found = new(name, AssetFolder.ReadXml($"machines/{file}.xml")); }
            catch (Exception failure) { LogBook.Exception(failure, $"Machine {name}"); }
        return cache[name] = found;
    }

    /// <summary>Models without a machine of their own use the one for their kind.</summary>
    static MachineAsset? StandIn(string name) => Find(name);
}
