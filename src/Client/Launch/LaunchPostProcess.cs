using Vexal.UI;

/// <summary>
/// Wakes the features of the game when all tables are there and the player sees the login: the start has shown him something by
/// then, and nobody can enter before.
/// </summary>
public class LaunchPostProcess : SingletonMonobehaviour<LaunchPostProcess>
{
    /// <summary>Later ones lean on earlier ones.</summary>
    internal static readonly string[] order =
    [
        "InGameDownLoad.ParseRewardConfig", "LegendPropertyUtility.Init", "ItemLogicUtility.Init", "ModelCenter.Init",
        "SkillHelper.Init", "StatusMgr.Init", "GAMgr.Init", "FlyObjectManager.Initialize", "MapTransferUtility.Initialize",
        "NewBieCenter.Init", "ClientDungeonStageUtility.Init", "TipPanel.Initialize", "TessikCallLua.LaunchPostProcess",
    ];

    bool m_Completed = true;

    /// <summary>All has been started, or the start has failed.</summary>
    public bool completed => m_Completed;
    /// <summary>What went wrong; nobody may enter a game that is only half there.</summary>
    public Exception? failure { get; private set; }

    public void Begin()
    {
        m_Completed = false;
        ConfigInitiator.Init();
    }

    /// <summary>Whether the game is fit to be entered; if not, the player reads why.</summary>
    public bool LetsIn()
    {
        if (failure is null) return true;
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("StartFailed"));
        return false;
    }

    protected override void OnStep()
    {
        if (m_Completed || !ConfigInitiator.done || !LoginWin.firstOpenEnd) return;
        m_Completed = true;
        // The player types his name meanwhile.
        CodeAhead.Compile(typeof(LaunchPostProcess).Assembly);
        Skins.DrawAhead();
        ModelAsset.ReadAhead();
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
