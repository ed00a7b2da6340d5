using Vexal.UI;

namespace Client.Tests.Items;

/// <summary>A thing comes into the hero's bag, and he looks at it.</summary>
abstract class ThingShow(int item, int count = 1) : WindowShow
{
    protected string Give(int item, int count = 1)
    {
        var packs = ModelCenter.Instance.GetModel<PackModel>();
        Player.World.Do(() => Player.World.Get<PracticeWorld.Features.Packs>().Give(Player.World.Heroes.First(), item, count));
        Assert.True(Player.Sees(() => packs.GetItemByID(PackType.Item, item, true) is not null, 5), $"item {item} never came");
        return packs.GetItemByID(PackType.Item, item, true)!.guid;
    }

    public override void Open(string window) => ItemTipUtility.Show(Give(item, count));
}

sealed class ItemTipWinShow() : ThingShow(3003, 5);
sealed class SpiritWeaponTipWinShow() : ThingShow(1801);

/// <summary>Better than what he wears.</summary>
sealed class EquipTipWinShow() : ThingShow(12321);

sealed class PeerlessChestTipWinShow : WindowShow { public override void Open(string window) => ItemTipUtility.Show(2301); }

sealed class GetWayWinShow : WindowShow
{
    public override void Open(string window)
    {
        ModelCenter.Instance.GetModel<GetWayModel>().SetWays([111, 112, 113, 114]);
        base.Open(window);
    }
}
