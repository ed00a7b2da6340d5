using Newtonsoft.Json.Linq;
using Vexal.UI;

/// <summary>Scores of both camps in the Heaven Battle, and the hero's own results.</summary>
public class HeavenBattleInfo : Singleton<HeavenBattleInfo>
{
    const int Bits = 32;

    public int Score1 { get; set; }
    public int Score2 { get; set; }
    /// <summary>Score of the best player.</summary>
    public int TopScore { get; set; }
    public string TopName { get; set; } = "";
    /// <summary>The hero's camp; 0 if he has none.</summary>
    public int Faction { get; set; }
    public int PlayerScore { get; set; }
    public int WinCnt { get; set; }

    public readonly Dictionary<int, int> battleResultDict = [];
    /// <summary>Index of a reward for battles won → whether the hero has claimed it.</summary>
    public readonly Dictionary<int, bool> getAwardDict = [];
    /// <summary>Stage → the camp on which the hero has bet, and the amount.</summary>
    public readonly Dictionary<int, List<int>> bettingRecordDict = [];

    public event Action? bettingResultAct, bettingRecordAct;

    public void ResetModel()
    {
        Score1 = 0;
        Score2 = 0;
        TopScore = 0;
        TopName = "";
        (Faction, PlayerScore, WinCnt) = (0, 0, 0);
        battleResultDict.Clear();
        getAwardDict.Clear();
        bettingRecordDict.Clear();
    }

    public void SetHeavenBattleInfo(HAC02_tagGCXMZZInfo record)
    {
        (Score1, Score2, TopScore) = ((int)record.Score1, (int)record.Score2, (int)record.TopScore);
        TopName = UIHelper.FormatPlayerText(record.TopName);
        battleResultDict.Clear();
        foreach (var (stage, result) in ReadMembers(record.StageRecord)) battleResultDict[stage] = Numbers.ReadOr<int>($"{result}");
        Signals.RaiseEach(bettingResultAct);
    }

    public void SetHeavenBattlePlayerInfo(HAC03_tagGCXMZZSelfInfo record)
    {
        (Faction, PlayerScore, WinCnt) = (record.Faction, (int)record.Score, record.WinCnt);
        getAwardDict.Clear();
        for (int i = 0; i < Math.Min(Bits, HeavenBattleModel.Instance.heavenAwardDict.Count); i++)
            getAwardDict[i] = (record.WinCntAwardRecord >> i & 1) == 1;
        bettingRecordDict.Clear();
        foreach (var (stage, value) in ReadMembers(record.BetRecord))
            if (value is JArray { Count: >= 2 } numbers)
                bettingRecordDict[stage] = [.. numbers.Take(2).Select(static one => Numbers.ReadOr<int>($"{one}"))];
        Signals.RaiseEach(bettingRecordAct);
    }

    /// <summary>Reads JSON with numbers as keys. Before the first stage the text is empty.</summary>
    static IEnumerable<(int, JToken)> ReadMembers(string? text) =>
        RecordReading.TryParse(UIHelper.ServerStringTrim(text ?? "")) is not JObject json ? []
        : json.Properties().Where(static one => Numbers.TryRead(one.Name, out int _)).Select(static one => (Numbers.Read<int>(one.Name), one.Value));

    [PublicApi] public int GetBattleResultByIndex(int index) => battleResultDict.GetValueOrDefault(index);
    public bool IsGetAwardByIndex(int index) => getAwardDict.GetValueOrDefault(index);
    [PublicApi] public int GetBetRecordByIndex(int index) => bettingRecordDict.GetValueOrDefault(index)?[0] ?? 0;
    [PublicApi] public int GetBetMoneyByIndex(int index) => bettingRecordDict.GetValueOrDefault(index)?[1] ?? 0;
}
