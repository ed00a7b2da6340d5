/// <summary>Rewards of the first seven login days.</summary>
public class InSevenDaysConfig : TableRow<InSevenDaysConfig>
{
    /// <summary>The day, 1 to 7.</summary>
    public int RewardID;
    /// <summary>JSON: job → items.</summary>
    public string Reward;
    public Dictionary<int, List<Item>> RewardByJob => field ??= ItemCells.ReadByJob(Reward);
    public string ICON, RewardName, Image, ImgTxt1, ImgTxt2, DayIcon;
    public int Money, IsTitle;
}
