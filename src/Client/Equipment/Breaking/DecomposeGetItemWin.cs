namespace Vexal.UI;

/// <summary>Shows the items that the hero got for dismantled equipment.</summary>
public class DecomposeGetItemWin : Window
{
    RareItem[] GetItemlist = [];
    Label m_Text;
    PressButton sureBtn;

    static PackModel Packs => PackModel.Instance;

    protected override void AddListeners() => sureBtn.AddListener(CloseClick);

    protected override void OnPreOpen()
    {
        m_Text.Text = Language.Get("Devour_Done", Packs.recordAutoDecomNum, Packs.addDecomposeExp);
        GetItemlist.ShowItems([.. Packs.SetShowMatInfo().Select(static one => new Item(one.ItemID, Math.Max(1, one.Count)))],
            ItemCellExtensions.IsHighQuality);
    }
}
