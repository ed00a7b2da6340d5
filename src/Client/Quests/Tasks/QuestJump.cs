using Vexal.UI;

/// <summary>Jump to the main quest. The hero starts walking at once.</summary>
[Jumps(JumpUIType.MainTask)]
sealed class QuestJump : JumpRule
{
    public override void Prepare(Jump jump)
    {
        var quests = TaskModel.Instance;
        quests.GoOnWith(quests.currentMission);
    }
}

/// <summary>Jump to the side quests. It is denied if the hero has none.</summary>
[Jumps(JumpUIType.PlotTaskFunc3)]
sealed class FavoursJump : JumpRule
{
    public override bool Allows(Jump jump) => TaskModel.Instance.HasFavours || Deny("SideQuest_None");
}
