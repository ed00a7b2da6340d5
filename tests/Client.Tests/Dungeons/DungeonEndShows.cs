using Vexal.UI;

namespace Client.Tests.Dungeons;

/// <summary>Opens the result window of a dungeon that has just ended.</summary>
abstract class DungeonEndShow : WindowShow
{
    protected const string Won =
        """{"isPass":1,"grade":4,"costTime":96400,"exp":48210,"enterLV":15,"npcTotal":21,"upPer":12,"money":[{"moneyType":3,"moneyValue":1284}],"itemInfo":[{"ItemID":11303,"Count":1},{"ItemID":3201,"Count":2},{"ItemID":3005,"Count":3},{"ItemID":150,"Count":10}]""";

    protected static void End(string text)
    {
        var dungeons = DungeonModel.Instance;
        foreach (var row in DungeonOpenTimeConfig.GetValues()) row.DelayTime = 0;
        dungeons.UpdateCoolDown(DungeonCoolDownType.LeaveMap, 30_000);
        dungeons.ProcessResult(text);
    }
}

/// <summary>The hero has also collected items inside.</summary>
sealed class DungeonVictoryWinShow : DungeonEndShow
{
    public override void Open(string window)
    {
        DungeonModel.Instance.specialItemCollectRecord = new(2201, 12);
        End(Won + ""","dataMapID":31999}""");
    }
}

sealed class DungeonExpUpVictoryWinShow : DungeonEndShow { public override void Open(string window) =>
    End(Won + ""","dataMapID":31080,"gradeExp":16100}"""); }
sealed class DungeonDefeatedWinShow : DungeonEndShow { public override void Open(string window) => End("""{"isPass":0,"dataMapID":31080}"""); }

sealed class DungeonGuardSkySettleWinShow : DungeonEndShow { public override void Open(string window) =>
    End(Won + ""","dataMapID":31170,"rank":2,"scoreExp":16200}"""); }
sealed class DungeonGuardSkyDefeatWinShow : DungeonEndShow { public override void Open(string window) =>
    End("""{"isPass":0,"dataMapID":31170,"rank":1,"scoreExp":2400,"exp":9300,"costTime":131000}"""); }
sealed class DungeonIceCrystalVictoryWinShow : DungeonEndShow { public override void Open(string window) => End(Won + ""","dataMapID":31140}"""); }
sealed class DungeonChaosVictoryWinShow : DungeonEndShow { public override void Open(string window) =>
    End(Won + ""","dataMapID":31180,"xianyuanCoin":[120,0]}"""); }
sealed class DungeonSlayerVictoryWinShow : DungeonEndShow { public override void Open(string window) => End(Won + ""","dataMapID":31040}"""); }
sealed class DungeonGuardVictoryWinShow : DungeonEndShow { public override void Open(string window) => End(Won + ""","dataMapID":31250}"""); }
sealed class DungeonGatherSoulVictoryWinShow : DungeonEndShow { public override void Open(string window) => End(Won + ""","dataMapID":31340}"""); }

/// <summary>No dungeon ends with this window yet, so it is opened by its name.</summary>
abstract class UnusedEndShow : DungeonEndShow
{
    public override void Open(string window)
    {
        End(Won + $$""","dataMapID":31110,"leaderID":{{PlayerDatas.Instance.PlayerId}}}""");
        // Ending the dungeon has opened its own result window, which would be behind this one.
        WindowCenter.Instance.CloseAll(WindowCenter.CloseAllIgnoreType.BaseAndCustom);
        WindowCenter.Instance.Open(window);
    }
}

sealed class DungeonRealmVictoryWinShow : UnusedEndShow;
sealed class DungeonGetTreasureVictoryWinShow : UnusedEndShow;

/// <summary>The result appears three seconds after the window.</summary>
sealed class DungeonAdventureVictoryWinShow : UnusedEndShow { public override void Ready() => Player.Play.Wait(4); }

/// <summary>The hero has been sent out of the elder gods' area.</summary>
sealed class ElderGodAreaExitWinShow : DungeonEndShow
{
    public override void Open(string window)
    {
        foreach (var row in DungeonOpenTimeConfig.GetValues()) row.DelayTime = 0;
        DungeonModel.Instance.UpdateCoolDown(DungeonCoolDownType.LeaveMap, 30_000);
        WindowCenter.Instance.Open(window);
    }
}
