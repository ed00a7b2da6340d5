/// <summary>An activity of the day: what counts it, what opens it, what it brings.</summary>
public class DailyQuestConfig : TableRow<DailyQuestConfig>
{
    public int ID;
    public string Title;
    public int RelatedType, RelatedID, UnLockFuncID, OnceActivityTime, OnceActivity, TotalActiveValue;
    public int[] RewardID;
    public string Icon, Description, QuestTypeDescribe;
    public int order;
    public string AwardImg;
}

/// <summary>What the points of a day give. Things, counts and the realms from which they hold stand side by side.</summary>
public class DailyLivenessRewardConfig : TableRow<DailyLivenessRewardConfig>
{
    public int id, Liveness;
    public int[] StageLV, ItemID, ItemCount, ItemBind;
    public string Description;
}
