/// <summary>Asks the maker whether there is a newer client, and where this one finds its resources and notices.</summary>
public partial class VersionUtility : Singleton<VersionUtility>
{
    public enum Step { None, ApkExist, DownLoadPrepared, DownLoad, DownLoadFailed, Completed }

    /// <summary>The last answer of the maker's service.</summary>
    public class VersionInfo
    {
        public int ForceCount, VersionCount, downAsset = 1;
        public Dictionary<string, string>? resource_url, notice_flag;

        /// <summary>Where a branch finds its files; "" when the answer does not say.</summary>
        public string GetResourcesURL(int branch) => resource_url?.GetValueOrDefault($"{branch}") ?? "";
        public string GetNoticeURL(int branch) => notice_flag?.GetValueOrDefault($"{branch}") ?? "";
    }

    public VersionInfo? versionInfo { get; set; }
    public Step step { get; set; }
    public bool completed => step == Step.Completed;

    public void RequestVersionCheck() => step = Step.Completed;

    /// <summary>Whether files are to be compared with those of the resource server, and fetched.</summary>
    public bool NeedDownAsset() => versionInfo is { downAsset: 1 } && VersionConfig.Get().assetAccess != InstalledAsset.IngoreDownLoad;

    /// <summary>A store is reviewing this client, which must not ask the usual services meanwhile.</summary>
    public bool InIosAuditTime() => false;
    /// <summary>One of the outside publisher's clients, whose package has updates of its own.</summary>
    public bool IsPelroGame() => false;
    public bool NeedPelroUpdate() => IsPelroGame();
    public void RequestPelroVersionCheck() { }
}
