using Vexal.UI;

/// <summary>Values about the hero that the main interface and many windows share.</summary>
public partial class PlayerMainDate : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int RuinsLines = 8;
    const int BossDot = 201, GiftDot = 210;

    CapacityDelayModel? m_CapacityDelayModel;
    PlayerDeadModel? _deadModel;
    PackModel? m_PlayerPackModel;
    BuffModel? m_BuffModel;

    public CapacityDelayModel capacityDelayModel => m_CapacityDelayModel ??= CapacityDelayModel.Instance;
    public PlayerDeadModel DeadModel => _deadModel ??= PlayerDeadModel.Instance;
    public PackModel playerPack => m_PlayerPackModel ??= PackModel.Instance;
    public BuffModel Buffmodel => m_BuffModel ??= BuffModel.Instance;
    public DungeonAssistModel assistModel => DungeonAssistModel.Instance;

    /// <summary>Currency type → item id. Windows use the item to show where the currency comes from.</summary>
    public Dictionary<int, int> GetCurrencyItemID = [];
    /// <summary>Line of the ruins dungeon → fight power of the helpers there.</summary>
    public readonly Dictionary<int, int> WHYJPowerDic = [];
    public int ruinsTranscriptMapId { get; private set; }
    public int WaHuangHighestFloor { get; private set; }
    public readonly List<int> OneKeyList = [], ActivityList = [], ShieldedArea = [];

    /// <summary>Three parallel lists: the quest that unlocks a passive skill, the index of the skill's page, and its price in fairy jade.</summary>
    public readonly List<int> TaskId_Skill = [], SkillIndex = [], NeedFairyJade = [];
    public int Skill_Index, TaskSkillID;
    public int WingTask { get; private set; }

    /// <summary>MoveBool: the hero is walking to an NPC automatically. IsSelfMotionTask: he is doing a quest automatically.</summary>
    public bool MoveBool, IsSelfMotionTask;
    public bool IsBoolFairyAuTaskAbandon, IsBoolFairyAuTask, IsBoolCoinTask;
    public int MysteriousTaskID;
    /// <summary>The hero's attack mode before he entered the area of a boss, which changes it.</summary>
    public int AreaState;
    public bool IsBossAreaTask, IsFlyShoseBool;
    /// <summary>The quest to whose target the cloud boots teleport the hero.</summary>
    public int FlyShoseTaskID;
    /// <summary>True if the hero has died since his last login.</summary>
    public bool IsDead;

    int _layerNumber = 1;
    public int LayerNumber
    {
        get => _layerNumber = Math.Max(0, _layerNumber);
        set => _layerNumber = value;
    }
    public int LayerNumberNow;
    public bool IsSend, IsTipBool = true, MainTopPanelShow = true;

    public static event Action? DemonJarDamageRankWinChange;
    internal static void ChangeDemonJarRanks() => Signals.RaiseEach(DemonJarDamageRankWinChange);

    [Spare] public bool IsRedPointShowPanel() => RedpointCenter.Instance.GetRedpointState(BossDot) is RedPointState.Simple or RedPointState.GetReward
        || RedpointCenter.Instance.GetRedpointState(GiftDot) == RedPointState.Simple;

    public override void Init()
    {
        ReadDevice();
        if (GetCurrencyItemID.Count == 0) GetCurrencyItemID = ConfigParse.GetDic<int, int>(Cell("MoneyDisplayModel")) ?? [];
        Fill(OneKeyList, "OneKeyBtnMap");
        GetPassiveSkillTask();
        WingTask = Numbers.ReadOr<int>(Cell("WingsTask"));
        Fill(ActivityList, "FairyGrabMapLine");
        WaHuangHighestFloor = Numbers.ReadOr<int>(Cell("WaHuangHighestFloor"));
        ruinsTranscriptMapId = Numbers.ReadOr<int>(Cell("SpRewardMapID"));
        for (int line = 0; line < RuinsLines; line++)
            if (assistModel.GetHelpBattleConfig(MapIds.StackedHouse, line) is { } helpers) WHYJPowerDic[line + 1] = line == 0 ? 0 : helpers.RobotFightPower;
    }

    static string? Cell(string key, int column = 1) => FuncConfigConfig.Has(key) ? GeneralDefine.GetInputString(key, column) : null;

    static void Fill(List<int> list, string key, int column = 1)
    {
        list.Clear();
        list.AddRange(ConfigParse.GetMultipleStr<int>(Cell(key, column)) ?? []);
    }

    public void GetPassiveSkillTask()
    {
        Fill(TaskId_Skill, "PassiveSkillTask");
        Fill(SkillIndex, "PassiveSkillTask", 2);
        Fill(NeedFairyJade, "PassiveSkillTask", 3);
    }

    public void OnBeforePlayerDataInitialize()
    {
        FlyShoseTaskID = prowNum = ProwNumAdd = SkillID = 0;
        MoveBool = IsBossAreaTask = IsFlyShoseBool = IsDead = IsEmperor = IsSelfMotionTask = false;
        IsBoolFairyAuTaskAbandon = IsBoolFairyAuTask = IsBoolCoinTask = false;
        IsTipBool = prowBool = true;
        StopWatchingWays();
    }
}
