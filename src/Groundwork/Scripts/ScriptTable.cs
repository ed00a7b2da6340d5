using MoonSharp.Interpreter;

namespace Groundwork;

/// <summary>A table of the scripts. Values are read from the table itself, not from its metatable.</summary>
public sealed class ScriptTable : IDisposable
{
    readonly ScriptRuntime runtime;
    Table? table;

    internal ScriptTable(ScriptRuntime runtime, Table table) => (this.runtime, this.table) = (runtime, table);

    internal Table Table => table ?? throw new ObjectDisposedException(nameof(ScriptTable));

    /// <summary>
    /// Returns a value converted to the requested type: a number, a text, another table, a delegate for a function, an interface for a table of
    /// functions, a list or dictionary for a table of values. Returns null if the value isn't defined.
    /// </summary>
    public T? Get<T>(object name)
    {
        var found = Table.RawGet(ScriptValues.From(runtime, name));
        if (found is null || found.IsNil()) return default;
        return ScriptValues.ConvertTo(runtime, found, typeof(T), out var value) >= 0 ? (T?)value
            : throw new ScriptError($"'{name}' is a {found.Type.ToString().ToLowerInvariant()} where {typeof(T).Name} is wanted");
    }

    public void Set(object name, object? value) => Table.Set(ScriptValues.From(runtime, name), ScriptValues.From(runtime, value));

    public ScriptTable? Metatable
    {
        get => Table.MetaTable is { } metatable ? new(runtime, metatable) : null;
        set => Table.MetaTable = value?.Table;
    }

    /// <summary>Releases the reference. The scripts can still use the table.</summary>
    public void Dispose() => table = null;
}
