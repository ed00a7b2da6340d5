using Vexal.UI;

/// <summary>Jumps to a day of the event.</summary>
abstract class PartyJump(Func<PartyModel> model) : JumpRule
{
    public override bool CanJump(Jump jump) => model().IsJumpOpen();
    public override void Prepare(Jump jump) => model().JumpIndex = jump.RequiredArgument;
}

[Jumps(JumpUIType.SevenDaysTour281, JumpUIType.SevenDaysTour282, JumpUIType.SevenDaysTour283, JumpUIType.SevenDaysTour284,
    JumpUIType.SevenDaysTour285, JumpUIType.SevenDaysTour286, JumpUIType.SevenDaysTour287)]
sealed class FirstWeekJump() : PartyJump(static () => OpenServiceAchievementModel.Instance);

[Jumps(JumpUIType.NewYearTour299, JumpUIType.NewYearTour300, JumpUIType.NewYearTour301, JumpUIType.NewYearTour302)]
sealed class FeastJump() : PartyJump(static () => SpringFestivalModel.Instance);

/// <summary>Jumps to the side quest of the current festival.</summary>
[Jumps(JumpUIType.FeastTask)]
sealed class FeastTaskJump : JumpRule
{
    static int SideQuest => SpringFestivalModel.Instance.SideQuest;

    public override bool CanJump(Jump jump) => TaskModel.Instance.SideQuestsDic.ContainsKey(SideQuest) || Refuse("SideQuest_None");
    public override void Prepare(Jump jump) => TaskModel.Instance.TaskMove(SideQuest);
}
