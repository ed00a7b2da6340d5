namespace Vexal.UI;

/// <summary>The hero's VIP level and the points to the next one, or the remaining time of a VIP trial.</summary>
public class VipProgressPanel : Component
{
    Label m_VipLevel, m_VipExp, m_VipExperienceTime, m_NextTarget, m_FuncBtnTxt;
    SlideBar m_VipExpSlider;
    PressButton m_Func;

    static VipModel Vip => VipModel.Instance;
    static int VipLevel => PlayerDatas.Instance.baseData.VIPLv;

    protected override void OnCreated() => m_Func.SetListener(OnFunc);

    protected override void OnEnabled()
    {
        PlayerDatas.Instance.playerDataRefreshEvent += OnDataRefresh;
        Vip.OnVipExpEvent += RefreshVipData;
        VipModel.OnVipTimeEvent += RefreshVipData;
        GlobalTimeEvent.Instance.secondEvent += RefreshVipExperienceTime;
        RefreshVipData();
    }

    protected override void OnDisabled()
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= OnDataRefresh;
        Vip.OnVipExpEvent -= RefreshVipData;
        VipModel.OnVipTimeEvent -= RefreshVipData;
        GlobalTimeEvent.Instance.secondEvent -= RefreshVipExperienceTime;
    }

    void OnDataRefresh(PlayerDataType type) { if (type == PlayerDataType.VIPLv) RefreshVipData(); }

    public void RefreshVipData()
    {
        bool isTrial = VipLevel == 0 && Vip.IsVipExperience();
        m_VipLevel.Write(isTrial ? Language.Get("VipWin_Trial") : VipLevel == 0 ? Language.Get("VipWin_None")
            : Language.Get("VipWin_Rank", VipLevel));
        m_FuncBtnTxt.Write(Language.Get(VipLevel > 0 ? "VipWin_7" : "VipWin_8"));
        bool isHighest = VipLevel >= Vip.vipMaxLv;
        int needed = isHighest ? 1 : Vip.GetVipLevelUpExp(VipLevel);
        if (m_VipExpSlider.IfAlive() is { } bar) (bar.Minimum, bar.Maximum, bar.Value) = (0, Math.Max(1, needed), isHighest ? 1 : Vip.vipExp);
        m_VipExp.Write(isHighest ? $"{Vip.vipExp}" : $"{Vip.vipExp} / {needed}");
        // If the player looks at a higher VIP level, shows the points that are missing for it.
        int targetLevel = Math.Max(VipLevel + 1, Vip.presentSelectVip);
        m_NextTarget.Write(isHighest ? Language.Get("VipWin_11")
            : Language.Get("VipWin_10", Vip.GetVipPreExp(targetLevel) - Vip.vipTotalExp, targetLevel));
        RefreshVipExperienceTime();
    }

    void RefreshVipExperienceTime()
    {
        int left = (int)(Vip.vipExperienceOverdue - TimeUtility.ServerNow).TotalSeconds;
        bool isTrialRunning = Vip.IsTrialUseful && left > 0, hasTrialEnded = !isTrialRunning && m_VipExperienceTime.IfAlive() is { Owner.Active: true };
        m_VipExperienceTime.SetActive(isTrialRunning);
        if (isTrialRunning) m_VipExperienceTime.Write(Language.Get("VipExperienceTime", TimeUtility.SecondsToYDHM(left)));
        if (hasTrialEnded) RefreshVipData();
    }

    static void OnFunc()
    {
        const int recharge = FuncIds.Recharge;
        if (VersionConfig.Get().isBanShu) SysNotifyMgr.Instance.ShowTip("FuncNoOpen_Nowaday");
        else if (FuncOpen.Instance.IsFuncOpen(recharge)) VipModel.OpenVipPayUI(VipModel.VipWinType.Pay);
        else FuncOpen.Instance.ProcessorFuncErrorTip(recharge);
    }
}
