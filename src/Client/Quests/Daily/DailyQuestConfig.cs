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

