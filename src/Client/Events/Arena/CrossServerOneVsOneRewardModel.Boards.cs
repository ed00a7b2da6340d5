namespace Vexal.UI;

/// <summary>Somebody on the list of the best.</summary>
public sealed record RankingInformationClass(int PlayerID, string PlayerName, int Job, int Realm, int Power, int PkScore, int DanLv);

/// <summary>Each zone has a list for each of its seasons.</summary>
public readonly record struct ZoneRankingStruct(int ZoneID, int SeasonID);

// The best of each zone and season, and where the hero stands among them.
public partial class CrossServerOneVsOneRewardModel
{
    readonly Dictionary<ZoneRankingStruct, List<RankingInformationClass>> ZoneRankingDic = [];

    /// <summary>The hero's place in his own zone and season, counted from 0; -1 while he is on no list.</summary>
    public int MyRank { get; private set; } = -1;
    /// <summary>Whose list the player looks at; 0 for his own.</summary>
    public int ZoneID { get; set; }
    public int SeasonID { get; set; }

    public event Action? RankInformationUpdate;

    ZoneRankingStruct OwnBoard => new(Season.ZoneID, Season.SeasonID);
    public List<RankingInformationClass> Board => ZoneRankingDic.GetValueOrDefault(new(ZoneID, SeasonID)) ?? [];

    void ForgetBoards()
    {
        ZoneRankingDic.Clear();
        (MyRank, ZoneID, SeasonID) = (-1, 0, 0);
    }

    public void ViewCrossPKBillboard(int ZoneID, int SeasonID) =>
        GameNetSystem.Instance.SendInfo(new CC001_tagCGViewCrossPKBillboard { ZoneID = (byte)ZoneID, SeasonID = (byte)SeasonID });

    public void CrossRealmPKBillboardInfo(HC005_tagGCCrossRealmPKBillboardInfo info)
    {
        List<RankingInformationClass> board = [.. (info.PKBillboardList ?? []).Select(static one => new RankingInformationClass((int)one.PlayerID,
            UIHelper.GivenName(one.PlayerName), one.Job, one.RealmLV, (int)one.FightPower, (int)one.PKScore, one.DanLV))];
        var key = new ZoneRankingStruct(info.ZoneID, info.SeasonID);
        if (board.Count > 0 || !ZoneRankingDic.ContainsKey(key)) ZoneRankingDic[key] = board;
        if (key == OwnBoard)
        {
            MyRank = board.FindIndex(static one => one.PlayerID == (int)PlayerDatas.Instance.PlayerId);
            UpdateRedpoints();
        }
        Signals.RaiseEach(RankInformationUpdate);
    }
}
