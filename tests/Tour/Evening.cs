using System.Diagnostics;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

/// <summary>
/// Plays for hours and draws every frame: windows, journeys, fights, a dungeon, disconnects, other heroes and other screen sizes, in an order
/// that the seed decides. After each round everything is reset, and what has grown in memory is reported.
/// </summary>
sealed class Evening(WindowHost window, PracticeServer world, ManualClock clock, int seed)
{
    const double Step = 1 / 15.0;
    const ushort Home = 10010, Grove = 31080;

    static readonly ushort[] maps = [10010, 10020, 10030, 10040, 10050, 10060];
    static readonly string[] accounts = ["ann", "ben", "cao", "dai"];
    static readonly string[] windows = [.. typeof(Window).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(Window)) && !type.IsAbstract && !type.Name.StartsWith("Lua", StringComparison.Ordinal))
        .Select(static type => type.Name).Where(static name => !IsLoginLayout(Layouts.GetFile(name) ?? "")).Order(StringComparer.Ordinal)];

    readonly Random chance = new(seed);
    readonly Growth growth = new(world);
    string account = accounts[0];
    string[] initialWindows = [];
    int frames;

    static WindowCenter Center => WindowCenter.Instance;
    static DungeonModel Dungeons => DungeonModel.Instance;
    static ushort Map => (ushort)PlayerDatas.Instance.baseData.MapID;
    static bool IsInGame => Center.IsOpen<MainInterfaceWin>() && !Center.IsOpen<LoadingWin>() && !StageLoad.Instance.isLoading
        && PlayerDatas.Instance.hero is not null;
    static IEnumerable<string> Open => Center.GetAll().Where(Center.IsOpen);

    static bool IsLoginLayout(string layout) => layout.Split('/') is ["ui", "login" or "launch", ..];

    public void Play(int rounds)
    {
        window.SkipsDrawing = false;
        LogBook.WritesToConsole = false;
        LogBook.AddListener(static (message, trace, kind) =>
        {
            if (kind is not LogKind.Log) Console.WriteLine($"  {kind}: {message}\n{(kind is LogKind.Exception ? trace : "")}");
        });
        Wait(static () => UITestDriver.Find("m_EnterGame") is not null, 120);
        LogIn();
        Reset();
        initialWindows = [.. Open];
        Action[] all = [LookAround, Travel, Fight, LeaveDungeonEarly, Disconnect, SwitchHero, ResizeScreen];
        for (int round = 1; round <= rounds; round++)
        {
            chance.Shuffle(all);
            foreach (var act in all) act();
            Reset();
            Report(round);
        }
    }

    void Report(int round)
    {
        using var process = Process.GetCurrentProcess();
        var before = process.TotalProcessorTime;
        for (int i = 0; i < 60; i++) Frame();
        process.Refresh();
        double work = (process.TotalProcessorTime - before).TotalMilliseconds / 60;
        for (int i = 0; i < 2; i++) { GC.Collect(); GC.WaitForPendingFinalizers(); Frame(); }
        process.Refresh();
        long objects = GC.GetTotalMemory(false) >> 20, all = process.WorkingSet64 >> 20;
        Console.WriteLine($"round {round}: {frames} frames, {work:0} ms of work each, {objects} MB of objects, {all} MB in all");
        foreach (var text in growth.FindGrown()) Console.WriteLine($"  {text}");
    }

    /// <summary>Resets to the start: the same map, with no window open.</summary>
    void Reset()
    {
        if (Map != Home) Go(Home);
        Clear();
        RunFor(3);
    }

    void LogIn()
    {
        world.RunAndWait(() => world.Accounts.GetOrCreate(account).Hero ??= new()
        {
            ID = world.Accounts.NewID(), Name = account, Job = (byte)(1 + account[0] % 2), Level = 120, StartLevel = 120, MapID = Home,
                X = 150, Y = 134,
        });
        LoginModel.Instance.AccountLogin(account, PracticeServer.Address, 0, world.Port);
        Wait(static () => UITestDriver.Find("m_Begin") is not null, 30);
        RunFor(1);
        UITestDriver.Find("m_Begin")!.Get<PressButton>()!.OnClick(new());
        Wait(static () => IsInGame, 60);
    }

    void SwitchHero()
    {
        GameNetSystem.Instance.LoginOut();
        Wait(static () => UITestDriver.Find("m_EnterGame") is not null, 60);
        account = accounts[chance.Next(accounts.Length)];
        RunFor(1);
        LogIn();
    }

    void Disconnect()
    {
        NetworkFaults.Drop(world);
        RunFor(1);
        Wait(static () => IsInGame && GameNetSystem.Instance.netState == GameNetSystem.NetState.Connected, 60);
    }

    void LookAround()
    {
        for (int i = 0; i < 25; i++)
        {
            var name = windows[chance.Next(windows.Length)];
            var around = Array.Find(WindowConfig.Get().windows, one => one.orderTables.Any(tab => tab.window == name));
            if (around is null) Center.Open(name); else Center.Open(around.parent, false, around.orderTables.First(tab => tab.window == name).order);
            RunFor(0.6);
            Clear();
        }
    }

    void Clear()
    {
        foreach (var text in Open.Except(initialWindows).Where(static one => one != nameof(MainInterfaceWin)).ToArray()) Center.Close(text);
        if (!Center.IsOpen<MainInterfaceWin>()) Center.Open<MainInterfaceWin>();
        RunFor(0.2);
    }

    void Travel() { for (int i = 0; i < 3; i++) Go(maps[chance.Next(maps.Length)]); }

    void Go(ushort map)
    {
        world.RunAndWait(() => world.Get<Login>().Travel(world.Accounts.GetOrCreate(account).Hero!, new(map, 150, 134)));
        RunFor(0.5);
        Wait(static () => IsInGame, 60);
        RunFor(1);
    }

    void Fight()
    {
        PlayerDatas.Instance.hero?.Behaviour.StartHandupAI();
        RunFor(15);
        PlayerDatas.Instance.hero?.Behaviour.StopHandupAI();
    }

    void LeaveDungeonEarly()
    {
        Dungeons.SingleChallenge(Grove, 0);
        // The daily entries may be used up.
        if (!Until(static () => IsInGame && Map == Grove, 10)) return;
        RunFor(6);
        Dungeons.ExitCurrentDungeon();
        Wait(static () => IsInGame && Map != Grove, 30);
    }

    void ResizeScreen()
    {
        window.Size = (chance.Next(700, 1500), chance.Next(400, 900));
        RunFor(0.5);
    }

    void Frame()
    {
        clock.Move(Step);
        window.Frame(Step);
        frames++;
    }

    void RunFor(double seconds) => Until(static () => false, seconds);

    void Wait(Func<bool> so, double seconds)
    {
        if (Until(so, seconds)) return;
        var where = $"on {Map}, {GameNetSystem.Instance.netState}, with {string.Join(' ', Open)}";
        throw new InvalidOperationException($"Stuck after {frames} frames {where}");
    }

    bool Until(Func<bool> so, double seconds)
    {
        for (double left = seconds; !so(); left -= Step)
        {
            if (left <= 0) return false;
            Frame();
            world.RunAndWait(static () => { });
            // Scenes load on other threads, in real time.
            Thread.Sleep(WebCall.ActiveCount > 0 || StageLoad.Instance.isLoading ? (int)(Step * 1000) : 1);
        }
        return true;
    }
}
