using Vexal.UI;

namespace Client.Tests.UI;

public class ExhibitionTests
{
    const int Keeper = 10001, Wolf = 10101;

    /// <summary>Windows hand the same stage from one to the next, and may let go of it more than once.</summary>
    [Fact]
    public void AStageShowsOneFigureAtATime() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld();
        var stage = UI3DModelExhibition.Instance;
        var (one, other) = (Picture(), Picture());
        stage.ShowNPC(one, new() { npcId = Keeper });
        var keeper = stage.NpcModelPet;
        Assert.NotNull(keeper);
        stage.ShowNPC(other, new() { npcId = Wolf });
        player.Play.Run(3);
        Assert.True(keeper == null && stage.NpcModelPet != null);
        Assert.Null(one.Owner.Below<ModelView>());
        stage.ShowPlayer(other, 1, isDialogue: true);
        Assert.NotNull(other.Owner.Below<ModelView>()!.Figure);
        stage.StopShow();
        stage.StopShow();
        Assert.Null(stage.NpcModelPet);
    });

    static TexturePicture Picture()
    {
        var made = new TreeObject("Picture", WindowCenter.Instance.uiRoot.baseCanvas!.At);
        made.Add<Box>(static box => box.SizeDelta = new(300, 300));
        return made.Add<TexturePicture>();
    }
}
