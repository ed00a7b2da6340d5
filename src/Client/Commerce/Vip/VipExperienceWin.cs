namespace Vexal.UI;

/// <summary>Says that the hero has VIP status on trial. The window closes by itself.</summary>
public class VipExperienceWin : Window
{
    PressButton m_Known;
    Label m_KnownTxt, m_Content;
    float m_ViewDuration = 15, m_CountDownSeconds = 5;
    float countDownTime;

    protected override void AddListeners()
    {
        m_Known.AddListener(CloseClick);
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), ShowTime);
    }

    protected override void OnPreOpen()
    {
        int left = (int)(VipModel.Instance.vipExperienceOverdue - TimeUtility.ServerNow).TotalSeconds;
        m_Content.Text = Language.Get("VipExperience_Begun", TimeUtility.SecondsToYDHM(left));
        countDownTime = Clocks.Real + m_ViewDuration + m_CountDownSeconds;
        ShowTime();
    }

    protected override void OnAfterClose() => MainInterfaceWin.Reopen();

    void ShowTime()
    {
        int left = (int)MathF.Ceiling(countDownTime - Clocks.Real);
        m_KnownTxt.Text = Language.Get("VipCard4") + (left <= m_CountDownSeconds ? $" ({left} s)" : "");
    }

    protected override void LateUpdate() { if (IsShown && Clocks.Real >= countDownTime) CloseImmediately(); }
}

/// <summary>Badge beside the hero's portrait while he has VIP status on trial. It is hidden while the health bar of a boss uses its place.</summary>
public class VipExperienceTween : Component, IMainInterfacePart
{
    TreeObject m_ContainerVip;
    PressButton m_Details;

    /// <summary>Read from the hero, because the boss may die while another window replaces the main screen.</summary>
    static bool IsBossSelected => PlayerDatas.Instance.hero?.SelectTarget is GA_NpcFightBoss or GA_NpcClientFightBoss;

    public void Init()
    {
        GA_NpcFightBoss.s_OnSelect += OnShowBossLifeBar;
        GA_NpcClientFightBoss.s_OnSelect += OnShowBossLifeBar;
        VipModel.OnVipTimeEvent += OnCheckContainerVip;
        PlayerDatas.Instance.playerDataRefreshEvent += OnDataRefresh;
        m_Details.SetListener(static () => WindowCenter.Instance.Open<VipExperienceWin>());
        OnCheckContainerVip();
    }

    public void UnInit()
    {
        GA_NpcFightBoss.s_OnSelect -= OnShowBossLifeBar;
        GA_NpcClientFightBoss.s_OnSelect -= OnShowBossLifeBar;
        VipModel.OnVipTimeEvent -= OnCheckContainerVip;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnDataRefresh;
    }

    void OnDataRefresh(PlayerDataType type) { if (type == PlayerDataType.VIPLv) OnCheckContainerVip(); }

    void OnShowBossLifeBar(uint boss, int npc, bool show) => OnCheckContainerVip();

    void OnCheckContainerVip()
    {
        var slide = m_ContainerVip.Get<PositionTween>();
        slide?.SetEndState();
        bool isShown = !IsBossSelected && VipModel.Instance.IsTrialUseful;
        if (isShown == m_ContainerVip.Active) return;
        m_ContainerVip.Active = isShown;
        if (isShown) slide?.Play();
    }
}
