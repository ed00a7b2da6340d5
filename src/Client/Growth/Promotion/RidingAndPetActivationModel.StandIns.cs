namespace Vexal.UI;

/// <summary>What a mount or pet that has just joined the hero brings along.</summary>
public partial class RidingAndPetActivationModel : Model
{
    [StandIn("Growth/Promotion")] public int SkillID1 { get; set; }
}
