/// <summary>Fetches the rest of the assets while the game is played.</summary>
public partial class InGameDownLoad : SingletonMonobehaviour<InGameDownLoad>
{
    public enum State { None, Prepared, DownLoad, Pause, Award, Completed }

    /// <summary>How far the player is involved: not at all, he sees the progress, he decides.</summary>
    public enum Dominant { None, Half, Whole }

    /// <summary>From the login on.</summary>
    public bool inGameDownLoadAllow { get; set; }
    public State state { get; set; }
    public bool isDone => state == State.Completed;

    public void AssignTasks(List<AssetVersion> assets, Action? onDownLoadOk) { }
    public void TryDownLoad(Dominant dominant) { }
    /// <summary>What the player gets when everything has arrived.</summary>
    public void ParseRewardConfig() { }
    /// <summary>1 when all of the map is here.</summary>
    public float GetMapAssetDownLoadProgress(int mapId) => 1;
    public void RegisterMapAssetDownLoadOk(int mapId, Action? callBack) { }
    public void UnRegisterMapAssetDownLoadOk() { }
    public bool CheckDominantDownLoad() => false;
    public bool IsHighLevelPlayer() => false;
}

/// <summary>Lets a developer pretend a kind of network.</summary>
public static partial class InGameDownTestUtility
{
    public static bool enable => LocalSave.GetBool("InGameDownLoadTestEanble", false);
}
