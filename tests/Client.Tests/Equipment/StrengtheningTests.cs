using Vexal.UI;

namespace Client.Tests.Equipment;

public class StrengtheningTests
{
    static EquipStrengthModel Model => ModelCenter.Instance.GetModel<EquipStrengthModel>();

    [Fact]
    public void APlaceGrowsForCopperAndStones() => Fresh.Run(static () =>
    {
        using var player = new Player();
        var place = new Int2(4, 1);
        int worn = EquipSet.ClientPlaceToServerPlace(place);
        player.EnterWorld("ann@20");
        uint power = PlayerDatas.Instance.baseData.FightPoint;
        void Strengthen(int level)
        {
            Assert.True(Model.HasEnoughMoney(place));
            Model.SendEquip(worn, 1);
            Assert.True(player.Sees(() => Model.GetStrengthLevel(4, 1) == level), $"never reached +{level}");
        }
        for (int level = 1; level <= 4; level++) Strengthen(level);
        Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.FightPoint > power));
        // The fifth step takes stones, and he has none.
        Assert.False(Model.HasEnoughMoney(place));
        Model.SendEquip(worn, 1);
        player.Sees(static () => false, 0.5);
        player.World.Do(() => player.World.Get<PracticeWorld.Features.Packs>().Give(player.World.Heroes.First(), 3021, 7));
        Assert.True(player.Sees(() => Model.HasEnoughMoney(place)));
        Assert.Equal(4, Model.GetStrengthLevel(4, 1));
        Strengthen(5);
        Assert.Equal(2, ModelCenter.Instance.GetModel<PackModel>().GetItemCountByID(PackType.Item, 3021, true));
    });
}

/// <summary>He wears some pieces and has what the next steps take.</summary>
abstract class WorkShow(int tab) : WindowShow
{
    protected void Give(params int[] items)
    {
        foreach (int item in items) Player.World.Do(() => Player.World.Get<PracticeWorld.Features.Packs>().Give(Player.World.Heroes.First(), item, 20));
        Player.Sees(static () => false, 0.5);
    }

    public override void Open(string window)
    {
        Give(3021, 3237);
        foreach (int piece in (int[])[12101, 12102, 12103, 12104, 12105, 12106]) Player.World.Do(() => Player.World.Get<PracticeWorld.Features.Packs>().Give(Player.World.Heroes.First(), piece));
        Player.Sees(static () => false, 0.5);
        ModelCenter.Instance.GetModel<EquipModel>().OneKeyPutOn(1);
        Player.Sees(static () => false, 1);
        WindowCenter.Instance.Open("EquipFrameWin", false, tab);
    }
}

sealed class EquipStrengthWinShow() : WorkShow(0);

sealed class EquipEvolutionWinShow() : WorkShow(0)
{
    public override void Ready()
    {
        if (WindowCenter.Instance.IsOpen("EquipEvolutionWin")) return;
        WindowCenter.Instance.Open("EquipEvolutionWin");
        Player.Sees(static () => false, 0.5);
    }
}
