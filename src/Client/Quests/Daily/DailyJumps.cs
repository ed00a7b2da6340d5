using Vexal.UI;
using static DailyQuestType;

/// <summary>The dungeons that an activity of the day leads into; closed ones say so.</summary>
[Jumps(JumpUIType.IceCrystal, JumpUIType.FairyLand, JumpUIType.AncientBattle, JumpUIType.XMZZBattle, JumpUIType.TrialDungeonSelect)]
sealed class DailyDungeonJump : JumpRule
{
    static DailyQuestModel Daily => DailyQuestModel.Instance;

    /// <summary>The activity whose dungeon it is.</summary>
    static int ActivityOf(JumpUIType where) => where switch
    {
        JumpUIType.FairyLand => FairyLand, JumpUIType.AncientBattle => AncientBattleGround, JumpUIType.XMZZBattle => HeavenBattle,
        JumpUIType.TrialDungeonSelect => Trial, _ => 0,
    };

    public override bool Allows(Jump jump)
    {
        if (jump.Id == JumpUIType.TrialDungeonSelect || Daily.GetQuestState(jump.ArgumentOrZero) == DailyQuestModel.DailyQuestState.Normal)
            return true;
        SysNotifyMgr.Instance.ShowTip("FBIsNotOpen");
        return false;
    }

    public override void Prepare(Jump jump)
    {
        if (DailyQuestConfig.Get(ActivityOf(jump.Id)) is not { } activity) return;
        var dungeons = DungeonModel.Instance;
        dungeons.currentDungeon = new(activity.RelatedID,
            jump.Id == JumpUIType.AncientBattle ? dungeons.GetBelongToLine(AncientBattleGround) : 0);
    }
}

/// <summary>The day's list, with that activity in the middle.</summary>
[Jumps(JumpUIType.Daily_Kirin, JumpUIType.Daily_BountyMission, JumpUIType.Daily_IceCrystal, JumpUIType.Daily_Trial, JumpUIType.Daily_FairyLand,
    JumpUIType.Daily_GuardSky, JumpUIType.Daily_Demon, JumpUIType.Daily_ElderGodArea, JumpUIType.Daily_AncientBattleGround,
    JumpUIType.Daily_EmperorRelic, JumpUIType.Daily_FairyTask, JumpUIType.Daily_GatherSoul274, JumpUIType.Daily_FairyFeast,
    JumpUIType.Daily_FairyMatches, JumpUIType.Daily_ActivityPlace)]
sealed class DailyQuestJump : JumpRule
{
    public override void Prepare(Jump jump) => DailyQuestModel.Instance.wannaLookDailyQuest = jump.ArgumentOrZero;
}

/// <summary>To a page of the day, whichever activity the player has read about before.</summary>
[Jumps(JumpUIType.DailyQuestFunc1, JumpUIType.DailyQuestFunc2, JumpUIType.DailyQuestFunc3)]
sealed class DailyPageJump : JumpRule
{
    public override void Prepare(Jump jump) => DailyQuestModel.Instance.currentDailyQuest = 0;
}
