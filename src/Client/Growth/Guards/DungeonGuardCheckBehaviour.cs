namespace Vexal.UI;

/// <summary>Reminder in the Turning Grove dungeon that the hero has a useful guard in the pack but doesn't wear it.</summary>
public class DungeonGuardCheckBehaviour : ItemPushPanel
{
    UIRect m_Guard;
    ItemCell m_GuardItem;
    Label m_ItemName;
    PressButton m_GuardEquip, m_ViewItemDetail, m_Close;

    static GuardModel Guards => GetModel<GuardModel>();

    public override int Priority => 7;
    protected override UIRect? Body => m_Guard;
    protected override bool HasItem => Guards is { fairyLandGuard: true, fairyLandItemModel: not null };
    protected override (PressButton?, Action)[] Buttons => [(m_GuardEquip, OnEquipGuard), (m_ViewItemDetail, ShowDetails), (m_Close, OnClose)];

    protected override void SetSubscribed(Action look, bool follows)
    {
        if (follows) Guards.onDungeonEquipGuardEvent += look; else Guards.onDungeonEquipGuardEvent -= look;
    }

    protected override void Show() { if (Guards.fairyLandItemModel is { } item) ShowItemCell(item, m_GuardItem, m_ItemName); }

    void OnEquipGuard()
    {
        if (Guards.fairyLandItemModel is { } guard) ItemOperateUtility.Instance.PutOnItem(guard.guid);
        OnClose();
    }

    static void ShowDetails() { if (Guards.fairyLandItemModel is { } guard) ItemTipUtility.Show(guard.guid, true); }

    void OnClose()
    {
        Guards.fairyLandGuard = false;
        Owner.Active = false;
    }
}
