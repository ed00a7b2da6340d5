using Command = StageLoad.StageLoadCommand;

namespace Client.Tests.World;

public class StageLoadTests
{
    const int Village = 10010, Pass = 10020;

    static StageLoad Loader => StageLoad.Instance;

    static Command LoadCommand(int map, bool client = false) =>
        new() { toMapId = map, needEmpty = !client, isClientLoadMap = client, needLoadResource = true, serverType = ServerType.Main };

    /// <summary>Creates a client whose frames let game time pass.</summary>
    static UITestDriver Start()
    {
        var play = new UITestDriver { FrameLength = 0.1 };
        foreach (var load in (Action<bool>[])[MapConfig.Init, MapResourcesConfig.Init, LanguageConfig.Init]) load(true);
        DTC0403_tagPlayerLoginLoadOK.neverLoginOk = false;
        return play;
    }

    [Fact]
    public void Maps_load_one_after_another_and_wait_for_their_server() => Fresh.Run(static () =>
    {
        var play = Start();
        var texts = new List<string>();
        Loader.onStartStageLoadingEvent += from => texts.Add($"leaves {from}");
        Loader.onStageLoadFinish += () => throw new InvalidOperationException("a listener that fails");
        Loader.onStageLoadFinish += () => texts.Add($"on {Loader.currentStage!.mapId}");

        Loader.PushSceneLoadCommand(LoadCommand(1, client: true));
        Loader.PushSceneLoadCommand(LoadCommand(3, client: true));
        Loader.PushSceneLoadCommand(LoadCommand(Village));
        Loader.PushSceneLoadCommand(LoadCommand(Pass));
        Assert.True(Loader.isLoading && Loader.isLoadingScene);
        // The login screen needs no server, so this flag counts for the next map.
        Loader.UpdateServerFlag(ServerType.Main, true);
        Assert.True(play.WaitUntil(() => Loader.mapIdRecord == 1));
        Assert.IsType<LoginStage>(Loader.currentStage);
        Assert.Equal(Stage.E_StageType.MainCity, Loader.stageType);
        Assert.True(play.WaitUntil(() => Loader.mapIdRecord == Village));
        Assert.Equal(Stage.E_StageType.Dungeon, Loader.stageType);
        Assert.True(play.WaitUntil(() => Loader.progress > 0.9f));
        play.Wait(5);
        Assert.Equal((true, Village), (Loader.isLoading, Loader.mapIdRecord));
        Loader.UpdateServerFlag(ServerType.Main, true);
        Assert.True(play.WaitUntil(() => !Loader.isLoading));
        Assert.Equal(["leaves 0", "on 1", "leaves 1", "on 3", "leaves 3", $"on {Village}", $"leaves {Village}", $"on {Pass}"], texts);
        Assert.Single(TreeRoots.FindComponents<Stage>());
    });

    [Fact]
    public void A_narrow_window_shows_the_whole_width_of_the_login_scene() => Fresh.Run(static () =>
    {
        var play = Start();
        ScreenSpace.Resize(1000, 750);
        Loader.PushSceneLoadCommand(LoadCommand(1, client: true));
        Assert.True(play.WaitUntil(() => Loader is { isLoading: false, mapIdRecord: 1 }));
        Assert.Equal(46 * 1334 / 1000f, Camera.Main!.FieldOfView, 1f);
    });

    [Fact]
    public void A_map_with_the_same_scene_keeps_it_and_an_unknown_map_is_abandoned() => Fresh.Run(static () =>
    {
        var play = Start();
        Loader.PushSceneLoadCommand(LoadCommand(Village));
        Loader.UpdateServerFlag(ServerType.Main, true);
        Assert.True(play.WaitUntil(() => !Loader.isLoading));
        var stage = Loader.currentStage;
        Loader.PushSceneLoadCommand(LoadCommand(Village));
        Assert.False(Loader.isLoadingScene);
        Loader.UpdateServerFlag(ServerType.Main, true);
        Assert.True(play.WaitUntil(() => !Loader.isLoading));
        Loader.PushSceneLoadCommand(LoadCommand(Village, client: true));
        Assert.Equal((false, stage), (Loader.isLoading, Loader.currentStage));

        // Loading the unknown map has removed the old scene, so the way back needs a new one.
        Loader.PushSceneLoadCommand(LoadCommand(4711));
        Loader.UpdateServerFlag(ServerType.Main, false);
        Assert.False(Loader.isLoadingScene);
        Assert.True(play.WaitUntil(() => !Loader.isLoading, 26));
        Assert.Equal(Village, Loader.mapIdRecord);
        Assert.Equal(GameNetSystem.NetState.AccountLogin, GameNetSystem.Instance.netState);
    });

    // When the player stops waiting for a server, the loader must stop waiting too.
    [Fact]
    public void Logging_out_ends_the_wait_for_a_server() => Fresh.Run(static () =>
    {
        var play = Start();
        Loader.PushSceneLoadCommand(LoadCommand(Village));
        Loader.PushSceneLoadCommand(LoadCommand(Pass));
        Assert.True(play.WaitUntil(() => Loader.currentStage is DungeonStage));
        Loader.PushSceneLoadCommand(LoadCommand(1, client: true));
        Assert.True(play.WaitUntil(() => Loader is { isLoading: false, mapIdRecord: 1 }, 5));
    });

    [Theory]
    [InlineData(1, "LoginStage")]
    [InlineData(3, "SelectRoleStage")]
    [InlineData(Village, "DungeonStage")]
    [InlineData(52020, "DungeonStage")]
    public void Each_map_has_its_stage(int map, string stage) => Assert.Equal(stage, StageLoad.GetStageClass(map).Name);
}
