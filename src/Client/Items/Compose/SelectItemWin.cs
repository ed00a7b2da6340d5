namespace Vexal.UI;

/// <summary>Lets the player select the material for a recipe from the bag.</summary>
public class SelectItemWin : BagChoiceWin
{
    protected override IEnumerable<string> Candidates => SelectEquipModel.GetUnfixedItemModel().Select(static item => item.guid);
    protected override string GetWorthText(string guid) => Packs.GetItemByGuid(guid) is { } item && SelectEquipModel.GetSecondsLeft(item) is { } left
        ? Language.Get("Remaining_Z", SelectEquipModel.SecondsToHM(left)) : "";
    protected override (string, TextColType) Total => ($"{Chosen.Count} / {SelectEquipModel.Needed}", IsEnough ? TextColType.Green : TextColType.White);
    protected override bool IsEnough => Chosen.Count >= SelectEquipModel.Needed;

    protected override void ConfirmSelection(IReadOnlyList<string> guids)
    {
        SelectEquipModel.Instance.ClearSelectModel();
        SelectEquipModel.Instance.AddHaveUnfixedSelectItem(guids.Select(Packs.GetItemByGuid).OfType<ItemModel>());
    }
}
