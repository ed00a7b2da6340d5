namespace Vexal.UI;

/// <summary>
/// A limited-time event with four parts: a free gift, fireworks, party tasks, and a ranking of the players with the most fireworks.
/// The rewards depend on the server's world level when the event began.
/// </summary>
/// <param name="root">Key of its red point; the keys of its pages derive from it.</param>
public abstract class CeremonyModel(Operation kind, int root, RankType ranking, GotServerRewardType giftRewardType,
    GotServerRewardType partyRewardType)
    : CampaignModel(kind, CeremonyModel.GiftPage, root)
{
    const int GiftPage = 1, PartyPage = 3, RedPointKeyFactor = 100;

    public enum ReceiveState { NoReach, Reach, Already }

    public readonly Redpoint fairyCeremonyRedp = new(root);
    readonly Redpoint receiveBtnRedp = new(root * RedPointKeyFactor + GiftPage, (root * RedPointKeyFactor + GiftPage) * RedPointKeyFactor + 1);
    public readonly Redpoint peopleRedp = new(root, root * RedPointKeyFactor + PartyPage);
    public Redpoint rechargeRedp => redpoint;

    readonly Dictionary<int, int> peopleTaskRecordDict = [];
    CeremonyRules? rules;
    uint claimedAwards;

    /// <summary>The server's world level when the ceremony began; it selects the rewards.</summary>
    public int worldLv { get; private set; }
    public ReceiveState receiveState { get; private set; }
    /// <summary>The hero's party points.</summary>
    public int sumHiPoint { get; private set; }
    public RankType Ranking => ranking;

    /// <summary>Raised when the state of the gift or the fireworks changes.</summary>
    public event Action? RefreshRechargeStateAct;
    /// <summary>Raised when a party reward is claimed.</summary>
    public event Action? RefreshHiAwardStateAct;
    /// <summary>Raised with the id of a party task that has progressed.</summary>
    public event Action<int>? RefreshHiPointAct;

    protected abstract CeremonyRules CreateRules();
    public CeremonyRules Rules => rules ??= CreateRules();
    static int Job => PlayerDatas.Instance.baseData.Job;

    protected override bool HasTab => false;

    public override void OnBeforePlayerDataInitialize()
    {
        worldLv = 0;
        sumHiPoint = 0;
        claimedAwards = 0;
        receiveState = ReceiveState.NoReach;
        peopleTaskRecordDict.Clear();
    }

    /// <summary>All red points go off when the ceremony is over or another hero logs in.</summary>
    public override void UpdateRedpoint()
    {
        receiveBtnRedp.IsOn = IsOpen && receiveState == ReceiveState.Reach;
        peopleRedp.IsOn = IsOpen && GetPeoplePartAwardlist().Exists(IsReady);
    }

    /// <summary>Sets the world level before it passes the record on, because open pages redraw themselves as soon as the dates change.</summary>
    protected void ReadDates<T>(T info, Action<T> updateCampaign) where T : CeremonyInfo
    {
        worldLv = info.WorldLV;
        updateCampaign(info);
        UpdateRedpoint();
    }

    protected void ReadGiftState(byte state)
    {
        if (state <= (byte)ReceiveState.Already) receiveState = (ReceiveState)state;
        UpdateRedpoint();
        Signals.RaiseEach(RefreshRechargeStateAct);
    }

    protected void ReadPartyInfo(AllPeoplePartyInfo info)
    {
        bool haveAwardsChanged = claimedAwards != info.AwardRecord;
        (sumHiPoint, claimedAwards) = ((int)info.CurPoint, info.AwardRecord);
        foreach (var partyCount in info.BuyCountList ?? [])
        {
            peopleTaskRecordDict[(int)partyCount.ActID] = partyCount.CurTimes;
            Signals.RaiseEach(RefreshHiPointAct, (int)partyCount.ActID);
        }
        UpdateRedpoint();
        if (haveAwardsChanged) Signals.RaiseEach(RefreshHiAwardStateAct);
    }

    public List<Item> GetRechargeAwardByLv() => Rules.GetGift(worldLv);
    public IReadOnlyList<CeremonyRules.Firework> Fireworks => Rules.GetFireworks(worldLv);
    /// <summary>Items that a firework can bring for the hero's job.</summary>
    public static List<Item> GetFireworkItems(CeremonyRules.Firework firework) => firework.Gifts.GetValueOrDefault(Job) ?? [];

    /// <summary>Party tasks that the hero has unlocked; finished ones come last.</summary>
    public List<CeremonyTask> GetPeoplePartTasklist() =>
        [.. Rules.allPeoples.Where(static task => task.Function == 0 || FuncOpen.Instance.IsFuncOpen(task.Function)).OrderBy(PeopleTaskComplete)];
    public int GetPeopleTaskTimesById(int actId) => peopleTaskRecordDict.GetValueOrDefault(actId);
    public bool PeopleTaskComplete(CeremonyTask task) => GetPeopleTaskTimesById(task.ID) >= task.TotalTimes;

    public List<CeremonyAward> GetPeoplePartAwardlist() => Rules.GetPartyAwards(worldLv);
    public static List<Item> GetAwardItems(CeremonyAward award) => CeremonyRules.GetItemsForJob(award.Award, Job);
    public bool GetPeopleAwardRecordByIndex(int index) => (claimedAwards >> index & 1) == 1;
    public bool IsReady(CeremonyAward award) => !GetPeopleAwardRecordByIndex(award.Index) && sumHiPoint >= award.NeedPoint;

    public List<Item> GetRankAwardByLv(int rank) => Rules.GetRankAward(worldLv, rank, Job);

    /// <summary>Claims the free gift if the bag has enough room.</summary>
    public void ClaimGift()
    {
        if (!CheckIsOpenWithTip()) return;
        if (receiveState == ReceiveState.NoReach) SysNotifyMgr.Instance.ShowTip("FairylandCermonyRecharge1");
        else if (receiveState == ReceiveState.Already) SysNotifyMgr.Instance.ShowTip("FairylandCermonyRecharge2");
        else if (HasBagRoom(GetRechargeAwardByLv())) SendClaim(giftRewardType, 0);
    }

    public void ClaimPartyAward(CeremonyAward award)
    {
        if (CheckIsOpenWithTip() && HasBagRoom(GetAwardItems(award))) SendClaim(partyRewardType, award.Index);
    }

    internal static bool HasBagRoom(List<Item> items)
    {
        bool hasRoom = PackModel.Instance.GetEmptyGridCount(PackType.Item) >= items.Count;
        if (!hasRoom) SysNotifyMgr.Instance.ShowTip("BagFull");
        return hasRoom;
    }

    static void SendClaim(GotServerRewardType rewardType, int index) => GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward
    {
        RewardType = (byte)rewardType, DataEx = (uint)index, DataExStr = "",
    });
}

/// <summary>The Fairyland Ceremony.</summary>
public class FairylandCeremonyModel() : CeremonyModel(Operation.FairyCeremony, 212, RankType.Def_BT_FCCostGold,
    GotServerRewardType.Def_RewardType_FCRecharge, GotServerRewardType.Def_RewardType_FCParty)
{
    public int ctgTotal { get; private set; }
    public int fireworksBuyCount { get; private set; }
    /// <summary>Number of fireworks that the hero has used.</summary>
    public int score { get; private set; }

    protected override CeremonyRules CreateRules() => new("Ceremony", static key => FuncConfigConfig.Get(key),
        AllPeoplePartyConfig.GetValues().Select(static row => row.AsTask), AllPeoplePartyAwardConfig.GetValues().Select(static row => row.AsAward),
        UniquenessArriveConfig.GetValues().Select(static row => row.AsRankReward));

    public void GetServerActiveInfo(HAC09_tagGCFairyCeremonyInfo record) => ReadDates(record, Campaigns.RefreshFairyCeremonyInfo);

    public void GetServerRechargeInfo(HAA14_tagMCXJSDRecharge record)
    {
        (ctgTotal, fireworksBuyCount, score) = ((int)record.CTGTotal, record.FireworksBuyCount, (int)record.FirewordsScore);
        ReadGiftState(record.State);
    }

    public void GetServerPeopleInfo(HAA15_tagMCAllPeoplePartyInfo record) => ReadPartyInfo(record);
}

/// <summary>The New Year ceremony.</summary>
public class NewYearFairylandCeremonyModel() : CeremonyModel(Operation.NewYearFairyCeremony, 216, RankType.Def_BT_NewFCCostGold,
    GotServerRewardType.Def_RewardType_NewFairyCRecharge, GotServerRewardType.Def_RewardType_NewFairyCParty)
{
    protected override CeremonyRules CreateRules() => new("NewCeremony", static key => FuncConfigConfig.Get(key),
        NewAllPeoplePartyConfig.GetValues().Select(static row => row.AsTask),
        NewAllPeoplePartyAwardConfig.GetValues().Select(static row => row.AsAward),
        NewUniquenessArriveConfig.GetValues().Select(static row => row.AsRankReward));

    public void GetServerActiveInfo(HAC0B_tagGCNewFairyCeremonyInfo record) => ReadDates(record, Campaigns.RefreshNewYearFairyCeremonyInfo);

    public void GetServerRechargeInfo(HAA22_tagMCNewXJSDRecharge record) => ReadGiftState(record.State);
    public void GetServerPeopleInfo(HAA23_tagMCNewAllPeoplePartyInfo record) => ReadPartyInfo(record);
}
