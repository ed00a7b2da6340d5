using Vexal.UI;

/// <summary>An additional client-side check for a function, besides the state that the server sends.</summary>
public interface ICheckFuncOpen { bool CheckFunc(); }

/// <summary>
/// Which functions of the game are open for the hero. The server decides. The table is only used to explain why a function is still locked.
/// </summary>
public partial class FuncOpen : Singleton<FuncOpen>
{
    enum MissingCondition { None, Level, Treasure, Realm, Quest }

    const string LevelTipKey = "FuncLimit_Level";
    const int Open = 1, QuestDoneState = 3;

    static readonly Dictionary<int, bool> funcOpenState = [];
    readonly Dictionary<int, ICheckFuncOpen> m_CheckFuncDict = [];
    int[] funcArray = [];
    TaskModel? m_TaskModel;

    public event Action<int>? OnFuncStateChangeEvent;

    public FuncOpen()
    {
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += BeforePlayerDataInitializeEvent;
        DTC0102_tagCDBPlayer.switchAccountEvent += SwitchAccountEvent;
    }

    /// <summary>Ids of all functions in the table. Read on first use, because callers may come before the table has loaded.</summary>
    int[] FunctionIds => funcArray.Length > 0 || !FuncOpenLVConfig.inited ? funcArray
        : funcArray = [.. FuncOpenLVConfig.GetKeys().Select(static key => Numbers.ReadOr<int>(key))];

    public bool IsFuncOpen(int key) => funcOpenState.GetValueOrDefault(key);

    /// <summary>Checks the conditions of the table, without regard to the server's state. The error code is the first missing condition.</summary>
    public bool IsFuncOpen(int key, out int errorCode)
    {
        var missing = MissingCondition.None;
        bool open = FuncOpenLVConfig.Get(key) is { } row && (missing = FindMissingCondition(row)) == MissingCondition.None;
        errorCode = (int)missing;
        return open;
    }

    MissingCondition FindMissingCondition(FuncOpenLVConfig row)
    {
        var hero = PlayerDatas.Instance.baseData;
        if (row.LimitMagicWeapon > 0 && !TreasureModel.Instance.HasReached(row.LimitMagicWeapon / 100, row.LimitMagicWeapon % 100))
            return MissingCondition.Treasure;
        m_TaskModel ??= TaskModel.Instance;
        if (row.LimitMissionID > 0 && m_TaskModel.GetQuestState(row.LimitMissionID) != QuestDoneState) return MissingCondition.Quest;
        if (row.LimiRealmLV > 0 && hero.realmLevel < row.LimiRealmLV) return MissingCondition.Realm;
        return row.LimitLV > 0 && hero.LV < row.LimitLV ? MissingCondition.Level : MissingCondition.None;
    }

    /// <summary>Shows a notice that says why the function is locked.</summary>
    public void ProcessorFuncErrorTip(int key)
    {
        if (FuncOpenLVConfig.Get(key) is not { } row) return;
        SoundPlayer.Instance.PlayUIAudio(SoundPlayer.defaultClickNegativeAudio);
        if (row.Tip == LevelTipKey) SysNotifyMgr.Instance.ShowTip(row.Tip);
        else if (FindMissingCondition(row) is not MissingCondition.None and var missing)
            SysNotifyMgr.Instance.ShowTip(row.Tip, GetReasonText(row, missing));
    }

    static string GetReasonText(FuncOpenLVConfig row, MissingCondition missing) => missing switch
    {
        MissingCondition.Level => Language.Get("OpenFunc4", row.LimitLV),
        MissingCondition.Treasure => Language.Get("OpenFunc1", TreasureModel.GetName(row.LimitMagicWeapon / 100)),
        MissingCondition.Realm => Language.Get("OpenFunc5", UIHelper.GetNumberedRealm(row.LimiRealmLV)),
        // The quest is offered at this level. Before, its name would mean nothing to the player.
        _ => PlayerDatas.Instance.baseData.LV < row.LimitLV ? Language.Get("OpenFunc2", row.LimitLV)
            : Language.Get("OpenFunc3", TASKINFOConfig.Get(PyTaskConfig.Get(row.LimitMissionID)?.name ?? "")?.show_writing),
    };

    /// <summary>The level at which the function unlocks, or that of its quest if it has no level of its own.</summary>
    public int GetLimitLv(int key) => FuncOpenLVConfig.Get(key) switch
    {
        { LimitLV: not 0 } row => row.LimitLV,
        { LimitMissionID: not 0 } row => PyTaskConfig.Get(row.LimitMissionID)?.lv ?? 1,
        _ => 1,
    };

    public void UpdateFuncState(HA302_tagMCFuncOpenStateList vNetData)
    {
        foreach (var openState in vNetData.FuncStateList ?? [])
        {
            funcOpenState[openState.FuncID] = openState.State == Open;
            RaiseChanged(openState.FuncID);
        }
    }

    void RaiseChanged(int functionId) => Signals.RaiseEach(OnFuncStateChangeEvent, functionId);

    void BeforePlayerDataInitializeEvent()
    {
        foreach (int id in FunctionIds) funcOpenState[id] = false;
    }

    /// <summary>Clears the states of the previous hero, including functions without a row in the table.</summary>
    void SwitchAccountEvent()
    {
        funcOpenState.Clear();
        foreach (int id in FunctionIds)
        {
            funcOpenState[id] = false;
            RaiseChanged(id);
        }
    }

    /// <summary>If a function is registered twice, the first check is kept.</summary>
    public void Register(int key, ICheckFuncOpen check) => m_CheckFuncDict.TryAdd(key, check);
    [PublicApi] public bool CheckFuncOpen(int key) => !m_CheckFuncDict.TryGetValue(key, out var check) || check.CheckFunc();
}
