using Vexal.UI;

namespace Client.Tests.Equipment;

/// <summary>A gem is set in the first hole, and the bag has gems to upgrade it.</summary>
abstract class GemShow : WindowShow
{
    protected virtual int GemCount => 6;

    public override void Open(string window)
    {
        void Give(int item, int count) =>
            Player.World.RunAndWait(() => Player.World.Get<PracticeWorld.Features.Packs>().TryAdd(Player.World.Heroes.First(), item, count));
        var (packs, gems) = (PackModel.Instance, EquipGemModel.Instance);
        var sets = EquipModel.Instance;
        int level = sets.GetAllEquipSets().Find(level => sets.GetEquip(new(level, 1)) != "");
        Give(3201, GemCount);
        Player.Sees(() => packs.GetItemByID(PackType.Item, 3201, true) is not null);
        GameNetSystem.Instance.SendInfo(
            new CA304_tagCMEquipEnchase { EquipIndex = (byte)EquipPlaceMapConfig.GetServerPlace(level, 1),
                StoneIndex = (byte)packs.GetItemByID(PackType.Item, 3201, true)!.gridIndex });
        Player.Sees(() => gems.TryGetEquipGem(level, 1, 0, out _));
        (EquipGemSelectWin.equipLevel, EquipGemSelectWin.equipPlace, EquipGemSelectWin.equipHole) = (level, 1, 0);
        (EquipGemLevelUpWin.equipLevel, EquipGemLevelUpWin.equipPlace, EquipGemLevelUpWin.equipHole) = (level, 1, 0);
        base.Open(window);
    }
}

sealed class EquipGemSelectWinShow : GemShow;
/// <summary>One gem is missing, so the window also shows its price.</summary>
sealed class EquipGemLevelUpWinShow : GemShow { protected override int GemCount => 2; }

/// <summary>The first item that can have stars has just reached its third one.</summary>
sealed class EquipStarSuccessWinShow : WindowShow
{
    public override void Open(string window)
    {
        var sets = EquipModel.Instance;
        EquipStarSuccessModel.Instance.Show(
            new(sets.GetAllEquipSets().Find(level => sets.GetEquip(new(level, 1)) != "" && EquipStarConfig.Get(level, 1, 3) is not null), 1), 3);
        Player.Play.Wait(3.5);
    }
}

sealed class RealmRecommandEquipGetWayWinShow : WindowShow
{
    public override void Open(string window) => RealmRecommandEquipGetWayWin.Show(EquipControlConfig.Get(3, 1)?.getWays ?? []);
}
