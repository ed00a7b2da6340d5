/// <summary>The item for the window that uses several at once.</summary>
public class BatchUseModel : Singleton<BatchUseModel>
{
    public string guid { get; private set; } = "";
    /// <summary>Additional number that is sent with the request, e.g. the selected option or the target.</summary>
    public int extraPrams { get; private set; }
    /// <summary>Highest quantity; 0 or less to use the item's own limits.</summary>
    public int maxValue { get; private set; }
    /// <summary>Guid of the item that gives offline fighting time.</summary>
    public string offlineGuid { get; private set; } = "";

    public void SetBatchModel(string guid) => (this.guid, extraPrams, maxValue) = (guid, 0, 0);
    public void SetExtraInfo(int extraUseInfo, int maxValue) => (extraPrams, this.maxValue) = (extraUseInfo, maxValue);
    public void SetOfflineUseModel(string guid) => offlineGuid = guid;
}
