/// <summary>What each of the first seven days brings.</summary>
public class InSevenDaysConfig : TableRow<InSevenDaysConfig>
{
    /// <summary>The day.</summary>
    public int RewardID;
    /// <summary>A JSON object of jobs and things.</summary>
    public string Reward;
    public string ICON, RewardName, Image, ImgTxt1, ImgTxt2, DayIcon;
    public int Money, IsTitle;
}
