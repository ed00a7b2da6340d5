/// <summary>Type, level, texts and rewards of a quest.</summary>
public partial class PyTaskConfig : TableRow<PyTaskConfig>
{
    public string id, name;
    public int type, npcId, lv, colorLV, isCanDelete;
    public string descList, rewardList, lightList, infoList, guideDesc;
    public int isShowGuideReward;
    public string szDayCount;
}
