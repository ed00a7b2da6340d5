/// <summary>A daily activity: how it is counted, what unlocks it, and its rewards.</summary>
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

/// <summary>Rewards for activity points. Items, counts and the realms from which they apply are parallel lists.</summary>
public class DailyLivenessRewardConfig : TableRow<DailyLivenessRewardConfig>
{
    public int id, Liveness;
    public int[] StageLV, ItemID, ItemCount, ItemBind;
    public string Description;
}
