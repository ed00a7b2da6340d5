/// <summary>Result of a dungeon or a sweep, as the server sends it in JSON.</summary>
public struct DungeonResult
{
    public int conWinCnt, extraExp, extraExpPoint, score, extrScore, isSweep, dataMapID, lineID;
    /// <summary>By how many percent the result is better than the hero's best one.</summary>
    public int upPer;
    /// <summary>In milliseconds.</summary>
    public int costTime;
    public int isPass, isAssist, rank, grade, gradeExp, gradeExpPoint, scoreExp, scoreExpPoint, npcTotal, expPoint, exp;
    public DungeonGotMoney[]? money;
    public int runeEssence, runeMagicEssence;
    public ServerItem[]? itemInfo, succItemInfo, AuctionItem, firstPassItem;
    /// <summary>Assist coins: their number, and the reason if there are none.</summary>
    public int[]? xianyuanCoin;
    public int sp, startRewardLineID, enterLV, leaderID, wheel;
    /// <summary>Helpers by player id. Ids up to 100 are robots of the server.</summary>
    public Dictionary<string, AssistPlayer>? helpPlayer;
    public int memberCnt;
    public uint ownerID;
    public string? ownerName;

    public readonly long totalExp => DungeonTotals.Combine(expPoint, exp);
    public readonly long extraTotalExp => DungeonTotals.Combine(extraExpPoint, extraExp);
    public readonly long totalScoreExp => DungeonTotals.Combine(scoreExpPoint, scoreExp);
    public readonly long totalGradeExp => DungeonTotals.Combine(gradeExpPoint, gradeExp);
}

public struct ServerItem
{
    public int ItemID, Count, IsAuctionItem;
    public string? UserData;
}

public struct AssistPlayer
{
    public string? Name;
    public int LV, Job, Relation, RealmLV, FightPower;
}
