namespace Vexal.UI;

/// <summary>Shows the items that the hero got for dismantled equipment.</summary>
public class DecomposeGetItemWin : Window
{
    RareItem[] GetItemlist = [];
    Label m_Text, m_Names;
    PressButton sureBtn;

    static PackModel Packs => PackModel.Instance;

    protected override void AddListeners()
    {
        sureBtn.AddListener(CloseClick);
        // More equipment can be dismantled automatically while the window is open. Other reports bring no experience.
        ListenWhileOpen(Packs, nameof(PackModel.RefreshDecomAttrAct), () => { if (Packs.addDecomposeExp > 0) Show(); });
    }

    protected override void OnPreOpen() => Show();

    void Show()
    {
        m_Text.Text = Language.Get("Devour_Done", Packs.recordAutoDecomNum, Packs.addDecomposeExp);
        List<Item> gains = [.. Packs.SetShowMatInfo().Select(static one => new Item(one.ItemID, Math.Max(1, one.Count)))];
        GetItemlist.ShowItems(gains, ItemCellExtensions.IsHighQuality);
        m_Names.Text = UIHelper.GetItemNames(gains);
    }
}
