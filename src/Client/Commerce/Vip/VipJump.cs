using Vexal.UI;

/// <summary>
/// Links to the shop and the VIP page. They are denied in the version for the regulator, where nothing is sold. A link with a VIP level selects
/// that level.
/// </summary>
[Jumps(
    JumpUIType.VipRechargeFunc1, JumpUIType.VipRechargeFunc2, JumpUIType.VipRechargeFunc4, JumpUIType.VipRechargeVip1, JumpUIType.VipRechargeVip2,
    JumpUIType.VipRechargeVip3, JumpUIType.VipRechargeVip4, JumpUIType.VipRechargeVip5, JumpUIType.VipRechargeVip6, JumpUIType.VipRechargeVip7,
    JumpUIType.VipRechargeVip8, JumpUIType.VipRechargeVip9, JumpUIType.VipRechargeVip10, JumpUIType.VIP11, JumpUIType.VIP12, JumpUIType.VIP13,
    JumpUIType.VIP14, JumpUIType.VIP15, JumpUIType.VIP16, JumpUIType.VIP17, JumpUIType.VIP18, JumpUIType.VIP19, JumpUIType.VIP20, JumpUIType.VIP21,
    JumpUIType.VIP22, JumpUIType.VIP23, JumpUIType.VIP24)]
sealed class VipJump : JumpRule
{
    public override bool CanJump(Jump jump) => !VersionConfig.Get().isBanShu || Refuse("FuncNoOpen_VIP");
    public override void Prepare(Jump jump) { if (jump.OptionalArgument is not 0 and var level) VipModel.Instance.gotoVipLv =
        level; }
}

/// <summary>Denied with a notice if all rewards for the first purchase have been claimed.</summary>
[Jumps(JumpUIType.FirstRecharge)]
sealed class FirstRechargeJump : JumpRule
{
    public override bool CanJump(Jump jump)
    {
        var vip = VipModel.Instance;
        vip.AreadyGetFirstRecharge();
        return !vip.IsFirstChargeRewardGetByDay(0);
    }
}
