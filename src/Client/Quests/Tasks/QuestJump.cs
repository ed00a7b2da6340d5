using Vexal.UI;

/// <summary>The way to the main quest: the hero sets out at once.</summary>
[Jumps(JumpUIType.MainTask)]
sealed class QuestJump : JumpRule
{
    public override void Prepare(Jump jump)
    {
        var quests = TaskModel.Instance;
        quests.GoOnWith(quests.currentMission);
    }
}

/// <summary>The way to favours, if anybody has asked for one.</summary>
[Jumps(JumpUIType.PlotTaskFunc3)]
sealed class FavoursJump : JumpRule
{
    public override bool Allows(Jump jump) => TaskModel.Instance.HasFavours || Deny("SideQuest_None");
}
