using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests;

/// <summary>Opens any window of the game for a hero in the practice world, with its code, data and cells.</summary>
sealed class WindowStage : IDisposable
{
    const double TimeoutSeconds = 5, SecondsUntilSettled = 4;
    const ushort Map = MapIds.Village, HeroLevel = 120;
    const string HeroName = "Meremaid", GuildName = "Marshmallowmen";
    const uint HighestAmount = 987_654_321;
    /// <summary>As many letters as a player can type, all of them wide.</summary>
    const string WidestHeroName = "MWMWMWMW", WidestGuildName = "MWMWMWMWMWMWMWMWMWMW";

    public readonly Player Player = new();
    /// <summary>Windows that belong to the main screen of the current map.</summary>
    List<string> alwaysOpen = [];
    (int Map, int Line) place = (Map, 0);

    static readonly string[] passingWindows =
    [
        nameof(PowerAddWin), nameof(MessageWin), nameof(AttributePromoteShowWin), nameof(NewItemGetWin), nameof(ExperienceGetWin),
        nameof(ScrollTipWin), nameof(MarqueeWin), nameof(TrumpetWin), nameof(NewBieWin), nameof(UpgradeWin), nameof(MapNameHintWin),
        nameof(FunctionalGuideWin), nameof(NewGuideWin), nameof(GuideMessageWin), nameof(FunctionUnlockWin), nameof(TreasureNewGotWin),
    ];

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
            // The hero joins the first guild.
            foreach (var guild in Player.World.Get<Guilds>().All.Take(longest ? int.MaxValue : 1))
            {
                guild.Name = guildName;
                if (longest) foreach (var member in guild.Members) member.Name = heroName;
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
        WaitForMainScreen();
        Player.World.RunAndWait(() =>
        {
            var hero = Player.World.Heroes.First();
            foreach (var money in Enum.GetValues<Money>()) Player.World.Get<Wallet>().Add(hero, money, HighestAmount - Wallet.GetAmount(hero, money));
        });
        // Otherwise a hero without any point in his reiki roots is led to them instead of his own page.
        Player.Net.SendInfo(new CB206_tagCMAddPoint { PointAttrIDList = [203], PointValueList = [12] });
    }

    /// <summary>
    /// The background is rendered, and scenes are loaded, on other threads. The test clock must not run ahead of them, or the game gives up loading.
    /// </summary>
    bool WaitUntil(Func<bool> so) => Player.Sees(() =>
    {
        if (WindowHost.Current is not null || StageLoad.Instance.isLoading) Thread.Sleep(30);
        return so();
    }, 60);

    /// <summary>Windows that open on arrival, such as the map's name, are given time to close. Those that stay belong to the main screen.</summary>
    void WaitForMainScreen()
    {
        Assert.True(WaitUntil(static () => !StageLoad.Instance.isLoading));
        Player.Play.Wait(SecondsUntilSettled);
        BossShowModel.Instance.StopBossShow();
        // After some dungeons the window opens from which the hero entered them.
        Center.CloseAll(WindowCenter.CloseAllIgnoreType.BaseAndCustom);
        Assert.True(WaitUntil(static () => Center.IsOpen<MainInterfaceWin>()),
            $"No main interface on map {place.Map}, but {string.Join(", ", Open())}");
        alwaysOpen = Open();
    }

    /// <summary>
    /// Takes the hero to the place where players meet the window. Dungeons are loaded as those that the client simulates: the hero is alone, and the
    /// server doesn't know about it, so that nothing happens there but what the window's show does.
    /// </summary>
    public void TravelFor(string window)
    {
        var to = WindowShow.Of(window, Player).GetPlace(window);
        if (to.Map == 0) to = (Map, 0);
        if (to == place) return;
        place = to;
        if (to.Map == Map)
        {
            ClientDungeonStageUtility.SetClientDungeon(true, Map);
            ClientDungeonStageUtility.ExitNormalClientDungeon();
        }
        else
        {
            Player.World.RunAndWait(() => Player.World.Get<CustomScenes>().Hide(Player.World.Heroes.First()));
            ClientDungeonStageUtility.Enter(to.Map, new(to.Map, to.Line));
            var (hero, entrance) = (PlayerDatas.Instance.baseData, MapConfig.Get(to.Map)!.BornPoints[0]);
            (hero.PosX, hero.PosY) = ((ushort)entrance.X, (ushort)entrance.Y);
            hero.mainServerMapIdRecord = Map;
            // Otherwise the client would start the fight of this dungeon.
            ClientDungeonStageUtility.SetClientDungeon(false, 0);
        }
        WaitForMainScreen();
        // Otherwise the panel that is always open there would have no numbers.
        if (to.Map == MapIds.FairyLand)
            DungeonModel.Instance.UpdateMission("""{"step":2,"wheel":2,"passAllCnt":6,"npcTotal":7,"npcTotalNeed":21,"exp":12400}""");
    }

    static List<string> Open() => [.. Center.GetAll().Where(Center.IsOpen)];

    /// <summary>Opens a window. Returns the reason if it didn't open, or null.</summary>
    public string? Show(string name)
    {
        var show = WindowShow.Of(name, Player);
        if (show.ReasonNotShown is { } why) return why;
        if (show.IsBeforeGame) ShowStartScreen();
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

    /// <summary>Replaces the main screen with the picture behind the login. <see cref="Close"/> brings the main screen back.</summary>
    void ShowStartScreen()
    {
        foreach (var other in alwaysOpen) Center.CloseImmediately(other);
        Center.Open<LaunchBackGroundWin>(forceSync: true);
        Player.Play.Wait(1);
    }

    /// <summary>
    /// Removes what has nothing to do with the window and would cover parts of it: reminder cards, gains, notices and guides of the windows before.
    /// </summary>
    public static void HideMessages(string window)
    {
        foreach (var other in passingWindows)
            if (other != window && Center.IsOpen(other)) Center.CloseImmediately(other);
        // The line of the chat appears as soon as the main interface is closed.
        if (Center.IsOpen<LaunchBackGroundWin>()) Center.CloseImmediately(nameof(ChatFloatWin));
        if (Center.Get(nameof(MainInterfaceWin)).IfAlive()?.Owner.FindBelow<InGamePushContainer>(true) is { } cards)
            cards.Owner.Active = window == nameof(MainInterfaceWin);
    }

    /// <summary>Closes the window and all others that have opened since the start.</summary>
    public string? Close(string name)
    {
        WindowShow.Of(name, Player).End();
        MapTransferUtility.Instance.Clear();
        PlayerDatas.Instance.hero?.StopPathFind();
        // Some windows make the client believe that the hero is on another map.
        (PlayerDatas.Instance.baseData.MapID, PlayerDatas.Instance.baseData.dungeonLineId) = ((ushort)place.Map, place.Line);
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
