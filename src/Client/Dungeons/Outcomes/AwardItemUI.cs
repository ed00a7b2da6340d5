namespace Vexal.UI;

/// <summary>Icon of one reward: item, quality, count, and whether it is bound.</summary>
public class AwardItemUI : Component
{
    Picture m_ItemIcon;
    Picture m_BindIcon, m_ItemBg;
    Label m_ItemCnt;

    public Label itemCnt => m_ItemCnt;

    public void Init(int itemId, int itemCnt, int isBind)
    {
        var row = ItemConfig.Get(itemId);
        m_ItemIcon.SetActive(row is not null);
        if (row is not null)
        {
            m_ItemIcon.SetSprite(row.IconKey);
            UIHelper.SetItemBackGround(m_ItemBg, row.ItemColor);
        }
        m_ItemCnt.Text = itemCnt > 1 ? itemCnt.ToString() : "";
        m_BindIcon.SetActive(isBind == 1);
    }
}
