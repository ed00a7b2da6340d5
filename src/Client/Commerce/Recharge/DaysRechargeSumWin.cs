namespace Vexal.UI;

/// <summary>Page of a campaign: rewards for the total of a day's purchases. The total starts again each day.</summary>
public class DaysRechargeSumWin : StepCampaignPage
{
    const int CentsPerUnit = 100;

    protected override MilestoneEventModel Model => DaysAccumulateRechargeModel.Instance;
    protected override (string, int, int) Describe(MilestoneEventModel.Step step) =>
        (Language.Get("DaysRecharge_Step", Numbers.Text(step.Need / (double)CentsPerUnit)), (int)(Model.Total / CentsPerUnit),
            (int)(step.Need / CentsPerUnit));
}
