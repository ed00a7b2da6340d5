// What jumps have to ask or tell features that are not built yet, one rule for each. Whoever builds the feature writes its rule
// beside it and takes the one here away.

/// <summary>
/// Allowed only for the argument's gift, which becomes jumpGiftId; else notice GiftAlreadyBuy if IsGiftAlreadyBuy, or DisplayErrorRemind.
/// </summary>
[StandIn("Commerce/Gifts", Until = "OSGiftModel.IsGiftExist")]
[Jumps(JumpUIType.OpenServerGift1, JumpUIType.OpenServerGift2, JumpUIType.OpenServerGift3, JumpUIType.OpenServerGift4)]
sealed class IsGiftExistJump : JumpRule;

/// <summary>Becomes argument + 1.</summary>
[StandIn("Social/RedPackets", Until = "OSRedEnvelopeModel.JumpType")]
[Jumps(JumpUIType.OpenServerActivityFunc2_1, JumpUIType.OpenServerActivityFunc2_2)]
sealed class JumpTypeJump : JumpRule;

/// <summary>Becomes argument or 0.</summary>
[StandIn("Events/Arena", Until = "CrossServerOneVsOneWin.funcId")]
[Jumps(JumpUIType.CrossServerOneVsOne275, JumpUIType.CrossServerOneVsOne276, JumpUIType.CrossServerOneVsOne277,
    JumpUIType.CrossServerOneVsOne278, JumpUIType.CrossServerOneVsOne279)]
sealed class FuncIdJump : JumpRule;
