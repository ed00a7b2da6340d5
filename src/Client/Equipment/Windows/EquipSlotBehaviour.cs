using Vexal.UI;

/// <summary>One place of the chosen set.</summary>
public class EquipSlotBehaviour : Component
{
    PressButton? m_Select;
    Label? m_SlotName, m_UnLockCondition, m_Star;
    Picture? m_Icon, m_IconFrame;
    Box? m_LockContainer;
    EquipSuitEffect? m_EquipSuitEffect;
    int level, place;
    EquipSlot? slot;

    static EquipModel Model => ModelCenter.Instance.GetModel<EquipModel>();

    public void Display(int level, int place)
    {
        (this.level, this.place) = (level, place);
        if (Model.GetEquipSet(level) is not { } set) { DebugEx.LogErrorFormat("尝试获得第{0}阶装备的数据出现错误.", level); return; }
        slot = set.GetEquipSlot(place);
        DisplayBaseInfo();
        DisplayDynamicInfo(true);
        m_Select.SetListener(Select);
    }

    public void DisplayBaseInfo()
    {
        if (slot is null) return;
        m_SlotName.Write(UIHelper.GetEquipPlaceName(place));
        m_LockContainer.SetActive(!slot.unLocked);
        m_SlotName.SetActive(slot.unLocked && slot.equip.value == "");
        if (!slot.unLocked) m_UnLockCondition.Write(Language.Get("LockOff", RealmConfig.Get(slot.GetUnLockRealmLevel())?.Name));
    }

    public void DisplayDynamicInfo(bool force)
    {
        if (slot is null || !force && !slot.equip.dirty) return;
        var worn = ModelCenter.Instance.GetModel<PackModel>().GetItemByGuid(slot.equip.Fetch())?.config;
        m_SlotName.SetActive(worn is null && slot.unLocked);
        m_Icon.SetSprite(worn?.IconKey ?? GetDefaultEquipIcon(place));
        if (worn is null) m_IconFrame.SetSprite("ItemNormal_a");
        else UIHelper.SetItemBackGround(m_IconFrame, worn.ItemColor, worn.QualityEchoType);
        ShowLight(worn);
        m_Star.SetActive(worn is not null);
        int star = worn is null ? 0 : EquipModel.starModel.GetEquipStarLevel(new(level, place));
        m_Star.Write(star < 1 ? "" : Language.Get("EquipStarLevel", star));
    }

    void ShowLight(ItemConfig? worn)
    {
        if (m_EquipSuitEffect.Live() is null && worn is not { SuiteiD: > 0 }) return;
        m_EquipSuitEffect = m_EquipSuitEffect.Live() ?? EquipSuitEffect.Create(Owner.GetOrAdd<Box>());
        m_EquipSuitEffect.SetActive(worn is { SuiteiD: > 0 });
        if (worn is { SuiteiD: > 0 }) m_EquipSuitEffect?.Display(worn.ID, false);
    }

    public static string GetDefaultEquipIcon(int place) => $"EquipDefaultIcon_{place}";

    protected override void OnLateStep() => DisplayDynamicInfo(false);

    /// <summary>What is worn tells of itself; an empty place shows the best piece in the bag, or where one is found.</summary>
    public void Select()
    {
        if (slot is not { unLocked: true }) return;
        if (slot.equip.value != "") ItemTipUtility.Show(slot.equip.value, true);
        else if (Model.HasSamePlaceCandidateEquip(slot.equipPosition)) Model.RecommendCandidateEquip(slot.equipPosition);
        else Model.RefreshGetWays(slot.equipPosition);
    }

    public void Dispose() => slot = null;
}
