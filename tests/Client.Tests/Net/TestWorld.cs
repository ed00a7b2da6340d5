using PracticeWorld;

namespace Client.Tests;

/// <summary>
/// The practice world without a client. Tests send requests for a hero and read the server's answers, which takes only milliseconds.
/// </summary>
sealed class TestWorld : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("counter").FullName;

    public TestWorld(ushort level = 30, byte job = 1)
    {
        Clocks.Source = Clock;
        // The same random numbers in every run.
        Chance.Seed(1);
        World = Start();
        Hero = Add("Ann", level, job);
    }

    PracticeServer Start() => new(Path.Combine(folder, "world.json")) { IsSaved = false };

    /// <summary>Saves the world and starts it again from its file. <see cref="Hero"/> is then the hero that was read.</summary>
    public void Restart()
    {
        World.RunAndWait(World.Accounts.Save);
        World.Dispose();
        World = Start();
        Hero = World.Accounts.Find(Hero.Name)!.Hero!;
        (Hero.IsInWorld, Hero.OnSent) = (true, Sent.Add);
    }

    /// <summary>The server's clock. It advances only when the test moves it.</summary>
    public ManualClock Clock { get; } = new();
    public PracticeServer World { get; private set; }
    public Hero Hero { get; private set; }
    /// <summary>All records that the server has sent to any hero, in order.</summary>
    public RecordLog Sent { get; } = new();

    /// <summary>Adds another hero, with the equipment that new heroes of this level get.</summary>
    public Hero Add(string name, ushort level = 30, byte job = 1)
    {
        var hero = new Hero { ID = World.Accounts.NewID(), Name = name, Job = job, Level = level, StartLevel = level, MapID = 10010, X = 200, Y = 200,
            IsInWorld = true, OnSent = Sent.Add };
        World.RunAndWait(() =>
        {
            World.Accounts.GetOrCreate(name).Hero = hero;
            World.ForEachFeature(feature => feature.OnHeroCreated(hero));
        });
        return hero;
    }

    public T Get<T>() where T : Feature => World.Get<T>();
    public void Do(Action deed) => World.RunAndWait(deed);
    /// <summary>Lets time pass and waits until the world has handled it.</summary>
    public void Wait(double seconds)
    {
        if (seconds <= 0) return;
        using var noticed = new ManualResetEventSlim();
        World.RunAndWait(() => World.RunAfter(seconds, noticed.Set));
        Clock.Move(seconds);
        Assert.True(noticed.Wait(60_000), "the world stands still");
        // Other actions may be due at the same moment.
        World.RunAndWait(static () => { });
    }

    /// <summary>Clears the sent records, moves the clock and runs the action.</summary>
    public void RunAfter(double seconds, Action deed)
    {
        World.RunAndWait(Sent.Clear);
        Clock.Move(seconds);
        World.RunAndWait(deed);
    }

    /// <summary>Handles a request of a hero. The sent records are cleared first, so that <see cref="Last{T}"/> is the answer.</summary>
    public void Ask(GameNetPackBasic request, Hero? hero = null) => World.RunAndWait(() => { Sent.Clear(); World.Handle(hero ?? Hero, request); });
    public T? Last<T>() where T : GameNetPackBasic => Sent.OfType<T>().LastOrDefault();

    public void Dispose()
    {
        World.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}

/// <summary>A list of records that can be read while the world's thread adds more.</summary>
sealed class RecordLog : IEnumerable<GameNetPackBasic>
{
    readonly List<GameNetPackBasic> all = [];

    public void Add(GameNetPackBasic record) { lock (all) all.Add(record); }
    public void Clear() { lock (all) all.Clear(); }
    public IEnumerator<GameNetPackBasic> GetEnumerator() { lock (all) return ((IEnumerable<GameNetPackBasic>)all.ToArray()).GetEnumerator(); }
    System.Collections.IEnumerator System.Collections.IEnumerable.GetEnumerator() => GetEnumerator();
}
