/// <summary>What a rank brings in a season: once when it is reached, and at the end for whoever ends there.</summary>
public class CrossRealmPKDanAwardConfig : TableRow<CrossRealmPKDanAwardConfig>
{
    public int id;
    public string CrossZoneName;
    public int SeasonID, DanLV;
    public string DanLVAwardList, SeasonAwardList;
    public List<Item> RankThings => field ??= ItemCells.Read(DanLVAwardList);
    public List<Item> SeasonThings => field ??= ItemCells.Read(SeasonAwardList);
}

/// <summary>What the best of a season get, by the last place of each group.</summary>
public class CrossRealmPKOrderAwardConfig : TableRow<CrossRealmPKOrderAwardConfig>
{
    public int ID;
    public string CrossZoneName;
    public int SeasonID;
    public string SeasonOrderAward;

    /// <summary>What that place gets, counted from 1; null for who is no longer among them.</summary>
    public List<Item>? ThingsFor(int place) =>
        ItemCells.ReadByJob(SeasonOrderAward).OrderBy(static one => one.Key).FirstOrDefault(one => place >= 1 && place <= one.Key).Value;
}
