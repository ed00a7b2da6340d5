using Vexal.UI;

/// <summary>Nothing is sold in the edition for the regulator. A jump for a VIP level shows what that level gives.</summary>
[Jumps(
    JumpUIType.VipRechargeFunc1, JumpUIType.VipRechargeFunc2, JumpUIType.VipRechargeFunc4, JumpUIType.VipRechargeVip1, JumpUIType.VipRechargeVip2,
    JumpUIType.VipRechargeVip3, JumpUIType.VipRechargeVip4, JumpUIType.VipRechargeVip5, JumpUIType.VipRechargeVip6, JumpUIType.VipRechargeVip7,
    JumpUIType.VipRechargeVip8, JumpUIType.VipRechargeVip9, JumpUIType.VipRechargeVip10, JumpUIType.VIP11, JumpUIType.VIP12, JumpUIType.VIP13,
    JumpUIType.VIP14, JumpUIType.VIP15, JumpUIType.VIP16, JumpUIType.VIP17, JumpUIType.VIP18, JumpUIType.VIP19, JumpUIType.VIP20, JumpUIType.VIP21,
    JumpUIType.VIP22, JumpUIType.VIP23, JumpUIType.VIP24)]
sealed class VipJump : JumpRule
{
    public override bool Allows(Jump jump) => !VersionConfig.Get().isBanShu || Deny("FuncNoOpen_VIP");
    public override void Prepare(Jump jump) { if (jump.ArgumentOrZero is not 0 and var level) VipModel.Instance.gotoVipLv =
        level; }
}

/// <summary>Whoever has collected all gifts for the first purchase hears that instead.</summary>
[Jumps(JumpUIType.FirstRecharge)]
sealed class FirstRechargeJump : JumpRule
{
    public override bool Allows(Jump jump)
    {
        var vip = VipModel.Instance;
        vip.AreadyGetFirstRecharge();
        return !vip.IsFirstChargeRewardGetByDay(0);
    }
}
