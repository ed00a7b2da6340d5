/// <summary>An achievement: what must be done, what it gives, and where it is done.</summary>
public partial class SuccessConfig : TableRow<SuccessConfig>
{
    public int ID, Type, Group, NeedCnt;
    public int[] Condition = [];
    public string Condition2 = "";
    public int Condition3;
    public string AwardItemList = "", AwardItemList2 = "", Money = "";
    public int Exp;
    public int[] AwardAttribute = [];
    public int RedPacketID, MagicWeaponID;
    public string MagicWeaponExp = "", Describe = "";
    public int NeedGoto, Jump, ReOrder, RealmPracticeID;
}
