using Vexal.UI;

/// <summary>Button that appears while there are applications or invitations. It is hidden on the cross-server and in duels.</summary>
public partial class TeamHudButton : RedpointButton
{
    protected override bool IsVisible =>
        base.IsVisible && !CrossServerUtility.IsCrossServer() && !ClientCrossServerOneVsOne.isClientCrossServerOneVsOne;
}
