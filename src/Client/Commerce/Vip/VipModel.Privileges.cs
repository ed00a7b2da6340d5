// What the hero's rank is worth, privilege by privilege.
public partial class VipModel
{
    /// <summary>What a card on trial lends, by privilege.</summary>
    [Tunable("VIPExperience")] Dictionary<int, int> m_VipExperienceDic { get; set; } = [];

    /// <summary>Nobody is a guest of honour in the edition for the regulator.</summary>
    public int GetVipPrivilegeCnt(int type)
    {
        if (VersionConfig.Get().isBanShu) return VipPrivilegeConfig.GetVipPrivilegeData(type, 0);
        return Hero.VIPLv == 0 && IsVipExperience() && m_VipExperienceDic.TryGetValue(type, out int lent)
            ? lent
            : VipPrivilegeConfig.GetVipPrivilegeData(type, Hero.VIPLv);
    }

    public int GetVipPrivilegeCnt(VipPrivilegeType type) => GetVipPrivilegeCnt((int)type);

    /// <summary>The lowest rank at which the privilege is worth more than that; -1 when none is.</summary>
    public int GetPrivilegeVipLv(int type, int value) =>
        Enumerable.Range(0, vipMaxLv + 1).Where(level => VipPrivilegeConfig.GetVipPrivilegeData(type, level) > value).FirstOrDefault(-1);
    public int GetPrivilegeVipLv(VipPrivilegeType type, int value) => GetPrivilegeVipLv((int)type, value);
}
