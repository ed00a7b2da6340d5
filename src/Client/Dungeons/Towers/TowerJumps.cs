using Vexal.UI;

/// <summary>
/// Selects a daily activity for the hero. Beginners are sent to the sky tower. Others are sent to the hazy region if they have enough activity
/// points, otherwise to the demon jar.
/// </summary>
[Jumps(JumpUIType.DayQuest54)]
sealed class RecommendedActivityJump : JumpRule
{
    const int BeginnerFloors = 10, EnoughPoints = 200;

    public override void Prepare(Jump jump)
    {
        var day = DailyQuestModel.Instance;
        day.wannaLookDailyQuest = SkyTowerModel.Instance.highestPassFloor < BeginnerFloors ? DailyQuestType.SkyTower
            : day.usableActivePoint <= EnoughPoints ? DailyQuestType.DemonJar : DailyQuestType.HazyRegion;
    }
}

/// <summary>Jump to the rune tower. Its challenge button is marked.</summary>
[Jumps(JumpUIType.RuneTowerSpec)]
sealed class RuneTowerJump : JumpRule { public override void Prepare(Jump jump) => RuneTowerWin.guideChallenge = true; }
