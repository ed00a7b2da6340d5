using System.Diagnostics.CodeAnalysis;

/// <summary>An achievement: its task, its rewards, and where it is done.</summary>
public class SuccessConfig : TableRow<SuccessConfig>, IConfigPostProcess
{
    /// <summary>Treasure → achievements that give it experience.</summary>
    static readonly Dictionary<int, List<int>> m_TreasureExpDict = [];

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

    public void OnConfigParseCompleted() { if (MagicWeaponID != 0) m_TreasureExpDict.GetOrAdd(MagicWeaponID).Add(ID); }

    [PublicApi] public static bool TryGetTreasureExpAchievements(int treasureId, [NotNullWhen(true)] out List<int>? list) =>
        m_TreasureExpDict.TryGetValue(treasureId, out list);
}
