/// <summary>
/// State of a dungeon, as the server sends it in JSON. Each dungeon uses only some of the fields. Large numbers have two parts. The higher one
/// counts units of 100 million.
/// </summary>
public partial struct DungeonMissionData
{
    public int lineID, missionID;
    /// <c>step</c> is the stage, counted from 1. <c>wheel</c> is the wave, and <c>passAllCnt</c> the number of waves.
    public int step, wheel;
    public int expPoint, exp;
    /// <summary>From 1 (worst) to 5 (best); 0 if there is no grade yet.</summary>
    public int grade;
    public int npcTotal, npcTotalNeed, hasCollect, passAllCnt;
    public DungeonNPCInfo[]? npc;
    public DungeonGotMoney[]? money;
    /// <summary>In the elder god area this is the anger of the elder gods.</summary>
    public int score;
    public int remainHPPer, hpReduceSpeed, talkOver, winCnt, KillBOSS;
    public DungeonHurt[]? hurtInfo;
    public int myHurt, myHurtEx, myRank, myMenberCnt;
    public string? topName;
    public int topScore, isFullExp, leaderID;
    public FairyFeastRank[]? familyPartyRank;
    public FairyFeastTop familyPartyTop;
    /// <summary>Old battlefield: the player with the highest score, and the player who should be the hero's target.</summary>
    public int topPlayerID, enemyID;
    public int hasSit, isHelp, helpCount;
    public int[]? relation;
    public int roundNum;
    public int[]? roundWinerIDList;
    public int prepareTime, isStart, PlayerEnterMap, IsEncourage;

    public readonly long totalExp => DungeonTotals.Combine(expPoint, exp);
    public readonly long myHurtTotal => DungeonTotals.Combine(myHurtEx, myHurt);
}

public struct DungeonNPCInfo { public int NPCID, killCnt, HPPer; }
public struct DungeonGotMoney { public int moneyType, moneyValue; }

public struct DungeonHurt
{
    public string? playerName;
    public int hurt, rank, hurtEx;

    public readonly long totalHurt => DungeonTotals.Combine(hurtEx, hurt);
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
    const long HigherPartFactor = 100_000_000;

    internal static long Combine(long higher, long lower) => higher * HigherPartFactor + lower;
}
