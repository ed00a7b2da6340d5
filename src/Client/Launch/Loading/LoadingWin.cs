namespace Vexal.UI;

/// <summary>Loading screen: a picture of the map, its name, a hint, and a progress bar.</summary>
public partial class LoadingWin : Window
{
    const string LastMapKey = "LoadingWin_LastMap_";

    enum LoadingType { Normal, CrossServerOneOne }

    const float ProgressLead = 0.1f, MaxLoadSeconds = 15, RecheckSeconds = 5;

    /// <summary>Id of the row of the map that is loading. It must be set before the window opens, like the next field.</summary>
    public static int targetMapResId;
    /// <summary>True if the window is shown before an arena duel; it then shows both players.</summary>
    public static bool isCrossServerOneVsOne;

    TexturePicture m_ScreenShotCut;
    UIAlphaTween m_UIAlphaTween;
    UIRect m_ContainerNormal, m_ContainerFunctions, m_ContainerProgress, m_ContainerMapName, m_ContainerMapDescription;
    UIRect m_CrossServerOneVsOne, m_CrossServerOneVsOneName;
    Picture m_BackGround, m_MapName, m_MapDescription, m_CrossServerOneVsOneBg;
    LoadingFunctionShow[] m_FunctionShows = [];
    SmoothSlider m_ProgressSlider;
    Label m_MyName, m_OpponentName;

    float refProgress, overTimer;
    LoadingType loadingType;

    protected override void OnPreOpen()
    {
        loadingType = isCrossServerOneVsOne ? LoadingType.CrossServerOneOne : LoadingType.Normal;
        m_ContainerNormal.SetActive(false);
        m_CrossServerOneVsOne.SetActive(false);
        SDKUtility.Instance.SendHideFloatWin();
        MainPositionTween.Switch(true, true);
    }

    /// <summary>A screenshot stays visible until the new picture has faded in.</summary>
    protected override void OnActived()
    {
        CameraUtility.ScreenShotCut(m_ScreenShotCut, null, onlySceneCamera: false, blur: false);
        m_UIAlphaTween.Play(Display);
    }

    protected override void OnPreClose()
    {
        isCrossServerOneVsOne = false;
        CameraUtility.StopShotCut(m_ScreenShotCut);
        foreach (var pack in (string[])[NamePicturesBundle, BackGroundBundle])
            if (AssetBundleUtility.Instance.JudgeExistAssetBundle(pack)) AssetBundleUtility.Instance.UnloadAssetBundle(pack, true, false);
    }

    protected override void OnAfterClose()
    {
        SDKUtility.Instance.SendShowFloatWin();
        if (PlayerDatas.Instance is { hero: not null, baseData.MapID: var map } data && !MapUtility.IsDungeon(map))
            LocalSave.SetInt($"{LastMapKey}{data.PlayerId}", MapUtility.GetMapResourceId(map, 0));
    }

    /// <summary>Row of the map where the hero was last. At a login the server names the map only after the loading screen is open.</summary>
    public static int GetLastMap(uint hero, int fallback) => LocalSave.GetInt($"{LastMapKey}{hero}", fallback);

    protected override void LateUpdate()
    {
        if (!IsShown) return;
        if (loadingType == LoadingType.Normal)
        {
            refProgress = Math.Clamp(Math.Max(refProgress, StageLoad.Instance.progress + ProgressLead), 0, 1);
            m_ProgressSlider.value = refProgress;
        }
        overTimer += Clocks.Step;
        if (overTimer <= MaxLoadSeconds) return;
        overTimer -= RecheckSeconds;
        // Closes the window if nothing is loading any more but nobody has closed it.
        if (!LoginModel.Instance.busy && !CrossServerLogin.Instance.busy && !StageLoad.Instance.isLoading) CloseClick();
    }
}
