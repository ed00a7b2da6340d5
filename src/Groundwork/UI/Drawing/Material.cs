namespace Groundwork;

/// <summary>A material: the name of a shader, and values by name. Values are stored even if the engine doesn't use them.</summary>
public class Material : LiveObject
{
    public static readonly Material Default = new("Default");

    readonly Dictionary<string, object?> values = [];
    UIMaterialProperties? uiProperties;

    public Material(string kind) => (Name, Kind) = (kind, kind);
    Material(Material other) : this(other.Kind) { Name = other.Name; Queue = other.Queue; values = new(other.values); }

    /// <summary>Name of the shader.</summary>
    public string Kind { get; set { if (field == value) return; field = value; Version++; } }
    public int Queue { get; set; } = 3000;
    /// <summary>Increases with every change, so that other code can notice it.</summary>
    public int Version { get; private set; }

    public Material Copy() => new(this);
    public bool Has(string key) => values.ContainsKey(key);
    public T? Get<T>(string key) => values.TryGetValue(key, out var value) && value is T found ? found : default;

    public void Set(string key, object? value)
    {
        if (values.TryGetValue(key, out var old) && Equals(old, value)) return;
        values[key] = value;
        Version++;
    }

    /// <summary>The properties that matter for the interface.</summary>
    internal UIMaterialProperties UIProperties => uiProperties is { } known && known.IsUpToDate(this) ? known : uiProperties = new(this);
}
