namespace Vexal.UI;

public class ComposeEquipWin : ComposePage
{
    /// <summary>Equipment slot for which a link opens this page; 0 or less for any.</summary>
    public static int selectEquipPlace { get; set; }

    protected override int RecipeTab => ComposeWinModel.Gear;
    protected override ItemCompoundConfig? FindLinkedRecipe(List<ItemCompoundConfig> recipes) =>
        selectEquipPlace < 1 ? null : recipes.Find(static row => ItemConfig.Get(row.makeID[0])?.EquipPlace == selectEquipPlace);

    protected override void OnPreClose()
    {
        selectEquipPlace = 0;
        base.OnPreClose();
    }
}
