// Privileges and their values for the hero's VIP level.
public partial class VipModel
{
    /// <summary>By privilege, its value during the VIP trial.</summary>
    [Tunable("VIPExperience")] Dictionary<int, int> m_VipExperienceDic { get; set; } = [];

    /// <summary>Value of a privilege for the hero. The version for the regulator always uses VIP level 0.</summary>
    public int GetVipPrivilegeCnt(int type)
    {
        if (VersionConfig.Get().isBanShu) return VipPrivilegeConfig.GetVipPrivilegeData(type, 0);
        int value = VipPrivilegeConfig.GetVipPrivilegeData(type, Hero.VIPLv);
        return IsVipExperience() && m_VipExperienceDic.TryGetValue(type, out int trialValue) ? Math.Max(value, trialValue) : value;
    }

    /// <summary>True while the trial gives the hero more than his own VIP level. The first levels have fewer benefits than the trial.</summary>
    public bool IsTrialUseful => IsVipExperience()
        && m_VipExperienceDic.Any(trial => trial.Value > VipPrivilegeConfig.GetVipPrivilegeData(trial.Key, Hero.VIPLv));

    public int GetVipPrivilegeCnt(VipPrivilegeType type) => GetVipPrivilegeCnt((int)type);

    /// <summary>The lowest VIP level at which the privilege has a higher value than this; -1 for none.</summary>
    public int GetPrivilegeVipLv(int type, int value) =>
        Enumerable.Range(0, vipMaxLv + 1).Where(level => VipPrivilegeConfig.GetVipPrivilegeData(type, level) > value).FirstOrDefault(-1);
    public int GetPrivilegeVipLv(VipPrivilegeType type, int value) => GetPrivilegeVipLv((int)type, value);
}
