namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class TreasureSkillModel
{
    [StandIn("skills")] public void OnReceivePackage(HA309_tagMCSkillElementInfo record) { }
}
