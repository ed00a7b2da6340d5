using Vexal.UI;

// Status effects that the client adds itself: the VIP bonus, the bonus for heroes below the world's level, and hours with more experience.
public partial class BuffModel
{
    const int VipBuff = 20044, WorldLevelBuff = 20047, MultipleExpBuff = 20048;
    const int VipExpBonus = 3000, WorldFunction = FuncIds.WorldLevel;

    VipModel? m_VipModel;
    VipModel vipModel => m_VipModel ??= VipModel.Instance;
    static OperationTimeHepler EventTimes => OperationTimeHepler.Instance;

    void SetListening(bool on)
    {
        if (on)
        {
            VipModel.OnVipTimeEvent += OnVipTimeEven;
            Data.playerDataRefreshEvent += OnRefresh;
            Data.worldLevelUpdateEvent += WorldLVBuff;
            FuncOpen.Instance.OnFuncStateChangeEvent += OnFunction;
            EventTimes.operationStartEvent += OnOperationStart;
            EventTimes.operationEndEvent += OnOperationEnd;
            EventTimes.operationTimeUpdateEvent += OnOperationTime;
            return;
        }
        VipModel.OnVipTimeEvent -= OnVipTimeEven;
        Data.playerDataRefreshEvent -= OnRefresh;
        Data.worldLevelUpdateEvent -= WorldLVBuff;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFunction;
        EventTimes.operationStartEvent -= OnOperationStart;
        EventTimes.operationEndEvent -= OnOperationEnd;
        EventTimes.operationTimeUpdateEvent -= OnOperationTime;
    }

    public void OnPlayerLoginOk()
    {
        OnVipTimeEven();
        WorldLVBuff();
        AddoperationStartEvent();
    }

    void OnRefresh(PlayerDataType type)
    {
        if (type == PlayerDataType.LV) AddoperationStartEvent();
        else if (type == PlayerDataType.VIPLv) OnVipTimeEven();
        else if (type == PlayerDataType.ExpPoint) WorldLVBuff();
    }

    void OnFunction(int id) { if (id == WorldFunction) WorldLVBuff(); }

    public void OnVipTimeEven()
    {
        if (vipModel.GetVipPrivilegeCnt(VipPrivilegeType.KillMonsterExpUp) != VipExpBonus) { RemoveBuff(VipBuff); return; }
        if (SkillConfig.Get(VipBuff) is not { } row) return;
        AddOrUpdate(row, 0, row.BuffDescription);
        Signals.RaiseEach(Even_ObjAddBuf);
    }

    public void WorldLVBuff()
    {
        if (!FuncOpen.Instance.IsFuncOpen(WorldFunction)) return;
        int rate = (int)UIHelper.ReplacePercentage(Data.worldExpRate, 2);
        if (rate < 1) { RemoveBuff(WorldLevelBuff); return; }
        if (Data.worldLv == 0 || SkillConfig.Get(WorldLevelBuff) is not { } row) return;
        AddOrUpdate(row, 0, FormatText(row.BuffDescription, rate));
        Signals.RaiseEach(Even_ObjAddBuf);
    }

    /// <summary>If the value doesn't fit the text, the text is returned unchanged.</summary>
    static string FormatText(string text, object value)
    {
        try { return string.Format(text, value); }
        catch (FormatException) { return text; }
    }

    public void AddoperationStartEvent()
    {
        if (!EventTimes.SatisfyOpenCondition(Operation.MultipleExp) || SkillConfig.Get(MultipleExpBuff) is not { } row) return;
        int factor = EventTimes.TryGetOperation<OperationMultiExp>(Operation.MultipleExp, out var multiExp)
            ? multiExp.multiple / OperationMultiExp.NormalFactor : 0;
        var entry = AddOrUpdate(row, EventTimes.GetOperationSurplusTime(Operation.MultipleExp), FormatText(row.BuffDescription, factor * 100 - 100));
        entry.BuffName = factor switch
        {
            5 => Language.Get("ExpActivity_Text4"), 3 => Language.Get("ExpActivity_Text3"), 2 => Language.Get("ExpActivity_Text2"), _ =>
            row.SkillName,
        };
    }

    /// <param name="state">0 when the event's hours of a day start or end, 1 for the whole event.</param>
    void OnOperationStart(Operation type, int state) { if (state == 0) OnOperationTime(type); }
    void OnOperationEnd(Operation type, int state) { if (type == Operation.MultipleExp && state == 0) RemoveBuff(MultipleExpBuff); }

    void OnOperationTime(Operation type)
    {
        if (type != Operation.MultipleExp) return;
        AddoperationStartEvent();
        Signals.RaiseEach(Even_ObjAddBuf);
    }
}
