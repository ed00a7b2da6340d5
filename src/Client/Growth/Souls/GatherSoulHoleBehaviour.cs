namespace Vexal.UI;

/// <summary>One soul hole. The layout sets its number.</summary>
public class GatherSoulHoleBehaviour : Component
{
    const int EquipEffect = 3079, EffectQueue = 2100;

    int hole;
    TreeObject m_ContainerItem, m_EquipSign, m_ContainerLock, m_Redpoint;
    ImageEx m_Ground, m_Icon;
    Label m_Name, m_Level, m_Condition;
    PressButton m_Button;
    bool existItem;

    static GatheringSoulModel Model => GatheringSoulModel.Instance;

    public int Hole => hole;

    protected override void OnCreated() => m_Button.SetListener(OnClick);

    public void Display()
    {
        bool open = Model.IsHoleUnlock(hole);
        existItem = Model.TryGetItem(hole, out var soul);
        (m_ContainerItem.Active, m_ContainerLock.Active, m_EquipSign.Active) = (existItem, !open, open && !existItem);
        var row = ItemConfig.Get(soul?.id ?? 0);
        m_Ground.SetSprite($"SoulHole_{row?.ItemColor ?? 0}");
        m_Condition.Text = open ? "" : Language.Get("GatherSoulHoleOpenCondition", Model.GetUnlockLevel(hole));
        DisplayRedpoint();
        if (row is null) return;
        m_Icon.SetSprite(row.IconKey);
        m_Name.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        m_Level.Text = $"{soul!.level}";
    }

    public void DisplayRedpoint() => m_Redpoint.Active = Model.HasRedpoint(hole);

    /// <summary>The server has sent this hole again. Plays an effect if it was filled.</summary>
    public void Refresh()
    {
        bool wasEmpty = !existItem;
        Display();
        if (wasEmpty && existItem && Model.serverInited) EffectMgr.Instance.PlayUIEffect(EquipEffect, EffectQueue, At, false);
    }

    void OnClick()
    {
        if (Model.TryGetItem(hole, out _)) ItemTipUtility.ShowGatherSoul(PackType.InterimPack, hole);
        else if (!Model.IsHoleUnlock(hole)) SysNotifyMgr.Instance.ShowTip("GatherSoulHoleOpenCondition", Model.GetUnlockLevel(hole));
        else if (!Model.ContainsEquipSoul(hole)) SysNotifyMgr.Instance.ShowTip("NoneSoulSatisfyEquip");
        else
        {
            GatherSoulEquipListWin.selectHole = hole;
            WindowCenter.Instance.Open<GatherSoulEquipListWin>();
        }
    }
}
