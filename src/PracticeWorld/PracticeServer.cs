using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace PracticeWorld;

/// <summary>
/// A small game server for one machine, so that the client has somebody to talk to. It speaks the real protocol over real
/// sockets with the client's own records. Everything that features do runs on one thread of its own, one thing after another.
/// </summary>
public sealed class PracticeServer : IDisposable
{
    const double SaveEvery = 5;

    readonly BlockingCollection<Action> work = [];
    readonly List<Session> sessions = [];
    readonly List<(double At, Action Deed)> later = [];
    /// <summary>It has its accounts and its features. Who comes earlier waits at the door.</summary>
    readonly TaskCompletionSource awake = new(TaskCreationOptions.RunContinuationsAsynchronously);
    Accounts? accounts;
    Feature[] features = [];
    RequestRouter requests = null!;
    readonly TcpListener main = new(IPAddress.Loopback, 0), cross = new(IPAddress.Loopback, 0);
    readonly Thread thread;
    volatile bool stopped;
    double lastStep = Clocks.ExactReal, lastSave = Clocks.ExactReal;

    /// <param name="saveFile">Where accounts and heroes are kept; by default beside the player's settings.</param>
    /// <param name="beside">It wakes on its own thread, while the game starts: its doors are there at once, and open when it is ready.</param>
    public PracticeServer(string? saveFile = null, bool beside = false)
    {
        var file = saveFile ?? Path.Combine(StoreRoots.Persistent, "practice-world.json");
        Web = new(this);
        if (!beside) Wake(file);
        Listen(main, ServerType.Main);
        Listen(cross, ServerType.CrossSever);
        thread = new(() =>
        {
            if (beside) Wake(file);
            Run();
        }) { IsBackground = true, Name = "Practice world" };
        thread.Start();
    }

    void Wake(string file)
    {
        try
        {
            accounts = new(file);
            features = Feature.MakeAll(this);
            requests = new(features);
            Web.Learn(features);
            lastStep = lastSave = Clocks.ExactReal;
            awake.SetResult();
        }
        catch (Exception failure)
        {
            awake.SetException(failure);
            throw;
        }
    }

    public bool Stopped => stopped;
    internal Task Awake => awake.Task;

    Feature[] Features
    {
        get
        {
            awake.Task.GetAwaiter().GetResult();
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
            if (accounts is null) awake.Task.GetAwaiter().GetResult();
            return accounts!;
        }
    }
    public NetworkFaults Faults { get; } = new();
    public const string Everybody = "*";
    /// <summary>Accounts that may send commands.</summary>
    public HashSet<string> Developers { get; } = [];
    internal bool IsDeveloper(string account) => Developers.Contains(Everybody) || Developers.Contains(account);
    /// <summary>The first hero of an account begins above the clouds instead of in the village.</summary>
    public bool Prologue { get; set; }
    public IReadOnlyList<Session> Sessions => sessions;
    /// <summary>Those who stand on a map.</summary>
    public IEnumerable<Hero> Heroes => Accounts.Heroes.Where(static hero => hero.InWorld);
    /// <summary>Those, and whoever is on his way to one: what concerns somebody wherever he is must reach him there, too.</summary>
    internal IEnumerable<Hero> Present => Accounts.Heroes.Where(static hero => hero.IsPresent);

    /// <summary>Those who see what happens at a place.</summary>
    internal IEnumerable<Hero> HeroesOn(Place at) => Heroes.Where(hero => hero.MapID == at.Map && hero.Hall == at.Hall);
    internal IEnumerable<Hero> HeroesOn(ushort map) => Heroes.Where(hero => hero.MapID == map);

    static int PortOf(TcpListener listener) => ((IPEndPoint)listener.LocalEndpoint).Port;

    public T Get<T>() where T : Feature => Features.OfType<T>().Single();
    /// <summary>Those that share a base.</summary>
    internal IEnumerable<T> All<T>() where T : Feature => Features.OfType<T>();

    /// <summary>What a feature remembers of the whole world: who won, what was sold, how the guilds stand.</summary>
    internal T Keep<T>() where T : class, new() => Accounts.World.Keep<T>();

    /// <summary>Seconds from now, if the world still stands then.</summary>
    internal void Later(double seconds, Action deed) => later.Add((Clocks.ExactReal + seconds, deed));

    /// <summary>Runs this on the world's thread, soon.</summary>
    public void Post(Action action) { if (!stopped) work.Add(action); }

    /// <summary>Runs this on the world's thread and waits for it: for tests and whoever else stands outside.</summary>
    public void Do(Action action)
    {
        ObjectDisposedException.ThrowIf(stopped, this);
        var done = new TaskCompletionSource();
        Post(() =>
        {
            try { action(); done.SetResult(); }
            catch (Exception failure) { done.SetException(failure); }
        });
        done.Task.GetAwaiter().GetResult();
    }

    public void ForAll(Action<Feature> tell)
    {
        foreach (var feature in Features) Guard(() => tell(feature), feature.GetType().Name);
    }

    /// <summary>Tells all who count what heroes do.</summary>
    public void Did(Hero hero, HeroActivity deed, int times = 1, int what = 0) { if (times > 0) ForAll(feature => feature.Did(hero, deed, times, what)); }

    /// <summary>Asks one feature after the other until one says yes.</summary>
    internal bool Any(Func<Feature, bool> asks) => Features.Any(asks);

    /// <summary>A world without a game around it, until somebody presses Ctrl+C.</summary>
    public static void RunAlone()
    {
        using var world = new PracticeServer { Prologue = true };
        using var end = new ManualResetEventSlim();
        Console.CancelKeyPress += (_, press) =>
        {
            press.Cancel = true;
            end.Set();
        };
        Console.WriteLine($"The practice world is there. Players reach it with --server {world.Web.Home}; Ctrl+C ends it.");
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
                    Post(() => Welcome(socket, type));
                }
                catch (Exception) when (stopped) { /* the listener was closed under it */ }
                catch (Exception failure)
                {
                    // Somebody hung up at the door, or too many files are open: the next one is let in all the same.
                    LogBook.Exception(failure, "Practice world: listening");
                    await Task.Delay(100).ConfigureAwait(false);
                }
        });
    }

    void Welcome(Socket socket, ServerType type)
    {
        if (Faults.Closed) { socket.Dispose(); return; }
        sessions.Add(new(this, socket, type));
    }

    internal void Handle(Session session, byte[] payload) => Guard(() => requests.Answer(session, payload), "Request");

    /// <summary>A request without a line, for tests of a feature's rules.</summary>
    internal void Handle(Hero hero, GameNetPackBasic request) => requests.Answer(hero, request);

    internal void Ended(Session session)
    {
        if (!sessions.Remove(session)) return;
        if (session.Hero is { } hero)
        {
            if (hero.Main == session) ForAll(feature => feature.Leaves(hero));
            else if (hero.Cross == session) ForAll(feature => feature.Strands(hero));
        }
        session.Forget();
    }

    void Run()
    {
        while (!stopped)
        {
            work.TryTake(out var action, 5);
            // Time that has gone by comes before the next wish.
            Guard(Step, "Step");
            if (action is not null) Guard(action, "Work");
        }
    }

    void Step()
    {
        double now = Clocks.ExactReal, passed = now - lastStep;
        if (passed <= 0) return;
        lastStep = now;
        foreach (var session in sessions.ToArray()) session.SendWhatIsDue();
        ForAll(feature => feature.Step(passed));
        for (int i = 0; i < later.Count; i++)
        {
            var (at, deed) = later[i];
            if (at > now) continue;
            later.RemoveAt(i--);
            Guard(deed, "Later");
        }
        if (now - lastSave < SaveEvery) return;
        lastSave = now;
        Accounts.Save();
    }

    static void Guard(Action action, string where)
    {
        try { action(); }
        catch (Exception failure) { LogBook.Exception(failure, "Practice world: " + where); }
    }

    public void Dispose()
    {
        if (stopped) return;
        stopped = true;
        main.Stop();
        cross.Stop();
        Web.Dispose();
        if (Thread.CurrentThread != thread) thread.Join();
        while (work.TryTake(out var left)) Guard(left, "Work");
        foreach (var session in sessions.ToArray()) session.Close();
        Guard(Accounts.Save, "Accounts");
    }
}
