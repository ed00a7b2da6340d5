using Vexal.UI;

/// <summary>
/// Initialises the features of the game after all tables are loaded and the login window is visible. So the player sees the login early, but he
/// can enter the game only after everything is initialised.
/// </summary>
public class LaunchPostProcess : SingletonMonobehaviour<LaunchPostProcess>
{
    /// <summary>The calls depend on this order.</summary>
    internal static readonly string[] beforeModels = ["InGameDownLoad.ParseRewardConfig", "LegendPropertyUtility.Init", "ItemLogicUtility.Init"];
    internal static readonly string[] order =
    [
        "ModelCenter.Init", "SkillHelper.Init", "StatusMgr.Init", "GAMgr.Init", "FlyObjectManager.Initialize", "MapTransferUtility.Initialize",
        "NewBieCenter.Init", "ClientDungeonStageUtility.Init", "TipPanel.Initialize", "TessikCallLua.LaunchPostProcess",
    ];

    /// <summary>
    /// Seconds of each frame in which models are started. All at once take seconds on a slow computer, and the player would not see what he types.
    /// </summary>
    const double SecondsPerFrame = 0.05;

    bool m_Completed = true, m_HasBegun;

    /// <summary>True after all features have started, or after a failure.</summary>
    public bool completed => m_Completed;
    /// <summary>The error that stopped the initialisation. The player can't enter the game then.</summary>
    public Exception? failure { get; private set; }

    public void Begin()
    {
        m_Completed = m_HasBegun = false;
        ConfigInitiator.Init();
    }

    /// <summary>
    /// Finishes the initialisation and returns true if the game can be entered. Otherwise it tells the player that the start has failed.
    /// </summary>
    public bool CanEnterGame()
    {
        if (m_HasBegun && !m_Completed) Complete();
        if (failure is null) return true;
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("StartFailed"));
        return false;
    }

    protected override void OnStep()
    {
        if (m_Completed || !ConfigInitiator.done || !LoginWin.firstOpenEnd) return;
        if (!m_HasBegun) PrepareAhead();
        else if (ModelCenter.Instance.StartNext(SecondsPerFrame)) Complete();
    }

    /// <summary>This work runs while the player is busy with the login window.</summary>
    void PrepareAhead()
    {
        m_HasBegun = true;
        Precompiler.Compile(typeof(LaunchPostProcess).Assembly);
        Skins.DrawAhead();
        ModelAsset.ReadAhead();
        DrawingWarmUp.Begin();
        Run(beforeModels);
    }

    void Complete()
    {
        m_Completed = true;
        Run(order);
    }

    void Run(string[] calls)
    {
        if (failure is not null) return;
        try
        {
            foreach (var call in calls) NamedCalls.Find(call)?.Invoke();
            if (m_Completed && DeviceFacts.Identity is PlatformIdentity.Android or PlatformIdentity.Ios
                && AssetDeCompressTask.assetDeCompressCompleted)
                AssetDeCompressTask.Delete7zFiles(ResourcesPath.Instance.ExternalStorePath);
        }
        catch (Exception wrong)
        {
            failure = wrong;
            LogBook.Error("严重警告：游戏逻辑初始化失败，无法进入游戏！错误：{0}", wrong);
            ExceptionCatcher.ReportException("严重警告,游戏初始化失败", wrong);
        }
    }
}
