namespace Groundwork;

/// <summary>What happened, in its order, until the test reads it.</summary>
public sealed class Notes : List<string>
{
    public string Read(string between = " ")
    {
        var all = string.Join(between, this);
        Clear();
        return all;
    }
}

/// <summary>What the log complains about from now on: warnings and worse.</summary>
public sealed class Complaints : List<string>, IDisposable
{
    readonly LogKind[] harmless;

    public Complaints(params LogKind[] harmless)
    {
        this.harmless = [LogKind.Log, .. harmless];
        LogBook.AddListener(Hear);
    }

    // Any thread may complain.
    void Hear(string line, string stack, LogKind kind) { if (!harmless.Contains(kind)) lock (this) Add(line); }

    public void Dispose() => LogBook.RemoveListener(Hear);
}
