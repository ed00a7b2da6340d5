namespace Vexal.UI;

/// <summary>Campaign: rewards for diamonds spent.</summary>
public class ConsumeRebateWin : StepCampaignPage
{
    protected override StepCampaignModel Steps => ConsumeRebateModel.Instance;
    protected override (string, int, int) Describe(StepCampaignModel.Step step) =>
        (Language.Get("ConsumeRebate_Step", step.Need), (int)Steps.Total, (int)step.Need);
}
