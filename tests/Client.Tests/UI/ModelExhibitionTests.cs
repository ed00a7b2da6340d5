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

    /// <summary>Mounts and pets greet the player with a dance, and then stand and breathe.</summary>
    [Fact]
    public void Mounts_and_pets_dance_in_windows() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld();
        var (stage, picture) = (UI3DModelExhibition.Instance, CreatePicture());
        foreach (var pet in PetInfoConfig.GetValues())
        {
            stage.ShowNPC(picture, new() { npcId = pet.ID });
            Assert.True(stage.NpcModelPet!.FindBelow<ModelPose>(true)!.HasClip("Dance"), pet.Name);
        }
        foreach (var mount in HorseConfig.GetValues())
        {
            stage.ShowHourse(mount.Model, picture);
            stage.Dance();
            player.Play.Run(3);
            Assert.Equal((mount.Name, "Dance"), (mount.Name, GetClip()));
        }
        player.Play.Wait(4);
        Assert.Equal("Idle_0", GetClip());

        string GetClip() => stage.NpcModelHorse!.FindBelow<ModelPose>(true)!.CurrentClip;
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
