namespace Vexal.UI;

public class ViewPetDetailWin : ViewCompanionWin
{
    const int PetAttack = 24;

    protected override SkillButtonPet.SkillType Kind => SkillButtonPet.SkillType.PetSkill;
    protected override int UnlockOf(int id, int skill) => PetInfoConfig.GetPetSkillCondition(id, skill);
    protected override int ListedAs(int skill) => PetModel.Instance.ListedAs(skill);
    protected override Dictionary<int, int> Gives(RoleParticularModel.RolePlusData data) => new() { [PetAttack] = Model.GetPetAtkProperty(data.pets) };
    protected override string Word(RoleParticularModel.RolePlusData data) =>
        data is { pets.Count: > 0, AtkSpeed: > 0 and var pace } ? Language.Get("Companion_Pace", PetAttributeMethods.PaceOf(pace)) : "";
    protected override int PowerOf(RoleParticularModel.RolePlusData data) => Model.GetPetFightPower(data.pets);

    protected override List<CompanionInfo> Read(RoleParticularModel.RolePlusData data) => [.. data.pets.Where(static one => PetInfoConfig.Has(one.id)).Select(static one =>
    {
        var row = PetInfoConfig.Get(one.id)!;
        return new CompanionInfo(one.id, one.lv, row.Name, row.IconKey, row.Quality, one.lv >= row.MaxRank, [.. row.SkillID]);
    })];

    protected override void ShowFigure(int id, TexturePicture stage) => UI3DModelExhibition.Instance.ShowNPC(stage, new() { npcId = id });
}
