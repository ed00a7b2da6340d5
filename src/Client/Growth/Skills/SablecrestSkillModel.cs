namespace Vexal.UI;

/// <summary>Skills of heroes who have come far.</summary>
public partial class SablecrestSkillModel : Model
{
    [StandIn("skills that are won")] public void OnReceivePackage(H0310_tagRoleSkillChange change) { }
}
