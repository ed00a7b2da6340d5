// What messages bring and nobody keeps yet.
public partial class VipModel
{
    /// <summary>
    /// The bodies here are empty, so a call leaves the model unchanged, raises no event, and the
    /// values can't be read back afterwards.
    /// </summary>
    [StandIn("commerce")] public void UpdateRechargeCount(HA110_tagMCCoinToGoldCountInfo record) { }
    [StandIn("commerce")] public void UpdateFirstChargeReward(HAA02_tagMCFirstGoldInfo record) { }
    [StandIn("commerce")] public void UpdateVipTime(uint time, uint experienceTime) { }
    [StandIn("commerce")] public void UpdateVipExp(uint exp) { }
    [StandIn("commerce")] public void UpdateVipGift(uint bought) { }
}
