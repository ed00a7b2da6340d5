using Vexal.UI;

/// <summary>One slot of the selected set.</summary>
public class EquipSlotBehaviour : Component
{
    PressButton m_Select;
    Label m_SlotName, m_UnLockCondition, m_Star;
    Picture m_Icon, m_IconFrame;
    UIRect m_LockContainer;
    EquipSuitEffect? m_EquipSuitEffect;
    int level, place;
    EquipSlot? slot;

    static EquipModel Model => EquipModel.Instance;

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
        if (!slot.unLocked) m_UnLockCondition.Write(Language.Get("LockOff", UIHelper.GetNumberedRealm(slot.GetUnLockRealmLevel())));
    }

    public void DisplayDynamicInfo(bool force)
    {
        if (slot is null || !force && !slot.equip.dirty) return;
        var worn = PackModel.Instance.GetItemByGuid(slot.equip.Fetch())?.config;
        m_SlotName.SetActive(worn is null && slot.unLocked);
        Draw(m_Icon, m_IconFrame, m_Star, worn, place, worn is null ? 0 : EquipModel.starModel.GetEquipStarLevel(new(level, place)));
        ShowSuitEffect(Owner, ref m_EquipSuitEffect, worn);
    }

    /// <summary>Shows the icon, quality frame and stars of the piece, or the default icon of an empty slot.</summary>
    internal static void Draw(Picture? icon, Picture? frame, Label? stars, ItemConfig? worn, int place, int star)
    {
        icon.SetSprite(worn?.IconKey ?? GetDefaultEquipIcon(place));
        if (worn is null) frame.SetSprite("ItemNormal_a");
        else UIHelper.SetItemBackGround(frame, worn.ItemColor, worn.QualityEchoType);
        stars.SetActive(worn is not null);
        stars.Write(star < 1 ? "" : Language.Get("EquipStarLevel", star));
    }

    /// <summary>Shows the light effect if the piece belongs to a suit.</summary>
    internal static void ShowSuitEffect(TreeObject parent, ref EquipSuitEffect? effect, ItemConfig? worn)
    {
        if (effect.IfAlive() is null && worn is not { SuiteiD: > 0 }) return;
        effect = effect.IfAlive() ?? EquipSuitEffect.Create(parent.GetOrAdd<UIRect>());
        effect.SetActive(worn is { SuiteiD: > 0 });
        if (worn is { SuiteiD: > 0 }) effect?.Display(worn.ID, false);
    }

    public static string GetDefaultEquipIcon(int place) => $"EquipDefaultIcon_{place}";

    protected override void OnLateStep() => DisplayDynamicInfo(false);

    /// <summary>Opens the details of the worn piece. For an empty slot, marks the best piece in the bag or shows where to find one.</summary>
    public void Select()
    {
        if (slot is not { unLocked: true }) return;
        if (slot.equip.value != "") ItemTipUtility.Show(slot.equip.value, true);
        else if (Model.HasSamePlaceCandidateEquip(slot.equipPosition)) Model.RecommendCandidateEquip(slot.equipPosition);
        else Model.RefreshGetWays(slot.equipPosition);
    }

    public void Dispose() => slot = null;
}
