namespace Vexal.UI;

/// <summary>Skills that treasures bring, and the expert forms that the hero chose for them.</summary>
public partial class TreasureSkillModel : Model
{
    public bool TryGetExpertSkill(int skillTypeId, out int expertSkill)
    {
        expertSkill = 0;
        return false;
    }

    [StandIn("skills that are won")] public void OnReceivePackage(int oldSkillId, int newSkillId) { }
    [StandIn("skills that are won")] public void OnDeleteSkill(int skillId) { }
}
