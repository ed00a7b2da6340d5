using PracticeWorld;
using Vexal.UI;

namespace Client.Tests.World;

public class TravelTests
{
    static PlayerDatas Data => PlayerDatas.Instance;

    /// <summary>A hero of this level on a map, with the main interface open.</summary>
    static Player Begin(ushort map, ushort x, ushort y, ushort level = 50)
    {
        var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann").Hero =
            new() { ID = 100007, Name = "Lin", Job = 1, Level = level, MapID = map, X = x, Y = y });
        MapTransferUtility.Instance.Initialize();
        player.TypeAccount();
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(IsOnMap(player, map));
        return player;
    }

    static bool IsOnMap(Player player, int map, double seconds = 40) =>
        player.Sees(() => Data.baseData.MapID == map && WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !StageLoad.Instance.isLoading, seconds);

    // The NPC is on another map. The server takes the hero there, and he walks the rest.
    [Fact]
    public void A_hero_travels_to_an_NPC_on_another_map() => Fresh.Run(static () =>
    {
        using var player = Begin(10010, 158, 142);
        var (logins, maps) = (0, new List<int>());
        float distanceFromArrival = float.MaxValue;
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += () => logins++;
        StageLoad.Instance.onStageLoadFinish += () =>
        {
            maps.Add(Data.baseData.MapID);
            var arrival = PracticeWorld.Place.Of(player.World.Accounts.GetOrCreate("Ann").Hero!);
            distanceFromArrival = Vector3.Distance(GActor.ToWorld(arrival.CellX, arrival.CellY), Data.hero!.Pos with { Y = 0 });
        };
        player.World.Faults.Delay = 0.5;
        MapTransferUtility.Instance.MoveToNPC(10311, 0, false);
        Assert.True(player.Sees(() =>
        {
            // The dialogue waits until a notice about a new function is closed.
            if (WindowCenter.Instance.IsOpen("FeatureNotice2Win")) WindowCenter.Instance.Close("FeatureNotice2Win");
            return WindowCenter.Instance.IsOpen("DefaultDialogueBoxWin");
        }, 300), $"{Data.baseData.MapID}, {Data.hero!.Pos}");
        Assert.Equal([10030], maps);
        Assert.Equal(0, logins);
        // The player sees the hero before the server has confirmed where he is.
        Assert.InRange(distanceFromArrival, 0, 1);
    });

    // The monsters are still far away, so the hero must not begin to wait for them where he stands.
    [Fact]
    public void A_hero_who_dodges_on_his_way_to_monsters_goes_on() => Fresh.Run(static () =>
    {
        const int fox = 13015;
        using var player = Begin(MapIds.BambooPass, 196, 90);
        MapTransferUtility.Instance.MoveToNPC(fox, 0, false);
        Assert.True(player.Sees(static () => Data.hero!.State == E_ActorState.AutoRun));
        player.Play.Wait(1).Key(Key.R);
        Assert.True(player.Sees(static () => Data.hero!.State == E_ActorState.Roll, 2));
        Assert.True(player.Sees(static () => Data.hero!.State == E_ActorState.AutoRun, 4));
        Assert.Equal((HeroControlSource.PlayerOrder, fox), (HeroControl.Instance.ControlSource, MapTransferUtility.Instance.NpcID));
    });

    // The direct way leads through a gate, which must take only heroes who want to go through it.
    [Fact]
    public void A_hero_can_walk_through_a_gate_without_using_it() => Fresh.Run(static () =>
    {
        using var player = Begin(10030, 194, 270);
        var (gate, beyond) = (new Vector3(97, 0, 141), new Vector3(97, 0, 146));
        Data.hero!.MoveToPosition(beyond, 0, true);
        Assert.True(player.Sees(() => Data.hero!.State == E_ActorState.Idle && Vector3.Distance(Data.hero.Pos with { Y = 0 }, beyond) < 1, 20),
            $"{Data.hero!.Pos}");
        Assert.Equal(10030u, Data.baseData.MapID);
        Data.hero.MoveToPosition(gate, 0, true);
        Assert.True(IsOnMap(player, 10040));
    });

    [Fact]
    public void A_hero_runs_to_the_middle_of_a_locked_gate() => Fresh.Run(static () =>
    {
        using var player = Begin(10010, 146, 16, 3);
        player.Play.Wait(1);
        var (hero, gate) = (Data.hero!, new Vector3(73, 0, 3));
        hero.MoveToPosition(gate, 0, true);
        Assert.True(player.Sees(hero.IsRun, 1) && player.Sees(() => !hero.IsRun(), 5));
        Assert.InRange(Vector3.Distance(hero.Pos with { Y = 0 }, gate), 0, 0.5f);
        Assert.NotNull(UITestDriver.Find("Bamboo Pass is locked. Requires level 5."));
    });

    // The scroll is used up, and the hero is at the last bell that he has heard.
    [Fact]
    public void A_return_scroll_leads_to_the_last_bell() => Fresh.Run(static () =>
    {
        const int scroll = 3010;
        var packs = PackModel.Instance;
        using var player = Begin(10030, 194, 270);
        var hero = player.World.Accounts.GetOrCreate("Ann").Hero!;
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Packs>().TryAdd(hero, scroll, 2));
        ItemModel? Held() => packs.GetSinglePack(PackType.Item)?.GetAllItems().Values.FirstOrDefault(static one => one.itemId == scroll);
        Assert.True(player.Sees(() => Held() is not null));
        ItemOperateUtility.Instance.GotoUseItem(Held()!.guid);
        // The hero has heard no bell yet, so he arrives at the first one.
        Assert.True(IsOnMap(player, 10010));
        Assert.Equal(1, Held()?.count);
        player.World.RunAndWait(() => (hero.X, hero.Y) = (142, 150));
        player.Play.Wait(3);
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Login>().Travel(hero, new(10030, 194, 270)));
        Assert.True(IsOnMap(player, 10030));
        ItemOperateUtility.Instance.GotoUseItem(Held()!.guid);
        Assert.True(IsOnMap(player, 10010));
        Assert.Null(Held());
        Assert.InRange(PracticeWorld.Place.Of(hero).DistanceTo(new(10010, 142, 150)), 0, 4);
    });

    // On a slow connection the second click comes before the hero has moved.
    [Fact]
    public void A_double_click_costs_one_pair_of_boots() => Fresh.Run(static () =>
    {
        const int boots = 2109, thief = 13002;
        using var player = Begin(10010, 158, 142, 60);
        var hero = player.World.Accounts.GetOrCreate("Ann").Hero!;
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Packs>().TryAdd(hero, boots, 5));
        static int CountBoots() => PackModel.Instance.GetItemCountByID(PackType.Item, boots);
        Assert.True(player.Sees(static () => CountBoots() == 5));
        for (int i = 0; i < 2; i++) MapTransferUtility.Instance.MissionFlyTo(10010, thief, MapTransferType.MissionTransport);
        Assert.True(player.Sees(static () => CountBoots() < 5));
        player.Play.Wait(3);
        Assert.Equal(4, CountBoots());
    });

    // The server doesn't let a dead hero travel. On the next map he must not walk to the position that was meant for another one.
    [Fact]
    public void A_refused_trip_is_forgotten() => Fresh.Run(static () =>
    {
        using var player = Begin(10010, 158, 142);
        var hero = player.World.Accounts.GetOrCreate("Ann").Hero!;
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.HeroHealth>().Damage(hero, int.MaxValue));
        Assert.True(player.Sees(static () => Data.hero!.ActorInfo.serverDie));
        MapTransferUtility.Instance.MoveToMapPos(10030, 194, 270, 255);
        player.Play.Wait(3);
        PlayerDeadModel.Instance.SendRebornQuest(0);
        Assert.True(player.Sees(static () => !Data.hero!.ActorInfo.serverDie, 40));
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Login>().Travel(hero, new(10040, 200, 200)));
        Assert.True(IsOnMap(player, 10040));
        player.Play.Wait(1);
        Assert.False(MapTransferUtility.Instance.IsOnTrip);
    });

    // The way leads over a jump point that would carry him back.
    [Fact]
    public void A_hero_passes_a_jump_point_that_he_does_not_need() => Fresh.Run(static () =>
    {
        using var player = Begin(10030, 224, 208);
        MapTransferUtility.Instance.MoveToLocalMapPosition(new(76, 82));
        bool jumped = false;
        Assert.True(player.Sees(() =>
        {
            jumped |= GA_Hero.s_Flying;
            return Vector3.Distance(Data.hero!.Pos with { Y = 0 }, new(76, 0, 82)) < 1;
        }, 60), $"{Data.hero!.Pos}");
        Assert.False(jumped);
    });

    // Jumping over the water halves the way, and the server accepts the jump.
    [Fact]
    public void A_hero_jumps_where_it_shortens_the_way() => Fresh.Run(static () =>
    {
        using var player = Begin(10030, 228, 68);
        MapTransferUtility.Instance.MoveToLocalMapPosition(new(104, 99));
        Assert.True(player.Sees(() => GA_Hero.s_Flying, 30));
        Assert.True(player.Sees(() => !GA_Hero.s_Flying && Data.hero!.State == E_ActorState.Idle
            && Vector3.Distance(Data.hero.Pos with { Y = 0 }, new(104, 0, 99)) < 1, 60), $"{Data.hero!.Pos}");
        Assert.True(player.Sees(() => player.World.Accounts.GetOrCreate("Ann").Hero is { X: > 200 and < 216, Y: > 190 and < 206 }, 10));
    });

    // The server doesn't know of a jump that begins while the line is broken. The hero is back at the water's edge and jumps again.
    [Fact]
    public void A_reconnect_ends_a_jump() => Fresh.Run(static () =>
    {
        using var player = Begin(10030, 228, 68);
        MapTransferUtility.Instance.MoveToLocalMapPosition(new(104, 99));
        Assert.True(player.Sees(static () => GA_Hero.s_Flying, 30));
        Reconnect(player);
        var hero = player.World.Accounts.GetOrCreate("Ann").Hero!;
        Assert.True(Vector3.Distance(Data.hero!.Pos with { Y = 0 }, new(hero.X * 0.5f, 0, hero.Y * 0.5f)) < 2, $"{Data.hero.Pos}, {hero.X} {hero.Y}");
        Assert.True(player.Sees(static () => Vector3.Distance(Data.hero!.Pos with { Y = 0 }, new(104, 0, 99)) < 1, 8), $"{Data.hero.Pos}");
    });

    // The server doesn't hear his greeting, or the hero doesn't hear the answer. So he must greet again.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_hero_who_reaches_an_NPC_while_the_line_is_broken_talks_to_him_later(bool isAnswerLost) => Fresh.Run(() =>
    {
        const int elder = 10002;
        using var player = Begin(10010, 158, 132);
        player.Play.Wait(1);
        MapTransferUtility.Instance.MoveToNPC(elder, 0, false);
        Assert.True(player.Sees(static () => Vector3.Distance(Data.hero!.Pos with { Y = 0 }, new(81, 0, 76)) < 4, 10), $"{Data.hero!.Pos}");
        if (isAnswerLost)
        {
            player.World.Faults.SendsNothing = true;
            player.Play.Wait(3);
            player.World.Faults.SendsNothing = false;
        }
        Reconnect(player);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen("DefaultDialogueBoxWin"), 5), $"{Data.hero.Pos}");
    });

    static void Reconnect(Player player)
    {
        NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected), "The line holds");
        player.Until(GameNetSystem.NetState.Connected);
        player.Play.Run(2);
    }

    [Fact]
    public void Dragging_the_map_moves_it_and_not_the_hero() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        WindowCenter.Instance.Open<LocalMapWin>();
        Assert.True(player.Sees(static () => UITestDriver.Find("m_LocalMap") is not null));
        var map = UITestDriver.Find("m_LocalMap")!.FindDeep("Map")!.Get<UIRect>()!;
        // Without a window, the ground isn't drawn.
        map.Owner.FindDeep("m_MapImage")!.Active = true;
        player.Play.Wait(1);
        float before = map.Anchored.Y;
        player.Play.Drag("m_LocalMap", new(0, before > 0 ? -150 : 150)).Wait(1);
        Assert.True(MathF.Abs(map.Anchored.Y - before) > 50, $"{before}, {map.Anchored.Y}");
        Assert.NotEqual(GActor.E_PathFindStatus.Moving, Data.hero!.PathFindStatus);
    });

    // The pictures of the areas cover most of the world map.
    [Fact]
    public void Dragging_the_world_map_by_an_area_moves_it_and_not_the_hero() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        // Closes the map while it is still growing. The next time, the animation of a new map plays instead.
        WindowCenter.Instance.Open<WorldMapWin>();
        Assert.True(player.Sees(static () => UITestDriver.Find("Pass") is not null));
        WindowCenter.Instance.Close<WorldMapWin>();
        player.Play.Wait(0.5);
        MapModel.Instance.newUnlockedMap = MapIds.BambooPass;
        WindowCenter.Instance.Open<WorldMapWin>();
        player.Play.Wait(10);
        Assert.True(player.Sees(static () => UITestDriver.CanClick("Pass")));
        player.Play.Wait(1);
        var map = UITestDriver.Find("World")!.Get<UIRect>()!;
        float before = map.Anchored.Y;
        player.Play.Drag("Pass", new(60, before > 0 ? -30 : 30)).Wait(1);
        Assert.True(WindowCenter.Instance.IsOpen<WorldMapWin>());
        Assert.True(MathF.Abs(map.Anchored.Y - before) > 15, $"{before}, {map.Anchored.Y}");
    });

    [Fact]
    public void The_open_world_map_shows_that_a_map_was_unlocked() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(17);
        WindowCenter.Instance.Open<WorldMapWin>();
        Assert.True(player.Sees(static () => UITestDriver.CanClick("Marsh")));
        static bool IsLocked() => UITestDriver.Find("Marsh")!.FindDeep("m_Locked")!.Active;
        Assert.True(IsLocked());
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Experience>().AddExp(player.World.Heroes.First(),
            (uint)PracticeWorld.ServerTables<PlayerLVConfig>.Get(17)!.EXP2));
        Assert.True(player.Sees(static () => !IsLocked(), 5));
    });

    [Fact]
    public void The_list_of_lines_shows_how_many_players_are_there_now() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        WindowCenter.Instance.Open<LocalMapWin>();
        Assert.True(player.Sees(static () => UITestDriver.CanClick("m_MapLineSwitch")));
        player.Play.Click("m_MapLineSwitch");
        Assert.True(player.Sees(static () => UITestDriver.Find("1 / 120") is not null, 5));
        player.Play.Click("m_MapLineSwitch").Wait(0.5);
        Assert.Null(UITestDriver.Find("1 / 120"));
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ben").Hero =
            new() { ID = 8, Name = "Ben", Job = 1, Level = 60, MapID = MapIds.Village, IsInWorld = true });
        player.Play.Click("m_MapLineSwitch");
        Assert.True(player.Sees(static () => UITestDriver.Find("2 / 120") is not null, 5));
    });

    // Gates are at the edges of their maps. At the edge of the picture, a name would be cut.
    [Fact]
    public void The_names_of_gates_stay_inside_the_map() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        MapModel.Instance.wannaLookLocalMap = MapIds.BambooPass;
        WindowCenter.Instance.Open<LocalMapWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<LocalMapWin>()));
        var gates = TreeRoots.FindComponents<LocalMapTag>().Where(static tag => tag.tagType == LocalMapTag.TagType.WayPoint).ToArray();
        Assert.Equal(2, gates.Length);
        Assert.All(gates, static gate =>
        {
            var name = gate.Owner.FindDeep("NpcName")!.Get<Label>()!;
            var room = (gate.At.Parent!.Owner.Get<UIRect>()!.Size - new Vector2(name.PreferredWidth, name.PreferredHeight)) / 2;
            var place = gate.At.LocalPosition + name.At.LocalPosition;
            Assert.True(MathF.Abs(place.X) <= room.X && MathF.Abs(place.Y) <= room.Y, $"{name.Text} at {place}, within {room}");
        });
    });
}

/// <summary>A map with gates at two edges. Its picture is drawn on another thread, so the show waits for it.</summary>
sealed class LocalMapWinShow : WindowShow
{
    public override void Open(string window)
    {
        MapModel.Instance.wannaLookLocalMap = MapIds.BambooPass;
        base.Open(window);
    }

    public override void Ready()
    {
        if (WindowHost.Current is null) return;
        for (int i = 0; i < 200 && UITestDriver.Find("m_MapImage") is null; i++)
        {
            Player.Play.Run();
            Thread.Sleep(30);
        }
    }
}
