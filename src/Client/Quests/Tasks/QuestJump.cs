using Vexal.UI;

/// <summary>Jump to the main quest. The hero starts walking at once.</summary>
[Jumps(JumpUIType.MainTask)]
sealed class QuestJump : JumpRule
{
    public override void Prepare(Jump jump)
    {
        var quests = TaskModel.Instance;
        quests.ContinueQuest(quests.currentMission);
    }
}

/// <summary>Jump to the side quests. It is denied if the hero has none.</summary>
[Jumps(JumpUIType.PlotTaskFunc3)]
sealed class SideQuestJump : JumpRule
{
    public override bool CanJump(Jump jump) => TaskModel.Instance.HasSideQuests || Refuse("SideQuest_None");
}
