/// <summary>
/// Fetches a set of files, some at a time, and begins those that fail again until all are here. Whoever needs the files prepares
/// the manager, adds them, and begins.
/// </summary>
public class DownloadMgr : SingletonMonobehaviour<DownloadMgr>
{
    /// <summary>How many files are under way at once; whoever prepares a set says it.</summary>
    public static int MaxDownLoadTask = 10;
    /// <summary>So often the wrong content may come before something must be amiss with the server.</summary>
    public static int MaxRetryTimes = 5;
    /// <summary>Seconds in which a server must describe a file.</summary>
    public static int TimeOut = 20;

    readonly Dictionary<string, DownloadTask> allTask = [], downloadTask = [];
    readonly Queue<DownloadTask> waitTask = [];
    Func<bool, DownloadTask, bool>? onTaskCompleted;
    readonly DownloadGauge gauge;
    long finishedBytes;

    public DownloadMgr() => gauge = new(() => finishedBytes + allTask.Values.Sum(task => task.downloadedBytes));

    public bool IsBegin { get; private set; }
    public bool IsFinished => allTask.Count == 0;

    public long DownloadedBytes => gauge.Bytes;
    public float Speed => gauge.Speed;
    public string SpeedFormat => StringUtility.FormatSpeed(Speed);

    /// <summary>Forgets all files, for another set.</summary>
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

    /// <param name="onTaskCompleted">
    /// Hears of every try that ended, and whether that was the last of all files. Its answer counts for a failed one: true keeps it
    /// in its place among those under way, false sends it to the end of the queue.
    /// </param>
    public void Begin(Func<bool, DownloadTask, bool>? onTaskCompleted)
    {
        this.onTaskCompleted = onTaskCompleted;
        IsBegin = true;
        gauge.Start();
        foreach (var task in downloadTask.Values.ToArray())
            if (task.BeginDownload(OnReport)) DebugEx.LogFormat("重新开始下载：{0}", task.Key);
    }

    public void Stop()
    {
        IsBegin = false;
        gauge.Stop();
        foreach (var task in downloadTask.Values) task.Stop();
    }

    /// <summary>One a frame, so that a large set does not begin all at once.</summary>
    protected override void OnStep()
    {
        if (!IsBegin || downloadTask.Count >= MaxDownLoadTask || !waitTask.TryDequeue(out var task) || task.IsDone) return;
        downloadTask.TryAdd(task.Key, task);
        task.BeginDownload(OnReport);
    }

    void OnReport(DownloadTask task)
    {
        // Of a set that was given up meanwhile.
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
        if (IsBegin) task.BeginDownload(OnReport);
    }

    [Spare] public void UpdateValue() => gauge.Measure();
}
