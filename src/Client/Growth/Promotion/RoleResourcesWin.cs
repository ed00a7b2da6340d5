namespace Vexal.UI;

/// <summary>Lists resources with their uses and sources.</summary>
public class RoleResourcesWin : Window
{
    ScrollerController m_ScrollerControl;

    protected override void AddListeners()
    {
        if (m_ScrollerControl.OrNullIfDestroyed() is { } list) list.OnRefreshCell += static (_, cell) => (cell as RoleResourceCell)?.Display(cell.index);
    }

    protected override void OnPreOpen()
    {
        if (m_ScrollerControl.OrNullIfDestroyed() is not { } list) return;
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
        m_Item.OrNullIfDestroyed()?.Init(new ItemCellModel(row.itemID));
        m_Item.OrNullIfDestroyed()?.button.SetListener(() => ItemTipUtility.Show(row.itemID));
        var ways = (ItemConfig.Get(row.itemID)?.GetWay ?? []).Select(static way => GetItemWaysConfig.Get(way)).OfType<GetItemWaysConfig>()
            .Select(static way => way.name);
        gainWayTxt.Write(Language.Get("ResourceGetWay", string.Join(", ", ways)));
    }
}
