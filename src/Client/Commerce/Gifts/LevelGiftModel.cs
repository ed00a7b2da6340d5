namespace Vexal.UI;

/// <summary>Rewards for reaching a level. VIP players can claim an extra item for each level.</summary>
public class LevelGiftModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public enum RewardState { LevelTooLow, Ready, NeedsVip, Taken }

    public readonly Redpoint redpoint = new(201, 20107);
    int giftGetRecord, vipGiftGetRecord;

    public event Action? OnGetGiftUpdateEvent;

    /// <summary>Ordered like the bits in the server's record.</summary>
    internal static List<LVAawrdConfig> Gifts => LVAawrdConfig.GetValues();
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    public override void Init() => PlayerDatas.Instance.playerDataRefreshEvent += PlayerDataRefreshInfoEvent;
    public override void UnInit() => PlayerDatas.Instance.playerDataRefreshEvent -= PlayerDataRefreshInfoEvent;

    public void OnBeforePlayerDataInitialize() => giftGetRecord = vipGiftGetRecord = 0;
    public void OnPlayerLoginOk() => UpdateRedpoint();

    void PlayerDataRefreshInfoEvent(PlayerDataType type) { if (type is PlayerDataType.VIPLv or PlayerDataType.LV) UpdateRedpoint(); }

    public void UpdateGetGift(HA30B_tagMCPlayerLVAwardGetRecord record)
    {
        (giftGetRecord, vipGiftGetRecord) = ((int)record.LVAwardGetRecord, (int)record.VIPAwardRecord);
        UpdateRedpoint();
        Signals.RaiseEach(OnGetGiftUpdateEvent);
    }

    public bool IsGet(int rewardId) => IsTaken(rewardId, giftGetRecord);
    public bool IsVipGet(int rewardId) => IsTaken(rewardId, vipGiftGetRecord);

    /// <summary>A reward that is missing from the table counts as claimed.</summary>
    static bool IsTaken(int rewardId, int record) =>
        Gifts.FindIndex(row => row.RewardID == rewardId) is var index && (index < 0 || (record >> index & 1) == 1);

    internal RewardState GetRewardState(LVAawrdConfig row) =>
        !IsGet(row.RewardID) ? Hero.LV < row.LV ? RewardState.LevelTooLow : RewardState.Ready
        : IsVipGet(row.RewardID) ? RewardState.Taken
        : Hero.VIPLv < row.VIPLimit ? RewardState.NeedsVip : RewardState.Ready;

    void UpdateRedpoint() => redpoint.state =
        Gifts.Exists(row => GetRewardState(row) == RewardState.Ready) ? RedPointState.GetReward : RedPointState.None;

    /// <summary>Index of the first reward that can be claimed; otherwise the first that hasn't been claimed.</summary>
    public int GetFirstIndex()
    {
        int ready = Gifts.FindIndex(row => GetRewardState(row) == RewardState.Ready);
        return ready >= 0 ? ready : Math.Max(0, Gifts.FindIndex(row => !IsGet(row.RewardID)));
    }
}
