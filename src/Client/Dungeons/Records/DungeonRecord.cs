using FBInfo = HA320_tagMCPlayerFBInfoData.tagMCFBInfo;
using BuyInfo = HA3BD_tagMCBuyEnterInfo.tagMCBuyInfo;

namespace Vexal.UI;

/// <summary>How often the hero has entered a dungeon today, how many entries were added, and his grade on each line.</summary>
public class DungeonRecord
{
    const int GradesPerNumber = 9;

    public int id { get; set; }
    public int enterTimes { get; set; }
    public int buyTimes { get; set; }
    /// <summary>Entries added by items.</summary>
    public int extraTimes { get; set; }
    public int recoverTimes { get; set; }
    /// <summary>The best grade of each line; 0 if it hasn't been won.</summary>
    public readonly Dictionary<int, int> lineGrades = [];

    public DungeonRecord(FBInfo info)
    {
        id = (int)info.FBID;
        UpdateRecord(info);
    }

    public DungeonRecord(BuyInfo info)
    {
        id = (int)info.FBID;
        UpdateRecord(info);
    }

    public void UpdateRecord(BuyInfo info) => buyTimes = info.BuyCount;

    public void UpdateRecord(FBInfo info)
    {
        (enterTimes, recoverTimes, extraTimes) = (info.EnterCnt, info.RecoverCnt, info.ItemAddCnt);
        int line = 0;
        foreach (uint packed in info.PassGrade ?? [])
        {
            uint grades = packed;
            for (int i = 0; i < GradesPerNumber; i++, grades /= 10) lineGrades[line++] = (int)(grades % 10);
        }
    }
}
