namespace PracticeWorld;

/// <summary>Network faults that tests and developers can cause.</summary>
public sealed class NetworkFaults
{
    /// <summary>New connections are refused.</summary>
    public volatile bool RefusesConnections;
    /// <summary>Connections stay open, but the client receives nothing more.</summary>
    public volatile bool SendsNothing;
    double delay;
    long fileBytes = long.MaxValue;

    /// <summary>Delay of all data in seconds.</summary>
    public double Delay { get => Volatile.Read(ref delay); set => Volatile.Write(ref delay, value); }

    /// <summary>Breaks the connection once after so many bytes of file downloads.</summary>
    public void CutFilesAfter(long bytes) => Volatile.Write(ref fileBytes, bytes);
    /// <summary>True while the break that <see cref="CutFilesAfter"/> has ordered is still to come.</summary>
    public bool WillCutFiles => Volatile.Read(ref fileBytes) != long.MaxValue;

    internal bool CountFileBytes(int bytes)
    {
        if (!WillCutFiles || Interlocked.Add(ref fileBytes, -bytes) >= 0) return false;
        CutFilesAfter(long.MaxValue);
        return true;
    }

    /// <summary>Closes all connections of one server type.</summary>
    public static void Drop(PracticeServer world, ServerType server = ServerType.Main) => ForEachSession(world, server, session => session.Close());

    static void ForEachSession(PracticeServer world, ServerType server, Action<Session> act) => world.RunAndWait(() =>
    {
        foreach (var session in world.Sessions.Where(session => session.Server == server).ToArray()) act(session);
    });
}
