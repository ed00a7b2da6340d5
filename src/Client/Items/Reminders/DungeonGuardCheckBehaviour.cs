using Vexal.UI;

/// <summary>Reminds the hero that he has left his guard in the bag.</summary>
public class DungeonGuardCheckBehaviour : Component
{
    ItemCell? m_GuardItem;
    Label? m_ItemName;
    PressButton? m_GuardEquip, m_Close;

    static GuardModel Guards => ModelCenter.Instance.GetModel<GuardModel>();

    protected override void OnCreated()
    {
        m_Close.AddListener(OnClose);
        m_GuardEquip.AddListener(OnEquipGuard);
    }

    public void Display(ItemModel item)
    {
        m_GuardItem.Live()?.Init(item, true);
        m_GuardItem.Live()?.button.SetListener(() => ItemTipUtility.Show(item.guid, true));
        if (m_ItemName.Live() is { } name && item.config is { } row) name.Text = row.ItemName;
    }

    void OnEquipGuard()
    {
        if (Guards.fairyLandItemModel is not { } guard) return;
        ItemOperateUtility.Instance.PutOnItem(guard.guid);
        OnClose();
    }

    void OnClose()
    {
        Guards.fairyLandGuard = false;
        Owner.Active = false;
    }

    // The container of such cards orders and counts them.
    public int GetSiblingIndex() => At.Order;
    public bool IsActive() => Owner.Active;
}
