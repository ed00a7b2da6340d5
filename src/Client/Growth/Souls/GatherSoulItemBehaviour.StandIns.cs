namespace Vexal.UI;

/// <summary>A soul in its cell.</summary>
[StandIn("Growth/Souls")]
public partial class GatherSoulItemBehaviour : Component
{
    ItemBehaviour m_Item;

    public void Display(int id, int level) => m_Item.SetItem(id, 1);
    public void DisplayCount(int count, int requireCount) => m_Item.SetCount(count);
}

/// <summary>A soul that a dungeon gave.</summary>
[StandIn("Growth/Souls")]
public partial class GatherSoulResultItemCell : ScrollerUI
{
    ItemBehaviour m_Item;

    /// <summary>Whoever has the list fills it.</summary>
    public override void Refresh(CellView cell) { }

    public void Display(int id, int count) => m_Item.SetItem(id, count);
}
