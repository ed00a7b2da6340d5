/// <summary>
/// Runs the start of the game up to the login, as a sequence of tasks. The duration of each task is saved, so that the progress bar moves evenly
/// at the next start.
/// </summary>
public partial class Launch : Component
{
    public enum LaunchStage { None, SDKInit, AssetCopy, AssetDecompress, ClientVersion, CheckAsset, DownLoad, AssetBundleInit, ConfigInit, Complete }

    /// <summary>Values for the launch window.</summary>
    /// <param name="step">Increases while a task lasts, so that the player sees progress.</param>
    /// <param name="partProgress">Progress within the step.</param>
    public readonly record struct ProgressInfo(LaunchStage stage, int step, float totalProgress, float partProgress);

    const float MaxStepSeconds = 2, MaxProgressBeforeEnd = 0.98f;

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
        foreach (var task in CreateTasks(DeviceFacts.Identity)) tasks.Enqueue(task);
        CalculateExpectTotalTime();
    }

    internal static IEnumerable<LaunchTask> CreateTasks(PlatformIdentity platform) =>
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

    /// <summary>Calculates the expected remaining time and the remaining part of the bar.</summary>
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

    /// <summary>During a download the total progress doesn't change, because the download window has its own bar.</summary>
    void ShowProgress(LaunchTask? task)
    {
        if (m_CurrentStage == LaunchStage.DownLoad)
        {
            progressInfo = new(LaunchStage.DownLoad, 1, progressInfo.totalProgress, 0);
            return;
        }
        timer += Clocks.Step;
        float total = surplusTime > 0 ? progressInfo.totalProgress + surplusProgress * (Clocks.Step / surplusTime) : MaxProgressBeforeEnd, part = 0;
        if (task is { done: false })
        {
            float steps = task.timer / Math.Min(MaxStepSeconds, task.duration);
            (step, part) = ((int)steps + 1, steps - (int)steps);
        }
        progressInfo = new(m_CurrentStage, step, Math.Clamp(total, 0, MaxProgressBeforeEnd), part);
    }

    void Finish()
    {
        LogBook.Info("启动耗时：{0}", timer);
        progressInfo = new(m_CurrentStage, 1, 1, 1);
        Enabled = false;
        StageLoad.Instance.LoadClientMap(StageLoadProcessor.LoginMap);
    }
}
