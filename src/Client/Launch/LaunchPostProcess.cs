using Vexal.UI;

/// <summary>
/// Initialises the features of the game after all tables are loaded and the login window is visible. So the player sees the login early, but he
/// can enter the game only after everything is initialised.
/// </summary>
public class LaunchPostProcess : SingletonMonobehaviour<LaunchPostProcess>
{
    /// <summary>The calls depend on this order.</summary>
    internal static readonly string[] order =
    [
        "InGameDownLoad.ParseRewardConfig", "LegendPropertyUtility.Init", "ItemLogicUtility.Init", "ModelCenter.Init",
        "SkillHelper.Init", "StatusMgr.Init", "GAMgr.Init", "FlyObjectManager.Initialize", "MapTransferUtility.Initialize",
        "NewBieCenter.Init", "ClientDungeonStageUtility.Init", "TipPanel.Initialize", "TessikCallLua.LaunchPostProcess",
    ];

    bool m_Completed = true;

    /// <summary>True after all features have started, or after a failure.</summary>
    public bool completed => m_Completed;
    /// <summary>The error that stopped the initialisation. The player can't enter the game then.</summary>
    public Exception? failure { get; private set; }

    public void Begin()
    {
        m_Completed = false;
        ConfigInitiator.Init();
    }

    /// <summary>Returns true if the game can be entered. Otherwise it tells the player that the start has failed.</summary>
    public bool CanEnterGame()
    {
        if (failure is null) return true;
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("StartFailed"));
        return false;
    }

    protected override void OnStep()
    {
        if (m_Completed || !ConfigInitiator.done || !LoginWin.firstOpenEnd) return;
        m_Completed = true;
        // This work runs while the player is busy with the login window.
        Precompiler.Compile(typeof(LaunchPostProcess).Assembly);
        Skins.DrawAhead();
        ModelAsset.ReadAhead();
        DrawingWarmUp.Begin();
        try
        {
            foreach (var call in order) NamedCalls.Find(call)?.Invoke();
            if (DeviceFacts.Identity is PlatformIdentity.Android or PlatformIdentity.Ios && AssetDeCompressTask.assetDeCompressCompleted)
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
