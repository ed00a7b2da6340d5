namespace Vexal.UI;

/// <summary>Plans that pay back at levels. Whoever pays more later gets the difference for all that he has taken already.</summary>
public class FairyJadeInvestmentModel() : HubActivity(10)
{
    const string Reminder = "LevelPlan_Redpoint";

    readonly PlanRecords records = new();

    public event Action? fairyInvestUpdate;

    static InvestRules Rules => VipInvestModel.Instance.Rules;
    static int Level => PlayerDatas.Instance.baseData.LV;

    /// <summary>The total that the player has chosen to pay.</summary>
    public int selectInvestMoney { get; set; }

    public int fairyInvestType => Rules.PlanFor(Level, GearOf, row => TakenOf(row));
    int GearOf(int type) => Rules.GetInvestGear(type, records.Money(type));
    int TakenOf(InvestConfig row) => records.Taken(row.type, row.Place);

    public int GetInvestGold() => PaidFor(fairyInvestType);
    internal int PaidFor(int type) => records.Money(type);
    public int GetFairyInvestGear() => GearOf(fairyInvestType);
    public int[] Amounts => Rules.AmountsOf(fairyInvestType);
    public int GetMaxInvestAmount() => Amounts.LastOrDefault();
    public int VipLimit => Rules.GetVipLevelLimit(fairyInvestType);
    public List<InvestConfig> Rows => [.. Rules.RowsOf(fairyInvestType)];

    /// <summary>Which of them it is.</summary>
    int Number => Array.FindIndex(Rules.fairyInvestLevelLimits, one => one.Type == fairyInvestType) + 1;
    public string TitleKey => $"FairyJade_T{Number}";
    /// <summary>The more he pays, the larger the picture.</summary>
    public string SignKey => $"Plan_{ShownGear}";

    /// <summary>While it is for him, or has something left for him.</summary>
    public override bool IsOpen => FuncOpen.Instance.IsFuncOpen(FuncIds.LevelPlans) && Rows.Count > 0
        && (Rules.fairyInvestLevelLimits[^1].Level >= Level || GetFairyInvestGear() > 0 && Rows.Exists(row => TakenOf(row) < GetFairyInvestGear()));

    protected override RedPointState Dot => Rows.Exists(row => StateOf(row) == PlanState.Ready) ? RedPointState.GetReward
        : GetInvestGold() == 0 && VipInvestModel.Instance.ShouldRemind(Reminder) ? RedPointState.Simple : RedPointState.None;

    /// <summary>The player has seen the plan today.</summary>
    public void SetDayRemind()
    {
        if (redpoint.state != RedPointState.Simple) return;
        DayRemind.Instance.SetDayRemind(Reminder, 1);
        UpdateRedpoint();
    }

    public override void Init()
    {
        base.Init();
        FuncOpen.Instance.OnFuncStateChangeEvent += function => { if (function == FuncIds.LevelPlans) Turn(); };
        PlayerDatas.Instance.playerDataRefreshEvent += type => { if (type == PlayerDataType.LV) Turn(); };
    }

    public override void OnBeforePlayerDataInitialize() => records.Clear();

    public void GetInfoSeriors(HA337_tagMCGoldInvestInfo record)
    {
        if (!Array.Exists(Rules.fairyInvestLevelLimits, one => one.Type == record.InvestType)) return;
        records.Keep(record);
        Turn();
        Signals.RaiseEach(fairyInvestUpdate);
    }

    /// <summary>A hero may outgrow a plan while he thinks about it; then he reads so.</summary>
    internal bool Admits(int type)
    {
        bool admits = Rules.IsFor(type, Level, PaidFor(type));
        if (!admits) SysNotifyMgr.Instance.ShowTip(InvestRules.Outgrown);
        return admits;
    }

    public PlanState StateOf(InvestConfig row) => row.StateAt(Level, GearOf(row.type), TakenOf(row));

    /// <summary>What it would give now, or gives for what he is about to pay.</summary>
    public List<Item> GivesOf(InvestConfig row) => StateOf(row) == PlanState.Ready ? row.Between(TakenOf(row), ShownGear) : row.Gives(ShownGear);

    int ShownGear => GetFairyInvestGear() is > 0 and var gear ? gear : Math.Max(1, Rules.GetInvestGear(fairyInvestType, selectInvestMoney));

    /// <summary>What the page says of a row: the gain of a raise, that the price is back, or which part of it the row pays back.</summary>
    public string NoteOf(InvestConfig row)
    {
        if (StateOf(row) == PlanState.Ready && TakenOf(row) > 0) return Language.Get("FairyJadeInvestment_5", GivesOf(row).FirstOrDefault().count);
        return Rules.MultipleAt(row, ShownGear) is > 0 and var times ? Language.Get("FairyJadeInvestment_11", times)
            : Language.Get("FairyJadeInvestment_10", ShareOf(row));
    }

    /// <summary>How much of what he pays comes back with it, in percent.</summary>
    int ShareOf(InvestConfig row) =>
        Rules.GetInvestAmount(fairyInvestType, ShownGear - 1) is > 0 and var paid ? row.Gives(ShownGear).FirstOrDefault().count * 100 / paid : 0;

    public static void SendFairyInvest(int type, int money) => PlanRecords.Invest(type, money);
    public static void SendGotInvestReward(InvestConfig row) => PlanRecords.Take(row.type, row.Place);
}
