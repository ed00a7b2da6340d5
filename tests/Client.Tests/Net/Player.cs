using System.Diagnostics;
using PracticeWorld;
using Vexal.UI;

namespace Client.Tests;

/// <summary>The real client against a practice world of its own. Inside <see cref="Fresh"/> only: it starts the whole network.</summary>
sealed class Player : IDisposable
{
    public readonly Stepper Play = new();
    /// <summary>Its accounts are not saved, because each test has a world of its own and saving takes long.</summary>
    public readonly PracticeServer World = new(Path.Combine(StoreRoots.Persistent, "world.json")) { IsSaved = false };

    /// <summary>Other clients in the same world.</summary>
    internal readonly List<Guest> Guests = [];
    long lost;

    public static GameNetSystem Net => GameNetSystem.Instance;
    public static LoginModel Login => LoginModel.Instance;

    /// <param name="fromTheStart">Begins as the program does, with the first frame; else with all tables there and nothing on the screen.</param>
    public Player(bool fromTheStart = false)
    {
        // Everybody has the same luck each time.
        Chance.Seed(1);
        Play.Host.AfterFrame = KeepStep;
        DebugEx.EnableNetLog = DebugEx.EnableLog = false;
        DeviceFacts.Reach = Reachability.Local;
        if (fromTheStart)
        {
            World.Web.Introduce();
            new TreeObject("Launch").Add<Launch>();
            return;
        }
        PackageRegedit.Init();
        Clock.Init();
        // Nobody enters the world before the tables are there.
        ConfigInitiator.SyncInit();
        ConfigInitiator.Init();
        var patience = Stopwatch.StartNew();
        // Other threads load them, in true time: a busy machine needs more of it, not more frames.
        while (!ConfigInitiator.done && patience.Elapsed.TotalSeconds < 120) new Stepper(Play.Host) { FrameLength = 0.04 }.WaitUntil(() => ConfigInitiator.done, 1);
        Assert.True(ConfigInitiator.done, "The tables were not there after two minutes");
        // His hero stands still until the test wants something of him.
        FuncConfigConfig.Get("TaskAuto")!.Numerical1 = "0";
        ItemLogicUtility.Init();
    }

    /// <summary>
    /// A player whose hero stands in the world, with the main interface open, as after a login by hand. Windows that the test opens stay
    /// open, which they don't right after <see cref="EnterWorld"/>.
    /// </summary>
    /// <param name="prepare">Runs before the login.</param>
    public static Player AtHome(ushort level = 34, ushort map = MapIds.Village, byte job = 1, Action<Player>? prepare = null)
    {
        var player = new Player();
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann").Hero =
            new() { ID = 7, Name = "Lin", Job = job, Level = level, Began = level, MapID = map, X = 140, Y = 150 });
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

    /// <summary>Frames until it is so; false when that took longer than allowed.</summary>
    public bool Sees(Func<bool> so, double seconds = 20)
    {
        for (double left = seconds; !so(); left -= Play.FrameLength)
        {
            if (left <= 0) return false;
            Play.Run();
        }
        return true;
    }

    /// <summary>However busy the machine is, the world and all guests have done their part of a frame before the next begins.</summary>
    void KeepStep(double length)
    {
        LetWork(length);
        Settle();
        if (Guests.Count == 0) return;
        foreach (var guest in Guests.ToArray()) guest.Follow(length);
        Settle();
    }

    /// <summary>Web services and files take true time: the clock must not run ahead of them and call them late.</summary>
    internal static void LetWork(double length)
    {
        var patience = Stopwatch.StartNew();
        var pause = new SpinWait();
        while ((WebCall.IsWaitingForServer || FileTransfer.ActiveCount + Background.ActiveCount > 0) && patience.Elapsed.TotalSeconds < length) pause.SpinOnce();
    }

    /// <summary>What was said has been heard, on all lines and by everybody, and the world has answered.</summary>
    void Settle()
    {
        var patience = Stopwatch.StartNew();
        var pause = new SpinWait();
        while (!World.IsStopped)
        {
            // Whoever speaks without the game's own lines is waited for once.
            if (patience.Elapsed.TotalSeconds > 1 || Unheard < lost) lost = Unheard;
            if (Unheard > lost) { pause.SpinOnce(); continue; }
            // The second time it has taken its own step in between.
            for (int i = 0; i < 2; i++) World.RunAndWait(static () => { });
            if (Unheard <= lost) return;
        }
    }

    long Unheard => Guests.Sum(static guest => guest.UnderWay) + FrameLink.BytesUnderWay;

    public void Until(GameNetSystem.NetState state, double seconds = 10) => Assert.True(Sees(() => Net.netState == state, seconds), $"waited for {state}, still {Net.netState}");

    public void TypeAccount(string account = "Ann") => Login.AccountLogin(account, PracticeServer.Address, 0, World.Port);

    /// <summary>As a player does it: his account, then the button below his hero.</summary>
    public void GoIn(string account = "Ann")
    {
        TypeAccount(account);
        Assert.True(Sees(static () => Stepper.Find("Enter the world") is not null));
        Play.Run(5).Click("Enter the world");
    }

    /// <summary>Types an account, makes a hero if it has none, and walks into the world.</summary>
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
