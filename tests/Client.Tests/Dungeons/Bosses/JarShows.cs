using Vexal.UI;

namespace Client.Tests.Dungeons.Bosses;

abstract class JarShow : WindowShow
{
    protected const int GrudgeBossId = 14251, TemperBossId = 14252;
    protected static DemonJarModel Jars => DemonJarModel.Instance;
}

sealed class DemonJarAutoChallengeLogWinShow : JarShow
{
    public override void Open(string window)
    {
        for (int rank = 1; rank < 4; rank++) Jars.AddAutoChallengeLog(rank == 3 ? GrudgeBossId : TemperBossId, rank == 2, rank);
        base.Open(window);
    }
}

sealed class DemonJarKillRecordWinShow : JarShow
{
    public override void Open(string window)
    {
        FindPreciousModel.Instance.ViewKillRecordsBoss = GrudgeBossId;
        base.Open(window);
    }
}

sealed class DemonJarSoulIncreaseWinShow : JarShow
{
    public override void Open(string window)
    {
        Jars.demonJarSoulIncreaseDelta = 2;
        base.Open(window);
    }
}

sealed class DemonJarBossLifeBarWinShow : JarShow
{
    public override (int Map, int Line) GetPlace(string window) => (DemonJarModel.SINGLEMAPID, 0);

    public override void Open(string window)
    {
        TargetBriefInfo.bossInfo = new(1, GrudgeBossId, 500, 1000, 48);
        DungeonModel.Instance.UpdateFakeDungeonMission(DemonJarModel.DATA_MAPID, new() { remainHPPer = 640000 });
        base.Open(window);
    }
}

sealed class DemonJarVictoryWinShow : DungeonEndShow
{
    public override void Open(string window)
    {
        DemonJarModel.Instance.isDoubleAward = true;
        const string found = """[{"ItemID":11521,"Count":1},{"ItemID":2302,"Count":1},{"ItemID":3203,"Count":4},{"ItemID":7021,"Count":2}]""";
        End($$"""{"isPass":1,"rank":1,"dataMapID":52010,"lineID":2,"itemInfo":{{found}}}""");
    }
}
