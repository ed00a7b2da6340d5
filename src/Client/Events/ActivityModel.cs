/// <summary>The activities that the server runs.</summary>
public partial class ActivityModel : Vexal.UI.Model
{
    /// <summary>What a helper who looks like a player is called.</summary>
    public string GetAncientRobotName(int objectId, int npcId) => NPCConfig.Get(npcId)?.charName ?? "";
}
