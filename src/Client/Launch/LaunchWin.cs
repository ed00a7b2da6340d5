namespace Vexal.UI;

/// <summary>The first window of the game, with pictures and the progress of the start.</summary>
public class LaunchWin : Window
{
    const float SecondsPerPicture = 3;
    const int PictureCount = 3, IosTip = 30, FirstTip = 101;

    UIAlphaTween m_AlphaTween;
    Picture m_BackGround;
    UIRect m_AndroidProgressContainer, m_IosProgressContainer;
    SmoothSlider m_PartProgressSlider, m_TotalProgressSlider;
    Label m_StageDescription, m_IosProgressTip, m_BuildTime, m_Version;
    /// <summary>A text for each picture.</summary>
    Label m_Tip;
    ButtonEx? m_UserHelp;

    bool assetBuildTimeShowed;
    (Launch.LaunchStage stage, int step) shownStep;
    float backGroundTimer;
    int backGroundIndex;
    readonly List<Sprite> backGrounds = [];

    static bool IsIos => DeviceFacts.Identity == PlatformIdentity.Ios;
    static string VersionText => $"{VersionConfig.Get().version}_{VersionConfig.Get().buildIndex}";

    protected override void BindController()
    {
        for (int i = 1; i <= (DeviceFacts.Identity == PlatformIdentity.WindowsEditor ? 1 : PictureCount); i++)
            if (BuiltInLoader.LoadSprite($"Launch_{i}") is { } picture) backGrounds.Add(picture);
    }

    protected override void OnPreOpen()
    {
        (backGroundTimer, backGroundIndex) = (0, 0);
        ShowBackGround();
        m_TotalProgressSlider.ResetValue(0);
        m_AlphaTween.SetStartState();
        m_Version.Text = VersionText;
        m_BuildTime.Text = VersionConfig.Get().debugVersion ? VersionConfig.Get().buildTime : "";
        m_UserHelp.SetActive(false);
        m_AndroidProgressContainer.SetActive(!IsIos);
        m_IosProgressContainer.SetActive(IsIos);
        m_StageDescription.Text = GetDescription(shownStep.stage, shownStep.step);
        UpdateProgress();
    }

    public void FadeOut() => m_AlphaTween.Play();

    protected override void LateUpdate()
    {
        UpdateProgress();
        backGroundTimer += Clocks.Step;
        if (backGroundTimer < SecondsPerPicture) return;
        backGroundTimer = 0;
        if (backGrounds.Count < 2) return;
        backGroundIndex = (backGroundIndex + 1) % backGrounds.Count;
        ShowBackGround();
    }

    void ShowBackGround()
    {
        if (backGrounds.Count > 0) m_BackGround.Override = backGrounds[backGroundIndex];
        if (m_Tip.IfAlive() is { } tip) tip.Text = Language.GetFromLocal(FirstTip + backGroundIndex);
    }

    void UpdateProgress()
    {
        var now = Launch.progressInfo;
        // The download window has its own progress bar.
        bool downloading = now.stage == Launch.LaunchStage.DownLoad;
        if (IsIos)
        {
            m_IosProgressContainer.SetActive(!downloading);
            m_IosProgressTip.Text = Language.GetFromLocal(IosTip) + new string('.', (int)Clocks.Real % 3 + 1);
        }
        else
        {
            m_TotalProgressSlider.SetActive(!downloading);
            m_PartProgressSlider.SetActive(!downloading);
            // The progress is only an estimate, so the bar is filled when the start completes.
            m_TotalProgressSlider.value = now.stage == Launch.LaunchStage.Complete ? 1 : now.totalProgress;
            m_PartProgressSlider.value = now.partProgress;
            if ((now.stage, now.step) != shownStep)
            {
                shownStep = (now.stage, now.step);
                m_StageDescription.Text = GetDescription(now.stage, now.step);
            }
        }
        if (assetBuildTimeShowed || AssetVersionUtility.assetsBuildTime == DateTime.MinValue) return;
        assetBuildTimeShowed = true;
        m_Version.Text = $"{VersionText}_{(int)(AssetVersionUtility.assetsBuildTime - new DateTime(2018, 1, 1)).TotalMinutes}";
    }

    static string GetDescription(Launch.LaunchStage stage, int step) => stage switch
    {
        Launch.LaunchStage.SDKInit => Language.GetFromLocal(36),
        Launch.LaunchStage.AssetCopy => $"{Language.GetFromLocal(37)}({step})",
        Launch.LaunchStage.AssetDecompress => $"{Language.GetFromLocal(38)}({step})",
        Launch.LaunchStage.ClientVersion => Language.GetFromLocal(39),
        Launch.LaunchStage.CheckAsset => Language.GetFromLocal(40),
        Launch.LaunchStage.DownLoad => Language.GetFromLocal(41),
        Launch.LaunchStage.AssetBundleInit => Language.GetFromLocal(42),
        Launch.LaunchStage.ConfigInit => $"{Language.GetFromLocal(43)}({step})",
        Launch.LaunchStage.Complete => Language.GetFromLocal(44),
        _ => "",
    };
}
