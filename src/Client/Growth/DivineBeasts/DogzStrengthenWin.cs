namespace Vexal.UI;

/// <summary>Lists the enhanced equipment that no beast wears, so that the player doesn't forget it.</summary>
public class DogzStrengthenWin : Window
{
    ScrollerController ctrl;

    static DogzPackModel Pack => DogzPackModel.Instance;

    protected override void AddListeners() => ctrl.OnRefreshCell += (_, cell) =>
        (cell as SelectCell)?.Display(Pack.dogzStrengthenEquips.ElementAtOrDefault(cell.index), "Beasts_Look", OnStrengthDogzEquipSelect);

    protected override void OnPreOpen()
    {
        Pack.UpdateDogzStrengthens();
        ctrl.Fill(Pack.dogzStrengthenEquips.Count);
    }

    static void OnStrengthDogzEquipSelect(ItemModel piece) => DogzDetailsWin.Show(piece);
}
