using System.Collections;
using Vexal.UI;

// Whoever has bought something for the first time may collect a gift on three days.
public partial class VipModel
{
    const int Days = 3, AllTaken = 7, FirstGiftsDot = 210000;
    const float AfterMain = 0.5f;

    /// <summary>By day, then by job.</summary>
    readonly Dictionary<int, Dictionary<int, List<Item>>> m_FirstChargeItemDict = [];
    readonly Dictionary<int, List<Item>> m_FirstChargeCommonItemDict = [];
    /// <summary>By day and job, what the window shows: a weapon, a mount, a pet.</summary>
    public readonly Dictionary<int, Dictionary<int, int>> m_FirstCharge3D = [];
    readonly Redpoint firstRechargeRedpoint = new(FirstGiftsDot);

    int m_FirstChargeRewardGet;
    /// <summary>The first purchase was on the day of the server before this one; 0 when there was none.</summary>
    public int FirstGoldServerDay { get; private set; }
    /// <summary>The window is to open by itself.</summary>
    public bool firstRechargeOpen { get; set; }
    /// <summary>The hero had bought something before he came.</summary>
    public bool beforeRecharge { get; set; }
    [Tunable("FirstGoldMobs")] public Dictionary<int, int> firstRechargeWeapon { get; set; } = [];

    public event Action? firstChargeRewardEvent;

    /// <summary>A bit for each day whose gift is taken.</summary>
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

    void ReadFirstGifts()
    {
        foreach (var row in FirstGoldConfig.GetValues())
        {
            m_FirstChargeItemDict[row.Day] = row.ThingsByJob;
            m_FirstChargeCommonItemDict[row.Day] = row.CommonThings;
            if (RecordReading.TryParse(row.Show3d) is Newtonsoft.Json.Linq.JObject shown)
                m_FirstCharge3D[row.Day] = RecordReading.Lenient<Dictionary<int, int>>(shown);
        }
    }

    void ForgetFirstGifts() => (m_FirstChargeRewardGet, FirstGoldServerDay, firstRechargeOpen) = (0, 0, false);

    /// <summary>Both are stored before anybody hears of it: a window that is open draws from them.</summary>
    public void UpdateFirstChargeReward(HAA02_tagMCFirstGoldInfo record)
    {
        FirstGoldServerDay = record.FirstGoldServerDay;
        firstChargeRewardGet = record.FirstGoldRewardState;
        UpdateRechargeRedpoint();
    }

    /// <summary>Day 0 asks for all of them.</summary>
    public bool IsFirstChargeRewardGetByDay(int day) => day == 0 ? m_FirstChargeRewardGet == AllTaken : (m_FirstChargeRewardGet >> day - 1 & 1) == 1;

    /// <summary>Some of them can still be had: they are on offer, or a purchase has earned them.</summary>
    public bool HasFirstGifts => !IsFirstChargeRewardGetByDay(0)
        && (FirstGoldServerDay != 0 || Hero.coinPointTotal == 0 && FirstTimeRechargeModel.Instance.IsShowTime());

    public bool CanGetFirstChargeRewardByDay(int day) =>
        FirstGoldServerDay != 0 && TimeUtility.OpenDay >= FirstGoldServerDay + day - 2 && !IsFirstChargeRewardGetByDay(day);

    /// <summary>The first day whose gift waits; 0 for none.</summary>
    public int GetFirstChargeRewardIndex() => Enumerable.Range(1, Days).FirstOrDefault(CanGetFirstChargeRewardByDay);

    public bool TryGetFirstReward(int day, int job, out List<Item> items)
    {
        items = [.. m_FirstChargeItemDict.GetValueOrDefault(day)?.GetValueOrDefault(job) ?? []];
        items.AddRange(m_FirstChargeCommonItemDict.GetValueOrDefault(day) ?? []);
        return true;
    }

    public void AreadyGetFirstRecharge() { if (IsFirstChargeRewardGetByDay(0)) SysNotifyMgr.Instance.ShowTip("FirstPayAlreadyGet"); }

    void UpdateFirstRechargeRedpoint()
    {
        bool offered = HasFirstGifts && Hero.LV >= GeneralDefine.rechargeRedpointMinLv && Hero.LV <= GeneralDefine.rechargeRedpointLv;
        firstRechargeRedpoint.state = Hero.coinPointTotal != 0
            ? GetFirstChargeRewardIndex() != 0 ? RedPointState.Simple : RedPointState.None
            : offered ? RedPointState.Quantity : RedPointState.None;
    }

    void OnRechargeTotal()
    {
        m_ChargeReset = true;
        if (serverInited && Hero.coinPointTotal != 0 && !beforeRecharge) firstRechargeOpen = true;
        UpdateFirstRechargeRedpoint();
        UpdateRechargeRedpoint();
    }

    void OnWindowOpened(Window window)
    {
        if (window is MainInterfaceWin && (!IsFirstChargeRewardGetByDay(1) || popExperienceWindow)) VexalGame.Instance.StartRoutine(ShowWhatWaits());
    }

    void OnWindowClosed(Window window)
    {
        if (window.Name == "TreasureNewGotWin" && !IsFirstChargeRewardGetByDay(1) && Hero.coinPointTotal != 0)
            VexalGame.Instance.StartRoutine(ShowWhatWaits());
    }

    IEnumerator ShowWhatWaits()
    {
        yield return Waits.Seconds(AfterMain);
        if (!IsFirstChargeRewardGetByDay(1)) CheckOpenFirstRechargeWin();
        if (popExperienceWindow) CheckAutoPopExperienceWin();
    }

    /// <summary>Once after the first purchase the gifts show themselves, unless something else is going on.</summary>
    void CheckOpenFirstRechargeWin()
    {
        var windows = WindowCenter.Instance;
        if (!firstRechargeOpen || windows.IsOpen("TreasureNewGotWin")) return;
        firstRechargeOpen = false;
        if (NewBieCenter.Instance.inGuiding || !windows.IsOpen<MainInterfaceWin>() || waitingJump || Hero.coinPointTotal == 0
            || windows.ExistAnyFullScreenOrMaskWin()) return;
        windows.Close<MainInterfaceWin>();
        windows.Open("FirstRechargeWin", forceSync: true);
    }
}
