using Vexal.UI;

namespace Client.Tests.Items;

/// <summary>An item is put into the hero's bag and its tip is opened.</summary>
abstract class ItemShow(int item, int count = 1) : WindowShow
{
    protected string Give(int item, int count = 1)
    {
        var packs = PackModel.Instance;
        PutIntoBag(item, count);
        Assert.True(Player.Sees(() => packs.GetItemByID(PackType.Item, item, true) is not null, 5), $"item {item} never came");
        return packs.GetItemByID(PackType.Item, item, true)!.guid;
    }

    public override void Open(string window) => ItemTipUtility.Show(Give(item, count));
}

sealed class ItemTipWinShow() : ItemShow(3003, 5);
sealed class SpiritWeaponTipWinShow() : ItemShow(1801);
/// <summary>The pet whose skills have the longest names.</summary>
sealed class PetMountTipWinShow() : ItemShow(3503);

/// <summary>The item is better than the one that the hero wears.</summary>
sealed class EquipTipWinShow() : ItemShow(12201)
{
    public override void Open(string window)
    {
        ItemOperateUtility.Instance.PutOnItem(Give(12201));
        Assert.True(Player.Sees(static () => PackModel.Instance.GetItemCountByID(PackType.Equip, 12201) == 1, 5));
        ItemTipUtility.Show(new ItemTipUtility.ItemViewInfo { itemId = 12201, compare = true });
    }
}

sealed class PeerlessChestTipWinShow : WindowShow { public override void Open(string window) => ItemTipUtility.Show(2301); }

sealed class GetWayWinShow : WindowShow
{
    public override void Open(string window)
    {
        GetWayModel.Instance.SetWays([111, 112, 113, 114], new(3, 6));
        base.Open(window);
    }
}

sealed class SplitWinShow() : ItemShow(3003, 8)
{
    public override void Open(string window) => ItemOperateUtility.Instance.OnClickSplitBtn(Give(3003, 8));
}

sealed class BatchWinShow() : ItemShow(3131)
{
    public override void Open(string window)
    {
        BatchUseModel.Instance.SetBatchModel(Give(3131, 5));
        WindowCenter.Instance.Open(window);
    }
}

/// <summary>The box offers core souls. Most of them have an attribute of a soul that the hero has equipped.</summary>
sealed class ChooseItemWinShow() : ItemShow(9395)
{
    public override void Open(string window)
    {
        GatheringSoulModel.Instance.OnReceiveServerPack(new()
        {
            GatherSoulDataList = [.. ((int[])[9314, 9323, 9333, 9374]).Select(static soul => VirtualPackItem.Encode(soul, 20))],
        });
        ItemOperateUtility.Instance.GotoUseItem(Give(9395, 2));
    }
}

sealed class BoxGetItemWinShow() : ItemShow(3302)
{
    public override void Open(string window) => ItemOperateUtility.Instance.GotoUseItem(Give(3302, 3));
    public override void Ready() => Player.Sees(static () => false, 2);
}

sealed class OneKeySellWinShow() : ItemShow(12102)
{
    public override void Open(string window)
    {
        foreach (int piece in (int[])[12101, 12102, 12103, 12104, 12105, 12106, 12107]) for (int i = 0; i < 2; i++) Give(piece);
        WindowCenter.Instance.Open(window);
    }
}

/// <summary>The player buys more grids for the bag.</summary>
sealed class ExtendWinShow : WindowShow
{
    public override void Open(string window)
    {
        var packs = PackModel.Instance;
        packs.UnLockPackGrid(packs.GetSinglePack(PackType.Item)!.unlockedGridCount + 3, PackType.Item);
    }
}

sealed class GuardOverdueWinShow() : ItemShow(1801)
{
    public override void Open(string window)
    {
        GuardOverdueWin.guid = Give(1801);
        WindowCenter.Instance.Open(window);
    }
}

sealed class ItemConfirmWinShow : WindowShow
{
    public override void Open(string window)
    {
        int book = TalentModel.Instance.talentResetBook;
        ConfirmCancel.ShowItemConfirm(Language.Get("TalentResetRequire", ItemConfig.Get(book)!.ItemName), book, 1, null);
    }
}

/// <summary>No item of the game resets the points of one attribute, so the picture gives that effect to the one that resets elements.</summary>
sealed class WashPointBatchUseWinShow() : ItemShow(8011)
{
    public override void Open(string window)
    {
        ItemConfig.Get(8011)!.EffectValueA1 = 10;
        BatchUseModel.Instance.SetBatchModel(Give(8011, 5));
        BatchUseModel.Instance.SetExtraInfo((int)PropertyType.POWER, 4);
        WindowCenter.Instance.Open(window);
    }
}

/// <summary>A new staff flies into the bag, and a card offers to put it on.</summary>
sealed class NewItemGetWinShow() : ItemShow(12321)
{
    public override void Open(string window) => WindowCenter.Instance.Open(window);

    public override void Ready()
    {
        Give(12321);
        Player.Sees(static () => false, 0.4);
    }
}


/// <summary>The crafting window has no tab for this page, because there are no recipes for it.</summary>
sealed class ComposeDogzEquipWinShow : WindowShow { public override bool HasNothingToRead => true; }
