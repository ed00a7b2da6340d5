using System.Net;
using System.Net.Sockets;
using PracticeWorld.Features;

namespace PracticeWorld;

/// <summary>
/// A small game server on this machine, for playing and testing without the real one. It uses the real protocol over real sockets, with the
/// client's own record classes. All features run on one thread.
/// </summary>
public sealed class PracticeServer : IDisposable
{
    const double SaveSeconds = 5, SaveWarningSeconds = 600;

    readonly Queue<Action> pendingActions = [];
    readonly List<Session> sessions = [];
    readonly List<(double At, Action Action)> scheduledActions = [];
    /// <summary>Completed when accounts and features are ready. Connections before that wait for it.</summary>
    readonly TaskCompletionSource ready = new(TaskCreationOptions.RunContinuationsAsynchronously);
    Accounts? accounts;
    Feature[] features = [];
    Dictionary<Type, Feature> featuresByClass = [];
    RequestRouter requests = null!;
    readonly TcpListener main = new(IPAddress.Loopback, 0), cross = new(IPAddress.Loopback, 0);
    readonly IDisposable? saveFileLock;
    readonly Thread thread;
    /// <summary>
    /// The thread that runs the actions: the server's own. At the start and at the end it can be the caller's. Null after the end.
    /// </summary>
    volatile Thread? actionThread = Thread.CurrentThread;
    /// <summary>Changed only under the lock of <see cref="pendingActions"/>, so that no action is accepted after the last one was run.</summary>
    volatile bool stopped;
    double lastStep = Clocks.ExactReal, lastSave = Clocks.ExactReal, nextSaveWarning;

    /// <param name="saveFile">File for accounts and heroes; by default in the player's settings folder.</param>
    /// <param name="onOwnThread">
    /// True to start on the server's own thread while the game is starting. The ports are open at once; clients wait until the server is ready.
    /// </param>
    /// <exception cref="SaveFileInUseException">Another game has opened the same heroes.</exception>
    public PracticeServer(string? saveFile = null, bool onOwnThread = false)
    {
        var file = saveFile ?? Path.Combine(StoreRoots.Persistent, "practice-world.json");
        saveFileLock = SaveFileLock.Take(file);
        Web = new(this);
        if (!onOwnThread) Initialize(file);
        Listen(main, ServerType.Main);
        Listen(cross, ServerType.CrossSever);
        thread = new(() =>
        {
            if (onOwnThread) Initialize(file);
            Run();
        }) { IsBackground = true, Name = "Practice world" };
        actionThread = thread;
        thread.Start();
    }

    void Initialize(string file)
    {
        try
        {
            accounts = new(file);
            features = Feature.CreateAll(this);
            featuresByClass = features.ToDictionary(static feature => feature.GetType());
            requests = new(features);
            Web.RegisterHandlers(features);
            lastStep = lastSave = Clocks.ExactReal;
            ready.SetResult();
        }
        catch (Exception failure)
        {
            ready.SetException(failure);
            throw;
        }
        ForEachFeature(static feature => feature.OnStarted());
    }

    public bool IsStopped => stopped;
    internal Task Started => ready.Task;

    Feature[] Features
    {
        get
        {
            ready.Task.GetAwaiter().GetResult();
            return features;
        }
    }

    public static string Address => "127.0.0.1";
    public int Port => PortOf(main);
    public int CrossPort => PortOf(cross);
    public WebService Web { get; }
    public Accounts Accounts
    {
        get
        {
            if (accounts is null) ready.Task.GetAwaiter().GetResult();
            return accounts!;
        }
    }
    public NetworkFaults Faults { get; } = new();
    /// <summary>Whether accounts and heroes are written to the save file, every few seconds and at the end.</summary>
    public bool IsSaved { get; set; } = true;
    /// <summary>True if the save file could not be written the last time.</summary>
    public bool IsSaveFailing { get; private set; }
    public const string AllAccounts = "*";
    /// <summary>Accounts that can use developer commands.</summary>
    public HashSet<string> Developers { get; } = [];
    internal bool IsDeveloper(string account) => Developers.Contains(AllAccounts) || Developers.Contains(account);
    /// <summary>True if the first hero of an account begins with the prologue instead of in the village.</summary>
    public bool Prologue { get; set; }
    public IReadOnlyList<Session> Sessions => sessions;
    /// <summary>Heroes who are on a map.</summary>
    public IEnumerable<Hero> Heroes => Accounts.Heroes.Where(static hero => hero.IsInWorld);
    /// <summary>Heroes on a map, and those who are still loading one. Use this for records that a player must not miss.</summary>
    internal IEnumerable<Hero> OnlineHeroes => Accounts.Heroes.Where(static hero => hero.IsOnline);

    /// <summary>Heroes who see what happens at this place.</summary>
    internal IEnumerable<Hero> HeroesOn(Place at) => Heroes.Where(hero => hero.MapID == at.Map && hero.InstanceId == at.InstanceId);
    internal IEnumerable<Hero> HeroesOn(ushort map) => Heroes.Where(hero => hero.MapID == map);

    static int PortOf(TcpListener listener) => ((IPEndPoint)listener.LocalEndpoint).Port;

    public T Get<T>() where T : Feature
    {
        ready.Task.GetAwaiter().GetResult();
        return (T)featuresByClass[typeof(T)];
    }

    /// <summary>All features of this base class.</summary>
    internal IEnumerable<T> GetAll<T>() where T : Feature => Features.OfType<T>();

    /// <summary>Data that a feature saves for the whole server, not for one hero.</summary>
    internal T Saved<T>() where T : class, new() => Accounts.World.Saved<T>();

    /// <summary>Runs an action on the server's thread after some seconds, unless the server stops before.</summary>
    internal void RunAfter(double seconds, Action action) => scheduledActions.Add((Clocks.ExactReal + seconds, action));

    /// <summary>Runs an action on the server's thread soon. Returns false if the server has stopped, and the action will not run.</summary>
    public bool Post(Action action)
    {
        lock (pendingActions)
        {
            if (stopped) return false;
            pendingActions.Enqueue(action);
            Monitor.Pulse(pendingActions);
            return true;
        }
    }

    /// <summary>Takes the next action, or returns null if there is none after this time. It sleeps while it waits.</summary>
    Action? TakeAction(int milliseconds)
    {
        lock (pendingActions)
        {
            if (pendingActions.Count == 0) Monitor.Wait(pendingActions, milliseconds);
            return pendingActions.TryDequeue(out var action) ? action : null;
        }
    }

    /// <summary>
    /// Runs an action on the server's thread and waits until it is done. For tests and other callers outside the server. Throws an
    /// <see cref="ObjectDisposedException"/> if the server has stopped.
    /// </summary>
    public void RunAndWait(Action action)
    {
        if (Thread.CurrentThread == actionThread)
        {
            action();
            return;
        }
        var done = new TaskCompletionSource();
        bool accepted = Post(() =>
        {
            try { action(); done.SetResult(); }
            catch (Exception failure) { done.SetException(failure); }
        });
        ObjectDisposedException.ThrowIf(!accepted, this);
        // Sleeps while it waits. The task alone would keep a processor core busy.
        ((IAsyncResult)done.Task).AsyncWaitHandle.WaitOne();
        done.Task.GetAwaiter().GetResult();
    }

    public void ForEachFeature(Action<Feature> action)
    {
        foreach (var feature in Features) RunGuarded(() => action(feature), feature.GetType().Name);
    }

    /// <summary>Reports an activity to all features.</summary>
    public void ReportActivity(Hero hero, HeroActivity activity, int times = 1,
        int targetId = 0) { if (times > 0) ForEachFeature(feature => feature.OnActivity(hero, activity, times, targetId)); }

    /// <summary>Asks all features in their order until one returns true.</summary>
    internal bool AnyFeature(Func<Feature, bool> condition) => Features.Any(condition);

    /// <summary>How many more of an item the hero can ever use, besides those in his bag.</summary>
    internal int GetLifetimeUsesLeft(Hero hero, ItemConfig item) =>
        Features.Min(feature => feature.GetLifetimeUsesLeft(hero, item)) is not int.MaxValue and var left
            ? Math.Max(0, left - Packs.Count(hero, item.ID)) : int.MaxValue;

    /// <summary>Runs a server without a client until Ctrl+C is pressed or the system ends the program.</summary>
    /// <param name="saveFile">As in the constructor.</param>
    public static void RunStandalone(string? saveFile = null)
    {
        var end = new ManualResetEventSlim();
        EndSignals.Handle(end.Set);
        using var world = new PracticeServer(saveFile) { Prologue = true };
        Console.WriteLine($"The practice world is there. Players on this computer reach it with --server {world.Web.Home}; Ctrl+C ends it.");
        end.Wait();
    }

    void Listen(TcpListener listener, ServerType type)
    {
        listener.Start();
        _ = Task.Run(async () =>
        {
            while (!stopped)
                try
                {
                    var socket = await listener.AcceptSocketAsync().ConfigureAwait(false);
                    socket.NoDelay = true;
                    if (!Post(() => AcceptConnection(socket, type))) socket.Dispose();
                }
                catch (Exception) when (stopped) { /* Dispose has closed the listener */ }
                catch (Exception failure)
                {
                    // A failed connection, or too many open files, must not stop the server from accepting others.
                    LogBook.Exception(failure, "Practice world: listening");
                    await Task.Delay(100).ConfigureAwait(false);
                }
        });
    }

    void AcceptConnection(Socket socket, ServerType type)
    {
        if (Faults.RefusesConnections) { socket.Dispose(); return; }
        sessions.Add(new(this, socket, type));
    }

    internal void Handle(Session session, byte[] payload) => RunGuarded(() => requests.Answer(session, payload), "Request");

    /// <summary>Handles a request without a connection, for tests.</summary>
    internal void Handle(Hero hero, GameNetPackBasic request) => requests.Answer(hero, request);

    internal void OnSessionEnded(Session session)
    {
        if (!sessions.Remove(session)) return;
        if (session.Hero is { } hero)
        {
            if (hero.MainSession == session) ForEachFeature(feature => feature.OnDisconnected(hero));
            else if (hero.CrossSession == session) ForEachFeature(feature => feature.OnCrossServerDisconnected(hero));
        }
        session.DetachHero();
    }

    void Run()
    {
        while (!stopped)
        {
            var action = TakeAction(milliseconds: 5);
            // Updates the features before the next request, so that expired times are already processed.
            RunGuarded(Step, "Step");
            if (action is not null) RunGuarded(action, "Work");
        }
    }

    void Step()
    {
        double now = Clocks.ExactReal, passed = now - lastStep;
        if (passed <= 0) return;
        lastStep = now;
        foreach (var session in sessions.ToArray()) session.SendDelayed();
        ForEachFeature(feature => feature.OnUpdate(passed));
        for (int i = 0; i < scheduledActions.Count; i++)
        {
            var (at, action) = scheduledActions[i];
            if (at > now) continue;
            scheduledActions.RemoveAt(i--);
            RunGuarded(action, "Later");
        }
        if (now - lastSave < SaveSeconds) return;
        lastSave = now;
        Save();
    }

    /// <summary>
    /// Writes accounts and heroes to the save file, if this server is saved at all. If that fails, for example because the disk is full, the game
    /// goes on, a notice warns the players, and it is tried again later.
    /// </summary>
    public void Save()
    {
        if (!IsSaved) return;
        try
        {
            Accounts.Save();
            IsSaveFailing = false;
        }
        catch (Exception failure)
        {
            IsSaveFailing = true;
            LogBook.Exception(failure, "Practice world: Accounts");
            if (Clocks.ExactReal < nextSaveWarning || !Heroes.Any()) return;
            nextSaveWarning = Clocks.ExactReal + SaveWarningSeconds;
            Get<Notices>().SendToAll("World_NotSaved");
        }
    }

    static void RunGuarded(Action action, string where)
    {
        try { action(); }
        catch (Exception failure) { LogBook.Exception(failure, "Practice world: " + where); }
    }

    public void Dispose()
    {
        lock (pendingActions)
        {
            if (stopped) return;
            stopped = true;
        }
        main.Stop();
        cross.Stop();
        Web.Dispose();
        if (Thread.CurrentThread != thread) thread.Join();
        actionThread = Thread.CurrentThread;
        while (TakeAction(milliseconds: 0) is { } left) RunGuarded(left, "Work");
        foreach (var session in sessions.ToArray())
        {
            session.Close();
            RunGuarded(() => OnSessionEnded(session), "Session");
        }
        RunGuarded(() => Get<GroundItems>().Clear(), "Ground");
        Save();
        actionThread = null;
        saveFileLock?.Dispose();
    }
}
