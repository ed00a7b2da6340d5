using Vexal.UI;

/// <summary>Jumps to a tab of the event window. If the event isn't open, the player gets a message.</summary>
[Jumps(JumpUIType.OpenServerActivityFunc2_1, JumpUIType.OpenServerActivityFunc2_2,
    JumpUIType.OSTimeLimitGift)]
sealed class ActivityJump : JumpRule
{
    public override bool CanJump(Jump jump) => OpenServerActivityCenter.Instance.IsActivityOpen(jump.Tab) || Refuse("ActiveOutTime");
}

/// <summary>
/// Jumps to a tab of the event window, without a message if the event isn't open. The buttons for these jumps are visible only while it is.
/// </summary>
[Jumps(JumpUIType.BindGoldWheel, JumpUIType.OpenServer_SuperUP)]
sealed class QuietActivityJump : JumpRule
{
    public override bool CanJump(Jump jump) => OpenServerActivityCenter.Instance.IsActivityOpen(jump.Tab);
}

/// <summary>Jumps to events with their own dates and minimum level. The message says which of them prevents the jump.</summary>
[Jumps(JumpUIType.ConsumreRebate, JumpUIType.LimitedTimePackage, JumpUIType.BossReborn, JumpUIType.FlashSale, JumpUIType.FlashRushToBuy,
    JumpUIType.OpenServer_AccumulateRecharge, JumpUIType.FestivalRedBag303, JumpUIType.LuckyTreasure306, JumpUIType.LoginReward307,
    JumpUIType.OpenServer_DaysAccumulateRecharge)]
sealed class OperationJump : JumpRule
{
    public override bool CanJump(Jump jump)
    {
        if (OpenServerActivityCenter.Instance.IsActivityOpen(jump.Tab)) return true;
        OperationTimeHepler.Instance.ProcessConditionError(GetOperation(jump.Id));
        return false;
    }

    static Operation GetOperation(JumpUIType jump) => jump switch
    {
        JumpUIType.ConsumreRebate => Operation.ConsumeRebate,
        JumpUIType.LimitedTimePackage => Operation.GiftPackage,
        JumpUIType.BossReborn => Operation.BossReborn,
        JumpUIType.FlashSale => Operation.FlashSale,
        JumpUIType.FlashRushToBuy => Operation.FlashRushToBuy,
        JumpUIType.OpenServer_AccumulateRecharge => Operation.AccumulateRecharge,
        JumpUIType.FestivalRedBag303 => Operation.FestivalRedpack,
        JumpUIType.LuckyTreasure306 => Operation.LuckyTreasure,
        JumpUIType.LoginReward307 => Operation.LoginReward,
        _ => Operation.DaysAccumulateRecharge,
    };
}

/// <summary>Jumps to the pages of the Fairyland Ceremony.</summary>
[Jumps(JumpUIType.CeremonyRecharge, JumpUIType.CeremonyFire, JumpUIType.CeremonyPeopleToHi, JumpUIType.CeremonyOutof)]
sealed class CeremonyJump : JumpRule
{
    public override bool CanJump(Jump jump) =>
        OperationTimeHepler.Instance.SatisfyOpenCondition(Operation.FairyCeremony) || Refuse("InOperationTimeError");
}
