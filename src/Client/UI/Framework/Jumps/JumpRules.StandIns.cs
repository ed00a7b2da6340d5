// What jumps have to ask or tell features that are not built yet, one rule for each. Whoever builds the feature writes its rule
// beside it and takes the one here away.

/// <summary>
/// Allowed only for the argument's gift, which becomes jumpGiftId; else notice GiftAlreadyBuy if IsGiftAlreadyBuy, or DisplayErrorRemind.
/// </summary>
[StandIn("Commerce/Gifts", Until = "OSGiftModel.IsGiftExist")]
[Jumps(JumpUIType.OpenServerGift1, JumpUIType.OpenServerGift2, JumpUIType.OpenServerGift3, JumpUIType.OpenServerGift4)]
sealed class IsGiftExistJump : JumpRule;

