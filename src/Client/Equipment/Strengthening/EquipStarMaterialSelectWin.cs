namespace Vexal.UI;

/// <summary>Lets the player select pieces from the bag as material for a star, and shows how much each raises the success rate.</summary>
public class EquipStarMaterialSelectWin : BagChoiceWin
{
    const float RoundUpRate = 0.945f;
    const int MediumRate = 50, HighRate = 80;

    static EquipStarModel Stars => EquipStarModel.Instance;
    static Int2 Position => new(Stars.selectedLevel.value, Stars.selectedPlace.value);

    /// <summary>Success rate from 0 to 1. From 94.5 percent on, it counts as 100 percent.</summary>
    float Rate
    {
        get
        {
            float sum = Chosen.Sum(static guid => Stars.GetMaterialSuccessRate(Position, guid));
            return sum >= RoundUpRate ? Math.Max(sum, 1) : sum;
        }
    }

    protected override IEnumerable<string> Candidates => Stars.GetMaterials(Position, Stars.GetStarLevel(Position) + 1) ?? [];
    protected override string GetWorthText(string guid) =>
        Language.Get("EquipStar12", MathF.Round(Stars.GetMaterialSuccessRate(Position, guid) * 100));
    protected override bool IsEnough => Rate >= 1;
    protected override void OnSelectionFull() => SysNotifyMgr.Instance.ShowTip("StarLevelUp6");
    protected override void ConfirmSelection(IReadOnlyList<string> guids) { foreach (var guid in guids) Stars.AddMaterial(guid); }

    protected override (string, TextColType) Total
    {
        get
        {
            int rate = (int)MathF.Round(Rate * 100);
            return (Language.Get("EquipStar13", rate), rate < MediumRate ? TextColType.Red : rate < HighRate ? TextColType.NavyBrown
                : TextColType.Green);
        }
    }
}
