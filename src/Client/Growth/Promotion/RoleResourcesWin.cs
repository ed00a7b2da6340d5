namespace Vexal.UI;

/// <summary>Lists resources with their uses and sources.</summary>
public class RoleResourcesWin : Window
{
    ScrollerController m_ScrollerControl;

    protected override void AddListeners()
    {
        if (m_ScrollerControl.IfAlive() is { } list) list.OnRefreshCell += static (_, cell) => (cell as RoleResourceCell)?.Display(cell.index);
    }

    protected override void OnPreOpen()
    {
        if (m_ScrollerControl.IfAlive() is not { } list) return;
        list.Refresh();
        foreach (var row in RoleResourceConfig.GetValues()) list.AddCell(ScrollerDataType.Header, row.id);
        list.Restart();
    }
}

public class RoleResourceCell : CellView
{
    ItemCell m_Item;
    Label? resourceTxt, useWayTxt, gainWayTxt;

    public void Display(int resource)
    {
        if (RoleResourceConfig.Get(resource) is not { } row) return;
        resourceTxt.Write(row.resourceName);
        useWayTxt.Write(row.useContent);
        m_Item.IfAlive()?.Init(new ItemCellModel(row.itemID));
        m_Item.IfAlive()?.button.SetListener(() => ItemTipUtility.Show(row.itemID));
        var ways = (ItemConfig.Get(row.itemID)?.GetWay ?? []).Select(static way => GetItemWaysConfig.Get(way)).OfType<GetItemWaysConfig>()
            .Select(static way => way.name);
        gainWayTxt.Write(Language.Get("ResourceGetWay", string.Join(", ", ways)));
    }
}
