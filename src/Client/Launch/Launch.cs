/// <summary>
/// Brings the game from the first frame to the login: one task after another, one step a frame. How long each took is remembered,
/// so that the bar moves evenly at the next start.
/// </summary>
public partial class Launch : Component
{
    public enum LaunchStage { None, SDKInit, AssetCopy, AssetDecompress, ClientVersion, CheckAsset, DownLoad, AssetBundleInit, ConfigInit, Complete }

    /// <summary>What the launch window shows.</summary>
    /// <param name="step">Grows while a task lasts, so that the player sees that something goes on.</param>
    /// <param name="partProgress">Within this step.</param>
    public readonly record struct ProgressInfo(LaunchStage stage, int step, float totalProgress, float partProgress);

    const float LongestStep = 2, AlmostDone = 0.98f;

    public static int step { get; private set; }
    public static LaunchStage m_CurrentStage { get; internal set; }
    public static ProgressInfo progressInfo { get; private set; }

    readonly Queue<LaunchTask> tasks = [];
    LaunchTask? currentTask;
    bool launchComplete;
    float timer, surplusTime, surplusProgress;

    protected override void OnFirstFrame()
    {
        PackStore.Priority = LoadPriority.High;
        ResourcesPath.Instance.Init();
        VexalGame.Instance.Owner.Name = "__VexalGame__";
        SDKUtility.Instance.Init();
        foreach (var task in TasksFor(DeviceFacts.Identity)) tasks.Enqueue(task);
        CalculateExpectTotalTime();
    }

    internal static IEnumerable<LaunchTask> TasksFor(PlatformIdentity platform) =>
    [
        new BuiltInAssetCopyTask(), new InitSettingTask(),
        .. platform == PlatformIdentity.WindowsEditor ? (LaunchTask[])[] : [new SDKInitedTask()],
        .. platform switch
        {
            PlatformIdentity.Android => [new GetVersionInfoTask(), new AssetCopyTask(), new AssetDecompressTask()],
            PlatformIdentity.Ios => [new GetVersionInfoTask(), new AssetCopyTask()],
            PlatformIdentity.WindowsPlayer => [new AssetCopyTask(), new GetVersionInfoTask()],
            PlatformIdentity.WindowsEditor => [new GetVersionInfoTask()],
            _ => (LaunchTask[])[],
        },
        new CheckAssetValidTask(), new DownLoadAssetTask(), new AssetBundleInitTask(), new ConfigInitTask(), new LaunchFadeOutTask(),
    ];

    /// <summary>What is left of the time and of the bar.</summary>
    void CalculateExpectTotalTime()
    {
        surplusTime = tasks.Sum(task => task.expectTime);
        surplusProgress = 1 - progressInfo.totalProgress;
    }

    protected override void OnStep()
    {
        if (currentTask is null && !tasks.TryDequeue(out currentTask)) launchComplete = true;
        else if (currentTask.Run()) CalculateExpectTotalTime();
        ShowProgress(currentTask);
        if (currentTask?.done == true) currentTask = null;
        if (launchComplete) Finish();
    }

    /// <summary>A download has a bar of its own, and nobody knows how long it takes: this one stands still meanwhile.</summary>
    void ShowProgress(LaunchTask? task)
    {
        if (m_CurrentStage == LaunchStage.DownLoad)
        {
            progressInfo = new(LaunchStage.DownLoad, 1, progressInfo.totalProgress, 0);
            return;
        }
        timer += Clocks.Step;
        float total = surplusTime > 0 ? progressInfo.totalProgress + surplusProgress * (Clocks.Step / surplusTime) : AlmostDone, part = 0;
        if (task is { done: false })
        {
            float steps = task.timer / Math.Min(LongestStep, task.duration);
            (step, part) = ((int)steps + 1, steps - (int)steps);
        }
        progressInfo = new(m_CurrentStage, step, Math.Clamp(total, 0, AlmostDone), part);
    }

    void Finish()
    {
        LogBook.Info("启动耗时：{0}", timer);
        progressInfo = new(m_CurrentStage, 1, 1, 1);
        Enabled = false;
        StageLoad.Instance.LoadOwnMap(StageLoadProcessor.LoginMap);
    }
}
