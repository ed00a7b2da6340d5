namespace Vexal.UI;

public partial class HeadUpName
{
    /// <summary>The stone of a boss says when he comes back.</summary>
    [StandIn("names of stones")] public void SetNpcReborn(int npcId) => SetNPCName(npcId);
    /// <summary>Over a boss of the tower: who was the first to beat him.</summary>
    [StandIn("names in the tower")] public void SetSkyTowerChanllengeName() { }
}
