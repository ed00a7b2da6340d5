using System.Collections.Concurrent;

namespace Groundwork;

/// <summary>Brings results of other threads to the start of the next frame.</summary>
public static class MainThread
{
    static readonly ConcurrentQueue<Action> posted = new();

    public static void Post(Action call) => posted.Enqueue(call);

    internal static void RunPosted()
    {
        for (int left = posted.Count; left > 0 && posted.TryDequeue(out var call); left--)
            try { call(); }
            catch (Exception failure) { LogBook.Exception(failure, "Posted call"); }
    }

    internal static void Reset() => posted.Clear();
}

/// <summary>Work on the thread pool. An exception that left a pool item would end the process, so all go through here.</summary>
public static class Background
{
    static int underWay;

    /// <summary>Work that has not ended yet. A test that moves the clock itself waits for it.</summary>
    public static int ActiveCount => Volatile.Read(ref underWay);

    /// <summary>Work that waits more than it works, such as a call to a server.</summary>
    public static void Run(Func<Task> work)
    {
        Interlocked.Increment(ref underWay);
        Task.Run(async () =>
        {
            try { await work().ConfigureAwait(false); }
            catch (Exception failure) { LogBook.Exception(failure, "Background work"); }
            finally { Interlocked.Decrement(ref underWay); }
        });
    }

    /// <param name="done">Called on the pool thread whatever happened, so that nobody waits for ever.</param>
    public static void Run(Action work, Action? done = null)
    {
        Interlocked.Increment(ref underWay);
        ThreadPool.QueueUserWorkItem(_ =>
        {
            try { work(); }
            catch (Exception failure) { LogBook.Exception(failure, "Background work"); }
            finally
            {
                try { done?.Invoke(); }
                catch (Exception failure) { LogBook.Exception(failure, "End of background work"); }
                Interlocked.Decrement(ref underWay);
            }
        });
    }
}
