// What messages bring and nobody keeps yet.
public enum VipPrivilegeType { FreeTransfer = 6, KillMonsterExpUp = 10, ForbiddenArea = 19, AssistXianYuanCoinsAdd = 33, AssistXianYuanCoinsRatioAdd = 34 }

public partial class VipModel
{
    /// <summary>The highest VIP level there is.</summary>
    [StandIn("VIP and payment")] public const int vipMaxLv = 15;
    [StandIn("VIP and payment")] public static event Action? OnVipTimeEvent { add { } remove { } }

    /// <summary>Something was bought for money; its number.</summary>
    [StandIn("VIP and payment")] public event Action<int>? rechargeCountEvent { add { } remove { } }
    [StandIn("commerce")] public void UpdateRechargeCount(HA110_tagMCCoinToGoldCountInfo record) { }
    [StandIn("commerce")] public void UpdateFirstChargeReward(HAA02_tagMCFirstGoldInfo record) { }
    [StandIn("commerce")] public void UpdateVipTime(uint time, uint experienceTime) { }
    [StandIn("commerce")] public void UpdateVipExp(uint exp) { }
    [StandIn("commerce")] public void UpdateVipGift(uint bought) { }
}
