using Vexal.UI;

/// <summary>Where a day is best begun: in the tower, then among great beasts, then in the mist.</summary>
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

/// <summary>Somebody has sent him to climb: a finger points at the way in.</summary>
[Jumps(JumpUIType.RuneTowerSpec)]
sealed class ClimbWordsJump : JumpRule { public override void Prepare(Jump jump) => RuneTowerWin.guideChallenge = true; }
