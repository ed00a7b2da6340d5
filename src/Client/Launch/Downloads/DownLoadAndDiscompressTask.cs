using System.Collections;
using Vexal.UI;

/// <summary>Downloads the files that the game needs before it can start. If they are larger than 1 MB, the player is asked first.</summary>
public partial class DownLoadAndDiscompressTask : Singleton<DownLoadAndDiscompressTask>
{
    public enum Step { None, DownLoadPrepared, DownLoad, Completed }

    public const int BYTE_PER_MILLIONBYTE = 1048576;
    const int MaxParallelFiles = 10;

    List<AssetVersion> tasks = [];
    Action? downLoadOkCallBack;
    Step m_Step;

    public event Action<Step>? downLoadStepChangeEvent;

    public Step step
    {
        get => m_Step;
        private set => Signals.Change(ref m_Step, value, downLoadStepChangeEvent);
    }

    public bool isDone => step == Step.Completed;
    public long totalSize { get; private set; }
    public int totalCount { get; private set; }
    /// <summary>True if some files take effect only after a restart.</summary>
    public bool restartApp { get; private set; }
    /// <summary>True if some files replace assets of the launch windows.</summary>
    public bool reinitedBuiltInAsset { get; private set; }
    /// <summary>True if a file differs from the server's list even after several attempts. The player then decides when to try again.</summary>
    public bool hasFailed { get; private set; }
    public float progress => totalSize > 0 ? Math.Clamp((float)((double)DownloadMgr.Instance.DownloadedBytes / totalSize), 0, 1) : 0;

    public void Prepare(List<AssetVersion> entries, Action? onOk)
    {
        (tasks, downLoadOkCallBack, hasFailed) = ([.. entries], onOk, false);
        restartApp = tasks.Exists(one => one.GetAssetCategory() == AssetVersion.AssetCategory.Dll);
        reinitedBuiltInAsset = tasks.Exists(one => one.relativePath.Contains("builtin"));
        CountFiles();
        step = Step.DownLoadPrepared;
        if (totalSize > BYTE_PER_MILLIONBYTE) WindowCenter.Instance.OpenFromLocal<DownLoadWin>(); else StartDownLoad();
        SDKUtility.Instance.DownloadStart();
    }

    void CountFiles() => (totalCount, totalSize) = (tasks.Count, tasks.Sum(one => (long)one.size));

    public void StartDownLoad()
    {
        if (step != Step.DownLoadPrepared) return;
        hasFailed = false;
        step = Step.DownLoad;
        VexalGame.Instance.StartRoutine(Co_DownLoad());
        GameNotice.OpenGameNotice();
    }

    IEnumerator Co_DownLoad()
    {
        var files = DownloadMgr.Instance;
        DownloadMgr.MaxDownLoadTask = MaxParallelFiles;
        files.Prepare();
        foreach (var version in tasks) files.AddTask(AssetVersionUtility.CreateDownload(version));
        files.Begin(OnFileFinished);
        while (!files.IsFinished && !hasFailed)
        {
            // A small download has no window until the player must make room for it.
            if (files.LacksSpace && !WindowCenter.Instance.IsOpen<DownLoadWin>()) WindowCenter.Instance.OpenFromLocal<DownLoadWin>();
            yield return null;
        }
        if (hasFailed) OnFailed(); else Complete();
    }

    /// <summary>Called when a file is finished or has failed. Its content was already compared with the list.</summary>
    bool OnFileFinished(bool finished, DownloadTask task)
    {
        var version = (AssetVersion)task.obj!;
        version.localValid = task.IsDone;
        hasFailed |= !task.IsDone && task.damagedTimes >= DownloadMgr.MaxRetryTimes;
        return false;
    }

    void OnFailed()
    {
        DownloadMgr.Instance.Stop();
        tasks.RemoveAll(one => one.localValid);
        CountFiles();
        LogBook.Error("资源下载完后有{0}个文件无效({1})，重新开始下载", tasks.Count, tasks[0].fileName);
        step = Step.DownLoadPrepared;
        WindowCenter.Instance.OpenFromLocal<DownLoadWin>();
    }

    void Complete()
    {
        LogBook.Info("资源全部下载完成");
        step = Step.Completed;
        WindowCenter.Instance.Close<DownLoadWin>();
        WindowCenter.Instance.Close<InGameDownLoadWin>();
        var callback = downLoadOkCallBack;
        downLoadOkCallBack = null;
        callback?.Invoke();
        if (reinitedBuiltInAsset)
            try { AssetBundleUtility.Instance.ReInitBuiltInAsset(); }
            catch (Exception failure) { LogBook.Exception(failure, "New built-in assets"); }
        if (restartApp) SDKUtility.Instance.RestartApp();
        SDKUtility.Instance.DownloadEnd();
    }
}
