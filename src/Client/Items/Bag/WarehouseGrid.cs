using Vexal.UI;

/// <summary>One slot of the depot, with parts that are bound in the layout.</summary>
[PublicApi] public class WarehouseGrid : Component
{
    TreeObject? m_ItemBG, m_Lllume;
    ItemCell? m_ItemCell;
    UIEffect? m_uieffect;

    public TreeObject? ItemBG { get => m_ItemBG; set => m_ItemBG = value; }
    public ItemCell? ItemCell { get => m_ItemCell; set => m_ItemCell = value; }
    /// <summary>Highlights the item that the player was sent to.</summary>
    public TreeObject? Lllume { get => m_Lllume; set => m_Lllume = value; }
    public UIEffect? Uieffect { get => m_uieffect; set => m_uieffect = value; }
}
