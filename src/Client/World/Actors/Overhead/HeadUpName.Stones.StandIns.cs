namespace Vexal.UI;

public partial class HeadUpName
{
    /// <summary>The stone of a boss says when he comes back.</summary>
    [StandIn("names of stones")] public void SetNpcReborn(int npcId) => SetNPCName(npcId);
}
