namespace Vexal.UI;

/// <summary>The group of items that <see cref="NewDropItemWin"/> shows.</summary>
public partial class NewDropItemModel : Model
{
    public int newDropGroupId { get; set; }
}

/// <summary>New items that bosses can drop.</summary>
public class NewDropItemWin : Window
{
    Label m_Description;
    NewDropItemCell[] m_ItemBehaviours = [];

    protected override void OnPreOpen()
    {
        var group = NewDropItemGroupConfig.Get(NewDropItemModel.Instance.newDropGroupId);
        m_Description.Text = group?.description ?? "";
        for (int i = 0; i < m_ItemBehaviours.Length; i++)
        {
            m_ItemBehaviours[i].SetActive(i < group?.items.Length);
            if (i < group?.items.Length) m_ItemBehaviours[i].Show(group.items[i]);
        }
    }
}

/// <summary>A new item with its name.</summary>
public class NewDropItemCell : Component
{
    ItemBehaviour itemBehaviour;
    Label itemName;

    public void Show(Int2 item)
    {
        itemBehaviour.SetItem(item.x, item.y);
        itemName.Text = UIHelper.GetItemName(item.x);
    }
}
