using Vexal.UI;

/// <summary>Selects the activity that suits the hero today: first the sky tower, then the demon jar, then the hazy region.</summary>
[Jumps(JumpUIType.DayQuest54)]
sealed class DayBeginsJump : JumpRule
{
    const int FirstFloors = 10, Plenty = 200;

    public override void Prepare(Jump jump)
    {
        var day = DailyQuestModel.Instance;
        day.wannaLookDailyQuest = SkyTowerModel.Instance.highestPassFloor < FirstFloors ? DailyQuestType.SkyTower
            : day.usableActivePoint <= Plenty ? DailyQuestType.DemonJar : DailyQuestType.HazyRegion;
    }
}

/// <summary>Jump to the rune tower. Its challenge button is marked.</summary>
[Jumps(JumpUIType.RuneTowerSpec)]
sealed class RuneTowerJump : JumpRule { public override void Prepare(Jump jump) => RuneTowerWin.guideChallenge = true; }
