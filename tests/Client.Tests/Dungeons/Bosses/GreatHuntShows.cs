using Vexal.UI;

namespace Client.Tests.Dungeons.Bosses;

/// <summary>The dungeon state in the middle of a group boss fight.</summary>
static class GroupBossMission
{
    internal const string Mission = """
        {"lineID":0,"step":1,"remainHPPer":64,"myHurt":968400,"myRank":2,"myMenberCnt":6,"IsEncourage":1,
        "hurtInfo":[{"playerName":"Mei of the Ferry","hurt":1240000},{"playerName":"Meremaid","hurt":968400},{"playerName":"Old Tanuki Bao","hurt":604000}]}
        """;
}

abstract class GroupBossShow : InsideShow { protected override void Prepare() => Stand(GroupBossMission.Mission); }
sealed class RidingPetBossHintWinShow : GroupBossShow { protected override int Map => MapIds.MountBoss; }
sealed class AllianceBossHintWinShow : InsideShow
{
    protected override int Map => MapIds.AllianceBoss;
    protected override void Prepare() => Stand(GroupBossMission.Mission.Replace("Mei of the Ferry", "Herons").Replace("Meremaid", "Marshmallowmen")
        .Replace("Old Tanuki Bao", "The Late Boats"));
}
sealed class RidingPetBossRewardWinShow : InsideShow { protected override int Map => MapIds.MountBoss; }

sealed class AllianceBossInspireWinShow : InsideShow
{
    protected override int Map => MapIds.AllianceBoss;
    protected override void Prepare()
    {
        Stand(GroupBossMission.Mission);
        Dungeons.UpdateInspireLevel(1, 2);
    }
}

sealed class RidingPetBossVictoryWinShow : DungeonEndShow
{
    public override void Open(string window) =>
        End("""
            {"isPass":1,"dataMapID":31200,"rank":2,"AuctionItem":[{"ItemID":3533,"Count":2}],
            "itemInfo":[{"ItemID":3531,"Count":24},{"ItemID":3532,"Count":3},{"ItemID":3533,"Count":3},{"ItemID":2302,"Count":1}]}
            """);
}

sealed class AllianceBossVictoryWinShow : DungeonEndShow
{
    public override void Open(string window) =>
        End("""
            {"isPass":1,"dataMapID":31260,"rank":1,"memberCnt":6,"AuctionItem":[{"ItemID":3303,"Count":1},{"ItemID":3232,"Count":5}],
            "itemInfo":[{"ItemID":2115,"Count":30},{"ItemID":3201,"Count":3}]}
            """);
}
