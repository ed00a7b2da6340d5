using Vexal.UI;

namespace Client.Tests.Dungeons;

/// <summary>The hero has won the lower floors of the stacked house with the best grade.</summary>
abstract class HouseShow : DungeonEndShow
{
    public override void Open(string window)
    {
        DungeonModel.Instance
            .UpdateRecords([new HA320_tagMCPlayerFBInfoData.tagMCFBInfo { FBID = DungeonNuwaModel.DATAMAPID, PassGrade = [55] }]);
        WindowCenter.Instance.Open(window);
    }
}

sealed class DungeonNuwaRuleWinShow : HouseShow;
sealed class FloorChooseWinShow : HouseShow;

sealed class DungeonNuwaVictoryWinShow : HouseShow
{
    public override void Open(string window)
    {
        base.Open(window);
        DungeonModel.Instance.UpdateCoolDown(DungeonCoolDownType.FBAddTime, 9000);
        End("""{"isPass":1,"grade":5,"costTime":67400,"lineID":1,"dataMapID":51010,"firstPassItem":[{"ItemID":3308,"Count":1}],"itemInfo":[{"ItemID":3233,"Count":10},{"ItemID":3238,"Count":8},{"ItemID":150,"Count":14}]}""");
    }
}
