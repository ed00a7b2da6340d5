namespace Vexal.UI;

public class ViewHorseDetailWin : ViewCompanionWin
{
    protected override SkillButtonPet.SkillType SkillKind => SkillButtonPet.SkillType.MountSkill;
    protected override int GetUnlockLevel(int id, int skill) => HorseUpConfig.GetSkillCondition(id, skill);
    protected override int GetListedSkill(int skill) => MountModel.Instance.GetListedSkill(skill);
    /// <summary>Only the level that all mounts share rises, so their quality is shown instead of a class.</summary>
    protected override string GetStateText(CompanionInfo companionInfo) => CompanionTexts.Quality(companionInfo.Quality);
    protected override int GetFightPower(RoleParticularModel.RolePlusData data) => Model.GetHorseFightPower(data.horses);

    protected override Dictionary<int, int> GetAttributes(RoleParticularModel.RolePlusData data)
    {
        var sum = new Dictionary<int, int>();
        Model.GetHorseProperty(data.horses, sum);
        return sum;
    }

    protected override List<CompanionInfo> Read(RoleParticularModel.RolePlusData data) =>
        [.. data.horses.Where(static one => HorseConfig.Has(one.id)).Select(static one =>
    {
        var (row, skills) = (HorseConfig.Get(one.id)!, new List<int>());
        HorseUpConfig.GetHorseSkills(one.id, one.lv, onlyActive: false, ref skills);
        return new CompanionInfo(one.id, one.lv, row.Name, row.IconKey, row.Quality, one.lv >= row.MaxLV, skills);
    })];

    protected override void ShowModel(int id, TexturePicture stage) => UI3DModelExhibition.Instance.ShowHourse(HorseConfig.Get(id)!.Model, stage);
}
