namespace Groundwork;

/// <summary>How something is drawn: a kind by name and values by name, kept even where nothing draws them.</summary>
public class Surface : LiveObject
{
    public static readonly Surface Default = new("Default");

    readonly Dictionary<string, object?> values = [];
    FlatLook? flat;

    public Surface(string kind) => (Name, Kind) = (kind, kind);
    Surface(Surface other) : this(other.Kind) { Name = other.Name; Queue = other.Queue; values = new(other.values); }

    /// <summary>Name of the shader behind it.</summary>
    public string Kind { get; set { if (field == value) return; field = value; Version++; } }
    public int Queue { get; set; } = 3000;
    /// <summary>Grows with every change, so that drawings know when to look again.</summary>
    public int Version { get; private set; }

    public Surface Copy() => new(this);
    public bool Has(string key) => values.ContainsKey(key);
    public T? Get<T>(string key) => values.TryGetValue(key, out var value) && value is T found ? found : default;

    public void Set(string key, object? value)
    {
        if (values.TryGetValue(key, out var old) && Equals(old, value)) return;
        values[key] = value;
        Version++;
    }

    /// <summary>What the interface makes of it.</summary>
    internal FlatLook Flat => flat is { } known && known.Fits(this) ? known : flat = new(this);
}
