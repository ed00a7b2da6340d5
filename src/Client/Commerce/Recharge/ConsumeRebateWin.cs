namespace Vexal.UI;

/// <summary>Campaign: rewards for diamonds spent.</summary>
public class ConsumeRebateWin : StepCampaignPage
{
    protected override MilestoneEventModel Model => ConsumeRebateModel.Instance;
    protected override (string, int, int) Describe(MilestoneEventModel.Step step) =>
        (Language.Get("ConsumeRebate_Step", step.Need), (int)Model.Total, (int)step.Need);
}
