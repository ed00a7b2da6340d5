namespace Groundwork;

/// <summary>A log of events in order. Reading it clears it.</summary>
public sealed class Notes : List<string>
{
    public string Read(string between = " ")
    {
        var all = string.Join(between, this);
        Clear();
        return all;
    }
}

/// <summary>Collects the log messages from now on that are warnings or worse.</summary>
public sealed class Complaints : List<string>, IDisposable
{
    readonly LogKind[] harmless;

    public Complaints(params LogKind[] harmless)
    {
        this.harmless = [LogKind.Log, .. harmless];
        LogBook.AddListener(OnLogged);
    }

    // Any thread may log.
    void OnLogged(string line, string stack, LogKind kind) { if (!harmless.Contains(kind)) lock (this) Add(line); }

    public void Dispose() => LogBook.RemoveListener(OnLogged);
}
