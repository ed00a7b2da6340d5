namespace Vexal.UI;

/// <summary>Rewards for the total of the hero's purchases. The server stores which ones he has claimed.</summary>
public class AddUpRechargeModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public enum State { NotYet = -1, Ready, Taken }

    const byte ClaimRewardType = 28;
    const int RedpointId = 333, RecordBits = 32, Hundredths = 100;

    /// <summary>By reward id, then by job.</summary>
    readonly Dictionary<int, Dictionary<int, List<Item>>> m_AddUpItems = [];
    readonly Redpoint redpoint = new(RedpointId);

    public event Action? onRewardRecordUpdate;

    /// <summary>One bit for each claimed reward.</summary>
    public uint rewardRecord { get; private set; }

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    public static IEnumerable<AddUpRechargeConfig> VisibleRewards => AddUpRechargeConfig.GetValues().Where(static row => row.VIPLimit <= Hero.VIPLv);

    public override void Init()
    {
        foreach (var row in AddUpRechargeConfig.GetValues())
        {
            m_AddUpItems[row.RewardID] = row.RewardByJob;
            if (row.RewardID is < 0 or >= RecordBits) LogBook.Error("Gift {0} for purchases has no mark at the server", row.RewardID);
        }
        PlayerDatas.Instance.playerDataRefreshEvent += OnDataRefresh;
    }

    public override void UnInit() => PlayerDatas.Instance.playerDataRefreshEvent -= OnDataRefresh;

    public void OnBeforePlayerDataInitialize() => rewardRecord = 0;
    public void OnPlayerLoginOk() => UpdateRedpoint();

    void OnDataRefresh(PlayerDataType type) { if (type is PlayerDataType.ChangeCoinPointTotal or PlayerDataType.VIPLv) UpdateRedpoint(); }

    public void ReceivePackage(HA328_tagMCHistoryReChargeAwardRecord record)
    {
        rewardRecord = record.AwardGetRecord;
        Signals.RaiseEach(onRewardRecordUpdate);
        UpdateRedpoint();
    }

    /// <summary>Required total in hundredths, like the hero's total. Prices in the table can have a fraction.</summary>
    static long GetRequiredTotal(AddUpRechargeConfig row) => (long)Math.Round(row.Recharge * (double)Hundredths);

    public State GetAddUpRechargeState(int id) => AddUpRechargeConfig.Get(id) switch
    {
        null or { RewardID: < 0 or >= RecordBits } => State.NotYet,
        _ when (rewardRecord >> id & 1) == 1 => State.Taken,
        var row when Hero.VIPLv < row.VIPLimit || Hero.coinPointTotal < GetRequiredTotal(row) => State.NotYet,
        _ => State.Ready,
    };

    /// <summary>How much is missing, in whole currency units.</summary>
    public double GetMissingAmount(AddUpRechargeConfig row) => Math.Max(0, GetRequiredTotal(row) - Hero.coinPointTotal) / (double)Hundredths;

    public bool SatisfyAnyVipLevel() => VisibleRewards.Any();
    public bool IsCompleteAll() =>
        SatisfyAnyVipLevel() && AddUpRechargeConfig.GetValues().All(row => GetAddUpRechargeState(row.RewardID) == State.Taken);

    public bool TryGetItems(int id, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out List<Item>? items)
    {
        items = null;
        return m_AddUpItems.TryGetValue(id, out var jobs) && jobs.TryGetValue(Hero.Job, out items);
    }

    public static void SendGetReward(int id) =>
        GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward { RewardType = ClaimRewardType, DataEx = (uint)id });

    public void UpdateRedpoint() =>
        redpoint.state = AddUpRechargeConfig.GetValues().Any(row => GetAddUpRechargeState(row.RewardID) == State.Ready)
            ? RedPointState.Simple
            : RedPointState.None;
}
