/// <summary>Rewards for the first purchase, given over three days.</summary>
public class FirstGoldConfig : TableRow<FirstGoldConfig>
{
    public int Day;
    /// <summary>Items by job, e.g. {"1":[[11521,1]]}.</summary>
    public string JobItemInfo;
    public string CommItemList;
    public Dictionary<int, List<Item>> ItemsByJob => field ??= ItemCells.ReadByJob(JobItemInfo);
    /// <summary>Items that heroes of every job get in addition.</summary>
    public List<Item> CommonItems => field ??= ItemCells.Read(CommItemList);
    /// <summary>By job, the model that the window shows: a weapon, a mount or a pet.</summary>
    public string Show3d;
}
