/// <summary>Things to do on a day, in words.</summary>
public class LoginRewardConfig : TableRow<LoginRewardConfig>
{
    public int Id, ActionType;
    public string Description;
    /// <summary>Where it is done.</summary>
    public int jump;
    public int order;
    /// <summary>It is only there on days that have this activity.</summary>
    public int DailyQusetId;
    /// <summary>1: done or not, without counts.</summary>
    public int SpecialDisplayType;
}
