using System.Collections;
using Vexal.UI;

/// <summary>
/// The hero's standing as a guest of honour, and the one door through which things are bought for money. What he is and has comes
/// from the server; this model answers what that gives him.
/// </summary>
public partial class VipModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const float BeforeJump = 1;

    /// <summary>Tabs of the window.</summary>
    public enum VipWinType { Pay, Vip, AddUp }

    /// <summary>The points in all that each rank takes.</summary>
    [Tunable("VIPLV")] Dictionary<int, int> vipExpDic { get; set; } = [];
    [Tunable("VIPLV", 2)] public int vipExpDay { get; private set; }
    [Tunable("VIPLimit")] public int vipDayLimit { get; private set; }
    [Tunable("PayRMB")] public int vipExpMoney { get; private set; }

    int m_VipExp;
    /// <summary>The rank that he had when it was last looked at.</summary>
    int beforeVipLv;
    bool serverInited, waitingJump;

    public event Action? OnVipExpEvent, OnVipOpenPayWinEvent;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    /// <summary>The highest rank there is.</summary>
    public int vipMaxLv => vipExpDic.Count;
    /// <summary>Points gathered within the rank.</summary>
    public int vipExp => Math.Max(0, m_VipExp - GetVipPreExp(Hero.VIPLv));
    public int vipTotalExp => m_VipExp;

    /// <summary>The rank that the window shows next; 0 for the one that it likes.</summary>
    public int gotoVipLv { get; set; }
    public int presentSelectVip { get; set; } = 1;
    public VipWinType vipWinType { get; private set; } = VipWinType.Vip;

    public override void Init()
    {
        TunableReader.Fill(this);
        ReadGifts();
        ReadOrders();
        ReadFirstGifts();
        PlayerDatas.Instance.playerDataRefreshEvent += OnDataRefresh;
        SDKUtility.Instance.onHalvoPayCancel += OnChargeFail;
        SDKUtility.Instance.onHalvoPayFail += OnChargeFail;
        SDKUtility.Instance.onHalvoPayOk += OnChargeComplete;
        WindowCenter.Instance.windowAfterOpenEvent += OnWindowOpened;
        WindowCenter.Instance.windowAfterCloseEvent += OnWindowClosed;
        TimeUtility.OnServerOpenDayRefresh += OnOpenDay;
        NewBieCenter.Instance.guideCompletedEvent += OnGuideCompleted;
        Packs.refreshItemCountEvent += OnItemCount;
        StageLoad.Instance.onStageLoadFinish += OnStageLoaded;
    }

    public override void UnInit()
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= OnDataRefresh;
        SDKUtility.Instance.onHalvoPayCancel -= OnChargeFail;
        SDKUtility.Instance.onHalvoPayFail -= OnChargeFail;
        SDKUtility.Instance.onHalvoPayOk -= OnChargeComplete;
        WindowCenter.Instance.windowAfterOpenEvent -= OnWindowOpened;
        WindowCenter.Instance.windowAfterCloseEvent -= OnWindowClosed;
        TimeUtility.OnServerOpenDayRefresh -= OnOpenDay;
        NewBieCenter.Instance.guideCompletedEvent -= OnGuideCompleted;
        Packs.refreshItemCountEvent -= OnItemCount;
        StageLoad.Instance.onStageLoadFinish -= OnStageLoaded;
    }

    /// <summary>Another hero may come, and the server tells only what he has.</summary>
    public void OnBeforePlayerDataInitialize()
    {
        (m_VipExp, serverInited, waitingJump) = (0, false, false);
        ForgetCard();
        ForgetGifts();
        ForgetOrders();
        ForgetFirstGifts();
    }

    public void OnPlayerLoginOk()
    {
        UpdateFirstRechargeRedpoint();
        UpdateRechargeRedpoint();
        serverInited = true;
        beforeRecharge = Hero.coinPointTotal != 0;
        beforeVipLv = Hero.VIPLv;
        if (!DayRemind.Instance.GetDayRemind(DayRemind.VIP_GIFT_REDPOINT)) ResetGiftRedpoint = true;
        UpdateGiftRedpoint();
        CheckUseVipExperienceCard();
    }

    void OnDataRefresh(PlayerDataType type)
    {
        switch (type)
        {
            case PlayerDataType.Gold: UpdateGiftRedpoint(); break;
            case PlayerDataType.VIPLv: OnRankChange(); break;
            case PlayerDataType.ChangeCoinPointTotal: OnRechargeTotal(); break;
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

    /// <summary>The points in all at which a rank begins.</summary>
    public int GetVipPreExp(int level) => vipExpDic.GetValueOrDefault(level);

    /// <summary>The points between a rank and the next; 0 at the last one.</summary>
    public int GetVipLevelUpExp(int level) => vipExpDic.TryGetValue(level + 1, out int next) ? next - GetVipPreExp(level) : 0;

    public bool IsVipActive() => Hero.VIPLv != 0;

    /// <summary>Whoever has risen sees what he has got, when nothing else is going on.</summary>
    void OnRankChange()
    {
        if (serverInited && Hero.VIPLv > beforeVipLv && !waitingJump && !IsBusy)
        {
            waitingJump = true;
            VexalGame.Instance.StartRoutine(ShowRank());
        }
        beforeVipLv = Hero.VIPLv;
        UpdateGiftRedpoint();
    }

    const double JustPaid = 60;

    static bool IsBusy => NewBieCenter.Instance.inGuiding || PlayerDeadModel.Instance.playerIsDie;
    static bool IsInGame => StageLoad.Instance.stageType == Stage.E_StageType.Dungeon;

    IEnumerator ShowRank()
    {
        yield return Waits.Seconds(BeforeJump);
        waitingJump = false;
        var windows = WindowCenter.Instance;
        if (IsBusy || !IsInGame || windows.IsOpen("LoadingWin")) yield break;
        if (!windows.IsOpen("VipRechargeWin"))
        {
            // Whoever has not just paid for it reads or talks on; the gift's red point tells him.
            if (Clocks.Real - beforeCTGTime > JustPaid && (windows.ExistAnyFullScreenOrMaskWin() || !TaskModel.IsOPenAutoResolve())) yield break;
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
        else HudDoor.Lead("VipRechargeWin", (int)type);
    }
}
