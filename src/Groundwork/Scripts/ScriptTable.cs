using MoonSharp.Interpreter;

namespace Groundwork;

/// <summary>A table of the scripts, as the game reads and fills it. Names are looked up in the table itself, not behind it.</summary>
public sealed class ScriptTable : IDisposable
{
    readonly ScriptRuntime runtime;
    Table? table;

    internal ScriptTable(ScriptRuntime runtime, Table table) => (this.runtime, this.table) = (runtime, table);

    internal Table Table => table ?? throw new ObjectDisposedException(nameof(ScriptTable));

    /// <summary>
    /// A value in the shape the game wants: a number, a text, another table, a delegate for a function, an interface for a table
    /// of functions, a dictionary or list for a table of values. Null when the scripts have not defined it.
    /// </summary>
    public T? Get<T>(object name)
    {
        var found = Table.RawGet(ScriptValues.From(runtime, name));
        if (found is null || found.IsNil()) return default;
        return ScriptValues.To(runtime, found, typeof(T), out var value) >= 0 ? (T?)value
            : throw new ScriptError($"'{name}' is a {found.Type.ToString().ToLowerInvariant()} where {typeof(T).Name} is wanted");
    }

    public void Set(object name, object? value) => Table.Set(ScriptValues.From(runtime, name), ScriptValues.From(runtime, value));

    public ScriptTable? Behind
    {
        get => Table.MetaTable is { } behind ? new(runtime, behind) : null;
        set => Table.MetaTable = value?.Table;
    }

    /// <summary>Lets go of the table; the scripts keep theirs.</summary>
    public void Dispose() => table = null;
}
