public partial class HeroBehaviour
{
    /// <summary>Whom a skill reaches whose data nobody has written yet.</summary>
    [StandIn("the data of skills")]
    static SoSkill PlainShape(SkillConfig row) => new() { chkDistance = row.AtkDist == 0 ? 0 : row.AtkDist * Half + 1, chkRange = 120 };
}
