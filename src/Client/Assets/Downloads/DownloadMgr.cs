/// <summary>
/// Downloads a set of files, several at a time, and retries failed ones until all are complete. Call <see cref="Prepare"/>, then <see
/// cref="AddTask"/> for each file, then <see cref="Begin"/>.
/// </summary>
public class DownloadMgr : SingletonMonobehaviour<DownloadMgr>
{
    /// <summary>Number of files that are downloaded at the same time.</summary>
    public static int MaxDownLoadTask = 10;
    /// <summary>How many times a file may arrive with wrong content before retries slow down.</summary>
    public static int MaxRetryTimes = 5;
    /// <summary>Seconds to wait for the response headers.</summary>
    public static int TimeOut = 20;

    readonly Dictionary<string, DownloadTask> allTask = [], downloadTask = [];
    readonly Queue<DownloadTask> waitTask = [];
    Func<bool, DownloadTask, bool>? onTaskCompleted;
    readonly DownloadGauge gauge;
    long finishedBytes;

    public DownloadMgr() => gauge = new(() => finishedBytes + allTask.Values.Sum(task => task.downloadedBytes));

    public bool IsBegin { get; private set; }
    public bool IsFinished => allTask.Count == 0;
    /// <summary>True while the download stands still because the disk is full.</summary>
    public bool LacksSpace => IsBegin && downloadTask.Count > 0 && downloadTask.Values.All(static task => task.lacksSpace);

    public long DownloadedBytes => gauge.Bytes;
    public float Speed => gauge.Speed;
    public string SpeedFormat => StringUtility.FormatSpeed(Speed);

    /// <summary>Removes all files, to start a new set.</summary>
    public void Prepare()
    {
        Stop();
        onTaskCompleted = null;
        allTask.Clear();
        waitTask.Clear();
        downloadTask.Clear();
        finishedBytes = 0;
        gauge.Clear();
    }

    public void AddTask(DownloadTask task)
    {
        if (allTask.TryAdd(task.Key, task)) waitTask.Enqueue(task);
        else DebugEx.LogFormat("DownloadMgr-已存在相同的下载任务：{0}", task.Key);
    }

    /// <param name="onTaskCompleted">Called after each attempt, with true once all files are complete. For a failed attempt the return value decides: true retries at once, false moves the file to the end of the queue.</param>
    public void Begin(Func<bool, DownloadTask, bool>? onTaskCompleted)
    {
        this.onTaskCompleted = onTaskCompleted;
        IsBegin = true;
        gauge.Start();
        foreach (var task in downloadTask.Values.ToArray())
            if (task.BeginDownload(OnTaskEnded)) DebugEx.LogFormat("重新开始下载：{0}", task.Key);
    }

    public void Stop()
    {
        IsBegin = false;
        gauge.Stop();
        foreach (var task in downloadTask.Values) task.Stop();
    }

    /// <summary>Starts at most one file per frame, so that a large set doesn't start all at once.</summary>
    protected override void OnStep()
    {
        if (!IsBegin || downloadTask.Count >= MaxDownLoadTask || !waitTask.TryDequeue(out var task) || task.IsDone) return;
        downloadTask.TryAdd(task.Key, task);
        task.BeginDownload(OnTaskEnded);
    }

    void OnTaskEnded(DownloadTask task)
    {
        // Ignores files of an earlier set that was abandoned.
        if (allTask.GetValueOrDefault(task.Key) != task) return;
        downloadTask.Remove(task.Key);
        if (task.IsDone)
        {
            finishedBytes += task.downloadedBytes;
            allTask.Remove(task.Key);
            onTaskCompleted?.Invoke(IsFinished, task);
            return;
        }
        bool atOnce = onTaskCompleted?.Invoke(false, task) ?? false;
        if (allTask.GetValueOrDefault(task.Key) != task) return;
        if (!atOnce) { waitTask.Enqueue(task); return; }
        downloadTask[task.Key] = task;
        if (IsBegin) task.BeginDownload(OnTaskEnded);
    }

    [PublicApi] public void UpdateValue() => gauge.UpdateSpeed();
}
