/// <summary>
/// Arena rewards of one rank: DanLVAwardList once when the hero reaches the rank, SeasonAwardList if he has that rank at the end of the season.
/// </summary>
public class CrossRealmPKDanAwardConfig : TableRow<CrossRealmPKDanAwardConfig>
{
    public int id;
    public string CrossZoneName;
    public int SeasonID, DanLV;
    public string DanLVAwardList, SeasonAwardList;
    public List<Item> RankRewards => field ??= ItemCells.Read(DanLVAwardList);
    public List<Item> SeasonRewards => field ??= ItemCells.Read(SeasonAwardList);
}

/// <summary>Season rewards for the top players. The key of each group of rewards is the last place that gets them.</summary>
public class CrossRealmPKOrderAwardConfig : TableRow<CrossRealmPKOrderAwardConfig>
{
    public int ID;
    public string CrossZoneName;
    public int SeasonID;
    public string SeasonOrderAward;

    /// <summary>Rewards for a place, counted from 1, or null if the place is too low for a reward.</summary>
    public List<Item>? GetRewards(int position) =>
        ItemCells.ReadByJob(SeasonOrderAward).OrderBy(static one => one.Key).FirstOrDefault(one => position >= 1 && position <= one.Key).Value;
}
