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
        bool trial = VipLevel == 0 && Vip.IsVipExperience();
        m_VipLevel.Write(trial ? Language.Get("VipWin_Trial") : VipLevel == 0 ? Language.Get("VipWin_None") : Language.Get("VipWin_Rank", VipLevel));
        m_FuncBtnTxt.Write(Language.Get(VipLevel > 0 ? "VipWin_7" : "VipWin_8"));
        bool highest = VipLevel >= Vip.vipMaxLv;
        int needed = highest ? 1 : Vip.GetVipLevelUpExp(VipLevel);
        if (m_VipExpSlider.OrNullIfDestroyed() is { } bar) (bar.Minimum, bar.Maximum, bar.Value) = (0, Math.Max(1, needed), highest ? 1 : Vip.vipExp);
        m_VipExp.Write(highest ? $"{Vip.vipExp}" : $"{Vip.vipExp} / {needed}");
        // If the player looks at a higher VIP level, shows the points that are missing for it.
        int wanted = Math.Max(VipLevel + 1, Vip.presentSelectVip);
        m_NextTarget.Write(highest ? Language.Get("VipWin_11") : Language.Get("VipWin_10", Vip.GetVipPreExp(wanted) - Vip.vipTotalExp, wanted));
        RefreshVipExperienceTime();
    }

    void RefreshVipExperienceTime()
    {
        int left = (int)(Vip.vipExperienceOverdue - TimeUtility.ServerNow).TotalSeconds;
        bool runs = VipLevel == 0 && left > 0, ended = !runs && m_VipExperienceTime.OrNullIfDestroyed() is { Owner.Active: true };
        m_VipExperienceTime.SetActive(runs);
        if (runs) m_VipExperienceTime.Write(Language.Get("VipExperienceTime", TimeUtility.SecondsToYDHM(left)));
        if (ended) RefreshVipData();
    }

    static void OnFunc()
    {
        const int recharge = FuncIds.Recharge;
        if (VersionConfig.Get().isBanShu) SysNotifyMgr.Instance.ShowTip("FuncNoOpen_Nowaday");
        else if (FuncOpen.Instance.IsFuncOpen(recharge)) VipModel.OpenVipPayUI(VipModel.VipWinType.Pay);
        else FuncOpen.Instance.ProcessorFuncErrorTip(recharge);
    }
}
