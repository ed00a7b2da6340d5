using Vexal.UI;

// Decides when the download runs in the background and when the player is asked.
public partial class InGameDownLoad
{
    const float NetworkCheckSeconds = 3;
    const double SecondsBeforeAsking = 3, SecondsBeforeAskingInTest = 10;
    const int TaskRunning = 1;

    Reachability m_NetworkReachability;
    bool m_SimulateWifi = true;
    float netCheckTimer;
    Clock? netSwitchClock;
    bool wasToldOfFullDisk;

    static int Level => PlayerDatas.Instance.baseData.LV;
    static List<int> Levels => GeneralDefine.inGameDownLoadLevelCheckPoints;

    static bool IsSimulated => InGameDownTestUtility.enable;
    static bool IsOnWifi => IsSimulated ? InGameDownTestUtility.isWifi : DeviceFacts.Reach == Reachability.Local;
    static bool IsOnMobileData => IsSimulated ? !InGameDownTestUtility.isWifi : DeviceFacts.Reach == Reachability.Mobile;

    public Reachability networkReachability
    {
        get => m_NetworkReachability;
        set
        {
            if (m_NetworkReachability == value) return;
            m_NetworkReachability = value;
            if (value != Reachability.None) Switch(value == Reachability.Local, SecondsBeforeAsking);
        }
    }

    public bool simulateWifi
    {
        get => m_SimulateWifi;
        set
        {
            if (m_SimulateWifi == value) return;
            m_SimulateWifi = value;
            Switch(value, SecondsBeforeAskingInTest);
        }
    }

    /// <summary>
    /// On Wi-Fi the download runs in the background; otherwise it stops and the player is asked. Once the player has decided, the network no
    /// longer changes anything.
    /// </summary>
    void Switch(bool wifi, double askAfter)
    {
        if (dominantState == Dominant.Whole) return;
        if (wifi) { TryDownLoad(Dominant.None); return; }
        Pause();
        Clock.Stop(netSwitchClock);
        netSwitchClock = Clock.AlarmAfter(askAfter, () => { if (CheckDominantDownLoad()) TryDownLoad(Dominant.Whole); });
    }

    protected override void OnLateStep()
    {
        ReportCompletedMap();
        if (state is State.None or State.Award or State.Completed) return;
        TellOfFullDisk();
        netCheckTimer += Clocks.Step;
        if (IsSimulated) simulateWifi = InGameDownTestUtility.isWifi;
        else if (netCheckTimer > NetworkCheckSeconds) (netCheckTimer, networkReachability) = (0, DeviceFacts.Reach);
    }

    /// <summary>The download usually has no open window, so a hint says once why nothing arrives any more.</summary>
    void TellOfFullDisk()
    {
        if (wasToldOfFullDisk || !DownloadMgr.Instance.LacksSpace || !WindowCenter.Instance.IsOpen<MainInterfaceWin>()) return;
        wasToldOfFullDisk = true;
        ServerTipDetails.DisplayNormalTip(DownloadWindow.FormatFullDisk(totalSize - DownloadMgr.Instance.DownloadedBytes));
    }

    void SetListeningToPlayer(bool on)
    {
        TaskModel.Event_MainlineTask -= OnMainlineTask;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
        if (!on) return;
        TaskModel.Event_MainlineTask += OnMainlineTask;
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
    }

    void OnPlayerDataRefresh(PlayerDataType type)
    {
        if (type == PlayerDataType.LV && (Levels.Contains(Level) || IsHighLevelPlayer())) AskIfPossible();
    }

    void OnMainlineTask(int id, int missionState)
    {
        var tasks = TaskModel.Instance;
        if (GeneralDefine.inGameDownLoadTaskCheckPoints.Contains(tasks.currentMission) && tasks.currentMissionState == TaskRunning) AskIfPossible();
    }

    void AskIfPossible() { if (CheckDominantDownLoad()) TryDownLoad(Dominant.Whole); }

    /// <summary>True if files are missing and the main screen is open without another window, so that the player can be asked.</summary>
    public bool CheckDominantDownLoad() =>
        assets.Count > 0 && !isDone && dominantState != Dominant.Whole && !NewBieCenter.Instance.inGuiding
        && Levels is [var first, ..] && Level >= first
        && (Level >= GeneralDefine.inGameDownLoadHighLevel || IsOnMobileData)
        && WindowCenter.Instance.IsOpen("MainInterfaceWin") && !WindowCenter.Instance.ExistAnyFullScreenOrMaskWin();

    public bool IsHighLevelPlayer() => Levels.Count > 0 && Level > GeneralDefine.inGameDownLoadHighLevel;
}

/// <summary>Lets developers simulate a kind of network.</summary>
public static partial class InGameDownTestUtility
{
    public static bool enable { get => LocalSave.GetBool("InGameDownLoadTestEanble", false); set => LocalSave.SetBool("InGameDownLoadTestEanble", value); }
    /// <summary>False for mobile data.</summary>
    public static bool isWifi { get => LocalSave.GetBool("InGameDownLoadWifi", true); set => LocalSave.SetBool("InGameDownLoadWifi", value); }
    public static bool isPartPackage { get => LocalSave.GetBool("InGameDownLoadPartPackage", false); set => LocalSave.SetBool("InGameDownLoadPartPackage", value); }

    /// <summary>Deletes all downloaded assets, so that the next start downloads them again. Settings in the same folder stay.</summary>
    [PublicApi] public static void ClearAssets()
    {
        AssetVersionUtility.DeleteLocalFiles();
        LocalSave.DeleteKey("HasDownLoadFullAsset");
    }
}
