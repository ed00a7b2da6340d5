namespace Vexal.UI;

/// <summary>Rewards for the first purchase, given over three days. The window shows a 3D model of the best reward of the selected day.</summary>
public class FirstRechargeWin : Window
{
    const int WeaponDay = 1, MountDay = 2;

    TickBox[] m_GotoChargeDetailBtns = [];
    TreeObject[] m_DayReds = [];
    TreeObject m_GetDot;
    PressButton? m_GotoChargeBtn, m_GetRewardBtn, m_CloseBtn;
    Label m_GetRewardText, m_Until, m_Desc;
    TexturePicture m_RawWeapon;
    RareItem[] m_Items = [];

    static VipModel Vip => VipModel.Instance;
    static FirstTimeRechargeModel Offer => FirstTimeRechargeModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static bool HasBought => Hero.coinPointTotal > 0;

    /// <summary>Selected day, from 1 to 3.</summary>
    public int ShowDay { get; private set; } = 1;

    protected override void AddListeners()
    {
        for (int i = 0; i < m_GotoChargeDetailBtns.Length; i++)
        {
            int day = i + 1;
            m_GotoChargeDetailBtns[i].SetListener(on => { if (on) Show(day); });
        }
        m_GotoChargeBtn.AddListener(GotoCharge);
        m_GetRewardBtn.AddListener(Claim);
        m_CloseBtn.AddListener(() =>
        {
            CloseImmediately();
            WindowCenter.Instance.Open<MainInterfaceWin>();
        });
    }

    protected override void OnPreOpen()
    {
        ShowDay = Math.Max(1, Vip.GetFirstChargeRewardIndex());
        if (Offer.IsShowTime()) Offer.IsShowOnce = true;
        Vip.firstChargeRewardEvent += ShowButtons;
        PlayerDatas.Instance.playerDataRefreshEvent += OnDataRefresh;
        GlobalTimeEvent.Instance.secondEvent += ShowTime;
    }

    protected override void OnAfterOpen()
    {
        for (int i = 0; i < m_GotoChargeDetailBtns.Length; i++) m_GotoChargeDetailBtns[i].IsOn = i == ShowDay - 1;
        Show(ShowDay);
    }

    protected override void OnPreClose()
    {
        Vip.firstChargeRewardEvent -= ShowButtons;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnDataRefresh;
        GlobalTimeEvent.Instance.secondEvent -= ShowTime;
        UI3DModelExhibition.Instance.StopShow();
    }

    void OnDataRefresh(PlayerDataType type) { if (type == PlayerDataType.ChangeCoinPointTotal) ShowButtons(); }

    void Show(int day)
    {
        ShowDay = day;
        ShowButtons();
        m_Desc.Write(Language.Get($"FirstRecharge_Day{day}"));
        Vip.TryGetFirstReward(day, Hero.Job, out var items);
        m_Items.ShowItems(items, ItemCellExtensions.IsHighQuality);
        ShowModel(Vip.m_FirstCharge3D.GetValueOrDefault(day)?.GetValueOrDefault(Hero.Job) ?? 0);
    }

    void ShowModel(int id)
    {
        if (m_RawWeapon.IfAlive() is not { } stage) return;
        var exhibition = UI3DModelExhibition.Instance;
        switch (ShowDay)
        {
            case WeaponDay: exhibition.ShowEquipment(ItemConfig.Get(id)?.ChangeOrd ?? 0, default, 1, stage); break;
            case MountDay: exhibition.ShowHourse(HorseConfig.Get(id)?.Model ?? 0, stage); break;
            default: exhibition.ShowNPC(stage, new() { npcId = id }); break;
        }
        exhibition.Dance();
    }

    void ShowButtons()
    {
        bool ready = HasBought && Vip.CanGetFirstChargeRewardByDay(ShowDay);
        m_GetRewardBtn.SetActive(HasBought);
        m_GotoChargeBtn.SetActive(!HasBought);
        m_GetRewardText.Write(ready
            ? Language.Get("Z1043")
            : Vip.IsFirstChargeRewardGetByDay(ShowDay) ? Language.Get("Z1044") : Language.Get("FirstRechargeDesc4", ShowDay));
        m_GetRewardBtn.SetInteractable(m_GetRewardText, ready);
        m_GetDot.Active = ready;
        for (int day = 1; day <= m_DayReds.Length; day++) m_DayReds[day - 1].Active = HasBought && Vip.CanGetFirstChargeRewardByDay(day);
        ShowTime();
    }

    void ShowTime()
    {
        m_Until.SetActive(!HasBought && Offer.IsShowTime());
        m_Until.Write(Language.Get("FirstRecharge_Until", Offer.TimeLeft));
    }

    void Claim()
    {
        if (!HasBought || !Vip.CanGetFirstChargeRewardByDay(ShowDay)) return;
        GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward { RewardType = (byte)GotServerRewardType.Def_RewardType_GoldGiftFirst,
            DataEx = (uint)ShowDay });
    }

    void GotoCharge()
    {
        if (VersionConfig.Get().isBanShu) { SysNotifyMgr.Instance.ShowTip("FuncNoOpen_VIP"); return; }
        CloseImmediately();
        VipModel.OpenVipPayUI(VipModel.VipWinType.Pay);
    }
}
