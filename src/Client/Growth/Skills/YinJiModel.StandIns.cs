namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class YinJiModel : Model
{
    [StandIn("skills")] public void BeginFadeAway() { }
    /// <summary>The hero has left as many marks as the skill wants.</summary>
    [StandIn("marks of blows")] public bool IsSkillYinjiEnough(int skillId) => false;
}
