/// <summary>How a dungeon stands, as its server tells it in JSON. Great numbers come in two parts, the higher one in hundreds of millions.</summary>
public partial struct DungeonMissionData
{
    public int lineID, missionID;
    /// <summary>The stage, counted from 1, and the wave.</summary>
    public int step, wheel;
    public int expPoint, exp;
    /// <summary>From 1, the lowest, to 5; 0 for none yet.</summary>
    public int grade;
    public int npcTotal, npcTotalNeed, hasCollect, passAllCnt;
    public DungeonNPCInfo[]? npc;
    public DungeonGotMoney[]? money;
    /// <summary>Among the elder gods this is their anger.</summary>
    public int score;
    public int remainHPPer, hpReduceSpeed, talkOver, winCnt, KillBOSS;
    public DungeonHurt[]? hurtInfo;
    public int myHurt, myHurtEx, myRank, myMenberCnt;
    public string? topName;
    public int topScore, isFullExp, leaderID;
    public FairyFeastRank[]? familyPartyRank;
    public FairyFeastTop familyPartyTop;
    /// <summary>Who rules the old battlefield, and whom the hero should look out for.</summary>
    public int topPlayerID, enemyID;
    public int hasSit, isHelp, helpCount;
    public int[]? relation;
    public int roundNum;
    public int[]? roundWinerIDList;
    public int prepareTime, isStart, PlayerEnterMap, IsEncourage;

    public readonly long totalExp => DungeonTotals.Of(expPoint, exp);
    public readonly long myHurtTotal => DungeonTotals.Of(myHurtEx, myHurt);
}

public struct DungeonNPCInfo { public int NPCID, killCnt, HPPer; }
public struct DungeonGotMoney { public int moneyType, moneyValue; }

public struct DungeonHurt
{
    public string? playerName;
    public int hurt, rank, hurtEx;

    public readonly long totalHurt => DungeonTotals.Of(hurtEx, hurt);
}

public struct FairyFeastRank
{
    public int rank;
    public string? name;
    public int cnt;
}

public struct FairyFeastTop
{
    public string? name;
    public int cnt;
}

static class DungeonTotals
{
    const long Higher = 100_000_000;

    internal static long Of(long higher, long lower) => higher * Higher + lower;
}
