/*
 * Fills the window from the model's getItems before each opening: one text with the names, and one
 * cell per item. The text covers the whole list, while the cells end with the length of
 * itemBaiscs.
 */
namespace Vexal.UI;

/// <summary>Shows the items that a gift code has brought.</summary>
public class ExchangeGetItemWin : Window
{
    PressButton? sureBtn;
    CommonItemBaisc?[] itemBaiscs = [];
    Label m_Names;

    static AwardExchangeModel Model => AwardExchangeModel.Instance;

    protected override void AddListeners() => sureBtn.AddListener(CloseClick);

    protected override void OnPreOpen()
    {
        m_Names.Text = UIHelper.GetItemNames(Model.getItems.Select(static one => new Item((int)one.ItemID, (int)one.Count)));
        for (int i = 0; i < itemBaiscs.Length; i++)
        {
            itemBaiscs[i].SetActive(i < Model.getItems.Count);
            // Cells beyond the last item have just been hidden and need no content.
            if (i >= Model.getItems.Count || itemBaiscs[i].IfAlive() is not { } cell) continue;
            var item = Model.getItems[i];
            // The listener below captures this number and not the loop index, so it does not
            // depend on the list later.
            int id = (int)item.ItemID;
            cell.Init(new ItemCellModel(id, false, (ulong)item.Count, "", PackType.Deleted, false, ConfigParse.Analysis(item.UserData)));
            cell.button.SetListener(() => ItemTipUtility.Show(id));
        }
    }
}
