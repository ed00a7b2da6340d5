namespace Vexal.UI;

/// <summary>Lets the player select the material for a recipe from the bag.</summary>
public class SelectItemWin : BagChoiceWin
{
    static SelectEquipModel Model => SelectEquipModel.Instance;
    static int Limit => SelectEquipModel.GetLimit(Model.selectItem);

    protected override IEnumerable<string> Candidates => Model.GetCandidates(Model.selectItem).Select(static item => item.guid);
    protected override IEnumerable<string> Preselected => Model.GetSelected(Model.selectItem).Select(static item => item.guid);
    protected override string GetWorthText(string guid) => Packs.GetItemByGuid(guid) is { } item && SelectEquipModel.GetSecondsLeft(item) is { } left
        ? Language.Get("Remaining_Z", SelectEquipModel.SecondsToHM(left)) : "";
    protected override (string, TextColType) Total =>
        (Language.Get("BagChoice_Count", Chosen.Count, Limit), IsEnough ? TextColType.Green : TextColType.White);
    protected override bool IsEnough => Chosen.Count >= Limit;

    protected override void AddListeners()
    {
        base.AddListeners();
        // Guards can expire while the player selects.
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), UpdateList);
    }

    protected override void ConfirmSelection(IReadOnlyList<string> guids) =>
        Model.Select(Model.selectItem, guids.Select(Packs.GetItemByGuid).OfType<ItemModel>());
}
