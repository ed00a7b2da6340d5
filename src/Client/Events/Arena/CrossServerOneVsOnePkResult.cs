using Vexal.UI;

/// <summary>How a duel went. The last ones are kept on this machine, under the names that these fields have.</summary>
public class CrossServerOneVsOnePkResult
{
    public string PkEndTime = "";
    /// <summary>0 when its rounds decided it, else somebody left.</summary>
    public int OverType;
    public int WinnerID, RoundCount;
    public uint[]? RoundWinnerIDs;
    public int AddScore, CurScore, DanLV, WinStreak;
    public string VsPlayerName = "";

    static int Hero => (int)PlayerDatas.Instance.PlayerId;
    public bool IsWon => WinnerID == Hero;

    public void UpdatePkResult(HC003_tagGCCrossRealmPKOverInfo record)
    {
        (AddScore, CurScore, DanLV, WinStreak) = (record.AddScore, (int)record.Score, record.DanLV, record.CWinCnt);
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

    /// <summary>Somebody left: 2 the other one, 1 the hero.</summary>
    public bool TryGetOffLine(out int type)
    {
        type = OverType == 0 ? 0 : IsWon ? 2 : 1;
        return type != 0;
    }

    public bool TryGetWinStreakScore(out int score)
    {
        score = CrossServerOneVsOneModel.Instance.Rules.BonusOf(WinStreak);
        return WinStreak >= 2;
    }
}
