/// <summary>The gifts of the three days after the first purchase.</summary>
public class FirstGoldConfig : TableRow<FirstGoldConfig>
{
    public int Day;
    /// <summary>By job: {"1":[[11521,1]]}.</summary>
    public string JobItemInfo;
    public string CommItemList;
    public Dictionary<int, List<Item>> ThingsByJob => field ??= ItemCells.ReadByJob(JobItemInfo);
    /// <summary>What heroes of every job get besides.</summary>
    public List<Item> CommonThings => field ??= ItemCells.Read(CommItemList);
    /// <summary>By job, what the window shows: a weapon, a mount, a pet.</summary>
    public string Show3d;
}
