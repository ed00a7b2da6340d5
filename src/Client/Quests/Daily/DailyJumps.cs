using Vexal.UI;
using static DailyQuestType;

/// <summary>Jumps to the dungeon of a daily activity. If the activity is closed, a notice says so.</summary>
[Jumps(JumpUIType.IceCrystal, JumpUIType.FairyLand, JumpUIType.AncientBattle, JumpUIType.XMZZBattle, JumpUIType.TrialDungeonSelect)]
sealed class DailyDungeonJump : JumpRule
{
    static DailyQuestModel Daily => DailyQuestModel.Instance;

    /// <summary>The daily activity that the dungeon belongs to.</summary>
    static int GetActivity(JumpUIType jumpType) => jumpType switch
    {
        JumpUIType.FairyLand => FairyLand, JumpUIType.AncientBattle => AncientBattleGround, JumpUIType.XMZZBattle => HeavenBattle,
        JumpUIType.TrialDungeonSelect => Trial, _ => 0,
    };

    public override bool CanJump(Jump jump)
    {
        if (jump.Id == JumpUIType.TrialDungeonSelect || Daily.GetQuestState(jump.OptionalArgument) == DailyQuestModel.DailyQuestState.Normal)
            return true;
        SysNotifyMgr.Instance.ShowTip("FBIsNotOpen");
        return false;
    }

    public override void Prepare(Jump jump)
    {
        if (DailyQuestConfig.Get(GetActivity(jump.Id)) is not { } activity) return;
        var dungeons = DungeonModel.Instance;
        dungeons.currentDungeon = new(activity.RelatedID,
            jump.Id == JumpUIType.AncientBattle ? dungeons.GetBelongToLine(AncientBattleGround) : 0);
    }
}

/// <summary>Opens the list of daily activities, scrolled to the activity of the jump.</summary>
[Jumps(JumpUIType.Daily_Kirin, JumpUIType.Daily_BountyMission, JumpUIType.Daily_IceCrystal, JumpUIType.Daily_Trial, JumpUIType.Daily_FairyLand,
    JumpUIType.Daily_GuardSky, JumpUIType.Daily_Demon, JumpUIType.Daily_ElderGodArea, JumpUIType.Daily_AncientBattleGround,
    JumpUIType.Daily_EmperorRelic, JumpUIType.Daily_FairyTask, JumpUIType.Daily_GatherSoul274, JumpUIType.Daily_FairyFeast,
    JumpUIType.Daily_FairyMatches, JumpUIType.Daily_ActivityPlace)]
sealed class DailyQuestJump : JumpRule
{
    public override void Prepare(Jump jump) => DailyQuestModel.Instance.wannaLookDailyQuest = jump.OptionalArgument;
}

/// <summary>Opens a tab of the daily window without details of an activity.</summary>
[Jumps(JumpUIType.DailyQuestFunc1, JumpUIType.DailyQuestFunc2, JumpUIType.DailyQuestFunc3)]
sealed class DailyPageJump : JumpRule
{
    public override void Prepare(Jump jump) => DailyQuestModel.Instance.currentDailyQuest = 0;
}
