namespace Vexal.UI;

/// <summary>Shows an item with its quality and count. Its parts stand in the layout; each may be missing.</summary>
public partial class ItemBehaviour : Component
{
    Picture? m_Icon, m_BackGround;
    Box? m_CountContainer;
    Label? m_Count;
    bool m_ShowCount = true;

    public int itemId { get; private set; }
    public int itemCount { get; private set; }
    /// <summary>0 = the item's own.</summary>
    public int itemQuality { get; private set; }

    public bool showCount
    {
        get => m_ShowCount;
        set
        {
            m_ShowCount = value;
            DisplayCount();
        }
    }

    public void SetItem(Item item) => SetItem(item.id, item.count, item.quality);

    public void SetItem(int id, int count, int quality = 0)
    {
        (itemId, itemQuality) = (id, quality);
        if (ItemConfig.Get(id) is { } row)
        {
            m_Icon.SetActive(true);
            m_Icon.SetSprite(row.IconKey);
            m_BackGround.SetActive(true);
            UIHelper.SetItemBackGround(m_BackGround, quality == 0 ? row.ItemColor : quality, row.QualityEchoType);
        }
        SetCount(count);
    }

    public void SetCount(int count)
    {
        itemCount = count;
        DisplayCount();
    }

    /// <summary>A single piece needs no number.</summary>
    void DisplayCount()
    {
        bool shown = showCount && itemCount > 1;
        m_CountContainer.SetActive(shown);
        if (shown && m_Count.Live() is { } count) count.Text = UIHelper.ReplaceLargeNum(itemCount);
    }

    public void DisplayEmpty()
    {
        m_Icon.SetActive(false);
        m_BackGround.SetActive(false);
        m_CountContainer.SetActive(false);
    }
}
