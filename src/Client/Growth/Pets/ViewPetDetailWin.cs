namespace Vexal.UI;

public class ViewPetDetailWin : ViewCompanionWin
{
    const int PetAttack = 24;

    protected override SkillButtonPet.SkillType SkillKind => SkillButtonPet.SkillType.PetSkill;
    protected override int GetUnlockLevel(int id, int skill) => PetInfoConfig.GetPetSkillCondition(id, skill);
    protected override int GetListedSkill(int skill) => PetModel.Instance.GetListedSkill(skill);
    protected override Dictionary<int, int> GetAttributes(RoleParticularModel.RolePlusData data) =>
        new() { [PetAttack] = Model.GetPetAtkProperty(data.pets) };
    protected override string GetExtraText(RoleParticularModel.RolePlusData data) =>
        data is { pets.Count: > 0, AtkSpeed: > 0 and var attackSpeed }
        ? Language.Get("Companion_Pace", PetAttributeMethods.FormatAttackSpeed(attackSpeed)) : "";
    protected override int GetFightPower(RoleParticularModel.RolePlusData data) => Model.GetPetFightPower(data.pets);

    protected override List<CompanionInfo> Read(RoleParticularModel.RolePlusData data) =>
        [.. data.pets.Where(static one => PetInfoConfig.Has(one.id)).Select(static one =>
    {
        var row = PetInfoConfig.Get(one.id)!;
        return new CompanionInfo(one.id, one.lv, row.Name, row.IconKey, row.Quality, one.lv >= row.MaxRank, [.. row.SkillID]);
    })];

    protected override void ShowModel(int id, TexturePicture stage) => UI3DModelExhibition.Instance.ShowNPC(stage, new() { npcId = id });
}
