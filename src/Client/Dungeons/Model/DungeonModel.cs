using Vexal.UI;

/// <summary>
/// All dungeons: how often the hero may enter them, how the one around him stands, and how the last one ended. A dungeon is
/// named by the map whose rules hold and by its line; the scene in which it plays is another map.
/// </summary>
public partial class DungeonModel : Model, IBeforePlayerDataInitialize, ISwitchAccount
{
    int cacheGradeScene;

    /// <summary>The one that the hero wants to enter, or is in.</summary>
    public Dungeon currentDungeon { get; set; }
    public Dungeon selectedTrialDungeon { get; set; }

    public event Action<Dungeon>? kylinDifficultySelectedEvent;
    public event Action<DungeonFightStage>? dungeonFightStageChangeEevent;

    /// <summary>The difficulty chosen for a dungeon that has several.</summary>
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

    /// <summary>The grade flies in once in each scene.</summary>
    public bool gradeTween { get; set; } = true;
    public int cacheGradeMap { get => cacheGradeScene; set => cacheGradeScene = value; }

    /// <summary>The treasure that the hero has collected in this dungeon.</summary>
    public Item specialItemCollectRecord { get; set; }

    static PlayerDatas Data => PlayerDatas.Instance;

    public override void Init()
    {
        ReadTables();
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
    }

    public override void UnInit() { if (StageLoad.IsValid()) StageLoad.Instance.onStageLoadFinish -= OnStageLoadFinish; }

    /// <summary>Another hero has other records, even of dungeons that he never saw.</summary>
    public void OnSwitchAccount()
    {
        dungeonRecords.Clear();
        dungeonCoverCount.Clear();
        foreach (var rest in dungeonEnterDict.Values) rest.endCoolDownTime = default;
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
        if (cacheGradeScene == Data.baseData.MapID) return;
        gradeTween = true;
        cacheGradeScene = Data.baseData.MapID;
    }

    /// <summary>A dungeon begins or ends: what the last one said of itself is gone.</summary>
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
