using Vexal.UI;

/// <summary>
/// Downloads the remaining assets during the game: in the background on Wi-Fi, otherwise only if the player agrees. At the end he gets a reward.
/// </summary>
public partial class InGameDownLoad : SingletonMonobehaviour<InGameDownLoad>
{
    /// <summary>Prepared: the player is being asked. Award: all assets are complete and the reward can be claimed.</summary>
    public enum State { None, Prepared, DownLoad, Pause, Award, Completed }

    /// <summary>
    /// How far the player is involved. None: not at all. Half: he sees the progress. Whole: he starts and pauses the download. The value never
    /// decreases.
    /// </summary>
    public enum Dominant { None, Half, Whole }

    /// <summary>In the order of their download.</summary>
    List<AssetVersion> assets = [];
    long totalSize, backGroundDownLoadSizeRecord;
    int totalCount, okCount, downLoadedCountRecord;
    Action? onDownLoadOk;
    State m_State;
    Dominant m_DominantState;

    public event Action<State>? downLoadStateChangeEvent;
    public event Action<Dominant>? dominantDownLoadEvent;

    /// <summary>True from the login on. No download starts before.</summary>
    public bool inGameDownLoadAllow { get; set; }

    public State state
    {
        get => m_State;
        set => Signals.Change(ref m_State, value, downLoadStateChangeEvent);
    }

    public Dominant dominantState
    {
        get => m_DominantState;
        set => Signals.Change(ref m_DominantState, value, dominantDownLoadEvent);
    }

    public bool isDone => state == State.Completed;

    // The player sees only the files that were downloaded since he was involved. Files downloaded in the background before don't count.
    public long showDownLoadedSize => DownloadMgr.Instance.DownloadedBytes - backGroundDownLoadSizeRecord;
    public long showTotalSize => totalSize - backGroundDownLoadSizeRecord;
    public int showTotalCount => totalCount - downLoadedCountRecord;
    public int showOkCount => okCount - downLoadedCountRecord;
    public float progress => showTotalSize > 0 ? Math.Clamp((float)((double)showDownLoadedSize / showTotalSize), 0, 1) : 0;

    public static int GetMaxTask() => 5;

    public void AssignTasks(List<AssetVersion> assets, Action? onDownLoadOk)
    {
        // A bundle is downloaded before its manifest. On the next start an existing manifest shows that the bundle is complete.
        this.assets = [.. assets.OrderBy(one => PriorBundleConfig.GetAssetPrior(one.GetAssetCategory(), one.fileName))
            .ThenBy(one => one.extersion == ".manifest")];
        (inGameDownLoadAllow, this.onDownLoadOk) = (false, onDownLoadOk);
        (totalSize, totalCount, okCount) = (assets.Sum(one => (long)one.size), assets.Count, 0);
        DownloadMgr.MaxDownLoadTask = GetMaxTask();
        DownloadMgr.Instance.Prepare();
        foreach (var version in this.assets) DownloadMgr.Instance.AddTask(AssetVersionUtility.CreateDownload(version));
        GroupByMap();
        state = State.None;
        SetListeningToPlayer(true);
    }

    public void TryDownLoad(Dominant dominant)
    {
        if (!inGameDownLoadAllow || assets.Count == 0 || isDone || dominant < dominantState) return;
        switch (dominant)
        {
            case Dominant.None: if (IsOnWifi) StartDownLoad(); return;
            case Dominant.Half: StartCountingForPlayer(); StartDownLoad(); break;
            case Dominant.Whole:
                StartCountingForPlayer();
                if (dominantState != Dominant.Whole && state != State.Award) { Pause(); state = State.Prepared; }
                break;
        }
        dominantState = dominant;
        if (dominant == Dominant.Whole) WindowCenter.Instance.Open<InGameDownLoadWin>();
    }

    void StartCountingForPlayer()
    {
        if (dominantState == Dominant.None) (backGroundDownLoadSizeRecord, downLoadedCountRecord) = (DownloadMgr.Instance.DownloadedBytes, okCount);
    }

    public void StartDownLoad()
    {
        if (state is not (State.None or State.Prepared or State.Pause)) return;
        state = State.DownLoad;
        wasToldOfFullDisk = false;
        DownloadMgr.Instance.Begin(OnFileDownLoadCompleted);
    }

    public void Pause()
    {
        if (state != State.DownLoad) return;
        DownloadMgr.Instance.Stop();
        state = State.Pause;
    }

    /// <summary>Returns true if a failed file should be tried again at once. Files that arrived damaged are moved to the end of the queue.</summary>
    public bool OnFileDownLoadCompleted(bool finished, DownloadTask task)
    {
        if (task is { IsDone: true, obj: AssetVersion version })
        {
            version.localValid = true;
            okCount++;
        }
        if (finished) Complete();
        return task.damagedTimes == 0;
    }

    void Complete()
    {
        SetListeningToPlayer(false);
        WindowCenter.Instance.Close<InGameDownLoadWin>();
        if (!hasReward && dominantState != Dominant.None)
        {
            completeDownLoadAccount = PlayerDatas.Instance.baseData.AccID;
            state = State.Award;
        }
        else
        {
            if (!hasReward) RequestAutomatically();
            state = State.Completed;
        }
        ShowRedpoint();
        // Until now, basic equipment was shown in place of models that had not arrived.
        foreach (var player in GAMgr.Instance.GetAll().OfType<GActorPlayerBase>().ToArray()) player.SwitchSuit();
        var callback = onDownLoadOk;
        onDownLoadOk = null;
        callback?.Invoke();
    }
}
