using Vexal.UI;

// Rewards for the first purchase. They can be claimed on three days.
public partial class VipModel
{
    const int RewardDays = 3, AllClaimedBits = 7, FirstRechargeRedpointId = 210000;

    /// <summary>By day, then by job.</summary>
    readonly Dictionary<int, Dictionary<int, List<Item>>> m_FirstChargeItemDict = [];
    readonly Dictionary<int, List<Item>> m_FirstChargeCommonItemDict = [];
    /// <summary>By day, then by job: the model that the window shows, i.e. a weapon, a mount or a pet.</summary>
    public readonly Dictionary<int, Dictionary<int, int>> m_FirstCharge3D = [];
    readonly Redpoint firstRechargeRedpoint = new(FirstRechargeRedpointId);

    int m_FirstChargeRewardGet;
    /// <summary>Day of the first purchase, counted from the server's opening day as 1; 0 if there was none.</summary>
    public int FirstGoldServerDay { get; private set; }
    /// <summary>True if the rewards window should open by itself.</summary>
    public bool firstRechargeOpen { get; set; }
    /// <summary>True if the hero had already bought something when he logged in.</summary>
    public bool beforeRecharge { get; set; }
    [Tunable("FirstGoldMobs")] public Dictionary<int, int> firstRechargeWeapon { get; set; } = [];

    public event Action? firstChargeRewardEvent;

    /// <summary>One bit for each day whose reward has been claimed.</summary>
    public int firstChargeRewardGet
    {
        get => m_FirstChargeRewardGet;
        set
        {
            m_FirstChargeRewardGet = value;
            UpdateFirstRechargeRedpoint();
            Signals.RaiseEach(firstChargeRewardEvent);
        }
    }

    void LoadFirstRewards()
    {
        foreach (var row in FirstGoldConfig.GetValues())
        {
            m_FirstChargeItemDict[row.Day] = row.ItemsByJob;
            m_FirstChargeCommonItemDict[row.Day] = row.CommonItems;
            if (RecordReading.TryParse(row.Show3d) is Newtonsoft.Json.Linq.JObject shown)
                m_FirstCharge3D[row.Day] = RecordReading.ReadLenient<Dictionary<int, int>>(shown);
        }
    }

    void ResetFirstRewards() => (m_FirstChargeRewardGet, FirstGoldServerDay, firstRechargeOpen) = (0, 0, false);

    /// <summary>Stores the day before it sets the claimed bits, because setting them raises the update event.</summary>
    public void UpdateFirstChargeReward(HAA02_tagMCFirstGoldInfo record)
    {
        FirstGoldServerDay = record.FirstGoldServerDay;
        firstChargeRewardGet = record.FirstGoldRewardState;
        UpdateRechargeRedpoint();
    }

    /// <summary>Day 0 means all days.</summary>
    public bool IsFirstChargeRewardGetByDay(int day) =>
        day == 0 ? m_FirstChargeRewardGet == AllClaimedBits : (m_FirstChargeRewardGet >> day - 1 & 1) == 1;

    /// <summary>True if rewards are left: the hero has earned them with a purchase, or the offer still runs.</summary>
    public bool HasFirstRewards => !IsFirstChargeRewardGetByDay(0)
        && (FirstGoldServerDay != 0 || Hero.coinPointTotal == 0 && FirstTimeRechargeModel.Instance.IsShowTime());

    public bool CanGetFirstChargeRewardByDay(int day) =>
        FirstGoldServerDay != 0 && TimeUtility.OpenDay >= FirstGoldServerDay + day - 2 && !IsFirstChargeRewardGetByDay(day);

    /// <summary>The first day whose reward can be claimed; 0 for none.</summary>
    public int GetFirstChargeRewardIndex() => Enumerable.Range(1, RewardDays).FirstOrDefault(CanGetFirstChargeRewardByDay);

    public bool TryGetFirstReward(int day, int job, out List<Item> items)
    {
        items = [.. m_FirstChargeItemDict.GetValueOrDefault(day)?.GetValueOrDefault(job) ?? []];
        items.AddRange(m_FirstChargeCommonItemDict.GetValueOrDefault(day) ?? []);
        return true;
    }

    public void AreadyGetFirstRecharge() { if (IsFirstChargeRewardGetByDay(0)) SysNotifyMgr.Instance.ShowTip("FirstPayAlreadyGet"); }

    void UpdateFirstRechargeRedpoint()
    {
        bool offered = HasFirstRewards && Hero.LV >= GeneralDefine.rechargeRedpointMinLv && Hero.LV <= GeneralDefine.rechargeRedpointLv;
        firstRechargeRedpoint.state = Hero.coinPointTotal != 0
            ? GetFirstChargeRewardIndex() != 0 ? RedPointState.Simple : RedPointState.None
            : offered ? RedPointState.Quantity : RedPointState.None;
    }

    void OnRechargeTotalChanged()
    {
        m_ChargeReset = true;
        if (serverInited && Hero.coinPointTotal != 0 && !beforeRecharge) firstRechargeOpen = true;
        UpdateFirstRechargeRedpoint();
        UpdateRechargeRedpoint();
    }

    /// <summary>
    /// Opens the rewards window once after the first purchase, when the player has nothing else to do. A purchase after the end of the offer has no
    /// rewards. Called once a second.
    /// </summary>
    void CheckOpenFirstRechargeWin()
    {
        if (!firstRechargeOpen || waitingJump || PlayerActivity.IsBusy) return;
        firstRechargeOpen = false;
        if (Hero.coinPointTotal == 0 || IsFirstChargeRewardGetByDay(1) || !HasFirstRewards) return;
        WindowCenter.Instance.Close<MainInterfaceWin>();
        WindowCenter.Instance.Announce("FirstRechargeWin");
    }
}
