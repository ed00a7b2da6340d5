using System.Globalization;
using Vexal.UI;

/// <summary>The hero's arena statistics.</summary>
public partial class CrossServerOneVsOnePlayerInfo : Singleton<CrossServerOneVsOnePlayerInfo>
{
    int preDayPkCount;

    public int Score { get; private set; }
    public int DanLV { get; private set; }
    /// <summary>Duels fought this season.</summary>
    public int PKCount { get; private set; }
    /// <summary>Duels won this season.</summary>
    public int WinCount { get; private set; }
    /// <summary>Duels won in a row.</summary>
    public int CWinCount { get; private set; }
    public int DayPKCount { get; private set; }
    public int DayWinCount { get; private set; }
    public int DayBuyCount { get; private set; }
    public int DayItemAddCount { get; private set; }

    /// <summary>The hero has fought another match today.</summary>
    public event Action? UpdateMatchNumEvent;
    public event Action? UpdatePlayerInfoEvent;

    static DuelRules Rules => CrossServerOneVsOneModel.Instance.Rules;

    public void InitData()
    {
        Read(new());
        preDayPkCount = 0;
    }

    public void UpdatePlayerInfo(HC101_tagMCCrossRealmPKPlayerInfo record)
    {
        Read(record);
        if (DayPKCount != preDayPkCount)
        {
            preDayPkCount = DayPKCount;
            Signals.RaiseEach(UpdateMatchNumEvent);
        }
        Signals.RaiseEach(UpdatePlayerInfoEvent);
    }

    void Read(HC101_tagMCCrossRealmPKPlayerInfo record)
    {
        (Score, DanLV) = ((int)record.Score, record.DanLV);
        (PKCount, WinCount, CWinCount) = (record.PKCount, record.WinCount, record.CWinCount);
        (DayPKCount, DayWinCount) = (record.DayPKCount, record.DayWinCount);
        (DayBuyCount, DayItemAddCount) = (record.DayBuyCount, record.DayItemAddCount);
    }

    public int GetDayRemainNum() => Rules.GetRemainingMatches(DayPKCount, DayBuyCount, DayItemAddCount);
    public int GetDayRemainBuyNum() => Rules.GetRemainingPurchases(DayBuyCount);
    public int GetBuyMatchNumPrice() => Rules.GetMatchPrice(DayBuyCount);

    /// <summary>Season points at which the hero's rank begins.</summary>
    public int RankStartScore => CrossServerArenaConfig.Get(DanLV - 1)?.LVUpScore ?? 0;

    /// <summary>
    /// Returns true at the highest rank. Otherwise <c>upScore</c> is the number of points between the start and the end of the hero's rank.
    /// </summary>
    public bool TryGetMaxRank(out int upScore)
    {
        upScore = CrossServerArenaConfig.Get(DanLV) is { LVUpScore: > 0 } rank ? rank.LVUpScore - RankStartScore : 0;
        return upScore == 0;
    }

    public string DisplayWinningRate()
    {
        float share = PKCount == 0 ? 0 : (float)WinCount / PKCount * 100;
        return ((float)Math.Round(share, 1)).ToString(CultureInfo.InvariantCulture) + "%";
    }
}
