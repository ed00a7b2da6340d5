namespace Vexal.UI;

/// <summary>Rewards for the first seven days on which a hero logs in. They can be claimed at any later time.</summary>
public class InSevenDayModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    internal const int Function = FuncIds.SevenDays, NotReached = -1, Ready = 0, Received = 1;
    const int DayCount = 7;

    public readonly Redpoint redPointStre1 = new(201, 20106);

    /// <summary>Day → reward.</summary>
    public Dictionary<int, InSevenDayClass> InSevenDayDic { get; } = [];
    /// <summary>Day → NotReached, Ready or Received.</summary>
    public Dictionary<int, int> RewardForDic { get; } = [];
    /// <summary>Number of days on which the hero has logged in.</summary>
    public int DayCnt { get; private set; }
    /// <summary>True while the card about an unclaimed reward is shown. It appears once after each login.</summary>
    public bool IsMainGo { get; private set; }

    public event Action? AwardMessageUpdate;

    public override void Init()
    {
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChange;
        foreach (var row in InSevenDaysConfig.GetValues()) InSevenDayDic.TryAdd(row.RewardID, new(row));
        ResetRewards();
    }

    public override void UnInit() => FuncOpen.Instance.OnFuncStateChangeEvent -= OnFuncStateChange;

    public void OnBeforePlayerDataInitialize()
    {
        IsMainGo = false;
        ResetRewards();
    }

    void ResetRewards() { for (int day = 1; day <= DayCount; day++) RewardForDic[day] = NotReached; }

    public void OnPlayerLoginOk() => IsMainGo = redPointStre1.state != RedPointState.None;

    /// <summary>Hides the card after the player has closed it or claimed all rewards.</summary>
    internal void DismissRedPoint()
    {
        IsMainGo = false;
        Signals.RaiseEach(AwardMessageUpdate);
    }

    /// <param name="awardInfo">A bit for each reward that was claimed.</param>
    public void GetAwardMessage(int dayCnt, int awardInfo)
    {
        DayCnt = dayCnt;
        for (int day = 1; day <= DayCount; day++)
            RewardForDic[day] = (awardInfo >> day - 1 & 1) == 1 ? Received : day <= Math.Max(1, dayCnt) ? Ready : NotReached;
        InSevenRedPoint();
        Signals.RaiseEach(AwardMessageUpdate);
    }

    public void ReceiveAward(int Index) => GameNetSystem.Instance.SendInfo(new CAA01_tagCMGetTotalLoginDayAward { Index = (byte)Index });

    void OnFuncStateChange(int id) { if (id == Function) InSevenRedPoint(); }

    void InSevenRedPoint()
    {
        bool canClaim = FuncOpen.Instance.IsFuncOpen(Function) && RewardForDic.ContainsValue(Ready);
        redPointStre1.state = canClaim ? RedPointState.GetReward : RedPointState.None;
    }
}

/// <summary>The reward of one login day.</summary>
public class InSevenDayClass
{
    public readonly int RewardID, Money;
    public readonly string Icon;
    public readonly ImpactRankModel.RankAwardItem RankAwardItem;

    public InSevenDayClass(InSevenDaysConfig row) =>
        (RewardID, Money, Icon, RankAwardItem) = (row.RewardID, row.Money, row.ICON, new ImpactRankModel.RankAwardItem(row.RewardByJob));
}
