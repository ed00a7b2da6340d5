/// <summary>Tells the server when the time is over in which an item could be auctioned.</summary>
public class ItemTimeUtility : Singleton<ItemTimeUtility>
{
    readonly Dictionary<string, DateTime> auctionEndTimes = [];

    public ItemTimeUtility() => new LogicUpdate(1).Start(OnSecond);

    [Spare] public void AddAuctionEndTime(string guid, DateTime endTime) => auctionEndTimes[guid] = endTime;
    [Spare] public void RemoveAuctionEndTime(string guid) => auctionEndTimes.Remove(guid);

    /// <summary>Again and again, until somebody takes the item from the list: a lost message must not leave it behind.</summary>
    void OnSecond()
    {
        foreach (var (guid, end) in auctionEndTimes) if (TimeUtility.ServerNow > end) ItemOperateUtility.Instance.ProcessOverdueItem(guid, false);
    }
}
