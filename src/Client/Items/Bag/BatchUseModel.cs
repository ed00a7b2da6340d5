/// <summary>What the window that uses many at once is about.</summary>
public class BatchUseModel : Singleton<BatchUseModel>
{
    public string guid { get; private set; } = "";
    /// <summary>Sent with each use: which one was chosen, what it is used on.</summary>
    public int extraPrams { get; private set; }
    /// <summary>The most that can be chosen; below 1 the limits of the thing decide.</summary>
    public int maxValue { get; private set; }
    /// <summary>The thing that gives time to fight while the player is away.</summary>
    public string offlineGuid { get; private set; } = "";

    public void SetBatchModel(string guid) => (this.guid, extraPrams, maxValue) = (guid, 0, 0);
    public void SetExtraInfo(int extraUseInfo, int maxValue) => (extraPrams, this.maxValue) = (extraUseInfo, maxValue);
    public void SetOfflineUseModel(string guid) => offlineGuid = guid;
}
