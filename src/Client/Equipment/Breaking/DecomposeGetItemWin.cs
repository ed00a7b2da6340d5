namespace Vexal.UI;

/// <summary>What came out of it.</summary>
public class DecomposeGetItemWin : Window
{
    RareItem[] m_Items = [];
    Label m_Text;
    PressButton m_Sure;

    static PackModel Packs => ModelCenter.Instance.GetModel<PackModel>();

    protected override void AddListeners() => m_Sure.AddListener(CloseClick);

    protected override void OnPreOpen()
    {
        m_Text.Text = Language.Get("Devour_Done", Packs.recordAutoDecomNum, Packs.addDecomposeExp);
        m_Items.ShowThings([.. Packs.SetShowMatInfo().Select(static one => new Item(one.ItemID, Math.Max(1, one.Count)))], ThingCells.IsSpecial);
    }
}
