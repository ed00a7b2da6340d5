using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests;

/// <summary>Opens any window of the game for a hero in the practice world, with its code, data and cells.</summary>
sealed class WindowStage : IDisposable
{
    const double TimeoutSeconds = 5;
    const ushort Map = 10010, HeroLevel = 120;
    const string HeroName = "Willowmeremaid", GuildName = "Marshmallowmen";
    const uint HighestAmount = 987_654_321;
    /// <summary>As many letters as a player can type, all of them wide.</summary>
    const string WidestHeroName = "MWMWMWMW", WidestGuildName = "MWMWMWMWMWMWMWMWMWMW";

    public readonly Player Player = new();
    readonly List<string> alwaysOpen;
    readonly ushort mapId;

    static WindowCenter Center => WindowCenter.Instance;

    /// <summary>All window classes by name. Those of the start and the login come last, because they change the world behind them.</summary>
    public static string[] All { get; } = [.. typeof(Window).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(Window)) && !type.IsAbstract && !type.Name.StartsWith("Lua")).Select(static type => type.Name)
        .OrderBy(static name => Layouts.GetFile(name) is { } file && (file.StartsWith("ui/login/") || file.StartsWith("ui/launch/")))
        .ThenBy(static name => name, StringComparer.Ordinal)];

    /// <param name="longest">True to give heroes, guilds, items, monsters, maps and skills the longest names that are possible.</param>
    public WindowStage(bool longest = false)
    {
        var (heroName, guildName) = longest ? (WidestHeroName, WidestGuildName) : (HeroName, GuildName);
        Player.World.RunAndWait(() =>
        {
            Player.World.Accounts.GetOrCreate("Ann").Hero =
                new() { ID = 7, Name = heroName, Job = 2, Level = HeroLevel, MapID = Map, X = 150, Y = 134 };
            foreach (var guild in Player.World.Get<Guilds>().All)
            {
                guild.Name = guildName;
                foreach (var member in guild.Members)
                    member.Name = longest ? heroName : (member.Name + heroName)[..Math.Max(heroName.Length, member.Name.Length)];
            }
        });
        Player.Play.FrameLength = 0.05;
        // Otherwise an idle hero would leave to do his quest.
        FuncConfigConfig.Get("TaskAuto")!.Numerical4 = "";
        // The program does the same before a login.
        ModelCenter.Instance.Init();
        if (longest) LongestNames.Set();
        Player.TypeAccount();
        Assert.True(WaitUntil(static () => Center.IsOpen<SelectRoleWin>()));
        Player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(WaitUntil(static () => Center.IsOpen<MainInterfaceWin>() && !StageLoad.Instance.isLoading));
        // Windows that open at login are given time to close. Those that stay belong to the main screen.
        Player.Play.Wait(2);
        alwaysOpen = Open();
        mapId = PlayerDatas.Instance.baseData.MapID;
        Player.World.RunAndWait(() =>
        {
            var hero = Player.World.Heroes.First();
            foreach (var money in Enum.GetValues<Money>()) Player.World.Get<Wallet>().Add(hero, money, HighestAmount - Wallet.GetAmount(hero, money));
        });
        // Otherwise a hero without any point in his reiki roots is led to them instead of his own page.
        Player.Net.SendInfo(new CB206_tagCMAddPoint { PointAttrIDList = [203], PointValueList = [12] });
    }

    /// <summary>When pictures are drawn, the background is rendered on another thread, and the test clock must not run ahead of it.</summary>
    bool WaitUntil(Func<bool> so) => Player.Sees(() =>
    {
        if (WindowHost.Current is not null) Thread.Sleep(30);
        return so();
    }, 60);

    static List<string> Open() => [.. Center.GetAll().Where(Center.IsOpen)];

    /// <summary>Opens a window. Returns the reason if it didn't open, or null.</summary>
    public string? Show(string name)
    {
        var show = WindowShow.Of(name, Player);
        if (show.ReasonNotShown is { } why) return why;
        show.Open(name);
        if (!Player.Sees(() => Center.Get(name).IfAlive() is { windowState: Window.WindowState.Opened }, TimeoutSeconds))
            return $"did not open before {string.Join(", ", Open().Except(alwaysOpen))}";
        show.Ready();
        Player.Sees(static () => false, 0.3);
        return null;
    }

    /// <summary>Presses the close button of a window. Returns a fault if the window stays and no other one opens.</summary>
    public string? PressCloseButton(string name)
    {
        if (Center.Get(name).IfAlive() is not { } window || window.At.Parent?.Owner.FindAbove<Window>() is not null) return null;
        var cross = window.Owner.FindAllBelow<WindowCloseButton>().Find(cross => cross.CanAct && cross.Owner.FindAbove<Window>() == window);
        if (cross is null) return null;
        var before = Open();
        cross.ableTime = 0;
        cross.OnClick(new());
        return Player.Sees(() => !Center.IsOpen(name) || Open().Except(before).Any(), 1) ? null : "its cross does nothing";
    }

    /// <summary>Closes the window and all others that have opened since the start.</summary>
    public string? Close(string name)
    {
        MapTransferUtility.Instance.Clear();
        // Some windows can be opened only on other maps.
        PlayerDatas.Instance.baseData.MapID = Map;
        PlayerDatas.Instance.hero?.StopPathFind();
        // Some windows make the client believe that the hero is on another map.
        (PlayerDatas.Instance.baseData.MapID, PlayerDatas.Instance.baseData.dungeonLineId) = (mapId, 0);
        RestoreLevel();
        Center.Close(name);
        Player.Sees(() => !Center.IsOpen(name), 1);
        // Some windows open again as long as another one is open.
        foreach (var other in Open().Except([name, .. alwaysOpen])) Center.CloseImmediately(other);
        bool stays = !alwaysOpen.Contains(name) && !Player.Sees(() => !Center.IsOpen(name), TimeoutSeconds);
        if (stays) Center.CloseImmediately(name);
        foreach (var other in alwaysOpen.Except(Open())) Center.Open(other);
        Player.Play.Run(3);
        return stays ? "did not close" : null;
    }

    /// <summary>A preview of functions needs a hero of a lower level. The windows after it would show everything locked.</summary>
    static void RestoreLevel()
    {
        if (PlayerDatas.Instance.baseData.LV >= HeroLevel) return;
        PlayerDatas.Instance.baseData.LV = HeroLevel;
        FuncOpen.Instance.UpdateFuncState(new()
        {
            FuncStateList = [.. FuncOpenLVConfig.GetValues().Where(static row => row.LimitLV <= HeroLevel)
                .Select(static row => new HA302_tagMCFuncOpenStateList.tagMCFuncOpenState { FuncID = (byte)row.FuncId, State = 1 })],
        });
    }

    public void Dispose() => Player.Dispose();
}
