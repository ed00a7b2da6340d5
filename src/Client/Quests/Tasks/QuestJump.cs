using Vexal.UI;

/// <summary>
/// Jump to the main quest. The hero starts walking at once. If the story is finished or asks for a higher level, the map of the best hunting ground
/// opens instead.
/// </summary>
[Jumps(JumpUIType.MainTask)]
sealed class QuestJump : JumpRule
{
    public override void Prepare(Jump jump)
    {
        var quests = TaskModel.Instance;
        if (quests.IsStoryOpen)
        {
            // The other windows close first. Otherwise the jump would also close the question whether the hero leaves a boss.
            jump.Window = null;
            WindowJumpMgr.Instance.ClearJumpData();
            WindowCenter.Instance.CloseAll(WindowCenter.CloseAllIgnoreType.BaseAndCustom);
            WindowCenter.Instance.Open<MainInterfaceWin>();
            quests.ContinueQuest(quests.currentMission);
            return;
        }
        MapModel.Instance.SelectHuntingMap();
        jump.Window = nameof(LocalMapWin);
    }
}

/// <summary>Jump to the side quests. It is denied if the hero has none.</summary>
[Jumps(JumpUIType.PlotTaskFunc3)]
sealed class SideQuestJump : JumpRule
{
    public override bool CanJump(Jump jump) => TaskModel.Instance.HasSideQuests || Refuse("SideQuest_None");
}
