namespace Vexal.UI;

/// <summary>A match between two guilds. If a guild has no opponent, the other id is 0.</summary>
public class FairyLeagueBattleData
{
    /// <summary>Group of the match, 1 to 5; 5 is the best.</summary>
    public int grade;
    /// <summary>Round of the league day, counted from 0.</summary>
    public int session;
    public int fairyId1, fairyId2;
    /// <summary>Id of the winner; 0 until the match is decided.</summary>
    public int winFairyId;
    /// <summary>Ids of guilds that no longer exist.</summary>
    public int[] dissolveFairys = [];
    public string fairyName1 = "", fairyName2 = "";

    internal static FairyLeagueBattleData FromRecord(HA003_tagUniversalGameRecInfo.tagUniversalGameRec rec) => new()
    {
        fairyName1 = UIHelper.FormatPlayerText(rec.StrValue1), fairyName2 = UIHelper.FormatPlayerText(rec.StrValue2),
        dissolveFairys = RecordReading.TryParse(UIHelper.ServerStringTrim(rec.StrValue3 ?? "")) is { } dissolvedIds
            ? RecordReading.ReadLenient<int[]>(dissolvedIds) ?? [] : [],
        grade = (int)rec.Value1, session = (int)rec.Value2 - 1, fairyId1 = (int)rec.Value3, fairyId2 = (int)rec.Value4, winFairyId = (int)rec.Value5,
    };

    public bool IsFairyDissolve(int fairyId) => dissolveFairys.Contains(fairyId);
    public bool IsFairyWin(int fairyId) => fairyId == winFairyId;
    bool IsFirstWinner => fairyId1 == winFairyId;
    public string GetWinFairyName() => IsFirstWinner ? fairyName1 : fairyId2 == winFairyId ? fairyName2 : "";
    public int GetWinFairyId() => IsFirstWinner || fairyId2 == winFairyId ? winFairyId : 0;
    public string GetLoserFairyName() => IsFirstWinner ? fairyName2 : fairyName1;
    public int GetLoserFairyId() => IsFirstWinner ? fairyId2 : fairyId1;

    internal bool HasGuild(int fairyId) => fairyId != 0 && (fairyId1 == fairyId || fairyId2 == fairyId);
    internal int GetOpponentId(int fairyId) => fairyId1 == fairyId ? fairyId2 : fairyId1;
    internal string GetOpponentName(int fairyId) => fairyId1 == fairyId ? fairyName2 : fairyName1;
}

/// <summary>What one player has done in a guild war.</summary>
public record struct FairyLeagueResultData(int PlayerId, string PlayerName, int TakeCrystals, int KillNums, int TakeBuffs, int FightTime,
    int Integral, bool IsWin, int Faction);
