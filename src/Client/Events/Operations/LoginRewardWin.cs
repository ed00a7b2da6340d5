using Vexal.UI;

/// <summary>What each day of the week wants.</summary>
public class LoginRewardWin : TaskDaysPage
{
    protected override TaskDaysModel Model => LoginRewardModel.Instance;
}
