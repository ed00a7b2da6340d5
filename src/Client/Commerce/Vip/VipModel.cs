using System.Collections;
using Vexal.UI;

/// <summary>
/// The hero's VIP level and everything that is bought with real money. The server sends the data; this model calculates what the hero gets for
/// it.
/// </summary>
public partial class VipModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const float DelayBeforeJump = 1;

    /// <summary>Tabs of the VIP window.</summary>
    public enum VipWinType { Pay, Vip, AddUp }

    /// <summary>By VIP level, the total points that it requires.</summary>
    [Tunable("VIPLV")] Dictionary<int, int> vipExpDic { get; set; } = [];
    [Tunable("VIPLV", 2)] public int vipExpDay { get; private set; }
    [Tunable("VIPLimit")] public int vipDayLimit { get; private set; }
    [Tunable("PayRMB")] public int vipExpMoney { get; private set; }

    int m_VipExp;
    /// <summary>VIP level before the last change.</summary>
    int beforeVipLv;
    bool serverInited, waitingJump;

    public event Action? OnVipExpEvent, OnVipOpenPayWinEvent;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    /// <summary>The highest VIP level.</summary>
    public int vipMaxLv => vipExpDic.Count;
    /// <summary>Points since the current VIP level was reached.</summary>
    public int vipExp => Math.Max(0, m_VipExp - GetVipPreExp(Hero.VIPLv));
    public int vipTotalExp => m_VipExp;

    /// <summary>VIP level that the window selects when it opens; 0 for the default.</summary>
    public int gotoVipLv { get; set; }
    public int presentSelectVip { get; set; } = 1;
    public VipWinType vipWinType { get; private set; } = VipWinType.Vip;

    public override void Init()
    {
        TunableReader.Fill(this);
        LoadGifts();
        LoadOrders();
        LoadFirstRewards();
        PlayerDatas.Instance.playerDataRefreshEvent += OnDataRefresh;
        SDKUtility.Instance.onHalvoPayCancel += OnChargeFail;
        SDKUtility.Instance.onHalvoPayFail += OnChargeFail;
        SDKUtility.Instance.onHalvoPayOk += OnChargeComplete;
        TimeUtility.OnServerOpenDayRefresh += OnOpenDay;
        GlobalTimeEvent.Instance.secondEvent += CheckAutoPopExperienceWin;
        GlobalTimeEvent.Instance.secondEvent += CheckOpenFirstRechargeWin;
        Packs.refreshItemCountEvent += OnItemCountChanged;
        TimeMgr.Instance.OnDayEvent += RemindOfGift;
        StageLoad.Instance.onStageLoadFinish += OnStageLoaded;
    }

    public override void UnInit()
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= OnDataRefresh;
        SDKUtility.Instance.onHalvoPayCancel -= OnChargeFail;
        SDKUtility.Instance.onHalvoPayFail -= OnChargeFail;
        SDKUtility.Instance.onHalvoPayOk -= OnChargeComplete;
        TimeUtility.OnServerOpenDayRefresh -= OnOpenDay;
        GlobalTimeEvent.Instance.secondEvent -= CheckAutoPopExperienceWin;
        GlobalTimeEvent.Instance.secondEvent -= CheckOpenFirstRechargeWin;
        Packs.refreshItemCountEvent -= OnItemCountChanged;
        TimeMgr.Instance.OnDayEvent -= RemindOfGift;
        StageLoad.Instance.onStageLoadFinish -= OnStageLoaded;
    }

    /// <summary>The player may have switched to another hero, and the server doesn't send zeros.</summary>
    public void OnBeforePlayerDataInitialize()
    {
        (m_VipExp, serverInited, waitingJump) = (0, false, false);
        ResetCard();
        ResetGifts();
        ResetOrders();
        ResetFirstRewards();
    }

    public void OnPlayerLoginOk()
    {
        UpdateFirstRechargeRedpoint();
        UpdateRechargeRedpoint();
        serverInited = true;
        beforeRecharge = Hero.coinPointTotal != 0;
        beforeVipLv = Hero.VIPLv;
        RemindOfGift();
        CheckUseVipExperienceCard();
    }

    void OnDataRefresh(PlayerDataType type)
    {
        switch (type)
        {
            case PlayerDataType.Gold: UpdateGiftRedpoint(); break;
            case PlayerDataType.VIPLv: OnVipLevelChanged(); break;
            case PlayerDataType.LV: UpdateFirstRechargeRedpoint(); break;
            case PlayerDataType.ChangeCoinPointTotal: OnRechargeTotalChanged(); break;
        }
    }

    void OnOpenDay()
    {
        UpdateFirstRechargeRedpoint();
        UpdateRechargeRedpoint();
    }

    public void UpdateVipExp(uint exp)
    {
        m_VipExp = (int)exp;
        Signals.RaiseEach(OnVipExpEvent);
    }

    /// <summary>Total points at which a VIP level begins.</summary>
    public int GetVipPreExp(int level) => vipExpDic.GetValueOrDefault(level);

    /// <summary>Points between a VIP level and the next one; 0 for the highest.</summary>
    public int GetVipLevelUpExp(int level) => vipExpDic.TryGetValue(level + 1, out int next) ? next - GetVipPreExp(level) : 0;

    public bool IsVipActive() => Hero.VIPLv != 0;

    /// <summary>After a VIP level-up, opens the page of the new level.</summary>
    void OnVipLevelChanged()
    {
        if (serverInited && Hero.VIPLv > beforeVipLv && !waitingJump && !IsBusy)
        {
            waitingJump = true;
            VexalGame.Instance.StartRoutine(OpenVipPageLater());
        }
        beforeVipLv = Hero.VIPLv;
        UpdateGiftRedpoint();
    }

    static bool IsBusy => NewBieCenter.Instance.inGuiding || PlayerDeadModel.Instance.playerIsDie;
    static bool IsInGame => StageLoad.Instance.stageType == Stage.E_StageType.Dungeon;

    IEnumerator OpenVipPageLater()
    {
        yield return Waits.Seconds(DelayBeforeJump);
        waitingJump = false;
        var windows = WindowCenter.Instance;
        if (IsBusy || !IsInGame || windows.IsOpen("LoadingWin")) yield break;
        if (!windows.IsOpen("VipRechargeWin"))
        {
            WindowJumpMgr.Instance.ClearJumpData();
            windows.CloseAll(WindowCenter.CloseAllIgnoreType.BaseAndCustom);
        }
        gotoVipLv = Hero.VIPLv;
        OpenVipPayUI(VipWinType.Vip);
    }

    public static void OpenVipPayUI(VipWinType type)
    {
        var vip = VipModel.Instance;
        vip.vipWinType = type;
        if (WindowCenter.Instance.IsOpen("VipRechargeWin")) Signals.RaiseEach(vip.OnVipOpenPayWinEvent);
        else MainScreenButton.OpenWindow("VipRechargeWin", (int)type);
    }
}
