using Vexal.UI;

namespace Client.Tests.UI;

public class ModelExhibitionTests
{
    const int KeeperId = 10001, WolfId = 10101;

    /// <summary>Windows share one stage for figures, and may release it more than once.</summary>
    [Fact]
    public void The_shared_stage_shows_one_figure_at_a_time() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld();
        var stage = UI3DModelExhibition.Instance;
        var (picture, other) = (CreatePicture(), CreatePicture());
        stage.ShowNPC(picture, new() { npcId = KeeperId });
        var keeper = stage.NpcModelPet;
        Assert.NotNull(keeper);
        stage.ShowNPC(other, new() { npcId = WolfId });
        player.Play.Run(3);
        Assert.True(keeper == null && stage.NpcModelPet != null);
        Assert.Null(picture.Owner.FindBelow<ModelView>());
        stage.ShowPlayer(other, 1, isDialogue: true);
        Assert.NotNull(other.Owner.FindBelow<ModelView>()!.Figure);
        stage.StopShow();
        stage.StopShow();
        Assert.Null(stage.NpcModelPet);
    });

    /// <summary>A mount greets the player with its dance, if it has one, and then stands and breathes.</summary>
    [Theory, InlineData(82006, "Dance"), InlineData(82001, "Idle_0")]
    public void A_mount_moves_in_windows(int model, string greeting) => Fresh.Run(() =>
    {
        using var player = new Player();
        player.EnterWorld();
        var stage = UI3DModelExhibition.Instance;
        stage.ShowHourse(model, CreatePicture());
        stage.Dance();
        var pose = stage.NpcModelHorse!.FindBelow<ModelPose>(true)!;
        player.Play.Run(3);
        Assert.Equal(greeting, pose.CurrentClip);
        player.Play.Wait(4);
        Assert.Equal("Idle_0", pose.CurrentClip);
    });

    /// <summary>The hero's window still shows him after a window with a figure above it was closed.</summary>
    [Fact]
    public void A_window_keeps_its_figure_when_one_above_it_closes() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        Assert.Null(stage.Show("RolePanel"));
        stage.Player.Play.Run(3);
        var hero = WindowCenter.Instance.Get("RoleInfomationWin")!.Owner.FindBelow<ModelView>()!;
        Assert.NotNull(hero.Figure);
        WindowCenter.Instance.Open<RealmWin>();
        Assert.True(stage.Player.Sees(static () => WindowCenter.Instance.IsOpen<RealmWin>()));
        stage.Player.Play.Run(3);
        WindowCenter.Instance.Close<RealmWin>();
        stage.Player.Play.Run(3);
        Assert.NotNull(hero.Figure.IfAlive());
        WindowCenter.Instance.Close("RolePanel");
        stage.Player.Play.Run(3);
        Assert.Null(hero.Figure.IfAlive());
    });

    static TexturePicture CreatePicture()
    {
        var made = new TreeObject("Picture", WindowCenter.Instance.uiRoot.baseCanvas!.At);
        made.Add<UIRect>(static box => box.SizeDelta = new(300, 300));
        return made.Add<TexturePicture>();
    }
}
