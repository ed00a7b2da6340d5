using System.Diagnostics;
using PracticeWorld;
using Vexal.UI;

namespace Client.Tests;

/// <summary>The real client with a practice world of its own. Only inside <see cref="Fresh"/>, because it starts the whole network.</summary>
sealed class Player : IDisposable
{
    internal const uint HeroId = 7;
    public readonly UITestDriver Play = new();
    /// <summary>Its accounts are not saved, because each test has a world of its own and saving takes long.</summary>
    public readonly PracticeServer World = new(Path.Combine(StoreRoots.Persistent, "world.json")) { IsSaved = false };

    /// <summary>Other clients in the same world.</summary>
    internal readonly List<SecondClient> OtherClients = [];
    long lostData;

    public static GameNetSystem Net => GameNetSystem.Instance;
    public static LoginModel Login => LoginModel.Instance;

    /// <param name="fromTheStart">True to start with the first frame, like the program. False to start with all tables loaded and nothing on the screen.</param>
    public Player(bool fromTheStart = false)
    {
        // The same random numbers in every run.
        Chance.Seed(1);
        Play.Host.AfterFrame = SynchronizeFrame;
        DebugEx.EnableNetLog = DebugEx.EnableLog = false;
        DeviceFacts.Reach = Reachability.Local;
        if (fromTheStart)
        {
            World.Web.UseForClient();
            new TreeObject("Launch").Add<Launch>();
            return;
        }
        PackageRegedit.Init();
        Clock.Init();
        // A login needs the tables.
        ConfigInitiator.SyncInit();
        ConfigInitiator.Init();
        WaitForTables(Play.Host);
        // The hero must not start quests by auto-play unless the test wants it.
        var rules = FuncConfigConfig.Get("TaskAuto")!;
        // Players have more time until the hero goes on.
        (rules.Numerical1, rules.Numerical2) = ("0", "5");
        ItemLogicUtility.Init();
        // Otherwise the offer of a trial weapon would open in front of what a test wants to press.
        LocalSave.SetBool(AutomaticOffers.GetDeclinedKey(FirstTimeRechargeModel.TrialWindow, HeroId), true);
    }

    /// <summary>Other threads load the tables, so a busy machine needs more real time, not more frames.</summary>
    internal static void WaitForTables(HeadlessHost host)
    {
        var patience = Stopwatch.StartNew();
        while (!ConfigInitiator.done && patience.Elapsed.TotalSeconds < 120)
            new UITestDriver(host) { FrameLength = 0.04 }.WaitUntil(() => ConfigInitiator.done, 1);
        Assert.True(ConfigInitiator.done, "The tables were not there after two minutes");
    }

    /// <summary>
    /// A player whose hero is in the world, with the main interface open, as after a login by hand. Windows that the test opens
    /// stay open, which they don't right after <see cref="EnterWorld"/>.
    /// </summary>
    /// <param name="prepare">Runs before the login.</param>
    public static Player AtHome(ushort level = 34, ushort map = MapIds.Village, byte job = 1, Action<Player>? prepare = null)
    {
        var player = new Player();
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann").Hero =
            new() { ID = HeroId, Name = "Lin", Job = job, Level = level, StartLevel = level, MapID = map, X = 140, Y = 150 });
        LuaUtility.Init();
        TessikCallLua.LaunchStart();
        TessikCallLua.RegisterLuaEvent();
        TessikCallLua.ConfigInit();
        ClientDungeonStageUtility.Init();
        player.Play.FrameLength = 0.05;
        prepare?.Invoke(player);
        player.TypeAccount();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<MainInterfaceWin>(), 30));
        return player;
    }

    /// <summary>Runs frames until the condition holds. Returns false if it doesn't within this time of the test clock.</summary>
    public bool Sees(Func<bool> so, double seconds = 20)
    {
        for (double left = seconds; !so(); left -= Play.FrameLength)
        {
            if (left <= 0) return false;
            Play.Run();
        }
        return true;
    }

    /// <summary>After each frame, waits until the world and all other clients have done their part of it, however busy the machine is.</summary>
    void SynchronizeFrame(double length)
    {
        WaitForTransfers(length);
        WaitForRecords();
        if (OtherClients.Count == 0) return;
        foreach (var guest in OtherClients.ToArray()) guest.Follow(length);
        WaitForRecords();
    }

    /// <summary>Waits for web requests and file transfers, because they take real time while the test clock runs faster.</summary>
    internal static void WaitForTransfers(double length)
    {
        var patience = Stopwatch.StartNew();
        var pause = new SpinWait();
        while ((WebCall.IsWaitingForServer || FileTransfer.ActiveCount + Background.ActiveCount > 0) && patience.Elapsed.TotalSeconds < length)
            pause.SpinOnce();
    }

    /// <summary>Waits until all sent data has arrived on every connection and the world has answered.</summary>
    void WaitForRecords()
    {
        var patience = Stopwatch.StartNew();
        var pause = new SpinWait();
        while (!World.IsStopped)
        {
            // Data that is sent without the game's own connections never counts as received. It is waited for once.
            if (patience.Elapsed.TotalSeconds > 1 || DataUnderWay < lostData) lostData = DataUnderWay;
            if (DataUnderWay > lostData) { pause.SpinOnce(); continue; }
            // The second call makes sure that the world has run an update in between.
            for (int i = 0; i < 2; i++) World.RunAndWait(static () => { });
            if (DataUnderWay <= lostData) return;
        }
    }

    long DataUnderWay => OtherClients.Sum(static guest => guest.DataUnderWay) + FrameLink.BytesUnderWay;

    public void Until(GameNetSystem.NetState state, double seconds = 10) =>
        Assert.True(Sees(() => Net.netState == state, seconds), $"waited for {state}, still {Net.netState}");

    public void TypeAccount(string account = "Ann")
    {
        // A player presses the button. Without a press the window would seem to close by itself, and the next press could hit nothing.
        if (WindowCenter.Instance.IsOpen<LoginWin>()) Play.Click(new Vector2(1, 1));
        Login.AccountLogin(account, PracticeServer.Address, 0, World.Port);
    }

    /// <summary>Logs in as a player does: types the account, then presses the button below the hero.</summary>
    public void LogIn(string account = "Ann")
    {
        TypeAccount(account);
        Assert.True(Sees(static () => UITestDriver.Find("Enter the world") is not null));
        Play.Run(5).Click("Enter the world");
    }

    /// <summary>Logs in, creates a hero if the account has none, and enters the world.</summary>
    public void EnterWorld(string account = "Ann", string hero = "Ann")
    {
        TypeAccount(account);
        Until(GameNetSystem.NetState.CreateOrSelectRole);
        if (World.Accounts.GetOrCreate(account).Hero is null) Net.SendInfo(new C0105_tagCCreateRole { Name = hero, Job = 1 });
        else Login.EnterWorld(2);
        LoadMap();
    }

    public void LoadMap()
    {
        Assert.True(Sees(() => StageLoad.Instance.IsServerPrepareOk(ServerType.Main)));
        StageLoad.Instance.UpdateServerFlag(ServerType.Main, false);
        Net.SendInfo(new C0107_tagCInitMapOK());
        Until(GameNetSystem.NetState.Connected);
    }

    public void Dispose()
    {
        Net.Disconnect();
        World.Dispose();
    }
}
