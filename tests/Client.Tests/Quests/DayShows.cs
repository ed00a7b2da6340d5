using PracticeWorld;
using Vexal.UI;

namespace Client.Tests.Quests;

/// <summary>The hero has done half of the day's activities.</summary>
abstract class DayShow : WindowShow
{
    protected static DailyQuestModel Model => DailyQuestModel.Instance;

    public override void Open(string window)
    {
        Model.OnDailyQuestActiveValueInfoUpdate(new() { CurValue = 60, UsableActivePoint = 235, StageIndex = 2, AwardRecord = 1 });
        Model.currentDailyQuest = 6;
        WindowCenter.Instance.Open(window);
    }
}

/// <summary>No activity is selected, because the window would open its page.</summary>
abstract class AchievementShow : WindowShow
{
    public override void Open(string window)
    {
        DailyQuestModel.Instance.currentDailyQuest = 0;
        base.Open(window);
    }
}

sealed class DeedsWinShow : AchievementShow;
sealed class SuccessBattlePassWinShow : AchievementShow;

sealed class DailyQuestWinShow : DayShow;
sealed class LivenessRewardWinShow : DayShow;
sealed class DailyQuestExplainWinShow : DayShow;

/// <summary>A search has just been finished early with an item, and there are more of these items.</summary>
abstract class SearchShow : WindowShow
{
    const int FinishNowItemId = 7051;

    public override void Open(string window)
    {
        var world = Player.World;
        world.RunAndWait(() =>
        {
            var hero = world.Heroes.First();
            world.Get<PracticeWorld.Features.Packs>().TryAdd(hero, FinishNowItemId, 3);
            foreach (var deed in (HeroActivity[])[HeroActivity.AnsweredLetter, HeroActivity.KilledMonster, HeroActivity.Helped])
                world.ReportActivity(hero, deed, 50);
            world.ReportActivity(hero, HeroActivity.KilledBoss, 5, 14001);
            world.Handle(hero, new CB027_tagCMActivityPlaceStart());
            world.Handle(hero, new CB028_tagCMActivityPlaceQuickFinish { FinishCount = 1 });
        });
        WindowCenter.Instance.Open(window);
    }
}

sealed class ActivityPlaceWinShow : SearchShow;

sealed class FastFinishWinShow : SearchShow
{
    public override void Open(string window)
    {
        PackageRegedit.Distribute(new HB027_tagMCActivityPlaceInfo { PlaceCount = 3 });
        base.Open(window);
    }

    /// <summary>The answer to the finished search has arrived by now. Three others are still running.</summary>
    public override void Ready() => PackageRegedit.Distribute(new HB027_tagMCActivityPlaceInfo { PlaceCount = 3 });
}
