using Vexal.UI;

/// <summary>Page with the tasks for each day of the week.</summary>
public class LoginRewardWin : TaskDaysPage
{
    protected override TaskDaysModel Model => LoginRewardModel.Instance;
}
