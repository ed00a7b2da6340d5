namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class TreasureSkillModel
{
    [StandIn("skills")] public void OnReceivePackage(HA309_tagMCSkillElementInfo record) { }
    /// <summary>A skill that changes others has grown: its type and level.</summary>
    [StandIn("skills")] public event Action<int, int>? potentialLevelRefresh { add { } remove { } }
    [StandIn("skills")] public bool IsSatisfyLevelUpSkill(int treasureSkill, int attribute, int level) => false;
    [StandIn("skills")] public bool TryGetExpertActiveLevel(int expertSkill, out int level) { level = 0; return false; }
}
