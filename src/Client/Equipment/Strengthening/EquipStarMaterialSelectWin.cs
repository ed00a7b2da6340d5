namespace Vexal.UI;

/// <summary>The pieces of the bag that a star may use up, and how much likelier each makes it.</summary>
public class EquipStarMaterialSelectWin : BagChoiceWin
{
    const float NearlySure = 0.945f;
    const int Likely = 50, VeryLikely = 80;

    static EquipStarModel Stars => EquipStarModel.Instance;
    static Int2 Position => new(Stars.selectedLevel.value, Stars.selectedPlace.value);

    /// <summary>Nearly sure counts as sure.</summary>
    float Rate
    {
        get
        {
            float sum = Chosen.Sum(static guid => Stars.GetMaterialSuccessRate(Position, guid));
            return sum >= NearlySure ? Math.Max(sum, 1) : sum;
        }
    }

    protected override IEnumerable<string> Candidates => Stars.GetMaterials(Position, Stars.GetStarLevel(Position) + 1) ?? [];
    protected override string WorthOf(string guid) => Language.Get("EquipStar12", MathF.Round(Stars.GetMaterialSuccessRate(Position, guid) * 100));
    protected override bool IsEnough => Rate >= 1;
    protected override void Refuse() => SysNotifyMgr.Instance.ShowTip("StarLevelUp6");
    protected override void Take(IReadOnlyList<string> guids) { foreach (var guid in guids) Stars.AddMaterial(guid); }

    protected override (string, TextColType) Sum
    {
        get
        {
            int rate = (int)MathF.Round(Rate * 100);
            return (Language.Get("EquipStar13", rate), rate < Likely ? TextColType.Red : rate < VeryLikely ? TextColType.NavyBrown : TextColType.Green);
        }
    }
}
