using Vexal.UI;

/// <summary>One grid of the depot; its parts stand in the layout.</summary>
public class WarehouseGrid : Component
{
    TreeObject? m_ItemBG, m_Lllume;
    ItemCell? m_ItemCell;
    UIEffect? m_uieffect;

    public TreeObject? ItemBG { get => m_ItemBG; set => m_ItemBG = value; }
    public ItemCell? ItemCell { get => m_ItemCell; set => m_ItemCell = value; }
    /// <summary>Around what the player looks for.</summary>
    public TreeObject? Lllume { get => m_Lllume; set => m_Lllume = value; }
    public UIEffect? Uieffect { get => m_uieffect; set => m_uieffect = value; }
}
