using Vexal.UI;

/// <summary>
/// State of all dungeons: how often the hero can enter them, the progress of the current one, and the last result. A dungeon is identified by its
/// data map and its line. The map that is loaded as a scene can be another one.
/// </summary>
public partial class DungeonModel : Model, IBeforePlayerDataInitialize, ISwitchAccount
{
    int cacheGradeScene;

    /// <summary>The dungeon that the hero wants to enter or is in.</summary>
    public Dungeon currentDungeon { get; set; }
    public Dungeon selectedTrialDungeon { get; set; }

    public event Action<Dungeon>? kylinDifficultySelectedEvent;
    public event Action<DungeonFightStage>? dungeonFightStageChangeEevent;

    /// <summary>The selected difficulty of the kylin dungeon or of other dungeons with several difficulties.</summary>
    public Dungeon selectedKylinDungeon
    {
        get;
        set => Signals.Change(ref field, value, kylinDifficultySelectedEvent);
    }

    public DungeonFightStage dungeonFightStage
    {
        get;
        set => Signals.Change(ref field, value, dungeonFightStageChangeEevent);
    }

    /// <summary>True if the grade's animation hasn't been shown on this map yet.</summary>
    public bool gradeTween { get; set; } = true;
    public int cacheGradeMap { get => cacheGradeScene; set => cacheGradeScene = value; }

    /// <summary>The item that counts in this dungeon, and how many the hero has collected.</summary>
    public Item specialItemCollectRecord { get; set; }

    static PlayerDatas Data => PlayerDatas.Instance;

    public override void Init()
    {
        ReadTables();
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        TimeUtility.OnServerTimeJump += MoveCountdowns;
    }

    public override void UnInit()
    {
        if (StageLoad.IsValid()) StageLoad.Instance.onStageLoadFinish -= OnStageLoadFinish;
        TimeUtility.OnServerTimeJump -= MoveCountdowns;
    }

    /// <summary>Clears the records of the previous account. The server only sends records of dungeons that the new hero has entered.</summary>
    public void OnSwitchAccount()
    {
        dungeonRecords.Clear();
        dungeonCoverCount.Clear();
        foreach (var coolDown in dungeonEnterDict.Values) coolDown.endCoolDownTime = default;
    }

    public void OnBeforePlayerDataInitialize()
    {
        dungeonCountRemainTimes.Clear();
        dungeonInspireCounts.Clear();
        dungeonCollectNpcInfos.Clear();
        dungeonNpcAttackInfos.Clear();
    }

    void OnStageLoadFinish()
    {
        // A hero who loses his connection in a dungeon is outside afterwards, and the server doesn't end its countdowns.
        if (!MapUtility.IsDungeon(Data.baseData.MapID) && !ClientDungeonStageUtility.isClientDungeon) ResetBufData();
        if (cacheGradeScene == Data.baseData.MapID) return;
        gradeTween = true;
        cacheGradeScene = Data.baseData.MapID;
    }

    /// <summary>Clears the state of the current dungeon. Called when a dungeon starts or ends.</summary>
    public void ResetBufData()
    {
        dungeonFightStage = DungeonFightStage.None;
        specialItemCollectRecord = default;
        dungeonCoolDowns.Clear();
        mission = default;
        dungeonInspireCounts.Clear();
        inspireNoRemind = inspireRemindEffective = false;
        GatherSoulDungeonModel.Instance.ResetDungeonMessage();
        FairyFeastModel.Instance.ResetHelpMessage();
    }
}
