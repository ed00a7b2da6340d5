using Vexal.UI;

// Results of dungeons. MapRules decides which window shows them.
public partial class DungeonModel
{
    /// <summary>Result of the last dungeon. It stays until the next one ends.</summary>
    public DungeonResult dungeonResult { get; set; }

    public event Action? onDungeonResultEvent;
    /// <summary>Raised when a sweep has ended and its result window opens.</summary>
    public event Action? getDungeonResultEvent;

    /// <summary>If the JSON can't be read, the old result stays.</summary>
    public void ProcessResult(string json)
    {
        string text = UIHelper.ServerStringTrim(json);
        dungeonResult = RecordReading.ReadStrict<DungeonResult>(text);
        if (AdventureStage.IsInAdventureStage)
        {
            ClearScreen();
            OpenIfClosed("DungeonAdventureVictoryWin");
        }
        else if (dungeonResult.isSweep == 1) ShowSweep(text);
        else ShowEnd();
        Signals.RaiseEach(onDungeonResultEvent);
    }

    void ShowSweep(string text)
    {
        sweepPrice.OnAnswer();
        if (dungeonResult.dataMapID == MapIds.RuneTower)
        {
            RuneTowerModel.Instance.OnGetSweepResult(text);
            return;
        }
        if (dungeonResult.dataMapID != MapIds.Trial) WindowCenter.Instance.Close("DungeonSweepWin");
        WindowCenter.Instance.Open(dungeonResult.dataMapID == MapIds.Trial ? "TrialSweepResultWin" : "DungeonSweepResultWin");
        Signals.RaiseEach(getDungeonResultEvent);
    }

    static void ClearScreen()
    {
        WindowJumpMgr.Instance.ClearJumpData();
        WindowCenter.Instance.CloseAll(WindowCenter.CloseAllIgnoreType.BaseAndCustom);
        WindowCenter.Instance.Open<MainInterfaceWin>();
    }

    void ShowEnd()
    {
        ClientDungeonStageUtility.OnResult();
        ClearScreen();
        SoundPlayer.Instance.StopBackGroundMusic();
        WindowCenter.Instance.Close("DungeonEndCoolDownWin");
        WindowCenter.Instance.Close("DungeonPickUpItemCoolDownWin");
        MapRules.GetRules(dungeonResult.dataMapID).OnEnded(dungeonResult);
    }
}
