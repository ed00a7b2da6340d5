using System.Collections.Concurrent;

namespace Groundwork;

/// <summary>Runs code from other threads on the main thread, at the start of the next frame.</summary>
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

/// <summary>Runs work on the thread pool. Always use this class, because an unhandled exception there would end the program.</summary>
public static class Background
{
    static int activeCount;

    /// <summary>Number of tasks that are still running. Tests that control the clock wait for them.</summary>
    public static int ActiveCount => Volatile.Read(ref activeCount);

    /// <summary>For work that mostly waits, such as a call to a server.</summary>
    public static void Run(Func<Task> work)
    {
        Interlocked.Increment(ref activeCount);
        Task.Run(async () =>
        {
            try { await work().ConfigureAwait(false); }
            catch (Exception failure) { LogBook.Exception(failure, "Background work"); }
            finally { Interlocked.Decrement(ref activeCount); }
        });
    }

    /// <param name="done">Called on the same thread, even if the work fails.</param>
    public static void Run(Action work, Action? done = null)
    {
        Interlocked.Increment(ref activeCount);
        ThreadPool.QueueUserWorkItem(_ =>
        {
            try { work(); }
            catch (Exception failure) { LogBook.Exception(failure, "Background work"); }
            finally
            {
                try { done?.Invoke(); }
                catch (Exception failure) { LogBook.Exception(failure, "End of background work"); }
                Interlocked.Decrement(ref activeCount);
            }
        });
    }
}
