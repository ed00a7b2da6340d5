using Vexal.UI;

namespace Client.Tests;

/// <summary>A window about the dungeon that the player has selected.</summary>
abstract class DungeonShow : WindowShow
{
    protected const int TurningGrove = 31080, HerbId = 3302;

    protected static DungeonModel Dungeons => DungeonModel.Instance;

    public override void Open(string window)
    {
        Dungeons.currentDungeon = new(TurningGrove, 0);
        base.Open(window);
    }

    /// <summary>The hero has cleared the dungeon and can sweep it.</summary>
    internal static void Clear(int map, byte entriesUsed = 1) =>
        Dungeons.UpdateRecords([new HA320_tagMCPlayerFBInfoData.tagMCFBInfo { FBID = (uint)map, EnterCnt = entriesUsed, PassGrade = [555] }]);

}

/// <summary>A countdown inside a dungeon.</summary>
abstract class CountdownShow : DungeonShow
{
    public override (int Map, int Line) GetPlace(string window) => (TurningGrove, 0);
    protected static void Count(DungeonCoolDownType type, int seconds) => Dungeons.UpdateCoolDown(type, seconds * 1000);
}

sealed class NormalDungeonEntranceWinShow : DungeonShow
{
    public override void Open(string window)
    {
        Clear(TurningGrove);
        base.Open(window);
    }
}

sealed class DungeonSweepWinShow : DungeonShow
{
    public override void Open(string window)
    {
        Clear(TurningGrove);
        base.Open(window);
    }
}

sealed class DungeonBuyTimesWinShow : DungeonShow
{
    public override void Open(string window)
    {
        Dungeons.UpdateRecords([new HA3BD_tagMCBuyEnterInfo.tagMCBuyInfo { FBID = TurningGrove, BuyCount = 1 }]);
        base.Open(window);
    }
}

sealed class DungeonSuppliesLackWinShow : DungeonShow
{
    public override void Open(string window)
    {
        DungeonSuppliesLackWin.lackType = DungeonSuppliesLackWin.LackType.FairyLand;
        // The free entries of today are used up.
        Dungeons.UpdateRecords([new HA320_tagMCPlayerFBInfoData.tagMCFBInfo { FBID = TurningGrove, EnterCnt = 2 }]);
        base.Open(window);
    }
}

sealed class DungeonSweepResultWinShow : DungeonShow
{
    public override void Open(string window)
    {
        Clear(TurningGrove, entriesUsed: 2);
        Dungeons.dungeonResult = new() { isSweep = 1, dataMapID = TurningGrove,
            itemInfo = [.. Enumerable.Range(0, 7).Select(static i => new ServerItem { ItemID = HerbId, Count = i + 1 })] };
        base.Open(window);
    }
}

sealed class DungeonBeginCoolDownWinShow : CountdownShow
{
    public override void Open(string window)
    {
        Count(DungeonCoolDownType.WaitStart, 6);
        base.Open(window);
    }
}

sealed class DungeonEndCoolDownWinShow : CountdownShow
{
    public override void Open(string window)
    {
        Count(DungeonCoolDownType.FightStart, 223);
        base.Open(window);
    }
}

sealed class DungeonPickUpItemCoolDownWinShow : CountdownShow
{
    public override void Open(string window)
    {
        Count(DungeonCoolDownType.PickUpTime, 13);
        base.Open(window);
    }
}

sealed class BattlePrepareCoolDownWinShow : CountdownShow
{
    public override void Open(string window)
    {
        Count(DungeonCoolDownType.WaitStart, 2);
        base.Open(window);
    }
}

sealed class DungeonCollectItemSuccWinShow : WindowShow
{
    public override void Ready() =>
        new DTCA718_tagMCCollectAwardItemInfo().Done(new() { AwardItemList = [new() { ItemID = 3302, Count = 2 }] });
}

sealed class ActivitySettleWinShow : DungeonShow
{
    public override void Open(string window)
    {
        Dungeons.dungeonResult = new() { dataMapID = 31160, itemInfo = [new() { ItemID = HerbId, Count = 3 }, new() { ItemID = 3237, Count = 12 }] };
        base.Open(window);
    }
}

sealed class HeavenVictoryWinShow : DungeonShow
{
    public override void Open(string window)
    {
        Dungeons.dungeonResult = new() { dataMapID = 31010, conWinCnt = 4, costTime = 192_400, exp = 12_400, extraExp = 1_800, score = 360 };
        base.Open(window);
    }
}

sealed class IceCrystalVeinWinShow : DungeonShow
{
    public override void Open(string window)
    {
        const int vein = IceCrystalVeinModel.ICECRYSTALVEIN_MAPID;
        Dungeons.UpdateRecords([new HA320_tagMCPlayerFBInfoData.tagMCFBInfo { FBID = vein, PassGrade = [2130] }]);
        IceCrystalVeinModel.Instance.IceLodeInfo(new() { LineList = [1, 2, 3], AwardRecord = 1, DayLV = 120 });
        base.Open(window);
    }
}

sealed class MultipleDifficultyDungeonWinShow : DungeonShow
{
    public override void Open(string window)
    {
        (Dungeons.currentDungeon, Dungeons.selectedKylinDungeon) = (new(31190, 0), default);
        Clear(31190);
        WindowCenter.Instance.Open(window);
    }
}

sealed class NewDropItemWinShow : WindowShow
{
    public override void Open(string window)
    {
        NewDropItemModel.Instance.newDropGroupId = 3302;
        base.Open(window);
    }
}
