namespace PracticeWorld;

/// <summary>What can go wrong between a client and its server, on demand.</summary>
public sealed class NetworkFaults
{
    /// <summary>Nobody gets in.</summary>
    public volatile bool RefusesConnections;
    /// <summary>The lines stay up and carry nothing more to the client.</summary>
    public volatile bool SendsNothing;
    double delay;
    long fileBytes = long.MaxValue;

    /// <summary>Seconds by which everything comes late.</summary>
    public double Delay { get => Volatile.Read(ref delay); set => Volatile.Write(ref delay, value); }

    /// <summary>So many bytes of files go out; then the line breaks, once.</summary>
    public void CutFilesAfter(long bytes) => Volatile.Write(ref fileBytes, bytes);
    /// <summary>It has not broken yet.</summary>
    public bool WillCutFiles => Volatile.Read(ref fileBytes) != long.MaxValue;

    internal bool CutsFile(int bytes)
    {
        if (!WillCutFiles || Interlocked.Add(ref fileBytes, -bytes) >= 0) return false;
        CutFilesAfter(long.MaxValue);
        return true;
    }

    /// <summary>Cuts every line of this kind.</summary>
    public static void Drop(PracticeServer world, ServerType server = ServerType.Main) => Each(world, server, session => session.Close());

    static void Each(PracticeServer world, ServerType server, Action<Session> act) => world.RunAndWait(() =>
    {
        foreach (var session in world.Sessions.Where(session => session.Server == server).ToArray()) act(session);
    });
}
