using Vexal.UI;

/// <summary>The way to the main quest: the hero sets out at once.</summary>
[Jumps(JumpUIType.MainTask)]
sealed class QuestJump : JumpRule
{
    public override void Prepare(Jump jump)
    {
        var quests = ModelCenter.Instance.GetModel<TaskModel>();
        quests.AutomaticTripToTask(quests.currentMission);
    }
}
