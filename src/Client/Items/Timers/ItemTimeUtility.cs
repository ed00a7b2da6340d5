/// <summary>Reports to the server when the time in which an item could be auctioned is over.</summary>
public class ItemTimeUtility : Singleton<ItemTimeUtility>
{
    readonly Dictionary<string, DateTime> auctionEndTimes = [];

    public ItemTimeUtility() => new LogicUpdate(1).Start(OnSecond);

    [PublicApi] public void AddAuctionEndTime(string guid, DateTime endTime) => auctionEndTimes[guid] = endTime;
    [PublicApi] public void RemoveAuctionEndTime(string guid) => auctionEndTimes.Remove(guid);

    /// <summary>Repeats the report until the item is removed from the list, in case a message is lost.</summary>
    void OnSecond()
    {
        foreach (var (guid, end) in auctionEndTimes) if (TimeUtility.ServerNow > end) ItemOperateUtility.Instance.ProcessOverdueItem(guid, false);
    }
}
