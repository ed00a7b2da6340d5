public partial class HeroBehaviour
{
    /// <summary>Whom a skill reaches; what nobody has written yet is taken from its row.</summary>
    [StandIn("the data of skills")]
    internal static SoSkill? ShapeOf(Skill skill) => skill.skillInfo.soFile ?? (skill.skillInfo.config is not { } row ? null : new SoSkill
    {
        chkDistance = row.AtkDist == 0 ? 0 : row.AtkDist * Half + 1, chkRange = 120, forceMove = row.AtkDist > 0,
    });
}
