// What messages bring and nobody keeps yet.
public enum VipPrivilegeType { FreeTransfer = 6, KillMonsterExpUp = 10, ForbiddenArea = 19, AssistXianYuanCoinsAdd = 33, AssistXianYuanCoinsRatioAdd = 34 }

public partial class VipModel
{
    /// <summary>The highest VIP level there is.</summary>
    [StandIn("Commerce/Vip")] public const int vipMaxLv = 15;
    [StandIn("Commerce/Vip")] public static event Action? OnVipTimeEvent { add { } remove { } }

    /// <summary>Something was bought for money; its number.</summary>
    [StandIn("Commerce/Vip")] public event Action<int>? rechargeCountEvent { add { } remove { } }
    [StandIn("Commerce/Vip")] public void UpdateRechargeCount(HA110_tagMCCoinToGoldCountInfo record) { }
    [StandIn("Commerce/Vip")] public void UpdateFirstChargeReward(HAA02_tagMCFirstGoldInfo record) { }
    [StandIn("Commerce/Vip")] public void UpdateVipTime(uint time, uint experienceTime) { }
    [StandIn("Commerce/Vip")] public void UpdateVipExp(uint exp) { }
    [StandIn("Commerce/Vip")] public void UpdateVipGift(uint bought) { }
}
