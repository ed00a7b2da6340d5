namespace Vexal.UI;

/// <summary>A player on the arena's leaderboard.</summary>
public sealed record RankingInformationClass(int PlayerID, string PlayerName, int Job, int Realm, int Power, int PkScore, int DanLv);

/// <summary>Identifies a leaderboard: each zone has one for each season.</summary>
public readonly record struct ZoneRankingStruct(int ZoneID, int SeasonID);

// The leaderboards of zones and seasons, and the hero's place.
public partial class CrossServerOneVsOneRewardModel
{
    readonly Dictionary<ZoneRankingStruct, List<RankingInformationClass>> ZoneRankingDic = [];

    /// <summary>The hero's place on the leaderboard of his own zone and season, counted from 0; -1 if he isn't on it.</summary>
    public int MyRank { get; private set; } = -1;
    /// <summary>Zone of the leaderboard that the player looks at; 0 for his own.</summary>
    public int ZoneID { get; set; }
    /// <summary>Season of that leaderboard; 0 for the current one.</summary>
    public int SeasonID { get; set; }

    public event Action? RankInformationUpdate;

    ZoneRankingStruct OwnBoardKey => new(Season.ZoneID, Season.SeasonID);
    public List<RankingInformationClass> Board => ZoneRankingDic.GetValueOrDefault(new(ZoneID, SeasonID)) ?? [];

    void ClearBoards()
    {
        ZoneRankingDic.Clear();
        (MyRank, ZoneID, SeasonID) = (-1, 0, 0);
    }

    public void ViewCrossPKBillboard(int ZoneID, int SeasonID) =>
        GameNetSystem.Instance.SendInfo(new CC001_tagCGViewCrossPKBillboard { ZoneID = (byte)ZoneID, SeasonID = (byte)SeasonID });

    public void CrossRealmPKBillboardInfo(HC005_tagGCCrossRealmPKBillboardInfo info)
    {
        List<RankingInformationClass> board = [.. (info.PKBillboardList ?? []).Select(static one => new RankingInformationClass((int)one.PlayerID,
            UIHelper.FormatPlayerText(one.PlayerName), one.Job, one.RealmLV, (int)one.FightPower, (int)one.PKScore, one.DanLV))];
        var key = new ZoneRankingStruct(info.ZoneID, info.SeasonID);
        if (board.Count > 0 || !ZoneRankingDic.ContainsKey(key)) ZoneRankingDic[key] = board;
        if (key == OwnBoardKey)
        {
            MyRank = board.FindIndex(static one => one.PlayerID == (int)PlayerDatas.Instance.PlayerId);
            UpdateRedpoints();
        }
        Signals.RaiseEach(RankInformationUpdate);
    }
}
