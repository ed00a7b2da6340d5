using Vexal.UI;

/// <summary>Somebody asks for the hero's team, or wants him in his. Where strangers meet, nobody does.</summary>
public partial class TeamDoor : WaitingDoor
{
    protected override bool IsThere => base.IsThere && !CrossServerUtility.IsCrossServer() && !ClientCrossServerOneVsOne.isClientCrossServerOneVsOne;
}
