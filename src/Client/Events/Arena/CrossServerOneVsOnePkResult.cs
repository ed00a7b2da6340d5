using Vexal.UI;

/// <summary>The result of a duel. Results are saved on this machine as JSON, so the field names must not change.</summary>
public class CrossServerOneVsOnePkResult
{
    public string PkEndTime = "";
    /// <summary>0 if the rounds decided the duel, any other value if a player left.</summary>
    public int OverType;
    public int WinnerID, RoundCount;
    public uint[]? RoundWinnerIDs;
    public int AddScore, CurScore, DanLV, WinStreak;
    public string VsPlayerName = "";

    static int Hero => (int)PlayerDatas.Instance.PlayerId;
    public bool IsWon => WinnerID == Hero;

    public void UpdatePkResult(HC003_tagGCCrossRealmPKOverInfo record)
    {
        AddScore = record.AddScore;
        CurScore = (int)record.Score;
        DanLV = record.DanLV;
        WinStreak = record.CWinCnt;
        if (ClientCrossServerOneVsOne.isClientCrossServerOneVsOne)
        {
            var played = ClientCrossServerOneVsOne.resultSupplement;
            (PkEndTime, OverType) = (played.endTime.ToString(RecordReading.TimeFormat), played.overType);
            (WinnerID, RoundCount, RoundWinnerIDs) = (played.winPlayerId, played.roundCount, played.roundWinnerId);
            VsPlayerName = played.opponentName;
            return;
        }
        (PkEndTime, OverType) = (UIHelper.ServerStringTrim(record.TimeStr), record.OverType);
        (WinnerID, RoundCount, RoundWinnerIDs) = ((int)record.WinnerID, record.RoundCount, record.RoundWinnerID);
        VsPlayerName = UIHelper.ServerStringTrim(record.TagName);
    }

    public void GetWinAndFailNum(out int win, out int fail)
    {
        var rounds = (RoundWinnerIDs ?? []).Take(RoundCount).ToArray();
        win = rounds.Count(static id => id == (uint)Hero);
        fail = rounds.Length - win;
    }

    /// <summary>Returns true if a player left the duel. <c>type</c> is 1 if the hero left and 2 if the opponent did.</summary>
    public bool TryGetOffLine(out int type)
    {
        type = OverType == 0 ? 0 : IsWon ? 2 : 1;
        return type != 0;
    }

    public bool TryGetWinStreakScore(out int score)
    {
        score = CrossServerOneVsOneModel.Instance.Rules.GetStreakBonus(WinStreak);
        return WinStreak >= 2;
    }
}
