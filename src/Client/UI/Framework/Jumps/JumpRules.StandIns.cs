// What jumps have to ask or tell features that are not built yet, one rule for each. Whoever builds the feature writes its rule
// beside it and takes the one here away.

/// <summary>
/// Allowed only when the argument's ranking is not (else notice InOperationTimeError) and the server's day is below openServerActivityDays
/// (else ActiveOutTime).
/// </summary>
[StandIn("Events/OpenServer", Until = "ImpactRankModel.IsLock")]
[Jumps(JumpUIType.OpenServerMountRank)]
sealed class IsLockJump : JumpRule;

/// <summary>Becomes argument.</summary>
[StandIn("Events/OpenServer", Until = "ImpactRankModel.gotoImpactRankType")]
[Jumps(JumpUIType.OpenServerMountRank, JumpUIType.OpenServerRank)]
sealed class GotoImpactRankTypeJump : JumpRule;

/// <summary>
/// Allowed only for the argument's gift, which becomes jumpGiftId; else notice GiftAlreadyBuy if IsGiftAlreadyBuy, or DisplayErrorRemind.
/// </summary>
[StandIn("Commerce/Gifts", Until = "OSGiftModel.IsGiftExist")]
[Jumps(JumpUIType.OpenServerGift1, JumpUIType.OpenServerGift2, JumpUIType.OpenServerGift3, JumpUIType.OpenServerGift4)]
sealed class IsGiftExistJump : JumpRule;

/// <summary>Allowed only then; JumpIndex = argument or 0.</summary>
[StandIn("Events/OpenServer", Until = "OpenServiceAchievementModel.IsJumpOpen")]
[Jumps(JumpUIType.SevenDaysTour281, JumpUIType.SevenDaysTour282, JumpUIType.SevenDaysTour283, JumpUIType.SevenDaysTour284,
    JumpUIType.SevenDaysTour285, JumpUIType.SevenDaysTour286, JumpUIType.SevenDaysTour287)]
sealed class IsJumpOpenJump : JumpRule;

/// <summary>Allowed only then; JumpIndex = argument or 0.</summary>
[StandIn("Events/OpenServer", Until = "SpringFestivalModel.IsJumpOpen")]
[Jumps(JumpUIType.NewYearTour299, JumpUIType.NewYearTour300, JumpUIType.NewYearTour301, JumpUIType.NewYearTour302)]
sealed class SpringFestivalModelIsJumpOpenJump : JumpRule;

/// <summary>Becomes argument + 1.</summary>
[StandIn("Social/RedPackets", Until = "OSRedEnvelopeModel.JumpType")]
[Jumps(JumpUIType.OpenServerActivityFunc2_1, JumpUIType.OpenServerActivityFunc2_2)]
sealed class JumpTypeJump : JumpRule;

/// <summary>Becomes argument.</summary>
[StandIn("Commerce/Gifts", Until = "MonthWeekInvestModel.jumpType")]
[Jumps(JumpUIType.MonthInvest, JumpUIType.WeekInvest)]
sealed class MonthWeekInvestModelJumpTypeJump : JumpRule;

/// <summary>Becomes true.</summary>
[StandIn("Dungeons/Towers", Until = "RuneTowerWin.guideChallenge")]
[Jumps(JumpUIType.RuneTowerSpec)]
sealed class GuideChallengeJump : JumpRule;
