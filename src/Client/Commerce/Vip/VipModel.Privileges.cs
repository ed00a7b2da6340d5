// What the hero's VIP level is worth, privilege by privilege.
public partial class VipModel
{
    public int GetVipPrivilegeCnt(int type) =>
        VipPrivilegeConfig.GetVipPrivilegeData(type, VersionConfig.Get().isBanShu ? 0 : PlayerDatas.Instance.baseData.VIPLv);
    public int GetVipPrivilegeCnt(VipPrivilegeType type) => GetVipPrivilegeCnt((int)type);

    /// <summary>The lowest level at which the privilege is worth more than that; -1 when none is.</summary>
    public int GetPrivilegeVipLv(int type, int value) =>
        Enumerable.Range(0, vipMaxLv + 1).Where(level => VipPrivilegeConfig.GetVipPrivilegeData(type, level) > value).FirstOrDefault(-1);
}
