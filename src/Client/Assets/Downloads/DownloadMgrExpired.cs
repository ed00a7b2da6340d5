/// <summary>
/// Downloads groups of files ("teams"). Each team has its own progress, speed and callback and can be paused separately. All teams share the
/// limit of parallel downloads.
/// </summary>
public class DownloadMgrExpired : SingletonMonobehaviour<DownloadMgrExpired>
{
    /// <summary>One team: its progress and controls.</summary>
    public interface DownloadInfo
    {
        bool IsBegin { get; }
        long DownloadedBytes { get; }
        float Speed { get; }
        string SpeedFormat { get; }
        bool IsFinished { get; }
        void Prepare(bool speedLimit);
        /// <param name="onCompleted">Called once, when all files of the team are complete.</param>
        void Begin(Action<bool>? onCompleted);
        void Pause();
        DownloadInfo AddTask(string remoteUrl, string localUrl, bool clearCache = false);
    }

    public class DownloadTeam : DownloadInfo
    {
        readonly Dictionary<string, DownloadTask> allTask = [];
        readonly DownloadGauge gauge;
        int completedCount;
        Action<bool>? onCompleted;

        internal DownloadTeam(string name)
        {
            this.name = name;
            gauge = new(() => allTask.Values.Sum(task => task.downloadedBytes));
        }

        public string name { get; }
        /// <summary>Finished files are always moved into place on another thread, so this setting changes nothing.</summary>
        public bool speedLimit { get; private set; }
        public bool IsBegin => gauge.IsRunning;
        public bool IsFinished { get; private set; }
        public long DownloadedBytes => gauge.Bytes;
        public float Speed => gauge.Speed;
        public string SpeedFormat => StringUtility.FormatSpeed(Speed);
        internal IEnumerable<DownloadTask> UnfinishedTasks => allTask.Values.Where(task => !task.IsDone);

        public void Prepare(bool speedLimit)
        {
            (this.speedLimit, completedCount) = (speedLimit, 0);
            gauge.Stop();
            foreach (var task in allTask.Values.ToArray()) if (task.IsDone) allTask.Remove(task.Key); else if (task.IsWorking) task.Stop();
        }

        public void Begin(Action<bool>? onCompleted)
        {
            this.onCompleted += onCompleted;
            Instance.Begin(this);
        }

        internal void Start() => gauge.Start();

        public void Pause()
        {
            gauge.Stop();
            foreach (var task in allTask.Values) task.Stop();
        }

        public DownloadInfo AddTask(string remoteUrl, string localUrl, bool clearCache = false)
        {
            if (!allTask.TryAdd(remoteUrl, new(remoteUrl, localUrl, this, clearCache) { headerSeconds = TimeOut }))
                DebugEx.LogFormat("下载任务已存在：{0}", remoteUrl);
            return this;
        }

        internal void OnFileCompleted()
        {
            if (++completedCount < allTask.Count) return;
            gauge.Stop();
            allTask.Clear();
            IsFinished = true;
            DebugEx.LogFormat("{0}：所有任务下载全部完成", name);
            var callback = onCompleted;
            onCompleted = null;
            callback?.Invoke(true);
        }
    }

    public static int MaxRetryTimes = 5, MaxDownLoadTask = 10;
    /// <summary>Seconds to wait for the response headers.</summary>
    public static int TimeOut = 5;

    readonly Dictionary<string, DownloadTeam> teams = [];
    readonly List<DownloadTask> waitTask = [];
    readonly HashSet<DownloadTask> downloadTask = [];

    /// <summary>Creates a team. If a team of this name exists, its unfinished files are kept.</summary>
    public DownloadInfo Prepare(string teamName, bool speedLimit = true)
    {
        if (!teams.TryGetValue(teamName, out var team)) teams[teamName] = team = new(teamName);
        team.Prepare(speedLimit);
        return team;
    }

    [PublicApi] public DownloadInfo? GetDownload(string teamName) => teams.GetValueOrDefault(teamName);

    public void Begin(DownloadTeam team)
    {
        team.Start();
        waitTask.AddRange(team.UnfinishedTasks.Except(waitTask).ToArray());
    }

    // Starts the named team, or all teams if there is no name.
    public void Begin(string? teamName = null) { foreach (var team in GetTeams(teamName)) Begin(team); }
    [PublicApi] public void Pause(string? teamName = null) { foreach (var team in GetTeams(teamName)) team.Pause(); }
    DownloadTeam[] GetTeams(string? teamName) => teamName is null ? [.. teams.Values] : teams.TryGetValue(teamName, out var team) ? [team] : [];

    /// <summary>Starts at most one file per frame. Files of paused teams leave the queue and return when their team resumes.</summary>
    protected override void OnStep()
    {
        downloadTask.RemoveWhere(task => task.isStop);
        if (waitTask.Count == 0 || downloadTask.Count >= MaxDownLoadTask) return;
        var task = waitTask[0];
        waitTask.RemoveAt(0);
        if (!((DownloadTeam)task.obj!).IsBegin || task.IsDone) return;
        downloadTask.Add(task);
        task.BeginDownload(OnTaskEnded);
    }

    void OnTaskEnded(DownloadTask task)
    {
        downloadTask.Remove(task);
        if (task.IsDone) ((DownloadTeam)task.obj!).OnFileCompleted();
        else if (!task.isStop) waitTask.Add(task);
    }
}
